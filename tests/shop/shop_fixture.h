/*
 * Starts the game's services and shop over a scene that holds nothing but a camera, for tests to
 * build on. The constructor and StartAgain share Start, which loads the player, sets up the
 * services and then the shop, and lets some time run. What a test changed in memory without saving
 * is therefore lost at StartAgain, while its files are read again.
 */
#pragma once

#include "core/inventory/player_inventory.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/camera.h"
#include "rewards/credit.h"
#include "rewards/popup_reward.h"
#include "services/services_fixture.h"
#include "shop/add_shop.h"
#include "shop/store/sales.h"

// The shop over an empty scene. The store agrees to whatever is bought.
struct ShopTest : ServicesTest {
    ShopTest() { Start(); }

    void Start(double seconds = 2) {
        Asked().adUnits["*"].fills = hasAds;
        // Set at each start, so a test that wants another outcome after StartAgain has to ask for
        // it again.
        Asked().store.outcome = game::PurchaseOutcome::Bought;
        game::FinishSaving();
        game::Model::Instance().Load();
        game::CustomLocalization::Load();
        game::MakeLastingParts();
        StartServices();
        Popup::AddPopup(game::PopupType::PopupReward, game::PopupRewardTemplate);
        game::AddShop();
        app->scenes.Register("empty", [](engine::Builder& build) {
            build.Child("camera").Add<engine::Camera>()->isMain = true;
        });
        app->scenes.LoadNow("empty");
        Run(seconds);
    }

    bool hasAds = false; // from the next start on

    // The run ends; only the files stay.
    void StartAgain(double seconds = 2) {
        runner.reset();
        BeginAgain();
        Start(seconds);
    }

    template <class T>
    engine::Ref<T> Open(game::PopupType type) {
        // The half second lets the popup appear before a test presses anything in it.
        auto popup = Popup::PopupSystem::GetOpenBuilder().SetType(type).Open<T>();
        Run(0.5);
        return popup;
    }

    game::PopupType Top() const {
        const auto top = Popup::PopupSystem::Instance()->TopPopup();
        return top ? top->type : game::PopupType::None;
    }

    // Changes the running game only; a test that restarts has to save the level itself.
    void At(game::DateTime time, int level = 30) {
        SetNow(time);
        Player().match3Data.level = level;
    }

    static int64_t Boosters(ZVMatch3::BoosterType type) {
        return game::PlayerInventory::Instance().OwnedCount(type);
    }

    static int64_t Hammers() {
        return game::PlayerInventory::Instance().OwnedCount(game::PowerupType::PowerHammer);
    }
};
