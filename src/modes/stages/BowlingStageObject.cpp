/*
 * Dresses an alley's lanes in the players' textures, hands its camera views to the game camera and
 * runs its background sound by phase. Wake saves the textures each lane came with, and later calls
 * lay a player's lane over them, falling back to the saved ones where it has none. TexturesOf
 * resolves a lane id and caches the result until OnEndGame. In quick fire the first lane is mine
 * and the last one the rival's, and OffRightLane returns to mine alone.
 */
#include "modes/stages/BowlingStageObject.h"

#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Resources.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/draw/Model.h"
#include "simulation/lane/BowlingCamera.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(BowlingStageObject, Component)

void BowlingStageObject::Wake() {
    // Must run before anything is laid, or a player's textures would be saved as the alley's own.
    // Entry i belongs to laneRenderers[i], and Lay counts on that.
    for (const auto& lane : laneRenderers) {
        const Material& material = lane->OwnMaterial();
        m_ownTextures.push_back({material.mainTexture, material.subTexture});
    }
}

void BowlingStageObject::OnLoadComplete() {
    if (const auto camera = Prefabs().bowlingCamera())
        camera->Init(lobbyCameraAnims, readyAnim, followAnim, followEndAnim, viewReadyAnim, viewFollowAnim, viewFollowEndAnim);
}

void BowlingStageObject::OnPhaseChange(int phase) {
    using CommonDefine::Phase;
    // Phases in which the background sound plays; in any other it is stopped.
    static constexpr Phase loud[] = {
        Phase::GameReady,           Phase::Game,        Phase::GameResult,          Phase::SingleGame,
        Phase::MinigameRolltheBall, Phase::OfflineGame, Phase::MinigameJackpotKing, Phase::Tournament,
        Phase::TournamentResult,    Phase::SagaGame,    Phase::SagaResult,          Phase::Quickfire,
        Phase::QuickfireReady};
    AudioManager* audio = AudioManager::Instance();
    if (std::find(std::begin(loud), std::end(loud), static_cast<Phase>(phase)) == std::end(loud))
        audio->StopAudioClip(backgroundAudioClip);
    else if (!audio->IsPlaying(backgroundAudioClip))
        audio->PlayAudioClip(backgroundAudioClip, true, AudioType::Effect);
}

void BowlingStageObject::OnDisabled() {
    // Existing is asked first, so that disabling an alley does not call on an audio manager that
    // is not there.
    if (backgroundAudioClip && AudioManager::Existing()) AudioManager::Instance()->StopAudioClip(backgroundAudioClip);
}

void BowlingStageObject::OnEndGame(bool bFireMode) {
    // Ends the life of every pointer TexturesOf has returned, so none may be kept past a game.
    m_dictLane.clear();
    if (bFireMode) OffRightLane();
}

// ---- lanes ---------------------------------------------------------------------------------------------------------

const BowlingStageObject::LaneTextures* BowlingStageObject::TexturesOf(int laneId) {
    const auto lane = EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(laneId);
    if (!lane) return nullptr;
    // Keyed by asset, so lanes that share one share an entry. The map never moves its entries,
    // which keeps returned pointers good while others are added.
    const auto [found, isNew] = m_dictLane.try_emplace(lane->assetId);
    if (isNew) {
        const auto& assets    = *DownloadAssetManager::Instance();
        const bool  isOffline =  // the shop shows other lanes, whatever was played last
            GameManager::Instance()->Rules().isOffline && laneId == ShardConfigInfo::Instance()->DefalutLaneID();
        // An empty id or "0" means the lane has no ground of its own; MainTex then stays null and
        // Lay shows the alley's.
        const std::string& under = lane->UnderAssetBundleID;
        if (!isOffline && !under.empty() && under != "0")
            found->second.MainTex = assets.GetAssetNotDefalut<Texture>(AssetBundleDefine::lane_assetid, under);
        // Offline, the default lane comes from the built-in resources and not from a downloaded
        // pack.
        found->second.SubTex = isOffline ? Resources::Load<Texture>(CommonDefine::cstDefaultLane_Path)
                                         : assets.GetAsset<Texture>(AssetBundleDefine::lane_assetid, lane->assetId);
    }
    return &found->second;
}

void BowlingStageObject::Lay(size_t lane, const LaneTextures& textures) {
    // Also turns away calls made before Wake has saved the lanes.
    if (lane >= m_ownTextures.size() || !laneRenderers[lane]) return;
    Material& material   = laneRenderers[lane]->OwnMaterial();
    // Each half falls back by itself, and to the saved textures rather than to what the material
    // shows now, so nothing of the previous player's lane lingers.
    material.mainTexture = textures.MainTex ? textures.MainTex : m_ownTextures[lane].MainTex;
    material.subTexture  = textures.SubTex ? textures.SubTex : m_ownTextures[lane].SubTex;
}

void BowlingStageObject::SetLaneId(int laneId) {
    if (const LaneTextures* textures = TexturesOf(laneId))
        for (size_t lane = 0; lane < laneRenderers.size(); ++lane) Lay(lane, *textures);
}

void BowlingStageObject::SetFireModeLaneId(int laneId, bool bMine) {
    const LaneTextures* textures = TexturesOf(laneId);
    if (!textures || laneRenderers.empty()) return;
    // With a single lane both players get index 0, and the later call wins.
    const size_t lane = bMine ? 0 : laneRenderers.size() - 1;
    Lay(lane, *textures);
    if (laneRenderers[lane]) laneRenderers[lane]->SetActive(true);
}

void BowlingStageObject::OffRightLane() {
    if (laneRenderers.empty()) return;
    // Last off, then first on: where there is one lane, both lines mean the same one, and this
    // order leaves it visible.
    if (laneRenderers.back()) laneRenderers.back()->SetActive(false);
    if (laneRenderers.front()) laneRenderers.front()->SetActive(true);
}

}  // namespace bowling
