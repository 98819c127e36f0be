/*
 * Fills the stage banner and the stage introduction each time they come in. The banner takes its
 * stage from the current tournament or from the id set beforehand; the introduction takes the one
 * StageManager holds.
 */
#include "modes/select/PanelStageTop.h"

#include "core/DesignDataLocalization.h"
#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/define/Modes.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/select/ChallengeUI.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentManager.h"

namespace bowling {

COMPONENT(PanelStageTop, UIPopupPanel)
COMPONENT(PanelStageIntro, UIPopupPanel)

void PanelStageTop::OnIn(bool) {
    using CommonDefine::StageType;
    // These defaults stand when no stage is found. The type also stays Invalid for a tournament
    // stage, so none of the three icons is lit.
    std::string pack = "Stage_LosAngeles", name = "LosAngeles";
    StageType   type = StageType::Invalid;
    if (GameManager::Instance()->IsTournament() && !ChallengeUI::IsOpen()) {  // a friend may call among the cups
        if (const auto& stage = TournamentManager::Instance()->CurTournamentStageInfo)
            pack = stage->strAssetID, name = stage->strCodeName();
    } else if (const auto stage = StageInfoManager::Instance()->GetStageInfo(m_stageId)) {
        pack = stage->assetID, name = stage->name(), type = stage->stageType;
    }
    // The icons are optional fields, hence the test.
    const auto mark = [&](const Ref<Object>& icon, StageType of) {
        if (icon) icon->SetActive(type == of);
    };
    mark(m_iconTrickShot, StageType::TrickShot);
    mark(m_iconMatching100, StageType::Matching100);
    mark(m_iconQuickFire, StageType::Quickfire);
    texEmblem->texture   = DownloadAssetManager::Instance()->GetAsset<Texture>(pack, AssetBundleDefine::stage_emblem_name);
    texSmallBar->texture = DownloadAssetManager::Instance()->GetAsset<Texture>(pack, AssetBundleDefine::stage_smallbar_name);
    labelName->SetText(name);
}

void PanelStageIntro::OnIn(bool) {
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    // With no current stage the labels keep their earlier texts.
    if (!stage) return;
    // For stage 3 the first key is "RefLabel1_Stage3".
    const auto text = [&](const char* label) {
        return DesignDataLocalization::Instance()->Get(label + ("_Stage" + std::to_string(stage->id)));
    };
    labelTitle->SetText(text("RefLabel1"));
    labelStage->SetText(text("RefLabel2"));
    labelFrame->SetText(text("RefLabel3"));
}

}  // namespace bowling
