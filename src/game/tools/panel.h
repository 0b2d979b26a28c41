// The developers' panel: long lists of things to click, under tabs.
//
// What is typed at the bottom leaves only the lines that have it; Enter runs it. All can be done by touch as well.
#pragma once

#include "game/interface/windows/modal.h"

namespace game {

class DeveloperPanel : public Modal {
 public:
  struct Line {
    std::string text;
    Action press;
    enum { Open, Next, Done } state = Open;
    bool inOrder = false;   // a click also carries out what is open before it, or takes back what follows
    std::string mark = "";  // before the text
    std::optional<engine::Colour> paper = {};
    std::string place = "", told = "";  // to be seen and read while it is pointed at
  };
  struct Tab {
    std::string name;
    std::function<std::vector<Line>()> lines;
    std::string help = "";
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
  void tellFound();
  void add(std::size_t number, const Rect& area);
  void point(std::size_t line, bool on);
  void page(int columns);
  void keyboard();
  void key(const std::string& letter, const Rect& area);
  void shift(bool on);

  const std::vector<Tab> tabs_;
  const Run run_;
  std::size_t tab_ = 0;
  std::vector<Line> lines_;  // that have what is typed
  int first_ = 0;            // the column at the left
  std::string typed_;
  bool capital_ = false;  // the next letter of the keyboard
};

}  // namespace game
