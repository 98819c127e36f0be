// A reference that knows when its target is gone.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace engine {

/// Whatever a Ref can point to: scene objects and their components.
class Linked {
public:
    Linked();
    virtual ~Linked();
    Linked(const Linked&)            = delete;
    Linked& operator=(const Linked&) = delete;

    /// Destroyed things keep their memory until the end of the frame, so that they can finish what they are doing.
    bool IsDestroyed() const;

protected:
    /// From here on every Ref to this reads as none.
    void Unlink();

private:
    friend class RefBase;
    friend class TreeCopy;
    uint32_t slot;
    uint32_t generation;
    Linked*  twin = nullptr;  // its copy, while a tree is being copied
};

class RefBase {
public:
    /// The same target? Also true for two references to one thing that is gone.
    bool SameAs(const RefBase& other) const { return slot == other.slot && generation == other.generation; }
    /// Was it ever set? Tells "destroyed" from "none".
    bool    WasSet() const { return generation != 0; }
    Linked* Target() const;
    /// For code that knows the type only by its key.
    void PointTo(const Linked* target) { *this = RefBase(target); }

protected:
    constexpr RefBase() = default;
    explicit RefBase(const Linked* target);

private:
    uint32_t slot = 0, generation = 0;
};

template <class T>
class Ref : public RefBase {
public:
    using Type = T;

    constexpr Ref() = default;
    constexpr Ref(std::nullptr_t) {}
    Ref(T* target) : RefBase(target) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    /// None if the target is destroyed.
    T* Get() const { return static_cast<T*>(Target()); }
       operator T*() const { return Get(); }
    /// Using a reference that is none is reported with the object at work, and the frame goes on.
    T* operator->() const {
        if (T* target = Get()) return target;
        throw std::logic_error(WasSet() ? "used a reference whose target is destroyed" : "used a reference that was never set");
    }
};

}  // namespace engine
