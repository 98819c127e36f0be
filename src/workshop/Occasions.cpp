/*
 * Brings up one chosen screen in a state worth looking at, by giving the game's managers invented
 * data first. SeatPlayers fills the roster and plays a piece of a match, from which Rival takes
 * its player. OpenWithOccasion resets some shared state, looks the screen up in the table of
 * occasions, runs the function found there, waits until the panel is active and lets its clips
 * run. These functions hand nothing back: they work through singletons and prefabs, so data is set
 * before the panel that shows it is played, and what they set can last into the next screen.
 */
#include "workshop/Occasions.h"

#include "core/GameManager.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/MissionManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/rankings/RankManager.h"
#include "engine/loop/Loop.h"
#include "engine/widgets/Sprite.h"
#include "engine/workshop/Script.h"
#include "match/phases/OwnPlayer.h"
#include "match/score/PanelExtraRoundIntro.h"
#include "match/score/PanelScore3LineBase.h"
#include "match/score/PanelTurn.h"
#include "match/score/PanelTurnText.h"
#include "match/top/PanelGameTopBase.h"
#include "match/top/PanelHitPinNumber.h"
#include "match/versus/PanelVS.h"
#include "minigames/hilo/PanelHiLo.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/jackpot/PanelJackpotIntro.h"
#include "minigames/jackpot/PanelTurnMarkJackpot.h"
#include "minigames/rush/MinigameBowlingRushIntro.h"
#include "minigames/rush/PanelGameTopBowlingRush.h"
#include "minigames/slots/PanelSlotMachine.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "minigames/wheel/PanelRoulette.h"
#include "modes/challenge/PanelPopupSingleFailed.h"
#include "modes/challenge/PanelSingleIntro.h"
#include "modes/challenge/PanelSingleTutorialIntro.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/select/ChallengeUI.h"
#include "modes/tournament/PanelTournamentVS.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/FriendRecords.h"
#include "rewards/awards/AchievementUI.h"
#include "rewards/center/PanelPopupAds.h"
#include "rewards/center/PanelPopupWatchVideo.h"
#include "rewards/events/PanelPopupCrossPromotion.h"
#include "rewards/rankings/PanelPopupRankFriendProfile.h"
#include "shop/frame/ShopUI.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/PanelFriendOnline.h"
#include "startup/title/TitleTables.h"
#include "ui/Doors.h"

namespace bowling {

namespace {

using CommonDefine::GameMode;
using doors::Entry, doors::PanelOf;

// Each line of the text is a command of its own, so a line break inside the string gives two
// commands, as in the row for panelPopupSingleReward.
void Say(const char* line) {
    std::istringstream lines(line);
    RunScript(lines, "occasion");
}

// WinPiece gives out this set of pins and the popups about tiers are opened for it, so both have
// to use the same id.
constexpr int WavePins = 2009;

// The player comes from the roster that SeatPlayers fills. The row for panelTurn reads his name
// and UID at once, so the players have to be seated before.
BowlingPlayer* Rival() { return BowlingPlayerManager::Instance()->GetPlayerInfo(false); }

/// By a friend, who waits so long for an answer. As long as he waits, the lobby shows his challenge itself.
void BeChallenged(int seconds) {
    // With 60 seconds the challenge is still open when the lobby appears, which then shows it.
    // With 0 nobody waits any more, so the caller can put it on a panel of its own choice without
    // the lobby getting in first.
    PlayWithFriendManager::Instance()->NotifyReceiveFriendBattle({.strOpponentUID         = {"000011004"},
                                                                  .i32OpponentPID         = 1005,
                                                                  .strOpponentNickName    = "Käthe-Marie",
                                                                  .strOpponentFBUID       = "1005",
                                                                  .strOpponentCountryCode = "DE",
                                                                  .i32StageID             = 3,
                                                                  .i32RemainSec           = seconds});
}

/// The player is through to the semi-final, beside him one match still goes on.
void DrawBracket() {
    using enum ETOURNAMENT_MATCH_STATE;
    constexpr int      FirstCup = 101;
    TournamentManager& cup      = *TournamentManager::Instance();
    // Seed 0 is the player himself with his real ActorID. The others get negative ids that differ
    // from one another, such as -4 for seed 3, whose UID ends in 13 and whose picture is that of
    // 1005.
    const auto         seat     = [](int seed) {
        const bool        isMe = seed == 0;
        const std::string face = std::to_string(1002 + seed);
        return CTournamentBaseEntry{.i32Seed        = seed,
                                                .i32ActorID     = isMe ? AccountManager::Instance()->ActorID : -1 - seed,
                                                .strUID         = isMe ? OwnPlayer().Name : "0000110" + std::to_string(10 + seed),
                                                .strFacebookUID = face,
                                                .i32Level       = 9 + seed};
    };
    // The first player listed is the winner of a match that has ended, so the order of the seats
    // decides who goes on. Before the end the winner is 0.
    const auto match = [&](int id, std::vector<CTournamentBaseEntry> players, ETOURNAMENT_MATCH_STATE state) {
        const int winner = state == End ? players[0].i32ActorID : 0;
        return CTournamentMatchHistory{
            id, *MatchTypeOf(id), std::move(players), state, state == End ? EWIN_TYPE::Win : EWIN_TYPE::None, winner};
    };
    // Old matches are cleared before the new ones are set, and the popup is played after both, so
    // that PlayMatchList finds the whole bracket.
    cup.InitMatchData();
    cup.SetStageIndex(FirstCup, 1);
    // The winner of match n goes on to match n / 2: seats 0 and 2 win matches 4 and 5 and meet in
    // match 2. Match 3 has seat 4 alone, because match 7, from which his opponent comes, has not
    // ended. Whoever changes a result has to change the later match as well.
    cup.SetMatchesInfo({match(4, {seat(0), seat(1)}, End), match(5, {seat(2), seat(3)}, End), match(6, {seat(4), seat(5)}, End),
                        match(7, {seat(6), seat(7)}, Start), match(2, {seat(0), seat(2)}, Ready), match(3, {seat(4)}, Ready)});
    UIPopupPanelManager::PlayPopup(Prefabs().panelTournamentVS());
    Prefabs().panelTournamentVS()->PlayMatchList();
}

/// The third piece of some pins, or the last one.
void WinPiece(const char* pieces) {
    // The slot marked as new is 2 whatever string is passed. These values stay in the manager, and
    // OpenWithOccasion does not take them back, so each screen about pieces calls this again with
    // its own string.
    EquipmentManager& mine = *EquipmentManager::Instance();
    mine.AddPin(WavePins);
    mine.SetCollectEquipmentCollection(WavePins, pieces);
    mine.CurrentCollectEquipmentId = WavePins;
    mine.CurrentUnlockSlotNumber   = 2;
    mine.IsUnlockNewSlot           = true;
}

/// Popups about friends have something to show only with some.
void MeetFriends(Entry popup) {
    // The town script runs before the popup is played, so that the friends are there when the
    // popup comes in.
    Say("town");
    AccountManager::Instance()->InviteFriendCount = 12;
    UIPopupPanelManager::PlayPopup(PanelOf(popup));
}

/// Popups of the club show what its product gives.
void GreetMember(Entry popup) {
    // The product is entered before the popup is played, for the popup takes what it shows from
    // it.
    constexpr int Membership = 901;
    SubscribeManager::Instance()->UpdateItem(Membership);
    UIPopupPanelManager::PlayPopup(PanelOf(popup));
}

/// It is the day on which the helpers of a throw cost less.
void OfferPower(Entry page) {
    // Six pairs, for the offers 141 to 146, each with the same second number. They are made before
    // the page is played, so that it opens with them.
    Say("shopoffers 141 84000 142 84000 143 84000 144 84000 145 84000 146 84000");
    UIPopupPanelManager::PlayPopup(PanelOf(page));
}

// OpenWithOccasion sets the stamina back to 4 before each screen, so the empty state does not
// reach the next one.
void RunOutOfHearts() { AccountManager::Instance()->SetStamina(0, 272); }

// Plays each box that the info manager knows, so a box added there turns up without a change here.
void PickBoxes() {
    for (const auto& [id, box] : QuestionBoxInfoManager::Instance()->Boxes())
        QuestionBoxManager::Instance()->PlayQuestionBoxItem(box);
}

/// Comes up by itself, and stays until it is closed.
void CongratulateOnAward() {
    // The tables come first, since the achievement is looked up in them by its id.
    LoadTitleTables();
    AchievementUI::CanShowPopup(true);
    AchievementUI::Instance()->Congratulate(AchievementInfoManager::Instance()->GetAchievement("13"));
    // The popup is not opened from here, so the frames have to run until it is active; 5 is the
    // limit of the wait.
    RunUntil([] { return PanelOf(Entry::panelPopupAchievement)->IsActive(); }, 5);
}

/// One of the arcade's, with its bars.
void OpenGame(Entry game) {
    // The two bars are handed over together with the game, so they come in with it. Callers that
    // start the game with PlayReady do so after this.
    UIPopupPanelManager::PlayPopup(PanelOf(game), {PanelOf(Entry::panelTopMenu), PanelOf(Entry::panelBtnBack)});
}

/// Four of the ten who share it, this week and the last.
void ShareThePool(Entry screen) {
    // The fields are name, country, score and prize. The rows stand from the best down, because
    // the place in this list becomes the rank.
    constexpr std::tuple<const char*, const char*, int, int64_t> best[] = {{"지우", "KR", 331, 150'000},
                                                                           {"Käthe-Marie", "DE", 318, 90'000},
                                                                           {"Amara", "NG", 306, 60'000},
                                                                           {"Giuseppe", "IT", 297, 45'000}};
    JackpotKingUI::TopRanks                                      ranks;
    CJackpotKingSeasonHistoryVer2                                last{.i64TotalPrize = 498'300};
    for (const auto& [name, country, score, prize] : best) {
        // The rank is taken from the size before the entry is added, which gives 1 to 4. The other
        // numbers follow from it: rank 1 gets the PID 1001, the picture of 1004 and level 21.
        const int                        rank = static_cast<int>(ranks.size()) + 1;
        const CJackpotKingEntityBaseInfo who{.i32PID         = 1000 + rank,
                                             .strFacebookUID = std::to_string(1003 + rank),
                                             .strName        = name,
                                             .i16Level       = static_cast<int16_t>(20 + rank),
                                             .strCountryCode = country};
        const auto                       points = static_cast<int16_t>(score);
        // The same person, score and prize go into the running list and into that of last week, so
        // the screens for either show the same four.
        ranks.Add(static_cast<uint8_t>(rank), {points, 12, prize, who, 1});
        last.listTopRankers.push_back({rank, points, 12, {}, prize, who});
    }
    // Both moments come from one reading of the server's clock, so exactly 62 hours lie between
    // them, or 2 days and 14 hours.
    const DateTime now = OVNetwork::Instance()->ServerTime();
    // The manager of the game is told before the screen is played. Several screens share this, for
    // the current and the last week, and differ only in the panel passed in.
    JackpotKingUI::Instance()->OnSeasonInfo(now, now + TimeSpan::FromSeconds(62 * 3600), 500'400, ranks, last, 184, 3);
    UIPopupPanelManager::PlayPopup(PanelOf(screen));
}

/// What brings the screens that say nothing without an occasion.
/// Somebody who stands third.
CRankingUserData Third() {
    // A complete row of a ranking. The profile popup shows it as it is, while OpenRanking takes it
    // as a pattern and changes PID, place and score.
    return {.UserPID      = 1005,
            .UserUID      = {"000011004"},
            .CountryCode  = "DE",
            .Nick         = "Käthe-Marie",
            .Tier         = 1,
            .Ranking      = 3,
            .Score        = 84'000,
            .TotalGame    = 412,
            .TotalWin     = 230,
            .TopWinStreak = 9,
            .Level        = 14};
}

/// As a server would answer for the league.
void OpenRanking() {
    LoadTitleTables();
    constexpr int                 League = 1, Rows = 50;
    std::vector<CRankingUserData> rows;
    // The score falls as the place rises, so the rows are in the right order already: 200,000 for
    // the first, 66,666 for the third, 4,000 for the last. The PIDs run from 1006 to 1055 and stay
    // distinct.
    for (int place = 1; place <= Rows; ++place) {
        rows.push_back(Third());
        rows.back().UserPID += place;
        rows.back().Ranking = place;
        rows.back().Score   = 200'000 / place;
    }
    // The request goes out before the list is handed in, as with a real answer, and the screen is
    // opened last, when the rows are there.
    RankManager::Instance()->RequestRankingList(RankingType::League, 1, Rows);
    RankManager::Instance()->SetRankingList(RankingListResultType::Successed, RankingType::League, rows, 0);
    PopupUI::OpenTotalRanking(League);
}

/// Its picture comes from the server.
void ShowCard(Entry card) {
    // A limit for the wait on the picture, far longer than the 5 used for popups, since a download
    // takes its time.
    constexpr float LongestDownload = 30;
    UIPopupPanelManager::PlayPopup(PanelOf(card));
    // An active panel is not enough here: without this wait the card could be looked at while its
    // picture is still empty. Callers name the picture before they come here.
    RunUntil([card] { return PanelOf(card)->Owner()->GetBelow<Picture>(Among::All)->texture != nullptr; }, LongestDownload);
}

// The function is a plain pointer, so a lambda in the table can capture nothing and has to work
// with constants and singletons. The seconds begin when the panel is active, not when the function
// is called.
struct Occasion {
    Entry screen;
    void (*open)();
    float seconds = 1.2f;  // until it is seen best: by then clips have brought everything to its place
};
// One row for each screen that needs preparation. The search stops at the first match, so a second
// row for the same screen would have no effect. A screen without a row is simply played as a
// popup.
const Occasion occasions[] = {
    {Entry::panelAchievementRewardT,
     [] {
         // The congratulation has to be up before the reward is played, so that the reward comes
         // in over it.
         CongratulateOnAward();
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelAchievementRewardT));
     }},
    {Entry::panelBallUnlocked, [] { Say("shop level 10"); }},
    {Entry::panelBannerAchievement, [] { Say("award 12"); }},
    {Entry::panelExtraRoundIntro, [] { Prefabs().panelExtraRoundIntro()->Play(2); }},
    {Entry::panel100PinNumber, [] { Prefabs().panel100PinNumber()->Play(42); }},
    {Entry::panelFriendOnline,
     [] {
         const FriendInfo one{.uid = "1005", .facebookId = "1005", .isAccept = true};
         Prefabs().panelFriendOnline()->Play(one, 100'000, 20, PanelFriendOnline::AlarmType::Online);
     }},
    {Entry::panelBowlingRush, [] { OpenGame(Entry::panelBowlingRush); }, 2},
    {Entry::panelBowlingRushTop,
     [] {
         // The bar is brought in first and started afterwards.
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelBowlingRushTop));
         Prefabs().panelBowlingRushTop()->Play();
     }},
    {Entry::panelChallengeAccept,
     [] {
         // The challenge has to arrive before the lobby opens, and must still be running then.
         BeChallenged(60);
         ChallengeUI::Open();
     }},
    {Entry::panelGameMatch,
     [] {
         // The challenge is over at once, so the panel is brought in by hand.
         BeChallenged(0);
         PanelOf(Entry::panelGameMatch)->In();
     }},
    {Entry::panelGotapieceT,
     [] {
         WinPiece("0110000000");
         Say("shop piece");
     }},
    {Entry::panelHiLo,
     [] {
         OpenGame(Entry::panelHiLo);
         Prefabs().panelHiLo()->PlayReady();
     }},
    {Entry::panelHitPinNumber, [] { Prefabs().panelHitPinNumber()->Play(7); }},
    {Entry::panelInviteFriendFacebook, [] { MeetFriends(Entry::panelInviteFriendFacebook); }},
    {Entry::panelInviteFriendsList, [] { MeetFriends(Entry::panelInviteFriendsList); }},
    {Entry::panelMain,
     [] {
         Say("town");
         PlayWithFriendsUI::OpenPlayWithFriends();
     }},
    {Entry::panelminigameRolltheBallStart, [] { Prefabs().panelminigameRolltheBallStart()->Play(); }, 0.6f},
    {Entry::panelNationalSelected, [] { PopupUI::OpenNationalSelected(3); }},
    {Entry::panelNewUpdateIcon,
     [] {
         // The flag is needed only while the popup is played. It is taken back at once, so that
         // later screens do not find an update waiting.
         AccountManager::Instance()->IsSelectiveUpdate = true;
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelNewUpdateIcon));
         AccountManager::Instance()->IsSelectiveUpdate = false;
     }},
    {Entry::panelJackpoKingIntro, [] { Prefabs().panelJackpoKingIntro()->Play(); }},
    {Entry::panelJackpotKing, [] { ShareThePool(Entry::panelJackpotKing); }},
    {Entry::panelJackpotKingOld, [] { ShareThePool(Entry::panelJackpotKingOld); }},
    {Entry::panelPopupJackpotKingLastWeekResult, [] { ShareThePool(Entry::panelPopupJackpotKingLastWeekResult); }},
    {Entry::panelPopupJackpotKingLastWeekResultOld, [] { ShareThePool(Entry::panelPopupJackpotKingLastWeekResultOld); }},
    {Entry::panelTurnMarkJackpot, [] { Prefabs().panelTurnMarkJackpot()->Play(2, AccountManager::Instance()->ProfileTexture); }},
    {Entry::panelPopupAchievement, CongratulateOnAward},
    {Entry::panelPopupAds,
     [] {
         // The reward is set before the popup is played, so that the panel has it as it comes in.
         Prefabs().panelPopupAds()->SetReward(CommonDefine::RewardCostType::Chip, 500, 0);
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupAds));
     }},
    {Entry::panelPopupWatchVideo,
     [] {
         Prefabs().panelPopupWatchVideo()->SetReward(CommonDefine::RewardCostType::Chip, 500, 0, {});
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupWatchVideo));
     }},
    {Entry::panelBowlingRushResult,
     [] {
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelBowlingRushResult));
         // A notice about the failure comes up over the result. It is awaited and then closed,
         // since closing it too early would let it appear later and cover the screen.
         RunUntil([] { return PanelOf(Entry::panelPopupFail)->IsActive(); }, 5);  // the server knows of no run
         doors::CloseNow(Entry::panelPopupFail);
     }},
    {Entry::panelPopupLeagueRankTotalWinning, OpenRanking},
    {Entry::panelPopupGrandmasterRankup,
     [] {
         LoadTitleTables();
         // The place is reported twice, so the manager sees a rise from fifth to second, and the
         // popup has an old and a new place to show.
         for (const int place : {5, 2})
             RankManager::Instance()->SetMyInfo({.Type = RankingType::League, .Ranking = place, .i32MainLeagueID = 1}, 0);
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupGrandmasterRankup));
     }},
    {Entry::panelPopupMissionClear,
     [] {
         MissionManager& missions = *MissionManager::Instance();
         missions.SetClearProgress(2);
         // The comma keeps both calls in the loop. The progress is reported without naming a
         // mission, so the mission has to be made the current one first.
         for (const int mission : {1, 2}) missions.SetCurrentMission(mission), missions.NotifyMissionProgress(1, true);
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupMissionClear));
     }},
    {Entry::panelPopupRankFriendProfile,
     [] {
         Prefabs().panelPopupRankFriendProfile()->SetData(Third());
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupRankFriendProfile));
     }},
    {Entry::panelPopupRankingInfo, [] { PopupUI::OpenRankingInfo(RankingType::Global); }},
    {Entry::panelPopupAlreadyInvitedFriendsList,
     [] {
         PopupUI::OpenAlreadyInvitedFriendsList({"Maya Lindqvist", "김민준"});
     }},
    {Entry::panelPopupCongratulations, [] { Say("notice Congratulations"); }},
    {Entry::panelPopupConfirmation, [] { Say("notice Confirmation"); }},
    {Entry::panelPopupCrossPromotion,
     [] {
         // ShowCard waits for the picture, so the picture has to be named before.
         Prefabs().panelPopupCrossPromotion()->SetData("events/card-race.webp", "");
         ShowCard(Entry::panelPopupCrossPromotion);
     }},
    {Entry::panelPopupEvent,
     [] {
         Say("shopoffers 303 7200");
         ShowCard(Entry::panelPopupEvent);
     }},
    {Entry::panelPopupMainEvent,
     [] {
         // The id of the ball that the event is about; it goes in together with the kind BallShop.
         constexpr int Rainbow = 1021;
         PopupUI::Instance()->SetMainEventPopup(static_cast<int>(EPOPUP_TYPE::BallShop), Rainbow, "events/card-rainbow.webp",
                                                CommonDefine::ButtonType::Purcahse, false);
         ShowCard(Entry::panelPopupMainEvent);
     }},
    {Entry::panelPopupFriendProfile, [] { PopupUI::OpenProfilePopup(Rival()); }},
    {Entry::panelPopupFriendStamina, [] { MeetFriends(Entry::panelPopupFriendStamina); }},
    {Entry::panelPopupGiftList, [] { MeetFriends(Entry::panelPopupGiftList); }},
    {Entry::panelPopupGiftbox, [] { Say("notice Giftbox"); }},
    {Entry::panelPopupGameMatchReception,
     [] {
         BeChallenged(0);
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupGameMatchReception));
     }},
    {Entry::panelPopupHeartOffer,
     [] {
         // The hearts are used up before the script opens the offer.
         RunOutOfHearts();
         Say("shop hearts");
     }},
    {Entry::panelPopupHooray, [] { Say("reward Chip 1500"); }},
    {Entry::panelPopupIng, [] { ShopUI::OpenPurchasingPopup(false); }},
    {Entry::panelPopupPurchasesSuccessItem, [] { Say("shop got 302"); }},
    {Entry::panelPopupRepurchase, [] { Say("notice Repurchase"); }},
    {Entry::panelPopupSaveYourChips, [] { Say("shop refill 401"); }},
    {Entry::panelPopupSendReqChipList, [] { MeetFriends(Entry::panelPopupSendReqChipList); }},
    {Entry::panelPopupSleepFriends, [] { MeetFriends(Entry::panelPopupSleepFriends); }},
    {Entry::panelPopupSingleFailed,
     [] {
         Prefabs().panelPopupSingleFailed()->SetClearScore(150);
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupSingleFailed));
     }},
    {Entry::panelPopupSingleReward, [] { Say("notice SingleReward\nwait 1"); }},
    {Entry::panelPopupSingleStagePlay, [] { Say("notice StagePlay"); }},
    {Entry::panelPopupSingleStageSuccess, [] { Say("notice StageSuccess"); }},
    {Entry::panelPopupSpecialOfferNew, [] { Say("shop offer 113 short"); }},
    {Entry::panelPopupSpecialOfferPackage, [] { Say("shop offer 302"); }},
    {Entry::panelPopupStaminaNeeded,
     [] {
         RunOutOfHearts();
         PopupUI::OpenStaminaNeededPopup();
     }},
    {Entry::panelPopupTierGetCongratulations,
     [] {
         // All ten pieces are there, so the set is complete; the next two rows leave some out.
         WinPiece("1111111111");
         PopupUI::OpenPopupTierGetCongratulations(WavePins);
     }},
    {Entry::panelPopupTierInstantCollect,
     [] {
         WinPiece("0110110000");
         PopupUI::OpenPopupTierInstantCollect(WavePins);
     }},
    {Entry::panelPopupTierPieceGet,
     [] {
         // The clips of this panel run longer than most, hence 4 seconds where 1.2 is the default.
         WinPiece("0110110000");
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelPopupTierPieceGet));
     },
     4},
    {Entry::panelPopupTierUnLock, [] { Say("shop next 2001"); }},
    {Entry::panelPopupVIPLogin, [] { GreetMember(Entry::panelPopupVIPLogin); }},
    {Entry::panelPopupVIPLoginWarning, [] { GreetMember(Entry::panelPopupVIPLoginWarning); }},
    {Entry::panelPopupVIPPurchased, [] { GreetMember(Entry::panelPopupVIPPurchased); }},
    {Entry::panelPopupWeeklyChallengeAllClear, [] { Say("notice AllClear"); }},
    {Entry::panelRankFriendProfile, [] { Say("notice RankFriendProfile"); }},
    {Entry::panelResultYouGotBonus,
     [] {
         // The boxes are played before the panel, which then has a bonus to list.
         PickBoxes();
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelResultYouGotBonus));
     },
     2.7f},
    {Entry::panelRivalTurn, [] { PanelOf(Entry::panelRivalTurn)->In(); }, 0.3f},
    {Entry::panelRoulette,
     [] {
         OpenGame(Entry::panelRoulette);
         Prefabs().panelRoulette()->PlayReady({});
     }},
    {Entry::panelShopMain, [] { OfferPower(Entry::panelShopMain); }},
    {Entry::panelShopPower, [] { OfferPower(Entry::panelShopPower); }},
    {Entry::panelSingleIntro, [] { Prefabs().panelSingleIntro()->Play(); }},
    {Entry::panelSingleTutorialIntro, [] { Prefabs().panelSingleTutorialIntro()->Play(); }},
    {Entry::panelSlotMachine,
     [] {
         OpenGame(Entry::panelSlotMachine);
         Prefabs().panelSlotMachine()->PlayReady({});
     }},
    {Entry::panelSlotMachineTotalWinning,
     [] {
         // The sum is put into the manager first, because the popup is given no value of its own.
         SlotMachineInfoManager::Instance()->LastTotalWinning = 480'000;
         UIPopupPanelManager::PlayPopup(PanelOf(Entry::panelSlotMachineTotalWinning));
     }},
    {Entry::panelTournamentVS, DrawBracket},
    {Entry::panelTurnText, [] { Prefabs().panelTurnText()->Play(Rival()); }},
    {Entry::panelTurn, [] { Prefabs().panelTurn()->Play(3, false, false, Rival()->Name, Rival()->UID, nullptr); }},
    {Entry::panelVS,
     [] {
         // The panel first waits for an opponent and then sees him join. The two calls have to
         // keep this order.
         UIPopupPanelManager::PlayPopup(Prefabs().panelVS());
         Prefabs().panelVS()->WaitPlayer();
         Prefabs().panelVS()->JoinPlayer();
     }},
};

}  // namespace

// The roster is emptied first, so the function can be called again without seating anybody twice.
// Both players have to be in before PlayGame, and the throws come after it.
void SeatPlayers() {
    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    roster.Clear();
    roster.SetPlayerInfo(OwnPlayer());
    roster.SetPlayerInfo({.UID         = "000010007",
                          .PID         = 7,
                          .Name        = "Käthe-Marie",
                          .CountryCode = "DE",
                          .Level       = 12,
                          .Chip        = 25'000,
                          .BallId      = 1003,
                          .PinId       = 2001,
                          .LaneId      = 3001,
                          .WinCount    = 14,
                          .PlayCount   = 30});
    roster.PlayGame(true, 500);
    // The 500 is the same as in PlayGame above; the two should be changed together.
    BowlingGameSystem::Instance()->SetCurrentGameChip(500, 1000, 900);
    BowlingGameSystem::Instance()->SetCurrentGameBonusRate(3);
    GameManager::Instance()->CurChallengeID = 3;
    // Both players make the same seven throws, which fill four frames: 7 and 2, a strike, 4 and 6
    // for a spare, 8 and 1. By the usual rules that is 9, 29, 47 and 56 points.
    for (BowlingPlayer* player : roster.AllPlayers())
        for (const int pins : {7, 2, 10, 4, 6, 8, 1}) {
            const BowlingScoreBoard& board = player->ScoreBoard();
            // A frame is opened just before the throw that needs it: at the start, and when the
            // last one is full. The strike fills its frame alone, so the 4 after it opens a new
            // one.
            if (board.CurrentFrame() == 0 || board.IsFrameComplete()) player->PlayFrame(10);
            player->EndRound(pins, false);
        }
    // The final scores are given by hand and do not follow from the throws above, which leave both
    // players with 56.
    BowlingGameSystem::Instance()->EndGame(120, 96, false, true, OwnPlayer().PID);
}

void OpenWithOccasion(Entry screen) {
    // The mode is read from the name of the screen: "Single" goes before "QuickFire", and a name
    // with neither gets OneOnOne. A renamed screen can therefore end up in another mode.
    const std::string_view name  = PrefabManager::NameOf(screen);
    const bool             alone = name.find("Single") != name.npos, fast = name.find("QuickFire") != name.npos;
    GameManager::Instance()->ChangeGameMode(alone ? GameMode::Single : fast ? GameMode::Quickfire : GameMode::OneOnOne);
    PlayWithFriendManager::Instance()->ClearRecieveFriendBattle();  // first, or the lobby shows it once more
    // Fills up again what RunOutOfHearts may have emptied for the screen before.
    AccountManager::Instance()->SetStamina(4, 272);
    UIPopupPanelManager::CloseAll();
    // Two frames let the closing take effect, so that the wait below does not take a panel on its
    // way out for the new one.
    RunFrames(2);
    UIPopupPanel* const panel = PanelOf(screen);
    // The score board has to be set up before it is shown, and no row of the table does it.
    if (auto* board = dynamic_cast<PanelScore3LineBase*>(panel)) board->Init();
    const auto*    found    = std::ranges::find(occasions, screen, &Occasion::screen);
    // A copy, so that a screen without a row can use the same path, with no function and the
    // default of 1.2 seconds.
    const Occasion occasion = found != std::end(occasions) ? *found : Occasion{screen, nullptr};
    // The comma keeps the wait in this branch. Some functions only start a script or wake the
    // lobby, so the panel may come up some frames later; the wait ends after 5 at the latest.
    if (occasion.open)
        occasion.open(), RunUntil([&] { return panel->IsActive(); }, 5);
    else
        UIPopupPanelManager::PlayPopup(panel);
    // The bar of a match is started once it is there, whichever branch brought it in.
    if (auto* bar = dynamic_cast<PanelGameTopBase*>(panel)) bar->PlayGame();
    // Counted from here, the clips have brought everything to its place when the function returns.
    RunFor(occasion.seconds);
}

}  // namespace bowling
