// What scripts can say about a match:
//
//     item SizeUp      waits until the player has the ball, then uses one of his big balls, or buys it; NoGutter likewise
//     turn             waits until he has the ball
//     throw -20        the same; then a swipe that drifts by so many pixels, and everything until the throw is counted. With
//                      `cable 2` behind it the connection breaks while the ball rolls, for two real seconds
//     match 3          looks for a rival on that stage, until the game begins
//     duel 3           the same, against the rival of the last game that was played out
//     invite 3 000010001 1005
//                      challenges that player, who is that person of the social network, and does not wait for him
//     agree clock      two players say it in the same quick-fire game: their clocks must agree to 0.2 real seconds.
//                      `agree score` compares the totals of the last game, `agree boards` prints both score boards and
//                      compares every throw
//     meet lobby       waits until the other player says it, too; the word is free
//     playout -20      such throws until the game ends; with `until X` behind it, until X is shown between two of them
//     lobby            goes back there, or to the friends, through a result and whatever is offered on the way; `lobby only`
//                      closes also what is open there
//     rewind           takes back the last frame of a game alone, for its price
//     map              goes back to the map of the weekly challenge, through a result and whatever is offered on the way
//     climb -20        on that map: plays the challenge on which he stands, and is back there
//     cup 102 2        joins that cup, in its second round; without one in the first. Ends when the bracket is there
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/time/Pace.h"
#include "engine/widgets/Screen.h"
#include "engine/workshop/Script.h"
#include "modes/challenge/PanelSingleMap.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/select/PanelTournamentStageSelect.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "net/session/Cable.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "simulation/throw/BowlingBallController.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

#include <unistd.h>
#include <chrono>
#include <filesystem>

namespace bowling {

namespace {

constexpr float LongestThrow = 60, LongestWait = 1000;  // the other player may be cut off, on a busy machine too

PlayWithFriendManager::OpponentInfo lastRival;  // of the last game that was played out: its roster is soon gone

bool IsPlaying() { return PhaseManager::Instance()->IsInGamePhase(true, true, false); }

/// On the screen, so many design pixels from its middle.
Vec2 At(float x, float y) { return Input::ScreenSize() / 2 + Vec2(x, y) * (Input::ScreenSize().y / 960); }
Vec2 BallPlace() { return At(0, -300); }

/// Has the game begun, and the player the ball, with no screen between him and the lane, and no sheet on the ball?
bool CanThrow() {
    const auto arm = Prefabs().bowlingBallController();
    return BowlingGameSystem::Instance()->IsPlaying() && arm && arm->CurrentState() == BowlingBallController::State::Ready &&
           !UIPopupPanelManager::IsActiveInputDefence() && !Screen::Hit(BallPlace()).widget;
}

std::string AwaitTurn() {
    return RunUntil([] { return CanThrow() || !IsPlaying(); }, LongestWait) ? "" : "the player does not get the ball";
}

std::string Throw(float drift, float cableOut = 0) {
    if (std::string wrong = AwaitTurn(); !wrong.empty() || !IsPlaying()) return wrong;
    const BowlingGameSystem& game   = *BowlingGameSystem::Instance();
    const auto               thrown = [&] { return std::pair(game.TotalEndRoundCount(), game.ExtraRoundCount); };
    const auto               before = thrown();
    const auto               ball   = Prefabs().bowlingBall();
    const auto               isGone = [&] { return ball->IsStart() || thrown() != before || !IsPlaying(); };
    for (int tries = 0; tries < 5; ++tries) {  // a sheet may come up under the finger
        if (std::string wrong = AwaitTurn(); !wrong.empty()) return wrong;
        RunFrames(1);
        Input::Swipe(BallPlace(), At(drift, 40), 0.16f);
        if (RunUntil(isGone, 2)) break;
    }
    if (cableOut > 0) {
        if (!RunUntil([&] { return ball->IsRoll(); }, 5)) return "the ball does not roll";
        PullCable(std::chrono::milliseconds(std::lround(cableOut * 1000)));
    }
    if (!RunUntil([&] { return thrown() != before || !IsPlaying(); }, LongestThrow)) return "the throw does not end";
    RunFor(0.1f);
    return {};
}

/// Sheets come up over the buttons now and then: he tries until it has cost him something.
std::string UseItem(const std::vector<std::string>& words) {
    const bool        isBall  = words.at(1) == NameOf(CommonDefine::InGameItem::SizeUp);
    const auto        item    = isBall ? CommonDefine::InGameItem::SizeUp : CommonDefine::InGameItem::NoGutter;
    const std::string button  = isBall ? "panelGameTopItemBtn0" : "panelGameTopItemBtn1";
    const auto        account = AccountManager::Instance();
    const int         count   = account->GetInGameItemCount(item);
    const int64_t     cash    = account->Cash;
    const auto        isUsed  = [&] { return account->GetInGameItemCount(item) < count || account->Cash < cash; };
    for (int tries = 0; tries < 20; ++tries) {
        const bool isOffered = FindObject(button + "/btnBuy");  // in a balloon that lies over the ball
        if (std::string wrong = isOffered ? "" : AwaitTurn(); !wrong.empty()) return wrong;
        Input::Tap(button + (isOffered ? "/btnBuy" : "/btnUse"));
        if (RunUntil(isUsed, 1)) return {};
    }
    return "the player cannot use " + words[1];
}

std::string PlayOut(float drift, const std::string& sight = "") {
    if (const BowlingPlayer* rival = BowlingPlayerManager::Instance()->GetPlayerInfo(false))
        lastRival = {rival->UID, rival->PID, rival->Name, rival->FacebookId, rival->CountryCode};
    const auto isSeen = [&] { return !sight.empty() && FindObject(sight); };
    while (IsPlaying()) {
        RunUntil([&] { return isSeen() || CanThrow() || !IsPlaying(); }, LongestWait);
        if (isSeen()) return {};
        if (std::string wrong = Throw(drift); !wrong.empty()) return wrong;
    }
    return sight.empty() ? "" : sight + " was not shown";
}

std::string FindMatch(const std::vector<std::string>& words) {
    const auto stage = StageInfoManager::Instance()->GetStageInfo(std::stoi(words.at(1)));
    if (!stage) return "there is no such stage";
    GameManager::Instance()->ChangeGameMode(MatchOn(stage->stageType, false));
    StageManager::Instance()->SetStageIndex(stage->id);
    PhaseManager::Instance()->ChangePhase(GameManager::Instance()->Rules().ready);
    return RunUntil(IsPlaying, 90) ? "" : "the match does not begin";
}

std::string Invite(const std::string& stageId, PlayWithFriendManager::OpponentInfo other) {
    const auto stage = StageInfoManager::Instance()->GetStageInfo(std::stoi(stageId));
    if (!stage) return "there is no such stage";
    PlayWithFriendManager::Instance()->ReadyFriendBattle(std::move(other), false);
    PlayWithFriendsUI::PlayBattle(*stage);
    return {};
}

std::string InviteById(const std::vector<std::string>& words) {
    constexpr int      Before = 9999;  // a game id is so much more than the player's number
    const std::string& id     = words.at(2);
    return Invite(words.at(1), {id, std::stoi(id) - Before, id, words.size() > 3 ? words[3] : "", ""});
}

std::string Duel(const std::vector<std::string>& words) {
    if (lastRival.uid.empty()) return "there is nobody to challenge";
    if (auto fault = Invite(words.at(1), lastRival); !fault.empty()) return fault;
    return RunUntil(IsPlaying, 90) ? "" : "the match does not begin";
}

/// The machine's time at which the quick-fire game ends, by this client's clock.
double EndOfGame() {
    const auto& stage  = StageManager::Instance()->CurrentStageInfo();
    const auto  passed = OVNetwork::Instance()->ServerTime() - BowlingGameSystem::Instance()->dtQuickfireStartTime;
    const auto  now    = std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
    return now * std::max(Pace(), 1) + (stage->timeLimit * 0.001 - passed.TotalSeconds());
}

/// Both totals, in the same order whoever asks.
std::string LastTotals() {
    const BowlingGameSystem& game    = *BowlingGameSystem::Instance();
    const bool               isFirst = AccountManager::Instance()->PID < lastRival.pid;
    const int                mine = game.LastMyScore(), rivals = game.LastRivalScore();
    return std::to_string(isFirst ? mine : rivals) + " to " + std::to_string(isFirst ? rivals : mine);
}

/// A line for each player, in the order of their numbers: the pins of every throw, and the total.
std::string LastBoards() {
    std::map<int, std::string> lines;
    for (const BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers()) {
        std::string& line = lines[player->PID] = "player " + std::to_string(player->PID) + ":";
        for (const auto& frame : player->ScoreBoard().FrameInfos()) {
            for (const auto& round : frame.RoundInfos) line += " " + std::to_string(round.pinFallCount);
            line += " |";
        }
        line += " " + std::to_string(player->ScoreBoard().TotalScore()) + "\n";
    }
    std::string all;
    for (const auto& [pid, line] : lines) all += line;
    return all;
}

/// A note for the other player, who runs as another process. Whoever comes first writes it, the other one takes it away.
std::string Note(const std::string& name) { return Files::SharedFolder() + "/note-" + name; }

std::string Agree(const std::vector<std::string>& words) {
    const double      tolerance = 0.2 * std::max(Pace(), 1);  // real seconds, for a machine that is busy
    const std::string what = words.at(1), note = Note(what), own = note + "." + std::to_string(getpid());
    const std::string mine = what == "clock" ? std::to_string(EndOfGame()) : what == "boards" ? LastBoards() : LastTotals();
    if (what == "boards") std::fputs(mine.c_str(), stdout);
    Files::WriteAtomic(own, mine);
    const bool isFirst = link(own.c_str(), note.c_str()) == 0;  // one of two, however close they come
    std::remove(own.c_str());
    if (isFirst) return {};
    const std::string others = Files::Read(note).value_or("");
    std::remove(note.c_str());
    const bool agrees = what == "clock" ? std::abs(std::atof(others.c_str()) - std::stod(mine)) <= tolerance : others == mine;
    return agrees ? "" : "the other player's " + what + " differs: " + others + ", not " + mine;
}

/// However long the other one takes: that is no time of the game's.
std::string Meet(const std::vector<std::string>& words) {
    const std::string note = Note(words.at(1));
    if (!std::filesystem::create_directory(note)) return std::filesystem::remove(note) ? "" : "cannot remove " + note;
    for (const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2); std::filesystem::exists(note); RunFrames(1))
        if (std::chrono::steady_clock::now() > end || IsQuitting()) return "the other player does not come";
    return {};
}

std::string JoinCup(const std::vector<std::string>& words) {
    using CommonDefine::Phase;
    const auto stage = TournamentStageInfoManager::Instance()->GetStageInfo(std::stoi(words.at(1)));
    GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::Tournament);
    PhaseMainmenu::SetState(PhaseMainmenu::State::TournamentStageSelect);
    const auto cards = Prefabs().panelTournamentStageSelect();
    if (!RunUntil([&] { return cards->IsStopAnimation(); }, LongestThrow)) return "the cups are not shown";
    cards->OnStageSelect(words.size() > 2 ? std::stoi(words[2]) : 1, stage);
    return RunUntil([] { return PhaseManager::Instance()->CurrentPhase() == Phase::TournamentReady; }, LongestThrow) ? ""
                                                                                                                     : "no place";
}

std::string ComeToLobby(const std::vector<std::string>& words) {
    constexpr int Patience     = 5;  // the way may lead over the choice of halls, and the lobby needs a moment to come up
    constexpr int Calm         = 3;  // looks: one thing may come up after another
    const bool    mayBeCovered = words.size() < 2;
    for (int tries = 0, waits = 0, calm = 0; tries < 60; ++tries) {
        RunFor(0.7f);
        const bool isInLobby = PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::Mainmenu &&
                               (mayBeCovered || UIPopupPanelManager::CurrentLevel() == 0);
        calm = isInLobby && (FindObject("PanelMainMenu") || PlayWithFriendsUI::IsOpen()) ? calm + 1 : 0;
        if (calm == (mayBeCovered ? 1 : Calm)) return {};
        if (!isInLobby || (calm == 0 && ++waits % Patience == 0)) Input::PressBack();
    }
    return "there is no way to the lobby";
}

bool ComeToMap() {
    const auto map = Prefabs().panelSingleMain();
    for (int tries = 0; tries < 40; ++tries) {
        RunFor(0.7f);
        if (map->IsFocus() && map->IsStopAnimation()) return true;
        const bool isResult = PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::SingleGameResult;
        if (isResult || (map->_activeSelf() && !map->IsFocus())) Input::PressBack();
    }
    return false;
}

std::string Climb(float drift) {
    const std::string node = "m_arrStage" + std::to_string(WeeklyChallengeInfo::Instance()->DicWeeklyChallengeState().size());
    if (!ComeToMap() || !Input::Tap(node) || !RunUntil(IsPlaying, 60)) return node + " does not lead into a game";
    if (std::string wrong = PlayOut(drift); !wrong.empty()) return wrong;
    if (!RunUntil([] { return FindObject("PanelPopupSingleStageSuccess") != nullptr; }, 30)) return "it is not cleared";
    return ComeToMap() ? "" : "the map does not come back";
}

std::string Rewind(const std::vector<std::string>&) {
    const BowlingGameSystem& game = *BowlingGameSystem::Instance();
    if (!RunUntil(CanThrow, LongestThrow)) return "the player does not get the ball";
    const int before = game.RewindCount();
    OVNetwork::Instance()->RollBackFrameReq(false);
    return RunUntil([&] { return game.RewindCount() > before; }, 30) ? "" : "the server does not allow it";
}

/// The number at that place, or 0.
float NumberAt(const std::vector<std::string>& words, size_t place) {
    float number = 0;
    if (place < words.size()) ReadValue(words[place], number);
    return number;
}

const ScriptCommand commands[] = {
    {"match", FindMatch},
    {"agree", Agree},
    {"meet", Meet},
    {"duel", Duel},
    {"invite", InviteById},
    {"cup", JoinCup},
    {"map", [](const std::vector<std::string>&) { return std::string(ComeToMap() ? "" : "there is no way to the map"); }},
    {"climb", [](const std::vector<std::string>& words) { return Climb(NumberAt(words, 1)); }},
    {"lobby", ComeToLobby},
    {"rewind", Rewind},
    {"item", UseItem},
    {"turn", [](const std::vector<std::string>&) { return AwaitTurn(); }},
    {"throw", [](const std::vector<std::string>& words) { return Throw(NumberAt(words, 1), NumberAt(words, 3)); }},
    {"playout",
     [](const std::vector<std::string>& words) { return PlayOut(NumberAt(words, 1), words.size() > 2 ? words.at(3) : ""); }},
};

}  // namespace
}  // namespace bowling
