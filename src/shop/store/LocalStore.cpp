/*
 * Takes orders, reports them to the server and completes them when the account has what was
 * bought. Buy and Restore fill the queue jobs, Move works on its front job, Report sends the
 * order's number, and OnAnswer finds the job again by that number. OrderBook knows the orders too:
 * one stays Open there until Move closes it as Given or Refused. So an order that left the queue
 * without a verdict can be taken up again by Restore.
 */
#include "shop/store/LocalStore.h"

#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/formats/Cipher.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "net/game/OVNetwork.h"
#include "net/web/OVApi.h"
#include "protocol/Reward.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

using CommonDefine::Phase;
namespace Key = OVPacketKey;

// In seconds of real time.
constexpr float LongestWait = 20, FirstPause = 0.5f, LongestPause = 8;
constexpr float LostAfter  = 10;  // a report whose answer does not come
constexpr float ShownAfter = 2;   // at most, until the account has what the answer names

static LocalStore* inUse = nullptr;

LocalStore::LocalStore() : StandIn("Store") {
    // The static registers the turn once, however many stores are made. The callback looks up
    // inUse each time, so it moves the latest store and does nothing when there is none.
    static const bool hasTurn = (AtStage(Stage::Input, [] { inUse ? inUse->Move() : void(); }), true);
    (void)hasTurn;
    inUse = this;
}
LocalStore::~LocalStore() {
    // If a newer store has taken over already, the older one must not clear its place.
    if (inUse == this) inUse = nullptr;
}

// ---- orders --------------------------------------------------------------------------------------------------------

void LocalStore::Buy(const Purchase& purchase) {
    current     = purchase;
    isRestoring = false;
    if (CurrentMood() == Mood::Fails)
        return Answer([this, purchase](bool) {
            // Set again in case another purchase has replaced it before the answer runs.
            current = purchase;
            OnCompleted(false, "", Cancelled);
        });
    Job job{.purchase        = purchase,
            .isPromisedBonus = ShopInfoManager::Instance()->IsPurchaseBonus(purchase.row),
            .number          = ToHex(RandomBytes(16))};
    // The order is in the book before it is queued, and so before any report of it. If the book
    // does not take it, nothing is queued and the purchase fails below.
    if (OrderBook::Add({job.number, purchase.account, purchase.row, purchase.extra})) return Add(std::move(job));
    Answer([this](bool) { OnCompleted(false, "", 0); });
}

void LocalStore::Restore() {
    for (const OrderBook::Order& order : OrderBook::All()) {
        // An order still in the queue is passed over, so a second call does not queue it twice.
        const bool isAsked = std::ranges::find(jobs, order.number, &Job::number) != jobs.end();
        if (order.state != OrderBook::OrderState::Open || isAsked || order.player != AccountManager::Instance()->GameID())
            continue;
        // The product may no longer be listed. The order goes in all the same with an empty
        // productId, since Report sends only the number and the row.
        const auto product = ShopInfoManager::Instance()->GetCashShopInfo(order.product);
        Add({.purchase   = {order.player, order.extra, order.product, product ? product->productId : ""},
             .isRestored = true,
             .number     = order.number});
    }
}

/// Whoever has just bought something waits for it; all else has time.
void LocalStore::Add(Job job) {
    // The first report is due at the next Move, and the count towards LongestWait starts now.
    job.since = job.next = Time::Real();
    job.pause            = FirstPause;
    job.isRestored ? jobs.push_back(std::move(job)) : jobs.push_front(std::move(job));
}

// ---- reporting -----------------------------------------------------------------------------------------------------

void LocalStore::Report(Job& job) {
    // Set before the mood is looked at, so silence works like a lost report: one made at second
    // 100 is made again at 110, under the same number.
    job.next = Time::Real() + LostAfter;
    if (CurrentMood() == Mood::IsSilent) return;
    OVApi::Instance()->Request(OVApi::ApiType::StoreOrder,
                               {{Key::Order, job.number},
                                {Key::UID, AccountManager::Instance()->UID},
                                {Key::ProductID, job.purchase.row},
                                {Key::IsBonusPromised, job.isPromisedBonus}},
                               Bind<&LocalStore::OnAnswer>(this));
}

void LocalStore::OnAnswer(bool, int, const std::string& text) {
    // Text that cannot be read becomes an empty reply, which matches no order and ends in the
    // branch that waits.
    const Json reply = Json::Parse(text).value_or(Json());
    const auto job   = std::ranges::find(jobs, reply[Key::Order].Text(), &Job::number);
    if (job != jobs.end()) {
        job->answer   = reply;
        job->answered = Time::Real();
    } else if (!jobs.empty() && jobs.front().answer.IsNull()) {  // nobody is there, or he cannot do it now
        Job& late  = jobs.front();
        late.next  = Time::Real() + late.pause;
        // The pauses run 0.5, 1, 2, 4 and 8 seconds, and stay at 8.
        late.pause = std::min(late.pause * 2, LongestPause);
    }
}

/// Things and balances come by another road than the answer that names them.
static bool IsThere(const Json& reward) {
    const AccountManager&   account = *AccountManager::Instance();
    const EquipmentManager& mine    = *EquipmentManager::Instance();
    const Json::List&       parts   = reward.Items();
    // A part is read as type, id and total; a list of another length is not waited for.
    if (parts.size() != 3) return true;
    const int     id    = parts[1].To<int>();
    // This is the balance to be reached, not the gain: chips with a total of 5000 are there once
    // the account holds at least 5000. For balls and other equipment only the id counts.
    const int64_t total = parts[2].To<int64_t>();
    switch (RewardType(parts[0].To<int>())) {
        case RewardType::Chip: return account.Chip >= total;
        case RewardType::Cash: return account.Cash >= total;
        case RewardType::Ticket: return account.Ticket >= total;
        case RewardType::Diamond: return account.Diamond >= total;
        case RewardType::Stamina: return account.Stamina >= total;
        case RewardType::Item: return account.GetInGameItemCount(CommonDefine::InGameItem(id)) >= total;
        case RewardType::Ball: return mine.IsMyBall(id);
        case RewardType::Pin:
        case RewardType::Lane: return mine.IsMyCollectEquipment(id);
        case RewardType::Interior: return mine.IsMyInterior(id);
        default: return true;
    }
}

/// What comes late must surprise nobody in the title or in a match, and whoever has lost the line must come back first.
static bool IsWelcome(bool isRestored) {
    const PhaseManager* phases = PhaseManager::Existing();
    const Phase         phase  = phases ? phases->CurrentPhase() : Phase::None;
    if (phase == Phase::None) return true;
    // Both kinds need the login. A restored order waits for the main menu, while a fresh one may
    // end anywhere but in the title.
    return OVNetwork::Instance()->IsLogin() && (isRestored ? phase == Phase::Mainmenu : phase != Phase::Title);
}

void LocalStore::Move() {
    if (jobs.empty()) return;
    Job&        job   = jobs.front();
    const float now   = Time::Real();
    const bool  isHis = job.purchase.account == AccountManager::Instance()->GameID();  // or somebody else has signed in
    if (!isHis || !IsWelcome(job.isRestored)) {
        if (!job.isRestored) return End(false, "", Cancelled);  // he reads already that the line is lost
        // A restored order goes without a word, and OnCompleted is not called. It is still Open in
        // the book.
        jobs.pop_front();
    } else if (!job.isRestored && job.answer.IsNull() && now - job.since > LongestWait) {
        End(false, "", Late);
        // End has to run first: it takes the job off the queue, and Restore passes over orders
        // that are queued.
        Restore();  // he reads that it comes in the lobby, and need not play a match before it does
    } else if (job.answer.IsNull()) {
        // Before its time is due a job simply waits, whether for an answer or for the end of a
        // pause.
        if (now >= job.next) Report(job);
    } else if (!job.isRestored || UIPopupPanelManager::CurrentLevel() == 0) {
        const bool isSold = job.answer[Key::Result].To<bool>();
        // A quick answer to a fresh purchase is held until shortestWait is over.
        if (!job.isRestored && now - job.since < shortestWait) return;
        // With an answer at second 100 and a part still missing, this waits until 102 and then
        // goes on regardless.
        if (now - job.answered < ShownAfter && !std::ranges::all_of(job.answer[Key::Has].Items(), IsThere)) return;
        // Closed before End, which removes the job and leaves this reference without an object.
        OrderBook::Close(job.number, isSold ? OrderBook::OrderState::Given : OrderBook::OrderState::Refused);
        End(isSold, job.answer.Write(), isSold ? 0 : job.answer[Key::ErrorCode].To<int>());
    }
}

void LocalStore::End(bool isSuccess, const std::string& text, int code) {
    current     = jobs.front().purchase;
    isRestoring = jobs.front().isRestored;
    // The purchase is copied above, before its job goes. OnCompleted runs last and finds the queue
    // already without it.
    jobs.pop_front();
    OnCompleted(isSuccess, text, code);
}

}  // namespace bowling
