#pragma once

#include "core/SceneComponent.h"
#include "protocol/Reward.h"

namespace engine {
class Label;
class Picture;
class Sound;
class Sprite;
}  // namespace engine

namespace bowling {

/// Shows what can be won: a ball by itself, anything else with a figure.
class PanelRoulettePiece final : public SceneComponent {
public:
    void Show(const CReward& reward);

private:
    Ref<Sprite>  reward;
    Ref<Picture> texBall;
    Ref<Label>   amount;
    FIELDS(reward, texBall, amount)
};

/// Ten pieces that turn below a pin. The first one wins.
class PrizeWheel final : public SceneComponent {
public:
    static constexpr size_t Pieces = 10;
    using Prizes                   = std::array<CReward, Pieces>;

    /// At rest, with the first piece below the pin.
    void Show(const Prizes& prizes);
    void Turn();
    /// It turns for a while yet, and nobody sees how the pieces change.
    void Land(const Prizes& prizes);
    void StopNow();
    bool IsTurning() const { return m_isTurning; }

private:
    void    OnDisabled() override { StopNow(); }
    Routine TurnAndLand();
    void    Deal(const Prizes& prizes);
    void    SetAngle(double degrees);
    void    Nod();

    std::vector<Ref<PanelRoulettePiece>> pieces;
    Ref<Object>                          pieceParent, pin;
    std::shared_ptr<Sound>               spinAudioClip, loopAudioClip, clickAudioClip;
    FIELDS(pieces, pieceParent, pin, spinAudioClip, loopAudioClip, clickAudioClip)

    std::optional<Prizes> m_next;  // what it lands on, once that is known
    double                m_angle     = 0;
    bool                  m_isTurning = false;
};

}  // namespace bowling
