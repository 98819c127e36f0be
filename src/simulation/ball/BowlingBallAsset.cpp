/*
 * Makes ball models and turns them while they roll. Make tries the wanted design, then Ball_1,
 * then the default; offline goes straight to the default, and the rush skips Ball_1. The turning
 * is worked out each frame from the way the model has moved.
 */
#include "simulation/ball/BowlingBallAsset.h"

#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/TimeHelper.h"
#include "core/define/Resources.h"
#include "engine/templates/Template.h"

namespace bowling {

COMPONENT(BowlingBallAsset, Component)

Object* BowlingBallAsset::Make(const std::string& assetBundleId, Object* parent) {
    const GameManager& game      = *GameManager::Instance();
    const bool         isOffline = game.Rules().isOffline;
    const auto&        assets    = *DownloadAssetManager::Instance();
    auto               design    = isOffline ? nullptr : assets.GetAssetNotDefalut<Template>("Ball", assetBundleId);
    if (!design && !isOffline && !game.IsRolltheBall()) design = assets.GetAsset<Template>("Ball", "Ball_1");
    if (!design) design = Template::Load(CommonDefine::cstDefaultBall_Path);
    return design ? design->Copy(parent) : nullptr;
}

void BowlingBallAsset::LateStep() {
    // Taken before the check below, so that the first rolling frame does not see a leap from an
    // old place.
    const Vec3 way = _position() - std::exchange(m_lastPosition, _position());
    if (!m_isRoll) return;
    constexpr Vec3 Up(0, 1, 0);
    if (GameManager::Instance()->IsRolltheBall()) {
        SetRotation(Quat::AngleAxis(m_BowlingRushBallRotateSpeed * m_rotateSpeed, Cross(Up, {0, 0, -1})) * _rotation());
        return;
    }
    m_rotateSpeed += TimeHelper::updateDeltaTime() * m_rotateSpeedVariable;
    // Lies flat across the way: moving along -z gives (-1, 0, 0). Without sideways or forward
    // movement it is zero, and the model is not turned.
    const Vec3 axis = Cross(Up, way).Normalized();
    if (axis != Vec3())
        SetRotation(Quat::AngleAxis(m_rotateSpeed * defaultRotateSpeed * TimeHelper::updateDeltaTime(), axis) * _rotation());
}

}  // namespace bowling
