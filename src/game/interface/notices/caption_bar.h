// The black bar with what the heroine thinks, or with what somebody says in passing.
//
// A text lies where it hides the least, and goes when it can have been read, when another one takes its place or when
// the player goes on. One voice speaks at a time: what the player has not asked for waits until films and talks are
// over, and until the text before can have been read.
#pragma once

#include <deque>
#include <set>

#include "game/interface/widget.h"
#include "game/services/speech.h"

namespace game {

struct Caption {
  std::string text = "";     // its id
  std::string speaker = "";  // whose picture stands beside it: "rivod"
  std::string voice = "";    // the line, where it is spoken; the caption then goes with the speaker's face
  std::string figure = "";   // what that face takes the place of
  bool patient = false;      // nobody has asked for it
  std::string closeUp = "";  // in which it was said
};

class CaptionBar : public Widget {
 public:
  explicit CaptionBar(Game& game) : Widget(game, "int_blackbartext"), speech_(game) {}

  void Show(Caption caption);
  void Wait(const std::string& forWhom, bool on);  // as long as somebody else speaks
  bool IsSpeaking() const;                         // or somebody else: there is something to be read or heard
  void GoOn();                                     // to the next one, once the one before has gone
  // For a close-up or an item that has opened below it. What was said in another close-up goes.
  void MakeRoom();
  void Forget();  // the player has gone on, here or to another place
  // The place in which somebody speaks is closing.
  void HideLipSink(const std::string& /*zone*/) { hush(); }

 private:
  void build() override;
  void present(const Caption& caption);
  void layOut();
  int hides(Point band, double bottom) const;  // things that can be clicked
  double bottomFor(Point band, double face) const;
  void dismiss();
  void leave();
  void hush();

  Speech speech_;
  std::string figure_;

  bool shown_ = false;
  bool read_ = true;                // what was shown last has stood long enough, or the player has put it away
  std::set<std::string> speakers_;  // for whom it waits
  Caption now_;
  std::deque<Caption> next_;  // until the one before has gone
};

}  // namespace game
