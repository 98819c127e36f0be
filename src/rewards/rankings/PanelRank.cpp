// What stands over the lobby's menu and its halls: the player's league, the equipment shop, and the entry of quick fire.
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/MainMenuBadgeManager.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "services/ABTestManager.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

using CommonDefine::GameMode;

/// The player's league, his place in it, and how long the season goes on. Hidden until the server has told.
class LeagueSign final : public SceneComponent {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&LeagueSign::Show>(this);
        Run(CountDown());
    }
    void OnDisabled() override { AccountManager::Changed -= Bind<&LeagueSign::Show>(this); }

    Routine CountDown() {
        for (;; co_await Seconds(20)) Show();
    }

    void Show() {
        constexpr auto     Any   = static_cast<RankManager::ScoreType>(ESCORE_TYPE::ClearStage);
        const RankManager& ranks = *RankManager::Instance();
        const auto         mine  = ranks.MyInfo(RankingType::League, Any);
        btnRankInfo->SetActive(mine != nullptr);
        if (labelNoRank) labelNoRank->SetActive(!mine);
        if (!mine) return;
        const auto league = ranks.GetMyLeagueInfo(mine->i32MainLeagueID);
        Switch(alertIcon, !GameManager::Instance()->IsSingleMode() && PopupUI::SeasonPopupCount() != 0);
        spriteMark->SetActive(league != nullptr);
        if (league) spriteMark->SetSprite("A_LeagueIcon" + league->strName);
        const bool isIn = !ranks.Unranked(RankingType::League, Any);
        labelRank->SetActive(isIn);
        labelRank->SetText(CommonDefine::NumberToRankString(mine->Ranking));
        if (labelLeague) labelLeague->SetActive(!isIn);
        if (labelLeague && league) labelLeague->SetKey("PanelPopupLeagueRank_Label" + league->strName);

        labelTime->SetText(TimeLeft::Words(ranks.CurrentSeasonTimeLeft(RankingType::League)));
    }

    void OnRankInfo() {
        constexpr int League = 1, Tournament = 5;  // pages of the ranking
        PopupUI::OpenTotalRanking(GameManager::Instance()->IsTournament() ? Tournament : League);
        Switch(alertIcon, false);
    }

    Ref<Object> btnRankInfo, alertIcon;  // the second for a season that has ended, until he has looked
    Ref<Sprite> spriteMark;
    Ref<Label>  labelRank, labelTime, labelLeague, labelNoRank;  // the last two until he has a place, or a league
    FIELDS(btnRankInfo, spriteMark, labelRank, labelTime, OPTIONAL(labelLeague), OPTIONAL(labelNoRank), OPTIONAL(alertIcon))
    OPERATIONS(OnRankInfo)
};
COMPONENT(LeagueSign, Component)

class PanelRank final : public UIPopupPanel {
    void OnIn(bool) override {
        btnQuickFire->SetActive(ABTestManager::Instance()->GetQuickFire());
        SetBadge();
    }

    void SetBadge() {
        const int badge = MainMenuBadgeManager::Instance()->Get(EMAIN_MENU_ID::QuickFire);
        labelQuickFireBadge->SetActive(badge != 0);
        labelQuickFireBadge->SetKey(badge == 1 ? "New" : "Hot");
    }

    void OnQuickFire() {
        const bool isWithFriend = GameManager::Instance()->IsWithFriendGame();
        GameManager::Instance()->ChangeGameMode(isWithFriend ? GameMode::QuickfireWithFriends : GameMode::Quickfire);
        PhaseMainmenu::SetState(PhaseMainmenu::State::StatgeSelect_QuickFire);
    }

    Ref<Object> btnQuickFire;
    Ref<Label>  labelQuickFireBadge;
    FIELDS(btnQuickFire, labelQuickFireBadge)
    OPERATIONS(OnQuickFire)
};
COMPONENT(PanelRank, UIPopupPanel)

class PanelRankStage final : public UIPopupPanel {
    void OnIn(bool) override {
        if (GameManager::Instance()->IsWithFriendGame()) Out();
    }
};
COMPONENT(PanelRankStage, UIPopupPanel)

}  // namespace bowling
