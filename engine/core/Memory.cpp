#include "engine/core/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>

namespace engine {

void TakeLargePages() {
    constexpr size_t megabyte = 1 << 20, reserved = 512 * megabyte, page = 2 * megabyte;
    const auto heapEnd = [] { return reinterpret_cast<uintptr_t>(sbrk(0)); };
    const uintptr_t before = heapEnd();
    mallopt(M_ARENA_MAX, 1);  // other threads would take memory elsewhere
    mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
    mallopt(M_TRIM_THRESHOLD, reserved);
    mallopt(M_TOP_PAD, reserved);                  // only what is written to counts as used
    void* volatile block = std::malloc(megabyte);  // or the compiler leaves it out
    std::free(block);
    mallopt(M_TOP_PAD, 16 * megabyte);
    const uintptr_t begin = (before + page - 1) / page * page, end = heapEnd() / page * page;
    if (begin < end) madvise(reinterpret_cast<void*>(begin), end - begin, MADV_HUGEPAGE);
}

}  // namespace engine
