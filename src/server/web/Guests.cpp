/*
 * Serves web connections, plain or with TLS, on a fixed number of threads, and hurries the slow
 * ones once there are more connections than threads. Queue counts each connection and notes when
 * it came; a thread then runs process_and_close_socket, which wraps the socket in a Visit, lets
 * httplib answer one request over it and closes it. Visit's waiting goes through WaitFor, which
 * keeps the time limits. Guests knows the sockets being served, so ShutAll can end them from
 * another thread.
 */
#include "server/web/Guests.h"

#include <chrono>

#include <arpa/inet.h>
#include <fcntl.h>
#include <httplib.h>
#include <poll.h>
#include <sys/socket.h>

namespace bowling {

namespace {

using Clock = std::chrono::steady_clock;

constexpr std::chrono::seconds      RequestWithin(30), ReplyWithin(120);  // as long as the game waits
constexpr std::chrono::milliseconds HurryWithin(500), Look(100);
constexpr size_t                    Threads = 64, LargestRequest = 1 << 18;  // bytes with all its headers
constexpr int64_t                   SlowestReader = 32 << 10;                // bytes a second

/// When the visitor whom this thread serves has come to the door.
thread_local Clock::time_point cameAt;

/// One request and its reply, plain or with TLS.
class Visit final : public httplib::Stream {
public:
    Visit(const std::atomic<size_t>& present, int socket, SSL* tls = nullptr) : present(present), handle(socket), tls(tls) {}

    /// False if the time is up.
    bool WaitFor(short event) const {
        // Only while others find no thread free, nobody may dawdle over request or reply: lines are slow, too. Who has waited at
        // the door had time enough, so a thousand who say nothing are gone as soon as the first ones.
        for (pollfd what{handle, event, 0}; Clock::now() < deadline;) {
            const auto end  = present > Threads ? std::min(deadline, since + HurryWithin) : deadline;
            const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(end - Clock::now());
            // Looks for at most 100 ms at a time, because present may change meanwhile. With no
            // time left, poll still runs once without waiting, so bytes that are already there
            // count: after 3 s in a crowded queue left is -2.5 s and is clamped to 0.
            if (const int found = poll(&what, 1, static_cast<int>(std::clamp(left, left.zero(), Look).count()))) return found > 0;
            if (left.count() <= 0) return false;
        }
        return false;
    }
    bool Greet() {
        if (!WaitFor(POLLIN)) return false;
        since = Clock::now();  // now both have to speak
        // The socket does not block, so SSL_accept comes back unfinished whenever it needs more
        // from the visitor, and is called again after each wait.
        for (int result; (result = SSL_accept(tls)) != 1;)
            if (!WaitForTls(result)) return false;
        return true;
    }

    // poll sees only the socket. Bytes in this buffer or inside OpenSSL have to be looked for
    // first, or the visit would wait for what it already has.
    bool is_readable() const override { return taken < filled || (tls && SSL_pending(tls) > 0) || WaitFor(POLLIN); }
    bool is_writable() const override { return WaitFor(POLLOUT); }

    /// Headers are read letter by letter, so a whole piece is fetched at once.
    ssize_t read(char* bytes, size_t size) override {
        if (taken == filled) {
            ssize_t count = Fetch();
            // Headers and body count together, after decryption; exactly 262,144 bytes still pass.
            if (count > 0 && (received += static_cast<size_t>(count)) > LargestRequest) count = -1;
            if (count <= 0) return count;
            taken  = 0;
            filled = static_cast<size_t>(count);
        }
        size = std::min(size, filled - taken);
        std::copy_n(buffer + taken, size, bytes);
        taken += size;
        return static_cast<ssize_t>(size);
    }
    ssize_t write(const char* bytes, size_t size) override {
        constexpr size_t Piece = 16 << 10;
        if (!std::exchange(isAnswering, true)) since = Clock::now(), deadline = since + ReplyWithin;
        for (size_t sent = 0; sent < size;) {
            const ssize_t count = Send(bytes + sent, std::min(size - sent, Piece));
            if (count <= 0) return -1;
            sent += static_cast<size_t>(count);
            // What the visitor takes buys him time at 32 KiB a second: a piece of 16 KiB moves
            // since on by 0.5 s, but never past now, so a fast reader saves up nothing for a later
            // pause.
            since = std::min(since + std::chrono::microseconds(count * 1'000'000 / SlowestReader), Clock::now());
        }
        return static_cast<ssize_t>(size);
    }

    void     get_remote_ip_and_port(std::string& ip, int& port) const override { Tell(getpeername, ip, port); }
    void     get_local_ip_and_port(std::string& ip, int& port) const override { Tell(getsockname, ip, port); }
    socket_t socket() const override { return handle; }

private:
    ssize_t Send(const char* bytes, size_t size) {
        // A plain socket is left blocking, so MSG_DONTWAIT keeps a large piece from holding the
        // thread. MSG_NOSIGNAL makes a broken connection an error instead of a SIGPIPE.
        if (!tls) return WaitFor(POLLOUT) ? send(handle, bytes, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
        int count;
        // OpenSSL wants an unfinished write repeated with the same bytes and length, as happens
        // here.
        while ((count = SSL_write(tls, bytes, static_cast<int>(size))) <= 0)
            if (!WaitForTls(count)) return -1;
        return count;
    }
    ssize_t Fetch() {
        if (!tls) return WaitFor(POLLIN) ? recv(handle, buffer, sizeof buffer, 0) : -1;
        int count;
        while ((count = SSL_read(tls, buffer, sizeof buffer)) <= 0)
            if (!WaitForTls(count)) return -1;
        return count;
    }
    // TLS may have to write in order to read, and the other way round, so the wait follows what
    // OpenSSL asks for and not which call was made. Any other result ends the visit.
    bool WaitForTls(int result) const {
        switch (SSL_get_error(tls, result)) {
            case SSL_ERROR_WANT_READ: return WaitFor(POLLIN);
            case SSL_ERROR_WANT_WRITE: return WaitFor(POLLOUT);
            default: return false;
        }
    }
    void Tell(auto ask, std::string& ip, int& port) const {
        sockaddr_storage address{};
        socklen_t        size = sizeof address;
        if (ask(handle, reinterpret_cast<sockaddr*>(&address), &size) != 0) return;
        char        host[NI_MAXHOST], service[NI_MAXSERV];
        const auto* known = reinterpret_cast<const sockaddr*>(&address);
        if (getnameinfo(known, size, host, sizeof host, service, sizeof service, NI_NUMERICHOST | NI_NUMERICSERV) != 0) return;
        ip   = host;
        port = std::atoi(service);
    }

    const std::atomic<size_t>& present;
    int                        handle;
    SSL*                       tls;
    // since starts in the queue, but deadline only when a thread takes up the visit. The first
    // write sets both anew for the reply.
    Clock::time_point          since = cameAt, deadline = Clock::now() + RequestWithin;
    bool                       isAnswering = false;
    char                       buffer[4096];
    size_t                     taken = 0, filled = 0, received = 0;
};

}  // namespace

// Puts this queue and this handling of connections into either of httplib's servers. It keeps a
// reference to guests, which therefore has to outlive the server.
template <class Base>
class Guests::Doorkeeper final : public Base {
public:
    template <class... Args>
    explicit Doorkeeper(Guests& guests, Args... args) : Base(args...),
                                                        guests(guests) {
        this->new_task_queue = [&guests] { return new Queue(guests); };
    }

private:
    struct Queue final : httplib::ThreadPool {
        explicit Queue(Guests& guests) : ThreadPool(Threads), guests(guests) {}
        void enqueue(std::function<void()> task) override {
            // Counted before a thread is free, so that those who wait make the others hurry.
            // process_and_close_socket counts down again when the socket is closed.
            ++guests.present;
            ThreadPool::enqueue([task = std::move(task), now = Clock::now()] {
                // Set on the thread that serves the visit, before the task makes the Visit that
                // reads it.
                cameAt = now;
                task();
            });
        }
        Guests& guests;
    };

    bool process_and_close_socket(socket_t socket) override {
        guests.Enter(socket);
        bool isDone = false, isClosed = false;
        // Only SSLServer has an ssl_context, so this branch must not be compiled for the plain
        // server.
        if constexpr (std::is_same_v<Base, httplib::SSLServer>) {
            const std::unique_ptr<SSL, decltype(&SSL_free)> tls(SSL_new(this->ssl_context()), SSL_free);
            SSL_set_fd(tls.get(), socket);
            fcntl(socket, F_SETFL, fcntl(socket, F_GETFL) | O_NONBLOCK);  // or a read could outlast the deadline
            Visit visit(guests.present, socket, tls.get());
            // A failed handshake skips the request but not the steps below, so the socket is
            // closed and the count stays right.
            if (visit.Greet())
                isDone =
                    this->process_request(visit, true, isClosed, [&](httplib::Request& request) { request.ssl = tls.get(); });
            SSL_shutdown(tls.get());
        } else {
            Visit visit(guests.present, socket);
            isDone = this->process_request(visit, true, isClosed, nullptr);
        }
        shutdown(socket, SHUT_RDWR);
        guests.Leave(socket);
        --guests.present;
        return isDone;
    }

    Guests& guests;
};

std::unique_ptr<httplib::Server> Guests::MakeServer(const std::string& certificate) {
    if (certificate.empty()) return std::make_unique<Doorkeeper<httplib::Server>>(*this);
    // The path is given once for the certificate and once for the private key, so the one file has
    // to hold both.
    return std::make_unique<Doorkeeper<httplib::SSLServer>>(*this, certificate.c_str(), certificate.c_str());
}

void Guests::Enter(int socket) {
    const std::lock_guard lock(guard);
    sockets.insert(socket);
    // Under the shared lock no socket slips through: either ShutAll finds it in the set, or it
    // finds isShut here.
    if (isShut) shutdown(socket, SHUT_RDWR);
}

/// Closed under the lock: the number may belong to another connection at once.
void Guests::Leave(int socket) {
    const std::lock_guard lock(guard);
    sockets.erase(socket);
    close(socket);
}

void Guests::ShutAll() {
    const std::lock_guard lock(guard);
    isShut = true;
    // Only shut, not closed: this wakes a thread that waits in poll, and that thread still closes
    // its socket through Leave.
    for (const int socket : sockets) shutdown(socket, SHUT_RDWR);
}

}  // namespace bowling
