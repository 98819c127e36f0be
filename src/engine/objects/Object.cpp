/*
 * Keeps the tree of named objects with their components and poses, and finds, moves, copies and
 * removes them. Changes that affect activity are handed to Life, which runs the hooks; the tree
 * and the pose are brought in order first, because a hook may look at both or change them. World
 * poses are worked out when asked for and kept until something above or in the object changes. New
 * objects without a usable parent go below the scene root.
 */
#include "engine/objects/Object.h"

#include "engine/log/Log.h"
#include "engine/objects/Life.h"

namespace engine {

int LayerNumber(std::string_view name) {
    // A name keeps its number for as long as the program runs, since names are only appended. The
    // first new name gets 1; once there are 32, unknown names get 0.
    static std::vector<std::string> names{"Default"};
    for (size_t i = 0; i < names.size(); ++i)
        if (names[i] == name) return static_cast<int>(i);
    if (names.size() == 32) {
        LogError("more than 32 layers: ", name, " shares the default one");
        return 0;
    }
    names.emplace_back(name);
    return static_cast<int>(names.size()) - 1;
}

Object::Object(std::string name) : name(std::move(name)) {}
Object::~Object() = default;

Object* Object::Create(std::string name, Object* parent) {
    auto* object   = new Object(std::move(name));
    object->parent = parent && !parent->IsDestroyed() ? parent : Life::Scene();
    object->parent->children.push_back(object);
    // Taken straight from the parent: a new object has no components yet, so there is nobody to
    // wake.
    object->activeInTree = object->parent->activeInTree;
    return object;
}

// Leaves out the root's name, so an object directly below the scene has just its own name as path.
std::string Object::Path() const { return parent && parent->parent ? parent->Path() + "/" + name : name; }

void Object::SetTag(std::string newTag) { tag = std::move(newTag); }

void Object::SetLayer(int number, bool below) {
    layer = number;
    if (below)
        for (Object* child : children) child->SetLayer(number, true);
}

void Object::SetActive(bool now) {
    if (active == now) return;
    active = now;
    // The switch alone decides nothing; below an inactive parent this changes no activity and
    // calls no hook.
    Life::RefreshActivity(*this);
}

// ---- the tree ------------------------------------------------------------------------------------------------------

void Object::Detach() {
    // Leaves activity and the kept pose as they are; SetParent and Life::Retire take care of
    // those.
    if (!parent) return;
    ++treeCount;
    std::erase(parent->children, this);
    parent = nullptr;
}

void Object::SetParent(Object* newParent, KeepPose keep) {
    if (IsDestroyed()) return;
    if (!newParent || newParent->IsDestroyed()) newParent = Life::Scene();
    // IsBelow counts an object as below itself, so this refuses the object itself as well as its
    // descendants and keeps the tree free of cycles.
    if (newParent == parent || newParent->IsBelow(this)) return;
    // Has to be read before Detach, because it depends on the old parent.
    const Pose before = World();
    ++treeCount;
    Detach();
    parent = newParent;
    parent->children.push_back(this);
    // The kept world pose belongs to the old parent, and the setters return early if the local
    // value happens to be the same, so it is marked stale here in either case.
    PoseChanged();
    if (keep == KeepPose::World) {
        SetPosition(before.position);
        SetRotation(before.rotation);
        // Divides axis by axis: a world scale of 2 below a parent of scale 4 becomes a local 0.5.
        // Where the parent's scale is 0 no local value could restore it, so the world value is
        // taken over.
        const Vec3 above = parent->World().scale;
        const auto share = [](float whole, float part) { return part == 0 ? whole : whole / part; };
        SetLocalScale({share(before.scale.x, above.x), share(before.scale.y, above.y), share(before.scale.z, above.z)});
    }
    // Comes last, so that the hooks find the new parent and the final pose.
    Life::RefreshActivity(*this);
}

void Object::SetSiblingIndex(int index) {
    if (!parent) return;
    auto&     siblings = parent->children;
    // Taken before the erase, it equals the number of remaining siblings and so the highest place
    // to insert. With four siblings an index of 9 becomes 3, the end of the three that are left.
    const int last     = static_cast<int>(siblings.size()) - 1;
    ++treeCount;
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp(index, 0, last), this);
}

Object* Object::Child(std::string_view path) const {
    const size_t           slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (Object* child : children)
        if (child->name == first) return slash == path.npos ? child : child->Child(path.substr(slash + 1));
    return nullptr;
}

Object* Object::FindBelow(std::string_view wanted) {
    // Goes level by level, starting with this object itself, so the nearest match wins over a
    // deeper one.
    std::vector<Object*> level{this}, next;
    for (; !level.empty(); level = std::exchange(next, {}))
        for (Object* object : level) {
            if (object->name == wanted) return object;
            next.insert(next.end(), object->children.begin(), object->children.end());
        }
    return nullptr;
}

bool Object::IsBelow(const Object* ancestor) const {
    for (const Object* object = this; object; object = object->parent)
        if (object == ancestor) return true;
    return false;
}

std::span<Object* const> Roots() { return Life::Scene()->Children(); }
std::span<Object* const> Originals() { return Life::Templates()->Children(); }

// Depth first, passing over inactive children with all that lies below them. The starting object
// itself is not compared.
static Object* FindActive(const Object& below, std::string_view name) {
    for (Object* child : below.Children()) {
        if (!child->IsActive()) continue;
        if (child->Name() == name) return child;
        if (Object* found = FindActive(*child, name)) return found;
    }
    return nullptr;
}
Object* FindObject(std::string_view path) {
    const Object* below = Life::Scene();
    // Each part may lie at any depth below the match for the part before it, so "a/b" also finds a
    // b that is a grandchild of a.
    for (size_t slash; (slash = path.find('/')) != path.npos; path.remove_prefix(slash + 1))
        if (!(below = FindActive(*below, path.substr(0, slash)))) return nullptr;
    return FindActive(*below, path);
}

// ---- components ----------------------------------------------------------------------------------------------------

Component* Object::Add(const ClassInfo& info) {
    if (!info.create) {
        LogError(Path(), ": ", info.name, " is abstract and cannot be added");
        return nullptr;
    }
    Component* component = ClassInfo::Create(info);
    component->owner     = this;
    components.push_back(component);
    if (activeInTree) {
        // Wake may destroy the component or this object, and a retired component must not be
        // enabled.
        Ref<Component> alive = component;
        Life::WakeUp(*component);
        if (alive) Life::Refresh(*component);
    }
    return component;
}

void Object::Remove(Component* component) {
    if (std::erase(components, component) == 0) return;
    // Switched off first, so that Refresh calls OnDisabled while the component still has its
    // owner.
    component->enabled = false;
    Life::Refresh(*component);
    // Needed here because Refresh ends no routines, and Retire skips Deactivate for a holder that
    // was never active.
    Life::EndRoutines(*component);
    // A holder outside the tree keeps its memory to the end of the frame, as for objects.
    auto* holder = new Object(name);
    holder->components.push_back(component);
    Life::Retire(*holder);
}

void Object::Send(std::string_view operation, const Argument& argument, bool deep) {
    // A receiver may destroy this object, after which its children must not be read. The loops
    // walk copies for the same reason.
    const Ref<Object> self = this;
    for (Ref<Component> component : std::vector<Ref<Component>>(components.begin(), components.end()))
        if (component) component->Send(operation, argument);
    if (!deep || !self) return;
    for (Ref<Object> child : std::vector<Ref<Object>>(children.begin(), children.end()))
        if (child && child->IsActive()) child->Send(operation, argument, true);
}

// ---- the pose ------------------------------------------------------------------------------------------------------

void Object::PoseChanged() {
    ++poseCount;
    if (worldIsStale) return;  // then everything below is stale too
    // If an object is stale, so is all below it. World keeps this rule by refreshing the ancestors
    // along with the object, which is why PoseChanged may stop early.
    worldIsStale = true;
    for (Object* child : children) child->PoseChanged();
}

const Object::Pose& Object::World() const {
    if (!worldIsStale) return world;
    worldIsStale = false;
    if (!parent) return world = {localPosition, localRotation, localScale};
    const Pose& above = parent->World();
    // Scales, turns, then shifts: with a parent at (10, 0, 0), scale 2 and no rotation, the local
    // point (1, 0, 0) lies at (12, 0, 0).
    return world      = {above.position + above.rotation * Scale(above.scale, localPosition), above.rotation * localRotation,
                         Scale(above.scale, localScale)};
}

void Object::SetLocalPosition(Vec3 position) {
    // An unchanged value returns early and spares the subtree from being worked out again.
    if (localPosition == position) return;
    localPosition = position;
    PoseChanged();
}
void Object::SetLocalRotation(Quat rotation) {
    if (localRotation == rotation) return;
    localRotation = rotation;
    PoseChanged();
}
void Object::SetLocalScale(Vec3 scale) {
    if (localScale == scale) return;
    localScale = scale;
    PoseChanged();
}
void Object::SetPosition(Vec3 position) { SetLocalPosition(parent ? parent->ToLocal(position) : position); }
// World rotation is the parent's times the local one, so the parent's inverse on the left leaves
// the local part.
void Object::SetRotation(Quat rotation) { SetLocalRotation(parent ? parent->Rotation().Inverse() * rotation : rotation); }

Vec3 Object::ToWorld(Vec3 point) const {
    const Pose& pose = World();
    return pose.position + pose.rotation * Scale(pose.scale, point);
}
Vec3 Object::ToLocal(Vec3 point) const {
    const Pose& pose   = World();
    // Undoes ToWorld in reverse order: shift, turn, then scale. An axis with scale 0 has no
    // inverse and gives 0.
    const Vec3  turned = pose.rotation.Inverse() * (point - pose.position);
    const auto  share  = [](float whole, float part) { return part == 0 ? 0 : whole / part; };
    return {share(turned.x, pose.scale.x), share(turned.y, pose.scale.y), share(turned.z, pose.scale.z)};
}
Mat4 Object::WorldMatrix() const {
    const Pose& pose = World();
    return Mat4::Pose(pose.position, pose.rotation, pose.scale);
}

// ---- copies --------------------------------------------------------------------------------------------------------

/// Copies a tree in two passes: all things first, then the fields, whose references then find their copies.
class TreeCopy {
public:
    // No hook runs in here: the marks sit on the originals, and a second copy begun in between
    // would overwrite them.
    static Object* Make(const Object& original, Object* parent, const Vec3* position) {
        std::vector<std::pair<const Component*, Component*>> pairs;
        std::vector<Linked*>                                 marked;
        Object*                                              copy = Build(original, pairs, marked);
        for (const auto& [from, to] : pairs)
            for (const Field& field : from->Class().fields) field.type->copy(field.In(to), field.In(from));
        // A mark left behind would lead the references of a later copy to this one.
        for (Linked* thing : marked) thing->twin = nullptr;
        // Written before the caller refreshes activity, so Wake already sees the final position.
        if (position) copy->localPosition = *position;
        copy->parent = parent && !parent->IsDestroyed() ? parent : Life::Scene();
        copy->parent->children.push_back(copy);
        return copy;
    }

    // What has no twin lies outside the copied tree, so references to it stay with the original.
    static Linked* Twin(Linked* original) { return original && original->twin ? original->twin : original; }

private:
    static void Mark(const Linked& original, Linked* copy, std::vector<Linked*>& marked) {
        auto& source = const_cast<Linked&>(original);
        source.twin  = copy;
        marked.push_back(&source);
    }
    static Object* Build(const Object& original, std::vector<std::pair<const Component*, Component*>>& pairs,
                         std::vector<Linked*>& marked) {
        // activeInTree is not taken over, so the copy stays asleep until Copy calls
        // RefreshActivity.
        auto* copy          = new Object(original.name);
        copy->tag           = original.tag;
        copy->layer         = original.layer;
        copy->active        = original.active;
        copy->localPosition = original.localPosition;
        copy->localRotation = original.localRotation;
        copy->localScale    = original.localScale;
        Mark(original, copy, marked);
        for (const Component* component : original.components) {
            Component* twin = ClassInfo::Create(component->Class());
            twin->owner     = copy;
            twin->enabled   = component->enabled;
            copy->components.push_back(twin);
            pairs.emplace_back(component, twin);
            Mark(*component, twin, marked);
        }
        for (const Object* child : original.children) {
            Object* below = Build(*child, pairs, marked);
            below->parent = copy;
            copy->children.push_back(below);
        }
        return copy;
    }
};

Linked* CopyOf(Linked* original) { return TreeCopy::Twin(original); }

Object* Object::Copy(Object* newParent) const {
    Object* copy = TreeCopy::Make(*this, newParent, nullptr);
    // Wakes the copy only now that its fields and references are complete and it has its parent.
    Life::RefreshActivity(*copy);
    return copy;
}
Object* Object::Copy(Object* newParent, Vec3 position) const {
    Object* copy = TreeCopy::Make(*this, newParent, &position);
    Life::RefreshActivity(*copy);
    return copy;
}

void Object::Destroy() { Life::Retire(*this); }

}  // namespace engine
