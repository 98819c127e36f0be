// What scripts can say about somebody who comes for an evening:
//
//     errands FILE 7 600      does what stands in that file's paragraphs, by chance and that seed, for so many seconds of the
//                             machine. After each he must have what the server stores
//     home                    to the lobby, from wherever he is
//     wander 20               touches anything for so many seconds
//     friends                 asks everybody here whether he wants to be one, and says yes to who has asked
//     challenge 3             somebody else who has an account here, in that hall
//     gifts                   gives hearts and chips to his friends, asks for some, and takes what waits for him
//     collect                 the free chips
#include "app/Book.h"
#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "engine/widgets/Button.h"
#include "engine/workshop/Script.h"
#include "net/game/OVNetwork.h"
#include "server/store/Accounts.h"
#include "server/store/Values.h"
#include "social/friends/FriendManager.h"
#include "social/gifts/GiftBoxManager.h"
#include "ui/UIPopupPanelManager.h"

#include <random>
#include <regex>

namespace bowling {

namespace {

using Line = std::vector<std::string>;
using CommonDefine::InGameItem;

/// Both sides of the account, by the names of what he has.
using Holdings = std::map<std::string, int64_t>;

Holdings Shown() {
    const AccountManager&   account = *AccountManager::Instance();
    const EquipmentManager& mine    = *EquipmentManager::Instance();
    Holdings                all     = {{"Chips", account.Chip},      {"Cash", account.Cash},       {"Diamonds", *account.Diamond},
                                       {"Tickets", *account.Ticket}, {"Hearts", *account.Stamina}, {"Level", *account.Level},
                                       {"Exp", *account.Exp}};
    for (const auto item : {InGameItem::SizeUp, InGameItem::NoGutter})
        all["Item " + std::to_string(static_cast<int>(item))] = account.GetInGameItemCount(item);
    for (const int ball : mine.BallIds()) all["Ball " + std::to_string(ball)] = 1;
    using Design = CollectEquipmentInfo::Type;
    for (const auto& [type, name] : {std::pair(Design::Pin, "Pin "), {Design::Lane, "Lane "}})
        for (const auto& design : EquipmentInfoManager::Instance()->CollectEquipmentInfos(type))
            if (mine.GetCollectEquipmentInfo(design->id) && design->isActive) all[name + std::to_string(design->id)] = 1;
    const int worn[] = {mine.CurrentBallId(), mine.CurrentPinId(), mine.CurrentLaneId(), mine.CurrentInteriorID()};
    for (int type = 0; type < 4; ++type) all["Worn " + std::to_string(type)] = worn[type];
    return all;
}

Database& Books() {
    static Database books(Files::SharedFolder() + "/server/accounts.db");
    return books;
}

Holdings Stored() {
    Holdings   all;
    const auto values = Values::Read(Books(), AccountManager::Instance()->PID);
    if (!values) return all;
    for (const Value value :
         {Value::Chips, Value::Cash, Value::Diamonds, Value::Tickets, Value::Hearts, Value::Level, Value::Exp})
        all[std::string(NameOf(value))] = values->Get(value);
    for (const Value value : {Value::Item, Value::Worn, Value::Ball, Value::Pin, Value::Lane})
        for (const auto& [id, number] : values->Of(value)) all[std::string(NameOf(value)) + " " + std::to_string(id)] = number;
    all.erase("Item " + std::to_string(static_cast<int>(InGameItem::SplitBall)));  // paid when it splits, shown before
    return all;
}

std::string Difference() {
    Holdings    shown = Shown(), stored = Stored();
    std::string text;
    for (const auto& [name, number] : shown) stored.try_emplace(name, 0);
    for (const auto& [name, number] : stored)
        if (shown[name] != number)
            text += " shows " + name + " " + std::to_string(shown[name]) + " and not " + std::to_string(number) + ",";
    return text;
}

/// Of the social network: one of the town, so that they are friends there.
int PersonOf(int pid) { return 1000 + pid; }

bool IsIn() { return OVNetwork::Instance()->IsLogin(); }

bool Run(const std::string& lines) {
    std::istringstream text(lines);
    const int          before = LoggedErrors();
    RunScript(text, "errand");
    return LoggedErrors() == before;
}

/// Out of games, results, shops and whatever is offered on the way. Who is challenged there plays first.
bool GoHome() {
    for (int tries = 0; tries < 60 && IsIn(); ++tries) {
        RunFor(0.7f);
        const bool isCalm = UIPopupPanelManager::CurrentLevel() == 0 && !UIPopupPanelManager::IsActiveInputDefence();
        if (isCalm && FindObject("PanelMainMenu")) return true;
        if (Input::IsInReach("btnAccept")) Run("tap btnAccept\nuntil panelGameTopPlayerRival within 60\nplayout 4");
        if (Input::IsInReach("btnLeaveGame")) Input::Tap("btnLeaveGame");
        for (const char* way : {"btnOK", "btnOk", "btnOkCenter"})
            if (tries % 3 == 2 && Input::IsInReach(way)) Input::Tap(way);
        if (!Input::IsBusy()) Input::PressBack();
    }
    return false;
}

/// Somebody who does one errand after another.
class Visitor {
public:
    Visitor(const std::string& file, unsigned seed) : chance(seed) {
        Book::Instance();  // before the first message comes
        std::istringstream text(Files::Read(file).value_or(""));
        std::string        errand;
        for (std::string line; std::getline(text, line);) {
            line = line.substr(0, line.find('#'));
            if (!line.empty())
                errand += line + "\n";
            else if (!errand.empty())
                errands.push_back(std::exchange(errand, ""));
        }
        if (!errand.empty()) errands.push_back(errand);
    }

    /// Until the server is there, and has let him in. What was paid for when it died must be back.
    void Come() {
        AccountManager& account = *AccountManager::Instance();
        for (int tries = 0; tries < 60 && !IsIn(); ++tries) {
            Run("signin");
            if (IsIn()) break;
            RunFor(10);
            if (Input::IsInReach("btnRetry")) Input::Tap("btnRetry"), RunFor(1);
        }
        if (!IsIn()) return;
        Run("veteran\nadult");
        if (account.Level < 20) {
            Run("give level 20\ngive chips 100000\ngive cash 500\ngive tickets 50\nperson " +
                std::to_string(PersonOf(account.PID)));
            hasBook = false;  // nothing has told him of that
        }
        if (!GoHome()) return;
        if (hasBook) Compare("a death");
        if (!IsIn()) return;
        Book::Instance().Open();
        hasBook = true;
    }
    void DoSomething() {
        if (!GoHome()) return void(Run("signin")), Come();
        std::string errand = Drawn(errands[chance() % errands.size()]);
        if (chance() % 4 == 0) {  // somewhere on the way the line is cut; now and then for too long
            const size_t line = errand.find('\n', chance() % errand.size()) + 1;
            errand.insert(line, chance() % 12 ? "cut " + std::to_string(0.2 + chance() % 40 / 10.0) + "\n" : "cut 40\n");
        }
        LogInfo("errand: ", std::regex_replace(errand, std::regex("\n"), "; "));
        if (!Run(errand)) LogInfo("he gives it up");
        if (GoHome()) Compare(errand);
    }

private:
    /// With one of each words that are joined.
    std::string Drawn(std::string lines) {
        static const std::regex joined(R"(\S+\|\S+)");
        for (std::smatch found; std::regex_search(lines, found, joined);) {
            std::istringstream       parts(found.str());
            std::vector<std::string> choices;
            for (std::string part; std::getline(parts, part, '|');) choices.push_back(part);
            lines = found.prefix().str() + choices[chance() % choices.size()] + found.suffix().str();
        }
        return lines;
    }

    void Compare(const std::string& after) {
        constexpr float Patience = 60;  // the line may be cut
        std::string     wrong;
        RunUntil([&] { return RunFor(0.2f), (wrong = Difference()).empty() || !IsIn(); }, Patience);
        if (!IsIn()) return;
        if (wrong.empty()) wrong = Book::Instance().Close();
        if (std::exchange(thrown, EscapedExceptions()) != EscapedExceptions()) wrong += " has met a fault of the game";
        if (wrong.empty()) return;
        const std::string fault = AccountManager::Instance()->GameID() + wrong + "\nafter " + after;
        LogError(fault);
        Files::Append(Files::SharedFolder() + "/faults", fault + "\n");
        Run("signin");
        Book::Instance().Open();
    }

    std::mt19937             chance;
    std::vector<std::string> errands;
    bool                     hasBook = false;
    int                      thrown  = 0;  // exceptions that nobody has caught
};

std::string DoErrands(const Line& words) {
    Visitor    visitor(words.at(1), static_cast<unsigned>(std::stoul(words.at(2))));
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(std::stoi(words.at(3)));
    visitor.Come();
    while (std::chrono::steady_clock::now() < end && !IsQuitting()) visitor.DoSomething();
    return {};
}

std::string MakeFriends(const Line&) {
    OVNetwork& server = *OVNetwork::Instance();
    const auto others = Books().Query("SELECT pid FROM accounts WHERE pid != ?", {AccountManager::Instance()->PID});
    for (const Json& other : others.value_or(Json::List()))
        if (const int pid = other["pid"].To<int>(); !FriendManager::Instance()->GetFriendInfo(pid))
            server.InviteInGameFriendReq(pid);
    for (const FriendInfo& one : FriendManager::Instance()->FriendInfos())
        if (!one.isAccept) server.AcceptInviteInGameFriendReq(one.uid, one.pid);
    RunFor(1);
    return {};
}

std::string Challenge(const Line& words) {
    const auto others = Books().Query("SELECT pid FROM accounts WHERE pid != ?", {AccountManager::Instance()->PID});
    if (!others || others->empty()) return "there is nobody else";
    const int pid = (*others)[static_cast<size_t>(Random::Range(0, static_cast<int>(others->size())))]["pid"].To<int>();
    return Run("invite " + words.at(1) + " " + Account::AliasOf(pid) + " " + std::to_string(PersonOf(pid)) +
               "\nuntil panelGameTopPlayerRival within 60\nplayout 4")
               ? ""
               : "he does not come";
}

std::string ExchangeGifts(const Line&) {
    OVNetwork& server = *OVNetwork::Instance();
    for (const auto type : {RewardType::Stamina, RewardType::Chip})
        for (const FriendInfo& one : FriendManager::Instance()->FriendInfos()) {
            if (!one.CanGetGifts()) continue;
            if (GiftBoxManager::Instance()->CanSend(type, one.uid)) server.GiftBoxSendReq(one.uid, type);
            if (GiftBoxManager::Instance()->CanReq(type, one.uid)) server.GiftBoxPesterReq(one.uid, type);
        }
    server.GiftBoxInfoReq(false, false);
    RunFor(1);
    for (const CGiftBoxInfo& gift : std::vector(GiftBoxManager::Instance()->MyGiftBox())) server.GiftBoxRecvReq(gift.i64GiftIdx);
    RunFor(1);
    return {};
}

std::string CollectChips(const Line&) {
    OVNetwork::Instance()->CollectChipReq(CommonDefine::CollectType::After_CoolTime);
    RunFor(1);
    return {};
}

/// Whatever takes touches, but for what would end the visit.
std::string Wander(const Line& words) {
    static const std::regex ends("btn(Sign|Logout|Withdraw|Delete|Quit|Language|Facebook|Apple).*");
    for (const float end = Time::Real() + std::stof(words.at(1)); Time::Real() < end && IsIn() && !IsQuitting();) {
        std::vector<std::string> names;
        for (const Object* root : Roots())
            for (const Button* button : root->GetAllBelow<Button>())
                if (button->IsActive() && !std::regex_match(button->Name(), ends) && Input::IsInReach(button->Name()))
                    names.push_back(button->Name());
        if (names.empty() || Random::Range(0, 12) == 0)
            Input::PressBack();
        else
            Input::Tap(Random::Pick(std::span(names)));
        RunFor(Random::Range(0.1f, 1.5f));
    }
    return {};
}

const ScriptCommand commands[] = {
    {"errands", DoErrands},   {"home", [](const Line&) { return std::string(GoHome() ? "" : "he does not get there"); }},
    {"friends", MakeFriends}, {"challenge", Challenge},
    {"gifts", ExchangeGifts}, {"wander", Wander},
    {"collect", CollectChips}};

}  // namespace

}  // namespace bowling
