// Who touches whom, and who is told of it.
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

/// Two colliders that touch in one sub-step.
struct ContactPair {
    Collider *a = nullptr, *b = nullptr;  // a is the older one
    uint64_t  key   = 0;                  // both numbers, for sorting
    bool      solid = false;              // else one of them is a trigger
    bool      firm  = true;               // solids that only come near do not begin to touch, though they go on to
    Vec3      point, velocity;            // of a against b
    Object*   sides[2] = {};              // the body's object, or the collider's own
    int       tags[2]  = {};
};

/// Compares each sub-step with the one before and tells the components of both sides after the step. A receiver hears of
/// one entry for each body (or fixed object) and tag, however many colliders overlap, and of one exit.
class SolverContacts {
public:
    void Add(const ContactPair& touch) { now.push_back(touch); }
    void EndSubStep();
    /// What the collider touches ends without a word.
    void Forget(const Collider& collider);
    void Deliver();

private:
    enum class What { Collision, Enter, Exit };
    struct News {
        What          what;
        Ref<Object>   receiver;
        Ref<Collider> other;
        Vec3          point, velocity;
    };
    using CountKey = std::tuple<const Object*, const Object*, int, bool>;  // receiver, other side, its tag, solid

    void Begin(ContactPair& touch);
    void End(const ContactPair& touch, bool silent);
    template <class Visit>
    void ForReceivers(const ContactPair& touch, Visit&& visit);

    std::vector<ContactPair> now, before;  // sorted by key
    std::map<CountKey, int>  counts;
    std::vector<News>        news, delivering;
};

}  // namespace engine
