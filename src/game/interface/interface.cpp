#include "game/interface/interface.h"

#include <algorithm>
#include <array>

#include "game/core/game.h"
#include "game/interface/buttons/guide_button.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/buttons/info_button.h"
#include "game/interface/buttons/lock_button.h"
#include "game/interface/buttons/map_button.h"
#include "game/interface/buttons/menu_button.h"
#include "game/interface/buttons/objective_button.h"
#include "game/interface/buttons/reset_button.h"
#include "game/interface/buttons/skip_button.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/interface/dialogs/scene_complete_dialog.h"
#include "game/interface/dialogs/story_dialog.h"
#include "game/interface/dialogs/teleport_dialog.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/interface/map/map.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/notices/notifications.h"
#include "game/interface/notices/popup.h"
#include "game/interface/notices/tutorial_window.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_panel.h"
#include "game/interface/panels/item_viewer.h"
#include "game/interface/panels/sparkle.h"
#include "game/interface/panels/task_panel.h"
#include "game/interface/panels/zone_frame.h"
#include "game/interface/windows/message_box.h"
#include "game/interface/windows/pause_overlay.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/interface/windows/window_stack.h"
#include "game/toolkit/has.h"

namespace game {

namespace {

// A phone with a notch shows less of the field: most widgets are pressed together a little, and clipped
// to it. Not so those that cover the field or stand at its edges.
void fitToNotch(Object& widget) {
  constexpr std::array whole{"int_dialog_video",     "int_window",       "int_strategy_guide", "int_pause",
                             "int_effects",          "int_map",          "int_dialog",         "int_dialog_ho",
                             "int_dialog_character", "int_blackbartext", "int_dialog_story",   "int_frame_subroom",
                             "int_complex_inv",      "int_tutorial",     "int_popup",          "int_button_lock",
                             "int_button_task",      "int_dialog_hint"};
  constexpr std::array unclipped{"int_button_skip", "int_button_map", "int_button_hint", "int_button_menu",
                                 "int_button_guide"};
  if (has(whole, widget.name)) return;
  widget.scaleY = 0.96;
  if (!has(unclipped, widget.name)) widget.clip = Rect{-widget.x, 0, 1024, 768};
}

}  // namespace

Interface::Interface(Game& game)
    : inventory(std::make_unique<Inventory>(game)),
      hint(std::make_unique<HintButton>(game)),
      skip(std::make_unique<SkipButton>(game)),
      info(std::make_unique<InfoButton>(game)),
      reset(std::make_unique<ResetButton>(game)),
      guide(std::make_unique<GuideButton>(game)),
      mapButton(std::make_unique<MapButton>(game)),
      map(std::make_unique<Map>(game)),
      menu(std::make_unique<MenuButton>(game)),
      lock(std::make_unique<LockButton>(game)),
      frame(std::make_unique<ZoneFrame>(game)),
      viewer(std::make_unique<ItemViewer>(game)),
      tasks(std::make_unique<TaskPanel>(game)),
      items(std::make_unique<ItemPanel>(game)),
      sparkle(std::make_unique<Sparkle>(game)),
      teleport(std::make_unique<TeleportDialog>(game)),
      text(std::make_unique<TextDialog>(game)),
      won(std::make_unique<SceneCompleteDialog>(game)),
      video(std::make_unique<VideoDialog>(game)),
      story(std::make_unique<StoryDialog>(game)),
      character(std::make_unique<CharacterDialog>(game)),
      caption(std::make_unique<CaptionBar>(game)),
      popup(std::make_unique<Popup>(game)),
      tutorial(std::make_unique<TutorialWindow>(game)),
      notifications(std::make_unique<Notifications>(game)),
      objective(std::make_unique<ObjectiveButton>(game)),
      objectiveDialog(std::make_unique<ObjectiveDialog>(game)),
      windows(std::make_unique<WindowStack>(game)),
      pause(std::make_unique<PauseOverlay>(game)),
      strategyGuide(std::make_unique<StrategyGuide>(game)),
      dialogs(std::make_unique<Dialogs>(game)),
      ask(new MessageBox(game)),
      game_(game),
      all_{inventory.get(),     hint.get(),      skip.get(),
           info.get(),          reset.get(),     guide.get(),
           mapButton.get(),     map.get(),       menu.get(),
           lock.get(),          frame.get(),     viewer.get(),
           tasks.get(),         items.get(),     sparkle.get(),
           teleport.get(),      text.get(),      won.get(),
           video.get(),         story.get(),     character.get(),
           caption.get(),       popup.get(),     tutorial.get(),
           notifications.get(), objective.get(), objectiveDialog.get(),
           windows.get(),       pause.get(),     strategyGuide.get()} {
  dialogs->Add(std::unique_ptr<Modal>(ask));
  game.stage.create(Kind::Group, kTop, Stage::kInterface).depth = 665;
}

Interface::~Interface() = default;

void Interface::WidgetAdd(std::string_view name, double depth) {
  for (Widget* widget : all_) {
    if (widget->name != name) continue;
    widget->Init(depth);
    const engine::Config& config = game_.platform.config;
    if (config.platform == "ios" && config.deviceModel == "iPhone X") fitToNotch(game_.stage[name]);
    return;
  }
  game_.platform.log.line("ERROR: there is no widget " + std::string(name));
}

void Interface::InterfaceSetVisible(bool on, bool fade) {
  Object& layer = game_.stage[Stage::kInterface];
  const double opacity = on ? 1 : 0;
  game_.motion.stop(Stage::kInterface, Channel::Opacity);
  layer.visible = on || fade;
  if (!fade) return void(layer.opacity = opacity);
  game_.motion.animate(Stage::kInterface, Channel::Opacity, {{0, Even, layer.opacity}, {0.6, Even, opacity}},
                       [this, on] { game_.stage[Stage::kInterface].visible = on; });
}

void Interface::DisplaySetVisible(bool on, double seconds) {
  const std::initializer_list<Widget*> display{inventory.get(),    hint.get(),  mapButton.get(),
                                               menu.get(),         guide.get(), objectiveDialog.get(),
                                               notifications.get()};
  for (Widget* widget : display) {
    widget->WidgetSetInput(on);
    widget->WidgetSetVisible(on, seconds > 0, seconds);
  }
}

void Interface::InterfaceSetInput(bool on) {
  game_.stage[Stage::kInterface].input = on;
  // Whoever has paused the game must be able to go on, so the overlay moves out of the layer.
  game_.stage.attach(pause->name, on ? Stage::kInterface : Stage::kInterfaceRoot);
}

}  // namespace game
