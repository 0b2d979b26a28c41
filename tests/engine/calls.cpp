#include "engine/calls.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace engine {
namespace {

TEST(Calls, AFailureIsReportedAndWhatWaitsComesAfterTheOutermostHandler) {
  Calls calls;
  std::string order;
  calls.onFailure = [&](const std::string& error) { order += error; };
  calls([&] {
    calls.afterwards([&] { order += " switched"; });
    calls([] { throw std::runtime_error("inner"); });
    order += " outer";
  });
  EXPECT_EQ(order, "inner outer switched");
}

}  // namespace
}  // namespace engine
