#pragma once

#include <map>
#include <string>
#include <thread>

// Answers requests for a few files on this machine, for as long as it lives.
class WebServer {
public:
    explicit WebServer(std::map<std::string, std::string> files);
    ~WebServer();
    WebServer(const WebServer&) = delete;

    std::string Address(const std::string& path) const;

private:
    void Serve();

    const std::map<std::string, std::string> files; // by path; the others are "404 Not Found"
    int listening, port;
    std::thread thread;
};
