/*
 * Fills a popup with two tabs, the list of leagues and the rules. Each time the league tab is
 * chosen, SetLevel throws away the old rows and copies the template slot once for every league
 * RankManager knows. Each copy then fills itself through its Play, and the player's own league
 * gets another shape.
 */
#include "rewards/rankings/PanelPopupLeagueRankingInfo.h"

#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/PanelPopupChallengeRankingRewardSlot.h"

namespace bowling {

class PanelPopupLeagueRankingRewardSlot final : public SceneComponent {
public:
    void Play(const MyLeagueInfo& league, bool isMine) {
        spriteMark->SetSprite("A_LeagueIcon" + league.strName);
        labelName->SetKey("PanelPopupLeagueRank_Label" + league.strName);
        const auto& all = RankManager::Instance()->GetMyLeagueInfoz();
        // The last league in the map is open upwards, so its text takes only the lowest level; the
        // others show a range from nLvMin to nLvMax.
        labelLevel->SetText(league.nID == all.rbegin()->first
                                ? Localisation::Get("PanelPopupLeagueRankingInfo_LevFrom", league.nLvMin)
                                : Localisation::Get("PanelPopupLeagueRankingInfo_Lev", league.nLvMin, league.nLvMax));
        const auto* rewards = RankManager::Instance()->GetRankReward(RankingType::League, league.nID);
        reward->SetActive(rewards && !rewards->empty());
        // Only the first reward row is shown. The emptiness test must come first, because front()
        // on an empty vector is undefined.
        if (rewards && !rewards->empty()) reward->Play(rewards->front());
        Owner()->Get<Widget>()->shape = isMine ? "rowMine" : "row";
    }

private:
    Ref<Sprite>                               spriteMark;
    Ref<Label>                                labelName, labelLevel;
    Ref<PanelPopupChallengeRankingRewardSlot> reward;
    FIELDS(spriteMark, labelName, labelLevel, reward)
};
COMPONENT(PanelPopupLeagueRankingRewardSlot, Component)
COMPONENT(PanelPopupLeagueRankingInfo, UIPopupPanel)

void PanelPopupLeagueRankingInfo::SelectTap(bool bLeague) {
    checkboxLeague->SetOn(bLeague);
    checkboxRule->SetOn(!bLeague);
    goLeague->SetActive(bLeague);
    goRule->SetActive(!bLeague);
    if (bLeague) SetLevel();
}

void PanelPopupLeagueRankingInfo::SetLevel() {
    // Clearing the vector alone would drop the references but leave the old rows in the scene, so
    // they are destroyed first.
    for (const Ref<Object>& slot : m_listSlot) slot->Destroy();
    m_listSlot.clear();
    const auto mine     = RankManager::Instance()->MyInfo(RankingType::League, static_cast<uint8_t>(ESCORE_TYPE::ClearStage));
    Object*    original = originalSlot->Owner();
    // The template stays hidden and serves only for copying; that is why each copy is activated
    // below.
    original->SetActive(false);
    for (const auto& [id, league] : RankManager::Instance()->GetMyLeagueInfoz()) {
        Object* const slot = m_listSlot.emplace_back(original->Copy(original->Parent()));
        slot->SetActive(true);
        // With no league entry for the player the test is false for each row, and none is
        // highlighted.
        slot->Get<PanelPopupLeagueRankingRewardSlot>()->Play(*league, mine && mine->i32MainLeagueID == id);
    }
}

}  // namespace bowling
