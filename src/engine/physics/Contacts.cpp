/*
 * Turns the pairs that touch in each sub-step into news of entries and exits. EndSubStep compares
 * the sorted pairs with those of the sub-step before and calls Begin or End for the differences.
 * These count touches for each receiver, so that only the first and the last make news. Deliver
 * later passes the news to the receivers' components.
 */
#include "engine/physics/Contacts.h"

#include "engine/objects/Life.h"

#include <tuple>

namespace engine {

static int TagNumber(const std::string& tag) {
    static std::unordered_map<std::string, int> numbers;
    return numbers.try_emplace(tag, static_cast<int>(numbers.size())).first->second;
}

template <class Visit>
void SolverContacts::ForReceivers(const ContactPair& touch, Visit&& visit) {
    for (int side = 0; side < 2; ++side) {
        Collider&      other = side == 0 ? *touch.b : *touch.a;
        Object* const  own   = (side == 0 ? touch.a : touch.b)->Owner();
        const CountKey key{own, touch.sides[1 - side], touch.tags[1 - side], touch.solid};
        visit(*own, other, key, side);
        // The body's object hears too if the collider sits on another one. If two child colliders
        // of one body enter a trigger, each child counts to 1 and hears it, while the body's
        // object counts to 2 and hears it once.
        if (touch.sides[side] != own) {
            CountKey ofBody     = key;
            std::get<0>(ofBody) = touch.sides[side];
            visit(*touch.sides[side], other, ofBody, side);
        }
    }
}

void SolverContacts::Begin(ContactPair& touch) {
    // Kept in the pair, so that End finds the same count even if a tag has changed meanwhile.
    touch.tags[0] = TagNumber(touch.a->Tag());
    touch.tags[1] = TagNumber(touch.b->Tag());
    ForReceivers(touch, [&](Object& receiver, Collider& other, const CountKey& key, int side) {
        if (++counts[key] > 1) return;
        news.push_back({touch.solid ? What::Collision : What::Enter, &receiver, &other, touch.point,
                        side == 0 ? touch.velocity : -touch.velocity});
    });
}

void SolverContacts::End(const ContactPair& touch, bool silent) {
    ForReceivers(touch, [&](Object& receiver, Collider& other, const CountKey& key, int) {
        const auto count = counts.find(key);
        if (count == counts.end() || --count->second > 0) return;
        counts.erase(count);
        if (!touch.solid && !silent) news.push_back({What::Exit, &receiver, &other, {}, {}});
    });
}

void SolverContacts::EndSubStep() {
    // Among equal keys the firm one comes first, and it is the one that unique keeps.
    std::sort(now.begin(), now.end(),
              [](const ContactPair& x, const ContactPair& y) { return x.key != y.key ? x.key < y.key : x.firm > y.firm; });
    now.erase(std::unique(now.begin(), now.end(), [](const ContactPair& x, const ContactPair& y) { return x.key == y.key; }),
              now.end());
    auto   old  = before.begin();
    size_t kept = 0;
    for (ContactPair& touch : now) {
        for (; old != before.end() && old->key < touch.key; ++old) End(*old, false);
        if (old != before.end() && old->key == touch.key) {
            // The old record stays, with the tags and sides that Begin counted, and it need not be
            // firm any more. With 3 and 5 before and 5 and 7 now, 3 ends, 5 is kept and 7 begins
            // if it is firm.
            now[kept++] = *old++;
        } else if (touch.firm) {
            Begin(touch);
            now[kept++] = touch;
        }
    }
    for (; old != before.end(); ++old) End(*old, false);
    now.resize(kept);
    before.swap(now);
    now.clear();
}

void SolverContacts::Forget(const Collider& collider) {
    std::erase_if(before, [&](const ContactPair& touch) {
        const bool gone = touch.a == &collider || touch.b == &collider;
        if (gone) End(touch, true);
        return gone;
    });
}

void SolverContacts::Deliver() {
    // Swapped first, so news that arises during the calls goes to the other list and waits for the
    // next Deliver.
    delivering.swap(news);
    for (const News& one : delivering) {
        if (!one.receiver || !one.other) continue;
        const std::span<Component* const> components = one.receiver->Components();
        // A copy made of references, because a hook may add, remove or destroy components while
        // the loop runs.
        const std::vector<Ref<Component>> receivers(components.begin(), components.end());
        for (const Ref<Component>& receiver : receivers) {
            if (!receiver || !one.other) continue;
            switch (one.what) {
                case What::Collision: Life::CollisionEnter(*receiver.Get(), *one.other.Get(), one.point, one.velocity); break;
                case What::Enter: Life::TriggerEnter(*receiver.Get(), *one.other.Get()); break;
                case What::Exit: Life::TriggerExit(*receiver.Get(), *one.other.Get()); break;
            }
        }
    }
    delivering.clear();
}

}  // namespace engine
