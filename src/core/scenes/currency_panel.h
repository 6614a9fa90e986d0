#pragma once

#include <vector>

#include "core/inventory/wallet_manager.h"
#include "core/scenes/particle_utilities.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

// The count of one currency, with its symbol.
class CurrencyDisplay : public engine::Component {
public:
    engine::Ref<engine::ui::Text> countLabel;
    engine::Ref<engine::SceneObject> currencySymbol;
    CurrencyType currencyType = CurrencyType::coins;
    engine::Ref<UIZVParticleCreator> particles; // may be missing; knows a "Shine"

    void Init(int64_t count); // and ends the particles
    void DisplayCount(int64_t count);
    void ShowShineParticle();
};

// What the wallet holds, on the room and car screens. Who changes it calls SetLabels.
class CurrencyPanel : public engine::Component {
public:
    std::vector<engine::Ref<CurrencyDisplay>> currencyDisplays;

    void Enabled() override { SetLabels(); }
    void SetLabels();
    engine::Ref<CurrencyDisplay> DisplayForCurrency(CurrencyType type) const; // none if it shows no such one
    void Show() { object->SetActive(true); }
    void Hide() { object->SetActive(false); }
};

// The wallet's coins as a text of their own.
class CurrencyCountLabel : public engine::Component {
public:
    engine::Ref<engine::ui::Text> label;

    void Enabled() override { Reinit(); }
    void Reinit();
};

} // namespace ZVMatch3
