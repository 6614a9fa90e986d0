/*
 * Fills a room with things of given costs, runs ReduceItemCost on it and reads the costs back.
 */
#include "app/debug_tools.h"
#include "core/run_fixture.h"
#include "home/items/design_item_view.h"

namespace {

TEST_F(RunTest, DearThingsOfARoomGetCheaper) {
    const auto reduced = [this](const std::vector<int>& costs) {
        engine::SceneObject& room = app->scenes.Active().root->NewChild("room");
        std::vector<std::shared_ptr<game::DesignItemData>> items;
        for (int cost : costs) {
            auto view = room.NewChild("item").Add<Decor::DesignItemView>();
            // The view and the list share one data object, so the reduced cost can be read from
            // the list.
            items.push_back(view->primaryData = std::make_shared<game::DesignItemData>());
            items.back()->costToUnlock.value = cost;
        }
        room.Add<ReduceItemCost>()->Execute();
        std::vector<int> now;
        for (const auto& item : items) now.push_back(item->costToUnlock.value);
        return now;
    };
    EXPECT_EQ(reduced({100, 900, 3600}), (std::vector{100, 670, 1800}));
    // The 1800 that the dearest thing above came down to is left alone here.
    EXPECT_EQ(reduced({100, 1800}), (std::vector{100, 1800}));
}

} // namespace
