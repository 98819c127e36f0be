/*
 * Listens on a free local port and hands each complete request to the test's handler, over TLS if
 * a certificate was given. The constructor starts the Accept thread, which starts a Serve thread
 * for each connection. Serve collects the request, lets the handler answer through the functions
 * in Call, and closes the connection. All threads watch isEnding in steps of about 10 ms, so the
 * destructor can join them soon.
 */
#include "engine/http/LoopbackServer.h"

#include <openssl/ssl.h>

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

LoopbackServer::LoopbackServer(std::function<void(Call&)> handler, const std::string& certificate) : handler(std::move(handler)) {
    if (!certificate.empty()) {
        SSL_CTX* context = SSL_CTX_new(TLS_server_method());
        SSL_CTX_use_certificate_file(context, certificate.c_str(), SSL_FILETYPE_PEM);
        SSL_CTX_use_PrivateKey_file(context, certificate.c_str(), SSL_FILETYPE_PEM);
        tls = context;
    }
    // The port stays 0, which lets the system choose a free one. getsockname below tells which it
    // was.
    sockaddr_in address{};
    address.sin_family      = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size          = sizeof address;
    listener                = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    bind(listener, reinterpret_cast<sockaddr*>(&address), size);
    listen(listener, 8);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    port      = ntohs(address.sin_port);
    // The thread comes last because it uses the listener and tls as soon as it runs.
    accepting = std::thread(&LoopbackServer::Accept, this);
}

LoopbackServer::~LoopbackServer() {
    isEnding = true;
    // Accept is the one that adds to threads, so it must have ended before the loop goes through
    // them. The listener and the TLS context are released once no thread uses them.
    accepting.join();
    for (std::thread& thread : threads) thread.join();
    close(listener);
    SSL_CTX_free(static_cast<SSL_CTX*>(tls));
}

std::string LoopbackServer::Address(std::string_view path) const {
    return (tls ? "https://localhost:" : "http://localhost:") + std::to_string(port) + std::string(path);
}

static bool IsReadable(int socket, int milliseconds) {
    pollfd wanted{socket, POLLIN, 0};
    return poll(&wanted, 1, milliseconds) > 0;
}

void LoopbackServer::Accept() {
    while (!isEnding)
        if (IsReadable(listener, 10)) threads.emplace_back(&LoopbackServer::Serve, this, accept(listener, nullptr, nullptr));
}

/// Is the request there with its whole body?
static bool IsWhole(const std::string& request) {
    // The body starts 4 bytes after the blank line is found, and the number 16 bytes after its
    // header's name begins. With end = 50 and a length of 10, the request is whole at 64 bytes.
    const size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
    return end != request.npos && (length == request.npos || request.size() >= end + 4 + std::stoul(request.substr(length + 16)));
}

void LoopbackServer::Serve(int socket) {
    SSL* secure = nullptr;
    if (tls) {
        secure = SSL_new(static_cast<SSL_CTX*>(tls));
        SSL_set_fd(secure, socket);
    }
    // A client that rejects the certificate breaks off the handshake, and then the handler is not
    // called.
    if (!secure || SSL_accept(secure) == 1) {
        Call call;
        call.send = [&](std::string_view bytes) {
            if (secure)
                SSL_write(secure, bytes.data(), static_cast<int>(bytes.size()));
            else
                send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        };
        call.wait = [&](int milliseconds) {
            for (; milliseconds > 0 && !isEnding; milliseconds -= 10) usleep(10'000);
        };
        char buffer[65536];
        while (!isEnding && !IsWhole(call.request)) {
            if (!IsReadable(socket, 10)) continue;
            const auto count =
                secure ? SSL_read(secure, buffer, sizeof buffer) : static_cast<int>(read(socket, buffer, sizeof buffer));
            // Zero means that the client has closed, less than zero an error. Half a request does
            // not reach the handler.
            if (count <= 0) break;
            call.request.append(buffer, static_cast<size_t>(count));
        }
        if (IsWhole(call.request)) handler(call);
    }
    SSL_free(secure);
    close(socket);
}
