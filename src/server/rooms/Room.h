// A room of the game server: its requests, and what happens by the clock.
//
//     class Shop final : public Room {
//     public:
//         explicit Shop(House& house) : Room(house) { Serve(stub.BuyInGameEquipBallReq, this, &Shop::OnBuy); }
//
//     private:
//         void OnBuy(Player& player, int32_t ball, uint8_t spot) {
//             if (!player.Spend(Value::Chips, PriceOf(ball)))
//                 return player.Tell(&GS2C::BuyInGameEquipBallAck, false, 23, ball);
//             player.Set(Value::Ball, ball, 1, Player::Told::Quietly);  // the answer brings it
//             player.Tell(&GS2C::BuyInGameEquipBallAck, true, 0, ball);
//         }
//     };
//
// GameServer.cpp lists the rooms, and tests/server/HouseTest.h plays with one without any socket. Whatever a handler gets comes
// from a player's client, so look before you believe it.
#pragma once

#include "server/rooms/House.h"

namespace bowling {

class Room {
public:
    using GS2C = OrventoGS2C::Proxy;

    explicit Room(House& house) : house(house), players(house.players), stub(house.stub) {}
    virtual ~Room()   = default;
    Room(const Room&) = delete;

    /// Many times a second. What changes players' things belongs into house.Do.
    virtual void Move() {}
    /// When Move has something to do next, by the house's clock.
    virtual double NextDue() const { return house.Now() + 3600; }
    /// He has got his account; what he should know besides goes out now. In a step.
    virtual void OnSignIn(Player&) {}
    /// His session has ended for good. In a step.
    virtual void OnSignOut(Player&) {}
    /// Something that he has is another thing now. In the step, before it is stored; Player::Gain tells what has grown.
    virtual void OnChange(Player&) {}
    /// A step could not be stored: what a room remembers beside its tables may be ahead of them.
    virtual void OnUndone() {}
    /// His connection is lost, though he may come back, or is there again. In a step.
    virtual void OnAway(Player&, bool /*isAway*/) {}

protected:
    /// The handler takes the player who asks and the request's arguments, exactly as the catalogue has them.
    template <class Owner, class... Args>
    void Serve(Handler<void(Args...)>& request, Owner* owner, void (Owner::*method)(Player&, Argument<Args>...)) {
        request = [this, owner, method](HostId host, const RmiContext&, Argument<Args>... args) {
            house.Serve(host, [&](Player& player) { (owner->*method)(player, args...); });
            return true;
        };
    }

    House&             house;
    Players&           players;
    OrventoC2GS::Stub& stub;
};

}  // namespace bowling
