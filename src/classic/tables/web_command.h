/*
 * Describes a request to the level server as a command that knows its address, how to write its
 * body and whom to give the answer. A command is made by one of WebCommand's three factories,
 * which take the addresses and the key from the NetworkManager. Pack then writes the request, the
 * SetResponse methods store what came back and call UnPack, and Complete passes the typed answer
 * to the callback. The namespaces at the end are what callers use, and they hide the commands.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "classic/tables/web_packets.h"
#include "core/basics/singletons.h"
#include "engine/callback.h"
#include "engine/json.h"

// The requests to the classic board's level server. They are made ready, but nothing carries them there:
//
//     NetRequestLoadMapData::Request([](const ResPacketLoadMapData* maps) { ... });
namespace classic {

// Holds what doesn't depend on the type of the answer, so that commands of different kinds can be
// handled through one base.
struct WebCommandBase {
    static constexpr float DefaultTimeout = 10;

    int CommandKey = -1; // counts all commands of the run, from 1
    std::string URL, SubUrl, AES128Key;
    // Stays 0 until MakeParam sets it to DefaultTimeout.
    float TimeOut = 0;
    bool requestBodyJson = false; // else as a form
    bool IsRetry = false, IsRetComressed = false, IgnoreNetworkOrder = false;
    std::string RequestString, ResponseStringData;
    engine::Bytes ResponseByteData;

    virtual ~WebCommandBase() = default;
    // Pack, UnPack and Complete do nothing here. WebCommand overrides the first and the last, but
    // not UnPack.
    virtual void Pack() {} // writes the request
    virtual void UnPack(bool /*compressed*/) {}
    virtual void Complete() {} // hands over the answer

    static engine::Bytes GetBytes(std::u16string_view text); // two a character, the low one first
    void MakeKey();
    void SetResponseStringData(std::string text);
    void SetResponseByteData(engine::Bytes bytes);
};

class NetworkManager : public game::MonoSingleton<NetworkManager> {
public:
    // The values are indexes into strURLLists, so both must keep the same order and length.
    enum class URLList { Dev, Release };
    static constexpr const char* strURLLists[] = {"https://levels.brightnest.example/",
                                                  "https://levels.brightnest.example/"};
    URLList ConnectURL = URLList::Dev;
    // URL is empty until Created fills it by ConnectURL, while MapToolURL holds the first address
    // from the start, whatever ConnectURL says.
    std::string URL, MapToolURL = strURLLists[0];
    std::string packetKey;
    bool EncryptOn = false, IsConnecting = false;

    void Created() override {
        MonoSingleton::Created();
        URL = strURLLists[int(ConnectURL)];
    }

    // The command is only borrowed for the call and isn't kept: Ask and AskMapTool pass a
    // temporary that is gone afterwards.
    void StartNetwork(const WebCommandBase&) { IsConnecting = true; }
    void PushWebCommand(const WebCommandBase&) {}
    // Without EncryptOn the key is empty even if packetKey is set, and the factories store it in
    // the command as it comes.
    std::string GetPacketKey() const { return EncryptOn ? packetKey : ""; }
};

// Null if there was no answer.
template <class Answer>
using NetReqCompleteHandler = engine::Callback<const Answer*>;

// The constructor is private, so a command can't be made without the address, timeout and key
// number that the factories give it through MakeParam.
template <class Answer>
struct WebCommand : WebCommandBase {
    NetReqCompleteHandler<Answer> OnComplete;
    // Holds its own copy of the request, so the caller's packet may change or go away before Pack
    // turns it into JSON.
    std::function<std::string()> req; // writes it
    std::shared_ptr<Answer> res;

    // The only factory that marks the body as JSON; the other two leave it as a form.
    template <class Request>
    static WebCommand MakeCommand(const std::string& subUrl, const Request& request,
                                  NetReqCompleteHandler<Answer> callback, bool tryRetry) {
        const auto network = NetworkManager::Instance();
        WebCommand command(subUrl, request, std::move(callback), tryRetry);
        command.requestBodyJson = true;
        command.MakeParam(network->URL + subUrl).AES128(network->GetPacketKey());
        return command;
    }

    // The request type needs a zip member, which ReqPacketBase brings along. With zip at 1 the
    // response is marked as compressed, and UnPack is told so.
    template <class Request>
    static WebCommand MakeForm(const std::string& subUrl, const Request& request,
                               NetReqCompleteHandler<Answer> callback, bool testMapTool = false,
                               bool tryRetry = false, bool ignoreNetworkOrder = false) {
        const auto network = NetworkManager::Instance();
        const std::string& server = testMapTool ? network->MapToolURL : network->URL;
        WebCommand command(subUrl, request, std::move(callback), tryRetry);
        command.IsRetComressed = request.zip == 1;
        command.IgnoreNetworkOrder = ignoreNetworkOrder;
        command.MakeParam(server + subUrl).AES128(network->GetPacketKey());
        return command;
    }

    // Sets neither AES128Key nor IsRetComressed, whatever the packet's zip says. For load_map the
    // address ends in load_map?is_mobile=m.
    template <class Request>
    static WebCommand MakeFormForMapTool(const std::string& subUrl, const Request& request,
                                         NetReqCompleteHandler<Answer> callback, bool tryRetry) {
        WebCommand command(subUrl, request, std::move(callback), tryRetry);
        command.MakeParam(NetworkManager::Instance()->MapToolURL + subUrl + "?is_mobile=m");
        return command;
    }

    WebCommand& AES128(const std::string& key) {
        AES128Key = key;
        return *this;
    }

    // Takes a new CommandKey with each call, so a second call on the same command would give it
    // another number. It returns the command so that AES128 can follow.
    WebCommand& MakeParam(const std::string& url) {
        TimeOut = DefaultTimeout;
        URL = url;
        MakeKey();
        return *this;
    }

    void Pack() override { RequestString = req(); }

    // An answer that says that it failed is for nobody, unless it couldn't be decrypted either.
    void Complete() override {
        // Only answers with an IsError are tested, and they need a crypt_fail too. A
        // ResPacketLanguage with an error and crypt_fail 0 stops here; with crypt_fail 1 it goes
        // on. A ResPacketLoadMapData has no IsError and goes on in any case, and so does a null
        // answer.
        if constexpr (IPacketBaseError<Answer>)
            if (res && res->IsError() && res->crypt_fail < 1) return;
        OnComplete(res.get());
    }

private:
    template <class Request>
    WebCommand(const std::string& subUrl, const Request& request, NetReqCompleteHandler<Answer> callback,
               bool tryRetry)
        : OnComplete(std::move(callback)), req([request] { return engine::ToJson(request); }) {
        SubUrl = subUrl;
        IsRetry = tryRetry;
    }
};

// ---- what can be asked

namespace NetRequestLanguage {
void Request(const std::string& langCode, const NetReqCompleteHandler<ResPacketLanguage>& callback);
}
namespace NetRequestLoadGameData {
void Request(const NetReqCompleteHandler<ResPacketLoadGameData>& callback);
// Asks for the one gid only, while the overload above sends none.
void Request(int reloadGid, const NetReqCompleteHandler<ResPacketLoadGameData>& callback);
} // namespace NetRequestLoadGameData
namespace NetRequestLoadGameTable {
void RequestCheckTableVersion(const NetReqCompleteHandler<ResPacketCheckTableVersion>& callback);
// The list goes into the packet's data_info, and the answer's tables are optional, so the callback
// has to check which ones came.
void Request(const NetReqCompleteHandler<ResPacketLoadGameTable>& callback, const std::string& tableInfoList);
} // namespace NetRequestLoadGameTable
namespace NetRequestLoadMapData {
void Request(const NetReqCompleteHandler<ResPacketLoadMapData>& callback);
void Request(int reloadGid, const NetReqCompleteHandler<ResPacketLoadMapData>& callback);
} // namespace NetRequestLoadMapData
namespace NetRequestResume {
void Request();
}
namespace NetRequestSaveGameData {
void Request(const ReqPacketSaveGameData& request,
             const NetReqCompleteHandler<ResPacketSaveGameData>& callback);
}
namespace NetRequestSaveMapData {
// The answer is the same type as for saving a level, since ResPacketSaveGameData is an alias of
// it.
void Request(const ReqPacketSaveMapData& request,
             const NetReqCompleteHandler<ResPacketSaveMapData>& callback);
void RequestClearAllMap(const ReqPacketClearAllMapData& request,
                        const NetReqCompleteHandler<ResPacketSaveMapData>& callback);
} // namespace NetRequestSaveMapData

} // namespace classic
