#include "modes/challenge/PanelSingleRankFriendProfile.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "services/ABTestManager.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/network/FacebookManager.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelSingleRankFriendProfile, UIPopupPanel)

void PanelSingleRankFriendProfile::OnIn(bool) {
    UpdateProfile();
    UpdateRanking();
    UpdateSeasonStats();
    btnGameMatch->SetActive(m_data.UserPID != AccountManager::Instance()->PID);  // nobody plays against himself
}

void PanelSingleRankFriendProfile::UpdateProfile() {
    const AccountInfoManager& info = *AccountInfoManager::Instance();
    texProfile->texture            = info.DefaultProfileTexture;
    if (!m_data.FacebookUID.empty())
        FacebookManager::Instance()->GetUserProfileTexture(
            m_data.FacebookUID, Bind<&PanelSingleRankFriendProfile::OnUserProfileTextureDelegate>(this));
    texFlag->texture = AccountInfoManager::LoadFlagTexture(m_data.CountryCode);
    labelLevel->SetText(std::to_string(m_data.Level));
    spriteExp->SetValue(static_cast<float>(m_data.Exp) / static_cast<float>(info.GetLevelMaxExp(m_data.Level)));
    labelGameId->SetText(Localisation::Get("PopupFriendProfile_GameID", m_data.Nick));
}

void PanelSingleRankFriendProfile::OnUserProfileTextureDelegate(bool isThere, std::shared_ptr<Texture> picture) {
    if (isThere) texProfile->texture = std::move(picture);
}

void PanelSingleRankFriendProfile::UpdateRanking() {
    const int rank = m_data.Ranking;
    spriteGoldMedal->SetActive(rank == 1);
    spriteSilverMedal->SetActive(rank == 2);
    spriteBronzeMedal->SetActive(rank == 3);
    const bool hasMedal = rank >= 1 && rank <= 3;
    for (const auto& [label, isShown] : {std::pair(labelRankNumber, hasMedal), {labelNoRankNumber, !hasMedal}}) {
        label->SetActive(isShown);
        label->SetText(CommonDefine::NumberToRankString(rank));
    }
}

void PanelSingleRankFriendProfile::UpdateSeasonStats() {
    labelPlayerStat->SetText(Localisation::Get("PopupFriendProfile_SingleRank_SeasonStat", m_data.Score, m_data.TotalGame));
}

/// The lobby lets the player choose a hall, and then asks the other one.
void PanelSingleRankFriendProfile::PlayGameMatch() {
    PlayWithFriendManager::Instance()->ReadyFriendBattle(
        {m_data.UserUID.text, m_data.UserPID, m_data.Nick, m_data.FacebookUID, m_data.CountryCode}, false);
    Out();
    PopupUI::CloseLeagueRank();
    GameManager& game = *GameManager::Instance();
    game.ChangeUIMode(CommonDefine::UIMode::PlayWithFriends);
    const bool choosesKind =
        ABTestManager::Instance()->GetTrickshotEnable() && ShardConfigInfo::Instance()->TrickShotFriendMatch();
    game.ChangeGameMode(choosesKind ? CommonDefine::GameMode::PlayWithFriendMenu : CommonDefine::GameMode::PlayWithFriends);
    PhaseMainmenu::SetState(choosesKind ? PhaseMainmenu::State::Menu : PhaseMainmenu::State::StageSelect);
}

}  // namespace bowling
