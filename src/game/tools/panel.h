// The developers' panel: long lists of things to click, or sheets of their pictures, under tabs.
//
// What is typed at the bottom leaves only the lines that have it; Enter runs it. All can be done by touch as well.
#pragma once

#include "game/interface/modal.h"

namespace game {

class DeveloperPanel : public Modal {
 public:
  struct Line {
    std::string text;
    Action press;
    enum { Open, Next, Done } state = Open;
    std::function<void(Object& tile)> draw = {};  // on a sheet
    std::string more = "";                        // said when it is pointed at
  };
  struct Tab {
    std::string name;
    std::function<std::vector<Line>()> lines;
    std::string help = "";
    Point tile = {};  // how large each picture is, where the tab is a sheet
  };
  using Run = std::function<std::string(const std::string& typed)>;

  DeveloperPanel(Game& game, std::vector<Tab> tabs, Run run);

  void Open(const std::string& tab) override;
  void Enter() override;

  void follow();  // what has been typed meanwhile
  void write(const std::string& text);
  void say(const std::string& text);

 private:
  void list();
  void page(int further);  // or back
  Object& write(const Line& line, Point at, Point size);
  Object& picture(const Line& line, Point at, Point size);
  void keyboard();
  void key(const std::string& letter, const Rect& area);

  const std::vector<Tab> tabs_;
  const Run run_;
  std::size_t tab_ = 0;
  int first_ = 0;  // the column at the left, or the row at the top of a sheet
  int seen_ = 1;   // how many of them there is room for
  std::string typed_;
};

}  // namespace game
