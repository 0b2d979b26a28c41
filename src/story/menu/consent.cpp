#include "story/menu/consent.h"

#include "engine/safe_file.h"

namespace game {

namespace {

constexpr const char *kFile = "consent.json", *kGiven = "given";

}  // namespace

bool hasConsent(const std::filesystem::path& saves) {
  const engine::Value kept = engine::peekSafely(saves / kFile);
  return kept.is_object() && kept.value(kGiven, engine::Value()) == true;
}

engine::Sentence keepConsent(const std::filesystem::path& saves, bool given) {
  engine::removeSafely(saves / kFile);  // an older version must not bring back what was taken back
  return engine::writeSafely(saves / kFile, {{kGiven, given}});
}

}  // namespace game
