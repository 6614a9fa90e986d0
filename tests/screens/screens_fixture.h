#pragma once

#include "core/inventory/energy_manager.h"
#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/texts/custom_localization.h"
#include "engine/driver.h"
#include "match3/view/screen/game_screen_look.h"
#include "screens/stack/screen_stack.h"
#include "services/services_fixture.h"

namespace ZVMatch3 {

// The screen stack with all its dialogs over an empty first screen, for a player who has accepted the terms.
struct ScreensTest : ServicesTest {
    ScreenStack stack;

    explicit ScreensTest(bool hasAcceptedTerms = true) {
        game::Model::Instance().Load();
        game::CustomLocalization::Load();
        game::MakeLastingParts();
        AddLevelPopups();
        StartServices();
        game::ZVPlayerSettings::Instance().model.acceptedTermsOfService = hasAcceptedTerms;
        app->scenes.Register("stack", [this](engine::Builder& build) {
            stack = BuildScreenStack(build, [](const engine::ui::Builder& place, const ScreenStack&) {
                place.Object().name = "first";
            });
        });
        app->scenes.LoadNow("stack");
        Seconds(0.1);
    }

    void Seconds(double seconds) { Run(seconds, 1.0 / 60); }

    template <class T>
    T& The() {
        return *stack.nav->GetObject<T>();
    }

    std::string Top() const {
        const auto top = stack.nav->CurrentScreen();
        return top ? top->name : "";
    }

    void Back() { stack.nav->TryToGoBack(); }

    // As a finger does, where it reaches that button.
    void Press(const std::string& button) {
        Seconds(0.5); // some come after the dialog that they belong to
        engine::Driver(*app).Do("press " + button);
        app->clock.fixedDeltaTime.reset();
    }

    static int Coins() { return int(Wallet().CurrencyCount(CurrencyType::coins)); }
    static int Stars() { return int(Wallet().CurrencyCount(CurrencyType::diamonds)); }
    static void SetCoins(int count) { Wallet().SetCurrency(CurrencyType::coins, count); }
};

} // namespace ZVMatch3
