#include "game/core/application.h"

#include "game/interface/dialogs/text_dialog.h"
#include "playing/playing.h"

namespace game {
namespace {

TEST(Application, WaitsForItsPicturesOnAndroidOnly) {
  const struct {
    const char *platform, *files;
    int levels;
  } cases[]{{"android", "download", 0}, {"android", "error", 0}, {"android", "ready", 1}, {"pc", "download", 1}};
  for (const auto& [platform, files, levels] : cases) {
    SCOPED_TRACE(std::string(platform) + " " + files);
    SaveFolder saves;
    engine::Engine engine({ASSETS, saves.path}, {.platform = platform});
    engine.device.expansionFiles = files;
    int started = 0;
    const Application application(engine, {{"test", [&](Game&, const std::string&) { ++started; }}}, "test");
    engine.start();
    EXPECT_EQ(started, levels);
    EXPECT_EQ(engine.stage.under({512, 384}) != nullptr, levels == 0) << "nobody knows whether anything happens";

    if (levels > 0) continue;
    engine.device.expansionFiles = "ready";
    engine.start();
    EXPECT_EQ(started, 1);
    EXPECT_EQ(engine.stage.under({512, 384}), nullptr);
  }
}

TEST(Application, LeadsBackToTheMenuWhenALevelCantBeBuilt) {
  const LevelDriver broken = [](Game&, const std::string&) { throw std::runtime_error("half a level"); };
  const LevelDriver menu = [](Game& game, const std::string&) {
    game.level.name = "menu";
    game.ui.WidgetAdd("int_dialog", 30);
  };
  SaveFolder saves;
  Playing play(broken, saves.path, {}, {{"menu", menu}});
  EXPECT_EQ(play.game().level.name, "menu");
  EXPECT_TRUE(play.game().ui.text->isOpen()) << "nobody knows what has happened";
}

}  // namespace
}  // namespace game
