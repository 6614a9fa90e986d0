/*
 * Changes prices, opens and photographs pop-ups, tries out the end of a won level and spreads
 * objects, each on request. The tools write straight into the live objects and data, and nothing
 * here saves the result.
 */
#include "app/debug_tools.h"

#include <algorithm>
#include <cmath>

#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "engine/input/input.h"
#include "flow/level/after_win.h"
#include "flow/level/match3_game_main_test.h"
#include "flow/level/popup_game_win.h"
#include "home/items/design_item_view.h"

using engine::Ref;

void ReduceItemCost::Execute() {
    constexpr double lowest = 300, highest = 1800;
    std::vector<Ref<Decor::DesignItemView>> items;
    for (engine::SceneObject* child : object->Children())
        if (auto item = child->Get<Decor::DesignItemView>()) items.push_back(item);
    // Returns a reference, so that writing to it changes the item's own price.
    const auto costOf = [](Ref<Decor::DesignItemView> item) -> int& {
        return item->primaryData->costToUnlock.value;
    };
    // Starting at 1 keeps the divisor above zero. Without items, or with no price above 1800,
    // nothing is changed.
    int most = 1;
    for (const auto& item : items) most = std::max(most, costOf(item));
    if (most <= highest) return;
    for (const auto& item : items) {
        int& cost = costOf(item);
        const double share = double(cost) / most;
        const int before = cost;
        // With a highest price of 3600, that one becomes 1800, and 1800 becomes 300 + 1500 * 0.5 =
        // 1050. A price of 360 would come to 450, so the minimum leaves it at 360. Results are
        // rounded down to tens.
        cost = std::min(cost, 10 * int(std::floor((lowest + (highest - lowest) * share) / 10)));
        engine::LogInfo("{} -> {}", before, cost);
    }
}

void TestingScene::Update() {
    if (!engine::Input::Get().WasPressed(engine::Key::Space)) return;
    const auto win = game::OpenGameWin(320);
    if (!win) return;
    // Looks the audio manager up when the animation has ended, not now, as it may be gone by then.
    win->postAnimateHideEvent = [] {
        const auto audio = game::AudioManager::Instance();
        if (!audio) return;
        audio->StopEffect();
        audio->SetEffectEnable(true);
    };
}

void TestPopup::Started() { object->SurviveLoads(); }
void TestPopup::Show() { Popup::Open(type); }
void TestPopup::TakeScreenshot() { ZVMatch3::SaveScreenshot(ZVMatch3::ScreenshotTime()); }

void UtilityWindow::Execute() {
    // A child at 63 goes to 100. Each call multiplies again, so a second one spreads the children
    // further.
    constexpr float factor = 100.0f / 63;
    for (engine::SceneObject* child : item->Children())
        child->SetLocalPosition(child->LocalPosition() * factor);
}
