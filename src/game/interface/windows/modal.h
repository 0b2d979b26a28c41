// Dialogs that the game waits for: settings, who plays, a question.
//
// Each is a window of the stack (see window_stack.h), known by its name. It fills itself for a command when it is
// shown, answers Enter and the way back, and closes itself.
#pragma once

#include "game/interface/controls.h"

namespace game {

class Modal {
 public:
  Modal(Game& game, const std::string& name);  // "options"
  virtual ~Modal() = default;
  Modal(const Modal&) = delete;

  const std::string name;
  const std::string window;  // "wnd_dialog_options"

  virtual void Open(const std::string& /*command*/) {}  // fills it, also while it is there already
  virtual void Close() { hide(); }                      // the way back, by Escape or a phone's back key
  virtual void Enter() {}                               // what its main button does

 protected:
  void hide();

  // Its paper, as large as given, with a title at the top.
  void panel(Point size, const std::string& title = "");
  // "left", "center" and "right" at the bottom of the paper, and others where the area says.
  Object& button(const std::string& side, const std::string& text, Action press);
  Object& button(const std::string& side, const std::string& text, const Rect& area, Action press);
  void show(const std::string& side, bool on);  // whether that button is there
  std::string part(const char* kind, const std::string& of) const {
    return std::string(kind) + "_dialog_" + name + "_" + of;
  }

  Game& game;
  Point size_;
};

// All dialogs of a level, by name.
class Dialogs {
 public:
  explicit Dialogs(Game& game);
  ~Dialogs();

  void Add(std::unique_ptr<Modal> dialog);

  // The window flies out of the pointer, or grows in the middle.
  void Show(const std::string& name, const std::string& command = "", bool fromPointer = false);
  Modal* find(const std::string& name) const;
  Modal* top() const;

  // Closes whatever text or window is on top. False when there is none.
  bool back();

 private:
  Game& game_;
  std::vector<std::unique_ptr<Modal>> all_;
  engine::Subscription keys_;
};

}  // namespace game
