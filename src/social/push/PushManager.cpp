/*
 * Schedules local notices when the game is paused or closed and cancels them when it comes back.
 * Schedule first clears what is pending, then adds what WhatGetsReady finds in the account's
 * timers and the fixed series from Absences. Pausing and quitting do this only while
 * m_bEnableLocalPush is set, which a logout clears, and nothing is added if notices are switched
 * off in the options.
 */
#include "social/push/PushManager.h"

#include "core/CheckAge.h"
#include "core/OptionManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/math/Random.h"
#include "engine/services/Notices.h"
#include "engine/templates/Scenes.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "net/game/OVNetwork.h"
#include "rewards/center/RewardCenterManager.h"
#include "services/ABTestManager.h"

namespace bowling {

COMPONENT(PushManager, Component)

using PushInfo = PushManager::PushInfo;

static const AccountSwitch::AtLogout logout([] { PushManager::OnOffEnableLocalPush(false); });

void PushManager::Wake() {
    Register(this);
    Scenes::Keep(*Owner());
    // Notices left from an earlier run are removed as soon as the game is started again.
    CancelAll();
}

void PushManager::OnAppPaused(bool paused) {
    if (m_bEnableLocalPush) paused ? Schedule() : CancelAll();
}
/// Whoever quits after a pause has his reminders already; they are made anew, not twice.
void PushManager::OnAppQuit() {
    if (m_bEnableLocalPush) Schedule();
}

void PushManager::CancelAll() {
    Service<Notices>().CancelAll();
    // Numbering can start again at 0, since the notices that had these numbers are cancelled.
    m_PushID = 0;
}

/// The lobby leads to the free spin only whoever may gamble.
static bool CanSpin() { return !AccountManager::Instance()->IsDeliberate && CheckAge::IsAdultUser(); }

// For stamina the notice waits until all of it is back: with 3 missing, 240 seconds to the next
// and 10 minutes for each, that is 240 + 2 * 10 * 60 = 1440 seconds.
static std::vector<PushInfo> WhatGetsReady() {
    const AccountManager&  account = *AccountManager::Instance();
    const ShardConfigInfo& config  = *ShardConfigInfo::Instance();
    std::vector<PushInfo>  ready;
    const auto             add = [&](double time, const char* message) {
        // A timer that has run out gives no notice.
        if (time > 0) ready.push_back({static_cast<float>(time), message});
    };
    if (config.IsColletingOn())
        add(account.RemainCollectTime(), Random::Range(0, 2) == 0 ? "LocalPush_Collect_0" : "LocalPush_Collect_1");
    // They are for the challenges, of which there may be none left this week.
    if (const int missing = config.MaxStamina() - account.Stamina;
        missing > 0 && !WeeklyChallengeInfo::Instance()->CheckClearLastStage())
        add(account.RemainStaminaChargeTime() + static_cast<float>((missing - 1) * config.StaminaRecoveryTime() * 60),
            "LocalPush_RemainStamina");
    // RemainFreeSlotMachineTime is a moment and not a span, so the server's time is taken from it.
    if (CanSpin())
        add((account.RemainFreeSlotMachineTime - OVNetwork::Instance()->ServerTime()).TotalSeconds(),
            ABTestManager::Instance()->GetSlotToSpin() ? "LocalPush_FreeSpin" : "LocalPush_FreeSlotMachine");
    if (RewardCenterManager::Instance()->ContinuouslyRewardOn)
        add(account.RemainContinueRewardTime(), "ProgressiveVideoAdResetPush");
    // Sorted so that the numbers given out in Add follow the order in which these notices fall
    // due.
    std::ranges::stable_sort(ready, {}, &PushInfo::remainTime);
    return ready;
}

/// Koreans get none of these.
static std::vector<PushInfo> Absences() {
    constexpr float Hour = 3600;
    if (Localisation::Language() == "Korean") return {};
    return {{24 * Hour, "DailyFreeSlot24h"},   {48 * Hour, "DailyFreeSlot48h"},   {72 * Hour, "DailyFreeSlot72h"},
            {96 * Hour, "DailyFreeSlot96h"},   {120 * Hour, "DailyFreeSlot120h"}, {144 * Hour, "DailyFreeSlot144h"},
            {165 * Hour, "DailyFreeSlot165h"}, {336 * Hour, "DailyFreeSlot14d"},  {504 * Hour, "DailyFreeSlot21d"}};
}

void PushManager::Schedule() {
    CancelAll();
    if (!OptionManager::Instance()->IsPushOn()) return;
    Add(WhatGetsReady());
    Add(Absences());
}

// m_PushID runs on over both calls from Schedule: if three timers take 0 to 2, the nine absences
// get 3 to 11.
void PushManager::Add(const std::vector<PushInfo>& reminders) {
    for (const PushInfo& one : reminders)
        Service<Notices>().Add(
            {static_cast<int>(one.remainTime), LocalMgr::Get("GameTitle"), LocalMgr::Get(one.message), m_PushID++});
}

}  // namespace bowling
