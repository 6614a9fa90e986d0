#include "classic/tables/web_command.h"

namespace classic {
namespace {

struct LastKey {
    int GenKey = 0;
};

void Start(const WebCommandBase& command) { NetworkManager::Instance()->StartNetwork(command); }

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
    Start(WebCommand<ResPacketLanguage>::MakeForm("m_json_lang.php", request, callback));
}

void NetRequestLoadGameData::Request(NetReqCompleteHandler<ResPacketLoadGameData> callback) {
    Start(WebCommand<ResPacketLoadGameData>::MakeFormForMapTool("load_game", ReqPacketLoadGameData(),
                                                                callback, true));
}
void NetRequestLoadGameData::Request(int reloadGid, NetReqCompleteHandler<ResPacketLoadGameData> callback) {
    Start(WebCommand<ResPacketLoadGameData>::MakeFormForMapTool(
        "load_game", ReqPacketReloadGameData(reloadGid), callback, false));
}

void NetRequestLoadGameTable::RequestCheckTableVersion(
    NetReqCompleteHandler<ResPacketCheckTableVersion> callback) {
    Start(WebCommand<ResPacketCheckTableVersion>::MakeForm("game_data", ReqPacketLoadGameTable(1, ""),
                                                           callback));
}
void NetRequestLoadGameTable::Request(NetReqCompleteHandler<ResPacketLoadGameTable> callback,
                                      const std::string& tableInfoList) {
    Start(WebCommand<ResPacketLoadGameTable>::MakeForm("game_data", ReqPacketLoadGameTable(0, tableInfoList),
                                                       callback));
}

void NetRequestLoadMapData::Request(NetReqCompleteHandler<ResPacketLoadMapData> callback) {
    Start(WebCommand<ResPacketLoadMapData>::MakeFormForMapTool("load_map", ReqPacketLoadMapData(), callback,
                                                               true));
}
void NetRequestLoadMapData::Request(int reloadGid, NetReqCompleteHandler<ResPacketLoadMapData> callback) {
    Start(WebCommand<ResPacketLoadMapData>::MakeFormForMapTool("load_map", ReqPacketReloadMapData(reloadGid),
                                                               callback, false));
}

void NetRequestResume::Request() {
    Start(WebCommand<ResPacketBase>::MakeForm("resume", ReqPacketBase(), {}));
}

void NetRequestSaveGameData::Request(const ReqPacketSaveGameData& request,
                                     NetReqCompleteHandler<ResPacketSaveGameData> callback) {
    Start(WebCommand<ResPacketSaveGameData>::MakeFormForMapTool("save_game", request, callback, false));
}

void NetRequestSaveMapData::Request(const ReqPacketSaveMapData& request,
                                    NetReqCompleteHandler<ResPacketSaveMapData> callback) {
    Start(WebCommand<ResPacketSaveMapData>::MakeFormForMapTool("save_map", request, callback, false));
}
void NetRequestSaveMapData::RequestClearAllMap(const ReqPacketClearAllMapData& request,
                                               NetReqCompleteHandler<ResPacketSaveMapData> callback) {
    Start(WebCommand<ResPacketSaveMapData>::MakeFormForMapTool("save_map", request, callback, false));
}

} // namespace classic
