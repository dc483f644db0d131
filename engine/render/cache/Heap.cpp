#include "engine/render/cache/Heap.h"
#include <malloc.h>

namespace Engine::Heap {

void MapLargeBlocks() {
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 256 << 10);
    mallopt(M_TRIM_THRESHOLD, 4 << 20); // or the heap would shrink and grow in every frame
#endif
}

void Trim() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

} // namespace Engine::Heap
