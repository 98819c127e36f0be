// A value that screens show: whoever shows it hears when it changes.
#pragma once

#include "engine/objects/Action.h"

#include <utility>

namespace bowling {

struct AccountNews {
    /// Raised when anything changes that the player has: values, items, equipment.
    inline static engine::Event<> Changed;
};

/// Read and set like a plain member. A new value raises `AccountManager::Changed`.
template <class T>
class Shown {
public:
    Shown() = default;
    Shown(T value) : value(std::move(value)) {}
    Shown(const Shown&) = default;

    Shown& operator=(T other) {
        if (value == other) return *this;
        value = std::move(other);
        AccountNews::Changed();
        return *this;
    }
    Shown& operator=(const Shown& other) { return *this = other.value; }
    Shown& operator+=(const T& more) { return *this = value + more; }
    Shown& operator-=(const T& less) { return *this = value - less; }

             operator const T&() const { return value; }
    const T* operator->() const { return &value; }
    const T& operator*() const { return value; }

private:
    T value{};
};

}  // namespace bowling
