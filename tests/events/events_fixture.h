#pragma once

#include "core/lasting_parts.h"
#include "core/popups/popup_system.h"
#include "core/texts/custom_localization.h"
#include "events/add_events.h"
#include "rewards/popup_reward.h"
#include "services/services_fixture.h"

// A run on a set clock with all events, pop-ups, and an ad ready that pays when it is watched.
struct EventsTest : ServicesTest {
    EventsTest() {
        now = game::DateTime::On(2026, 3, 10, 12);
        BeginAgain();
    }

    void BeginAgain() { // saves nothing before
        ServicesTest::BeginAgain();
        game::CustomLocalization::Load();
        game::MakeLastingParts();
        Popup::AddPopup(game::PopupType::PopupReward, game::PopupRewardTemplate);
        game::AddEvents();
        auto table = std::make_shared<game::AdConfig>();
        table->adPriority.emplace().push_back(game::AdNetwork::ADMOB);
        table->adConfig.push_back({.adNetwork = game::AdNetwork::ADMOB,
                                   .adFormat = game::AdFormat::REWARDED,
                                   .adUnitIds = {"rewarded"}});
        Switches().adConfig = table;
        Asked().reachability.isReachable = true;
        StartServices();
        Run(2);
    }

    template <class T>
    engine::Ref<T> Open(game::PopupType type, double seconds = 0.5) {
        auto popup = Popup::PopupSystem::GetOpenBuilder().SetType(type).Open<T>();
        Run(seconds);
        return popup;
    }

    // The player leaves the app and comes back to it.
    void SleepUntil(game::DateTime time) {
        runner->SetInBackground(true);
        SetNow(time);
        runner->SetInBackground(false);
        Run(0.2);
    }

    static game::PopupType Top() {
        auto popup = Popup::PopupSystem::Instance()->TopPopup();
        return popup ? popup->type : game::PopupType::None;
    }

    // The player watches the ad that lies over the game to its end, or leaves it early.
    void Watch(bool toItsEnd = true) {
        Run(0.2);
        ASSERT_TRUE(IsPanelOpen());
        ClosePanel(toItsEnd ? 1 : 0);
        Run(0.2);
    }

    void CollectReward() {
        Run(1);
        auto reward = dynamic_cast<game::PopupReward*>(Popup::PopupSystem::Instance()->TopPopup().Get());
        ASSERT_TRUE(reward);
        reward->PlayCollectItems();
        Run(2);
    }
};
