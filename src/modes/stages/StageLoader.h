// The alleys that are shown: mine, the opponent's, and the one of the shop.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"
#include "core/define/Modes.h"
#include "modes/stages/BowlingStageObject.h"

namespace bowling {

/// Owns the alleys; everyone else only borrows them.
class StageLoader final : public SceneComponent, public SceneSingleton<StageLoader> {
public:
    /// My alley: that of the stage, unless I have an alley set of my own.
    void SetStageAssetID(const std::string& assetID, bool bIsPin100);
    /// The opponent's. Where both play in the same one, it is loaded once.
    void SetStageRivalAssetID(int interiorID, int laneID, bool bIsPin100);
    /// The others rest meanwhile, for all stand in one place. False if there is no such alley.
    bool ShopStageLoad(const std::string& assetID, int laneID);
    void DestroyShopAsset();
    void DestroyCurrentAsset();

    /// Shows or hides one side; the other one does the opposite.
    void SetVisible(bool isVisible, bool isMine);
    void HideStages();
    /// Of that side, else mine.
    Ref<BowlingStageObject> GetStageObject(bool isMine);
    void                    StagePlayerTurn(bool isMine);
    /// The hall is heard during matches.
    void OnPhaseChange(CommonDefine::Phase phase);
    void                    StageEndGame(bool bFireMode);

private:
    using Keys = CommonDefine::StageObjectKeys;
    struct StageObjectInfo {
        std::string             AssetID;
        Ref<BowlingStageObject> StageObject;
        bool                    isResting = false;  // as long as the shop shows one

        void Destroy();
    };

    void             Wake() override { Register(this); }
    StageObjectInfo& Side(Keys key) { return m_StageAssets[static_cast<size_t>(key)]; }
    void             StageLoad(std::string assetID, Keys key, int laneID, bool bIsMyStage, bool bIsPin100);
    bool             Fetch(Keys key, const std::string& assetID);
    void             StageSetting(Keys key, int laneID, bool isWide);

    std::array<StageObjectInfo, static_cast<size_t>(Keys::Max)> m_StageAssets;
    CommonDefine::Phase                                         m_phase{};
};

}  // namespace bowling
