#include "screens/debug/test_tools.h"

#include <algorithm>

#include <fmt/format.h>

#include "core/inventory/energy_manager.h"
#include "core/inventory/rooms_backend.h"
#include "core/inventory/zv_player_settings.h"
#include "core/inventory/zv_test.h"
#include "core/saving/zv_uid.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "match3/board/levels/match3_stages_db.h"
#include "services/ads/advertisement_manager.h"

namespace ZVMatch3 {

void BeginAnew() {
    if (const auto stages = Match3StagesDB::Instance()) stages->ResetAll();
    game::RoomsBackend::Instance().Reset();
    game::ZVPlayerSettings::Instance().ResetEverything();
    EnergyManager::Instance().FillEnergy();
    game::ZVUIDPrivate::Instance().Reset();
}

void FPSDisplay::Update() {
    if (!enumerator) enumerator = Measure();
    enumerator.Step();
}

engine::Routine FPSDisplay::Measure() {
    engine::Clock& clock = engine::App::Get().clock;
    for (;;) {
        iterationsBeforeDisplay = std::max(iterationsBeforeDisplay, 1);
        clock.targetFrameRate = targetFrameRate;
        float sum = 0;
        for (int i = 0; i < iterationsBeforeDisplay; i++) {
            co_await engine::NextFrame{};
            if (clock.unscaledDeltaTime > 0) sum += 1 / clock.unscaledDeltaTime;
        }
        ZVUtil::ChangeText(label, fmt::format("{:.0f}", sum / static_cast<float>(iterationsBeforeDisplay)));
    }
}

void testads::TestAdsReward() {
    game::AdvertisementManager::Instance()->ShowRewardedAd([] { engine::LogInfo("1"); }, [] {});
}

void testads::TestInterads() {
    game::AdvertisementManager::Instance()->ShowInterstitialAd([] {});
}

void ClearDataTest::Created() { object->SurviveLoads(); }

void TestObjectActivator::Enabled() {
    ZVUtil::SetActive(objectsToEnable, game::ZVAB::GetBool(propertyName, defaultValue));
}

} // namespace ZVMatch3
