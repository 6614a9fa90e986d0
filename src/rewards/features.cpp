/*
 * Keeps one row for each feature in a table that belongs to the app. Features finds the row by the
 * enum's value and returns a reference, so what a feature writes there at the start is what the
 * buttons and reminders read later. The table's constructor sets just the pop-up types; the
 * functions stay empty until the feature fills them, and the row's own methods answer for empty
 * ones.
 */
#include "rewards/features.h"

#include <array>

#include "engine/app.h"

namespace game {
namespace {

struct Table {
    // Indexed by the enum's value, which is why Count has to stay last in Feature and no feature
    // may be given a number of its own.
    std::array<FeatureRow, size_t(Feature::Count)> rows;

    Table() {
        using enum Feature;
        // Each pair names its feature, so the order here is free.
        constexpr std::pair<Feature, PopupType> popups[] = {{ChristmasPack, PopupType::PopupChristmasSale},
                                                            {HalloweenPack, PopupType::PopupHalloween},
                                                            {MonthlyPack, PopupType::PopupMonthlyPack},
                                                            {WeeklyPack, PopupType::PopupWeeklyPack},
                                                            {StarterPack, PopupType::PopupStarterPack},
                                                            {Subscription, PopupType::PopupSubscription},
                                                            {RemoveAds, PopupType::PopupRemoveAds},
                                                            {PiggyBank, PopupType::PopupPiggyBank},
                                                            {DailyBonus, PopupType::PopupDailyBonus},
                                                            {DailyQuest, PopupType::PopupDailyQuest},
                                                            {Spin, PopupType::PopupSpin},
                                                            {SlotMachine, PopupType::PopupSlotMachine},
                                                            {FreeGemAds, PopupType::PopupFreeGemAds},
                                                            {Collector, PopupType::PopupCollector}};
        // Stops the build when a feature is added without its pop-up: 14 pairs stand against
        // Count, which is 14 because the enum starts at 0.
        static_assert(std::size(popups) == size_t(Count));
        for (auto [feature, popup] : popups) rows[size_t(feature)].popup = popup;
    }
};

} // namespace

// With `at`, a value outside the table, such as Feature::Count, throws instead of reaching past
// the rows.
FeatureRow& Features(Feature feature) { return engine::App::Get().Own<Table>().rows.at(size_t(feature)); }

} // namespace game
