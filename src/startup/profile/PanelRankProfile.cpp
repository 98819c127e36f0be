/*
 * Shows one player of a ranking and lets him be challenged. SetData must run before the panel
 * opens, because OnIn takes everything from m_data, and PlayGameMatch later builds the challenge
 * from the same record.
 */
#include "startup/profile/PanelRankProfile.h"

#include "core/CommonDefine.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "social/battles/RoadToBattle.h"
#include "social/network/FacebookManager.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelRankProfile, UIPopupPanel)

void PanelRankProfile::OnIn(bool) {
    const AccountInfoManager& info = *AccountInfoManager::Instance();
    // The default stands in until OnPicture delivers the Facebook picture, and it stays if that
    // fails; this also clears the face of the player shown before.
    texProfile->texture            = info.DefaultProfileTexture;
    FacebookManager::Instance()->GetUserProfileTexture(m_data.FacebookUID, Bind<&PanelRankProfile::OnPicture>(this));
    texFlag->texture = AccountInfoManager::LoadFlagTexture(m_data.CountryCode);
    labelLevel->SetText(std::to_string(m_data.Level));
    spriteExp->SetValue(static_cast<float>(m_data.Exp) / static_cast<float>(info.GetLevelMaxExp(m_data.Level)));
    labelGameId->SetText(Localisation::Get("PopupFriendProfile_GameID",
                                           UIUtility::SetLabelTextPossible(labelGameId, m_data.Nick, m_data.UserUID.text)));
    // Nobody can challenge himself, so the button is missing on the player's own entry.
    btnGameMatch->SetActive(m_data.UserPID != AccountManager::Instance()->PID && CanChallengeFromList());
}

void PanelRankProfile::OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
    if (isThere) texProfile->texture = std::move(picture);
}

void PanelRankProfile::PlayGameMatch() {
    // This panel and both rankings are told to close before the challenge begins. m_data is a
    // member, not a view into the ranking's list, so it can still be read afterwards.
    Out();
    PopupUI::CloseLeagueRank();
    PopupUI::ClosTotalRanking();
    ChallengeFromList({m_data.UserUID.text, m_data.UserPID, m_data.Nick, m_data.FacebookUID, m_data.CountryCode},
                      CommonDefine::UIMode::PlayWithFriends);
}

}  // namespace bowling
