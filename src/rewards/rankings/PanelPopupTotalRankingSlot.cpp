/*
 * Draws one place of a ranking, as a list row or as the plate for the player himself, and turns
 * other records into the row type it draws. RowOf and MyRow build that common record from a
 * friend, a past season or the player's account. Play stores it and fills picture, flag, texts and
 * score, while SetPlace handles number, medal and background. The stored record also serves
 * PlayGameMatch when the challenge button is pressed.
 */
#include "rewards/rankings/PanelPopupTotalRankingSlot.h"

#include "core/CommonDefine.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "social/battles/RoadToBattle.h"
#include "social/friends/FriendManager.h"
#include "social/network/FacebookManager.h"
#include "ui/UIUtility.h"

namespace bowling {

// A friend's record has no place, score or level, so those members keep their defaults; that is
// how such a row can be told from a ranked one.
CRankingUserData RowOf(const FriendInfo& info) {
    return {.UserPID     = info.pid,
            .UserUID     = {info.uid},
            .CountryCode = info.countryCode,
            .Nick        = info.name,
            .FacebookUID = info.facebookId};
}

CRankingUserData RowOf(const CRankingUserHistory& info) {
    return {.UserPID     = info.UserPID,
            .UserUID     = info.UserUID,
            .CountryCode = info.CountryCode,
            .Nick        = info.Nick,
            .Ranking     = info.Ranking,
            .Score       = info.Score,
            .FacebookUID = info.FacebookUID,
            .TotalGame   = info.i32TotalGame,
            .TotalWin    = info.i32TotalWin,
            .Level       = info.i16Level};
}

// Identity and level come from the account, and only the figures from the caller. The total is
// narrowed to 32 bits to fit the record.
CRankingUserData MyRow(int64_t totalWin, int64_t score, int ranking) {
    const AccountManager& account = *AccountManager::Instance();
    return {.UserPID     = account.PID,
            .UserUID     = {account.UID},
            .CountryCode = account.CountryCode,
            .Nick        = account.Name,
            .Ranking     = ranking,
            .Score       = score,
            .FacebookUID = *account.FacebookID,
            .TotalWin    = static_cast<int32_t>(totalWin),
            .Level       = static_cast<int16_t>(account.Level)};
}

COMPONENT(PanelPopupTotalRankingSlot, Component)

void PanelPopupTotalRankingSlot::Play(const CRankingUserData& info, RankingType type) {
    // Kept before anything else, since SetPlace and a later challenge read the member and not the
    // argument.
    m_RankInfo          = info;
    const bool isMine   = info.UserPID == AccountManager::Instance()->PID;
    // The default picture comes first, so that a reused slot doesn't keep the former player's face
    // while the new one loads or when there is none.
    texPicture->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
    if (isMine)
        texPicture->texture = *AccountManager::Instance()->ProfileTexture;
    else if (!info.FacebookUID.empty())
        FacebookManager::Instance()->GetUserProfileTexture(info.FacebookUID, Bind<&PanelPopupTotalRankingSlot::OnPicture>(this));
    texFlag->texture = AccountInfoManager::LoadFlagTexture(info.CountryCode);

    SetPlace();
    // The name label is optional and may be unbound; the other labels are used without a test.
    if (labelName) labelName->SetText(UIUtility::SetLabelTextPossible(labelName, info.Nick, info.UserUID.text));
    labelLevel->SetActive(info.Level > 0);  // of friends without a place it is not known
    labelLevel->SetText(std::to_string(info.Level));
    // Neighbours may differ by little: no figure is left out.
    labelScore->SetText(info.Score < 1 ? "-" : Localisation::Get("Number", info.Score));
    spriteScore->SetActive(info.Score > 0);
    // The icon tells what the score counts: chips in leagues, trophies in cups, stars elsewhere.
    spriteScore->SetSprite(type == RankingType::League ? "Chip" : type == RankingType::Tournament ? "trophy" : "star");
    // The player can't challenge himself, whatever CanChallengeFromList says.
    Switch(btnChallenge, !isMine && CanChallengeFromList());
}

void PanelPopupTotalRankingSlot::SetPlace() {
    const int  ranking  = m_RankInfo.Ranking;
    const bool hasMedal = ranking >= 1 && ranking <= 3;
    // Any place below 1 becomes a dash. The plate writes the place through NumberToRankString, a
    // list row as a plain number.
    labelRankNumber->SetText(ranking < 1 ? "-" : isPlate ? CommonDefine::NumberToRankString(ranking) : std::to_string(ranking));
    if (isPlate) return;
    constexpr const char *Medals[] = {"MedalGold", "MedalSilver", "MedalBronze"},
                         *Shapes[] = {"rowGold", "rowSilver", "rowBronze"};
    // Place 2 gives index 1, the silver medal. Place 0 wraps round to a huge index, so this value
    // may be used only where hasMedal is true.
    const auto place               = static_cast<size_t>(ranking) - 1;
    spriteMedal->SetActive(hasMedal);
    labelRankNumber->SetActive(!hasMedal);
    if (hasMedal) spriteMedal->SetSprite(Medals[place]);
    // The player's own row keeps rowMine even on the first three places; there only the medal
    // shows his rank.
    Owner()->Get<Widget>()->shape = m_RankInfo.UserPID == AccountManager::Instance()->PID ? "rowMine"
                                    : hasMedal                                            ? Shapes[place]
                                                                                          : "row";
}

void PanelPopupTotalRankingSlot::OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
    // If no picture came, the default one set in Play stays.
    if (isThere) texPicture->texture = std::move(picture);
}

void PanelPopupTotalRankingSlot::PlayGameMatch() {
    const CRankingUserData who = m_RankInfo;  // the list may go with its popup
    // The popups bind this to Out, so the ranking begins to close before the challenge is started.
    onChallenge();
    ChallengeFromList({who.UserUID.text, who.UserPID, who.Nick, who.FacebookUID, who.CountryCode},
                      CommonDefine::UIMode::Ranking_PlayWithFriends);
}

}  // namespace bowling
