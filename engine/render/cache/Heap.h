#pragma once

/// Keeps the heap from holding on to the memory that rasters have passed through. Only glibc needs this.
namespace Engine::Heap {

/// Left to itself, glibc soon serves large rasters from the heap, where their gaps take hundreds of megabytes.
void MapLargeBlocks();
/// Returns the gaps in all threads' heaps to the system. It takes some milliseconds, so no frame should call it.
void Trim();

} // namespace Engine::Heap
