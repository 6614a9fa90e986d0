/*
 * Checks bundles of objects and scenes from folders, archives, memory and the web, and the web
 * requests themselves. Archives are built in memory and written to the streaming folder or handed
 * out by a small local server. A bundle turns its records into templates by the kind registered in
 * the fixture, and these are instantiated to see their values. Answers from the web and scene
 * loads arrive while the app runs frames, so tests run frames before they look at them.
 */
#include <archive.h>
#include <archive_entry.h>
#include <gtest/gtest.h>

#include "engine/assets_folder.h"
#include "engine/bundle.h"
#include "engine/system/device.h"
#include "engine/system/web.h"
#include "engine/web_server.h"

using namespace engine;

namespace {

struct RoomData {
    int items = 0;
    static void Fields(engine::Fields<RoomData>& f) { f("items", &RoomData::items); }
};

struct Room : Component {
    int items = 0;
};
// No kind makes this component, so asking for it shows what happens when the type doesn't fit.
struct OtherRoom : Component {};

std::string Zip(const std::vector<std::pair<std::string, std::string>>& files) {
    // The whole archive has to fit into these 65536 bytes; used tells how many of them were
    // filled.
    std::string content(1 << 16, 0);
    size_t used = 0;
    archive* to = archive_write_new();
    archive_write_set_format_zip(to);
    archive_write_open_memory(to, content.data(), content.size(), &used);
    for (const auto& [name, text] : files) {
        archive_entry* entry = archive_entry_new();
        archive_entry_set_pathname(entry, name.c_str());
        archive_entry_set_filetype(entry, AE_IFREG);
        archive_entry_set_perm(entry, 0644);
        archive_entry_set_size(entry, static_cast<la_int64_t>(text.size()));
        archive_write_header(to, entry);
        archive_write_data(to, text.data(), text.size());
        archive_entry_free(entry);
    }
    // This also finishes the archive: the list of its files is written at the end, and only then
    // is used complete. The content can't be cut to its length earlier.
    archive_write_free(to);
    content.resize(used);
    return content;
}

const std::string roomFile = R"({"type":"RoomData","items":7})";

class Bundles : public AssetsFolder {
protected:
    Bundles() {
        Device::Get().networkReachable = true;
        // Ties the type named in a file to the code that builds its object, so that "RoomData"
        // becomes a Room with the same number of items.
        RegisterKind<RoomData>([](Builder& build, const RoomData& data) {
            auto room = build.Child("room").Add<Room>();
            room->items = data.items;
            return room;
        });
    }

    // Runs up to 1000 frames with a millisecond of sleep after each, which leaves time to work
    // done beside the app. A failed ASSERT leaves only this method, and the test goes on.
    template <class T>
    void Wait(const std::shared_ptr<T>& answer) {
        for (int i = 0; i < 1000 && !answer->isDone; i++) {
            app.Frame();
            usleep(1000);
        }
        ASSERT_TRUE(answer->isDone);
    }
};

TEST_F(Bundles, ObjectsComeAsTemplatesFromFoldersAndArchives) {
    Write("streaming/castle/room.json", roomFile);
    Write("streaming/garden.zip", Zip({{"pictures/blüte.svg", ""}, {"room.json", roomFile}}));
    for (const char* name : {"castle", "garden", "garden" /* unpacked already */}) {
        auto bundle = Bundle::Load(name);
        ASSERT_TRUE(bundle) << name;
        Template<Room> room = bundle->Object<Room>("room");
        ASSERT_TRUE(room) << name;
        EXPECT_EQ(Instantiate(room)->items, 7);
        // The mismatch shows at the latest when the template is used: nothing is made from it.
        EXPECT_FALSE(Instantiate(bundle->Object<OtherRoom>("room")));
        EXPECT_FALSE(bundle->Object<Room>("missing"));

        // With false the bundle gives out nothing more, but templates taken before still work.
        // With true those are gone as well.
        bundle->Unload(false);
        EXPECT_FALSE(bundle->Object<Room>("room"));
        EXPECT_TRUE(Instantiate(room));
        bundle->Unload(true);
        EXPECT_FALSE(Instantiate(room));
    }
}

TEST_F(Bundles, AnArchiveInMemoryGivesItsData) {
    auto bundle = ToAssetBundle(Zip({{"room.json", roomFile}}));
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Read<RoomData>("room").items, 7);
    // What isn't there is read as a record with its defaults, here 0 items.
    EXPECT_EQ(bundle->Read<RoomData>("missing").items, 0);
    for (const char* content : {"", "no archive"}) EXPECT_FALSE(ToAssetBundle(content));
}

TEST_F(Bundles, ScenesAreKnownWhileTheBundleIsLoaded) {
    Write("streaming/castle/scenes/hall.json", roomFile);
    auto bundle = Bundle::Load("castle");
    EXPECT_EQ(bundle->ScenePaths(), std::vector<std::string>{"scenes/hall.json"});
    auto load = app.scenes.LoadAdditive("hall");
    // The load has begun but not ended. It must still finish, although the scene can't be found by
    // its name any longer.
    bundle->Unload(false);
    EXPECT_FALSE(app.scenes.Knows("hall"));
    Wait(load);
    EXPECT_EQ(Find<Room>()->items, 7);
}

TEST_F(Bundles, DamagedOnesAreNone) {
    Write("streaming/text.zip", "no archive");
    std::string cut = Zip({{"room.json", std::string(3000, 'x')}});
    // Half an archive lacks the list of files at its end.
    Write("streaming/cut.zip", cut.substr(0, cut.size() / 2));
    Write("streaming/escaping.zip", Zip({{"../../escaped.json", roomFile}}));
    Write("streaming/rooted.zip", Zip({{"/tmp/escaped.json", roomFile}}));
    for (const char* name : {"missing", "text", "cut", "escaping", "rooted"})
        EXPECT_FALSE(Bundle::Load(name)) << name;
    // Being refused isn't enough: nothing may have been written outside the bundle's folder,
    // neither by climbing up nor by a path from the root.
    EXPECT_FALSE(FileExists(folder / "data/escaped.json"));
    EXPECT_FALSE(FileExists("/tmp/escaped.json"));
}

TEST_F(Bundles, DownloadedOnesAreKept) {
    std::string address;
    {
        // The server ends with this block, so whatever is downloaded after it can only come from
        // the copy kept on the device.
        WebServer server({{"/castle.zip", Zip({{"scenes/hall.json", roomFile}})}, {"/text", "no archive"}});
        address = server.Address("/castle.zip");
        auto download = DownloadBundle(address);
        Wait(download);
        EXPECT_EQ(download->error, "");
        ASSERT_TRUE(download->bundle);
        EXPECT_EQ(download->progress, 1);
        EXPECT_EQ(download->bundle->ScenePaths().size(), 1u);
        for (const char* bad : {"/text", "/missing"}) {
            auto failed = DownloadBundle(server.Address(bad));
            Wait(failed);
            EXPECT_FALSE(failed->bundle);
            EXPECT_NE(failed->error, "");
        }
    }
    auto again = DownloadBundle(address);
    Wait(again);
    EXPECT_TRUE(again->bundle);
    // The copy is kept for the version it was loaded with. Version 1 has to come from the server,
    // which is gone.
    auto newer = DownloadBundle(address, 1);
    Wait(newer);
    EXPECT_FALSE(newer->bundle);
}

TEST_F(Bundles, TheWebAnswersWithinItsLimits) {
    WebServer server({{"/news", "news"}, {"/long", std::string(5000, 'x')}, {"/nothing", ""}});
    struct {
        std::string address, content;
        // Cases that leave this out expect an error.
        bool isError = true;
    } cases[] = {{server.Address("/news"), "news", false},
                 {server.Address("/nothing"), "", false},
                 {server.Address("/long"), ""},
                 {server.Address("/missing"), ""},
                 {"file:///etc/hostname", ""},
                 {"", ""}};
    for (const auto& each : cases) {
        // The limit is one byte less than the 5000 of "/long", and nothing of an answer that is
        // too long is handed over.
        auto request = FetchFromWeb(each.address, 4999);
        Wait(request);
        EXPECT_EQ(request->content, each.content) << each.address;
        EXPECT_EQ(!request->error.empty(), each.isError) << each.address;
    }
    FetchFromWeb(server.Address("/news")); // nobody waits for it
    app.Frame();

    // With a fixed time step the answer has to be there after a single frame, however long the
    // server takes, so that such runs always go the same way.
    app.clock.fixedDeltaTime = 0.1f;
    auto request = FetchFromWeb(server.Address("/news"));
    app.Frame();
    EXPECT_EQ(request->content, "news");

    // The server still runs. The device's word alone decides, and the request fails without
    // trying.
    Device::Get().networkReachable = false;
    auto unreachable = FetchFromWeb(server.Address("/news"));
    app.Frame();
    EXPECT_EQ(unreachable->error, "no network");
}

} // namespace
