/*
 * Fills a small array of slots with copies of alley templates and decides which of them is active.
 * A match alley goes through StageLoad, which settles the asset and checks whether the other
 * side's copy can serve, then Fetch, which makes an inactive copy, then StageSetting, which wakes
 * it and sets lane and width. The shop skips StageLoad and puts the active alleys to rest until
 * DestroyShopAsset wakes them. The last phase is kept in m_phase, so that an alley shown later can
 * catch up with it.
 */
#include "modes/stages/StageLoader.h"

#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Resources.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/templates/Template.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentManager.h"

namespace bowling {

COMPONENT(StageLoader, Component)

/// None unless the player has one and its pack is there.
static std::string OwnAlley(int interiorID) {
    const auto interior = EquipmentInfoManager::Instance()->GetInteriorInfo(interiorID);
    // The empty string is what both callers test for before they fall back to the stage's alley.
    return interior && DownloadAssetManager::Instance()->IsAsset(interior->AssetID) ? interior->AssetID : "";
}

void StageLoader::StageObjectInfo::Destroy() {
    if (StageObject) StageObject->Owner()->Destroy();
    *this = {};
}

// ---- loading -------------------------------------------------------------------------------------------------------

void StageLoader::SetStageAssetID(const std::string& assetID, bool bIsPin100) {
    const bool        isAllowed = GameManager::Instance()->Rules().hasOwnAlley;
    const std::string own       = isAllowed ? OwnAlley(EquipmentManager::Instance()->CurrentInteriorID()) : "";
    if (!isAllowed) Side(Keys::Rival).Destroy();  // the last one's own would be taken for the lane beside mine
    StageLoad(own.empty() ? assetID : own, Keys::My, EquipmentManager::Instance()->CurrentLaneId(), !own.empty(), bIsPin100);
}

// A tournament without stage info keeps the default alley; the current stage is not asked in that
// case.
void StageLoader::SetStageRivalAssetID(int interiorID, int laneID, bool bIsPin100) {
    std::string own = OwnAlley(interiorID), stage = CommonDefine::cstDefaultStage_Path;
    if (GameManager::Instance()->IsTournament()) {
        if (const auto& tournament = TournamentManager::Instance()->CurTournamentStageInfo) stage = tournament->strAssetID;
    } else if (const auto& current = StageManager::Instance()->CurrentStageInfo()) {
        stage = current->assetID;
    }
    StageLoad(own.empty() ? stage : own, Keys::Rival, laneID, !own.empty(), bIsPin100);
    SetVisible(true, true);  // his waits for his turn
}

void StageLoader::StageLoad(std::string assetID, Keys key, int laneID, bool bIsMyStage, bool bIsPin100) {
    if (assetID.empty()) return;
    // Replaced before the slots are compared, so that offline both sides ask for the same name and
    // can share one copy.
    if (GameManager::Instance()->Rules().isOffline) {
        laneID  = ShardConfigInfo::Instance()->DefalutLaneID();
        assetID = CommonDefine::cstDefaultStage_Path;
    }
    StageObjectInfo &side = Side(key), &other = Side(key == Keys::My ? Keys::Rival : Keys::My);
    if (other.StageObject && other.AssetID == assetID) {  // one alley serves both: it is mine
        side.Destroy();
        if (key == Keys::My) std::swap(side, other);
    } else if (!Fetch(key, assetID)) {
        return;
    }
    // Wide only with bIsPin100, and then only for a player's own alley or for one that IsAsset
    // does not know. A stage's alley that IsAsset knows keeps its normal width.
    StageSetting(key, laneID, bIsPin100 && (bIsMyStage || !DownloadAssetManager::Instance()->IsAsset(assetID)));
}

// Fetch comes before the loop, so a missing alley leaves the others showing.
bool StageLoader::ShopStageLoad(const std::string& assetID, int laneID) {
    if (assetID.empty() || !Fetch(Keys::Shop, assetID)) return false;
    for (StageObjectInfo& side : m_StageAssets)
        if (side.StageObject && side.StageObject->IsActive() && &side != &Side(Keys::Shop)) {
            // Only what was active is marked, so a hidden rival stays hidden once the shop closes.
            // A second alley in the shop finds the others inactive and leaves their marks alone.
            side.isResting = true;
            side.StageObject->SetActive(false);
        }
    StageSetting(Keys::Shop, laneID, false);
    return true;
}

/// What shows another alley is emptied first, even if the new one is missing.
bool StageLoader::Fetch(Keys key, const std::string& assetID) {
    StageObjectInfo& side = Side(key);
    // The same alley is used again without a new copy; StageSetting then applies the new lane and
    // width to it.
    if (side.StageObject && side.AssetID == assetID) return true;
    side.Destroy();
    const auto alley = DownloadAssetManager::Instance()->GetAsset<Template>(assetID, AssetBundleDefine::stage_asset);
    Object*    copy  = alley ? alley->Copy() : nullptr;
    if (!copy) return LogError("there is no alley ", assetID), false;
    // Inactive until StageSetting, which gives ShopStageLoad time to put the others to rest first.
    copy->SetActive(false);
    side = {assetID, copy->Need<BowlingStageObject>(), false};
    return true;
}

void StageLoader::StageSetting(Keys key, int laneID, bool isWide) {
    const auto& stage = Side(key).StageObject;
    if (!stage) return;
    stage->SetActive(true);
    stage->OnLoadComplete();
    stage->SetLaneId(laneID);
    // The 1 is written too, because a copy that is used again may still be stretched from an
    // earlier match. Only the first axis changes.
    for (Object* child : stage->Owner()->Children()) child->SetLocalScale({isWide ? 2.8f : 1, 1, 1});
}

void StageLoader::DestroyShopAsset() {
    Side(Keys::Shop).Destroy();
    for (StageObjectInfo& side : m_StageAssets)
        if (std::exchange(side.isResting, false) && side.StageObject) {
            side.StageObject->SetActive(true);
            side.StageObject->OnLoadComplete();  // the camera still has the views of the other one
            // The phase may have changed during the rest, and OnPhaseChange passes it to my alley
            // alone.
            side.StageObject->OnPhaseChange(static_cast<int>(m_phase));
        }
}
void StageLoader::DestroyCurrentAsset() {
    for (StageObjectInfo& side : m_StageAssets) side.Destroy();
}

// ---- showing -------------------------------------------------------------------------------------------------------

void StageLoader::SetVisible(bool isVisible, bool isMine) {
    // Showing mine and hiding his are the same request: (true, true) and (false, false) show mine,
    // the two mixed cases show his.
    const bool  showsMine = isVisible == isMine;
    const auto &shown     = Side(showsMine ? Keys::My : Keys::Rival).StageObject,
               &hidden    = Side(showsMine ? Keys::Rival : Keys::My).StageObject;
    if (hidden) hidden->SetActive(false);
    if (!shown) return;
    shown->SetActive(true);
    shown->OnPhaseChange(static_cast<int>(m_phase));  // halls share their sound, which has gone with the other one
}

void StageLoader::OnPhaseChange(CommonDefine::Phase phase) {
    m_phase = phase;
    // The rival's alley learns the phase from SetVisible, when it is shown.
    if (const auto& mine = Side(Keys::My).StageObject) mine->OnPhaseChange(static_cast<int>(phase));
}

void StageLoader::HideStages() {
    for (StageObjectInfo& side : m_StageAssets)
        if (side.StageObject) side.StageObject->SetActive(false);
}

Ref<BowlingStageObject> StageLoader::GetStageObject(bool isMine) {
    const auto& rival = Side(Keys::Rival).StageObject;
    return !isMine && rival ? rival : Side(Keys::My).StageObject;
}

void StageLoader::StagePlayerTurn(bool isMine) {
    const auto stage = GetStageObject(isMine);
    if (!stage) return;
    stage->OnPlayerTurn(isMine);
    // With a shared alley the rival's slot is empty and GetStageObject gives mine. SetVisible must
    // then be skipped on his turn, or it would hide mine and have nothing to show.
    if (isMine || stage.SameAs(Side(Keys::Rival).StageObject)) SetVisible(true, isMine);
}

void StageLoader::StageEndGame(bool bFireMode) {
    // A shared alley sits in one slot only, so it is told once.
    for (const Keys key : {Keys::My, Keys::Rival})
        if (const auto& stage = Side(key).StageObject) stage->OnEndGame(bFireMode);
}

}  // namespace bowling
