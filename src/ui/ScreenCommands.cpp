// What scripts can say about screens:
//
//     open panelPopupRate          on a new level; by its entry in the registry
//     queue panelPopupRate         on the present level, behind what is shown there
//     out panelPopupRate           closes it the way its buttons do
//     notice QuitGame              with sample words where the game would fill them in
//     reward Ball 1 1002           kind, amount, and which one
//     closeall
//     level 2, focus panelPopupRate    what is expected
//     eachscreen                   opens and closes every entry, one after another
//     answers btnShop panelShopMain    a touch brings that screen, and the back key leads back to the present one
#include "core/UILocalizationManager.h"
#include "core/define/Rewards.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/shop/ShopRecords.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/workshop/Script.h"
#include "modes/challenge/PanelSingleRankFriendProfile.h"
#include "protocol/Reward.h"
#include "ui/Doors.h"
#include "ui/TimeLeft.h"

namespace bowling {

namespace {

using Line = std::vector<std::string>;
using doors::Entry, doors::PanelOf;

// Searches only what Screens lists, so the name of a lane object finds nothing. Null stands for an
// unknown name as well as for an entry without a panel.
UIPopupPanel* Find(std::string_view name) {
    UIPopupPanelManager::Instance()->Init();
    for (const Entry entry : PrefabManager::Screens())
        if (PrefabManager::NameOf(entry) == name) return PanelOf(entry);
    return nullptr;
}

// Runs the action on the screen named by the first argument; words[0] is the command itself. An
// empty answer means success, any other text is the failure to report, and the other commands here
// keep to that too. A missing argument makes at() throw.
template <class Do>
std::string With(const Line& words, Do action) {
    UIPopupPanel* panel = Find(words.at(1));
    if (!panel) return "there is no screen " + words[1];
    return action(*panel), "";
}

struct Sample {
    std::string_view name;
    void (*open)();
};
// Plain notices go by their kind, not by the name of their operation, and are opened without
// arguments. The rows written out below need sample values. Notice takes the first row that
// matches, so a second one of the same name would not be reached.
const Sample notices[] = {
#define NOTICE(Operation, open, kind, ...) {#kind, [] { PopupUI::Operation(); }},
#include "ui/PlainNotices.inc"
#undef NOTICE
    {"ServerMaintenance", [] { PopupUI::OpenServerMaintenance("New lanes are being laid.", 1798000000, 1798007200, {}); }},
    {"NoNetwork", [] { PopupUI::OpenNoNetwork({}, {}); }},
    {"AddFriendRequest", [] { PopupUI::OpenAddFriendRequest("Käthe-Marie", 12); }},
    {"AcceptFriendRequest", [] { PopupUI::OpenAcceptFriendRequest("Deniz", {}, {}); }},
    {"FriendBusy", [] { PopupUI::OpenFriendBusy(1859, {}, {}); }},
    {"PurchaseErrorGuide", [] { PopupUI::OpenPurchaseErrorGuide(); }},
    {"ServerMessage", [] { PopupUI::OpenServerMessage(LocalMgr::Get("Error_Title"), LocalMgr::Get("ERROR_FAILED")); }},
    {"CheckAge",
     [] {
         PopupUI::OpenCheckAgeMsg(LocalMgr::Get("PanelPopupCheckAge2", TimeLeft::Words({0, 3, 59, 0})), {});
     }},
    {"Notice", [] { PopupUI::OpenBanNotice(LocalMgr::Get("Popup_BanType_0"), {}, {}); }},
    {"AlreadyHaveBall", [] { PopupUI::OpenAlreadyHaveBall({}, {}, "Galaxy"); }},
    // and popups of their own
    {"Congratulations", [] { PopupUI::OpenCongratulations(LocalMgr::Get("InviteReward_Msg", 3)); }},
    {"Confirmation",
     [] {
         PopupUI::OpenConfirmation(LocalMgr::Get("PanelPopupConfirmation_Title1"), LocalMgr::Get("PanelPopupConfirmation_Msg", 5),
                                   {});
     }},
    {"Giftbox", [] { PopupUI::OpenRewardBox(RewardType::Chip, 0, 1500, LocalMgr::Get("InviteReward_Msg", 1500)); }},
    {"GiftboxPins", [] { PopupUI::OpenRewardBox(RewardType::Pin, 2009, 1, LocalMgr::Get("Gift")); }},
    {"AllClear",
     [] { PopupUI::OpenChallengeAllClearRewardBox(RewardType::Cash, 0, 50, LocalMgr::Get("PanelSingleMap_ClearPopup", 12)); }},
    {"Repurchase",
     [] {
         const CRepurchaseBonusInfo bonus{.RepurchaseBonusType = eRepurchaseBonusType::Chip, .i64BonusAmount = 5000};
         PopupUI::OpenPopupRePurchasesItem(&bonus);
     }},
    {"SingleReward",
     [] {
         PopupUI::OpenSingleRewardPopup({RewardType::Chip, 0, 1500}, {}, false);
     }},
    {"RankFriendProfile",
     [] {
         const auto profile = Prefabs().panelRankFriendProfile();
         // The data goes in before the panel is played, and straight to the panel, not through an
         // operation of PopupUI.
         profile->SetData({.UserPID     = 7,
                           .CountryCode = "DE",
                           .Nick        = "Käthe-Marie",
                           .Ranking     = 2,
                           .Score       = 1480,
                           .TotalGame   = 12,
                           .Level       = 14,
                           .Exp         = 300});
         UIPopupPanelManager::PlayPopup(profile);
     }},
    {"StagePlay", [] { PopupUI::OpenSingleStagePlay(1, 1, 1, 0); }},
    {"StageSuccess", [] { PopupUI::OpenSingleStageSuccess(120); }},
};

std::string Notice(const Line& words) {
    UIPopupPanelManager::Instance()->Init();
    for (const Sample& sample : notices)
        if (sample.name == words.at(1)) return sample.open(), "";
    return "there is no notice " + words[1];
}

// Success means that the reward was put in line, not that it shows: OpenRewardPopup holds it back
// while another reward is up or a match is on.
std::string Reward(const Line& words) {
    UIPopupPanelManager::Instance()->Init();
    auto kind   = CommonDefine::RewardCostType::Invalid;
    int  amount = 0, item = 0;
    if (!ReadValue(words.at(1), kind) || !ReadValue(words.at(2), amount)) return "there is no such reward";
    // "reward Ball 1 1002" has four words, so item becomes 1002; "reward Chip 500" has three, and
    // item stays 0.
    if (words.size() > 3) ReadValue(words[3], item);
    // The records are loaded here if nothing has done so yet, before the popup is given an item
    // number.
    if (EquipmentInfoManager::Instance()->BallInfos().empty()) EquipmentInfoManager::Instance()->Load();
    return PopupUI::OpenRewardPopup(kind, amount, item), "";
}

// Stops at the first screen that fails and returns its name; the screens after it are then not
// tried.
std::string EachScreen(const Line&) {
    UIPopupPanelManager::Instance()->Init();
    for (const Entry entry : PrefabManager::Screens()) {
        const std::string name  = std::string(PrefabManager::NameOf(entry));
        UIPopupPanel*     panel = PanelOf(entry);
        // An entry that yields no panel, for instance because its template is missing, is passed
        // over and does not count as a failure.
        if (!panel) continue;
        UIPopupPanelManager::PlayPopup(panel);
        // The loop has to run for a moment before the panel's state is worth asking for.
        RunFor(0.1f);
        if (!panel->IsActive()) return name + " does not open";
        panel->Out();
        if (!RunUntil([&] { return !panel->IsActive(); }, 4)) return name + " does not close";
        // Clears away whatever else came up along with this panel, so that the next one does not
        // start on top of it.
        UIPopupPanelManager::CloseAll();
    }
    return {};
}

// Taps words[1], waits for the screen words[2], then presses back until the starting screen has
// the focus again. Each stage has its own message, which tells how far it came.
std::string Answers(const Line& words) {
    constexpr float   Patience = 100;  // a server may have to be asked first, on a busy machine
    Ref<UIPopupPanel> screen   = Find(words.at(2));
    if (!screen) return "there is no screen " + words[2];
    // Taken before the tap, because the way back is measured against this screen and this level.
    const Ref<UIPopupPanel> home   = UIPopupPanelManager::CurrentMainPopupPanel();
    const int               level  = UIPopupPanelManager::CurrentLevel();
    const auto              isCalm = [] { return !UIPopupPanelManager::IsActiveInputDefence() && !Input::IsBusy(); };
    // The focus alone is not enough: the level must be the old one, and neither a touch defence
    // nor input under way may be left, or the next touch could be swallowed.
    const auto isHome = [&] { return home && home->IsFocus() && UIPopupPanelManager::CurrentLevel() == level && isCalm(); };

    if (!RunUntil([&] { return isHome() && Input::IsInReach(words[1]); }, Patience)) return words[1] + " cannot be touched";
    Input::Tap(words[1]);
    if (!RunUntil([&] { return screen->IsActive(); }, Patience)) return words[1] + " does not bring " + screen->Name();
    // One press may close only something lying over the screen, so up to five are made. With waits
    // of at most 100, 0.5 and 3 in each round, the loop gives up after 517.5 at the latest.
    for (int tries = 0; tries < 5; ++tries) {
        // The result is not looked at: if calm does not come in time, back is pressed all the
        // same.
        RunUntil(isCalm, Patience);
        RunFor(0.5f);
        Input::PressBack();
        if (RunUntil([&] { return isHome() && !screen->IsActive(); }, 3)) return {};
    }
    return "there is no way back from " + screen->Name();
}

// Each handler gets the whole line, with the command's name as its first word.
const ScriptCommand commands[] = {
    {"open", [](const Line& words) { return With(words, [](UIPopupPanel& panel) { UIPopupPanelManager::PlayPopup(&panel); }); }},
    {"queue", [](const Line& words) { return With(words, [](UIPopupPanel& panel) { UIPopupPanelManager::Play(&panel); }); }},
    {"out", [](const Line& words) { return With(words, [](UIPopupPanel& panel) { panel.Out(); }); }},
    {"closeall", [](const Line&) { return UIPopupPanelManager::CloseAll(), std::string(); }},
    {"notice", Notice},
    {"reward", Reward},
    {"eachscreen", EachScreen},
    {"answers", Answers},
    {"level",
     [](const Line& words) {
         // Compared as text, so at level 2 "level 2" holds but "level 02" fails.
         const std::string level = std::to_string(UIPopupPanelManager::CurrentLevel());
         return level == words.at(1) ? "" : "the level is " + level;
     }},
    {"focus",
     [](const Line& words) {
         // An unknown name, a closed screen and one that lies behind another all give the same
         // answer.
         const UIPopupPanel* panel = Find(words.at(1));
         return panel && panel->IsActive() && panel->IsFocus() ? "" : words[1] + " has no focus";
     }},
};

}  // namespace
}  // namespace bowling
