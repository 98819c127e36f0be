// The rival's ball in quick fire.
#pragma once

#include "simulation/paths/BowlingNetworkObject.h"

namespace bowling {

/// Only shown: it rolls on the rival's client, and its samples move it here.
class BowlingBallOpponent final : public SceneComponent {
public:
    /// A model of that design, switched off; the player object shows it.
    Object* AddBallAsset(const std::string& assetBundleId);
    void    SizeUp(float size) { Owner()->SetLocalScale(m_resetScale * size); }
    void    SetVisible(bool visible);
    /// Back in the hand.
    void Reset();

private:
    void Wake() override;
    void OnTriggerEnter(Collider& other) override;
    void SetTrailRenderer(bool enabled);

    Ref<Object> ballAssetRoot;
    Vec3        m_resetPosition, m_resetScale;
    Quat        m_resetRotation;

    FIELDS(ballAssetRoot)
};

/// The entry of the second lane's ball.
class BowlingBallOpponentCtr final : public SceneComponent {
public:
    Object* AddBallAsset(const std::string& assetBundleId) {
        return bowlingBallOpponent ? bowlingBallOpponent->AddBallAsset(assetBundleId) : nullptr;
    }
    void Stop() {
        if (bowlingBallOpponent) bowlingBallOpponent->Reset();
    }

    Ref<BowlingBallOpponent>  bowlingBallOpponent;
    Ref<BowlingNetworkObject> ballNetworkObjectOpponent;

private:
    FIELDS(bowlingBallOpponent, ballNetworkObjectOpponent)
};

}  // namespace bowling
