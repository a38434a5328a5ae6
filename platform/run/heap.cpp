// A page of memory costs time when it is first touched, in a virtual machine more than all that is then done with it.
// So the heap takes large pages, and keeps them until the level ends.
#include "platform/run/heap.hpp"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>

void PrepareHeap() {
  constexpr int MOST = 1 << 30, RESERVED = 256 << 20;
  constexpr uintptr_t LARGE_PAGE = 2 << 20;
  mallopt(M_MMAP_THRESHOLD, MOST);  // textures too come from the heap,
  mallopt(M_TRIM_THRESHOLD, MOST);  // and nothing is given back,
  mallopt(M_ARENA_MAX, 1);          // whichever thread frees it
  mallopt(M_TOP_PAD, RESERVED);
  auto start = (reinterpret_cast<uintptr_t>(sbrk(0)) + LARGE_PAGE - 1) / LARGE_PAGE * LARGE_PAGE;
  void* volatile growth = std::malloc(LARGE_PAGE);  // the compiler would leave out a plain one
  std::free(growth);
  madvise(reinterpret_cast<void*>(start), reinterpret_cast<uintptr_t>(sbrk(0)) - start, MADV_HUGEPAGE);
}

void TidyHeap() { malloc_trim(0); }
