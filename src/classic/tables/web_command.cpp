/*
 * Turns each kind of request to the level server into a command and hands it to the
 * NetworkManager. A request function fills a packet, then Ask or AskMapTool wraps it together with
 * the callback, and the type of the callback decides which answer the command is for. The base's
 * methods for numbering a command and for taking in its response are here too.
 */
#include "classic/tables/web_command.h"

namespace classic {
namespace {

constexpr int OnlyVersions = 1, WholeTables = 0; // what `patch` asks for
constexpr bool TryRetry = true;

struct LastKey {
    int GenKey = 0;
};

// Goes to the manager's URL with its packet key, as a form and without a retry, since MakeForm's
// defaults are kept.
template <class Answer, class Request>
void Ask(const char* subUrl, const Request& request, const NetReqCompleteHandler<Answer>& callback) {
    NetworkManager::Instance()->StartNetwork(WebCommand<Answer>::MakeForm(subUrl, request, callback));
}

// Goes to MapToolURL instead, and carries no packet key. A retry has to be asked for.
template <class Answer, class Request>
void AskMapTool(const char* subUrl, const Request& request, const NetReqCompleteHandler<Answer>& callback,
                bool tryRetry = false) {
    NetworkManager::Instance()->StartNetwork(
        WebCommand<Answer>::MakeFormForMapTool(subUrl, request, callback, tryRetry));
}

} // namespace

// The letter A, 0x0041, becomes 41 00, and the euro sign, 0x20AC, becomes AC 20.
engine::Bytes WebCommandBase::GetBytes(std::u16string_view text) {
    engine::Bytes bytes;
    for (char16_t character : text) {
        bytes.push_back(uint8_t(character & 0xff));
        bytes.push_back(uint8_t(character >> 8));
    }
    return bytes;
}

// The counter belongs to the app and not to a command, so commands of different answer types share
// one row of numbers. It goes up before it is read, which makes the first key 1.
void WebCommandBase::MakeKey() { CommandKey = ++engine::App::Get().Own<LastKey>().GenKey; }

// The text is stored before UnPack runs, so that an override finds it there. IsRetComressed has to
// be set by then.
void WebCommandBase::SetResponseStringData(std::string text) {
    ResponseStringData = std::move(text);
    UnPack(IsRetComressed);
}

void WebCommandBase::SetResponseByteData(engine::Bytes bytes) {
    ResponseByteData = std::move(bytes);
    UnPack(IsRetComressed);
}

void NetRequestLanguage::Request(const std::string& langCode,
                                 const NetReqCompleteHandler<ResPacketLanguage>& callback) {
    ReqPacketLanguage request;
    request.lang = langCode;
    Ask("m_json_lang.php", request, callback);
}

void NetRequestLoadGameData::Request(const NetReqCompleteHandler<ResPacketLoadGameData>& callback) {
    // Loading everything may be retried, while the reload of a single gid below may not.
    AskMapTool("load_game", ReqPacketLoadGameData(), callback, TryRetry);
}

void NetRequestLoadGameData::Request(int reloadGid,
                                     const NetReqCompleteHandler<ResPacketLoadGameData>& callback) {
    AskMapTool("load_game", ReqPacketReloadGameData(reloadGid), callback);
}

void NetRequestLoadGameTable::RequestCheckTableVersion(
    const NetReqCompleteHandler<ResPacketCheckTableVersion>& callback) {
    // Both requests for tables go to the same place, and only the packet's patch tells the server
    // which answer is wanted.
    Ask("game_data", ReqPacketLoadGameTable(OnlyVersions), callback);
}

void NetRequestLoadGameTable::Request(const NetReqCompleteHandler<ResPacketLoadGameTable>& callback,
                                      const std::string& tableInfoList) {
    Ask("game_data", ReqPacketLoadGameTable(WholeTables, tableInfoList), callback);
}

void NetRequestLoadMapData::Request(const NetReqCompleteHandler<ResPacketLoadMapData>& callback) {
    AskMapTool("load_map", ReqPacketLoadMapData(), callback, TryRetry);
}

void NetRequestLoadMapData::Request(int reloadGid,
                                    const NetReqCompleteHandler<ResPacketLoadMapData>& callback) {
    AskMapTool("load_map", ReqPacketReloadMapData(reloadGid), callback);
}

// The empty braces say nothing of the answer's type, so it has to be named here.
void NetRequestResume::Request() { Ask<ResPacketBase>("resume", ReqPacketBase(), {}); }

void NetRequestSaveGameData::Request(const ReqPacketSaveGameData& request,
                                     const NetReqCompleteHandler<ResPacketSaveGameData>& callback) {
    AskMapTool("save_game", request, callback);
}

void NetRequestSaveMapData::Request(const ReqPacketSaveMapData& request,
                                    const NetReqCompleteHandler<ResPacketSaveMapData>& callback) {
    AskMapTool("save_map", request, callback);
}

void NetRequestSaveMapData::RequestClearAllMap(const ReqPacketClearAllMapData& request,
                                               const NetReqCompleteHandler<ResPacketSaveMapData>& callback) {
    // Clearing uses the same address as saving; the packet's del and mid make the difference.
    AskMapTool("save_map", request, callback);
}

} // namespace classic
