/*
 * Drives jumps, wobbles, pipe passages and springs by hand with chosen time steps and compares the
 * values that come out. Views and pipes are small recorders on the stack, attached to chips or
 * slots of a board built from text. Time reaches a chip through its update call, and the jump wave
 * also reads the board's currentTime. Pool lookup by piece, chip type and colour is checked too.
 */
#include <gmock/gmock.h>

#include "core/scenes/component_pool.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/board_text.h"

// What the board tells the views of its pieces.

namespace ZVMatch3 {
namespace {

// Keeps the last value received for each channel. The position, the jump offset and the wobble
// scale are separate, so a test can tell which of them was driven.
struct View : engine::Object, TransformView {
    engine::Vec3 position{0}, jump{0}, wobble{1};

    engine::Vec3 LocalPosition() const override { return position; }
    void SetLocalPosition(engine::Vec3 p) override { position = p; }
    void SetLocalOffsetPosition(engine::Vec3 p) override { jump = p; }
    void SetWobbleLocalScale(engine::Vec3 s) override { wobble = s; }
};

TEST(ChipJumpBehaviour, IsAWaveAcrossTheBoard) {
    TestBoard test("b b");
    Match3Settings::Instance().bombJumpSettings = {
        .offset = {0, 1, 0}, .duration = 0.5f, .delay = 1, .delayPerX = 0.4f};
    View views[2];
    // For each column, the times at which a jump was seen to begin.
    std::vector<float> starts[2];
    for (int x = 0; x < 2; x++) {
        views[x].position = {float(x), 0, 0};
        test.ChipAt(x, 0)->jumpBehaviour.isActive = true;
    }
    // A cycle lasts 1 + 0.5 + 2 * 0.4 s.
    for (int step = 0; step < 500; step++) {
        // The clock is set by hand before both chips are updated, so they see the same time: 500
        // steps of 0.01 s make 5 s.
        test.board.currentTime = float(step) * 0.01f;
        for (int x = 0; x < 2; x++) {
            float before = views[x].jump.y;
            if (step == 0) test.ChipAt(x, 0)->Add(engine::Ref<SlotComponentBehavoiour>(&views[x]));
            test.ChipAt(x, 0)->jumpBehaviour.Update(*test.ChipAt(x, 0), 0.01f);
            // A beginning is either a drop below the previous sample or a rise from exactly zero.
            if (views[x].jump.y < before || (before == 0 && views[x].jump.y > 0))
                starts[x].push_back(test.board.currentTime);
        }
    }
    ASSERT_EQ(starts[0].size(), 2u);
    ASSERT_EQ(starts[1].size(), 2u);
    EXPECT_NEAR(starts[0][1] - starts[0][0], 2.3f, 0.02f);
    // The neighbour follows by one delayPerX. The tolerance of 0.02 is two steps of the clock.
    EXPECT_NEAR(starts[1][0] - starts[0][0], 0.4f, 0.02f);
}

TEST(WobbleAnimation, EndsOnTheLastValueOfItsCurve) {
    engine::App app;
    View view;
    WobbleAnimationSettings settings{.startScale = 0.5f, .endScale = 2, .duration = 0.3f};
    WobbleAnimation wobble;
    wobble.Init(&settings, &view);
    wobble.Update(0.15f);
    // Half of the duration has passed: 0.5 + (2 - 0.5) * 0.5 = 1.25. Only x and y are scaled.
    EXPECT_EQ(view.wobble, engine::Vec3(1.25f, 1.25f, 1));
    // Runs far past the end, where the scale must stop at endScale and not overshoot.
    wobble.Update(1);
    EXPECT_EQ(view.wobble, engine::Vec3(2, 2, 1));
    EXPECT_FALSE(wobble.IsActive());

    settings.duration = 0;
    wobble.Init(&settings, &view);
    // Reset after Init, so that a write by the following Update would show. With no duration the
    // scale must stay as it is.
    view.wobble = engine::Vec3(1);
    wobble.Update(1);
    EXPECT_EQ(view.wobble, engine::Vec3(1));
}

TEST(TeleporterAnimation, SqueezesEachPipeWhileThePieceIsInIt) {
    // Records every scale in order, so a repeated or missing call would show as well as a wrong
    // value.
    struct Pipe : engine::Object, PipeView {
        std::vector<float> scales;
        void SetScale(float scale) override { scales.push_back(scale); }
    } in, out;
    TestBoard test("R .");
    PipeSettings& settings = Match3Settings::Instance().pipeSettings;
    // With both limits at 1 the speed is constant, and the time passed to OnUpdate equals the
    // distance in cells.
    settings.minVelocity = settings.maxVelocity = 1;
    settings.pipeScale = 1.5f;
    test.At(0, 0).entrancePipe = engine::Ref<PipeView>(&in);
    test.At(1, 0).exitPipe = engine::Ref<PipeView>(&out);
    View view;
    Chip* chip = test.ChipAt(0, 0);
    chip->Add(engine::Ref<SlotComponentBehavoiour>(&view));
    test.At(0, 0).MoveContentsToSlotByGravity(test.At(1, 0), {.isFromPortal = true});

    chip->OnUpdate(0.9f); // down, out of the first cell
    EXPECT_EQ(view.position, test.game.LocalPositionOfCenter({0, 0}) - engine::Vec3(0, 0.9f, 0));
    EXPECT_THAT(in.scales, testing::ElementsAre(1.5f));
    // Completes the first cell at exactly 1.0. The next half second is then spent in the second
    // cell, half a cell above its centre.
    chip->OnUpdate(0.1f);
    chip->OnUpdate(0.5f); // and from above into the other
    EXPECT_EQ(view.position, test.game.LocalPositionOfCenter({1, 0}) + engine::Vec3(0, 0.5f, 0));
    EXPECT_THAT(in.scales, testing::ElementsAre(1.5f, 1.0f));
    // At a total of 2.0 the piece arrives: the exit pipe returns to its normal scale and the slot
    // stops moving.
    chip->OnUpdate(0.5f);
    EXPECT_THAT(out.scales, testing::ElementsAre(1.5f, 1.0f));
    EXPECT_FALSE(test.At(1, 0).IsMoving());
}

TEST(PieceCreatorPool, TheFirstThatFitsIsUsed) {
    TestBoard test("R");
    auto plain = std::make_shared<ViewPool>(), hats = std::make_shared<ViewPool>(),
         redHats = std::make_shared<ViewPool>();
    // An empty list fits only a request that leaves that property open. The plain pool therefore
    // does not serve Bomb, and hats, though listed earlier, does not take the request for a red
    // hat.
    test.game.pieceCreatorPools = {{PieceType::Pipe, {}, {}, nullptr},
                                   {PieceType::Chip, {}, {}, plain},
                                   {PieceType::Chip, {ChipType::MagicHat}, {}, hats},
                                   {PieceType::Chip, {ChipType::MagicHat}, {ItemColor::Red}, redHats}};
    const Match3Game& game = test.game;
    EXPECT_EQ(game.GetPool(PieceType::Chip), plain.get());
    EXPECT_EQ(game.GetPool(PieceType::Chip, ChipType::MagicHat), hats.get());
    EXPECT_EQ(game.GetPool(PieceType::Chip, ChipType::MagicHat, ItemColor::Red), redHats.get());
    EXPECT_EQ(game.GetPool(PieceType::Chip, ChipType::Bomb), nullptr);
}

TEST(PositionIntegrator, ComesBackTheSameAtEveryFrameRate) {
    PositionIntegrator slow, fast;
    for (auto* each : {&slow, &fast}) {
        each->SetPosition(engine::Vec3(1, 0, 0));
        // Written after SetPosition so that the gap of 0.1 between the two positions remains as
        // initial motion.
        each->prevPosition = engine::Vec3(0.9f, 0, 0);
    }
    // Both loops cover the same 1.0003 s, as 30 * 1e-5 equals 120 * 1e-5 / 4. The small surplus
    // keeps rounding from leaving either of them just short of a full second.
    for (int i = 0; i < 30; i++) slow.Update(1 / 30.0f + 1e-5f, 0.1f, 0.5f);
    for (int i = 0; i < 120; i++) fast.Update(1 / 120.0f + 1e-5f / 4, 0.1f, 0.5f);
    EXPECT_FLOAT_EQ(slow.currentPosition.x, fast.currentPosition.x);
    EXPECT_LT(std::abs(slow.currentPosition.x), 0.2f);
}

TEST(PositionIntegrator, ComesBackFromAfar) {
    PositionIntegrator spring;
    spring.SetPosition(engine::Vec3(3, -2, 0));
    // Two seconds at 60 updates each, from a distance of about 3.6.
    for (int i = 0; i < 120; i++) spring.Update(1 / 60.0f, 0.2f, 6);
    EXPECT_LT(glm::length(spring.currentPosition), 0.1f);
}

} // namespace
} // namespace ZVMatch3
