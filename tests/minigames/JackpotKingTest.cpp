/*
 * Runs the jackpot lobby without a server: the fixture sets the login state by hand and opens the
 * minigame menu, and each test calls the handlers that an answer would reach. A test first asks
 * for the lobby, then delivers the season through Answer, and checks which panels and labels
 * appear.
 */
#include "GameTest.h"

#include "core/DownloadAssetManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/storage/Settings.h"
#include "engine/time/Pace.h"
#include "engine/widgets/Label.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "net/game/OVNetwork.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {
namespace {

/// The test says what the server would.
class JackpotKingTest : public GameTest {
protected:
    void SetUp() override {
        StartGame();
        Settings::Override("VersionCheckUrl", "http://127.0.0.1:1/");
        // The button is looked up before its state is asked, because it may not exist yet in the
        // early frames.
        RunUntil([] { return FindObject("btnPlayOffline") && FindObject("btnPlayOffline")->IsActive(); }, 20);
        ShardConfigInfo::Instance()->Load();
        DownloadAssetManager::Instance()->Preload();
        // This UID is what makes one row of a ranking the player's own.
        AccountManager::Instance()->UID = "me";
        OVNetwork::Instance()->ChangeNetState(OVNetwork::NetState::Login);
        SetPace(100);  // frames would keep real time for a server
        PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
        RunFor(1);
        UIPopupPanelManager::CloseAll();
        PhaseMainmenu::SetState(PhaseMainmenu::State::Minigame);
        RunFor(1);
    }
    void TearDown() override {
        JackpotKingUI::Logout();
        AccountManager::Instance()->UID.clear();
        GameTest::TearDown();
    }

    static JackpotKingUI& Jackpot() { return *JackpotKingUI::Instance(); }
    static void           Answer(const JackpotKingUI::TopRanks& ranks = {}) {
                  const DateTime now = OVNetwork::Instance()->ServerTime();
                  // The season ends 90.5 minutes from now. The spare half minute keeps the label
                  // at "1 h 30 min left" although some time passes before it is read.
                  Jackpot().OnSeasonInfo(now, now + TimeSpan::FromMinutes(90.5), 1000, ranks, {}, 0, 0);
                  RunFor(0.5f);
    }
    static std::string TextOf(std::string_view label) {
        const Object* object = FindObject(label);
        // A missing label gives a word no test expects, so the check fails with a message and does
        // not crash.
        return object ? object->Get<Label>()->Text() : "nothing";
    }
};

TEST_F(JackpotKingTest, ALateAnswerOpensNoLobbyOverAnotherRoom) {
    Jackpot().OpenJackpotKing();
    RunFor(11);  // until the touches are free again
    PhaseMainmenu::SetState(PhaseMainmenu::State::Menu);
    RunFor(1);
    Answer();
    EXPECT_FALSE(IsShown("PanelJackpotKing"));

    // The second half is the counterpart: after a fresh start, an answer that comes at once does
    // open the lobby.
    JackpotKingUI::Logout();
    Jackpot().OpenJackpotKing();
    Answer();
    EXPECT_TRUE(IsShown("PanelJackpotKing"));
}

TEST_F(JackpotKingTest, TheLobbyShowsTheFirstTenByRankAndNothingAfterTheEnd) {
    JackpotKingUI::TopRanks ranks;
    // Eleven ranks arrive out of order, so the slots must sort them, with 10 in the last. Rank 2
    // is the player's, with 100 * 2 = 200.
    for (const int rank : {3, 1, 2, 4, 5, 6, 7, 8, 10, 9, 11}) {
        const auto number = static_cast<int16_t>(rank);
        ranks.Add(static_cast<uint8_t>(rank), {number, 1, 100 * rank, {.strUID = {rank == 2 ? "me" : "other"}}, 1});
    }
    Jackpot().OpenJackpotKing();
    Answer(ranks);
    EXPECT_EQ(TextOf("m_pRankSlots0/labelRank"), "1");
    EXPECT_EQ(TextOf("m_pRankSlots9/labelRank"), "10");
    EXPECT_EQ(TextOf("m_MyRankSlot/labelRound"), "200");
    EXPECT_EQ(TextOf("labelSeasonResetTime"), "1 h 30 min left");

    // Once the season is over, the player's row goes, the total falls to 0 and playing only brings
    // the notice.
    OVNetwork::Instance()->NotifyEndJackpotKingSeasonAck();
    RunFor(0.5f);
    EXPECT_FALSE(IsShown("m_MyRankSlot"));
    EXPECT_EQ(TextOf("m_labelTotalChip"), "0");
    Press("btnPlay");
    EXPECT_TRUE(IsShown("objNoJackpot"));
}

}  // namespace
}  // namespace bowling
