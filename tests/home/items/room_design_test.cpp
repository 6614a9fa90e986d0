/*
 * Loads each room that ships with the game and checks that it can be completed and lacks no text
 * or picture. Buying is simulated on the items' links alone, without prices or the shop. A failure
 * names the room through the trace.
 */
#include <set>

#include "core/run_fixture.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/pictures.h"
#include "home/items/room_design.h"

using namespace Decor;

namespace {

// The rooms that come with the game, as their authors wrote them.
struct RoomsOfTheGame : RunTest {
    // Both must happen before a test looks up a room or a text.
    RoomsOfTheGame() {
        RegisterRooms();
        game::CustomLocalization::Load();
    }
};

void ExpectTexts(const std::vector<game::Dialogue>& lines) {
    for (const game::Dialogue& line : lines)
        EXPECT_TRUE(game::CustomLocalization::Find(line.content)) << line.content;
}

void ExpectPictures(const DesignItemView& item) {
    for (const SubVisual& part : item.subVisuals)
        for (const Variant& look : part.collectionOfVariant)
            EXPECT_TRUE(engine::HasSprite(look.sprite->name)) << look.sprite->name;
}

// Buys whatever may be bought until nothing is left or nothing can be; says what remains.
std::set<std::string> Furnish(const RoomView& room) {
    std::set<std::string> left;
    for (const auto& item : room.items) left.insert(item->Id());
    // The start value is one above the size so that the first pass runs. A pass that removes
    // nothing ends the loop. If the lamp is listed before the rug it needs, the first pass removes
    // the rug and the second the lamp; items that wait for each other remain.
    for (size_t before = left.size() + 1; left.size() < before;) {
        before = left.size();
        for (const auto& item : room.items) {
            const bool waits = left.contains(item->primaryData->previousId) ||
                               std::ranges::any_of(item->unlockDependencies, [&](const auto& needed) {
                                   return left.contains(needed->Id());
                               });
            if (!waits) left.erase(item->Id());
        }
    }
    return left;
}

TEST_F(RoomsOfTheGame, CanBeFurnishedToTheEnd) {
    for (game::RoomData& room : game::RoomDataTable::Instance().data) {
        SCOPED_TRACE(room.name);
        const auto bundle = room.GetAssetBundle();
        ASSERT_TRUE(bundle);
        const auto view = engine::Instantiate(bundle->Object<RoomView>(game::RoomData::RoomTemplateName));
        ASSERT_TRUE(view);
        // The count in the table is written by hand apart from the room, so the two can drift
        // apart.
        EXPECT_EQ(int(view->items.size()), room.maxItemCount);
        EXPECT_THAT(Furnish(*view), testing::IsEmpty());
        for (const auto& item : view->items) {
            ExpectPictures(*item);
            ExpectTexts(item->dialogues);
            EXPECT_TRUE(game::CustomLocalization::Find(item->primaryData->displayName)) << item->Id();
        }
        for (const auto& part : view->object->Child("scenery")->AllInChildren<engine::SpriteRenderer>())
            EXPECT_TRUE(part->sprite) << part->object->name;
        ExpectTexts(room.startDialogs);
        ExpectTexts(room.completeDialogs);
        room.UnloadAssetBundle(true);
    }
}

} // namespace
