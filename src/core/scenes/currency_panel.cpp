/*
 * Puts the wallet's counts on labels, written as prices. The panel gives its displays the count of
 * their own currency, and the coin label asks for the coins itself. Nothing here listens to the
 * wallet, so a label stays as it is until someone calls for a new one.
 */
#include "core/scenes/currency_panel.h"

#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util_ui.h"
#include "core/texts/zv_format.h"

namespace ZVMatch3 {
namespace {

int64_t CountOf(CurrencyType type) { return Wallet().CurrencyCount(type); }

} // namespace

void CurrencyDisplay::Init(int64_t count) {
    if (particles) particles->DestroyCreatedObjects();
    DisplayCount(count);
}

// Leaves the particles running, unlike Init, so the count can change during a shine.
void CurrencyDisplay::DisplayCount(int64_t count) {
    game::ZVUtil::ChangeText(countLabel, game::ZVFormat::FormatPrice(count));
}

void CurrencyDisplay::ShowShineParticle() {
    if (particles) particles->CreateAndRunParticles("Shine", currencySymbol);
}

void CurrencyPanel::SetLabels() {
    for (const auto& display : currencyDisplays)
        if (display) display->Init(CountOf(display->currencyType));
}

engine::Ref<CurrencyDisplay> CurrencyPanel::DisplayForCurrency(CurrencyType type) const {
    // The first match wins if two displays share a currency.
    for (const auto& display : currencyDisplays)
        if (display && display->currencyType == type) return display;
    return {};
}

void CurrencyCountLabel::Reinit() {
    game::ZVUtil::ChangeText(label, game::ZVFormat::FormatPrice(CountOf(CurrencyType::coins)));
}

} // namespace ZVMatch3
