/*
 * Turns a grid index into a place on the lane and switches bumpers, gutters and scenery. The
 * bounds of the grid come from marker objects whose local positions are read once on waking, so
 * moving a marker later has no effect. Gutters and bumpers change places: one is shown while the
 * other is hidden.
 */
#include "simulation/BowlingRail.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/math/Random.h"

namespace bowling {

COMPONENT(BowlingRail, Component)

void BowlingRail::Wake() {
    // Both top markers write m_TopZ; where both are set, the right one's z stands.
    if (m_LeftTop) m_LeftX = m_LeftTop->LocalPosition().x, m_TopZ = m_LeftTop->LocalPosition().z;
    if (m_RightTop) m_RightX = m_RightTop->LocalPosition().x, m_TopZ = m_RightTop->LocalPosition().z;
    if (m_HurdleBottom) m_HurdleBottomZ = m_HurdleBottom->LocalPosition().z;
    if (m_PinBottom) m_PinBottomZ = m_PinBottom->LocalPosition().z;
}

// Index 25 is column 3 of row 2: x is m_LeftX + 0.6 and z is m_TopZ - 10, or m_TopZ - 0.4 for a
// trick shot. Places past the markers are pulled back to the right edge or the bottom.
Vec3 BowlingRail::CalculatePos(int index, bool trick_shot) const {
    constexpr int Columns = 11;
    const float   column = static_cast<float>(index % Columns), row = static_cast<float>(index / Columns);
    return {std::min(m_LeftX + 0.2f * column, m_RightX), 0,
            std::max(m_TopZ - (trick_shot ? 0.2f : 5) * row, trick_shot ? m_PinBottomZ : m_HurdleBottomZ)};
}

// ---- bumpers -------------------------------------------------------------------------------------------------------

static void Show(const Ref<Object>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

void BowlingRail::PlayGutterDefence() {
    for (const auto& gutter : gutterObjects) Show(gutter, false);
    if (!gutterDefence.empty()) Show(Random::Pick(std::span(gutterDefence)), true);
    if (cameraFollowArea) cameraFollowArea->SetLocalScale(gutterDefenceFollowAreaScale);
}

// Which bumper was picked is not kept, so all of them are hidden.
void BowlingRail::StopGutterDefence() {
    for (const auto& gutter : gutterObjects) Show(gutter, true);
    for (const auto& bumper : gutterDefence) Show(bumper, false);
    if (cameraFollowArea) cameraFollowArea->SetLocalScale(defaultFollowAreaScale);
}

void BowlingRail::PlayOpponentGutterDefence() { Show(gutterOpponentDefence, true); }
void BowlingRail::StopOpponentGutterDefence() { Show(gutterOpponentDefence, false); }
bool BowlingRail::IsOpponentGutterDefence() const { return gutterOpponentDefence && gutterOpponentDefence->IsSelfActive(); }

// ---- scenery -------------------------------------------------------------------------------------------------------

void BowlingRail::OnOffRightBottom(bool bOn) {
    Show(goRightBottom, bOn);
    if (AniPinResetAni) AniPinResetAni->SetActive(bOn);
}

void BowlingRail::PlayPinResetAni() {
    if (AniPinResetAni) AniPinResetAni->Play();
}

}  // namespace bowling
