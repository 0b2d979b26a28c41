#include "window/warm_memory.h"

#include <algorithm>
#include <cstddef>
#include <cstdlib>
#include <cstring>
#include <map>
#include <mutex>

namespace window {

namespace {

constexpr std::size_t kLarge = 64 << 10;   // smaller blocks are no trouble
constexpr std::size_t kMost = 64 << 20;    // of all that is kept
constexpr std::size_t kSpare = 256 << 10;  // more than was asked for, by which a kept block may be larger
constexpr std::size_t kBeyond = 32 << 10;  // SDL reads on for a row behind a picture that it turns

// Stands before each block.
struct alignas(std::max_align_t) Header {
  std::size_t size;
};

struct Shelf {
  Header* take(std::size_t size) {
    const std::lock_guard guard(lock);
    const auto found = blocks.lower_bound(size);
    if (found == blocks.end() || found->first > size + std::max(size / 4, kSpare)) return nullptr;
    Header* const block = found->second;
    kept -= found->first;
    blocks.erase(found);
    return block;
  }

  bool put(Header* block) {
    const std::lock_guard guard(lock);
    if (block->size < kLarge || block->size > kMost) return false;
    for (; kept + block->size > kMost; blocks.erase(blocks.begin())) {  // the larger, the more it saves
      kept -= blocks.begin()->first;
      std::free(blocks.begin()->second);
    }
    kept += block->size;
    blocks.emplace(block->size, block);
    return true;
  }

  std::mutex lock;
  std::multimap<std::size_t, Header*> blocks;
  std::size_t kept = 0;
};

// Libraries may still give something back when the program ends, so it is never taken down.
Shelf& shelf() {
  static Shelf* const shelf = new Shelf;
  return *shelf;
}

Header* headerOf(void* memory) { return static_cast<Header*>(memory) - 1; }

void* take(std::size_t size) {
  Header* block = size < kLarge ? nullptr : shelf().take(size);
  if (block) return block + 1;
  const std::size_t more = sizeof(Header) + (size < kLarge ? 0 : kBeyond);
  if (size > SIZE_MAX - more) return nullptr;
  block = static_cast<Header*>(std::malloc(size + more));
  if (!block) return nullptr;
  block->size = size;
  return block + 1;
}

void giveBack(void* memory) {
  if (memory && !shelf().put(headerOf(memory))) std::free(headerOf(memory));
}

void* takeEmpty(std::size_t count, std::size_t size) {
  if (size > 0 && count > SIZE_MAX / size) return nullptr;
  void* const memory = take(count * size);
  return memory ? std::memset(memory, 0, count * size) : nullptr;
}

void* takeOther(void* memory, std::size_t size) {
  if (!memory) return take(size);
  const std::size_t before = headerOf(memory)->size;
  if (size <= before && size > before / 2) return memory;
  void* const other = take(size);
  if (!other) return nullptr;
  std::memcpy(other, memory, std::min(before, size));
  giveBack(memory);
  return other;
}

// Before anybody asks SDL for anything.
[[maybe_unused]] const int kInstalled = SDL_SetMemoryFunctions(take, takeEmpty, takeOther, giveBack);

}  // namespace

WarmMemory warmMemoryFor(const SDL_Surface& picture) {
  const std::size_t size = static_cast<std::size_t>(picture.h) * static_cast<std::size_t>(picture.pitch);
  WarmMemory memory(SDL_SIMDAlloc(size));  // as SDL does it
  // One byte of each page will do.
  for (std::size_t at = 0; memory && at < size; at += 4096) static_cast<volatile char*>(memory.get())[at] = 0;
  return memory;
}

}  // namespace window
