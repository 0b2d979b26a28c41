#include "window/portfolio.h"

#include <gtest/gtest.h>

#include <cstring>
#include <fstream>
#include <iterator>

#include "playing/playing.h"

namespace window {
namespace {

namespace fs = std::filesystem;

struct PortfolioTest : testing::Test {
  // Dots that no two pictures share, half of them seen through.
  static Surface paint(Uint32 seed) {
    Surface picture = emptySurface(12, 8);
    auto* const dots = static_cast<Uint32*>(picture->pixels);
    for (Uint32 i = 0; i < 96; ++i) dots[i] = (i + seed) * 2654435761U | (i % 2 ? 0xFF000000 : 0);
    return picture;
  }
  static bool same(const Surface& one, const Surface& other) {
    return one && other && one->w == other->w && one->h == other->h &&
           std::memcmp(one->pixels, other->pixels, static_cast<std::size_t>(one->pitch * one->h)) == 0;
  }

  game::SaveFolder folder;
};

TEST_F(PortfolioTest, APictureComesBackAsItWasOrNotAtAll) {
  const Surface picture = paint(1);
  Portfolio(folder.path / "new").keep("key, 12", *picture);
  const Portfolio later(folder.path / "new");
  ASSERT_TRUE(same(later.find("key, 12"), picture));
  EXPECT_FALSE(later.find("key, 13"));

  const fs::path file = fs::directory_iterator(folder.path / "new")->path();
  std::ifstream stream(file, std::ios::binary);
  const std::string sound{std::istreambuf_iterator<char>(stream), {}};
  const auto leave = [&](const std::string& content) { std::ofstream(file, std::ios::binary) << content; };
  for (std::size_t bit = 0; bit < 8 * sound.size(); bit += 7) {
    std::string flipped = sound;
    flipped[bit / 8] = static_cast<char>(flipped[bit / 8] ^ 1 << bit % 8);
    leave(flipped);
    const Surface found = later.find("key, 12");
    ASSERT_TRUE(!found || same(found, picture)) << bit;
  }
  leave(sound.substr(0, sound.size() / 2));
  EXPECT_FALSE(later.find("key, 12"));
}

TEST_F(PortfolioTest, WhatWasNotSeenForLongestMakesRoom) {
  constexpr std::uintmax_t room = 8000;
  Portfolio portfolio(folder.path, room);
  for (Uint32 i = 0; i < 40; ++i) {
    portfolio.keep(std::to_string(i), *paint(i));
    EXPECT_TRUE(portfolio.find("0")) << "after " << i;
  }
  EXPECT_FALSE(portfolio.find("1"));
  EXPECT_TRUE(portfolio.find("39"));
  std::uintmax_t all = 0;
  for (const auto& file : fs::directory_iterator(folder.path)) all += file.file_size();
  EXPECT_LE(all, room);
}

}  // namespace
}  // namespace window
