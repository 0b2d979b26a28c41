// The strategy guide: a book that tells how to get through the whole story.
//
// It opens where it was closed. The contents lead to the chapters, and a picture grows when it is clicked.
#pragma once

#include "game/interface/overlay.h"

namespace game {

struct Photograph;

struct GuidePicture {
  std::shared_ptr<const Photograph> photograph = {};  // of a place; a thing is drawn
  std::string drawing = "", label;
};

struct GuidePage {
  Names lines;
  std::vector<GuidePicture> pictures = {};  // six at most
};

struct GuideChapter {
  std::string header;
  std::vector<GuidePage> pages;
};

class StrategyGuide : public Overlay {
 public:
  explicit StrategyGuide(Game& game) : Overlay(game, "int_strategy_guide", {0.6, 0.6, Even, Even}) {}

  // Who writes the book. It is asked when somebody opens it for the first time.
  std::function<std::vector<GuideChapter>()> author;

  void Show(std::optional<int> page = {});  // else the one read last
  void Hide();

 private:
  static constexpr int kContents = -1;
  struct Page {
    std::string header;
    GuidePage content;
  };

  void build() override;
  void read();
  int bookmark() const;
  void putBookmark();
  void turn(int page);
  void step(int by);
  void fillContents();
  void fill(const Page& page);
  void write(const Names& points, double width);
  void hang(const GuidePicture& picture, const std::string& frame);
  void enlarge(std::size_t picture);

  std::vector<Page> pages_;
  std::vector<std::pair<std::string, int>> contents_;  // and where each chapter begins
  int current_ = kContents;
};

}  // namespace game
