/*
 * Shows the ranking of one score type, with the player's own row and the rewards for places. Play
 * starts a routine that blanks the rows, lists the rewards, requests the ranking and waits for it
 * before it draws the ranks. Then it sleeps until the season number changes and begins again.
 * Reward and rank rows are copies of hidden template rows and share m_listSlot, so one sweep
 * removes both kinds; the player's own row is not a copy and is only refilled.
 */
#include "modes/challenge/PanelPopupChallengeRanking.h"

#include "core/CommonDefine.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/PanelPopupChallengeRankingRewardSlot.h"
#include "services/GameZephyn.h"
#include "social/network/FacebookManager.h"
#include "ui/UIUtility.h"

namespace bowling {

/// Somebody's place, face, name and score.
class PanelPopupChallengeRankingSlot final : public SceneComponent {
public:
    void Play(const CRankingUserData& info, bool bScoreRank) {
        const bool isMine   = info.UserPID == AccountManager::Instance()->PID;
        // The default goes in first, because a Facebook picture comes later through OnPicture, or
        // not at all.
        texPicture->texture = AccountInfoManager::Instance()->DefaultProfileTexture;
        if (isMine)
            texPicture->texture = *AccountManager::Instance()->ProfileTexture;
        else if (!info.FacebookUID.empty())
            FacebookManager::Instance()->GetUserProfileTexture(info.FacebookUID,
                                                               Bind<&PanelPopupChallengeRankingSlot::OnPicture>(this));
        texFlag->texture = AccountInfoManager::LoadFlagTexture(info.CountryCode);
        if (goMine) goMine->SetActive(isMine);

        constexpr const char* Medals[] = {"MedalGold", "MedalSilver", "MedalBronze"};
        // Place 2 takes Medals[1], the silver one; place 4 has no medal and shows its figure, and
        // a place below 1 shows a dash.
        const bool            hasMedal = info.Ranking >= 1 && info.Ranking <= 3;
        SpriteMedal->SetActive(hasMedal);
        labelRankNumber->SetActive(!hasMedal);
        if (hasMedal) SpriteMedal->SetSprite(Medals[info.Ranking - 1]);
        labelRankNumber->SetText(info.Ranking < 1 ? "-" : std::to_string(info.Ranking));

        labelName->SetText(UIUtility::SetLabelTextPossible(labelName, info.Nick, info.UserUID.text));
        labelLevel->SetText(std::to_string(info.Level));
        // A default DateTime stands for no clear time and leaves the label empty.
        labelClearTime->SetText(
            info.ClearTime == DateTime() ? "" : Localisation::Get("ChallengeRanking_ClearTime", info.ClearTime.ToLocal()));
        // The same Score field is a plain number in the best score list and a stage in the other;
        // below 1 neither is written.
        labelStage->SetText(info.Score < 1 ? ""
                            : bScoreRank   ? Localisation::Get("Number", info.Score)
                                           : Localisation::Get("PanelPopupChallengeRankingSlot_StageClear", info.Score));
    }

private:
    void OnPicture(bool isThere, std::shared_ptr<Texture> picture) {
        // Without a picture the default set by Play stays.
        if (isThere) texPicture->texture = std::move(picture);
    }

    Ref<Picture> texPicture, texFlag;
    Ref<Sprite>  SpriteMedal;
    Ref<Label>   labelRankNumber, labelName, labelLevel, labelClearTime, labelStage;
    Ref<Object>  goMine;
    FIELDS(texPicture, texFlag, SpriteMedal, labelRankNumber, labelName, labelLevel, labelClearTime, labelStage, OPTIONAL(goMine))
};
COMPONENT(PanelPopupChallengeRankingSlot, Component)
COMPONENT(PanelPopupChallengeRanking, Component)

void PanelPopupChallengeRanking::Play(ESCORE_TYPE scoreType) {
    m_btScoreType = scoreType;
    ObjOrgRankSlot->SetActive(false);
    ObjOrgRewardSlot->SetActive(false);
    // A second Play, as for the other list, must end the first routine, or both would fill the
    // same rows.
    Stop(m_update);
    m_update = Run(UpdateRank());
}

/// Anew when the week ends before the player's eyes.
Routine PanelPopupChallengeRanking::UpdateRank() {
    RankManager& ranks = *RankManager::Instance();
    for (;;) {
        // Taken before the request, so that a season that changes during the loading ends the last
        // wait at once and the list is loaded again.
        const int season = ranks.SeasonNumber(RankingType::Single);
        ClearSlots();
        SetRewardSlots();
        // Place 0 blanks the player's row until the ranking is there, so an old place is not shown
        // meanwhile.
        SetMyRank(0, 0, {});
        m_ObjLoading->SetActive(true);
        ranks.RequestRankingList(RankingType::Single, 1, RankManager::MaxChallengeSlotPageCount);
        // Waits for both lists, although ShowRanks draws just the one that Play chose.
        co_await Until([&ranks] {
            return ranks.IsRankingListUpdateComplete(RankingType::Single, static_cast<uint8_t>(ESCORE_TYPE::BestScore)) &&
                   ranks.IsRankingListUpdateComplete(RankingType::Single, static_cast<uint8_t>(ESCORE_TYPE::ClearStage));
        });
        m_ObjLoading->SetActive(false);
        ShowRanks();
        co_await Until([&ranks, season] { return ranks.SeasonNumber(RankingType::Single) != season; });
    }
}

void PanelPopupChallengeRanking::ShowRanks() {
    const RankManager& ranks = *RankManager::Instance();
    // Without an entry of the player's own, the blank row from UpdateRank stays, unless
    // SetRankSlots finds the player in the list.
    if (const auto mine = ranks.MyInfo(RankingType::Single, ScoreType())) SetMyRank(mine->Ranking, mine->Score, mine->ClearTime);
    SetRankSlots();
}

void PanelPopupChallengeRanking::ClearSlots() {
    // The objects go before the references to them; clearing the vector alone would drop the only
    // record of which rows to destroy.
    for (const Ref<Object>& slot : m_listSlot) slot->Destroy();
    m_listSlot.clear();
}

/// In their table the two lists have each other's number.
std::span<const RankingRewardInfo> PanelPopupChallengeRanking::Rewards() const {
    // The best score list reads reward set 2, the cleared stage list set 1; this is the set's
    // number, not the value of ESCORE_TYPE.
    const int   set  = m_btScoreType == ESCORE_TYPE::BestScore ? 2 : 1;
    const auto* rows = RankManager::Instance()->GetRankReward(RankingType::Single, set);
    // The span only views the rows of RankManager and owns nothing; a missing table becomes an
    // empty span, so callers need no null check.
    return rows ? std::span(*rows) : std::span<const RankingRewardInfo>();
}

void PanelPopupChallengeRanking::SetRewardSlots() {
    for (const RankingRewardInfo& info : Rewards()) {
        // Copies the object that holds the template, under the grid; the copy is switched on
        // because Play switched the template off.
        Object* const slot = m_listSlot.emplace_back(ObjOrgRewardSlot->Owner()->Copy(uiOrgRewardSloGrid));
        slot->SetActive(true);
        slot->Get<PanelPopupChallengeRankingRewardSlot>()->Play(info);
    }
}

void PanelPopupChallengeRanking::SetRankSlots() {
    const auto* rows = RankManager::Instance()->GetRankingList(RankingType::Single, ScoreType());
    for (const CRankingUserData& info : rows ? std::span(*rows) : std::span<const CRankingUserData>()) {
        Object* const slot = m_listSlot.emplace_back(ObjOrgRankSlot->Owner()->Copy(uiOrgRankSloGrid));
        slot->SetActive(true);
        slot->Get<PanelPopupChallengeRankingSlot>()->Play(info, m_btScoreType == ESCORE_TYPE::BestScore);
        // The row in the list has the last word: it is applied after MyInfo and overwrites the
        // place, score and time from there.
        if (info.UserPID == AccountManager::Instance()->PID) SetMyRank(info.Ranking, info.Score, info.ClearTime);
    }
    // Comes after the rows are added, so the list starts from its top with the new content.
    list->ResetPosition();
}

void PanelPopupChallengeRanking::SetMyRank(int nRanking, int64_t nScore, DateTime ClearTime) {
    const AccountManager& account = *AccountManager::Instance();
    // Builds a ranking record from the account, so the player's own row is drawn by the same Play
    // as the rows of the list. No FacebookUID is needed, as the PID matches and the account's
    // picture is used.
    m_WeeklyRankMySlot->Play({.UserPID     = account.PID,
                              .UserUID     = {CommonDefine::PIDToUID(account.PID)},
                              .CountryCode = account.CountryCode,
                              .Nick        = account.Name,
                              .Ranking     = nRanking,
                              .Score       = nScore,
                              .Level       = static_cast<int16_t>(account.Level),
                              .ClearTime   = ClearTime},
                             m_btScoreType == ESCORE_TYPE::BestScore);
    // The blank call with place 0 reports nothing.
    if (nRanking > 0)
        GameZephyn::Instance()->EventRanking(nRanking, m_btScoreType == ESCORE_TYPE::BestScore ? "SingleScore" : "SingleClear");
    goNoRank->SetActive(nRanking < 1);
    const auto rewards = Rewards();
    // Takes the first reward row whose minimum and maximum admit the place; if none does, the
    // reward of the player is hidden.
    const auto mine    = std::ranges::find_if(rewards, [nRanking](const RankingRewardInfo& info) {
        return UIUtility::IsConditionValueOk(nRanking, info.conditionValueMin, info.conditionValueMax);
    });
    myReward->SetActive(mine != rewards.end());
    if (mine != rewards.end()) myReward->Play(*mine);
}

}  // namespace bowling
