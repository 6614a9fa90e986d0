/*
 * Fetches addresses with libcurl's multi interface. FetchFromWeb hands back a request at once; Web
 * holds the transfer that fills it and moves all of them on in Step, in the Answers phase. A
 * transfer knows its request only weakly, so that dropping the request ends the download. End
 * passes the result on and sets isDone.
 */
#include "engine/system/web.h"

#include <algorithm>
#include <curl/curl.h>
#include <vector>

#include "engine/app.h"
#include "engine/system/device.h"

namespace engine {
namespace {

// libcurl keeps bare pointers to this, for the callbacks and for reason, so it must not move while
// its handle lives. Web therefore holds each by unique_ptr.
struct Transfer {
    std::weak_ptr<WebRequest> request;
    std::string content;
    size_t limit;
    CURL* curl;
    char reason[CURL_ERROR_SIZE] = "";
};

size_t Receive(char* data, size_t, size_t size, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    // Taking less than was given makes libcurl stop with CURLE_WRITE_ERROR, which End reports as
    // too long. Filling the limit exactly is allowed: with a limit of 10 and 8 held, 2 more pass
    // and 3 don't.
    if (transfer.content.size() + size > transfer.limit) return 0;
    transfer.content.append(data, size);
    return size;
}

int Progress(void* context, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    const auto request = static_cast<Transfer*>(context)->request.lock();
    // Anything but 0 aborts the transfer.
    if (!request) return 1;
    if (total > 0) request->progress = float(std::min(now, total)) / float(total);
    return 0;
}

class Web {
public:
    Web() {
        App::Get().OnPhase(Phase::Answers, [this] { Step(); });
    }

    ~Web() {
        // The single handles have to leave multi before it is cleaned up.
        for (const auto& transfer : transfers) Release(*transfer);
        curl_multi_cleanup(multi);
    }

    Web(const Web&) = delete;

    void Start(const std::shared_ptr<WebRequest>& request, const std::string& address, size_t limit) {
        auto transfer = std::make_unique<Transfer>(Transfer{request, {}, limit, curl_easy_init()});
        CURL* curl = transfer->curl;
        curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
        curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
        // Whoever asked a server that proves who it is gets no answer from one that doesn't.
        const char* next = address.starts_with("http:") ? "http,https" : "https";
        curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, next);
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
        // Answers from 400 on become a libcurl error. End sorts out the others itself, such as
        // 206.
        curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 15L);
        // Gives up on a transfer that stays under one byte a second for 30 seconds. The time as a
        // whole has no limit.
        curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, 30L);
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Receive);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, transfer.get());
        curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, Progress);
        curl_easy_setopt(curl, CURLOPT_XFERINFODATA, transfer.get());
        curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, transfer->reason);
        curl_multi_add_handle(multi, curl);
        transfers.push_back(std::move(transfer));
    }

private:
    void Step() {
        if (transfers.empty()) return;
        const bool isOnSetClock = App::Get().clock.fixedDeltaTime.has_value();
        int running = 0;
        // Normally one pass a frame is enough. On a set clock this goes on until nothing is
        // running, and waits in poll for up to a second at a time rather than spin.
        do {
            curl_multi_perform(multi, &running);
            if (running && isOnSetClock) curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        } while (running && isOnSetClock);
        int left;
        // The message doesn't outlast the removal of its handle in End, so its values are handed
        // over as arguments.
        while (CURLMsg* message = curl_multi_info_read(multi, &left))
            if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
    }

    void End(CURL* curl, CURLcode result) {
        const auto found = std::ranges::find(transfers, curl, &Transfer::curl);
        std::unique_ptr<Transfer> transfer = std::move(*found);
        transfers.erase(found);
        long answer = 0;
        // Asked before Release, which frees the handle.
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &answer);
        Release(*transfer);
        const auto request = transfer->request.lock();
        if (!request) return;
        if (result == CURLE_WRITE_ERROR) {
            request->error = "longer than allowed";
        } else if (result != CURLE_OK) {
            // reason stays empty when libcurl has no details to give; then its general text has to
            // do.
            request->error = *transfer->reason ? transfer->reason : curl_easy_strerror(result);
        } else if (answer != 200 && answer != 204) {
            request->error = "answered " + std::to_string(answer);
        } else {
            request->content = std::move(transfer->content);
            request->progress = 1;
        }
        request->isDone = true;
    }

    void Release(const Transfer& transfer) {
        curl_multi_remove_handle(multi, transfer.curl);
        curl_easy_cleanup(transfer.curl);
    }

    CURLM* multi = curl_multi_init();
    std::vector<std::unique_ptr<Transfer>> transfers;
};

} // namespace

std::shared_ptr<WebRequest> FetchFromWeb(const std::string& address, size_t limit) {
    auto request = std::make_shared<WebRequest>();
    if (Device::Get().IsNetworkReachable())
        App::Get().Own<Web>().Start(request, address, limit);
    else
        App::Get().Post([request] {
            // The capture keeps the request alive until this runs, even if the caller has dropped
            // it.
            request->error = "no network";
            request->isDone = true;
        });
    return request;
}

} // namespace engine
