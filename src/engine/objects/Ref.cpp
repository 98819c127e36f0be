/*
 * Keeps a table of slots, each with a target and a generation, so that a reference can tell when
 * its target is gone. A Linked takes a slot when it is made, and a reference copies its slot and
 * generation. Unlink raises the slot's generation, after which those copies match nothing.
 */
#include "engine/objects/Ref.h"

#include <vector>

namespace engine {

namespace {
struct Slot {
    Linked*  target     = nullptr;
    uint32_t generation = 1;
};
// Never destroyed: static objects may hold components to the very end.
std::vector<Slot>& Slots() {
    // Slot 0 is taken from the start, so an unset reference still indexes a real entry.
    static auto* slots = new std::vector<Slot>(1);
    return *slots;
}
std::vector<uint32_t>& FreeSlots() {
    static auto* free = new std::vector<uint32_t>;
    return *free;
}
}  // namespace

Linked::Linked() {
    if (FreeSlots().empty()) {
        slot = static_cast<uint32_t>(Slots().size());
        Slots().emplace_back();
    } else {
        slot = FreeSlots().back();
        FreeSlots().pop_back();
    }
    generation           = Slots()[slot].generation;
    Slots()[slot].target = this;
}

Linked::~Linked() {
    Unlink();
    // Given back only here, not in Unlink: until its memory goes, IsDestroyed still compares with
    // this slot.
    FreeSlots().push_back(slot);
}

void Linked::Unlink() {
    Slot& mine = Slots()[slot];
    if (mine.generation != generation) return;
    mine.target = nullptr;
    ++mine.generation;
}

bool Linked::IsDestroyed() const { return Slots()[slot].generation != generation; }

RefBase::RefBase(const Linked* target) {
    if (!target || target->IsDestroyed()) return;
    slot       = target->slot;
    generation = target->generation;
}

Linked* RefBase::Target() const {
    const Slot& place = Slots()[slot];
    return generation != 0 && place.generation == generation ? place.target : nullptr;
}

}  // namespace engine
