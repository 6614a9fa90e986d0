/*
 * Credits goods, shows them in the reward pop-up and tells the counters on the screen. GiveRewards
 * credits before it shows, because the counters are sent totals that are read from the player's
 * data at the moment of telling. ShowRewards hangs a callback on each item, which runs TellCounter
 * and then the caller's `landed`. Where there is no pop-up or no item, the same callbacks run at
 * once, so a caller can rely on them either way.
 */
#include "rewards/give_rewards.h"

#include <array>

#include "core/basics/event_dispatcher.h"
#include "core/inventory/player_inventory.h"
#include "core/player/player_data.h"
#include "rewards/credit.h"

namespace game {

using engine::Ref;
using Popup::CurrentPopupBehaviour;

// Sends the total and not the gain. If 20 and 30 gems are credited to a player with 100, both
// items report 150 as they land, and the counter is at its final value from the first one on.
void TellCounter(RewardType type, bool countUp) {
    auto& bus = EventDispatcher<GlobalEventId>::Instance();
    const auto tellMoney = [&](GlobalEventId animated, GlobalEventId plain, int total) {
        constexpr int milliseconds = 1000; // of counting
        // The two events carry different data, an array of total and duration or a bare total, and
        // listeners have to expect the matching one.
        if (countUp)
            bus.NotifyEvent(animated, std::array<int, 2>{total, milliseconds});
        else
            bus.NotifyEvent(plain, total);
    };
    using enum GlobalEventId;
    switch (type) {
    case RewardType::CurrencyCoin:
        return tellMoney(CoinAnimChange, CoinChange, PlayerData::Current().cointCount);
    case RewardType::CurrencyGem: return tellMoney(GemAnimChange, GemChange, PlayerData::Current().gemCount);
    case RewardType::CurrencyStamina:
    case RewardType::CurrencyStaminaInf: return bus.NotifyEvent(StaminaChange);
    case RewardType::IngameBoosterHammer: return bus.NotifyEvent(HammerChange);
    case RewardType::IngameBoosterCandyPack: return bus.NotifyEvent(CandyPackChange);
    case RewardType::IngameBoosterM3Hammer:
        return bus.NotifyEvent(M3HammerChange, PlayerInventory::Instance().OwnedCount(PowerupType::Hammer));
    case RewardType::IngameBoosterM3PowerHammer:
        return bus.NotifyEvent(M3PowerHammerChange,
                               PlayerInventory::Instance().OwnedCount(PowerupType::PowerHammer));
    default: return; // no screen is told of them
    }
}

Ref<PopupReward> GiveRewards(const std::vector<Reward>& goods, const RewardShow& show,
                             const std::function<void()>& also) {
    // The result isn't needed here: even if the write failed, the player has the goods in memory,
    // and they are shown.
    Credit(goods, also);
    return ShowRewards(goods, show);
}

Ref<PopupReward> ShowRewards(const std::vector<Reward>& goods, const RewardShow& show) {
    const auto popups = Popup::PopupSystem::Instance();
    // Close applies to the pop-up that is on top, so it is asked for only if that is the asker. If
    // another one has come to lie over it, both stay.
    const bool isAskerOnTop = popups && show.replaces && popups->TopPopup() == show.replaces;
    auto popup = Popup::Open<PopupReward>(
        PopupType::PopupReward,
        {.current = isAskerOnTop ? CurrentPopupBehaviour::Close : CurrentPopupBehaviour::KeepShowing});

    for (const Reward& each : goods) {
        // Copies what it needs, since it may run long after `goods` and `show` are gone.
        const engine::Callback<> land = [type = each.type, countUp = show.countUp, landed = show.landed] {
            TellCounter(type, countUp);
            landed();
        };
        // Add returns nothing for a kind that has no item; its counter is then told right away.
        const auto item = popup ? popup->Add(each.type, each.count) : Ref<RewardItemController>();
        if (item)
            item->CompleteAction = land;
        else
            land();
    }
    if (!popup) {
        // Nobody would call this later without a pop-up. It comes after the loop, so `landed` has
        // run for all goods by then.
        show.closed();
        return {};
    }
    popup->SetTitle(show.title);
    popup->playCollectAnimation = show.fly;
    popup->postAnimateHideEvent = show.closed;
    // Has to follow the last Add: a row is centred by the number of its items.
    popup->Align(show.spacing.x, show.spacing.y);
    return popup;
}

} // namespace game
