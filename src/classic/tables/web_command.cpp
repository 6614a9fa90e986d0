#include "classic/tables/web_command.h"

namespace classic {
namespace {

struct LastKey {
    int GenKey = 0;
};

template <class Answer, class Request>
void Ask(const char* subUrl, const Request& request, const NetReqCompleteHandler<Answer>& callback) {
    NetworkManager::Instance()->StartNetwork(WebCommand<Answer>::MakeForm(subUrl, request, callback));
}

template <class Answer, class Request>
void AskMapTool(const char* subUrl, const Request& request, const NetReqCompleteHandler<Answer>& callback,
                bool tryRetry = false) {
    NetworkManager::Instance()->StartNetwork(
        WebCommand<Answer>::MakeFormForMapTool(subUrl, request, callback, tryRetry));
}

} // namespace

engine::Bytes WebCommandBase::GetBytes(std::u16string_view text) {
    engine::Bytes bytes;
    for (char16_t character : text) {
        bytes.push_back(uint8_t(character & 0xff));
        bytes.push_back(uint8_t(character >> 8));
    }
    return bytes;
}

void WebCommandBase::MakeKey() { CommandKey = ++engine::App::Get().Own<LastKey>().GenKey; }

void WebCommandBase::SetResponseStringData(std::string text) {
    ResponseStringData = std::move(text);
    UnPack(IsRetComressed);
}

void WebCommandBase::SetResponseByteData(engine::Bytes bytes) {
    ResponseByteData = std::move(bytes);
    UnPack(IsRetComressed);
}

void NetRequestLanguage::Request(const std::string& langCode,
                                 NetReqCompleteHandler<ResPacketLanguage> callback) {
    ReqPacketLanguage request;
    request.lang = langCode;
    Ask("m_json_lang.php", request, callback);
}

void NetRequestLoadGameData::Request(NetReqCompleteHandler<ResPacketLoadGameData> callback) {
    AskMapTool("load_game", ReqPacketLoadGameData(), callback, true);
}

void NetRequestLoadGameData::Request(int reloadGid, NetReqCompleteHandler<ResPacketLoadGameData> callback) {
    AskMapTool("load_game", ReqPacketReloadGameData(reloadGid), callback);
}

void NetRequestLoadGameTable::RequestCheckTableVersion(
    NetReqCompleteHandler<ResPacketCheckTableVersion> callback) {
    Ask("game_data", ReqPacketLoadGameTable(1), callback);
}

void NetRequestLoadGameTable::Request(NetReqCompleteHandler<ResPacketLoadGameTable> callback,
                                      const std::string& tableInfoList) {
    Ask("game_data", ReqPacketLoadGameTable(0, tableInfoList), callback);
}

void NetRequestLoadMapData::Request(NetReqCompleteHandler<ResPacketLoadMapData> callback) {
    AskMapTool("load_map", ReqPacketLoadMapData(), callback, true);
}

void NetRequestLoadMapData::Request(int reloadGid, NetReqCompleteHandler<ResPacketLoadMapData> callback) {
    AskMapTool("load_map", ReqPacketReloadMapData(reloadGid), callback);
}

void NetRequestResume::Request() { Ask<ResPacketBase>("resume", ReqPacketBase(), {}); }

void NetRequestSaveGameData::Request(const ReqPacketSaveGameData& request,
                                     NetReqCompleteHandler<ResPacketSaveGameData> callback) {
    AskMapTool("save_game", request, callback);
}

void NetRequestSaveMapData::Request(const ReqPacketSaveMapData& request,
                                    NetReqCompleteHandler<ResPacketSaveMapData> callback) {
    AskMapTool("save_map", request, callback);
}

void NetRequestSaveMapData::RequestClearAllMap(const ReqPacketClearAllMapData& request,
                                               NetReqCompleteHandler<ResPacketSaveMapData> callback) {
    AskMapTool("save_map", request, callback);
}

} // namespace classic
