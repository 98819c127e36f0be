#include "services/RewardFilm.h"

#include "core/define/Rewards.h"
#include "data/UnityAds.h"
#include "net/game/OVNetwork.h"
#include "services/GDPRManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

/// At the advert service.
static const char* PlacementOf(Film film) {
    switch (film) {
        case Film::JackpotKing: return "Jackpot_King";
        case Film::BowlingRush: return "Bowling_Rush";
        default: return "Free_Chips_Reward_Center";
    }
}

void RewardFilm::Show(Film newFilm, const std::string& newPlace, const Action<FilmEnd>& newEnded) {
    if (std::exchange(isOpen, true)) return;
    film = newFilm, place = newPlace, ended = newEnded;
    GDPRManager::Instance()->ClickGetAd(Bind<&RewardFilm::OnConsent>(this), "video_ad", false);
}

void RewardFilm::OnConsent(bool isAllowed) {
    constexpr float LongestWait = 10;  // for a film
    if (!isAllowed) return End(FilmEnd::NoFilm);
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    UnityAdsManager::Instance()->eventBrandEngageResult += Bind<&RewardFilm::OnShown>(this);
    UnityAdsManager::Instance()->RequestRewardVideo(PlacementOf(film), Bind<&RewardFilm::OnFailed>(this));
}

void RewardFilm::OnFailed(bool) { End(FilmEnd::NoFilm); }
void RewardFilm::OnShown(const std::string&, bool isSkipped) { End(isSkipped ? FilmEnd::Skipped : FilmEnd::Watched); }

void RewardFilm::End(FilmEnd end) {
    UnityAdsManager::Instance()->eventBrandEngageResult -= Bind<&RewardFilm::OnShown>(this);
    isOpen = false;
    if (end == FilmEnd::Watched) AskReward();
    std::exchange(ended, {})(end);
}

void RewardFilm::AskReward() const {
    using CommonDefine::PeriodicRewardType, CommonDefine::RewardType;
    OVNetwork& server = *OVNetwork::Instance();
    switch (film) {
        case Film::Chips: return server.NotifyADReward(static_cast<int>(RewardType::Advertisement), place);
        case Film::Gems: return server.NotifyADReward(static_cast<int>(RewardType::Advertisement_Diamond), place);
        case Film::Step: return server.PeriodicRewardReq(PeriodicRewardType::ePeriodicRewardType_Progressive, place, {});
        case Film::SizeUp: return server.PeriodicRewardReq(PeriodicRewardType::VideoAD_Offer1, place, {});
        case Film::NoGutter: return server.PeriodicRewardReq(PeriodicRewardType::VideoAD_Offer2, place, {});
        case Film::JackpotKing:
        case Film::BowlingRush: return;
    }
}

}  // namespace bowling
