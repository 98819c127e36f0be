// What all rooms of the game server stand in.
#pragma once

#include "protocol/Message.h"
#include "server/rooms/Players.h"

#include <deque>
#include <future>

namespace bowling {

/// However much there is to do, those who play have their turn: a long work goes on in the next one when this is over.
class ShareOfTurn {
public:
    bool IsOver() const { return std::chrono::steady_clock::now() >= end; }

private:
    std::chrono::steady_clock::time_point end = std::chrono::steady_clock::now() + std::chrono::milliseconds(2);
};

/// Whatever changes what players have happens in a step: `Do`. Its changes are stored together; what it sends goes out
/// afterwards, in the order of the calls. If it throws or cannot be stored, nothing has happened.
class House {
public:
    using Change = std::function<void()>;

    explicit House(Accounts& accounts);
    ~House();

    /// Where messages go, and how a session is ended. Until then nobody hears anything.
    void Connect(RmiOutlet& wire, std::function<void(HostId)> endSession);

    /// In seconds, for all that lasts a while. What players wait for goes by it; what a connection needs takes real time, which
    /// is so many seconds times the pace.
    double Now() const { return clock(); }
    /// The least that passes here while a client takes so many seconds: at a quick pace he makes up for his halts.
    double Least(double seconds) const { return pace > 1 ? seconds / 2 : seconds; }

    /// True if the change is stored. A step inside a step belongs to it.
    bool Do(const Change& change);
    /// The number of the last step that has begun: a room that has noted it knows what a failed one has touched.
    int64_t Step() const { return step; }
    /// The same from any other thread, which waits until the game's thread has done it.
    bool DoFromOutside(Change change);
    /// A step for a player's request. A stranger's session ends, and so does that of a player whose request throws.
    void Serve(HostId host, const std::function<void(Player&)>& request);

    /// Of the rooms' own tables. Throws if the storage fails, which ends the step.
    Json::List Query(std::string_view sql, std::initializer_list<Json> values = {});

    /// May a film pay that his client says he has seen? Only the client knows, but nobody sees them faster than this. Each film
    /// counts once, so ask last.
    bool HasSeenVideo(const Player& player);

    /// Draws one of the weights by its size, and returns its place. Nobody can foresee it: what is won goes by it, never by
    /// engine::Random, whose numbers matches send to every client.
    size_t Draw(std::span<const int> weights) const;

    /// One turn: does what others wait for, and what the clock brings.
    void Move();
    /// Does somebody outside still wait? Then the next turn should come at once.
    bool HasErrands();
    /// There are no more turns: whoever waits outside, or comes yet, hears that nothing has happened.
    void Close();

    Database&          database;
    OrventoGS2C::Proxy proxy;
    OrventoC2GS::Stub  stub;
    Players            players;

    std::function<void(HostId)>  EndSession = [](HostId) {};
    std::function<void(Player&)> OnChange   = [](Player&) {};  ///< as Room has it
    std::function<void()>        OnUndone   = [] {};
    std::function<int(HostId)>   Ping       = [](HostId) { return 0; };  ///< milliseconds to the client and back
    std::function<double()>      clock;
    std::function<uint64_t()>    chance;    ///< any number, each equally likely
    double                       pace = 1;  ///< how many times as fast as real time matches run
    double                       patience;  ///< how many times as long as usual players may take for turns and answers

private:
    /// Keeps messages back while a step lasts.
    class Outbox final : public RmiOutlet {
    public:
        bool SendRmi(std::span<const HostId> hosts, const RmiContext& context, const Message& message) override;
        void Hold() { isHolding = true; }
        void End(bool isStored);

        RmiOutlet* wire = nullptr;

    private:
        struct Letter {
            std::vector<HostId> hosts;
            RmiContext          context;
            Message             message;
        };
        std::vector<Letter> letters;
        bool                isHolding = false;
    };

    /// What another thread wants done.
    struct Errand {
        Change             change;
        std::promise<bool> isDone;
    };

    void DoErrands();

    Outbox                outbox;
    std::map<int, double> videos;  // when a player has last told of one; kept when he goes, or coming back would pay
    bool                  isInStep = false;
    int64_t               step     = 0;
    int64_t               second   = 0;  // in which hearts were last looked after
    std::mutex            guard;
    std::deque<std::shared_ptr<Errand>> errands;
    bool                                isClosed = false;
};

}  // namespace bowling
