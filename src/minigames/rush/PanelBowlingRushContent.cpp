/*
 * Turns one ranking record into a row. Both initialize overloads go through Show for the texts,
 * medal and flag, then through ShowFace for the background and portrait. They differ in how the
 * player's own row is recognised: for current data the caller says so, while a history record is
 * compared by PID.
 */
#include "minigames/rush/PanelBowlingRushContent.h"

#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "social/network/FacebookManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelBowlingRushContent, Component)

void PanelBowlingRushContent::initialize(const CRankingUserData& data, bool isMe) {
    Show(data.Ranking, UIUtility::SetLabelTextPossible(m_strName, data.Nick, data.UserUID.text), data.Level, data.Score,
         data.CountryCode);
    ShowFace(isMe, data.FacebookUID);
}

void PanelBowlingRushContent::initialize(const CRankingUserHistory& data) {
    Show(data.Ranking, UIUtility::SetLabelTextPossible(m_strName, data.Nick, data.UserUID.text), data.i16Level, data.Score,
         data.CountryCode);
    ShowFace(data.UserPID == AccountManager::Instance()->PID, data.FacebookUID);
}

void PanelBowlingRushContent::Show(int rank, std::string name, int level, int64_t score, std::string_view country) {
    constexpr const char* Medals[] = {"MedalGold", "MedalSilver", "MedalBronze"};
    // Ranks 1 to 3 wear a medal instead of their number, so rank 2 takes Medals[1], the silver
    // one. A row without the optional sprite keeps the number for these, too.
    const bool            hasMedal = m_sprMedal && rank >= 1 && rank <= 3;
    if (m_sprMedal) m_sprMedal->SetActive(hasMedal);
    if (hasMedal) m_sprMedal->SetSprite(Medals[rank - 1]);
    m_strRank->SetActive(!hasMedal);
    // A rank of 0 or less is no place and becomes a dash.
    m_strRank->SetText(rank < 1 ? "-" : std::to_string(rank));
    m_strName->SetText(std::move(name));
    m_strLv->SetText(std::to_string(level));
    m_strPoint->SetText(LocalMgr::Get("Number", score));
    m_texFlag->texture = AccountInfoManager::LoadFlagTexture(country);
}

/// The player's own row is marked.
void PanelBowlingRushContent::ShowFace(bool isMe, const std::string& person) {
    Owner()->Get<Widget>()->shape = isMe ? "rowMine" : "row";
    if (isMe) return void(m_texPortrait->texture = *AccountManager::Instance()->ProfileTexture);
    // Set before the request, so the row has a face while the answer is on its way, when it fails,
    // and when there is no id to ask for.
    m_texPortrait->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    if (!person.empty())
        FacebookManager::Instance()->GetUserProfileTexture(person,
                                                           Bind<&PanelBowlingRushContent::OnUserProfileTextureDelegate>(this));
}

void PanelBowlingRushContent::OnUserProfileTextureDelegate(bool success, std::shared_ptr<Texture> texture) {
    if (success) m_texPortrait->texture = std::move(texture);
}

}  // namespace bowling
