/*
 * Drives a CreatePowerupAction by hand and watches a match turn into a bomb in the target cell.
 * The fixture resets the action's settings, which live in a shared singleton. Start gathers the
 * matched pieces and queues the action, and Steps moves the action manager on in ticks of 0.1 s,
 * so nothing advances between calls to it.
 */
#include <gtest/gtest.h>

#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/board_text.h"
#include "match3/mechanics/create_powerup_action.h"
#include "match3/mechanics/light_slot_component.h"

namespace ZVMatch3 {
namespace {

struct CreatePowerupActionTest : testing::Test {
    TestBoard test{"R G B P\n"
                   "G R P #\n"
                   "B P R Y"};
    ActionManager& actions = test.board.actionManager;
    Slot& target = test.At(1, 1);

    CreatePowerupActionTest() {
        CreatePowerupActionSettings& settings = Match3Settings::Instance().createPowerupActionSettings;
        settings = {};
        test.app.clock.deltaTime = 0.1f;
    }
    // Pieces go in before Init. The last value passed to Init is the coin count the finished
    // powerup carries.
    void Start(std::initializer_list<Slot*> match) {
        auto action = std::make_shared<CreatePowerupAction>();
        for (Slot* slot : match) action->AddChip(*slot->GetSlotComponent<Chip>(), {});
        action->Init({&test.game, target.position, ChipType::Bomb, 2});
        actions.AddAction(action);
    }
    void Steps(int count) {
        while (count--) actions.OnUpdate(0.1f);
    }
};

TEST_F(CreatePowerupActionTest, ItTakesThePlaceOfThePieceThere) {
    std::vector<ChipType> heard;
    BoardListeners::Instance().powerupCreated = [&](ChipType type) { heard.push_back(type); };
    // Without matched pieces there is no flight to wait for: the old piece is still there after
    // 0.1 s and the bomb has replaced it at 0.2 s.
    Start({});
    Steps(1);
    EXPECT_EQ(target.GetSlotComponent<Chip>()->chipType, ChipType::Chip);
    Steps(1);
    const Chip* powerup = target.GetSlotComponent<Chip>();
    EXPECT_EQ(powerup->chipType, ChipType::Bomb);
    EXPECT_EQ(powerup->carriesCoins, 2);
    EXPECT_EQ(heard, std::vector{ChipType::Bomb});
    EXPECT_GT(test.At(2, 0).Light()->Brightness(), 0);
    EXPECT_EQ(test.At(3, 2).Light()->Brightness(), 0);

    // Nothing touches it before it stands.
    EXPECT_TRUE(target.IsDestroySuspended() && target.IsSlotMatchingSuspended() &&
                target.IsSlotSwipingSuspended());
    Steps(6);
    EXPECT_EQ(target.LockCount(), 0);
    EXPECT_EQ(actions.ActionCount(), 0);
}

TEST_F(CreatePowerupActionTest, TheCellsOfTheMatchRefillWhileItsPiecesStillFly) {
    // A long flight keeps the pieces in the air after their cells have been released for gravity,
    // which happens between 0.2 s and 0.5 s.
    Match3Settings::Instance().createPowerupActionSettings.durationForChip = 1;
    LevelDefinition level;
    level.goals = {10, {{.itemColor = ItemColor::Red, .collectCount = 1}}};
    test.game.goals.Init(level, test.game);
    // Fetched before Start, because Start empties both cells at once. The red piece is wanted by
    // the goal, the green one is not.
    const Chip *wanted = test.ChipAt(0, 2), *chip = test.ChipAt(1, 2);
    Start({&test.At(0, 2), &test.At(1, 2)});
    EXPECT_EQ(BoardText(test.game), ". . B P\nG R P #\nB P R Y\n");
    Steps(2);
    EXPECT_TRUE(test.At(0, 2).IsSlotGravitySuspended());
    Steps(3);
    EXPECT_FALSE(test.At(0, 2).IsSlotGravitySuspended());
    EXPECT_FALSE(chip->isRemovedFromGame);
    Steps(8);
    EXPECT_TRUE(chip->isRemovedFromGame);
    EXPECT_FALSE(wanted->isRemovedFromGame) << "it flies on to its goal";
    Steps(20);
    EXPECT_TRUE(wanted->isRemovedFromGame);
    EXPECT_TRUE(test.game.goals.IsAllGoalsComplete());
}

} // namespace
} // namespace ZVMatch3
