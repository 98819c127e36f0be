// The base of the game's own scene components, and the ways in which its managers are reached.
#pragma once

#include "engine/log/Log.h"
#include "engine/objects/Object.h"

namespace engine {
class Body;
class ClipPlayer;
class Collider;
}  // namespace engine

namespace bowling {

using namespace engine;

/// Names the things that most game classes ask of their own object.
class SceneComponent : public Component {
public:
    Object*     _gameObject() const { return Owner(); }
    Body*       _rigidbody() const;
    Collider*   _collider() const;
    ClipPlayer* _animation() const;

    Vec3 _position() const { return Owner()->Position(); }
    void SetPosition(Vec3 position) { Owner()->SetPosition(position); }
    Vec3 _localPosition() const { return Owner()->LocalPosition(); }
    void SetLocalPosition(Vec3 position) { Owner()->SetLocalPosition(position); }
    Quat _rotation() const { return Owner()->Rotation(); }
    void SetRotation(Quat rotation) { Owner()->SetRotation(rotation); }

    bool _activeSelf() const { return Owner()->IsSelfActive(); }
    bool _activeInHierarchy() const { return Owner()->IsActive(); }

protected:
    /// For objects that a template may leave out.
    static void Switch(const Ref<Object>& object, bool isShown) {
        if (object) object->SetActive(isShown);
    }
};

namespace Utility {

/// A scene object that carries a manager which no scene has placed.
template <class T>
T* EditmodeCreateGameObject(std::string_view name) {
    return Object::Create("Editmode_" + std::string(name))->template Add<T>();
}

/// The nearest component of the type on the object or above it; none for none.
template <class T>
T* FindInParents(const Object* object) {
    return object ? object->GetAbove<T>() : nullptr;
}

/// All there are, inactive ones and those in templates too.
template <class T>
std::vector<T*> FindCompomentAll() {
    return FindLoaded<T>();
}

}  // namespace Utility

/// A manager in the scene: it registers when it wakes, the last one wins. Asked for earlier, it is made on the spot.
template <class T>
class SceneSingleton {
public:
    static T* Instance() {
        if (!instance) instance = Utility::EditmodeCreateGameObject<T>(ClassOf<T>().name);
        return instance;
    }
    /// None if there is none yet.
    static T* Existing() { return instance; }

protected:
    static void Register(T* self) { instance = self; }

private:
    inline static Ref<T> instance;
};

/// A manager outside the scene: made on first use, kept for the whole run.
template <class T>
class OVSingleton {
public:
    static T* Instance() {
        static auto* instance = new T;
        return instance;
    }

protected:
    OVSingleton() = default;
};

}  // namespace bowling
