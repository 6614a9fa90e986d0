/*
 * Plays three small animations and checks both what a player tells its listeners and where the
 * bones end up. The figure is parsed anew from JSON for each test and shared by pointer with the
 * players. Most tests call Advance on a bare player, which needs no frames; the last one puts the
 * player into a scene, where the app's frames move it on and visibility counts as well.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/draw/camera.h"
#include "engine/json.h"
#include "engine/motion/skeleton_renderer.h"

using namespace engine;

namespace {

// A body with an arm 100 above it, and three movements.
constexpr const char* figure = R"({
    "mix": 0.2,
    "bones": [{"name": "body"}, {"name": "arm", "parent": "body", "at": {"x": 0, "y": 100}}],
    "slots": [{"name": "hand", "bone": "arm", "attachment": "open",
               "attachments": [{"name": "open", "picture": "icons/hand"}, {"name": "star", "picture": "icons/star"}]}],
    "animations": [
        {"name": "in", "length": 0.5, "marks": [{"time": 0.2, "name": "step"}],
         "tracks": [{"path": "body", "what": "X",
                     "curve": {"keys": [{"time": 0, "outTangent": 100}, {"time": 0.5, "value": 50, "inTangent": 100}]}}]},
        {"name": "turn", "length": 1,
         "tracks": [{"path": "body", "what": "Angle", "curve": {"keys": [{"value": 90}]}}]},
        {"name": "idle", "length": 0.3}
    ]})";

// Keeps a journal in which a sign stands before the animation's name: + start, ! interrupt, - end,
// = complete. Marks are written by their own name.
struct SkeletonTest : testing::Test {
    App app{{.dataFolder = testing::TempDir() + "skeleton", .assetsFolder = ASSETS_FOLDER}};
    std::shared_ptr<SkeletonData> data = std::make_shared<SkeletonData>();
    std::string journal;

    SkeletonTest() { EXPECT_TRUE(FromJson(figure, *data)); }

    // The listeners capture the fixture, so the player must not outlive it.
    void Listen(SkeletonPlayer& player) {
        auto note = [this](const char* what) {
            return [this, what](TrackEntry& entry) { journal += what + entry.animation->name + " "; };
        };
        player.onStart += note("+");
        player.onInterrupt += note("!");
        player.onEnd += note("-");
        player.onComplete += note("=");
        player.onMark += [this](TrackEntry&, const AnimationMark& mark) { journal += mark.name + " "; };
    }
    // Empties the journal as it reads it, so each check sees only what came since the last one.
    std::string Take() { return std::exchange(journal, ""); }
    // Sends the arm's origin through its matrix; the 1 in the fourth place lets the translation
    // count.
    static Vec2 Arm(const SkeletonPlayer& player) {
        return Vec2(player.pose.BoneToSkeleton("arm") * Vec4(0, 0, 0, 1));
    }
};

} // namespace

TEST_F(SkeletonTest, TellsWhatHappensOnItsTracksInOrder) {
    SkeletonPlayer player(data);
    Listen(player);
    player.Set(0, "in");
    player.Add(0, "idle", true);
    EXPECT_EQ(Take(), "+in ");
    for (int i = 0; i < 5; i++) player.Advance(0.1f);
    // The queued animation takes over in the very step that completes the first one, but the first
    // has not ended yet: it is still being mixed out for 0.2 s, so its "-in" comes later. The 0.6
    // s after that hold two rounds of the 0.3 s idle.
    EXPECT_EQ(Take(), "step =in !in +idle ");
    for (int i = 0; i < 6; i++) player.Advance(0.1f);
    EXPECT_EQ(Take(), "-in =idle =idle ");
    EXPECT_TRUE(player.HasActiveTrack());
    player.Set(0, "turn");
    player.Set(0, "in");
    // Replacing "turn" while "idle" is still being mixed into it ends "idle" at once, before
    // "turn" is interrupted.
    EXPECT_EQ(Take(), "!idle +turn -idle !turn +in ");
    player.Advance(1);
    EXPECT_FALSE(player.HasActiveTrack());
}

TEST_F(SkeletonTest, OneAnimationGoesOverIntoTheNext) {
    SkeletonPlayer player(data);
    player.Set(0, "in");
    player.Advance(0.25f);
    EXPECT_NEAR(Arm(player).x, 25, 1e-3f);
    player.Advance(0.25f);
    player.Set(0, "turn");
    player.Advance(0.1f); // half of the mix
    Vec2 arm = Arm(player);
    // "in" left the body at x 50 and "turn" has no track for X, so X goes back to 0 while the
    // angle goes to 90. Halfway that is x 25 and 45 degrees, which swings the arm, 100 long, to
    // the left.
    EXPECT_NEAR(arm.x, 25 - 100 * std::sin(Pi / 4), 1e-2f);
    EXPECT_NEAR(arm.y, 100 * std::cos(Pi / 4), 1e-2f);
    player.Advance(0.2f);
    EXPECT_NEAR(Arm(player).x, -100, 1e-2f);
    player.Set(1, "in"); // on top of it
    player.Advance(0.5f);
    // Track 1 moves only X, so the angle of 90 from track 0 stays: 50 - 100 = -50.
    EXPECT_NEAR(Arm(player).x, -50, 1e-2f);
}

TEST_F(SkeletonTest, AListenerMaySetTheNextAnimation) {
    SkeletonPlayer player(data);
    Listen(player);
    // Calls Set from inside Advance, while the player is still dealing with the entry that
    // completes. The single step of 0.5 s must also report the mark it jumps over at 0.2 s.
    player.Set(0, "in")->onComplete += [&] { player.Set(0, "idle", true); };
    player.Advance(0.5f);
    EXPECT_EQ(Take(), "+in step =in !in +idle ");

    LogCapture log;
    player.Set(0, "dance");
    player.Advance(0.1f);
    EXPECT_TRUE(log.Has("dance"));
    // An unknown name is logged and still yields an entry, with a nameless animation that starts
    // and completes, so code waiting for its completion is not left hanging.
    EXPECT_EQ(Take(), "-in !idle + = ");
}

// A renderer pauses either because its player has finished or because no camera sees it. Setting
// an animation wakes it at once, while a change of visibility is noticed in the next frame.
TEST_F(SkeletonTest, AFigurePausesWhenNothingIsLeftToDoOrToSee) {
    SceneObject& root = *app.scenes.Active().root;
    auto camera = root.NewChild("camera").Add<Camera>();
    camera->object->SetLocalPosition({0, 0, -10});
    auto figure = root.NewChild("figure").Add<SkeletonRenderer>();
    figure->SetData(data);
    figure->Player().Set(0, "in");
    auto frames = [&](int n) {
        while (n--) app.Frame(0.1);
    };
    frames(5);
    EXPECT_EQ(figure->Player().Current(0)->isComplete, true);
    frames(1);
    EXPECT_FALSE(figure->IsPaused());
    frames(1);
    EXPECT_TRUE(figure->IsPaused()); // two frames after the one in which it ended

    // A looping animation does not finish, so from here on only the move out of the camera's view
    // can pause the figure.
    figure->Player().Set(0, "idle", true);
    EXPECT_FALSE(figure->IsPaused());
    frames(20);
    EXPECT_FALSE(figure->IsPaused());
    figure->object->SetPosition({100, 0, 0});
    frames(1);
    EXPECT_TRUE(figure->IsPaused());
    figure->object->SetPosition({0, 0, 0});
    frames(1);
    EXPECT_FALSE(figure->IsPaused());
}
