/*
 * Builds views of single things out of bare scene objects, with no board behind them, and checks
 * what they show for a given type, colour, level or direction. The fixture offers one object,
 * view; a test adds the component to it, fills in the parts and sprites it refers to, calls Init
 * or a setter, and looks at which parts are active. The last tests turn to the table of piece
 * pictures instead, whose answers depend on the pack chosen in the current player's data.
 */
#include "core/player/player_data.h"
#include "engine/draw/pictures.h"
#include "engine/log.h"
#include "match3/board/pieces/chip.h"
#include "match3/view/pieces/chip_behaviour.h"
#include "match3/view/pieces/flying_views.h"
#include "match3/view/pieces/jewel_pack_table.h"
#include "match3/view/pieces/mechanic_views.h"
#include "match3/view/pieces/obstacle_views.h"
#include "match3_view/views_test.h"

// What the views of single things make of what the board tells them.

namespace ZVMatch3 {
namespace {

using engine::Vec3;

struct PieceParts : ViewsTest {
    engine::Builder view = New();

    // Gives a child of view under that name, which a test hands to a component as one of its parts
    // and later asks whether it is active.
    engine::Ref<engine::SceneObject> Part(const char* name) { return &view.Child(name).Object(); }
};

TEST_F(PieceParts, LayersFallAwayOneByOne) {
    auto box = view.Add<MultiLayerItemBehaviour>();
    box->picture = view.Add<SquareClothRenderer>();
    const std::vector<const engine::Sprite*> layers{engine::GetSprite("obstacles/box_0"),
                                                    engine::GetSprite("obstacles/box_1"),
                                                    engine::GetSprite("obstacles/box_2")};
    // The chain's set stands first on purpose: a view that took the first set instead of looking
    // for the type would show the chain here.
    box->layerSetList = {{ChipType::Chain, {engine::GetSprite("obstacles/chain_0")}},
                         {ChipType::Box, layers}};
    box->Init(ChipType::Box, 2);
    std::vector<const engine::Sprite*> shown;
    // Indices beyond the ends are held to the nearest layer: -1 shows layer 0 and 9 shows layer 2,
    // the last of the three.
    for (int index : {2, 1, 0, -1, 9}) {
        box->SetLayerIndex(index);
        shown.push_back(box->picture->sprite);
    }
    EXPECT_THAT(shown, testing::ElementsAre(layers[2], layers[1], layers[0], layers[0], layers[2]));
    EXPECT_FALSE(box->HasChipType(ChipType::BoxEmpty));
    // There is no set for this type. The sprite shown last was layers[2], so the picture must be
    // emptied, not left alone.
    box->Init(ChipType::BoxEmpty, 1);
    EXPECT_EQ(box->picture->sprite, nullptr);
}

TEST_F(PieceParts, IceLooksAsThePieceInItWants) {
    auto ice = view.Add<IceBehaviour>();
    auto blue = Part("blue"), one = Part("one"), two = Part("two");
    // Levels count from 1 and stop at the last part listed. Blue has a single part, so level 3
    // still shows it, while a bomb at level 2 shows the second of its two.
    ice->graphics = {{.types = {{ChipType::Chip, ItemColor::Blue}}, .levels = {blue}},
                     {.types = {{ChipType::Bomb}}, .levels = {one, two}}};
    auto shown = [&] {
        std::string names;
        for (const auto& each : {blue, one, two})
            if (each->IsSetActive()) names += each->name + " ";
        return names;
    };
    Chip chip;
    chip.Init(ChipType::Chip, ItemColor::Blue);
    ice->Init(&chip, 3);
    EXPECT_EQ(shown(), "blue ");
    chip.Init(ChipType::Bomb, ItemColor::Blue); // of any colour
    // It is the same chip object as before with other contents, so the view has to compare type
    // and colour, not the pointer.
    ice->TryInitIfDifferent(&chip, 2);
    EXPECT_EQ(shown(), "two ");
    chip.Init(ChipType::Chip, ItemColor::Red);
    // The level is still 2 and just the piece has changed. No entry fits a red chip, so every part
    // goes dark instead of the last one staying.
    ice->TryInitIfDifferent(&chip, 2);
    EXPECT_EQ(shown(), "");
}

TEST_F(PieceParts, ASaucerLooksAsWhatItAimsAt) {
    auto saucer = view.Add<FlyingSaucerBehaviour>();
    saucer->iconSprite = view.Add<engine::SpriteRenderer>();
    auto red = Part("red"), blue = Part("blue"), bomb = Part("bomb");
    // A chip needs the style of its own colour. A bomb takes the style of its type whatever the
    // colour: the one here is listed as red and is asked for as blue.
    saucer->visualStyles = {{ChipType::Chip, ItemColor::Red, {red}},
                            {ChipType::Chip, ItemColor::Blue, {blue}},
                            {ChipType::Bomb, ItemColor::Red, {bomb}}};
    auto shown = [&](ChipType type, ItemColor color) {
        saucer->Init(type, color);
        return std::array{red->IsSetActive(), blue->IsSetActive(), bomb->IsSetActive()};
    };
    EXPECT_EQ(shown(ChipType::Chip, ItemColor::Blue), (std::array{false, true, false}));
    EXPECT_EQ(shown(ChipType::Bomb, ItemColor::Blue), (std::array{false, false, true})); // of any colour
}

TEST_F(PieceParts, PowerupsShowTheirKindAndTurnIt) {
    auto powerup = view.Add<SolidPieceRenderer>();
    auto rocket = Part("rocket"), bomb = Part("bomb");
    // Two kinds share one object and differ in its turn alone. Switching the object of each row on
    // or off in one pass would go wrong: for the vertical rocket, the second row would put out
    // what the first had lit.
    powerup->chipTypeSettings = {{ChipType::VerticalRocket, rocket},
                                 {ChipType::HorizontalRocket, rocket, {0, 0, 90}},
                                 {ChipType::Bomb, bomb}};
    powerup->Init(ChipType::VerticalRocket);
    EXPECT_TRUE(rocket->IsSetActive());
    EXPECT_FALSE(bomb->IsSetActive());
    powerup->Init(ChipType::HorizontalRocket);
    EXPECT_TRUE(rocket->IsSetActive());
    EXPECT_NEAR(rocket->LocalEuler().z, 90, 0.01f);
}

TEST_F(PieceParts, RocketsPointWhereTheyFly) {
    auto rocket = view.Add<RocketPieceBehaviour>();
    rocket->rotatorTransform = Part("rotator");
    rocket->rocketTransform = Part("body");
    rocket->verticalWidgets = {Part("vertical")};
    rocket->horizontalWidgets = {Part("horizontal")};
    // With a picture that points down, 90 degrees turn it to the right, 270 to the left and 180
    // upwards. Flying down, the rotator's 180 and the body's own 180 add up to a full turn, so the
    // picture points down again. Without a direction there is no turn, and neither set of widgets
    // is shown.
    const struct {
        engine::Vec2 direction;
        float angle;
        bool isVertical, isHorizontal;
    } cases[] = {{{1, 0}, 90, false, true},
                 {{-1, 0}, 270, false, true},
                 {{0, 1}, 180, true, false},
                 {{0, -1}, 180, true, false},
                 {{0, 0}, 0, false, false}};
    for (const auto& each : cases) {
        rocket->SetDirection(each.direction);
        // Angles are compared by their difference around the circle, because 270 may be read back
        // as -90.
        EXPECT_NEAR(engine::DeltaAngle(rocket->rotatorTransform->LocalEuler().z, each.angle), 0, 0.01f);
        const float turnedBack = each.direction.y < 0 ? 180 : 0; // its picture points down
        EXPECT_NEAR(engine::DeltaAngle(rocket->rocketTransform->LocalEuler().z, turnedBack), 0, 0.01f);
        EXPECT_EQ(rocket->verticalWidgets[0]->IsSetActive(), each.isVertical);
        EXPECT_EQ(rocket->horizontalWidgets[0]->IsSetActive(), each.isHorizontal);
    }

    auto missile = New().Add<SeekingMissileBehaviour>();
    missile->rotatorTransform = Part("missile");
    // Turned by 45 degrees, a picture that points up looks to the upper left, which is exactly
    // opposite to the given (1, -1).
    missile->SetDirection({1, -1}); // its tail; the picture points up
    EXPECT_NEAR(missile->rotatorTransform->LocalEuler().z, 45, 0.01f);
    missile->SetLocalPosition({1, 2, 0});
    // A position that isn't a number is ignored, and the last good one stays.
    missile->SetLocalPosition({std::nanf(""), 0, 0});
    EXPECT_EQ(missile->object->LocalPosition(), Vec3(1, 2, 0));
}

TEST_F(PieceParts, ARocketLeavesItsSparksForAWhile) {
    auto rocket = view.Add<RocketPieceBehaviour>();
    rocket->rocketTransform = Part("body");
    auto trail = view.Child("trail").Add<engine::TrailRenderer>();
    // Half a second is 30 frames. After 20 the rocket still exists with its body hidden, so that
    // the trail can fade; after 35 it is gone, and the reference to it tests false.
    rocket->RemoveFromGameAfter(0.5f);
    Frames(20);
    ASSERT_TRUE(rocket);
    EXPECT_FALSE(rocket->rocketTransform->IsActive());
    rocket->SetLocalPosition({5, 0, 0}); // with its board
    // The jump by five units must carry the trail along. Drawn as flight, it would leave a streak
    // five units wide.
    EXPECT_LT(trail->WorldBounds().max.x - trail->WorldBounds().min.x, 0.01f);
    Frames(15);
    EXPECT_FALSE(rocket);
}

TEST_F(PieceParts, TheHammerTellsWhenItHits) {
    auto hammer = view.Add<HammerAnimationBehaviour>();
    hammer->animationPlayer = view.Add<engine::Animator>();
    // The clip takes its name from the view's own field, so that Play finds it whatever that name
    // is.
    hammer->animationPlayer->clips = {{.name = hammer->animationName, .length = 2}};
    hammer->animationPlayer->Play(hammer->animationName);
    hammer->frameRate = 60;
    // Known before a single frame has passed: at 60 frames a second, 0.5 s is 30 frames into the
    // clip.
    EXPECT_FLOAT_EQ(hammer->TimeWhenHammerHit(), 0.5f);
    Frames(60);
    EXPECT_NEAR(hammer->AnimationTime(), 1, 0.05f);
    // By now 3 s have passed on a clip of 2 s. The normalized time stops at 1 and doesn't go on to
    // 1.5.
    Frames(120);
    EXPECT_EQ(hammer->AnimationNormalizedTime(), 1);
}

TEST_F(PieceParts, FlowersGrowOneByOne) {
    auto pots = view.Add<GrowingElementBehaviour>();
    for (const char* name : {"left", "middle", "right"}) {
        auto pot = view.Child(name).Add<GrowingElementPot>();
        pot->flowerTransform = &engine::Builder(*pot->object).Child("flower").Object();
        pots->growingElements.push_back(pot);
    }
    auto count = [&] {
        return std::count_if(pots->growingElements.begin(), pots->growingElements.end(),
                             [](const auto& pot) { return pot->flowerTransform->IsSetActive(); });
    };
    pots->Init();
    EXPECT_EQ(count(), 0);
    // The level is the number of flowers shown, so 2 leaves the third pot without one. Init has
    // hidden them all before, though they were made active.
    pots->SetLevel(2);
    EXPECT_EQ(count(), 2);
}

// ---- pictures of pieces

TEST_F(PieceParts, PacksTellPlainAndMonsterPiecesByColour) {
    // Catches what Loaded logs about the second pack called "jp". That pack is passed over: red is
    // looked up below and gives "red", not "second".
    engine::LogCapture log;
    JewelPackTable table;
    table.jewelPacks = {{"jp",
                         {{ChipType::Bomb, ItemColor::Green, "bomb"},
                          {ChipType::MonsterChip, ItemColor::Blue, "monster"},
                          {ChipType::Chip, ItemColor::Red, "red"}}},
                        {"jp", {{ChipType::Chip, ItemColor::Red, "second"}}},
                        {"other", {{ChipType::Chip, ItemColor::Red, "fruit"}}}};
    // Has to follow the filling of jewelPacks, since it goes through the packs as they are at that
    // moment.
    table.Loaded();
    EXPECT_TRUE(log.Has("Duplicate collect icon ID: jp"));

    // A reference into the live player data, so assigning to it switches the pack for the next
    // lookup.
    std::string& chosen = game::PlayerData::Current().match3Data.jewelPackId;
    chosen = "";
    auto find = [&](ChipType type, ItemColor color) {
        const ChipDisplaySettings* found = table.GetChipDisplaySettings(type, color);
        return found ? found->displaySprite : "none";
    };
    // The bomb is listed as green and still found for red, as colour doesn't count for it. The
    // monster is listed as blue and isn't found for red: like plain chips, monsters need their own
    // colour.
    EXPECT_EQ(find(ChipType::Bomb, ItemColor::Red), "bomb");
    EXPECT_EQ(find(ChipType::MonsterChip, ItemColor::Red), "none");
    EXPECT_EQ(find(ChipType::Chip, ItemColor::Red), "red");
    chosen = "other";
    EXPECT_EQ(find(ChipType::Chip, ItemColor::Red), "fruit");
    // An id that no pack has gives no picture at all; another pack doesn't step in.
    chosen = "lost";
    EXPECT_EQ(find(ChipType::Chip, ItemColor::Red), "none");
}

// The game's own table: whatever a board or a goal may show has a picture, in every pack.
TEST_F(PieceParts, EveryPackIsComplete) {
    for (const auto& pack : JewelPackTable::Instance().jewelPacks) {
        game::PlayerData::Current().match3Data.jewelPackId = pack.id;
        // Goes through the enum itself, so a type added later fails here until every pack has a
        // picture for it, or until it is named below as one that shows nothing.
        for (const auto& [name, number] : EnumNames(ChipType())) {
            const auto type = static_cast<ChipType>(number);
            const bool isNothing = type == ChipType::Unknown || type == ChipType::RandomChip ||
                                   type == ChipType::EmptyChipSlot || type == ChipType::EmptyConveyorSpace;
            const auto* display = JewelPackTable::Instance().GetChipDisplaySettings(type, ItemColor::Red);
            // Checks both ways: a real type must have an entry, and the four that stand for
            // nothing must not.
            ASSERT_EQ(display != nullptr, !isNothing) << pack.id << " " << name;
            if (display) EXPECT_TRUE(engine::HasSprite(display->displaySprite)) << display->displaySprite;
        }
    }
}

} // namespace
} // namespace ZVMatch3
