/*
 * Works out places on the lane from a grid index, and switches bumpers and scenery. Wake replaces
 * the default bounds with those of the marker objects, and CalculatePos keeps its places within
 * them. The bumper calls also resize the area in which the camera follows the ball.
 */
#include "simulation/lane/BowlingRail.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/math/Random.h"

namespace bowling {

COMPONENT(BowlingRail, Component)

void BowlingRail::Wake() {
    // A missing marker leaves its default bound. If both top markers exist, the right one's z
    // counts.
    if (m_LeftTop) m_LeftX = m_LeftTop->LocalPosition().x, m_TopZ = m_LeftTop->LocalPosition().z;
    if (m_RightTop) m_RightX = m_RightTop->LocalPosition().x, m_TopZ = m_RightTop->LocalPosition().z;
    if (m_HurdleBottom) m_HurdleBottomZ = m_HurdleBottom->LocalPosition().z;
    if (m_PinBottom) m_PinBottomZ = m_PinBottom->LocalPosition().z;
}

Vec3 BowlingRail::CalculatePos(int index, bool trick_shot) const {
    constexpr int Columns = 11;
    const float   column = static_cast<float>(index % Columns), row = static_cast<float>(index / Columns);
    // With the default bounds, trick shot index 25 is column 3, row 2: x = -1 + 0.6 = -0.4 and z =
    // -10 - 0.4 = -10.4. Places beyond the right or far bound land on it, so several indices can
    // share one.
    return {std::min(m_LeftX + 0.2f * column, m_RightX), 0,
            std::max(m_TopZ - (trick_shot ? 0.2f : 5) * row, trick_shot ? m_PinBottomZ : m_HurdleBottomZ)};
}

// ---- bumpers -------------------------------------------------------------------------------------------------------

void BowlingRail::PlayGutterDefence() {
    for (const auto& gutter : gutterObjects) Switch(gutter, false);
    // The drawn bumper isn't remembered, which is why StopGutterDefence switches them all off.
    if (!gutterDefence.empty()) Switch(Random::Pick(std::span(gutterDefence)), true);
    if (cameraFollowArea) cameraFollowArea->SetLocalScale(gutterDefenceFollowAreaScale);
}

void BowlingRail::StopGutterDefence() {
    for (const auto& gutter : gutterObjects) Switch(gutter, true);
    for (const auto& bumper : gutterDefence) Switch(bumper, false);
    if (cameraFollowArea) cameraFollowArea->SetLocalScale(defaultFollowAreaScale);
}

void BowlingRail::PlayOpponentGutterDefence() { Switch(gutterOpponentDefence, true); }
void BowlingRail::StopOpponentGutterDefence() { Switch(gutterOpponentDefence, false); }
bool BowlingRail::IsOpponentGutterDefence() const { return gutterOpponentDefence && gutterOpponentDefence->IsSelfActive(); }

// ---- scenery -------------------------------------------------------------------------------------------------------

void BowlingRail::OnOffRightBottom(bool bOn) {
    Switch(goRightBottom, bOn);
    if (AniPinResetAni) AniPinResetAni->SetActive(bOn);
}

void BowlingRail::PlayPinResetAni() {
    if (AniPinResetAni) AniPinResetAni->Play();
}

}  // namespace bowling
