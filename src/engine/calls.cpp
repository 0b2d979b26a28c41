#include "engine/calls.h"

#include <exception>
#include <utility>

namespace engine {

void Calls::operator()(const Action& action) {
  if (!action) return;
  ++depth_;
  try {
    action();
  } catch (const std::exception& error) {
    if (onFailure) onFailure(error.what());
  } catch (...) {
    if (onFailure) onFailure("an error without a text");
  }
  --depth_;
  while (depth_ == 0 && !waiting_.empty()) {
    const Action next = std::move(waiting_.front());
    waiting_.erase(waiting_.begin());
    (*this)(next);
  }
}

void Calls::afterwards(Action action) {
  if (!running()) return (*this)(action);
  waiting_.push_back(std::move(action));
}

}  // namespace engine
