// What scripts can say about stages:
//
//     offline                   the account and the stage of the game without a network
//     stage 3                   by its number in the table
//     obstacles 7               a frame with that preset
//     trickshot 4               a lane layout
//     questionbox 2             a box with that content
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "engine/workshop/Script.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/select/PanelStageTop.h"
#include "modes/stages/StageManager.h"
#include "simulation/lane/BowlingRail.h"
#include "startup/title/TitleTables.h"
#include "ui/PrefabManager.h"

namespace bowling {

namespace {

using Line = std::vector<std::string>;
using CommonDefine::GameMode;

// Shared end of the stage and offline commands. An empty answer means success, any other text is
// the complaint. The banner is optional and gets the number before it is known whether the stage
// exists.
std::string Select(int stage) {
    if (const auto banner = Prefabs().panelStageTop()) banner->SetStageId(stage);
    return StageManager::Instance()->SetStageIndex(stage) ? "" : "there is no such stage";
}

// Plays a game of one frame, so that a single row of the tables can be looked at. Tables and mode
// come first, then the rail, then the frame that needs them.
std::string ShowFrame(const Line& words, GameMode mode) {
    LoadTitleTables();
    GameManager::Instance()->ChangeGameMode(mode);
    HurdleManager& hurdles = *HurdleManager::Instance();
    hurdles.SetBowlingRail(Prefabs().bowlingRail());
    // Frame 1 gets the number from the script. A missing word makes at() throw, and one that is no
    // number makes stoi throw.
    hurdles.StartGame({{uint8_t{1}, std::stoi(words.at(1))}});
    mode == GameMode::TrickShot ? hurdles.PlayFrameTrickShot(1, true) : hurdles.PlayFrame(1, false);
    // Either kind of row counts as found, so one check serves both modes.
    return hurdles.GetHurdleInfo(1) || hurdles.GetTrickShotInfo(1) ? "" : "the tables do not have it";
}

const ScriptCommand offline("offline", [](const Line&) {
    // Unlike the other commands, this one does not load the title tables itself.
    AccountManager::Instance()->LoadOffline();
    GameManager::Instance()->ChangeGameMode(GameMode::OffLineGame);
    return Select(CommonDefine::cstDefaultStage);
});
// The comma makes sure the tables are loaded before the stage is looked up in them.
const ScriptCommand stage("stage", [](const Line& words) { return LoadTitleTables(), Select(std::stoi(words.at(1))); });
const ScriptCommand obstacles("obstacles", [](const Line& words) { return ShowFrame(words, GameMode::OneOnOne); });
const ScriptCommand trickshot("trickshot", [](const Line& words) { return ShowFrame(words, GameMode::TrickShot); });
const ScriptCommand questionbox("questionbox", [](const Line& words) {
    LoadTitleTables();
    // Lifts an empty account to one chip and leaves a larger sum as it is.
    AccountManager::Instance()->Chip = std::max<int64_t>(AccountManager::Instance()->Chip, 1);
    QuestionBoxManager::Instance()->StartGame({{uint8_t{1}, std::stoi(words.at(1))}});
    QuestionBoxManager::Instance()->PlayFrame(1, true);
    return std::string(QuestionBoxManager::Instance()->GetQuestionBoxInfo(1) ? "" : "the table does not have it");
});

}  // namespace

}  // namespace bowling
