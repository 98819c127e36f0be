/*
 * Gives each button in the list the same post: a description with stage, score and streak, and a
 * link name of the same kind.
 */
#include "match/result/ShareWin.h"

#include "core/UILocalizationManager.h"
#include "data/AccountStatisticsManager.h"
#include "simulation/BowlingGameSystem.h"

namespace bowling {

void ShareWin(const std::string& stage, std::initializer_list<Ref<ShareButton>> buttons) {
    const int         streak = AccountStatisticsManager::Instance()->CurrentWinStreak;
    // A streak of 1 still counts as a normal win; from 2 on the streak wording is used.
    const std::string kind   = streak > 1 ? "GameResultWinningStreak" : "GameResultNormal";
    for (const Ref<ShareButton>& button : buttons)
        button->Show(LocalMgr::Get("SNSFeed_Description_" + kind, stage, BowlingGameSystem::Instance()->LastMyScore(), streak),
                     "SNSFeed_LinkName_" + kind);
}

}  // namespace bowling
