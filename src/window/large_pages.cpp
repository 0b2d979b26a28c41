#include "window/large_pages.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>
#include <cstdlib>
#include <cstring>

#include "window/sdl.h"

namespace window {

namespace {

constexpr std::size_t kPage = 2 << 20;

void* take(std::size_t size) {
  if (size < kPage || size > SIZE_MAX - kPage) return std::malloc(size);
  void* const memory = std::aligned_alloc(kPage, (size + kPage - 1) / kPage * kPage);
#ifdef MADV_HUGEPAGE
  if (memory) madvise(memory, size / kPage * kPage, MADV_HUGEPAGE);  // no more than a wish
#endif
  return memory;
}

void* takeEmpty(std::size_t count, std::size_t size) {
  if (size == 0 || count < kPage / size) return std::calloc(count, size);
  void* const memory = count > SIZE_MAX / size ? nullptr : take(count * size);
  return memory ? std::memset(memory, 0, count * size) : nullptr;
}

}  // namespace

void giveBack() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}

void useLargePages() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, kPage);  // else pictures lie among small things, and leave holes that fit no other
#endif
  SDL_SetMemoryFunctions(take, takeEmpty, std::realloc, std::free);
}

}  // namespace window
