/*
 * Fills racks by copying a template pin onto numbered spots and keeps one of them as the current
 * rack. SetPinSet takes over the pin list of the chosen set, and counting, clearing, moving and
 * reading then work on that list; before that it is empty. UpdatePins stores the count that
 * FallCount and IsStrike report, so call it after a throw and before asking them, while
 * CurrentNoFallCount and IsFallPins look at the pins anew on each call.
 */
#include "simulation/pins/BowlingPins.h"

#include "engine/templates/Template.h"
#include "modes/stages/TrickShotInfo.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingPinsOpponent.h"
#include "simulation/paths/PathReceiver.h"
#include "simulation/pins/RackModel.h"

#include <numeric>

namespace bowling {

COMPONENT(BowlingPinSet, Component)
COMPONENT(BowlingPins, Component)
COMPONENT(BowlingPinsOpponent, BowlingPins)

const std::vector<Ref<BowlingPin>>& BowlingPinSet::bowlingPins() {
    // The pins are made on the first call and kept. As long as the template is not there the list
    // stays empty, and the next call tries again.
    if (!m_pins.empty() || !pin || !pin->Original()) return m_pins;
    if (spots.empty()) {
        // A negative count gives no pins; a count of 10 gives the spots 1 to 10.
        spots.resize(static_cast<size_t>(std::max(count, 0)));
        std::iota(spots.begin(), spots.end(), 1);
    }
    for (const int number : spots) {
        Object* copy = pin->Original()->Copy(Owner(), PinSpot(number));
        copy->SetName("pin" + std::to_string(number));
        m_pins.emplace_back(copy->Get<BowlingPin>());
    }
    return m_pins;
}

// ---- the arrangement -----------------------------------------------------------------------------------------------

void BowlingPins::SetPinSet(int pinSetID) {
    for (int i = 0; i < static_cast<int>(bowlingPinSet.size()); ++i) {
        BowlingPinSet* set = bowlingPinSet[static_cast<size_t>(i)];
        if (!set) continue;
        // The list has to change before Reset below, which works on m_bowlingPins.
        if (i == pinSetID) m_bowlingPins = set->bowlingPins();
        set->SetActive(i == pinSetID);
        if (i == pinSetID) Reset(true);
    }
    // Pins of a set chosen just now have not been given the current design yet.
    if (m_pinId) SetPin(*m_pinId);
}

void BowlingPins::SetPin(int pinId) {
    m_pinId    = pinId;
    int number = 0;
    for (BowlingPin* pin : m_bowlingPins) pin->SetPin(pinId, ++number);
}

void BowlingPins::UnloadPinAsset() {
    m_pinId.reset();
    for (BowlingPin* pin : Owner()->GetAllBelow<BowlingPin>(Among::All)) pin->UnloadPinAsset();
}

void BowlingPins::SetPinPos(const TrickShotInfo* trickshot_info, const BowlingRail* rail) {
    if (!trickshot_info || !rail) return;
    const auto& places = trickshot_info->PinPos;
    // The shorter list sets the limit, and a negative place leaves its pin where it is.
    for (size_t i = 0; i < std::min(places.size(), m_bowlingPins.size()); ++i)
        if (places[i] >= 0) m_bowlingPins[i]->SetPinPos(rail->CalculatePos(places[i], true));
}

void BowlingPins::SetActiveNetworkObject(bool bActive) {
    if (bowlingNetworkObjects) bowlingNetworkObjects->SetActive(bActive);
}

// ---- a throw -------------------------------------------------------------------------------------------------------

void BowlingPins::Reset(bool resetRound) {
    // Decided before the loop, which changes the pins. With 3 of 10 standing, those 3 are reset
    // and the other 7 stopped; with none standing, all 10 are reset.
    const bool isFull = resetRound || CurrentNoFallCount() == 0;
    for (BowlingPin* pin : m_bowlingPins) isFull || !pin->IsFall() ? pin->Reset() : pin->Stop();
}

void BowlingPins::UpdatePins() {
    // Disabled pins count neither here nor in CurrentNoFallCount, so the two need not add up to
    // TotalCount.
    m_iFallPinCount = static_cast<int>(std::count_if(m_bowlingPins.begin(), m_bowlingPins.end(),
                                                     [](BowlingPin* pin) { return pin->IsEnable() && pin->IsFall(); }));
}

int BowlingPins::CurrentNoFallCount() const {
    return static_cast<int>(std::count_if(m_bowlingPins.begin(), m_bowlingPins.end(),
                                          [](BowlingPin* pin) { return pin->IsEnable() && !pin->IsFall(); }));
}

bool BowlingPins::IsFallPins() const {
    return std::any_of(m_bowlingPins.begin(), m_bowlingPins.end(),
                       [](BowlingPin* pin) { return pin->IsEnable() && pin->IsFall(); });
}

std::vector<bool> BowlingPins::PinState() const {
    std::vector<bool> standing;
    for (const BowlingPin* pin : m_bowlingPins) standing.push_back(!pin->IsFall());
    return standing;
}

void BowlingPins::SetPinState(const std::vector<bool>& standing) {
    for (size_t i = 0; i < std::min(standing.size(), m_bowlingPins.size()); ++i) m_bowlingPins[i]->SetFall(!standing[i]);
}

std::vector<uint8_t> BowlingPins::PinState2() const {
    std::vector<uint8_t> codes;
    for (const BowlingPin* pin : m_bowlingPins) codes.push_back(pin->IsFall() ? m_fallenCode : m_standingCode);
    return codes;
}

}  // namespace bowling
