/*
 * Replaces the global operator new to count requests and bytes per thread; the difference between
 * two readings of SoFar shows what happened between them.
 */
#include "engine/log/Allocations.h"

#include <cstdlib>
#include <new>

// Ready without running code, since operator new may be called before other statics exist.
static constinit thread_local engine::Allocations soFar;

const engine::Allocations& engine::Allocations::SoFar() { return soFar; }

#ifndef __SANITIZE_ADDRESS__  // it has its own, and nothing is counted
void* operator new(size_t size) {
    ++soFar.count;
    soFar.bytes += size;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif
