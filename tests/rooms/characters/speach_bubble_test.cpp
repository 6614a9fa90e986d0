/*
 * Puts one speech bubble at heads in different places and checks where its tip ends up and which
 * way it faces.
 */
#include "core/screen_fixture.h"
#include "rooms/characters/character_speach_bubble.h"

namespace ZVMatch3 {
namespace {

using engine::Vec2;
using engine::Vec3;

TEST_F(ScreenTest, SpeechBubblesStayOnTheScreenBelowTheCounters) {
    auto bubble = engine::Instantiate(CharacterSpeachBubbleTemplate, canvas->object);
    bubble->SetActive(true);
    struct Case {
        Vec2 head, tip;
        float turn;
    };
    for (const Case& each : {
             Case{{0, 0}, {0, 0}, 1},
             Case{{800, 0}, {800, 0}, -1},
             Case{{0, 300}, {61.6f, 238.4f}, 1}, // beside the head, and 440 is the highest that it reaches
             Case{{800, 300}, {738.4f, 238.4f}, -1},
         }) {
        // Set anew for each case, because the bubble moves itself during Run. At (0, 300) it goes
        // down by 61.6 to stay below 440, and as far inwards, so that it is beside the head and
        // not over it.
        bubble->object->SetLocalPosition(Vec3(each.head, 0));
        Run(0.02);
        EXPECT_NEAR(glm::distance(Vec2(bubble->object->LocalPosition()), each.tip), 0, 0.1f)
            << each.head.x << ", " << each.head.y;
        EXPECT_EQ(bubble->object->LocalScale().x, each.turn);
        EXPECT_GT(bubble->label->object->LocalScale().x * each.turn, 0) << "its text is never mirrored";
    }
}

} // namespace
} // namespace ZVMatch3
