/*
 * Tries two small components on bare scene objects, without a room: one that switches between sets
 * of sky, lamps, camera and sun, and one that finds parts by path in linked pieces and copies
 * them. Links are looked up by the name in brackets, and copies are cleared through the connector
 * they were handed to.
 */
#include "core/screen_fixture.h"
#include "rooms/model/geometry_connector.h"
#include "rooms/model/lighting_switcher.h"

namespace ZVMatch3 {
namespace {

using engine::Vec3;

struct SmallPieces : ScreenTest {
    engine::SceneObject& Root() { return *app->scenes.Active().root; }
};

TEST_F(SmallPieces, LightsFollowEachOther) {
    auto switcher = Root().NewChild("lights").Add<LightingSwitcher>();
    switcher->sunTransform = &Root().NewChild("sun");
    switcher->sky = AddSky(engine::Builder(Root()), -1);
    for (float height : {10.0f, 20.0f, 30.0f})
        switcher->treatments.push_back({GradientSky(engine::White, {0, 0, height / 30, 1}),
                                        &Root().NewChild("lamps"),
                                        &Root().NewChild("camera"),
                                        {height, 0, 0}});
    switcher->startingIndex = 2;
    Run(0.1);
    EXPECT_NEAR(switcher->sunTransform->LocalEuler().x, 30, 0.01f);
    // From the last of three treatments the next is the first again, so the sun goes from 30 to
    // 10, and the camera and sky must change with it.
    switcher->CycleTreatments();
    EXPECT_NEAR(switcher->sunTransform->LocalEuler().x, 10, 0.01f);
    for (int i = 0; i < 3; i++) EXPECT_EQ(switcher->treatments[i].camera->IsActive(), i == 0);
    EXPECT_EQ(switcher->sky->material, switcher->treatments[0].skyBoxMaterial);
}

TEST_F(SmallPieces, PartsAreFoundInTheirPieces) {
    auto settings = Root().NewChild("room").Add<GeometryConnectorSettings>();
    engine::SceneObject& piece = Root().NewChild("piece");
    piece.SetPosition({100, 0, 0});
    engine::SceneObject &table = piece.NewChild("table"), &first = table.NewChild("leg");
    engine::SceneObject& second = piece.NewChild("leg");
    first.SetLocalPosition({1, 0, 0});
    settings->links = {{"home", &piece, true, {0, 5, 0}}, {"far", &piece}};

    struct Case {
        const char* path;
        engine::SceneObject* found;
        const char* complaint;
    };
    // Without a slash after the bracket the name is sought at any depth, and the leg under the
    // table comes first; with a slash the path starts at the piece's own children. A well-formed
    // path that leads nowhere is logged, a malformed one gives nothing silently.
    for (const Case& c : {
             Case{"[home]leg", &first, ""},
             Case{"[home]/leg", &second, ""},
             Case{"[home]/table/leg", &first, ""},
             Case{"[home]", &piece, ""},
             Case{"[home]/leg/table", nullptr, "Missing Path [home]/leg/table\n"},
             Case{"[away]leg", nullptr, "Missing Link away\n"},
             Case{"leg", nullptr, ""},
             Case{"]leg", nullptr, ""},
             Case{"[home]a]b", nullptr, ""},
         }) {
        log.text.clear();
        EXPECT_EQ(settings->GetGameObject(c.path).Get(), c.found) << c.path;
        EXPECT_TRUE(*c.complaint ? log.Has(c.complaint) : log.text.empty()) << log.text;
    }
    EXPECT_EQ(settings->FindPath(piece, "leg", false).size(), 2u);

    auto connector = settings->object->NewChild("part").Add<GeometryConnector>();
    // A position unlike the others shows that the copies do not take their place from their new
    // parent.
    connector->object->SetPosition({7, 7, 7});
    ASSERT_EQ(connector->FindSettings(), settings);
    // The copies are made after hiding, since a copy of a hidden piece must still be active.
    settings->HideAllLinks();
    const auto near = settings->InstantiateGameObject("[home]leg", *connector->object);
    const auto far = settings->InstantiateGameObject("[far]leg", *connector->object);
    EXPECT_TRUE(near->IsActive());
    // The leg stands at 101 in the world. The first link takes off the piece's own 100 and adds
    // its offset of 5 in y; the second has neither, so its copy stays at 101.
    EXPECT_EQ(near->Position(), Vec3(1, 5, 0));
    EXPECT_EQ(far->Position(), Vec3(101, 0, 0));
    connector->AddLoaded("[home]leg", near);
    connector->ClearLoaded();
    // Only the copy that was handed to the connector goes; the other one stays with whoever made
    // it.
    EXPECT_FALSE(near);
    EXPECT_TRUE(far);
}

} // namespace
} // namespace ZVMatch3
