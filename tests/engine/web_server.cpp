/*
 * Serves a fixed map of texts over HTTP on the loopback address, one connection after another, on
 * a thread of its own. The constructor has the socket listening and its port known before the
 * thread starts, so Address() holds as soon as the object exists.
 */
#include "engine/web_server.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

WebServer::WebServer(std::map<std::string, std::string> f)
    : files(std::move(f)), listening(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(listening, reinterpret_cast<sockaddr*>(&address), size);
    listen(listening, 8);
    // The port was left at zero, so the system has picked a free one, and only the socket can tell
    // which.
    getsockname(listening, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
    thread = std::thread([this] { Serve(); });
}

WebServer::~WebServer() {
    // On Linux this wakes the blocked accept, whose negative result ends Serve(). Closing comes
    // after the join, so the descriptor can't be reused while the thread still accepts on it.
    shutdown(listening, SHUT_RDWR);
    thread.join();
    close(listening);
}

std::string WebServer::Address(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(port) + path;
}

void WebServer::Serve() {
    for (int client; (client = accept(listening, nullptr, nullptr)) >= 0; close(client)) {
        std::string request(4096, 0);
        request.resize(size_t(std::max<ssize_t>(0, recv(client, request.data(), request.size(), 0))));
        if (request.size() < 5) continue;
        // Expects a method of three letters: in "GET /a HTTP/1.1" the next space is at 6, which
        // gives 6 - 4 = 2 characters, "/a".
        std::string path = request.substr(4, request.find(' ', 4) - 4);
        auto file = files.find(path);
        std::string content = file == files.end() ? "" : file->second;
        const char* status = file == files.end() ? "404 Not Found"
                             : content.empty()   ? "204 No Content"
                                                 : "200 OK";
        std::string answer = std::string("HTTP/1.1 ") + status +
                             "\r\nConnection: close\r\nContent-Length: " + std::to_string(content.size()) +
                             "\r\n\r\n" + content;
        for (size_t sent = 0; sent < answer.size();) {
            // May take only a part, hence the loop; MSG_NOSIGNAL turns a client that has gone into
            // an error instead of a SIGPIPE.
            ssize_t part = send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
            if (part <= 0) break;
            sent += size_t(part);
        }
    }
}
