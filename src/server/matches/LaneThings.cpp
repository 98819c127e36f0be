// What players use, pick up and say during a game.
#include "core/define/Modes.h"
#include "core/define/Shop.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "protocol/ErrorCodes.h"
#include "server/matches/LaneSeat.h"
#include "server/matches/Prices.h"
#include "simulation/BowlingDefine.h"

namespace bowling {

using CommonDefine::EquipTitleType;
using CommonDefine::QuestionBoxType;
using GS2C = OrventoGS2C::Proxy;
using enum COMMON_ERROR_CODE;

static const ShardConfigInfo& Config() { return *ShardConfigInfo::Instance(); }

// Every check comes before the payment, so a refused request costs nothing. The answer reads the
// stock at the moment it is given, which after a success is without the item just used.
void Lane::OnUseItem(Player& player, int item) {
    Seat*      seat   = SeatOf(player);
    const auto answer = [&](COMMON_ERROR_CODE code) {
        player.Tell(&GS2C::UseItemAck, player.Pid(), code == ERROR_SUCCESS, static_cast<int>(code), item,
                    static_cast<int>(player.Get(Value::Item, item)));
    };
    if (!seat || state != State::Playing) return answer(ERROR_PROGRESS_BATTLE_USEITEM_ISNOT_BATTLE);
    if (!HasTurn(*seat)) return answer(ERROR_PROGRESS_BATTLE_USEITEM_ISNOT_MY_TURN);
    const auto price = PriceOfItem(item);
    if (!price) return answer(ERROR_PROGRESS_BATTLE_USEITEM_INVALID_ITEMID);
    if (seat->usedItems.contains(item)) return answer(ERROR_PROGRESS_BATTLE_USEITEM_DUPLICATED_REQUEST);
    // What he owns goes first. Only with none left does he pay the price, a pair of what it is
    // paid in and how much; an item whose amount is 0 or less cannot be bought here.
    if (player.Get(Value::Item, item) > 0)
        player.Add(Value::Item, item, -1, Player::Told::Quietly);  // the answer tells how many are left
    else if (price->second <= 0 || !player.Spend(price->first, price->second))
        return answer(ERROR_PROGRESS_BATTLE_USEITEM_LACKOF_ITEMCOST);
    // Entered only after payment, so that somebody who lacked the money may ask again for the same
    // throw.
    seat->usedItems.insert(item);
    ++seat->itemsUsed;
    answer(ERROR_SUCCESS);
    if (&OtherOf(*seat) == seat) return;
    // The number left is read now and carried along, so the other one hears it as it was at the
    // use, whatever has changed since.
    WhenSeen(*seat, [this, seat, pid = player.Pid(), item, left = static_cast<int>(player.Get(Value::Item, item))] {
        Tell(OtherOf(*seat), &GS2C::UseItemAck, pid, true, static_cast<int>(ERROR_SUCCESS), item, left);
    });
}

/// The ball picks it up, and who has thrown has paid: otherwise he could take what lies in a cup, leave it and come again.
void Lane::OnPickBox(Player& player, int id) {
    Seat* seat = SeatOf(player);
    if (!seat || !HasTurn(*seat) || !seat->isRolling) return;
    // Once a frame has ended, the next throw belongs to the following one: with frame 3 ended this
    // is 4.
    const int      frame = seat->bowler.Frame() + seat->bowler.HasEndedFrame();
    const int32_t* here  = boxes.Find(static_cast<uint8_t>(frame));
    const auto     box   = QuestionBoxInfoManager::Instance()->GetQuestionBoxItemInfo(id);
    // The insertion stands last, so that a wrong id does not mark the frame. It fails if the frame
    // is already in the set, which allows one box for each frame.
    if (!here || *here != id || !box || !seat->pickedBoxes.insert(frame).second) return;
    const auto amount = static_cast<int32_t>(box->amount);
    switch (box->type) {
        case QuestionBoxType::Cash: player.Pay({RewardType::Cash, 0, amount}); break;
        case QuestionBoxType::Chip: player.Pay({RewardType::Chip, 0, amount}); break;
        case QuestionBoxType::Ticket: player.Pay({RewardType::Ticket, 0, amount}); break;
        case QuestionBoxType::InGameItem: player.Pay({RewardType::Item, box->itemId, amount}); break;
        default: break;
    }
}

/// Takes back the frame before the open one, for its price. Items for the ball in his hand stay on it.
void Lane::OnRewind(Player& player) {
    Seat*      seat  = SeatOf(player);
    // With Frame() at 4 this is 3 while that frame is open and 4 once it has ended. With Frame()
    // at 1 and still open it is 0, which the check below refuses.
    const int  frame = seat ? seat->bowler.Frame() + seat->bowler.HasEndedFrame() - 1 : 0;
    const bool isPossible =
        seat && game.isSingle && state == State::Playing && frame >= 1 && seat->rewinds < Config().RewindMaxCount();
    // Spend stands behind the other conditions, so he is charged only when everything else allows
    // the rewind.
    if (!isPossible || !player.Spend(Value::Cash, Config().RewindCostValue()))
        return player.Tell(&GS2C::RollBackFrameAck, false, 0);
    ++seat->rewinds;
    seat->bowler.Rewind(frame);
    player.Tell(&GS2C::RollBackFrameAck, true, frame);
}

/// Players say what stands ready for them, and nothing else.
void Lane::OnChat(Player& player, const std::string& key) {
    // Built once, at the first chat. The numbers run from 0 to one below networkChatCount, and a
    // key outside the set is dropped without an answer.
    static const std::set<std::string> phrases = [] {
        std::set<std::string> all = {"Game_Chat_NoMoney"};
        for (int i = 0; i < BowlingDefine::networkChatCount; ++i) all.insert("Game_Chat_" + std::to_string(i));
        return all;
    }();
    if (SeatOf(player) && phrases.contains(key)) TellAll(&GS2C::NotifySendChat, player.Pid(), key);
}

void Lane::OnBackground(Player& player, uint8_t stage) {
    if (const Seat* seat = SeatOf(player); seat && !game.isSingle) Tell(OtherOf(*seat), &GS2C::NotifyChangeStage, stage);
}

void Lane::OnWorn(Player& player, EquipTitleType type) {
    const Seat* seat = SeatOf(player);
    if (!seat || game.isSingle) return;
    const Seat&   other   = OtherOf(*seat);
    constexpr int Success = static_cast<int>(ERROR_SUCCESS);
    // The other client gets the change as a successful answer under the wearer's pid. Types
    // besides these three are passed over.
    if (type == EquipTitleType::Ball) Tell(other, &GS2C::ChangeInGameEquipBallAck, seat->pid, true, Success, BallOf(player));
    if (type == EquipTitleType::Pin)
        Tell(other, &GS2C::ChangeInGameEquipPinAck, seat->pid, true, Success, PinsOf(player).m_i32ID);
    if (type == EquipTitleType::Lane)
        Tell(other, &GS2C::ChangeInGameEquipLaneAck, seat->pid, true, Success, LaneOf(player).m_i32ID);
}

}  // namespace bowling
