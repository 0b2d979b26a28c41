#include "game/interface/panels/task_panel.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/interface/panels/find_panel.h"
#include "game/rules/hidden_objects.h"

namespace game {

namespace {

constexpr int kMost = 12, kColumns = 4;

// On a phone there is room for larger letters beside and above it.
struct Lines {
  double across, down, size;
  Rect panel;
};
constexpr Lines kLines{183, 27, 18, {-374, -26, 748, 106}}, kOnPhone{266, 40, 34, {-544, -60, 1088, 140}};
constexpr double kNarrow = 0.7;  // of that on a narrow one, where the list has to stand between the buttons

const std::string kTray = "spr_int_taskpanel", kArea = "obj_int_taskpanel";

std::string line(const char* kind, std::size_t number) {
  return std::string(kind) + "_int_taskpanel_task_" + std::to_string(number);
}

}  // namespace

void TaskPanel::build() {
  game.stage[skin].x = 512;
  game.stage[skin].y = kPanelHidden;
  const Lines& lines = game.platform.config.onPhone() ? kOnPhone : kLines;
  Object& panel = part(Kind::Sprite, kTray, "tray", lines.panel);
  panel.label = " ";
  panel.input = true;
  part(Kind::Group, kArea);
  for (int number = 1; number <= kMost + 1; ++number) {
    const int at = number - 1;
    Object& group = part(Kind::Group, line("obj", number), kArea);
    if (number <= kMost) {
      group.x = lines.across * (at % kColumns - (kColumns - 1) / 2.0);
      group.y = lines.panel.top + 7.5 + lines.down * (at / kColumns + 0.5);
    }
    const Rect area{-lines.across / 2, -lines.down / 2, lines.across, lines.down};
    Object& flash = part(Kind::Sprite, line("spr", number), "glow", area, group.name);
    flash.glow = true;
    flash.opacity = 0;
    Object& text = part(Kind::Text, line("txt", number), group.name);
    text.style.size = lines.size;
    text.style.outline = 1.5;
  }
  awaitShow();
}

void TaskPanel::WideScreenUpdate() {
  if (!game.platform.config.onPhone()) return;
  Object& area = game.stage[kArea];
  area.scaleX = area.scaleY = game.platform.display.wideScreen ? 1 : kNarrow;
  game.stage[kTray].width = kOnPhone.panel.width * area.scaleX;
}

void TaskPanel::Show(const std::string& scene, std::vector<HoTask> tasks) {
  scene_ = scene;
  tasks_ = std::move(tasks);
  for (HoTask& task : tasks_) {
    task.count = std::max(0, task.count - game.hiddenObjects->found(scene, task.name));
    task.marked = task.marked && !game.hiddenObjects->IsUnmarkedTask(scene, task.name);
  }
  makeRoomFor(scene);
  for (int number = 1; number <= kMost + 1; ++number) game.stage[line("txt", number)].text.clear();
  for (const HoTask& task : tasks_) write(task);
  appear(Channel::Y, slide(true));
}

void TaskPanel::Hide() {
  if (scene_.empty()) return;
  scene_.clear();
  tasks_.clear();
  vanish(Channel::Y, slide(false));
}

Keys TaskPanel::slide(bool in) { return neighbour ? neighbour->slide(in) : slidePanel(game, in); }

void TaskPanel::makeRoomFor(const std::string& scene) {
  Stage& stage = game.stage;
  stage[area_].visible = false;
  area_ = "obj_" + scene + "_taskpanel";
  Object& own = stage[area_];
  if (stage.exists(area_) && stage.parent(area_) != skin) {
    own.x -= stage[skin].x;
    own.y -= kPanelShown;
    stage.attach(area_, skin);
  }
  own.visible = own.input = true;
  stage[kArea].visible = !stage.exists(area_);
  const std::string last = line("obj", kMost + 1), place = area_ + "_task";
  stage.attach(last, stage.exists(place) ? place : kArea);
  stage[last].visible = false;
}

void TaskPanel::ShowTask13() { game.stage[line("obj", kMost + 1)].visible = true; }

HoTask* TaskPanel::find(const std::string& name) {
  const auto found = std::find_if(tasks_.begin(), tasks_.end(), [&](const HoTask& task) { return task.name == name; });
  return found == tasks_.end() ? nullptr : &*found;
}

// The last of many tasks has the line that is shown late. Scenes with still more of them show the others in an area
// of their own.
std::size_t TaskPanel::lineOf(const HoTask& task) const {
  const auto number = static_cast<std::size_t>(&task - tasks_.data()) + 1;
  return number <= kMost ? number : number == tasks_.size() ? kMost + 1 : 0;
}

void TaskPanel::write(const HoTask& task) {
  const std::size_t number = lineOf(task);
  Object& text = game.stage[line("txt", number)];
  text.text = task.count > 1 ? "str_int_taskpanel_pattern_multiple" : "str_int_taskpanel_pattern";
  text.parameters[0] = game.platform.texts.text("tsk_" + scene_ + "_" + task.name);
  text.parameters[1] = std::to_string(task.count);
  text.style.colour = task.marked ? colours.marked : task.count > 0 ? colours.open : colours.completed;
}

bool TaskPanel::TaskComplete(const std::string& name, const std::string& object) {
  HoTask* task = find(name);
  if (!task || task->count == 0) return false;
  --task->count;
  const std::size_t number = lineOf(*task);
  if (neighbour) neighbour->found(object, line("obj", number));
  write(*task);
  game.motion.animate(line("spr", number), Channel::Opacity, {{0, Even, 0}, {0.3, SlowDown, 1}, {0.6, SlowDown, 0}});
  return std::all_of(tasks_.begin(), tasks_.end(), [](const HoTask& other) { return other.count == 0; });
}

void TaskPanel::TaskUnmark(const std::string& name) {
  HoTask* task = find(name);
  if (!task) return;
  task->marked = false;
  write(*task);
}

void TaskPanel::HoHintShow() {
  if (scene_.empty()) return;
  const auto clickable = [this](const std::string& object) { return game.stage[object].input; };
  std::vector<Names> groups;
  for (const HoTask& task : tasks_) {
    if (task.count == 0) continue;
    const auto group = std::find_if(task.hint.begin(), task.hint.end(), [&](const Names& objects) {
      return std::all_of(objects.begin(), objects.end(), clickable);
    });
    if (group != task.hint.end()) groups.push_back(*group);
  }
  hintAtOne(game, groups);
}

}  // namespace game
