// The one owner of what players have. Rooms ask here, change here, and never keep a copy.
#pragma once

#include "core/define/Rewards.h"
#include "protocol/Dictionary.h"
#include "protocol/Reward.h"
#include "protocol/ServerRmi.h"
#include "protocol/WireUID.h"
#include "server/store/Accounts.h"
#include "server/store/Values.h"

#include <memory>

namespace bowling {

class Players;

/// Values that are times are kept like this.
int64_t UnixNow();

/// A reward as tables write it.
CReward RewardIn(CommonDefine::RewardCostType type, int item, int amount);

/// Somebody with an account, signed in or not. Good until the end of the step: whoever wants him later keeps his number.
class Player {
public:
    using GS2C = OrventoGS2C::Proxy;
    /// Quiet is for what the answer to a request brings along.
    enum class Told { Yes, Quietly };

    int                Pid() const { return account.pid; }
    int                ActorID() const { return account.pid + 700'000; }  ///< differs, so that every mix-up shows
    std::string        Alias() const { return account.Alias(); }
    std::string        Name() const { return account.ShownName(); }
    const std::string& Country() const { return account.country; }
    const Account&     GetAccount() const { return account; }
    bool               IsIn() const { return host != NoHost; }
    /// His account is gone, and nothing that happens to him is kept or told. He may still be connected, or sit in a match.
    bool HasWithdrawn() const { return hasWithdrawn; }

    // ---- what he has; setting it stores it and tells his client
    int64_t                Get(Value value, int id = 0) const { return values.Get(value, id); }
    std::map<int, int64_t> Of(Value value) const { return values.Of(value); }
    /// How much more of it he has than before this step.
    int64_t Gain(Value value, int id = 0) const;
    void    Set(Value value, int64_t number) { Set(value, 0, number); }
    void    Set(Value value, int id, int64_t number, Told told = Told::Yes);
    void    Add(Value value, int64_t amount) { Set(value, Get(value) + amount); }
    void    Add(Value value, int id, int64_t amount, Told told = Told::Yes) { Set(value, id, Get(value, id) + amount, told); }
    /// False, and nothing happens, if he has less.
    bool Spend(Value value, int64_t amount);
    /// The pieces of a pin set or lane as messages have them: '1' for each that is there.
    std::string CollectionOf(Value pieces, int id) const;
    /// Has he a whole ball, pin set, lane or alley of that number?
    bool Owns(int thing) const;
    /// Gives him whatever it is. For a thing that he has already he gets its substitute. Returns what it was in the end.
    CReward Pay(const CReward& reward, Told told = Told::Yes);
    /// With the levels that it brings, and their rewards.
    void    AddExp(int amount);
    int64_t SecondsToNextHeart() const;  ///< 0 if he has all
    /// Has his client that variant of the game? It says so after each sign-in.
    bool Sees(EABTEST_TYPE variant) const {
        const bool* known = variants.Find(variant);
        return !known || *known;
    }
    bool HasVariants() const { return !variants.empty(); }
    void SetVariants(const Dictionary<EABTEST_TYPE, bool>& his);
    /// Sends his client the value as it is.
    void Show(Value value, int id = 0) const { Show(value, id, Get(value, id)); }

    /// Sends him a message, once the step is stored: player.Tell(&GS2C::NotifyChangeChip, 500). Nothing if he is not there.
    template <RmiId id, class... Args>
    void Tell(const Request<id, void(Args...)> GS2C::*message, std::type_identity_t<Argument<Args>>... args) const {
        if (IsIn() && !hasWithdrawn) (proxy.*message)(host, RmiContext::SecureReliable(), args...);
    }

private:
    friend Players;
    Player(Players& players, const GS2C& proxy, Account account, Values values);

    void Show(Value value, int id, int64_t before) const;
    void Begin();
    void GrowHearts();
    void NoteChange();
    void MendTimes();

    Players&    players;
    const GS2C& proxy;
    Account     account;
    Values      values;
    HostId      host         = NoHost;
    bool        isChanged    = false;  // in this step
    bool        hasWithdrawn = false;

    std::map<Values::Key, int64_t> before;  // this step, what has changed in it
    Dictionary<EABTEST_TYPE, bool> variants;
};

class Players {
public:
    Players(Accounts& accounts, const OrventoGS2C::Proxy& proxy);

    /// Who is signed in there; none for a stranger.
    Player* At(HostId host) const;
    /// Anybody with an account; none if there is no such number.
    Player* Find(int pid);
    /// One value of anybody, where all of him would be too much.
    int64_t Look(int pid, Value value) const;
    /// Everybody who is signed in.
    std::vector<Player*> In() const;
    /// That one, if he is signed in: nobody is loaded for it.
    Player* InWith(int pid) const;
    /// Who has connected as somebody of the town: by that person's own number, which the house does not play then.
    std::map<int, int> Townspeople() const;

    /// How a message to `receiver` names a player: his own id is for himself alone, all others get the game id.
    static WireUID UIDFor(const Player& receiver, int pid);
    static WireUID UIDFor(const Player& receiver, const Player& player) { return UIDFor(receiver, player.Pid()); }
    /// Whom a request means: the number of a player, of one of the house's people, or of nobody. 0 if it makes no sense.
    static int PidOf(const Player& asker, const WireUID& uid);
    /// The same if it is a player.
    Player* ByUID(const Player& asker, const WireUID& uid) { return Find(PidOf(asker, uid)); }

    // ---- for the frame around the rooms
    Player& SignIn(HostId host, const Account& account);
    /// His account has got something new: a name, or a face.
    void   Renew(Player& player, const Account& account);
    void   SignOut(HostId host);
    HostId HostOf(const Player& player) const { return player.host; }
    /// Deletes all that is stored of him. False if the storage fails.
    bool Withdraw(Player& player);
    /// Everybody who has changed in this step.
    void ForChanged(const std::function<void(Player&)>& what);
    /// The step is over: was it stored? Otherwise everything is read anew.
    void EndStep(bool isStored);
    /// Gives the hearts that are due, and mends times that a wrong clock has left.
    void Move();

private:
    friend Player;

    Player& Load(const Account& account);

    Database&                              database;
    Accounts&                              accounts;
    const OrventoGS2C::Proxy&              proxy;
    std::map<int, std::unique_ptr<Player>> players;  // by number; who is not signed in goes with the step
    std::map<HostId, Player*>              hosts;
    std::vector<Player*>                   changed;  // in this step
    std::vector<int>                       guests;   // who goes with it, unless he signs in
};

}  // namespace bowling
