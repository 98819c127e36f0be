/*
 * Fills one row of the ranking with a player's name, level, flag, score and prize. Both ways in
 * end in Show for the texts and then set the picture: somebody else's row starts with the default
 * picture and may get his Facebook one later through a callback, while the player's own row takes
 * the picture that the account already holds.
 */
#include "minigames/jackpot/PanelJackpotKingSlot.h"

#include "core/CommonDefine.h"
#include "core/Utility.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "protocol/MinigameRecords.h"
#include "social/network/FacebookManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelJackpotKingSlot, Component)

void PanelJackpotKingSlot::PlaySlot(int rank, const CJackpotKingEntityBaseInfo& ranker, int score, int64_t prize) {
    if (labelRank) labelRank->SetText(std::to_string(rank));
    // The own row is filled from the account instead of the ranking's record. The rank is written
    // before this, because PlayMySlot gets none.
    if (ranker.strUID.text == AccountManager::Instance()->UID) return PlayMySlot(score, prize);
    Show(false, UIUtility::SetLabelTextPossible(labelName, ranker.strName, ranker.strUID.text), ranker.i16Level,
         ranker.strCountryCode, score, prize);
    texPicture->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    // Without a Facebook id nothing is requested, and the default picture stays. It also stays if
    // the request fails.
    m_isWaiting         = !ranker.strFacebookUID.empty();
    if (m_isWaiting)
        FacebookManager::Instance()->GetUserProfileTexture(ranker.strFacebookUID,
                                                           Bind<&PanelJackpotKingSlot::OnUserProfileTextureDelegate>(this));
}

void PanelJackpotKingSlot::PlayMySlot(int score, int64_t prize) {
    const AccountManager& account = *AccountManager::Instance();
    Show(true, Utility::ShownName(account.Name, account.GameID()), account.Level, account.CountryCode, score, prize);
    texPicture->texture = account.ProfileTexture;
    // A picture still on its way for whoever stood here before must not replace the player's own.
    m_isWaiting         = false;
}

void PanelJackpotKingSlot::Show(bool isMine, const std::string& name, int level, const std::string& country, int score,
                                int64_t prize) {
    m_ObjColor->shape = isMine ? "rankMe" : "rankOther";
    labelName->SetText(name);
    labelLevel->SetText(std::to_string(level));
    labelPoint->SetText(std::to_string(score));
    labelRound->SetText(CommonDefine::NumberToString(static_cast<float>(prize), true, false));
    if (texFlag) texFlag->texture = AccountInfoManager::LoadFlagTexture(country);
}

void PanelJackpotKingSlot::OnUserProfileTextureDelegate(bool success, std::shared_ptr<Texture> picture) {
    if (success && m_isWaiting) texPicture->texture = std::move(picture);
}

}  // namespace bowling
