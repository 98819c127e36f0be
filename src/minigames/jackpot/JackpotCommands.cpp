// What scripts can say about the jackpot:
//
//     jackpot                  to its lobby, from a result too, past whatever is offered on the way
//     jackpot 100 100 100 100  a game in which so many pins fall, without the lane: only the server hears of it
//     jackpot older            its older layout from now on, or `newer`
//     record 2                 he has played so many games this season, and the best one since `record 0` counts
//     pool                     looks at the pool; `pool 300`: since the last look it has grown by that, and by little more
//     prizes 1                 so many shares of a pool lie in his gift box
#include "core/PhaseManager.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/workshop/Script.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/jackpot/PanelJackpotKingOld.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "simulation/BowlingGameSystem.h"
#include "social/gifts/GiftBoxManager.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

namespace {

using Line = std::vector<std::string>;

/// Whatever is offered on the way, he declines.
std::string Open() {
    const auto hub     = [] { return FindObject("btnJackpotKing"); };
    const bool isNew   = ABTestManager::Instance()->GetJackpotKingNewVersion() == 1;
    const auto lobby   = isNew ? Prefabs().panelJackpotKing().Get() : Prefabs().panelJackpotKingOld().Get();
    const auto isOnTop = [&] { return lobby->IsFocus() && lobby->IsStopAnimation(); };
    for (int tries = 0; tries < 30; ++tries) {
        RunFor(0.7f);
        if (isOnTop()) return {};
        if (UIPopupPanelManager::CurrentLevel() > 0)
            Input::PressBack();
        else if (PhaseManager::Instance()->CurrentPhase() == CommonDefine::Phase::Mainmenu)
            hub() ? void(Input::Tap("btnJackpotKing")) : PhaseMainmenu::SetState(PhaseMainmenu::State::Minigame);
    }
    return "its lobby does not open";
}

/// Plays games that nobody sees, and remembers the best of all.
class Desk {
public:
    static Desk& Instance() {
        static Desk desk;
        return desk;
    }
    Desk() { BowlingGameSystem::Instance()->gameEnded += Bind<&Desk::OnGame>(this); }

    int best = 0;

    std::string Play(const Line& pins) {
        constexpr float Throw  = 7;  // seconds; the server would not believe a quick one
        OVNetwork&      server = *OVNetwork::Instance();
        isIn = isOver                           = false;
        answers                                 = 0;
        server.NotifyNextPlayJackpotKingGameAck = Bind<&Desk::OnNext>(this);
        server.NotifyEndJackpotKingGameAck      = Bind<&Desk::OnEnd>(this);
        server.JoinJackpotKingGameReq(Bind<&Desk::OnJoined>(this), EMINI_GAME_COST_TYPE::Chip);
        if (!RunUntil([this] { return isIn; }, 10)) return "the server does not allow it";
        for (size_t i = 1; i < pins.size() && !isOver; ++i) {
            RunFor(Throw);
            server.NotifyPlayJackpotKingGame(static_cast<uint8_t>(std::stoi(pins[i])));
            if (!RunUntil([&] { return answers == i; }, 10)) return "the server does not answer";
        }
        return isOver ? "" : "the game is not over";
    }

private:
    void OnGame() { best = std::max(best, BowlingGameSystem::Instance()->LastMyScore()); }
    void OnJoined(int, int, const Dictionary<uint8_t, int32_t>&, const DateTime&) { isIn = true; }
    void OnNext(int, uint8_t, uint8_t) { ++answers; }
    void OnEnd(int, int16_t score, int, const COmniataJackpotKing&) {
        ++answers;
        isOver = true;
        best   = std::max<int>(best, score);
    }

    bool   isIn = false, isOver = false;
    size_t answers = 0;
};

std::string CheckRecord(const Line& words) {
    const JackpotKingUI& season = *JackpotKingUI::Instance();
    const int            games  = std::stoi(words.at(1));
    int&                 best   = Desk::Instance().best;
    if (games == 0) best = 0;
    if (RunUntil([&] { return season.i16MyPlayCnt() == games && season.i16MyBestScore() == best; }, 15)) return {};
    return "the record is " + std::to_string(season.i16MyBestScore()) + " in " + std::to_string(season.i16MyPlayCnt()) +
           " games, the best was " + std::to_string(best);
}

std::string CheckPool(const Line& words) {
    constexpr int64_t ByTheClock = 150;
    static int64_t    last       = 0;
    JackpotKingUI&    season     = *JackpotKingUI::Instance();
    season.RequestJackpotKingTopRankingReq();
    if (!RunUntil([&] { return season.bIsUpdateTopRankInfo(); }, 10)) return "the server does not answer";
    const int64_t grown = season.TotalPrize() - std::exchange(last, season.TotalPrize());
    const int64_t asked = words.size() > 1 ? std::stoll(words[1]) : grown;
    return grown >= asked && grown < asked + ByTheClock ? "" : "the pool has grown by " + std::to_string(grown);
}

std::string CheckPrizes(const Line& words) {
    const auto count = [] {
        return std::ranges::count(GiftBoxManager::Instance()->MyGiftBox(), "GiftText_JackpotKing", &CGiftBoxInfo::strMessage);
    };
    for (int tries = 0; tries < 10 && count() != std::stoi(words.at(1)); ++tries) {
        OVNetwork::Instance()->GiftBoxInfoReq(false, false);
        RunFor(1);
    }
    return count() == std::stoi(words[1]) ? "" : "there are " + std::to_string(count());
}

const ScriptCommand commands[] = {{"jackpot",
                                   [](const Line& words) {
                                       if (words.size() == 1) return Open();
                                       if (words[1] != "older" && words[1] != "newer") return Desk::Instance().Play(words);
                                       ABTestManager::Instance()->Try(EABTEST_TYPE::JackpotKing, words[1] == "newer");
                                       return std::string();
                                   }},
                                  {"record", CheckRecord},
                                  {"pool", CheckPool},
                                  {"prizes", CheckPrizes}};

}  // namespace
}  // namespace bowling
