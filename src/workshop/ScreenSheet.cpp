// All finished screens of the registry in one picture, so that a fault shows at a glance:
//
//     sheet FILE.png        as thumbnails with their names, over whatever the scene shows
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "data/AccountManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"
#include "engine/widgets/Label.h"
#include "engine/workshop/Script.h"
#include "match/phases/OwnPlayer.h"
#include "match/score/PanelExtraRoundIntro.h"
#include "match/score/PanelScore3LineBase.h"
#include "match/score/PanelTurn.h"
#include "match/score/PanelTurnText.h"
#include "match/top/PanelGameTopBase.h"
#include "match/top/PanelHitPinNumber.h"
#include "match/versus/PanelVS.h"
#include "modes/challenge/PanelSingleIntro.h"
#include "modes/challenge/PanelSingleTutorialIntro.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/Doors.h"

namespace bowling {

namespace {

using CommonDefine::GameMode;
using doors::Entry, doors::PanelOf;

void Say(const char* line) {
    std::istringstream lines(line);
    RunScript(lines, "sheet");
}

BowlingPlayer* Rival() { return BowlingPlayerManager::Instance()->GetPlayerInfo(false); }

/// What brings the screens that say nothing without an occasion; none for those whose occasion cannot be made here.
struct Occasion {
    Entry screen;
    void (*open)();
};
const Occasion occasions[] = {
    {Entry::panelAchievementRewardT, nullptr},
    {Entry::panelBallUnlocked, [] { Say("shop level 10"); }},
    {Entry::panelBannerAchievement, [] { Say("award 12"); }},
    {Entry::panelExtraRoundIntro, [] { Prefabs().panelExtraRoundIntro()->Play(2); }},
    {Entry::panel100PinNumber, [] { Prefabs().panel100PinNumber()->Play(42); }},
    {Entry::panelFriendOnline, [] { Say("friend 1005"); }},
    {Entry::panelGotapieceT, nullptr},
    {Entry::panelHitPinNumber, [] { Prefabs().panelHitPinNumber()->Play(7); }},
    {Entry::panelNewUpdateIcon, nullptr},
    {Entry::panelPopupAchievement, [] { Say("award 13"); }},
    {Entry::panelPopupCongratulations, [] { Say("notice Congratulations"); }},
    {Entry::panelPopupConfirmation, [] { Say("notice Confirmation"); }},
    {Entry::panelPopupFriendProfile, [] { PopupUI::OpenProfilePopup(Rival()); }},
    {Entry::panelPopupGiftbox, [] { Say("notice Giftbox"); }},
    {Entry::panelPopupHeartOffer,
     [] {
         AccountManager::Instance()->Stamina = 0;  // the offer is for those
         Say("shop hearts");
         AccountManager::Instance()->Stamina = 4;
     }},
    {Entry::panelPopupHooray, [] { Say("reward Chip 1500"); }},
    {Entry::panelPopupNotice, nullptr},
    {Entry::panelPopupPurchasesSuccessItem, [] { Say("shop got 302"); }},
    {Entry::panelPopupRepurchase, [] { Say("notice Repurchase"); }},
    {Entry::panelPopupSaveYourChips, [] { Say("shop refill 401"); }},
    {Entry::panelPopupSingleReward, [] { Say("notice SingleReward\nwait 1"); }},
    {Entry::panelPopupSingleStagePlay, [] { Say("notice StagePlay"); }},
    {Entry::panelPopupSingleStageSuccess, [] { Say("notice StageSuccess"); }},
    {Entry::panelPopupSpecialOfferNew, [] { Say("shop offer 113 short"); }},
    {Entry::panelPopupSpecialOfferPackage, [] { Say("shop offer 302"); }},
    {Entry::panelPopupTierUnLock, [] { Say("shop next 2001"); }},
    {Entry::panelPopupWeeklyChallengeAllClear, [] { Say("notice AllClear"); }},
    {Entry::panelResultYouGotBonus, nullptr},
    {Entry::panelSingleIntro, [] { Prefabs().panelSingleIntro()->Play(); }},
    {Entry::panelSingleTutorialIntro, [] { Prefabs().panelSingleTutorialIntro()->Play(); }},
    {Entry::panelTouchDefence, nullptr},
    {Entry::panelTournamentVS, nullptr},
    {Entry::panelTurnText, [] { Prefabs().panelTurnText()->Play(Rival()); }},
    {Entry::panelTurn, [] { Prefabs().panelTurn()->Play(3, false, false, Rival()->Name, Rival()->UID, nullptr); }},
    {Entry::panelVS,
     [] {
         UIPopupPanelManager::PlayPopup(Prefabs().panelVS());
         Prefabs().panelVS()->WaitPlayer();
         Prefabs().panelVS()->JoinPlayer();
     }},
};

/// Two people in the middle of a game.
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
    BowlingGameSystem::Instance()->SetCurrentGameChip(500, 1000, 900);
    BowlingGameSystem::Instance()->SetCurrentGameBonusRate(3);
    GameManager::Instance()->CurChallengeID = 3;
    for (BowlingPlayer* player : roster.AllPlayers())
        for (const int pins : {7, 2, 10, 4, 6, 8, 1}) {
            const BowlingScoreBoard& board = player->ScoreBoard();
            if (board.CurrentFrame() == 0 || board.IsFrameComplete()) player->PlayFrame(10);
            player->EndRound(pins, false);
        }
    BowlingGameSystem::Instance()->EndGame(120, 96, false, true, OwnPlayer().PID);
}

/// As the game would, in the mode to which the screen belongs.
void Open(Entry screen) {
    const std::string_view name  = PrefabManager::NameOf(screen);
    const bool             alone = name.find("Single") != name.npos, fast = name.find("QuickFire") != name.npos;
    GameManager::Instance()->ChangeGameMode(alone ? GameMode::Single : fast ? GameMode::Quickfire : GameMode::OneOnOne);
    UIPopupPanel* const panel = PanelOf(screen);
    if (auto* board = dynamic_cast<PanelScore3LineBase*>(panel)) board->Init();
    const auto* occasion = std::ranges::find(occasions, screen, &Occasion::screen);
    if (occasion == std::end(occasions))
        UIPopupPanelManager::PlayPopup(panel);
    else if (occasion->open)
        occasion->open(), RunUntil([&] { return panel->IsActive(); }, 5);
    if (auto* bar = dynamic_cast<PanelGameTopBase*>(panel)) bar->PlayGame();
}

/// Grows downwards by rows of pictures that are all of one size.
class Sheet {
public:
    void Add(const Image& picture) {
        if (count % Columns == 0) image.height += picture.height + Gap;
        image.width = Columns * (picture.width + Gap);
        image.pixels.resize(static_cast<size_t>(image.width) * static_cast<size_t>(image.height), Paper);
        const int left = count++ % Columns * (picture.width + Gap), top = image.height - picture.height;
        for (int y = 0; y < picture.height; ++y)
            std::copy_n(&picture.pixels[static_cast<size_t>(y * picture.width)], picture.width,
                        &image.pixels[static_cast<size_t>((top + y) * image.width + left)]);
    }
    const Image& Picture() const { return image; }

private:
    static constexpr int      Columns = 12, Gap = 6;
    static constexpr uint32_t Paper = 0xFF000000;

    Image image;
    int   count = 0;
};

/// The screen as it is drawn now, with its name on a strip below it. The sign shows that name over its upper edge.
Image Thumbnail(Object& sign, std::string_view name) {
    const Image picture = Halved(Window::Read());
    sign.SetActive(true);
    sign.GetBelow<Label>()->SetText(std::string(name));
    RunFrames(1);
    const Image named = Halved(Window::Read());
    sign.SetActive(false);

    constexpr int Strip = 18;  // half the height of the sign
    Image         both{picture.width, picture.height + Strip, picture.pixels};
    both.pixels.insert(both.pixels.end(), named.pixels.begin(), named.pixels.begin() + Strip * named.width);
    return both;
}

std::string DrawSheet(const std::vector<std::string>& words) {
    constexpr float MovesIn = 1.2f;  // by then clips have brought everything to its place
    if (!Window::IsOpen() && !Window::Open(Window::Kind::Offscreen)) return "there is nothing to draw on";
    UIPopupPanelManager::Instance()->Init();
    const auto        form = Template::Parse(R"(<panel depth="30000"><box shape="night" width="640" height="36" anchor="top">
                                                  <label style="label white" width="630"/></box></panel>)",
                                             "sheet");
    const Ref<Object> sign = form->Copy(Prefabs().UICamera()->Owner());
    sign->SetActive(false);

    SeatPlayers();

    Sheet sheet;
    for (const Entry entry : PrefabManager::Screens()) {
        const Ref<UIPopupPanel> panel = PanelOf(entry);
        if (!UIPopupPanelManager::HasContent(panel)) continue;
        Renderer::Rest(true);
        UIPopupPanelManager::CloseAll();
        RunFrames(2);
        try {
            Open(entry);
        } catch (const std::exception& error) { LogError(PrefabManager::NameOf(entry), " does not open: ", error.what()); }
        RunFor(MovesIn);
        Renderer::Rest(false);
        RunFrames(2);
        if (panel && panel->IsActive())
            sheet.Add(Thumbnail(*sign, PrefabManager::NameOf(entry))), panel->OutNow();
        else
            LogInfo(PrefabManager::NameOf(entry), " shows nothing by itself");
    }
    UIPopupPanelManager::CloseAll();
    return Files::WriteAtomic(words.at(1), EncodePng(sheet.Picture())) ? "" : "cannot write " + words[1];
}

const ScriptCommand sheet("sheet", DrawSheet);

}  // namespace
}  // namespace bowling
