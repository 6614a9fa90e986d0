/*
 * Builds requests for the server without sending them and checks their address, body and the
 * handling of answers. Pack turns the request into text, and Complete is called by hand with
 * whatever answer the test has put in place.
 */
#include "classic/tables/web_command.h"
#include "core/run_fixture.h"

using namespace classic;

namespace {

using WebCommandTest = RunTest;

TEST_F(WebCommandTest, ACommandKnowsItsAddressAndBody) {
    MapData level;
    level.collectBlocks[0] = {"N1", 20};
    auto save = WebCommand<ResPacketSaveGameData>::MakeFormForMapTool(
        "save_game", ReqPacketSaveGameData(level), {}, false);
    EXPECT_EQ(save.URL, NetworkManager::Instance()->MapToolURL + "save_game?is_mobile=m");
    EXPECT_EQ(save.TimeOut, 10);
    save.Pack();
    auto body = engine::Json::Parse(save.RequestString);
    EXPECT_EQ(body["collect_data"].Text(), "N1:20");
    EXPECT_EQ(body["move_count"].Int(), 30);
    EXPECT_EQ(body["device_id"].Text(), ":)");

    auto map = WebCommand<ResPacketSaveMapData>::MakeCommand(
        "save_map", ReqPacketSaveMapData(7, 2, level.target, level.CurrentMapBoardData()), {}, false);
    // Keys count up, so two commands can be told apart.
    EXPECT_EQ(map.CommandKey, save.CommandKey + 1);
    map.Pack();
    EXPECT_EQ(engine::Json::Parse(map.RequestString)["drop_block_prob"].Text(), "25,25,25,25,0,0");
    // UTF-16 with the low byte first and no mark in front: the euro sign, 20AC, becomes AC 20.
    EXPECT_EQ(WebCommandBase::GetBytes(u"A\u20ac"), (engine::Bytes{0x41, 0, 0xac, 0x20}));
}

TEST_F(WebCommandTest, FailedAnswersAreForNobody) {
    int calls = 0;
    auto command = WebCommand<ResPacketLanguage>::MakeForm("m_json_lang.php", ReqPacketLanguage(),
                                                           [&](const ResPacketLanguage*) { calls++; });
    // The callback still runs, and its pointer parameter lets it be told that nothing came.
    command.Complete(); // no answer at all
    EXPECT_EQ(calls, 1);
    command.res = std::make_shared<ResPacketLanguage>();
    command.res->m_SPEC_LANG.result = "fail";
    command.Complete();
    EXPECT_EQ(calls, 1);
    // An answer marked this way is passed on even though its result is still "fail".
    command.res->crypt_fail = 1;
    command.Complete();
    EXPECT_EQ(calls, 2);

    NetRequestLoadMapData::Request([&] { calls++; });
    EXPECT_TRUE(NetworkManager::Instance()->IsConnecting);
    EXPECT_EQ(calls, 2); // nothing carries it there
}

} // namespace
