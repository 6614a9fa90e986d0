/*
 * Checks how resources are found by path, read into typed records, shared and saved, and how the
 * device picks its language and opens addresses. Tests write small files into their own assets
 * folder, load them and compare the values as well as the errors logged. What is loaded stays
 * known for the run, failures included, so the order of the calls within a test matters.
 */
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "engine/assets.h"
#include "engine/assets_folder.h"
#include "engine/system/device.h"

using namespace engine;

namespace game {
namespace {

// A record whose values are those of the file, or these defaults where the file is silent. The
// count of Loaded calls isn't among the Fields, so it is neither read nor saved.
struct Prices {
    int small = 1, large = 9;
    int loaded = 0;
    void Loaded() { loaded++; }
    static void Fields(engine::Fields<Prices>& f) {
        f("small", &Prices::small);
        f("large", &Prices::large);
    }
};

} // namespace
} // namespace game

namespace {

using game::Prices;

using Assets = AssetsFolder;

TEST_F(Assets, RecordsKeepDefaultsAndAreSharedForTheRun) {
    Write("resources/shop/ZV.Prices.json", R"({ "type": "Prices", "small": 3 })");
    // The dot belongs to the name; "Prices" after it must not be taken for an extension.
    auto prices = Resources::Load<Prices>("shop/ZV.Prices");
    ASSERT_TRUE(prices);
    EXPECT_EQ(prices->small, 3);
    EXPECT_EQ(prices->large, 9);
    EXPECT_EQ(prices->loaded, 1);
    // The same object comes back, not an equal one, so a change to it is seen by whoever loads it
    // later.
    EXPECT_EQ(Resources::Load<Prices>("shop/ZV.Prices"), prices);
    EXPECT_EQ(log.text, "");
}

TEST_F(Assets, SavedRecordsSayOnlyWhatDiffersFromTheDefaults) {
    std::filesystem::create_directories(folder / "assets/resources");
    const std::string file = folder / "assets/resources/saved.json";
    EXPECT_TRUE(Resources::Save("saved", Prices{.small = 3}));
    EXPECT_EQ(ReadText(file), "{\n    \"type\": \"Prices\",\n    \"small\": 3\n}\n");
    EXPECT_EQ(Resources::Load<Prices>("saved")->small, 3);
    // Saving again replaces the file. With nothing but defaults the type is still written, since a
    // record without it can't be loaded.
    EXPECT_TRUE(Resources::Save("saved", Prices()));
    EXPECT_EQ(ReadText(file), "{\n    \"type\": \"Prices\"\n}\n");
}

TEST_F(Assets, WhatCannotBeLoadedIsNoneAndLoggedOnce) {
    Write("resources/other.json", R"({ "type": "ZVMatch3.Prices", "small": 3 })");
    Write("resources/typeless.json", R"({ "small": 3 })");
    Write("resources/cut.json", R"({ "type": "Prices", "small": )");
    Write("resources/odd.json", "{\"type\"");
    Write("resources/text.txt", "text");
    // In turn: no file, another type, no type, two broken texts, a file that is no record, and no
    // folder.
    for (const char* path : {"missing", "other", "typeless", "cut", "odd", "text", "missing/deeper"}) {
        log.errors = 0;
        EXPECT_FALSE(Resources::Load<Prices>(path)) << path;
        EXPECT_GE(log.errors, 1) << path;
    }
    // "missing" has been reported in the loop and stays quiet now. An empty path means that
    // nothing was asked for and is no error.
    log.errors = 0;
    Resources::Load<Prices>("missing");
    Resources::Load<Prices>("");
    EXPECT_EQ(log.errors, 0);
}

TEST_F(Assets, SlipsOfWhoeverWroteARecordAreNamed) {
    Write("resources/slips.json", R"({ "type": "Prices", "small": "3", "lagre": 8 })");
    // A wrong type or an unknown key costs only that entry; the record itself still loads.
    ASSERT_TRUE(Resources::Load<Prices>("slips"));
    EXPECT_TRUE(log.Has("resources/slips.json: small is of type string, not number")) << log.text;
    EXPECT_TRUE(log.Has("resources/slips.json: lagre is unknown")) << log.text;
    EXPECT_EQ(log.errors, 2) << log.text;
}

TEST_F(Assets, AllRecordsOfATypeAreFoundInAllFolders) {
    Write("resources/b.json", R"({"type":"Prices","small":2})");
    Write("resources/a/deep/x.json", R"({"type":"Prices","small":1})");
    Write("resources/c.json", R"({"type":"Other"})");
    Write("resources/d.txt", R"({"type":"Prices"})");
    auto all = Resources::LoadAll<Prices>();
    ASSERT_EQ(all.size(), 2u);
    // They come in the order of their paths: a/deep/x before b, though b was written first.
    // Another type and another extension are passed over.
    EXPECT_EQ(all[0]->small, 1);
    EXPECT_EQ(all[1]->small, 2);
    EXPECT_EQ(Resources::LoadAll<Prices>("a").size(), 1u);
    EXPECT_TRUE(Resources::LoadAll<Prices>("missing").empty());
}

TEST_F(Assets, TextsAndBytesAreFoundWithoutTheirExtension) {
    Write("resources/language.json", "{}");
    Write("resources/language.xml", "<a/>");
    auto text = Resources::Load<std::string>("language");
    ASSERT_TRUE(text);
    // Of two files with the same name, a request for plain text gets the xml and not the json.
    EXPECT_EQ(*text, "<a/>");
    EXPECT_EQ(*Resources::Load<Bytes>("language"), (Bytes{'<', 'a', '/', '>'}));
    EXPECT_FALSE(Resources::Load<std::string>("lang"));
}

TEST_F(Assets, ADeviceSpeaksItsSystemsLanguage) {
    for (const auto& [system, language] : {std::pair{"fr_FR", Language::French},
                                           {"zh_TW", Language::ChineseTraditional},
                                           {"zh_CN", Language::ChineseSimplified},
                                           {"zh", Language::Chinese},
                                           {"fi_FI", Language::Other}}) {
        // The language is read when a Device is made, so each round makes a new one instead of
        // asking the shared one.
        SDL_SetHint(SDL_HINT_PREFERRED_LOCALES, system);
        EXPECT_EQ(Device().language, language) << system;
    }
    // The hint holds for the whole process and would reach later tests.
    SDL_ResetHint(SDL_HINT_PREFERRED_LOCALES);
}

TEST_F(Assets, ADeviceOpensOnlyWhatItKnows) {
    Device& device = Device::Get();
    // Capitals in the scheme make no difference, and the address is passed on as it was written.
    EXPECT_TRUE(device.OpenWeb("HTTPS://example.com/?a=b&c"));
    EXPECT_TRUE(device.OpenMail("mailto:help@example.com?subject=Hello"));
    EXPECT_FALSE(device.OpenApp("social://page/1"));
    // Other apps can be opened only by the schemes listed here.
    device.apps = {"social"};
    EXPECT_TRUE(device.OpenApp("social://page/1"));
    for (const char* address :
         {"", "http", "file:///etc/passwd", "javascript:1", "https://a b", "https://a\nb"})
        EXPECT_FALSE(device.OpenWeb(address)) << address;
    // Accepted addresses are kept one to a line. A line break inside one would look like two, and
    // refused ones leave no trace.
    EXPECT_EQ(ReadText(app.settings.dataFolder + "/opened.txt"),
              "HTTPS://example.com/?a=b&c\nmailto:help@example.com?subject=Hello\nsocial://page/1\n");
}

} // namespace
