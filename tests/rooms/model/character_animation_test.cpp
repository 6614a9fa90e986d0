/*
 * Runs character animations by hand, without a room or an engine loop, and compares the calls they
 * make. An animation is started with an Actor and moved on by given seconds; the Actor turns each
 * call into a line of text, which the test takes out and compares in order. The last test leaves
 * the Actor out and looks animations up in a config by room, name and number.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "rooms/model/decorating_scene_config.h"

namespace ZVMatch3 {
namespace {

using engine::Vec3;
using LookAt = LookAnimationPart::LookAt;

// Writes down what it is told.
struct Actor : Avatar {
    std::vector<std::string> heard;

    void SetPosition(Vec3 p) override { heard.push_back(fmt::format("at {}", p.x)); }
    void SetRotation(Vec3) override {}
    void SetProperty(const std::string& name, bool value) override {
        heard.push_back(name + (value ? " on" : " off"));
    }
    void ShowSpeachBubble(const std::string& text) override { heard.push_back("says " + text); }
    void HideSpeachBubble() override { heard.push_back("is silent"); }
    void LookAt(Vec3 p, float weight, float) override {
        heard.push_back(fmt::format("looks at {} {} {} by {}", p.x, p.y, p.z, weight));
    }
    void ChangeLookAtWeight(float weight, float) override {
        heard.push_back(fmt::format("looks by {}", weight));
    }
    // A quarter turn, so that a local offset can't be mistaken for one in the world: (10, 20, 30)
    // becomes (30, 20, -10).
    Vec3 DirectionToWorld(Vec3 d) const override { return {d.z, d.y, -d.x}; }
    Vec3 BubblePosition() const override { return Vec3(0); }
    std::optional<Vec3> HeadOf(const std::string& name) const override { return Place(name, "anna", 1); }
    std::optional<Vec3> PlaceOfObject(const std::string& name) const override {
        return Place(name, "lamp", 2);
    }
    std::optional<Vec3> PlaceOfMarker(const std::string& name) const override {
        return Place(name, "door", 3);
    }

    // Each kind of place knows one name and has an x of its own, 1, 2 or 3. The x of a gaze
    // therefore tells which lookup was used; any other name is not found.
    static std::optional<Vec3> Place(const std::string& name, const char* known, float x) {
        return name == known ? std::optional(Vec3(x, 0, 0)) : std::nullopt;
    }
    // Empties the record as it returns it, so each check sees only the calls since the one before.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }
};

template <class Part>
Part Lasting(float seconds, Part part) {
    part.duration = seconds;
    return part;
}

AnimationPart Pose(float seconds, const std::string& property) {
    AnimationPart part;
    part.property = property;
    return Lasting(seconds, part);
}

TextAnimationPart Say(float seconds, const std::string& text) {
    TextAnimationPart part;
    part.text = text;
    return Lasting(seconds, part);
}

using testing::ElementsAre;

// Poses and texts are two tracks that run side by side, each passing the time left over from one
// part to the next. The poses last 1 second in all, the texts 1.75, and the animation is active
// until the longer track is through.
TEST(CharacterAnimation, LosesNoTimeBetweenItsParts) {
    Actor actor;
    CharacterAnimation animation;
    animation.animationParts = {Pose(0.5f, "sit"), Pose(0, "nod"), Pose(0, "wink"), Pose(0.5f, "wave")};
    animation.textAnimations = {Say(0.75f, "Hello"), Say(1, "")};

    animation.StartAnimation(actor);
    EXPECT_THAT(actor.Heard(), ElementsAre("sit on", "says Hello"));
    // "sit" ends at 0.5. The two parts of length 0 are still switched on and off, in order, and
    // "wave" starts with 0.25 seconds already used, so the next step of 0.5 takes it past its end.
    animation.UpdateAnimation(0.75f, actor);
    EXPECT_THAT(actor.Heard(),
                ElementsAre("sit off", "nod on", "nod off", "wink on", "wink off", "wave on", "is silent"));
    animation.UpdateAnimation(0.5f, actor);
    // A text without words is silence and not an empty bubble. It lasts until 1.75, so at 1.25 the
    // animation is still active although the poses are over.
    EXPECT_THAT(actor.Heard(), ElementsAre("wave off", "is silent"));
    EXPECT_TRUE(animation.IsAnimationActive());
    animation.UpdateAnimation(1, actor);
    EXPECT_FALSE(animation.IsAnimationActive());

    animation.StartAnimation(actor);
    animation.UpdateAnimation(0.4f, actor);
    EXPECT_TRUE(animation.IsAnimationActive()) << "it can be played again";
    animation = {};
    animation.StartAnimation(actor);
    EXPECT_FALSE(animation.IsAnimationActive()) << "there is nothing to play";
}

TEST(CharacterAnimation, LooksWhereItIsTold) {
    struct Case {
        LookAt type;
        const char* name;
        const char* heard;
    };
    // The offset is added to the place that was found: Anna's 1 and the 10 make 11. For an unknown
    // name the offset alone is the target, and ChangeWeight passes on a weight without any place.
    for (const Case& c : {
             Case{LookAt::Position, "", "looks at 10 20 30 by 0.5"},
             Case{LookAt::LocalOffset, "", "looks at 30 20 -10 by 0.5"},
             Case{LookAt::Character, "anna", "looks at 11 20 30 by 0.5"},
             Case{LookAt::Character, "nobody", "looks at 10 20 30 by 0.5"},
             Case{LookAt::ObjectInRoom, "lamp", "looks at 12 20 30 by 0.5"},
             Case{LookAt::Marker, "door", "looks at 13 20 30 by 0.5"},
             Case{LookAt::ChangeWeight, "", "looks by 0.5"},
         }) {
        LookAnimationPart part;
        part.lookAtType = c.type;
        part.lookAtName = c.name;
        part.weight = 0.5f;
        part.offset = {10, 20, 30};
        Actor actor;
        part.StartAnimation(actor);
        EXPECT_THAT(actor.Heard(), ElementsAre(c.heard));
    }
}

TEST(CharacterAnimation, IsFoundByRoomThingAndNumber) {
    DecoratingSceneConfig config;
    config.roomCharacterAnimations = {{"kitchen", {{.sceneObjectName = "sofa", .animations{2}}}}};
    // Called once the lists are filled. The animationList checked below leads from an animation
    // back to the entry that holds it.
    config.UpdateData();
    CharacterAnimationLine line{
        .namedAnimationRoom = "kitchen", .namedAnimationName = "sofa", .namedAnimationIndex = 1};
    ASSERT_TRUE(line.GetCharacterAnimation(config));
    EXPECT_EQ(line.GetCharacterAnimation(config)->animationList->sceneObjectName, "sofa");
    // `{2}` above is a count and gives the indices 0 and 1, so 2 is the first past the end. It
    // finds nothing, just as an unknown room does.
    line.namedAnimationIndex = 2;
    EXPECT_FALSE(line.GetCharacterAnimation(config));
    line = {.namedAnimationRoom = "attic", .namedAnimationName = "sofa"};
    EXPECT_FALSE(line.GetCharacterAnimation(config));
}

} // namespace
} // namespace ZVMatch3
