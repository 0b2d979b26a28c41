#include "engine/texts.h"

#include <gtest/gtest.h>

#include <fstream>

#include "playing/playing.h"

namespace engine {
namespace {

TEST(Texts, ATableGivesEachIdItsTextAndParametersAreNeverReadAgain) {
  const game::SaveFolder folder;
  const auto file = folder.path / "texts.txt";
  std::ofstream(file)
      << "# greetings\n\n  hello = Hello %1,\\nyou have %2 = %9 % \r\nbroken\nbye = Bye\nbye = Good night\n";
  Texts texts;
  Log log;
  texts.load(file, log);
  ASSERT_EQ(log.lines().size(), 2u);
  EXPECT_NE(log.lines()[0].find("texts.txt:4:"), std::string::npos) << log.lines()[0];
  EXPECT_NE(log.lines()[1].find("texts.txt:6: there is another text bye"), std::string::npos) << log.lines()[1];

  Properties object;
  object.text = "hello";
  object.parameters = {"%2", "3"};
  EXPECT_EQ(texts.shown(object), "Hello %2,\nyou have 3 = %9 %");
  object.literal = true;
  EXPECT_EQ(texts.shown(object), "hello");
  EXPECT_EQ(texts.text("missing"), "missing");
}

TEST(Texts, SayWhatAFingerDoesToWhoHasNoMouse) {
  const game::SaveFolder folder;
  const auto file = folder.path / "texts.txt";
  std::ofstream(file) << "go = {Click|Tap} here, to go on.{| Or pinch.}\nopen = {a b\n";
  Texts texts;
  Log log;
  texts.load(file, log);
  EXPECT_EQ(texts.text("go"), "Click here, to go on.");
  EXPECT_EQ(texts.text("open"), "{a b");
  texts.forFingers = true;
  texts.load(file, log);
  EXPECT_EQ(texts.text("go"), "Tap here, to go on. Or pinch.");
}

}  // namespace
}  // namespace engine
