/*
 * Keeps a ledger of the player's balances, made from the reasons in the server's messages, and
 * checks it against what the client's account shows. The constructor signs up with Listening, and
 * Listen then wraps handlers of the stub so that messages leave entries, each with a list of
 * possible changes. Open takes the present balances as the start; Close looks for one option per
 * entry that together lead to the new balances and goes on from there. Stakes and fees are entered
 * a second time as claims, which may come back and can outlive a Close. Store orders are read at
 * Close.
 */
#include "app/Book.h"

#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/awards/AchievementInfoManager.h"
#include "data/awards/MissionManager.h"
#include "data/equipment/EffectInfoManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "minigames/hilo/HighLowManager.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "minigames/wheel/RouletteInfoManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/Listening.h"
#include "protocol/AllRecords.h"
#include "protocol/ClientRmi.h"
#include "protocol/ErrorCodes.h"
#include "server/matches/Prices.h"
#include "server/rooms/Till.h"
#include "shop/store/OrderBook.h"
#include "simulation/BowlingGameSystem.h"
#include "social/gifts/GiftBoxManager.h"

#include <chrono>

namespace bowling {

using CommonDefine::InGameItem, CommonDefine::RewardCostType;
using Sum = Book::Sum;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }
static constexpr int          Success = static_cast<int>(COMMON_ERROR_CODE::ERROR_SUCCESS);

// A steady clock, so that setting the time of day cannot change how many hearts may have grown.
static double MachineSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

static Sum Of(Book::Purse purse, int64_t amount) {
    Sum sum{};
    sum[purse] = amount;
    return sum;
}
static Sum operator+(Sum a, const Sum& b) {
    for (size_t i = 0; i < a.size(); ++i) a[i] += b[i];
    return a;
}
static Sum operator-(Sum a) {
    for (auto& amount : a) amount = -amount;
    return a;
}

/// Things are no sums.
static Sum Of(const CReward& reward) {
    // A reward without a purse gives a sum of zeros, so its entry changes nothing. Among items
    // only the big ball and the bumper have one.
    switch (reward.Type) {
        case RewardType::Chip: return Of(Book::Chips, reward.Value);
        case RewardType::Cash: return Of(Book::Cash, reward.Value);
        case RewardType::Diamond: return Of(Book::Gems, reward.Value);
        case RewardType::Ticket: return Of(Book::Tickets, reward.Value);
        case RewardType::Stamina: return Of(Book::Hearts, reward.Value);
        case RewardType::Item:
            return reward.Key == static_cast<int>(InGameItem::SizeUp)     ? Of(Book::SizeUp, reward.Value)
                   : reward.Key == static_cast<int>(InGameItem::NoGutter) ? Of(Book::NoGutter, reward.Value)
                                                                          : Sum();
        default: return {};
    }
}
/// A price.
static Sum Minus(CommonDefine::CostType type, int64_t amount) {
    using CommonDefine::CostType;
    // Costs are entered as negative amounts; a cost type without a purse counts as nothing.
    switch (type) {
        case CostType::Chip: return Of(Book::Chips, -amount);
        case CostType::Cash: return Of(Book::Cash, -amount);
        case CostType::Diamond: return Of(Book::Gems, -amount);
        case CostType::Ticket: return Of(Book::Tickets, -amount);
        case CostType::Stamina: return Of(Book::Hearts, -amount);
        default: return {};
    }
}

/// Hears a message before the game does, which knows by then what it was before; or after it.
enum class Turn { Before, After };
// Puts an ear around the handler that is already there. Repeated calls on one message nest, and
// each ear gets the same arguments as the game.
template <class... Args, class Ear>
static void Hear(Handler<void(Args...)>& handler, Ear ear, Turn turn = Turn::Before) {
    handler = Handler<void(Args...)>(
        [next = std::move(handler), ear, turn](HostId host, const RmiContext& context, Argument<Args>... args) {
            if (turn == Turn::Before) ear(args...);
            // The result is that of the wrapped handler, and false if there was none, so listening
            // does not make a message look handled.
            const bool isDone = next && next(host, context, args...);
            if (turn == Turn::After) ear(args...);
            return isDone;
        });
}

Book& Book::Instance() {
    static Book book;
    return book;
}
// Nothing is heard until the first call of Instance, so that has to come before the first message
// that should count.
Book::Book() { Listening += Bind<&Book::Listen>(this); }

const char* Book::NameOf(Purse purse) {
    // Indexed by Purse, so the order must be that of the enum. Count has no name here.
    constexpr const char* names[] = {"chips", "cash", "gems", "tickets", "hearts", "big balls", "bumpers"};
    return names[purse];
}

// The array is filled by position, in the order of Purse; a new purse needs its value at the same
// place here.
Sum Book::Shown() {
    const AccountManager& account = *AccountManager::Instance();
    return {account.Chip,
            account.Cash,
            *account.Diamond,
            *account.Ticket,
            *account.Stamina,
            account.GetInGameItemCount(InGameItem::SizeUp),
            account.GetInGameItemCount(InGameItem::NoGutter)};
}

// ---- the sum -------------------------------------------------------------------------------------------------------

void Book::Open() {
    // Entries from before are dropped, as their effect is already in the balances taken here.
    known = Shown();
    since = MachineSeconds();
    entries.clear();
    // Orders that are no longer open count as booked, so NoteOrders passes over them. Open ones go
    // to early, because their things may already be in the balances just taken.
    orders.clear(), early.clear();
    for (const auto& order : OrderBook::All())
        (order.state == OrderBook::OrderState::Open ? early : orders).push_back(order.number);
}

std::string Book::Close() {
    // Comes first, so that store orders have their entries before Explain looks for a fit.
    NoteOrders();
    const Sum shown = Shown();
    if (Explain(0, known, shown)) {
        // Ordinary entries go after one fitting sum. A claim with closes at 1 survives this Close,
        // which counts it down to 0, and goes at the next. Claims that Explain found met have lost
        // their mark and go at once.
        std::erase_if(entries, [](Entry& entry) { return !entry.isClaim || entry.closes-- == 0; });
        known = shown;
        since = MachineSeconds();
        return {};
    }
    // On this path known, since and the entries stay as they are, so a later Close tries the same
    // sum again with whatever was told meanwhile. Whoever wants a fresh start calls Open, as
    // Visitor::Compare does.
    std::string text = " was told otherwise:";
    for (int i = 0; i < Count; ++i)
        if (known[i] != shown[i])
            text +=
                std::string(" ") + NameOf(Purse(i)) + " " + std::to_string(known[i]) + " -> " + std::to_string(shown[i]) + ",";
    for (const Entry& entry : entries) {
        text += "\n  " + entry.why + ":";
        // Zero amounts are left out below, so an option that changes nothing prints as empty
        // brackets.
        for (const Sum& sum : entry.options) {
            text += " (";
            for (int i = 0; i < Count; ++i)
                if (sum[i]) text += std::string(NameOf(Purse(i))) + " " + std::to_string(sum[i]) + " ";
            text += ")";
        }
    }
    return text;
}

/// Goes through all that may have happened until it fits.
bool Book::Explain(size_t index, const Sum& sum, const Sum& shown) {
    // Every entry has an option chosen by now, and sum is the start plus all of them. Since each
    // level tries its options in turn, three entries with two options each may need 2 * 2 * 2 = 8
    // of these checks.
    if (index == entries.size()) {
        const int64_t more = shown[Hearts] - sum[Hearts];
        // One more than the full recovery periods since the last sum, as a period may have been
        // partly over at that time. With 10 minutes per heart and 25 minutes gone, 1500 / 600 is
        // cut to 2, and up to 3 hearts may have grown.
        const auto    due  = static_cast<int64_t>((MachineSeconds() - since) / (Config().StaminaRecoveryTime() * 60)) + 1;
        // Growth is accepted up to the maximum; an exact match is accepted above it too. Fewer
        // hearts than the sum never fit.
        const bool    fits = more == 0 || (more > 0 && more <= due && shown[Hearts] <= Config().MaxStamina());
        return fits && std::ranges::all_of(std::array{Chips, Cash, Gems, Tickets, SizeUp, NoGutter},
                                           [&](Purse purse) { return sum[purse] == shown[purse]; });
    }
    // The first option that leads to a fit wins, so their order matters: claims have the empty sum
    // in front and count as met only if nothing fits without them.
    for (size_t option = 0; option < entries[index].options.size(); ++option) {
        if (!Explain(index + 1, sum + entries[index].options[option], shown)) continue;
        // Runs on the way back from a fit, so failed attempts change nothing. The name goes to
        // orders, which keeps NoteOrders from booking a store order again when its things had
        // already arrived under the claim.
        if (option > 0 && std::exchange(entries[index].isClaim, false)) orders.push_back(entries[index].why);  // it is met
        return true;
    }
    return false;
}

void Book::Claim(const std::string& why, std::vector<Sum> options, int closes) {
    // An older claim of the same name becomes an ordinary entry: its options still count in the
    // next sum, but Forget no longer finds it and a fitting Close drops it.
    for (Entry& entry : entries)
        if (entry.why == why) entry.isClaim = false;  // it may have been met
    // The empty sum stands for a claim that has not come back yet. A stake of 500 gives the
    // options 0 and +500 beside its own entry of -500, so both the balance after paying and the
    // one after a refund add up.
    options.insert(options.begin(), Sum());
    entries.push_back({why, std::move(options), true, closes});
}
void Book::Forget(const std::string& claim) {
    // Without the claim its money can no longer explain a balance. Entries that are not claims, or
    // no longer are, stay.
    std::erase_if(entries, [&](const Entry& entry) { return entry.isClaim && entry.why == claim; });
}

// ---- what was told -------------------------------------------------------------------------------------------------

void Book::Listen(OrventoGS2C::Stub& server) {
    ListenToMatches(server);
    ListenToCups(server);
    ListenToArcade(server);
    ListenToRewards(server);
    ListenToShop(server);
}

void Book::NoteStake(int64_t fee) {
    // A game without a fee is one alone. It costs a heart or nothing, as the message does not tell
    // which, so both are options.
    isAlone = fee == 0;
    // Clears a reward left from a match that never got its result.
    mission = {};
    if (isAlone)
        Note("a game alone", {Of(Hearts, -1), {}});
    else
        Note("a stake", {Of(Chips, -fee)});
    Claim("the stake", {isAlone ? Of(Hearts, 1) : Of(Chips, fee)});
}

/// As the result's screen has it.
static int64_t Benefit(bool hasWon) {
    // After a win the lane's effect counts, after a defeat the pin's. It works if one of its stage
    // conditions is the current stage or "0".
    const EquipmentManager& mine = *EquipmentManager::Instance();
    const auto              worn =
        EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(hasWon ? mine.CurrentLaneId() : mine.CurrentPinId());
    const std::string stage = std::to_string(StageManager::Instance()->CurrentStageId());
    const bool        works =
        worn && std::ranges::any_of(worn->stageCondition, [&](const auto& one) { return one == "0" || one == stage; });
    const auto effect = works ? EffectInfoManager::Instance()->GetFirstEffectInfo(worn->effectGroupID) : nullptr;
    // A percentage of the entry chips: 2000 chips at a rate of 15 bring 2000 * 15 / 100 = 300. A
    // negative rate counts as zero.
    return effect ? BowlingGameSystem::Instance()->CurrentGameEntryChip() * std::max(0, effect->nRateValue) / 100 : 0;
}

void Book::NoteResult(bool isToTheEnd, int winner) {
    const BowlingGameSystem& game = *BowlingGameSystem::Instance();
    const bool               isMe = winner == AccountManager::Instance()->PID;
    // The result settles the stake, so it can no longer come back as a refund; a draw gets its own
    // entry below.
    Forget("the stake");
    // The reward was put aside when the mission was completed and is booked with the result. The
    // exchange empties it, so it is not booked twice.
    Note("a mission", {std::exchange(mission, {})});
    // A game alone ends here: it brings nothing or the tutorial's reward, and the entries for
    // winner, draw and equipment are passed over.
    if (isAlone) return Note("the first steps", {{}, Of(Chips, Config().TutorialChallengeRewardCnt())});
    if (isMe) Note("a match won", {Of(Chips, game.CurrentGameFinalWinChip)});
    // A winner of 0 is a draw. The entry chips cancel the stake: -500 and +500 leave the balance
    // where it was.
    if (!winner) Note("a draw", {Of(Chips, game.CurrentGameEntryChip())});
    // The loser gets this only if the match was played to its end, the winner in either case; a
    // draw brings none.
    if (isMe || (winner && isToTheEnd)) Note("what he wears", {Of(Chips, Benefit(isMe))});
}

void Book::ListenToMatches(OrventoGS2C::Stub& server) {
    // The boxes are told at the start of the match, before anybody knows whether he will hit them.
    // Each is therefore entered with two options, nothing or its content. An id without a row is
    // passed over.
    const auto noteBoxes = [this](const Dictionary<uint8_t, int32_t>& boxes) {
        for (const auto& [frame, id] : boxes) {
            const auto box = QuestionBoxInfoManager::Instance()->GetQuestionBoxItemInfo(id);
            if (!box) continue;
            using CommonDefine::QuestionBoxType;
            const auto type = box->type == QuestionBoxType::Cash     ? RewardType::Cash
                              : box->type == QuestionBoxType::Chip   ? RewardType::Chip
                              : box->type == QuestionBoxType::Ticket ? RewardType::Ticket
                                                                     : RewardType::Item;
            Note("a box on the lane", {{}, Of({type, box->itemId, static_cast<int32_t>(box->amount)})});
        }
    };
    Hear(server.ReadyToStartVer2Req, [=](const auto&, const auto&, const auto&, const auto&, int, const auto&, const auto&,
                                         const auto& boxes, int, const auto&, const auto&, int, int, bool) { noteBoxes(boxes); });
    Hear(server.NotifyStartTournamentMatchVer2,
         [=](const auto&, const auto&, const auto&, const auto&, int, const auto&, const auto& boxes, int, const auto&,
             const auto&, bool) { noteBoxes(boxes); });
    Hear(server.NotifyStartGame, [this](uint64_t, uint8_t, int64_t fee, int64_t) { NoteStake(fee); });
    Hear(server.NotifyStartQuickFireGame, [this](uint64_t, int64_t fee, int64_t, DateTime, DateTime) { NoteStake(fee); });
    Hear(server.NotifyGameResult, [this](uint8_t end, int winner, int64_t, uint8_t, const auto&, const auto&, const auto&) {
        NoteResult(end == 0, winner);
    });
    Hear(server.NotifyQuickFireGameResult,
         [this](uint8_t end, int winner, int, int, int, int64_t) { NoteResult(end == 0, winner); });
    Hear(server.NotifyMissionProgress, [this](int, int, bool isComplete) {
        // Read before the game handles the message, and only put aside in mission; NoteResult
        // books it.
        const auto reward = isComplete ? MissionManager::Instance()->NextRewardInfo() : nullptr;
        if (reward) mission = Of(RewardIn(reward->rewardType(), reward->itemId(), static_cast<int>(reward->amount())));
    });
    Hear(server.NotifyLevelUp, [this](int level) {
        // The account still has the old level, as this ear comes before the game's handler. A step
        // from 4 to 6 thus enters the rewards of levels 5 and 6 one by one.
        for (int one = AccountManager::Instance()->Level + 1; one <= level; ++one) {
            int chips, cash, tickets;
            AccountInfoManager::Instance()->GetLevelUpReward(one, chips, cash, tickets);
            Note("level " + std::to_string(one), {Of(Chips, chips) + Of(Cash, cash) + Of(Tickets, tickets)});
        }
    });
    Hear(server.UseItemAck, [this](int pid, bool isUsed, int, int item, int) {
        const auto kind = CommonDefine::InGameItem(item);
        if (!isUsed || pid != AccountManager::Instance()->PID) return;
        // The count is from before the use. With one in stock, one is taken from it; with none,
        // the item is bought at that moment and its cash price is entered.
        Note("an item", {AccountManager::Instance()->GetInGameItemCount(kind)
                             ? Of({RewardType::Item, item, -1})
                             : Of(Cash, -ShopInfoManager::Instance()->GetIngameItemProductInfoCost(kind))});
    });
    Hear(server.RollBackFrameAck, [this](bool isDone, int) {
        if (isDone) Note("a frame taken back", {Of(Cash, -Config().RewindCostValue())});
    });
}

void Book::ListenToCups(OrventoGS2C::Stub& server) {
    const auto noteEntry = [this](int code) {
        // The round and its stage are read after the game's handler has run, which is why this ear
        // is registered with Turn::After. The first round costs chips, the second cash.
        const TournamentManager& cup   = *TournamentManager::Instance();
        const auto               stage = cup.CurTournamentStageInfo;
        if (code != Success || !stage) return;
        const bool isFirst = cup.CurRound == 1;
        const Sum  fee     = isFirst ? Of(Chips, stage->nRound1_EntryFee) : Of(Cash, stage->nRound2_EntryFee);
        Note("a cup", isFirst ? std::vector{-fee} : std::vector{-fee, Sum()});  // a ticket pays for the second round
        // The whole fee is claimed, so that the balance also adds up if it is paid back before a
        // result comes. The cup's result forgets the claim.
        Claim("the cup's fee", {fee});
    };
    Hear(server.JoinTournamentAck, noteEntry, Turn::After);
    Hear(server.NotifyResultTournament, [this](EWIN_TYPE, const auto& champion, int prize, const auto& second, int secondPrize) {
        const int me = AccountManager::Instance()->ActorID;
        Forget("the cup's fee");
        if (champion.i32ActorID == me) Note("a cup won", {Of(Chips, prize)});
        if (second.i32ActorID == me) Note("a final lost", {Of(Chips, secondPrize)});
    });
}

void Book::ListenToArcade(OrventoGS2C::Stub& server) {
    Hear(server.PlaySlotMachineAck, [this](bool isPlayed, int, uint8_t bet, int, int prize, uint8_t multiple, DateTime) {
        const auto bonus = SlotMachineInfoManager::Instance()->BonusOf(CommonDefine::SlotMachineTicketType(bet));
        // The tickets staked and the chips won go into one option, as both belong to the same
        // message. The prize is widened to 64 bits before it is multiplied.
        if (isPlayed && bonus)
            Note("the slot machine", {Of(Tickets, -bonus->ticketCount) + Of(Chips, int64_t{prize} * multiple)});
    });
    Hear(server.NotifyRoulette, [this](RouletteResultType result, const std::vector<CReward>& rewards) {
        // The price and the first reward make up one change; at throws if the list is empty.
        if (result == RouletteResultType::Successed)
            Note("the wheel", {Of(Cash, -RouletteInfoManager::Instance()->NeedCash()) + Of(rewards.at(0))});
    });
    // An open game waits for as long as he likes, so after a sign-in only the sum tells whether there was one.
    Hear(server.MiniGameHiLowStartAck, [this](const CNetHiLowDelearPlayInfo& game) {
        const Sum fee = Of(Chips, -HighLowManager::Instance()->GetentryFee(game.btCurSectionID));
        // A dealer's card of 0 means no game, and nothing is entered. Past step 0 the game is
        // already under way, so no fee is due.
        if (game.i32DealerCardNo) Note("a game of hi-lo", game.btCurPlayStepNo ? std::vector{Sum()} : std::vector{fee, Sum()});
    });
    Hear(server.NotifyMiniGameHiLowRewardAck, [this](int, int, int chips) { Note("hi-lo", {Of(Chips, chips)}); });

    // Fees are read once when the listening begins and copied into the ears below, so both the
    // entry and its claim use the same amounts.
    const Sum jackpotChips = Of(Chips, Config().JackpotKingEntryFee()), jackpotCash = Of(Cash, Config().JackpotKingCash());
    Hear(server.JoinJackpotKingGameAck, [=, this](int code, int, const auto&, DateTime) {
        if (code != Success) return;
        // The message does not tell how he paid, so the options are chips, cash or nothing. The
        // claim below offers the same two amounts back.
        Note("a game for the jackpot", {-jackpotChips, -jackpotCash, {}});
        Claim("the jackpot's fee", {jackpotChips, jackpotCash});
    });
    Hear(server.NotifyEndJackpotKingGame, [this](int, int, int chips, const auto&) {
        // The end of the game settles the fee: only the chips it names are entered from here on.
        Forget("the jackpot's fee");
        Note("the jackpot", {Of(Chips, chips)});
    });
    const Sum rushChips = Of(Chips, Config().BwolingRush_entryfee_amount()),
              rushCash  = Of(Cash, Config().BowlingRush_ntryfee_amount());
    Hear(server.JoinBowlingRushGameAck, [=, this](int code) {
        // A refused entry costs nothing and must leave no claim behind.
        if (code != Success) return;
        Note("a run", {-rushChips, -rushCash, {}});
        Claim("the run's fee", {rushChips, rushCash});
    });
    Hear(server.ContinueBowlingRushGameAck, [this](int code) {
        // Going on is paid in cash and leaves no claim, unlike the fee for the run itself.
        if (code == Success) Note("a run that goes on", {Of(Cash, -Config().BowlingRush_continue_currency_amount())});
    });
    Hear(server.EndBowlingRushGameAck, [this](int, int, int chips) {
        // After the end the fee can no longer come back, so its claim goes before the chips won
        // are entered.
        Forget("the run's fee");
        Note("a run's chips", {Of(Chips, chips)});
    });
}

void Book::ListenToRewards(OrventoGS2C::Stub& server) {
    const auto notePaid = [this](uint8_t cost, int item, int count) {
        // A count of 0 asks for what is paid in place of the item. Without such a substitute the
        // reward is entered with its count of 0 and changes nothing.
        const auto instead = count == 0 ? EquipmentInfoManager::Instance()->GetItemSubstituteInfo(item) : nullptr;
        Note("a reward", {instead ? Of(RewardIn(instead->CostType, 0, instead->CostCount))
                                  : Of(RewardIn(RewardCostType(cost), item, count))});
    };
    // The local function is copied into the ear, since the ear is called long after this method
    // has returned.
    Hear(server.NotifyPayReward, [=](bool isPaid, int, uint8_t, uint8_t cost, int item, int count) {
        if (isPaid) notePaid(cost, item, count);
    });
    Hear(server.NotifyPayPeriodicReward, [=](bool isPaid, int, uint8_t, uint8_t cost, int item, int count, uint8_t, int) {
        if (isPaid) notePaid(cost, item, count);
    });
    Hear(server.CollectChipAck, [this](bool isPaid, int) {
        // The message does not tell whether he waited or paid to skip the waiting. The first
        // option is the plain reward, the second the reward after a reset less its cost in cash.
        if (isPaid)
            Note("free chips", {Of(Chips, Config().CollectingReward()), Of(Chips, Config().CollectingCoolTimeResetReward()) +
                                                                            Of(Cash, -Config().CollectingCoolTimeResetCost())});
    });
    Hear(server.NotifyAchievementComplete, [this](int id) {
        const auto award = AchievementInfoManager::Instance()->GetAchievement(std::to_string(id));
        // The award's id comes as a number but is looked up as text; an unknown one is passed
        // over.
        if (award) Note("an award", {Of(RewardIn(award->rewardType, award->rewardItemId, award->rewardAmount()))});
    });
    Hear(server.NotifyWeeklyChallengeReward, [this](const std::vector<CReward>& rewards) {
        for (const CReward& reward : rewards) Note("a gift on the map", {Of(reward)});
    });
    Hear(server.GiftBoxRecvAck, [this](bool isTaken, int, int64_t id) {
        // Looked up by its id before the game's handler hears of it. A gift marked bIsPester
        // brings nothing and is not entered.
        const CGiftBoxInfo* gift = GiftBoxManager::Instance()->GetGiftBox(id);
        if (isTaken && gift && !gift->bIsPester) Note("a gift", {Of({gift->rewardType, gift->i32ItemID, gift->i32ItemCnt})});
    });
    Hear(server.VIPDailyBonusAck, [this](bool isPaid, int) {
        // The message does not name the club, so each subscription on sale becomes one option: the
        // sum of those items in its package that are marked as bonuses.
        std::vector<Sum> bonuses;
        for (const auto& club : ShopInfoManager::Instance()->GetCashShopInfos(CommonDefine::ProductType::SubscribeItem)) {
            Sum& bonus = bonuses.emplace_back();
            for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(club->packageItemID))
                if (item->isVIPBonus) bonus = bonus + Of(Till::RewardOf(*item, item->amount));
        }
        if (isPaid) Note("the club's gifts", std::move(bonuses));
    });
    Hear(server.NotifyFacebookInviteFriendResult, [this](bool isDone, RewardType type, int count, int, int) {
        if (isDone) Note("invitations", {Of({type, 0, count})});
    });
}

void Book::ListenToShop(OrventoGS2C::Stub& server) {
    Hear(server.BuyInGameEquipBallAck, [this](bool isBought, int, int ball) {
        const auto row = ShopInfoManager::Instance()->GetBallProductInfo(ball);
        // A ball has a single price, so there is one option; a row that is missing leaves no
        // entry.
        if (isBought && row) Note("a ball", {Minus(row->buyCostType, row->buyCostValue)});
    });
    // Without that code it is a present.
    const auto noteDesign = [this](bool isBought, int code, int id) {
        const auto row = ShopInfoManager::Instance()->GetCollectEquipmentProductInfo(id);
        if (!isBought || code != Success || !row) return;
        // The message does not name the currency: he paid either the price in the design's own
        // cost type or the one in cash.
        Note("a design", {Minus(row->buyNewCostType, row->buyNewCostValue), Of(Cash, -row->CashBuyCost)});
    };
    Hear(server.BuyInGameEquipPinAck, noteDesign);
    Hear(server.BuyInGameEquipLaneAck, noteDesign);
    Hear(server.BuyEquipGroupAck, [this](bool isBought, int, int id) {
        const auto group = ShopInfoManager::Instance()->GetEquipGroupInfo(id);
        // The empty option covers a set that came without a payment.
        if (isBought && group) Note("a set", {Minus(group->CostType, group->CostValue), {}});
    });
}

/// What the package brings, as it is and as it is on offer, each also with the bonus for buying again.
static std::vector<Sum> ThingsOf(const CashShopInfo& product) {
    // Adds up the package twice, with the usual and with the offered amounts. For 1000 chips, 1500
    // on offer and a bonus of 100 chips the options are 1000, 1100, 1500 and 1600.
    Sum things{}, onOffer{}, bonus{};
    for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(product.packageItemID)) {
        // Items marked as VIP bonuses are entered when VIPDailyBonusAck comes; counted here too,
        // they would be expected twice.
        if (item->isVIPBonus) continue;
        things  = things + Of(Till::RewardOf(*item, item->amount));
        onOffer = onOffer + Of(Till::RewardOf(*item, item->EventAmount));
    }
    // A bonus of another type leaves the sum at zero, so the options with and without it are the
    // same.
    switch (eRepurchaseBonusType(product.repurchaseBonusType)) {
        case eRepurchaseBonusType::Gold: bonus = Of(Book::Cash, product.repurchaseBonusValue); break;
        case eRepurchaseBonusType::Chip: bonus = Of(Book::Chips, product.repurchaseBonusValue); break;
        case eRepurchaseBonusType::Diamond: bonus = Of(Book::Gems, product.repurchaseBonusValue); break;
        default: break;
    }
    return {things, things + bonus, onOffer, onOffer + bonus};
}

/// The store's things come by the web: the balance may have them before the shop has heard of it.
void Book::NoteOrders() {
    using OrderBook::OrderState;
    for (const auto& order : OrderBook::All()) {
        const auto product = ShopInfoManager::Instance()->GetCashShopInfo(order.product);
        const bool isKnown = std::ranges::any_of(entries, [&](const Entry& entry) { return entry.why == order.number; });
        // Passed over are orders without a product, those already booked, and open ones that
        // already have their entry; Close runs this each time and would otherwise enter them
        // again.
        if (!product || std::ranges::count(orders, order.number) || (order.state == OrderState::Open && isKnown)) continue;
        if (order.state == OrderState::Open) {
            // The things of an open order may arrive at any moment or not at all, so they are a
            // claim. The highest count of closes keeps it until it is met or the order is no
            // longer open.
            Claim(order.number, ThingsOf(*product), std::numeric_limits<int>::max());
            continue;
        }
        // The order is no longer open: its claim goes and its number counts as booked, whatever
        // became of it. Only one that was given leaves an entry.
        Forget(order.number);
        orders.push_back(order.number);
        if (order.state != OrderState::Given) continue;
        auto options = ThingsOf(*product);
        // This order was open when the book was opened, so its things may already be in the
        // starting balance. One more option, that of no change, covers this.
        if (std::ranges::count(early, order.number)) options.emplace_back();
        Note("order " + std::to_string(order.product), std::move(options));
    }
}

}  // namespace bowling
