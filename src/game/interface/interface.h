// The widgets by the names under which the game asks them for things: ui.inventory, ui.hint.
//
// All are there in every level; those that the level has not added do nothing.
#pragma once

#include <memory>
#include <string>

#include "game/core/words.h"

namespace game {

class Game;
class Widget;
class Inventory;
class HintButton;
class SkipButton;
class InfoButton;
class ResetButton;
class GuideButton;
class MapButton;
class Map;
class MenuButton;
class LockButton;
class ZoneFrame;
class ItemViewer;
class TaskPanel;
class ItemPanel;
class Sparkle;
class TeleportDialog;
class TextDialog;
class SceneCompleteDialog;
class VideoDialog;
class StoryDialog;
class CharacterDialog;
class CaptionBar;
class Popup;
class TutorialWindow;
class Notifications;
class ObjectiveButton;
class ObjectiveDialog;
class WindowStack;
class PauseOverlay;
class StrategyGuide;
class Dialogs;
class MessageBox;

struct Interface {
  explicit Interface(Game& game);
  ~Interface();

  const std::unique_ptr<Inventory> inventory;
  const std::unique_ptr<HintButton> hint;
  const std::unique_ptr<SkipButton> skip;
  const std::unique_ptr<InfoButton> info;
  const std::unique_ptr<ResetButton> reset;
  const std::unique_ptr<GuideButton> guide;
  const std::unique_ptr<MapButton> mapButton;
  const std::unique_ptr<Map> map;
  const std::unique_ptr<MenuButton> menu;
  const std::unique_ptr<LockButton> lock;
  const std::unique_ptr<ZoneFrame> frame;
  const std::unique_ptr<ItemViewer> viewer;
  const std::unique_ptr<TaskPanel> tasks;
  const std::unique_ptr<ItemPanel> items;
  const std::unique_ptr<Sparkle> sparkle;
  const std::unique_ptr<TeleportDialog> teleport;
  const std::unique_ptr<TextDialog> text;
  const std::unique_ptr<SceneCompleteDialog> won;
  const std::unique_ptr<VideoDialog> video;
  const std::unique_ptr<StoryDialog> story;
  const std::unique_ptr<CharacterDialog> character;
  const std::unique_ptr<CaptionBar> caption;
  const std::unique_ptr<Popup> popup;
  const std::unique_ptr<TutorialWindow> tutorial;
  const std::unique_ptr<Notifications> notifications;
  const std::unique_ptr<ObjectiveButton> objective;
  const std::unique_ptr<ObjectiveDialog> objectiveDialog;
  const std::unique_ptr<WindowStack> windows;
  const std::unique_ptr<PauseOverlay> pause;

  const std::unique_ptr<StrategyGuide> strategyGuide;
  const std::unique_ptr<Dialogs> dialogs;
  MessageBox* const ask;  // one of them

  // Gives a level one of the widgets, by the name of its object.
  void WidgetAdd(std::string_view widget, double depth);

  // Flying items, popups and found objects hang here, above all buttons and dialogs but a talk.
  static constexpr const char* kTop = "int_top";

  void InterfaceSetVisible(bool on, bool fade = false);
  void InterfaceSetInput(bool on);

  // The bar, the buttons around the picture and a new task, which make room for the story.
  void DisplaySetVisible(bool on, double seconds = 0.5);

 private:
  Game& game_;
  std::vector<Widget*> all_;
};

}  // namespace game
