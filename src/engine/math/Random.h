// The game's one source of chance: seeded, a fault once seen can be seen again.
#pragma once

#include <cstdint>
#include <span>
#include <utility>

namespace engine::Random {

void     Seed(uint64_t seed);
uint64_t Bits();
/// From lo up to but without hi; lo if the range is empty.
int Range(int lo, int hi);
/// Both ends can come.
float Range(float lo, float hi);

/// One of them, each as likely; the list must not be empty.
template <class T>
T& Pick(std::span<T> list) {
    return list[static_cast<size_t>(Range(0, static_cast<int>(list.size())))];
}

template <class List>
void Shuffle(List& list) {
    for (int i = static_cast<int>(std::size(list)) - 1; i > 0; --i) {
        using std::swap;
        swap(list[static_cast<size_t>(i)], list[static_cast<size_t>(Range(0, i + 1))]);
    }
}

}  // namespace engine::Random
