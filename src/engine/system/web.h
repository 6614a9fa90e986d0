#pragma once

#include <memory>
#include <string>

#include "engine/routine.h"

namespace engine {

// What is being fetched over the web while frames pass. It is given up when nobody holds it any more.
//
//     auto news = FetchFromWeb("https://example.com/news.json");
//     co_await news->UntilDone();
//     if (news->error.empty()) Show(news->content);
struct WebRequest {
    float progress = 0; // 0 to 1; stays 0 while the length isn't known
    bool isDone = false;
    std::string error; // empty if it went well
    std::string content;

    Until UntilDone() const {
        return {[this] { return isDone; }};
    }
};

// Only http and https, and only from servers that can prove who they are. An answer other than "200 OK" and
// "204 No Content", or one that is longer than the limit, is an error. On a set clock the next frame waits
// for the answer, so that it always comes in the same one.
std::shared_ptr<WebRequest> FetchFromWeb(const std::string& address, size_t limit = 1 << 20);

} // namespace engine
