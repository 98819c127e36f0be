/*
 * Turns accepted connections into sessions and carries remote calls both ways, driven by FrameMove
 * on the calling thread. A link belongs to a Visitor until its hello has matched and Certify has
 * found or made a session for it; then it moves into the Session, which can outlive it. Outgoing
 * messages wait in the session's queue until the client reports to have them, so a new connection
 * can repeat what the old one lost. Ending a session only marks it, and FrameMove erases it after
 * all reading is done, which is why handlers may end sessions at any moment.
 */
#include "server/sessions/SessionServer.h"

#include "engine/formats/Cipher.h"
#include "engine/log/Log.h"
#include "net/session/Link.h"

#include <ctime>

namespace bowling {

using namespace TethraSocket;
using engine::LogInfo;
using engine::LogWarning;

namespace {

// All in seconds. Patience comes on top of reConnectionDelay: with its default of 30, a lost
// session is kept for 60.
constexpr double HandshakeWithin = 10, Patience = 30, ReportEvery = 5;
constexpr int    ReportAfter = 50, MostWaiting = 10'000, MessagesATurn = 100, MostReplaced = 1000;
// What may wait for one session is its share of 1 GiB, within these bounds: up to 64 sessions get
// 16 MiB each, 1024 get 1 MiB, and from 4096 on it stays at 256 KiB, even if the sum then exceeds
// the whole.
constexpr size_t LeastWaiting = 256 << 10, WaitingOfAll = 1 << 30;
constexpr size_t LargestWaiting = 16 << 20;                        // bytes of messages that a client has not reported to have
constexpr auto   TimeATurn      = std::chrono::microseconds(500);  // of one session
constexpr auto   TimeOfAll      = std::chrono::milliseconds(4);
constexpr double RememberedFor = 10, MostWeight = 25;  // seconds; square milliseconds
constexpr double Noticed = 0.2;                        // milliseconds
constexpr double Burst   = 10;                         // what may be sent within so many seconds may come at once

double SteadySeconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// Of this thread's work alone: what the machine does meanwhile for others is no player's fault.
double WorkedMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// A returning client is recognised by this alone, so it is random and not counted up like host
// ids.
std::string NewGuid() { return engine::ToHex(engine::RandomBytes(16)); }

bool Send(Link& link, const SessionData& data) { return link.Send(FrameKind::User, SessionDataToByteArray(data).Bytes()); }
bool Send(Link& link, const CustomMessage& message) {
    return link.Send(FrameKind::Rmi, message.msg.Bytes(), true);  // small ones go as they are
}

}  // namespace

struct SessionServer::Visitor {
    std::unique_ptr<Link> link;  // none once it has moved on or was sent away
    double                since;
    // Set by Welcome, and so also tells whether the hello has been heard: only then may session
    // data follow.
    HostId                host = NoHost;
};

// What stays of a player between connections. The host id and guid never change, while the link is
// replaced at each return; lostTime means something only while there is no link.
struct SessionServer::Session {
    HostId                host;
    std::string           guid;
    std::unique_ptr<Link> link;  // none while the player is away
    CustomMessageQueue    queue;
    double                lostTime      = 0;
    int                   reportedCount = 0;
    double                reportTime    = 0;
    double                weight        = 0;  // what he has lately cost
    double                sent          = 0;  // messages, beyond what each may always send
    bool                  hasEnded      = false;
};

SessionServer::SessionServer(const SessionServerParam& param) : SessionServer(param, SteadySeconds) {}
// Timeouts, reports and the fading of weights follow this clock. The time limits of a turn are
// measured by steady_clock, whatever is passed here.
SessionServer::SessionServer(const SessionServerParam& param, Clock clock)
    : clock(std::move(clock)),
      param(param),
      listener(std::make_unique<Listener>(param.address, param.port, param.privateKey)) {}

SessionServer::~SessionServer() {
    // The proxy outlives the server and would otherwise keep a pointer to it.
    if (proxy) proxy->AttachOutlet(nullptr);
}

void SessionServer::Attach(RmiProxy& newProxy, RmiStub& newStub) {
    proxy = &newProxy;
    stub  = &newStub;
    proxy->AttachOutlet(this);
}

uint16_t SessionServer::Port() const { return listener->Port(); }

void SessionServer::FrameMove() {
    while (auto link = listener->Accept()) visitors.push_back(std::make_unique<Visitor>(Visitor{std::move(link), clock()}));
    // Visitors come before sessions, so whoever is certified now can already be served in this
    // turn.
    for (auto& visitor : visitors) Receive(*visitor);
    std::erase_if(visitors, [](const auto& visitor) { return !visitor->link; });

    ReceiveAll();
    for (auto it = sessions.begin(); it != sessions.end();) {
        if (it->second->hasEnded) {
            // Copied, as erasing destroys the entry. The session is gone before the handler hears
            // of it, so Find no longer knows the host there.
            HostId host = it->first;
            it          = sessions.erase(it);
            if (OnSessionEnd) OnSessionEnd(host);
        } else {
            ++it;
        }
    }
}

/// Who asks little comes first, however many others there are who want much: they share what is left of the turn. Times count by
/// their squares, so that many cheap requests weigh less than a dear one.
void SessionServer::ReceiveAll() {
    using Time        = std::chrono::steady_clock;
    const double now  = clock();
    // After 10 seconds about 37 % of a weight is left, however many turns lie between.
    const double past = now - std::exchange(lastTurn, now), kept = std::exp(-past / RememberedFor);
    // The plain pointers are good for this walk only: sessions are added before it, in Certify,
    // and erased after it, in FrameMove.
    order.clear();
    for (auto& [host, session] : sessions) {
        session->weight *= kept;
        // With a limit of 20 messages a second, a turn 0.1 seconds after the last takes 2 off. It
        // stops at 0, so silence saves up nothing.
        session->sent = std::max(0.0, session->sent - past * messagesASecond);
        order.emplace_back(session->weight, session.get());
    }
    std::ranges::sort(order, {}, &std::pair<double, Session*>::first);
    hasMore           = false;
    auto       start  = Time::now();
    const auto end    = start + TimeOfAll;
    double     worked = WorkedMilliseconds();
    for (const auto& [weight, session] : order) {
        // Start has moved on to the end of the last session's work, so the first in the order is
        // served in any case. Those left out gain no weight and tend to come earlier next time.
        if (start > end) return void(hasMore = true);
        Receive(*session);
        const auto next = Time::now();
        double     took = std::chrono::duration<double, std::milli>(next - std::exchange(start, next)).count();
        if (took > Noticed) {  // asked only then, for that clock is slow
            // The earlier reading may be several quick sessions old, so the difference can include
            // their work too; the smaller of both figures is taken. 3 milliseconds by the wall
            // with 0.5 of work count as 0.5.
            const double before = std::exchange(worked, WorkedMilliseconds());
            took                = std::min(took, worked - before);
        }
        // One request of 2 milliseconds adds 4, twenty of 0.2 add only 0.8. From the cap of 25, a
        // weight fades to 1 in about 32 seconds.
        session->weight = std::min(session->weight + took * took, MostWeight);  // or he would wait too long for being forgiven
    }
}

// Stops as soon as Certify has taken the link away: frames behind the session data belong to the
// session and are read there.
void SessionServer::Receive(Visitor& visitor) {
    while (visitor.link) {
        auto frame = visitor.link->Receive();
        if (!frame) break;
        if (frame->kind == FrameKind::Hello && visitor.host == NoHost)
            Welcome(visitor, frame->body);
        else if (frame->kind == FrameKind::User && visitor.host != NoHost)
            Certify(visitor, ByteArrayToSessionData(frame->body));
        else
            visitor.link.reset();  // nothing else is said before the session has begun
    }
    if (visitor.link && (!visitor.link->Error().empty() || clock() - visitor.since > HandshakeWithin)) visitor.link.reset();
}

void SessionServer::Welcome(Visitor& visitor, std::span<const uint8_t> hello) {
    uint16_t framing = 0;
    size_t   idSize  = param.protocolVersion.size();
    // The hello starts with the bytes of the protocol version, and the framing version follows.
    // The length is compared first, as a short hello would be read beyond its end.
    bool     isSameProtocol =
        hello.size() >= idSize && std::equal(param.protocolVersion.begin(), param.protocolVersion.end(), hello.begin());
    if (isSameProtocol) MessageReader(hello.subspan(idSize)).Read(framing);
    Message answer;
    if (framing == FramingVersion) {
        // Each welcomed visitor uses up a number, even one who then returns to an older session.
        // Counting starts after ServerHost, so nobody gets the server's own id.
        visitor.host = ++lastHost;
        answer.Write(visitor.host);
        visitor.link->Send(FrameKind::Welcome, answer.Bytes());
        return;
    }
    LogWarning("refused a client that speaks another ", isSameProtocol ? "framing" : "protocol",
               " version: client and server must be of the same build");
    answer.Write(static_cast<int32_t>(ErrorKind::Refused));
    answer.Write(int32_t{isSameProtocol});
    answer.Write("client and server speak different versions");
    visitor.link->Send(FrameKind::Refuse, answer.Bytes());
    visitor.link.reset();
}

void SessionServer::Certify(Visitor& visitor, const SessionData& data) {
    Session* session = nullptr;
    // Who wants to return but has no guid cannot name a session, so he gets a new one.
    if (data.type == SessionDataType::FirstConnection || (data.type == SessionDataType::ReConnection && data.guid.empty())) {
        session = (sessions[visitor.host] = std::make_unique<Session>(Session{visitor.host, NewGuid()})).get();
    } else if (data.type == SessionDataType::ReConnection) {
        auto known =
            std::find_if(sessions.begin(), sessions.end(), [&](const auto& entry) { return entry.second->guid == data.guid; });
        // What was on its way over the old connection is sent again, so it must not be read there any more.
        if (known != sessions.end() && !known->second->hasEnded &&
            known->second->queue.RecvLastPacketFromTarget(data.recvedLastPacketIndex))
            session = known->second.get();
    }
    if (!session) {
        LogInfo("refused a client whose session is unknown or has expired");
        // The session itself may be erased by now, so the reason has to come from the remembered
        // guids.
        const bool isReplaced = std::ranges::count(replaced, data.guid) > 0;
        Send(*visitor.link, {.message = std::string(isReplaced ? SignedInElsewhere : ""), .type = SessionDataType::Reject});
        visitor.link.reset();
        return;
    }
    // If the loss of the old link was not noticed yet, it is dropped here, and OnSessionAway
    // reports the return without having reported the loss.
    session->link = std::move(visitor.link);
    // Success must go first: its count tells the client which of his messages arrived. Then
    // follows, in order, what he has not reported to have.
    Send(*session->link, {session->host, session->guid, "", SessionDataType::Success, session->queue.recvPacketCount});
    for (const CustomMessage& message : session->queue.msgs) Send(*session->link, message);
    session->reportedCount = session->queue.recvPacketCount;
    session->reportTime    = clock();
    // A returning session keeps its old id: if host 5 comes back as visitor 9, he stays 5. Only a
    // new session has the visitor's number.
    const bool isNew       = session->host == visitor.host;
    if (isNew && OnSessionBegin) OnSessionBegin(session->host);
    if (!isNew && OnSessionAway) OnSessionAway(session->host, false);
}

void SessionServer::Receive(Session& session) {
    const auto end = std::chrono::steady_clock::now() + TimeATurn;
    for (int count = 0; session.link && !session.hasEnded; ++count) {
        // Looked at between messages, so a single slow handler can overrun the time. Returning
        // here also puts off the checks below until a later turn, when the rest has been read.
        if (count == MessagesATurn || std::chrono::steady_clock::now() > end) {
            hasMore = true;
            return;
        }
        auto frame = session.link->Receive();
        if (!frame) break;
        // At 20 messages a second, 200 may come at once and the next one ends the session. Frames
        // of every kind count.
        if (++session.sent > messagesASecond * Burst) return End(session, "too many messages came from the player");
        if (frame->kind == FrameKind::Rmi)
            HandleRmi(session, *frame);
        else if (frame->kind == FrameKind::User)
            HandleUserMessage(session, ByteArrayToSessionData(frame->body));
    }
    if (session.hasEnded) return;

    double now = clock();
    // Asked only after the frames have been read, so what arrived before the loss is still
    // handled.
    if (session.link && !session.link->Error().empty()) {
        session.link.reset();
        session.lostTime = now;
        if (OnSessionAway) OnSessionAway(session.host, true);
    }
    if (session.link && now - session.reportTime >= ReportEvery) ReportCount(session);
    if (!session.link && now - session.lostTime > param.reConnectionDelay + Patience)
        End(session, "the player did not come back");
}

void SessionServer::HandleRmi(Session& session, const Frame& frame) {
    // Counted before it is handled, and even without a stub: the number stands for messages
    // received, and the client relies on it when he returns.
    ++session.queue.recvPacketCount;
    MessageReader reader(frame.body);
    auto          compression = frame.isPacked ? CompressionMode::Zip : CompressionMode::None;
    try {
        if (stub) stub->ProcessReceivedMessage({reader, session.host, false, EncryptionMode::Secure, compression}, nullptr);
    } catch (const std::exception& error) { return End(session, std::string("a handler has failed: ") + error.what()); }
    // A handler that throws or a message that cannot be read costs only this player his session;
    // the others go on.
    if (reader.Broken())
        End(session, "a message made no sense: " + reader.Error());
    else if (!session.hasEnded && session.queue.recvPacketCount - session.reportedCount >= ReportAfter)
        ReportCount(session);
}

void SessionServer::HandleUserMessage(Session& session, const SessionData& data) {
    if (data.type == SessionDataType::RecvedLastPacketIndex) {
        // Here an impossible count is only logged, while Certify refuses a return that brings one.
        if (!session.queue.RecvLastPacketFromTarget(data.recvedLastPacketIndex))
            LogWarning("host ", session.host, " reports ", data.recvedLastPacketIndex, " received messages, which cannot be");
    } else if (data.type == SessionDataType::Closed) {
        End(session, "");
    }
}

void SessionServer::ReportCount(Session& session) {
    // Set even if there is nothing to report, so that the next look is again 5 seconds away.
    session.reportTime = clock();
    if (session.reportedCount == session.queue.recvPacketCount) return;
    session.reportedCount = session.queue.recvPacketCount;
    Send(*session.link, {session.host, "", "", SessionDataType::RecvedLastPacketIndex, session.reportedCount});
}

void SessionServer::End(Session& session, const std::string& why, std::string_view told) {
    // Only the first call counts, so its reason is the one that is logged and told.
    if (std::exchange(session.hasEnded, true)) return;
    if (!why.empty()) LogInfo("the session of host ", session.host, " has ended: ", why);
    if (!session.link) return;
    Send(*session.link, {.message = std::string(told), .type = SessionDataType::Reject});
    session.link->Close();  // the link itself stays until nobody reads its frames any more
}

void SessionServer::EndSession(HostId host) {
    if (Session* session = Find(host)) End(*session, "the server wanted it");
}

void SessionServer::EndForAnother(HostId host) {
    Session* session = Find(host);
    if (!session) return;
    // Kept for a player who is away and so cannot be told now: Certify looks here when he comes
    // back.
    replaced.push_back(session->guid);
    if (replaced.size() > MostReplaced) replaced.pop_front();
    End(*session, "the player has signed in on another device", SignedInElsewhere);
}

int SessionServer::PingOf(HostId host) const {
    const Session* session = Find(host);
    return session && session->link ? session->link->Ping() : 0;
}

// Also finds sessions that have ended but are not erased yet, so SendRmi has to check hasEnded
// itself.
SessionServer::Session* SessionServer::Find(HostId host) const {
    auto found = sessions.find(host);
    return found == sessions.end() ? nullptr : found->second.get();
}

bool SessionServer::SendRmi(std::span<const HostId> hosts, const RmiContext& context, const Message& message) {
    // Refused before it enters any queue, so no host gets it.
    if (message.Size() > Link::LargestBody) {
        engine::LogError("a message of ", message.Size(), " bytes is too large; it was not sent");
        return false;
    }
    // A crowd of clients who ask and never listen must not fill the memory.
    const size_t most       = std::clamp(WaitingOfAll / std::max<size_t>(sessions.size(), 1), LeastWaiting, LargestWaiting);
    // True only if there are hosts and each has a session that has not ended; one missing host
    // does not keep the message from the others.
    bool         isAccepted = !hosts.empty();
    for (HostId host : hosts) {
        Session* session = Find(host);
        if (!session || session->hasEnded) {
            isAccepted = false;
            continue;
        }
        // Queued first, then sent from the queue: for a player who is away, that is all that
        // happens until Certify sends it.
        const int waiting = session->queue.NotifySendByProxy(host, "", 0, context, message);
        if (waiting > MostWaiting || session->queue.size > most)
            End(*session, "too many messages wait for the player");
        else if (session->link)
            Send(*session->link, session->queue.msgs.back());
    }
    return isAccepted;
}

}  // namespace bowling
