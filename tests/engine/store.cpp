#include "engine/store.h"

#include <gmock/gmock.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <csignal>
#include <fstream>
#include <random>
#include <sstream>
#include <thread>

#include "engine/folder_lock.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;
using Loaded = ProfileStore::Loaded;

class Store : public testing::Test {
 protected:
  Store() {
    std::string name = fs::temp_directory_path() / "store.XXXXXX";
    folder_ = ::mkdtemp(name.data());
    Log log;
    texts_.load(ASSETS "/strings.txt", log);
  }
  ~Store() override { fs::remove_all(folder_); }

  // As after a new start of the game.
  struct Session {
    Session(const fs::path& folder, const Texts& texts) : store(folder, texts), loaded(store.load(record)) {}
    ProfileStore store;
    Value record;
    Loaded loaded;
  };
  Session restart() const { return Session(folder_, texts_); }

  void saveAs(const std::string& name, const Value& record) const {
    ProfileStore store(folder_, texts_);
    store.add(name);
    ASSERT_TRUE(store.choose(name) && store.save(record)) << store.problem();
  }

  void overwrite(const std::string& file, const std::string& text) const { std::ofstream(folder_ / file) << text; }

  std::string read(const fs::path& file) const {
    std::ostringstream text;
    text << std::ifstream(folder_ / file).rdbuf();
    return text.str();
  }

  std::vector<std::string> contents() const {
    std::vector<std::string> all;
    for (const auto& entry : fs::directory_iterator(folder_)) all.push_back(read(entry.path()));
    return all;
  }

  fs::path folder_;
  Texts texts_;
};

TEST_F(Store, AKilledGameLosesNothingThatWasSaved) {
  saveAs("ANNA", {{"evening", 0}});
  void* const shared = ::mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  auto& saved = *new (shared) std::atomic<int>(0);
  std::mt19937 random(std::random_device{}());
  using Clock = std::chrono::steady_clock;
  const auto began = Clock::now();
  for (int round = 0; round < 20 || (round < 200 && Clock::now() - began < std::chrono::seconds(5)); ++round) {
    const int before = saved;
    const pid_t game = ::fork();
    ASSERT_GE(game, 0);
    if (game == 0) {
      ::alarm(100);  // should nobody be left to kill it
      ProfileStore store(folder_, texts_);
      store.choose("ANNA");
      for (int evening = saved + 1;; ++evening)
        if (store.save({{"evening", evening}, {"rooms", std::string(20000, 'x')}})) saved = evening;
    }
    // However slow the disk is, it dies somewhere within a save.
    const auto start = Clock::now();
    while (saved == before && ::waitpid(game, nullptr, WNOHANG) == 0) ::usleep(100);
    const std::chrono::duration<double> one = Clock::now() - start;
    std::this_thread::sleep_for(one * std::uniform_real_distribution(0.0, 1.0)(random));
    ::kill(game, SIGKILL);
    ::waitpid(game, nullptr, 0);
    Session next = restart();
    ASSERT_EQ(next.loaded, Loaded::Read) << next.store.problem();
    ASSERT_EQ(next.store.problem(), "");
    ASSERT_GE(next.record["evening"], saved.load());
    ASSERT_GT(saved, before);
  }
  ::munmap(shared, sizeof(int));
}

TEST_F(Store, ADamagedSaveGivesWayToTheOneBeforeItAndIsKept) {
  const std::string deep = R"({"evening": )" + std::string(80000, '[') + std::string(80000, ']') + "}";
  const std::string damages[] = {"",  "{}", std::string(300, '\0'), R"({"evening": 2, "roo)", R"({"another": "shape"})",
                                 deep};
  const auto usable = [](const Value& record) { return record.contains("evening"); };
  for (const std::string& damage : damages) {
    saveAs("ANNA", {{"evening", 1}});
    saveAs("ANNA", {{"evening", 2}});
    overwrite("1.json", damage);
    ProfileStore store(folder_, texts_);
    Value record;
    EXPECT_EQ(store.load(record, usable), Loaded::Read);
    EXPECT_EQ(record["evening"], 1);
    EXPECT_NE(store.problem(), "");
  }
  EXPECT_THAT(contents(), IsSupersetOf(damages));

  // Damage behind the back of a running game must not push out the good version either.
  saveAs("ANNA", {{"evening", 3}});
  {
    Session game = restart();
    for (const char* damage : {"scratched", "{}"}) {
      overwrite("1.json", damage);
      EXPECT_TRUE(game.store.save({{"evening", 4}}));
      EXPECT_THAT(contents(), Contains(HasSubstr(R"("evening":1)"))) << damage;
      EXPECT_THAT(contents(), Contains(damage));
    }
  }

  overwrite("1.json", "both");
  overwrite("1.json.previous", "gone");
  Session next = restart();
  EXPECT_EQ(next.loaded, Loaded::Failed);
  EXPECT_NE(next.store.problem(), "");
  EXPECT_THAT(contents(), IsSupersetOf({"both", "gone"}));
  EXPECT_TRUE(next.store.save({{"evening", 6}}));
  EXPECT_EQ(restart().record["evening"], 6);
}

TEST_F(Store, NoFlippedBitPasses) {
  saveAs("ANNA", {{"of", "ANNA"}, {"evening", 1}});
  for (const int evening : {1, 2}) saveAs("BEN", {{"of", "BEN"}, {"evening", evening}});
  for (const char* file : {"2.json", "profiles.json"}) {
    const std::string sound = read(file), before = read(file + std::string(".previous"));
    for (std::size_t bit = 0; bit < 8 * sound.size(); bit += 7) {
      SCOPED_TRACE(file + (" " + std::to_string(bit)));
      std::string flipped = sound;
      flipped[bit / 8] = static_cast<char>(flipped[bit / 8] ^ 1 << bit % 8);
      overwrite(file, flipped);
      overwrite(file + std::string(".previous"), before);
      Session game = restart();
      ASSERT_EQ(game.store.current(), "BEN");
      ASSERT_EQ(game.record["evening"], file == std::string("2.json") ? 1 : 2);
      ASSERT_THAT(game.store.names(), ElementsAre("ANNA", "BEN"));
    }
    overwrite(file, sound);
  }
}

TEST_F(Store, AWrongNumberInTheListCostsNobodyTheirStory) {
  for (const std::string name : {"ANNA", "BEN", "CLEO"}) saveAs(name, {{"of", name}});
  ProfileStore(folder_, texts_).add("DORA");  // who hasn't played yet
  for (const auto& [numbers, current] : {std::pair{std::array{2, 2, 3, 4}, 1}, {{1, 1, 3, 3}, 2}, {{1, 9, 3, 1}, 9}}) {
    Value list{{"current", current}, {"profiles", Value::array()}};
    for (const char* name : {"ANNA", "BEN", "CLEO", "DORA"})
      list["profiles"].push_back({{"name", name}, {"number", numbers[list["profiles"].size()]}});
    overwrite("profiles.json", list.dump());  // from before files had sums
    ProfileStore store(folder_, texts_);
    Value record;
    for (const char* name : {"ANNA", "BEN", "CLEO"}) {
      EXPECT_TRUE(store.choose(name));
      EXPECT_EQ(store.load(record), Loaded::Read);
      EXPECT_EQ(record["of"], name);
    }
    EXPECT_TRUE(store.choose("DORA"));
    EXPECT_EQ(store.load(record), Loaded::Failed);
  }
}

TEST_F(Store, AFileThatCantBeOpenedIsLeftAlone) {
  saveAs("ANNA", {{"evening", 1}});
  saveAs("ANNA", {{"evening", 2}});
  const fs::path file = folder_ / "1.json", away = folder_ / "elsewhere";
  fs::rename(file, away);
  fs::create_symlink(file, file);  // which the system follows in vain, even for those who may read everything
  Session game = restart();
  EXPECT_EQ(game.loaded, Loaded::Kept);
  EXPECT_FALSE(game.store.save({{"evening", 0}}));
  EXPECT_THAT(game.store.problem(), HasSubstr("can't be opened"));
  fs::rename(away, file);
  EXPECT_FALSE(game.store.save({{"evening", 0}})) << "what is played since then must not take its place";
  EXPECT_EQ(restart().record["evening"], 2);
}

TEST_F(Store, AFullDiskIsReportedAndLeavesTheSaveBefore) {
  saveAs("ANNA", {{"evening", 1}});
  Session game = restart();
  rlimit whole;
  ::getrlimit(RLIMIT_FSIZE, &whole);
  const rlimit full{1000, whole.rlim_max};
  const auto handler = std::signal(SIGXFSZ, SIG_IGN);
  ::setrlimit(RLIMIT_FSIZE, &full);
  const bool saved = game.store.save({{"evening", 2}, {"rooms", std::string(20000, 'x')}});
  ::setrlimit(RLIMIT_FSIZE, &whole);
  std::signal(SIGXFSZ, handler);
  EXPECT_FALSE(saved);
  EXPECT_THAT(game.store.problem(), HasSubstr(folder_.string()));
  EXPECT_EQ(game.store.load(game.record), Loaded::Kept);
  EXPECT_EQ(restart().record["evening"], 1);
}

TEST_F(Store, AFolderThatCantBeWrittenIsReported) {
  overwrite("file", "");
  ProfileStore profiles(folder_ / "file" / "saves", texts_);
  EXPECT_TRUE(profiles.add("ANNA")) << "she can play all the same";
  EXPECT_NE(profiles.problem(), "");
  EXPECT_TRUE(profiles.choose("ANNA"));
  EXPECT_FALSE(profiles.save({{"evening", 1}}));
  EXPECT_NE(profiles.problem(), "");
  Value record;
  EXPECT_EQ(profiles.load(record), Loaded::Kept);
  EXPECT_FALSE(FolderLock(folder_ / "file" / "saves").isOpenElsewhere());
  SettingsStore settings(folder_ / "file" / "saves", texts_);
  EXPECT_FALSE(settings.save({}));
  EXPECT_NE(settings.problem(), "");
}

TEST_F(Store, WithoutAFolderWhatLiesInTheCurrentOneIsLeftAlone) {
  overwrite("profiles.json", "somebody else's");
  const fs::path here = fs::current_path();
  fs::current_path(folder_);
  ProfileStore("", texts_).add("ANNA");
  fs::current_path(here);
  EXPECT_EQ(read("profiles.json"), "somebody else's");
}

TEST_F(Store, NamesAreShortAndDifferAndAreNoPaths) {
  ProfileStore store(folder_, texts_);
  const struct {
    std::string name;
    bool added;
  } cases[] = {{"Anna", true},      {"aNNA", false},  {"", false},     {"ÄÖÜäöüßéèê", true}, {"ÄÖÜäöüßéèêx", false},
               {"../../Ben", true}, {"B\xFF", false}, {"\"4\"", true}, {"5", true},          {"6", true},
               {"7", true},         {"8", true},      {"9", false}};
  for (const auto& [name, added] : cases) EXPECT_EQ(store.add(name), added) << name << store.problem();
  EXPECT_THAT(ProfileStore(folder_, texts_).names(),
              ElementsAre("Anna", "ÄÖÜäöüßéèê", "../../Ben", "\"4\"", "5", "6", "7", "8"));
  EXPECT_TRUE(store.choose("../../ben") && store.save({{"of", "Ben"}}));
  EXPECT_THAT(contents(), Contains(HasSubstr(R"({"of":"Ben","player":"../../Ben"})")));
}

TEST_F(Store, MemoryIsKeptUntilAnotherProfileIsChosen) {
  saveAs("ANNA", {{"of", "ANNA"}});
  saveAs("BEN", {{"of", "BEN"}});
  ProfileStore store(folder_, texts_);
  Value record;
  EXPECT_FALSE(store.save({{"of", "nobody"}}));
  EXPECT_EQ(store.load(record), Loaded::Read);
  EXPECT_EQ(record["of"], "BEN");
  EXPECT_EQ(store.load(record), Loaded::Kept);
  EXPECT_TRUE(store.choose("anna"));
  EXPECT_EQ(store.load(record), Loaded::Read);
  EXPECT_EQ(record["of"], "ANNA");
  EXPECT_TRUE(store.choose("BEN"));
  EXPECT_TRUE(store.save({{"of", "BEN, afresh"}}));
  EXPECT_EQ(store.load(record), Loaded::Kept);

  // What a removed player did must not become another's.
  EXPECT_TRUE(store.remove("BEN"));
  EXPECT_EQ(store.current(), "ANNA");
  EXPECT_FALSE(store.save(record));
  EXPECT_EQ(store.load(record), Loaded::Read);
  EXPECT_EQ(record["of"], "ANNA");

  // Nor does a new player get what an old one of that name has left.
  EXPECT_TRUE(store.add("BEN") && store.choose("BEN"));
  EXPECT_EQ(store.load(record), Loaded::Failed);
  EXPECT_TRUE(store.remove("BEN") && store.remove("ANNA"));
  EXPECT_EQ(store.current(), std::nullopt);
}

TEST_F(Store, ALostListIsMadeAnewFromTheRecords) {
  for (const std::string name : {"ANNA", "BEN", "CLEO", "DORA"}) saveAs(name, {{"of", name}});
  overwrite("2.json", R"({"of": "somebody"})");  // from before records knew their player
  overwrite("3.json", "scratched");
  overwrite("4.json", R"({"of": "DORA", "player": "anna"})");
  const auto day = std::chrono::hours(24);
  fs::last_write_time(folder_ / "1.json", fs::last_write_time(folder_ / "1.json") + day);
  for (const bool gone : {false, true}) {
    for (const char* copy : {"profiles.json", "profiles.json.previous"})
      gone ? void(fs::remove(folder_ / copy)) : overwrite(copy, R"({"current": 1, "profiles": [{"name": "ANNA"}]})");
    Session game = restart();
    EXPECT_FALSE(game.store.damaged());
    EXPECT_THAT(game.store.names(), ElementsAre("ANNA", "Player 2", "Player 4"));
    EXPECT_EQ(game.store.current(), "ANNA") << "she has played last";
    EXPECT_EQ(game.record["of"], "ANNA");
    EXPECT_THAT(restart().store.names(), testing::SizeIs(3));
  }
  for (const char* copy : {"profiles.json", "profiles.json.previous", "1.json", "2.json", "4.json"})
    overwrite(copy, "lost");
  ProfileStore store(folder_, texts_);
  EXPECT_TRUE(store.damaged());
  EXPECT_THAT(store.problem(), HasSubstr(folder_.string()));
  EXPECT_TRUE(store.add("EVE") && store.choose("EVE") && store.save({{"of", "EVE"}}));
  EXPECT_FALSE(store.damaged());
  EXPECT_THAT(contents(), Contains("scratched"));
}

TEST_F(Store, SavesBesideTheGameInTheirOrder) {
  saveAs("ANNA", {{"evening", 0}});
  saveAs("BEN", {{"evening", 0}});
  {
    ProfileStore store(folder_, texts_);
    store.choose("ANNA");
    const auto save = [&](int evening) { return store.saveBeside([=] { return Value{{"evening", evening}}; }); };
    for (int evening = 1; evening <= 5; ++evening) EXPECT_TRUE(save(evening));
    store.choose("BEN");
    Value record;
    EXPECT_EQ(store.load(record), Loaded::Read);
    EXPECT_EQ(store.saved(), true);
    EXPECT_FALSE(store.saving());
    store.choose("ANNA");
    EXPECT_EQ(store.load(record), Loaded::Read);
    EXPECT_EQ(record["evening"], 5);
    EXPECT_TRUE(save(6));
  }
  EXPECT_EQ(restart().record["evening"], 6) << "the end of the game waits for it";
}

TEST_F(Store, OneGameAtATimeIsOpenInAFolder) {
  std::optional<FolderLock> first(folder_);
  EXPECT_FALSE(first->isOpenElsewhere());
  EXPECT_TRUE(FolderLock(folder_).isOpenElsewhere());
  EXPECT_TRUE(FolderLock(folder_).isOpenElsewhere()) << "who is refused takes nothing away";
  first.reset();
  const pid_t crashing = ::fork();
  if (crashing == 0) {
    const FolderLock lock(folder_);
    ::kill(::getpid(), SIGKILL);
  }
  ::waitpid(crashing, nullptr, 0);
  EXPECT_FALSE(FolderLock(folder_).isOpenElsewhere());
}

TEST_F(Store, SettingsComeBackAndOddOnesAreDefaults) {
  SettingsStore store(folder_, texts_);
  const auto all = [&] {
    const Settings now = store.load();
    return Value{now.volumes, now.gamma, now.fullScreen, now.wideScreen, now.systemCursor, now.performanceMode};
  };
  const Value defaults = all();
  EXPECT_TRUE(store.save({{0, 0.25, 0.5, 0.75}, 1.5, true, false, true, true}));
  EXPECT_EQ(all(), Value::parse("[[0.0, 0.25, 0.5, 0.75], 1.5, true, false, true, true]"));
  for (const char* odd : {R"({"volumes": [-1, 2, "loud"], "gamma": 0.4, "full_screen": 1, "wide_screen": null})",
                          R"({"volumes": 0.5, "gamma": [1.5]})", "{}"}) {
    overwrite("settings.json", odd);
    EXPECT_EQ(all(), defaults) << odd;
  }
}

}  // namespace
}  // namespace engine
