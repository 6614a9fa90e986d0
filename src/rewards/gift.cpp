/*
 * Hands the contents of a box to the wallet and the inventory, gift by gift, inside a single
 * SaveTogether.
 */
#include "rewards/gift.h"

#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "rewards/credit.h"

namespace ZVMatch3 {
namespace {

// The gift's type decides which other fields count: CreateEnergy(2) leaves the amount at 0 and is
// worth Duration(), 7200 seconds, while the rest go by amount.
void Give(const Gift& gift) {
    game::WalletManager& wallet = Wallet();
    game::PlayerInventory& inventory = game::PlayerInventory::Instance();
    switch (gift.giftType) {
    case Gift::GiftType::Coins: return wallet.AddCurrency(CurrencyType::coins, gift.amount);
    // The wallet keeps stars as diamonds.
    case Gift::GiftType::Stars: return wallet.AddCurrency(CurrencyType::diamonds, gift.amount);
    case Gift::GiftType::Powerup: return inventory.Add(gift.powerupType, gift.amount);
    case Gift::GiftType::Booster: return inventory.Add(gift.boosterType, gift.amount);
    case Gift::GiftType::Energy:
        return inventory.BuyTimedItem(game::PlayerInventory::Item::FreeEnergyLimited, gift.Duration());
    }
}

} // namespace

void GiftsDefinition::ConsumeGift() const {
    game::SaveTogether([this] {
        for (const Gift& gift : gifts) Give(gift);
    });
}

} // namespace ZVMatch3
