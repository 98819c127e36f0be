// The lane: where pins and obstacles stand on it, and its bumpers.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingRail final : public SceneComponent {
public:
    /// Places by number, eleven a row, from the thrower's left front on. Pins and trick shots stand on a fine grid,
    /// obstacles on a wide one.
    Vec3 CalculatePos(int index, bool trick_shot) const;
    Vec3 GetPos(int index) const { return CalculatePos(index, true); }
    Vec3 GetHurdlePos(int index) const { return CalculatePos(index, false); }

    /// Bumpers for gutters: the no-gutter item.
    void PlayGutterDefence();
    void StopGutterDefence();
    void ReadyGame() { StopGutterDefence(); }
    void PlayRound() { StopGutterDefence(); }
    void PlayOpponentGutterDefence();
    void StopOpponentGutterDefence();
    bool IsOpponentGutterDefence() const;

    /// What stands on the right of the quick-fire lane.
    void OnOffRightBottom(bool bOn);
    /// The sweep that clears the lane.
    void PlayPinResetAni();

private:
    void Wake() override;

    Ref<ClipPlayer>          AniPinResetAni;
    Ref<Object>              goRightBottom;
    std::vector<Ref<Object>> gutterObjects, gutterDefence;
    Ref<Object>              gutterOpponentDefence;
    Ref<Object>              cameraFollowArea;
    Vec3                     defaultFollowAreaScale{1, 1, 1}, gutterDefenceFollowAreaScale{2, 1, 1};
    Ref<Object>              m_LeftTop, m_RightTop, m_HurdleBottom, m_PinBottom;
    float                    m_LeftX = -1, m_RightX = 1, m_TopZ = -10, m_HurdleBottomZ = -30, m_PinBottomZ = -41.4f;

    FIELDS(OPTIONAL(AniPinResetAni), OPTIONAL(goRightBottom), OPTIONAL(gutterObjects), OPTIONAL(gutterDefence),
           OPTIONAL(gutterOpponentDefence), OPTIONAL(cameraFollowArea), defaultFollowAreaScale, gutterDefenceFollowAreaScale,
           OPTIONAL(m_LeftTop), OPTIONAL(m_RightTop), OPTIONAL(m_HurdleBottom), OPTIONAL(m_PinBottom))
};

}  // namespace bowling
