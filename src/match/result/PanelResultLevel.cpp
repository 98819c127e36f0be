/*
 * Shows what a match has added to the player's experience. Play works back from the account, which
 * already holds the gain, to the level and gauge before it, and hands both ends to Fill. Fill is a
 * coroutine that rests for a moment and then moves the gauge over several frames.
 */
#include "match/result/PanelResultLevel.h"

#include "core/AudioManager.h"
#include "core/TimeHelper.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/ChangedAccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"

namespace bowling {

COMPONENT(PanelResultLevel, Component)

void PanelResultLevel::Play() {
    const AccountManager&        account = *AccountManager::Instance();
    const ChangedAccountManager& changed = *ChangedAccountManager::Instance();
    // With the account at level 8 and a change of 1, the panel shows 7 and 8.
    const int                    level   = account.Level - changed.ChangeLevel();
    const auto                   full    = static_cast<float>(AccountInfoManager::Instance()->GetLevelMaxExp(level));
    // After a level-up the old level's bar ends full. Otherwise, with full at 200, Exp at 150 and
    // a gain of 50, it runs from 0.5 to 0.75.
    const float                  reached = changed.ChangeLevel() > 0 ? full : static_cast<float>(account.Exp);

    SetActive(!AccountInfoManager::Instance()->IsHighest(level));  // behind it there is nothing to gather for
    if (!_activeSelf()) return;
    labelAddExp->SetText(Localisation::Get("Result_AddExp", changed.ChangeExp()));
    labelLevel->SetText(std::to_string(level));
    labelNextLevel->SetText(std::to_string(level + 1));
    Run(Fill((reached - static_cast<float>(changed.ChangeExp())) / full, reached / full));
}

Routine PanelResultLevel::Fill(float from, float to) {
    constexpr float RestTime = 0.5f, FillTime = 0.65f;
    // A gain beyond the old bar makes from negative: full 100 and gain 130 give -0.3. Lerp keeps
    // that raw value, so the gauge stays empty until it has passed 0.
    spriteExpGauge->SetValue(Clamp01(from));
    co_await Seconds(RestTime);
    AudioManager::Instance()->PlayAudioClip(gaugeUpAudioClip, AudioType::Effect);
    const float start = TimeHelper::time();
    // The share is clamped before it is drawn, so the last pass lands exactly on the target,
    // however long a frame was.
    for (float share = 0; share < 1; co_await NextFrame()) {
        share = Clamp01((TimeHelper::time() - start) / FillTime);
        spriteExpGauge->SetValue(Clamp01(Lerp(from, to, share)));
    }
}

}  // namespace bowling
