/*
 * Plays through the rooms that ship with the game and checks that each can be completed: texts and
 * pictures exist, taps find what is seen, buttons are in view and the purchases lead to the end.
 * It first measures every thing in each of its looks, then buys what is offered until nothing is
 * left, collecting the scenes with characters on the way. Their lines are looked up last. Errors
 * in the log are counted once, after both rooms.
 */
#include <set>

#include "core/run_fixture.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/input/colliders.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/model/rooms_db.h"
#include "rooms/scene/room_scene_data.h"

namespace ZVMatch3 {
namespace {

using engine::Ref;

// The rooms that the game brings along.
struct RoomsContentTest : RunTest {
    static bool IsText(const std::string& key) { return game::CustomLocalization::Find(key).has_value(); }

    // Takes the first thing that is neither owned nor locked, unless one that selects itself is on
    // offer; of several such, the last wins. Null means that nothing is left to buy, or that the
    // rest is locked.
    static GraphicsSceneConfig::VisualObject* Offered(const DecoratingScene& scene) {
        GraphicsSceneConfig::VisualObject* offered = nullptr;
        for (const auto& thing : scene.visualObjectBehaviours) {
            GraphicsSceneConfig::VisualObject& model = *thing->visualObject;
            if (model.IsOwned() || !model.IsUnlocked(scene)) continue;
            if (!offered || model.sceneObjectInfo.autoSelect) offered = &model;
        }
        return offered;
    }

    // How much of what is seen of the look that it has now a tap finds, from 0 to 1.
    static float InReach(const GraphicsSceneConfig::VisualObject& thing) {
        // Lays a grid of 40 x 40 points over each sprite and counts those inside the picture's
        // outline, so that clear corners do not lower the share.
        constexpr int steps = 40;
        int seen = 0, hit = 0;
        for (const auto& sprite : thing.OwnedVariation()->sprites) {
            engine::PolygonCollider2D shape;
            shape.outlines = engine::OutlineOf(sprite.Picture());
            const engine::Rect bounds = sprite.Picture()->Bounds();
            for (int i = 0; i < steps * steps; i++) {
                const engine::Vec2 at = engine::Vec2(i % steps, i / steps) / float(steps);
                if (!shape.Contains(bounds.Min() + at * bounds.Size())) continue;
                seen++;
                // The same point is asked in the room's pixels. The picture's y runs upwards and
                // so does the negated edge: with bottom 500 and top 400, a quarter of the way up
                // is -475.
                hit += thing
                           .GetHitResult({engine::Lerp(float(sprite.left), float(sprite.right), at.x),
                                          engine::Lerp(float(-sprite.bottom), float(-sprite.top), at.y)})
                           .isHit;
            }
        }
        // If no point was seen this is 0 / 0, which is not greater than any limit, so the check on
        // it fails.
        return float(hit) / float(seen);
    }

    // Steps the load for up to 600 frames. If it fails or takes longer, the room has no scene and
    // the answer is empty, which the caller must check.
    Ref<DecoratingScene> Load(RoomsDB::Room& room) {
        auto request = std::make_shared<RoomsDB::LoadRoomRequest>(&room);
        engine::Routine load = RoomsDB::Instance()->LoadRoom(request);
        for (int i = 0; i < 600 && load.Step(); i++) app->Frame();
        return room.sceneBehaviour;
    }
};

TEST_F(RoomsContentTest, EveryRoomCanBeFinished) {
    engine::Screen::Get().draws = false;
    // The texts have to be loaded before the first look-up, or each key would seem to be missing.
    game::CustomLocalization::Load();
    auto camera = app->scenes.Active().root->NewChild("camera").Add<engine::Camera>();
    AddRooms();
    const std::vector<RoomsDB::Room*> rooms = RoomsDB::Instance()->Rooms();
    ASSERT_EQ(rooms.size(), 2u);
    for (RoomsDB::Room* room : rooms) {
        SCOPED_TRACE(room->name);
        EXPECT_TRUE(IsText(room->displayName) && IsText(room->description));
        EXPECT_TRUE(engine::GetSprite(room->cardSprite));
        const Ref<DecoratingScene> scene = Load(*room);
        ASSERT_TRUE(scene) << log.text;
        scene->Init(*camera, 30, {});

        int stars = 0;
        for (const auto& thing : scene->visualObjectBehaviours) {
            GraphicsSceneConfig::VisualObject& model = *thing->visualObject;
            SCOPED_TRACE(model.name);
            EXPECT_TRUE(IsText(model.DisplayName()));
            EXPECT_EQ(model.variations.size(), 3u);
            for (int look : {2, 1, 0}) {
                // The measuring uses the look that the thing has now, so each one is set in turn;
                // the first look is set last and stays.
                model.SetOwnedVariationIndex(look);
                EXPECT_GT(InReach(model), 0.8f) << look;
            }
            EXPECT_FALSE(model.dashLines.empty());
            // On every screen the buy button is in view.
            EXPECT_LT(std::abs(model.iconHandlePosition.x - 990), 720);
            // Together the two limits allow x between 270 and 1710 and y between -980 and -160.
            EXPECT_LT(std::abs(model.iconHandlePosition.y + 570), 410);
            stars += model.sceneObjectInfo.price.cost;
        }
        // Only the first room has a fixed sum, since it has to match what a new player can earn by
        // then.
        if (room == rooms[0]) EXPECT_EQ(stars, 20) << "of two levels, and the three that one begins with";

        // Whatever is offered can be bought, until nothing is left; first what offers itself. On the way
        // characters come, and speak.
        std::set<const AnimationSequence*> played;
        // Asks again after each purchase, because owning one thing can unlock others. Each round
        // makes one more thing owned, so the loop ends; if something stayed locked, the check that
        // the room is passed would fail.
        while (GraphicsSceneConfig::VisualObject* next = Offered(*scene)) {
            next->SetOwned(true);
            if (auto sequences = scene->GetAvailableSequences(); !sequences.empty())
                played.insert(sequences[0]);
        }
        EXPECT_TRUE(scene->GetRoomProgressState().IsPassed());
        EXPECT_EQ(played.size(), 3u);
        for (const AnimationSequence* sequence : played)
            for (const CharacterAnimationSequence& character : sequence->characters)
                for (const CharacterAnimationLine& line : character.animationLines) {
                    // A line refers to its animation by name, so a misspelt name shows up here as
                    // a null. A part without text is allowed, but a text that is set must have an
                    // entry.
                    const CharacterAnimation* animation =
                        line.GetCharacterAnimation(*DecoratingSceneConfig::Instance());
                    ASSERT_TRUE(animation) << line.namedAnimationName;
                    for (const TextAnimationPart& said : animation->textAnimations)
                        EXPECT_TRUE(said.text.empty() || IsText(said.text)) << said.text;
                }
    }
    EXPECT_EQ(log.errors, 0) << log.text;
}

} // namespace
} // namespace ZVMatch3
