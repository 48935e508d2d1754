#include "engine/net/TestServer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <stdexcept>

namespace engine {

TestServer::TestServer() {
    ::setenv("no_proxy", "127.0.0.1", 1);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    _listener = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    if (::bind(_listener, reinterpret_cast<sockaddr*>(&address), size) != 0 || ::listen(_listener, 16) != 0) {
        throw std::runtime_error("The test server found no port");
    }
    ::getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
    _port = ntohs(address.sin_port);
    _thread = std::thread([this] { Serve(); });
}

TestServer::~TestServer() {
    _closing = true;
    ::shutdown(_listener, SHUT_RDWR);
    _thread.join();
    ::close(_listener);
    for (const int connection : _stalled) ::close(connection);
}

void TestServer::Answer(const std::string& path, std::string bytes, Ending ending) {
    const std::lock_guard lock(_mutex);
    _scripts[path] = {std::move(bytes), ending};
}

void TestServer::AnswerBody(const std::string& path, const std::string& body) {
    Answer(path, "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body);
}

std::string TestServer::Url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(_port) + path;
}

std::vector<std::string> TestServer::Requests() const {
    const std::lock_guard lock(_mutex);
    return _requests;
}

void TestServer::Serve() {
    while (!_closing) {
        const int connection = ::accept(_listener, nullptr, nullptr);
        if (connection >= 0) Reply(connection);
    }
}

void TestServer::Reply(int connection) {
    std::string request;
    char buffer[4096];
    const auto isWhole = [&request] {
        const auto headers = request.find("\r\n\r\n");
        if (headers == request.npos) return false;
        const auto length = request.find("Content-Length: ");
        const std::size_t body = length < headers ? std::stoul(request.substr(length + 16)) : 0;
        return request.size() >= headers + 4 + body;
    };
    while (!isWhole()) {
        const auto count = ::recv(connection, buffer, sizeof buffer, 0);
        if (count <= 0) break;
        request.append(buffer, static_cast<std::size_t>(count));
    }
    const auto begin = request.find(' ') + 1;
    const std::string path = request.substr(begin, request.find_first_of(" ?", begin) - begin);

    const std::lock_guard lock(_mutex);
    _requests.push_back(request);
    const auto found = _scripts.find(path);
    const Script script = found != _scripts.end()
                              ? found->second
                              : Script{"HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n", Ending::HangUp};
    for (std::size_t sent = 0; sent < script.bytes.size();) {
        const auto count =
            ::send(connection, script.bytes.data() + sent, script.bytes.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) break;
        sent += static_cast<std::size_t>(count);
    }
    while (script.ending == Ending::Drip && !_closing && ::send(connection, " ", 1, MSG_NOSIGNAL) == 1) {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    if (script.ending == Ending::Stall) {
        _stalled.push_back(connection);
    } else {
        ::close(connection);
    }
}

}  // namespace engine
