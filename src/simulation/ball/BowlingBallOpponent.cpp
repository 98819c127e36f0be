/*
 * Shows the rival's ball. Wake stores the resting pose, touching the lane starts the spin of its
 * models and the trail, and Reset ends both and puts the ball back. Wake has to come before Reset
 * and SizeUp, which work from the stored values.
 */
#include "simulation/ball/BowlingBallOpponent.h"

#include "core/define/Lane.h"
#include "engine/draw/Trail.h"
#include "engine/physics/Collider.h"
#include "simulation/BowlingDefine.h"
#include "simulation/ball/BowlingBallAsset.h"

namespace bowling {

COMPONENT(BowlingBallOpponent, Component)
COMPONENT(BowlingBallOpponentCtr, Component)

void BowlingBallOpponent::Wake() {
    m_resetPosition = _localPosition();
    m_resetRotation = Owner()->LocalRotation();
    m_resetScale    = Owner()->LocalScale();
    SetTrailRenderer(false);
}

Object* BowlingBallOpponent::AddBallAsset(const std::string& assetBundleId) {
    Object* model = BowlingBallAsset::Make(assetBundleId, ballAssetRoot);
    // Make may give nothing; the caller then gets the null.
    if (model) model->SetActive(false);
    return model;
}

void BowlingBallOpponent::OnTriggerEnter(Collider& other) {
    if (other.Tag() != CommonDefine::tag_bottom) return;
    for (BowlingBallAsset* asset : Owner()->GetAllBelow<BowlingBallAsset>()) asset->Roll();
    SetTrailRenderer(true);
}

void BowlingBallOpponent::Reset() {
    SetTrailRenderer(false);
    SetLocalPosition(m_resetPosition);
    Owner()->SetLocalRotation(m_resetRotation);
    // SizeUp multiplies the scale stored in Wake, not the present one, so repeated resets do not
    // add up.
    SizeUp(BowlingDefine::defaultBallScale);
    SetVisible(true);
    for (BowlingBallAsset* asset : Owner()->GetAllBelow<BowlingBallAsset>()) asset->Stop();
}

void BowlingBallOpponent::SetVisible(bool visible) {
    for (const BowlingBallAsset* asset : Owner()->GetAllBelow<BowlingBallAsset>())
        for (Drawn* drawn : asset->Owner()->GetAllBelow<Drawn>()) drawn->SetEnabled(visible);
}

void BowlingBallOpponent::SetTrailRenderer(bool enabled) {
    for (Trail* trail : ballAssetRoot->GetAllBelow<Trail>(Among::All)) trail->SetEnabled(enabled);
}

}  // namespace bowling
