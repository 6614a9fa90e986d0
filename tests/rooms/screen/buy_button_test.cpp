/*
 * Checks the buy buttons that the room screen puts over things: when one pops up, and whether it
 * is offered at all. The fixture writes the animation settings, opens a room and hands it to a
 * screen on an inactive object, which serves as an argument for the buttons. Offer makes and
 * initialises a button; the tests then run frames and read its transforms or its container.
 */
#include "rooms/model/room_fixture.h"
#include "rooms/screen/decorate_room_screen.h"

namespace ZVMatch3 {
namespace {

// The lamp of the first group can be bought, the rug waits for it. Buttons pop up within a second.
struct BuyButtonTest : RoomTest {
    BuyButtonTest() {
        Write("resources/ZVMatch3.ScreenSettings.json", R"({"type": "ZVMatch3.ScreenSettings",
            "visualItemAnimationSettings": {"durationOfPop": 0.5, "delayPerIndex": 0.5}})");
        engine::SceneObject& hidden = Root().NewChild("screen");
        hidden.SetActive(false);
        screen = hidden.Add<DecorateRoomScreen>();
        room = OpenRoom();
        screen->activeRoom = {.sceneBehaviour = room};
        canvas = engine::ui::Builder(Root()).Canvas({.camera = camera});
    }
    Ref<DecorateRoomSceneVisualItem> Offer(const char* thing, int index) {
        auto button = engine::Instantiate(BuyButton, canvas->object);
        button->Init(*room->GetBehaviour(thing), *screen, index, 0);
        return button;
    }
    int FramesUntilItGrows(const char* thing, int index) {
        const auto button = Offer(thing, index);
        for (int i = 0; i < 100; i++) {
            // A scale above zero marks the start of the growth, so the count is the delay without
            // the time of the pop. A button that has not grown comes back as 100.
            if (button->animationTransform->LocalScale().x > 0) return i;
            Run(1);
        }
        return 100;
    }

    Ref<DecorateRoomScreen> screen;
    Ref<DecoratingScene> room;
    Ref<engine::ui::Canvas> canvas;
};

TEST_F(BuyButtonTest, OneComesAfterTheOther) {
    // Index 3 waits 3 x 0.5 s longer than index 0, which makes 15 frames of a tenth of a second.
    // The difference leaves out whatever both wait for alike.
    EXPECT_NEAR(FramesUntilItGrows("lamp", 3) - FramesUntilItGrows("lamp", 0), 15, 1) << "1.5 seconds";
}

TEST_F(BuyButtonTest, StandsStillWithoutALoop) {
    const auto button = Offer("lamp", 0);
    // 30 frames are 3 s, well past the pop of 0.5 s, so a movement that went on would show.
    Run(30);
    EXPECT_EQ(button->animationTransform->LocalScale(), Vec3(1));
    EXPECT_EQ(button->animationOffsetTransform->LocalPosition(), Vec3(0));
}

TEST_F(BuyButtonTest, IsThereForWhatCanBeBought) {
    const auto isOffered = [&](const char* thing) {
        // A new button for each question, so the answer comes from its Init and not from an older
        // button that took notice.
        return Offer(thing, 0)->buyButtonContanier->IsSetActive();
    };
    EXPECT_TRUE(isOffered("lamp"));
    EXPECT_FALSE(isOffered("rug")) << "the first group comes first";
    room->GetBehaviour("lamp")->visualObject->SetOwned(true);
    EXPECT_FALSE(isOffered("lamp"));
    room->GetBehaviour("sofa")->visualObject->SetOwned(true);
    EXPECT_TRUE(isOffered("rug"));
}

} // namespace
} // namespace ZVMatch3
