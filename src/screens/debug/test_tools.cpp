/*
 * Small helpers for trying things out in development, each independent of the others. BeginAnew
 * resets the player's stores one after another; the components measure frames, show ads, outlive a
 * scene, sound at a collider or switch objects by an experiment.
 */
#include "screens/debug/test_tools.h"

#include <algorithm>
#include <fmt/format.h>
#include <glm/common.hpp>
#include <glm/vector_relational.hpp>
#include <utility>

#include "core/inventory/energy_manager.h"
#include "core/inventory/rooms_backend.h"
#include "core/inventory/zv_player_settings.h"
#include "core/inventory/zv_test.h"
#include "core/saving/zv_uid.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "engine/input/collider_list.h"
#include "match3/board/levels/match3_stages_db.h"
#include "services/ads/advertisement_manager.h"

namespace ZVMatch3 {

void BeginAnew() {
    // The stages may be absent, in which case the other stores are still reset.
    if (auto stages = Match3StagesDB::Instance()) stages->ResetAll();
    game::RoomsBackend::Instance().Reset();
    game::ZVPlayerSettings::Instance().ResetEverything();
    EnergyManager::Instance().FillEnergy();
    game::ZVUIDPrivate::Instance().Reset();
}

void FPSDisplay::Update() {
    // The routine is made at the first update and then moved on by one step in each.
    if (!enumerator) enumerator = Measure();
    enumerator.Step();
}

engine::Routine FPSDisplay::Measure() {
    engine::Clock& clock = engine::App::Get().clock;
    for (;;) {
        // Checked in each round, since the field can change meanwhile. With 0 the inner loop would
        // never wait for a frame, and the outer one would spin forever.
        iterationsBeforeDisplay = std::max(iterationsBeforeDisplay, 1);
        clock.targetFrameRate = targetFrameRate;
        float sum = 0;
        for (int i = 0; i < iterationsBeforeDisplay; i++) {
            co_await engine::NextFrame{};
            // A frame without time would divide by zero. The result is the mean of the rates:
            // frames of 0.02 and 0.01 seconds give (50 + 100) / 2 = 75.
            if (clock.unscaledDeltaTime > 0) sum += 1 / clock.unscaledDeltaTime;
        }
        ZVUtil::ChangeText(label, fmt::format("{:.0f}", sum / float(iterationsBeforeDisplay)));
    }
}

void testads::TestAdsReward() {
    game::AdvertisementManager::Instance()->ShowRewardedAd([] { engine::LogInfo("1"); });
}

void testads::TestInterads() {
    game::AdvertisementManager::Instance()->ShowInterstitialAd([] {});
}

void ClearDataTest::Created() { object->SurviveLoads(); }

void boxcolider::Update() {
    const auto box = object->Get<engine::BoxCollider>();
    const long now =
        std::ranges::count_if(engine::ColliderList::Get().solid, [&](const engine::Collider* thing) {
            if (!box || thing->object->name != "ButtonPrefab") return false;
            // Measured in the box's own space, so its turning and scaling count. A box of size 2
            // reaches 1 to each side of its center, and a middle exactly on the border is outside.
            const engine::Vec3 fromMiddle = object->ToLocal(thing->object->Position()) - box->center;
            return glm::all(glm::lessThan(glm::abs(fromMiddle), box->size * 0.5f));
        });
    // Compares counts, not things: from 1 to 2 it sounds, but when one leaves as another enters
    // within the same update it stays silent.
    if (now > inside) ZVSoundSystem::Play(SFXType::RoomChange);
    inside = now;
}

void TestObjectActivator::Enabled() {
    ZVUtil::SetActive(objectsToEnable, game::ZVAB::GetBool(propertyName, defaultValue));
}

} // namespace ZVMatch3
