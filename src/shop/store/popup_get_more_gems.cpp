/*
 * Sells packs of gems and stays open to show them arrive. A finished sale comes back through a
 * callback, which sends an icon flying from the pack to the counter and then lets the number climb
 * with a repeated sound. Packs, products and prices share one index.
 */
#include "shop/store/popup_get_more_gems.h"

#include "core/player/player_data.h"
#include "core/sound/audio_manager.h"
#include "engine/motion/tween.h"
#include "rewards/reward_item_table.h"
#include "shop/store/sales.h"

namespace game {

using engine::Ref;

void PopupGetMoreGems::Show() {
    look.gemCountText->SetNumber(PlayerData::Current().gemCount);
    AnimateShow(0.75f);
}

void PopupGetMoreGems::PurchaseButtonClick(int pack) {
    // The answer may come after the pop-up is gone, so it holds a reference and tests it; the
    // counters are told either way. The first of the goods must be the gems, as the count on the
    // card assumes too.
    Sell(gemPack[pack], "popup_get_more_gems", [me = Ref(this), pack](const std::vector<Reward>& goods) {
        TellCounter(RewardType::CurrencyGem, false);
        if (me) me->Collect(pack, goods.front().count);
    });
}

void PopupGetMoreGems::Collect(int pack, int gems) {
    AudioManager::Play_SFX(AudioClipId::DailyBonus);
    if (auto flying = RewardItemTable::Get(RewardType::CurrencyGem)) {
        flying->object->SetPosition(look.gemPack[pack].icon->object->Position());
        flying->SetAsCollectedMode();
        flying->CollectWithTarget(look.gemImage->object->Position(), 0);
    }
    // The bought gems are already in this total. With 50 before and 100 bought it is 150, and the
    // counter climbs from 150 - 100 = 50.
    const int total = PlayerData::Current().gemCount;
    Run(CountUp(total - gems, total));
}

// The counter follows the gems as they arrive.
engine::Routine PopupGetMoreGems::CountUp(int from, int to) {
    constexpr float flyingTime = 0.65f, soundInterval = 0.15f;
    co_await engine::Seconds{flyingTime};
    const engine::Tween counting =
        engine::Count(from, to, 0.5f, look.gemCountText, &engine::ui::Text::SetNumber);
    // The count lasts 0.5 s and a sound comes every 0.15 s, so about four are heard, at 0, 0.15,
    // 0.3 and 0.45.
    while (counting.IsRunning()) {
        AudioManager::Play_SFX(AudioClipId::AddCoin);
        co_await engine::Seconds{soundInterval};
    }
}

namespace {

Ref<PopupGetMoreGems> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "get more gems", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupGetMoreGems>();
    popup->look = AddGetMoreGemsLook(place);
    const GetMoreGemsLook& look = popup->look;
    for (int i = 0; i < int(std::size(look.gemPack)); i++) {
        const char* product = PopupGetMoreGems::gemPack[i];
        look.gemPack[i].priceText->SetText(IAPManager::Instance()->GetPrice(product));
        look.gemPack[i].countText->SetNumber(GoodsOf(product).front().count);
        look.gemPack[i].buyButton->onClick += {popup, &PopupGetMoreGems::PurchaseButtonClick, i};
    }
    look.close->onClick += {popup, &PopupGetMoreGems::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupGetMoreGems> PopupGetMoreGemsTemplate{"PopupGetMoreGems", Recipe};

} // namespace game
