// A thing in the scene: a name, a place in the tree, a pose and its components.
#pragma once

#include "engine/objects/Component.h"

namespace engine {

enum class KeepPose { Local, World };
enum class Among { Active, All };

/// The number of a layer by name, made on first use: "Default" is 0. At most 32.
int LayerNumber(std::string_view name);

/// Made with Create or Copy, ended with Destroy; the scene owns the memory.
class Object final : public Linked {
public:
    static Object* Create(std::string name, Object* parent = nullptr);
    /// Deep; references inside the tree point into the copy. It is placed first and wakes after.
    Object* Copy(Object* parent = nullptr) const;
    Object* Copy(Object* parent, Vec3 localPosition) const;
    /// At once: hooks run, then no look-up, layout, touch, ray or step finds it or anything below it. The memory lives to
    /// the end of the frame.
    void Destroy();

    const std::string& Name() const { return name; }
    void               SetName(std::string newName) { name = std::move(newName); }
    /// Its place in the tree, for messages to people.
    std::string        Path() const;
    const std::string& Tag() const { return tag; }
    void               SetTag(std::string newTag);
    int                Layer() const { return layer; }
    void               SetLayer(int number, bool below = false);

    bool IsActive() const { return activeInTree; }
    bool IsSelfActive() const { return active; }
    void SetActive(bool active);

    // ---- the tree
    Object*                  Parent() const { return parent; }
    void                     SetParent(Object* newParent, KeepPose keep = KeepPose::Local);
    std::span<Object* const> Children() const { return children; }
    void                     SetSiblingIndex(int index);
    /// The direct child of that name; "a/b" goes deeper.
    Object* Child(std::string_view name) const;
    /// Itself or anything below, the nearest level first.
    Object* FindBelow(std::string_view name);
    bool    IsBelow(const Object* ancestor) const;
    /// Grows whenever any object finds another parent or another place among its siblings, or is gone.
    static uint32_t TreeCount() { return treeCount; }

    // ---- components
    template <class T>
    T* Add() {
        return static_cast<T*>(Add(ClassOf<T>()));
    }
    Component*                  Add(const ClassInfo& info);
    void                        Remove(Component* component);
    std::span<Component* const> Components() const { return components; }

    template <class T>
    T* Get() const {
        for (Component* component : components)
            if (T* found = dynamic_cast<T*>(component)) return found;
        return nullptr;
    }
    /// The component, made if it is missing.
    template <class T>
    T* Need() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    /// The nearest upwards, this object first.
    template <class T>
    T* GetAbove() const {
        for (const Object* object = this; object; object = object->parent)
            if (T* found = object->Get<T>()) return found;
        return nullptr;
    }
    /// The first on this object or below.
    template <class T>
    T* GetBelow(Among among = Among::Active) const {
        if (among == Among::Active && !activeInTree) return nullptr;
        if (T* found = Get<T>()) return found;
        for (const Object* child : children)
            if (T* found = child->GetBelow<T>(among)) return found;
        return nullptr;
    }
    /// All on this object and below, in the order of the tree.
    template <class T>
    std::vector<T*> GetAllBelow(Among among = Among::Active) const {
        std::vector<T*> found;
        Collect(found, among);
        return found;
    }

    /// Calls the operation on every component that lists it; with `deep` also on all active objects below.
    void Send(std::string_view operation, const Argument& argument = {}, bool deep = false);

    // ---- the pose; world values follow at once
    Vec3 LocalPosition() const { return localPosition; }
    Quat LocalRotation() const { return localRotation; }
    Vec3 LocalScale() const { return localScale; }
    Vec3 LocalEuler() const { return localRotation.EulerAngles(); }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalScale(Vec3 scale);
    void SetLocalEuler(Vec3 degrees) { SetLocalRotation(Quat::Euler(degrees)); }

    Vec3 Position() const { return World().position; }
    Quat Rotation() const { return World().rotation; }
    Vec3 WorldScale() const { return World().scale; }
    Vec3 Euler() const { return Rotation().EulerAngles(); }
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetEuler(Vec3 degrees) { SetRotation(Quat::Euler(degrees)); }

    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }
    Vec3 ToWorld(Vec3 localPoint) const;
    Vec3 ToLocal(Vec3 worldPoint) const;
    Mat4 WorldMatrix() const;
    /// Grows whenever the world pose may have changed: who follows an object compares it with the last one seen.
    uint32_t PoseCount() const { return poseCount; }

private:
    friend class Life;
    friend class TreeCopy;
    struct Pose {
        Vec3 position;
        Quat rotation;
        Vec3 scale{1, 1, 1};
    };

    explicit Object(std::string name);
    ~Object() override;

    template <class T>
    void Collect(std::vector<T*>& found, Among among) const {
        if (among == Among::Active && !activeInTree) return;
        for (Component* component : components)
            if (T* one = dynamic_cast<T*>(component)) found.push_back(one);
        for (const Object* child : children) child->Collect(found, among);
    }
    const Pose& World() const;
    void        PoseChanged();
    void        Detach();

    std::string name, tag;
    int         layer  = 0;
    bool        active = true, activeInTree = false;
    Object*     parent = nullptr;  // none for the roots and for what is destroyed

    std::vector<Object*>    children;
    std::vector<Component*> components;

    Vec3         localPosition, localScale{1, 1, 1};
    Quat         localRotation;
    mutable Pose world;
    mutable bool worldIsStale = true;
    uint32_t     poseCount    = 1;

    static inline uint32_t treeCount = 0;
};

// ---- looking through the whole scene

/// Everything without a parent, what templates hold apart.
std::span<Object* const> Roots();
std::span<Object* const> Originals();                        ///< what templates hold
Object*                  FindObject(std::string_view name);  ///< active ones only
template <class T>
T* FindFirst() {
    for (const Object* root : Roots())
        if (T* found = root->GetBelow<T>()) return found;
    return nullptr;
}
/// All there are: inactive ones too, and the originals in templates.
template <class T>
std::vector<T*> FindLoaded() {
    std::vector<T*> found;
    for (const auto& trees : {Roots(), Originals()})
        for (const Object* root : trees) {
            const std::vector<T*> below = root->GetAllBelow<T>(Among::All);
            found.insert(found.end(), below.begin(), below.end());
        }
    return found;
}

}  // namespace engine
