#include "services/RewardFilm.h"

#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "core/define/Rewards.h"
#include "data/AccountSwitch.h"
#include "data/UnityAds.h"
#include "net/game/OVNetwork.h"
#include "services/GDPRManager.h"
#include "services/GameZephyn.h"
#include "services/PanelPopupTargetedAd.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

// In seconds: the input is blocked no longer, whatever fails to come.
constexpr float LongestWait = 10, LongestAnswer = 7;

/// At the advert service.
static const char* PlacementOf(Film film) {
    switch (film) {
        case Film::SizeUp: return "Free_Size_Up_Reward_Center";
        case Film::NoGutter: return "Free_No_Gutter_Reward_Center";
        case Film::JackpotKing: return "Free_Jackpot_King_Play";
        case Film::BowlingRush: return "Free_Bowling_Rush_Play";
        default: return "Free_Chips_Reward_Center";
    }
}
static bool IsForGame(Film film) { return film == Film::JackpotKing || film == Film::BowlingRush; }

/// The question for consent may vanish with its phase, and then nobody ever answers it.
bool RewardFilm::IsFree() const {
    if (state != State::Asking) return state == State::Free;
    const Ref<PanelPopupTargetedAd> question = Prefabs().panelTargetedAds();
    return !question->_activeSelf() && !UIPopupPanelManager::IsQueued(question);
}

void RewardFilm::Show(Film newFilm, const std::string& newPlace, const Action<FilmEnd>& newEnded) {
    if (!IsFree()) return;
    state = State::Asking;
    film = newFilm, place = newPlace, ended = newEnded;
    phase = PhaseManager::Instance()->CurrentPhase();
    GDPRManager::Instance()->ClickGetAd(Bind<&RewardFilm::OnConsent>(this), "video_ad", false);
}

void RewardFilm::OnConsent(bool isAllowed) {
    if (state != State::Asking) return;
    if (!isAllowed) return End(FilmEnd::NoFilm);  // he has been told why
    state = State::Running;
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    UnityAdsManager& films       = *UnityAdsManager::Instance();
    films.eventBrandEngageResult = Bind<&RewardFilm::OnShown>(this);
    films.RequestRewardVideo(PlacementOf(film), Bind<&RewardFilm::OnFailed>(this));
}

void RewardFilm::OnShown(const std::string&, bool isSkipped) {
    if (state == State::Running) End(isSkipped ? FilmEnd::Skipped : FilmEnd::Watched);
}

/// Nobody wants to read in a match that there was no film in the lobby. The bowling rush has another way to be paid.
void RewardFilm::OnFailed(bool) {
    if (state != State::Running) return;
    if (film != Film::BowlingRush && phase == PhaseManager::Instance()->CurrentPhase())
        PopupUI::OpenNotice(LocalMgr::Get("FyberManager_Title"), LocalMgr::Get("Film_None"));
    End(FilmEnd::NoFilm);
}

void RewardFilm::End(FilmEnd end) {
    state = State::Free;
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    // If the line was lost meanwhile, nobody can pay; a notice below the film tells him already.
    if (end == FilmEnd::Watched && !OVNetwork::Instance()->IsLogin()) end = FilmEnd::Skipped;
    if (end == FilmEnd::Watched) AskReward();
    std::exchange(ended, {})(end);
}

void RewardFilm::AskReward() const {
    using CommonDefine::PeriodicRewardType, CommonDefine::RewardType;
    OVNetwork& server = *OVNetwork::Instance();
    if (!IsForGame(film)) UIPopupPanelManager::Instance()->OpenTouchDefence(LongestAnswer);  // the answer lifts it
    const auto report = [](const char* game) { GameZephyn::Instance()->EventVideoAds(game, 1, "replay", "", "get_reward"); };
    switch (film) {
        case Film::Chips: return server.NotifyADReward(static_cast<int>(RewardType::Advertisement), place);
        case Film::Gems: return server.NotifyADReward(static_cast<int>(RewardType::Advertisement_Diamond), place);
        case Film::Step: return server.PeriodicRewardReq(PeriodicRewardType::ePeriodicRewardType_Progressive, place, {});
        case Film::SizeUp: return server.PeriodicRewardReq(PeriodicRewardType::VideoAD_Offer1, place, {});
        case Film::NoGutter: return server.PeriodicRewardReq(PeriodicRewardType::VideoAD_Offer2, place, {});
        case Film::JackpotKing: return report("jackpot-king");
        case Film::BowlingRush: return report("bowling_rush");
    }
}

void RewardFilm::Logout() {
    if (std::exchange(state, State::Free) == State::Free) return;
    ended = {};
    UnityAdsManager::Instance()->Close();
}
static const AccountSwitch::AtLogout logout([] { RewardFilm::Instance()->Logout(); });

}  // namespace bowling
