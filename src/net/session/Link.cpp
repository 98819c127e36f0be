/*
 * Carries frames over TLS between an owner, who calls Link from his own thread, and a Socket,
 * whose handlers run on one background thread. Outgoing frames are collected in `outgoing` under a
 * lock and written from there in batches. Incoming bytes are gathered in `input`, cut into frames
 * by Unpack and left in `incoming`, until Receive takes the whole heap at once and walks through
 * it. A Socket keeps itself alive through its pending handlers, so it can deliver its last frames
 * after the Link is gone. A Listener works the same way: its Door accepts and encrypts in the
 * background, and Accept picks up the results.
 */
#include "net/session/Link.h"

#include "engine/formats/Zip.h"
#include "engine/log/Log.h"
#include "net/session/Cable.h"
#include "net/session/Tls.h"

#include <asio.hpp>

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

namespace bowling {

namespace ssl = asio::ssl;
using asio::ip::tcp;
using std::chrono::seconds;
using std::chrono::steady_clock;

namespace {

constexpr auto    AskAfter = seconds(3), DeadAfter = seconds(10), CloseWithin = seconds(1);
// The header is four bytes of length, one of kind and one of flags. The length counts kind, flags
// and body, but not itself.
constexpr size_t  HeaderSize = 6, MostWaiting = 16 << 20;  // bytes that the owner has not taken, or the other side not received
constexpr size_t  SmallestPacked     = 256;
constexpr size_t  LargestOfStrangers = 4 << 10;                           // body of a guest who has no session yet
// A guest who has used up 256 KiB rests for 256 KiB / 4 MiB per second, that is 62.5 milliseconds.
constexpr size_t  UnpackedAtOnce = 256 << 10, UnpackedASecond = 4 << 20;  // bytes for one guest
constexpr uint8_t PackedFlag = 1;

std::mutex              bellGuard;
std::condition_variable bell;
// A running number instead of a flag, so that several threads can wait and none takes the news
// from another.
uint64_t                rings = 0;

void Ring() {
    std::lock_guard lock(bellGuard);
    ++rings;
    bell.notify_all();
}

int64_t Microseconds() {
    return std::chrono::duration_cast<std::chrono::microseconds>(steady_clock::now().time_since_epoch()).count();
}

// Close counts up before it posts its work, so the exit handler below cannot overlook a link whose
// closing has not begun yet.
std::atomic<int> closing = 0;  // links that still deliver

/// One thread serves all sockets. It outlives every static object that may hold a link, and the process waits for last words.
asio::io_context& Sockets() {
    // Context and thread are never deleted: a static object that is destroyed late can still post
    // to them.
    static auto* sockets = [] {
        // Exit handlers run in reverse order of their registration. Ours, registered later, thus
        // stops the thread while OpenSSL still works.
        OPENSSL_init_ssl(0, nullptr);  // first, so that its own clean-up comes last
        static auto* context = new asio::io_context(1);
        static auto* thread  = new std::thread([] {
            // Without this guard run() would return as soon as no socket has anything pending, and
            // later posts would never be served.
            auto work = asio::make_work_guard(*context);
            context->run();
        });
        std::atexit([] {
            for (auto end = steady_clock::now() + CloseWithin; closing > 0 && steady_clock::now() < end;)
                std::this_thread::sleep_for(std::chrono::milliseconds(2));
            context->stop();
            thread->join();
        });
        return context;
    }();
    return *sockets;
}

/// The time, as the body of a frame.
using TimeStamp = std::array<uint8_t, sizeof(int64_t)>;
// In the byte order and by the steady clock of this machine, so it means something only here. The
// other side just sends it back unchanged.
TimeStamp Stamp() {
    TimeStamp     body;
    const int64_t now = Microseconds();
    std::memcpy(body.data(), &now, sizeof now);
    return body;
}
// A body of the wrong size counts as time 0 instead of being read beyond its end.
int64_t ReadStamp(std::span<const uint8_t> body) {
    int64_t time = 0;
    if (body.size() == sizeof time) std::memcpy(&time, body.data(), sizeof time);
    return time;
}

// Adds one frame behind what is already there. A body of 10 bytes gets the length 12 and takes up
// 16 bytes.
void Append(std::vector<uint8_t>& to, FrameKind kind, uint8_t flags, std::span<const uint8_t> body) {
    auto   length = static_cast<uint32_t>(body.size() + 2);
    size_t start  = to.size();
    to.resize(start + HeaderSize + body.size());
    std::memcpy(&to[start], &length, 4);
    to[start + 4] = static_cast<uint8_t>(kind);
    to[start + 5] = flags;
    std::copy(body.begin(), body.end(), to.begin() + static_cast<ptrdiff_t>(start + HeaderSize));
}

std::span<const uint8_t> AsBytes(const std::string& text) { return {reinterpret_cast<const uint8_t*>(text.data()), text.size()}; }
std::string_view AsText(std::span<const uint8_t> bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

}  // namespace

/// The half of a link that lives with the sockets. Members below `guard` are shared with the owner's thread, all others are not.
class Link::Socket : public std::enable_shared_from_this<Socket> {
public:
    // `tls` is declared before `stream` and so is ready for it. It must be read through `this`,
    // because the parameter of the same name has been moved from.
    Socket(std::shared_ptr<ssl::context> tls, tcp::socket socket, bool isGuest = false)
        : tls(std::move(tls)),
          stream(std::move(socket), *this->tls),
          timer(Sockets()),
          rest(Sockets()),
          resolver(Sockets()),
          isGuest(isGuest),
          isStranger(isGuest) {}

    // The server is known by its key alone, not by who issued its certificate; an empty
    // fingerprint matches no server. Runs on the socket thread, like everything here that touches
    // the stream.
    void Connect(const std::string& address, uint16_t port, const std::string& fingerprint) {
        stream.set_verify_mode(ssl::verify_peer);
        stream.set_verify_callback([fingerprint](bool, ssl::verify_context& context) {
            X509* certificate = X509_STORE_CTX_get0_cert(context.native_handle());
            return !fingerprint.empty() && certificate && PublicKeyOf(X509_get0_pubkey(certificate)) == fingerprint;
        });
        // Started first, so that looking up the address, connecting and the handshake together
        // have to be done within about DeadAfter.
        Watch();
        resolver.async_resolve(address, std::to_string(port),
                               [self = shared_from_this()](std::error_code error, tcp::resolver::results_type endpoints) {
                                   if (error) return self->End("unknown address: " + error.message());
                                   if (IsCableOut()) return self->End("the cable is out");
                                   asio::async_connect(self->stream.next_layer(), endpoints,
                                                       [self](std::error_code error, const tcp::endpoint&) {
                                                           if (error) return self->End("no connection: " + error.message());
                                                           self->Encrypt(ssl::stream_base::client, [] {});
                                                       });
                               });
    }

    // Makes the link usable. `done` runs before the first read, so a guest is already in the
    // Door's list when his first frame is unpacked.
    void Encrypt(ssl::stream_base::handshake_type side, std::function<void()> done) {
        std::error_code ignored;
        stream.next_layer().set_option(tcp::no_delay(true), ignored);
        stream.async_handshake(side, [self = shared_from_this(), done = std::move(done)](std::error_code error) {
            if (error) return self->End("no encryption: " + error.message());
            // The handshake may have succeeded just before the link was ended, with this handler
            // already in the queue.
            if (self->hasEnded) return;
            self->isOpen = true;
            done();
            self->Read();
            // Frames sent before the handshake are still waiting: their Write returned early and
            // left isWoken set, so later Sends did not post another. This call makes up for it.
            self->Write();
        });
    }

    /// Looks after the other side once a second.
    void Watch() {
        timer.expires_after(seconds(1));
        timer.async_wait([self = shared_from_this()](std::error_code error) {
            // Close uses the same timer for its deadline. If this handler was already due by then,
            // setting the timer again would cancel that deadline.
            if (error || self->hasEnded || self->isLeaving) return;
            auto silence = steady_clock::now() - self->lastHeard;
            // While we do not read, the silence is our own doing, so the count starts again
            // afterwards.
            if (self->isPaused || self->isResting)
                self->lastHeard = steady_clock::now();
            else if (silence > DeadAfter)
                return self->End("the other side is silent");
            else if (silence > AskAfter && self->isGreeted)
                self->Ping();
            self->Watch();
        });
    }

    // Called by the owner and by the socket thread. The waiting bytes are checked before the new
    // body is added, so `outgoing` may exceed the limit by one frame.
    bool Send(FrameKind kind, std::span<const uint8_t> body, uint8_t flags) {
        bool isTooMuch;
        {
            std::lock_guard lock(guard);
            if (isClosing || !error.empty()) return false;
            isTooMuch = body.size() > LargestBody || outgoing.size() > MostWaiting;
            if (kind == FrameKind::User) isStranger = false;  // his session begins
            if (isTooMuch)
                error = "more to send than a link can take";  // at once, so that no later frame slips through
            else
                Append(outgoing, kind, flags, body);
            // A Write that is already posted will take this frame along, so many small frames in a
            // row cost one post and leave in one go.
            if (!isTooMuch && std::exchange(isWoken, true)) return true;
        }
        // The error was set above and the first reason stays, so the empty text given to End is
        // never seen.
        asio::post(Sockets(), [self = shared_from_this(), isTooMuch] { isTooMuch ? self->End("") : self->Write(); });
        return !isTooMuch;
    }

    /// Sends the time, which comes back with the answer.
    int Ping() {
        Send(FrameKind::Ping, Stamp(), 0);
        return ping;
    }

    // `frames` must be empty, because the swap puts its content into `incoming`. The size test is
    // the one by which Unpack paused, so reading resumes exactly when it had stopped for this
    // heap.
    void Take(std::vector<uint8_t>& frames) {
        std::lock_guard lock(guard);
        frames.swap(incoming);
        if (frames.size() > MostWaiting) asio::post(Sockets(), [self = shared_from_this()] { self->Resume(); });
    }

    std::string Error() {
        std::lock_guard lock(guard);
        // The end is held back while frames are waiting, so that the owner still sees what came
        // before it, such as a refusal.
        return incoming.empty() ? error : "";
    }

    void Close() {
        {
            std::lock_guard lock(guard);
            if (std::exchange(isClosing, true)) return;
            // Added under the same lock that sets isClosing: whoever sees the flag knows that Bye
            // is already queued, behind everything accepted earlier.
            if (error.empty()) Append(outgoing, FrameKind::Bye, 0, {});
        }
        ++closing;
        asio::post(Sockets(), [self = shared_from_this()] {
            // End has already run and will not count down again, so it is done here.
            if (self->hasEnded) {
                --closing;
                return;
            }
            self->isLeaving = true;
            // Without a finished handshake nothing can be delivered. isLeaving is already set, so
            // End counts `closing` down.
            if (!self->isOpen) return self->End("closed");
            self->timer.expires_after(CloseWithin);
            self->timer.async_wait([self](std::error_code error) {
                if (!error) self->End("closed");
            });
            self->Write();
            // A paused reader would never meet the other side's end, and closing would always take
            // the full second. From now on Unpack throws away what arrives.
            self->Resume();
        });
    }

private:
    // Takes effect once. Closing the socket makes the pending operations fail; their handlers call
    // this again in vain and then let go of the Socket.
    void End(const std::string& why) {
        if (std::exchange(hasEnded, true)) return;
        {
            std::lock_guard lock(guard);
            if (error.empty()) error = why;
        }
        std::error_code ignored;
        stream.next_layer().close(ignored);
        resolver.cancel();
        timer.cancel();
        if (isLeaving) --closing;
        // Only after the error is set, so that an owner who wakes up finds the reason.
        Ring();
    }

    void Write() {
        // Two writes at once would mix up the stream. Whoever comes during a write can leave,
        // because its handler calls Write again.
        if (!isOpen || hasEnded || isWriting) return;
        bool isLast;
        {
            std::lock_guard lock(guard);
            // Reset under the same lock as the swap: a frame added after it finds false and posts
            // a new Write.
            isWoken = false;
            sending.clear();
            // The bytes move to a member that nobody touches until the write is over, while the
            // owner goes on filling `outgoing`.
            sending.swap(outgoing);
            isLast = isClosing;
        }
        if (sending.empty()) {
            // Closing the socket now could make the system drop words that the other side has not read yet: it closes first.
            std::error_code ignored;
            // Nothing is left and Bye is out. Only our direction ends here; reading goes on until
            // the other side closes or the deadline passes.
            if (isLast) stream.next_layer().shutdown(tcp::socket::shutdown_send, ignored);
            return;
        }
        isWriting = true;
        asio::async_write(stream, asio::buffer(sending), [self = shared_from_this()](std::error_code error, size_t) {
            if (error)
                return;  // the reader meets the end too, behind what is still to be read; nothing more is written until then
            self->isWriting = false;
            self->Write();
        });
    }

    void Read() {
        if (hasEnded) return;
        // Starts with 32 KiB and doubles when full. The largest frame, 4 bytes more than 4 MiB,
        // makes it grow to 8 MiB.
        if (filled == input.size()) input.resize(std::max<size_t>(2 * input.size(), 32 << 10));
        stream.async_read_some(asio::buffer(input.data() + filled, input.size() - filled),
                               [self = shared_from_this()](std::error_code error, size_t count) {
                                   if (error) return self->End("connection lost: " + error.message());
                                   self->filled += count;
                                   self->GoOn();
                               });
    }

    // Unpacks before it reads, since complete frames may have been left in `input` by a rest.
    // Pause and rest can overlap; whichever ends last gets through here, so there is never more
    // than one read pending.
    void GoOn() {
        if (isPaused || isResting || hasEnded) return;
        Unpack();
        if (!isPaused && !isResting) Read();
    }

    /// One thread unpacks for everybody, and a few bytes may become megabytes: then the others come first.
    void Rest() {
        isResting = true;
        // The time follows from what was really unpacked: a single body of 4 MiB costs a whole
        // second. The count starts again from 0.
        rest.expires_after(std::chrono::microseconds(std::exchange(unpacked, 0) * 1'000'000 / UnpackedASecond));
        rest.async_wait([self = shared_from_this()](std::error_code) {
            self->isResting = false;
            self->GoOn();
        });
    }

    // At least 1, because 0 means not measured yet: 300 microseconds become 1 and 42,700 become
    // 42.
    void Measure(std::span<const uint8_t> pong) {
        ping = static_cast<int>(std::clamp<int64_t>((Microseconds() - ReadStamp(pong)) / 1000, 1, 9999));
    }

    void Resume() {
        if (std::exchange(isPaused, false)) GoOn();
    }

    /// Hands over all frames that are complete.
    void Unpack() {
        arrived.clear();
        size_t       start   = 0;
        bool         isBye   = false;
        // The owner lifts the limit by sending a User frame. A change during this call counts from
        // the next one on.
        const size_t largest = isStranger ? LargestOfStrangers : LargestBody;
        for (uint32_t length; filled - start >= 4 && !isBye && unpacked < UnpackedAtOnce; start += 4 + length) {
            std::memcpy(&length, &input[start], 4);
            // Checked before the body is there, so a false length cannot make `input` grow. For a
            // stranger, 4098 is the highest length that passes.
            if (length < 2 || length > largest + 2) return End("a frame of " + std::to_string(length) + " bytes");
            if (filled - start < 4 + length) break;
            auto kind         = static_cast<FrameKind>(input[start + 4]);
            auto flags        = input[start + 5];
            auto body         = std::span(input).subspan(start + HeaderSize, length - 2);
            bool isSignOfLife = kind == FrameKind::Ping || kind == FrameKind::Pong;
            // Any other frame counts as a greeting; until one has come, Watch sends no pings and
            // lastHeard stays where it was.
            isGreeted |= !isSignOfLife;
            if (kind == FrameKind::Ping) Send(FrameKind::Pong, body, 0);
            if (kind == FrameKind::Pong) Measure(body);
            if (isSignOfLife) continue;
            isBye = kind == FrameKind::Bye;
            // Real pings are never handed over, so this kind is free to mark the time of arrival
            // inside the heap.
            if (arrived.empty()) Append(arrived, FrameKind::Ping, 0, Stamp());  // tells Receive when all these have come
            if (flags & PackedFlag) {
                auto whole = engine::Decompress(AsText(body), largest);
                if (!whole) return End("a frame that cannot be unpacked");
                // Only guests are counted, so a client never rests. The sum runs on over several
                // calls until Rest resets it.
                if (isGuest) unpacked += whole->size();
                Append(arrived, kind, flags, AsBytes(*whole));
            } else {
                Append(arrived, kind, flags, body);
            }
        }
        if (isGreeted) lastHeard = steady_clock::now();  // but a server that only answers pings lets nobody in
        // Moves the incomplete rest to the front. `filled` is lowered within the call and is then
        // just the number of bytes to move.
        if (start) std::memmove(input.data(), input.data() + start, filled -= start);
        if (!arrived.empty()) {
            std::lock_guard lock(guard);
            if (isClosing)
                incoming.clear();
            else if (incoming.empty())
                incoming.swap(arrived);
            else
                incoming.insert(incoming.end(), arrived.begin(), arrived.end());
            // Set under the lock, so a Take that finds such a heap posts its Resume after the
            // pause has begun. Meanwhile TCP slows down the sender.
            isPaused = incoming.size() > MostWaiting;
        }
        // After the frames were handed over, so that those in front of the Bye still reach the
        // owner.
        if (isBye) End("the other side has closed the connection");
        if (unpacked >= UnpackedAtOnce) Rest();
        Ring();
    }

    std::atomic<int>              ping = 0;
    std::shared_ptr<ssl::context> tls;
    ssl::stream<tcp::socket>      stream;
    asio::steady_timer            timer, rest;
    tcp::resolver                 resolver;
    std::vector<uint8_t>          input, arrived, sending;
    size_t                        filled = 0, unpacked = 0;
    steady_clock::time_point      lastHeard = steady_clock::now();
    bool isOpen = false, isGreeted = false, isWriting = false, isPaused = false, isResting = false, isLeaving = false,
         hasEnded = false;
    const bool        isGuest;     // of a server
    // Atomic, because Send changes it on the owner's thread while Unpack reads it without the
    // lock.
    std::atomic<bool> isStranger;  // a guest without a session

    std::mutex           guard;
    std::vector<uint8_t> incoming, outgoing;
    std::string          error;
    bool                 isWoken   = false;  // what was added to `outgoing` will be found
    bool                 isClosing = false;
};

Link::Link(const std::string& address, uint16_t port, const std::string& fingerprint) {
    static auto tls = std::make_shared<ssl::context>(ssl::context::tlsv13_client);
    socket          = std::make_shared<Socket>(tls, tcp::socket(Sockets()));
    // Posted, since the stream belongs to the socket thread. The strings are copied, and the
    // pointer keeps the Socket alive even if the Link is destroyed at once.
    asio::post(Sockets(), [=, socket = socket] { socket->Connect(address, port, fingerprint); });
}

Link::Link(std::shared_ptr<Socket> socket) : socket(std::move(socket)) {}

bool Link::Send(FrameKind kind, std::span<const uint8_t> body, bool isWorthPacking) {
    // A body above LargestBody is not packed even if that would make it fit: the limit holds for
    // the unpacked size, and Socket::Send then ends the link.
    if (isWorthPacking && body.size() >= SmallestPacked && body.size() <= LargestBody) {
        std::string packed = engine::Compress(AsText(body));
        if (packed.size() < body.size()) return socket->Send(kind, AsBytes(packed), PackedFlag);
    }
    return socket->Send(kind, body, 0);
}

// Locks once per heap, not once per frame. Lengths are not checked again, because Unpack wrote
// these frames itself.
std::optional<Frame> Link::Receive() {
    if (offset == taken.size()) {
        taken.clear();
        offset = 0;
        socket->Take(taken);
        if (taken.empty()) return {};
    }
    uint32_t length;
    std::memcpy(&length, &taken[offset], 4);
    Frame frame{static_cast<FrameKind>(taken[offset + 4]), (taken[offset + 5] & PackedFlag) != 0,
                std::span(taken).subspan(offset + HeaderSize, length - 2)};
    offset += 4 + length;
    if (frame.kind != FrameKind::Ping) return frame;
    cameAt = ReadStamp(frame.body);
    // One level deep at most: Unpack puts a time mark only directly in front of a frame for the
    // owner.
    return Receive();
}

double Link::WaitedSeconds() const { return cameAt ? static_cast<double>(Microseconds() - cameAt) * 1e-6 : 0; }

int         Link::Ping() const { return socket->Ping(); }
std::string Link::Error() const { return socket->Error(); }
void        Link::Close() { socket->Close(); }

void Link::WaitForTraffic(std::chrono::microseconds atMost) {
    static thread_local uint64_t heard = 0;
    std::unique_lock             lock(bellGuard);
    // A ring between two calls has already changed the number, so the second call returns at once
    // instead of sleeping through it.
    bell.wait_for(lock, atMost, [] { return rings != heard; });
    heard = rings;
}
void Link::Wake() { Ring(); }

/// The half of a listener that lives with the sockets.
class Listener::Door : public std::enable_shared_from_this<Door> {
public:
    // Each step runs only if those before it succeeded. After a failure `port` stays 0, which is
    // how the owner learns of it.
    void Open(const std::string& address, uint16_t wantedPort, const std::string& privateKey) {
        std::error_code error;
        if (!UseKey(*tls, privateKey)) return engine::LogError("the game server has no private key and cannot start");
        tcp::endpoint place(asio::ip::make_address(address, error), wantedPort);
        if (!error) acceptor.open(place.protocol(), error);
        if (!error) acceptor.set_option(tcp::acceptor::reuse_address(true), error);
        if (!error) acceptor.bind(place, error);
        if (!error) acceptor.listen(tcp::acceptor::max_listen_connections, error);
        if (error) return engine::LogError("cannot listen on ", address, " port ", wantedPort, ": ", error.message());
        // Read back from the system, because for port 0 it has chosen one itself.
        port = acceptor.local_endpoint().port();
        Wait();
    }

    void Close() {
        // The acceptor is in use on the socket thread. The pointer keeps the Door alive until this
        // has run, although the Listener is gone by then.
        asio::post(Sockets(), [self = shared_from_this()] {
            std::error_code ignored;
            self->acceptor.close(ignored);
            self->pause.cancel();
        });
    }

    std::shared_ptr<Link::Socket> Take() {
        std::lock_guard lock(guard);
        if (arrived.empty()) return nullptr;
        auto first = std::move(arrived.front());
        arrived.erase(arrived.begin());
        return first;
    }

    uint16_t port = 0;

private:
    void Wait() {
        acceptor.async_accept([self = shared_from_this()](std::error_code error, tcp::socket socket) {
            // Closing completes the pending accept too; returning here without a new one lets the
            // Door go.
            if (!self->acceptor.is_open()) return;
            if (error) {  // most likely out of file handles: others must close first
                // Trying again at once would fail again and keep the thread that serves all links
                // busy.
                self->pause.expires_after(std::chrono::milliseconds(100));
                return self->pause.async_wait([self](std::error_code) {
                    if (self->acceptor.is_open()) self->Wait();
                });
            }
            auto link = std::make_shared<Link::Socket>(self->tls, std::move(socket), true);
            // Before the handshake, so that a guest who connects and then says nothing is dropped
            // after about ten seconds.
            link->Watch();
            link->Encrypt(ssl::stream_base::server, [self, link] {
                std::lock_guard lock(self->guard);
                self->arrived.push_back(link);
            });
            // Does not wait for the handshake, so a slow guest holds up nobody behind him.
            self->Wait();
        });
    }

    // Shared with the guests' Sockets, which may outlive the Door.
    std::shared_ptr<ssl::context> tls = std::make_shared<ssl::context>(ssl::context::tlsv13_server);
    tcp::acceptor                 acceptor{Sockets()};
    asio::steady_timer            pause{Sockets()};

    std::mutex                                 guard;
    std::vector<std::shared_ptr<Link::Socket>> arrived;
};

Listener::Listener(const std::string& address, uint16_t port, const std::string& privateKey) : door(std::make_shared<Door>()) {
    // Not in Door's constructor, because Wait needs shared_from_this, which works only once a
    // shared_ptr owns the Door.
    door->Open(address, port, privateKey);
}
Listener::~Listener() { door->Close(); }
uint16_t              Listener::Port() const { return door->port; }
std::unique_ptr<Link> Listener::Accept() {
    auto socket = door->Take();
    return std::unique_ptr<Link>(socket ? new Link(std::move(socket)) : nullptr);
}

}  // namespace bowling
