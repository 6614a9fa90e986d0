/*
 * Paints a cell with jelly, once, on levels that have jelly as their goal. The layer must have
 * been made by GenerateJellyLayer; it stays hidden until the effect of PaintJelly or the throw of
 * PaintJellyFirst has run. Both mark the cell as painted at the start, and MayPaint refuses any
 * further call from then on.
 */
#include "classic/board/slot_jelly.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/levels/utils.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/basics/execute_utility.h"
#include "core/basics/frame_time.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Vec3;
using game::NewItem;
using game::SFXIndex;

void SlotJelly::Created() { slot = object->Get<Slot>(); }

// Held by the App and not by a cell, so all cells share it. The local type sets it apart from the
// other values kept there.
bool& SlotJelly::isFirstJellyComplete() {
    struct Flag {
        bool isSet = false;
    };
    return engine::App::Get().Own<Flag>().isSet;
}

void SlotJelly::GenerateJellyLayer() {
    JellyLayer = NewItem("JellyLayer", *object);
    if (JellyLayer) JellyLayer->SetActive(false);
}

bool SlotJelly::MayPaint() const {
    return BoardManager::main()->level->target == GoalTarget::Jelly && !slot->isRailRoad &&
           !slot->IsPaintedJelly;
}

void SlotJelly::PaintJelly(bool decreaseCollect) {
    constexpr float delayPaintJellyTime = 1.4f;
    if (!MayPaint()) return;
    // Set before the delay of 1.4 seconds: a second hit in that time would otherwise lower the
    // goal's count twice.
    slot->IsPaintedJelly = true;
    if (decreaseCollect) GameMain::main()->goals->DecreaseCollect(CollectBlockType::Jelly);
    ShowEffectOn(*object, SpawnStringEffectType::JellyLayerMake, Vec3(0), delayPaintJellyTime);
    game::SoundSFX::PlayCap(SFXIndex::JellyMake);
    game::DelayDo(this, engine::Seconds{delayPaintJellyTime}, [this] {
        if (JellyLayer) JellyLayer->SetActive(true);
    });
}

void SlotJelly::PaintJellyFirst() {
    if (!MayPaint()) return;
    slot->IsPaintedJelly = true;
    Run(ThrowFirstJelly());
}

// It flies in from where the goal is shown.
engine::Routine SlotJelly::ThrowFirstJelly() {
    co_await engine::Seconds{1};
    game::SoundSFX::Play(SFXIndex::JellyMake);
    const Vec3 target = object->Position();
    const auto hud = Match3GameUI::main();
    // Without a HUD the drop starts at the cell itself.
    const Vec3 start = hud ? hud->GetCollectObjectGameCameraPosition(CollectBlockType::Jelly) : target;
    const Vec3 control = ControlOfThrow(start, target);
    const auto drop = SpawnStringEffect::GetSpawnEffectObject(SpawnStringEffectType::JamShootPurple);
    if (drop) drop->SetParent(object);
    co_await game::During(1, [&](float t) {
        if (!drop) return;
        drop->SetPosition(Utils::Bezier(t, start, control, target));
        // It swells on the way: half way along, its scale is 0.25 * 1 + 0.5 * 3 + 0.25 * 1 = 2.
        drop->SetLocalScale(Utils::Bezier(t, Vec3(1), Vec3(3), Vec3(1)));
    });
    ToPool(drop);
    ShowEffectOn(*object, SpawnStringEffectType::JamSpreadPurple, Vec3(0), 1.9f);
    game::SoundSFX::PlayCap(SFXIndex::JamDrop);
    if (JellyLayer) JellyLayer->SetActive(true);
    // Set about 2 seconds after the call, one of waiting and one of flight, when the jelly is
    // already shown.
    isFirstJellyComplete() = true;
}

int& SlotJelly::jellyModeTileTestLogicIndex() {
    struct Index {
        int value = 0;
    };
    return engine::App::Get().Own<Index>().value;
}

void SlotJelly::GenerateEmptyLayer() {
    static constexpr const char* layers[] = {"JellyLayer", "Obstacle_D_Blank", "Obstacle_pastrybag_tray"};
    const int index = jellyModeTileTestLogicIndex();
    // Indexes 1 to 3 choose a layer, so 2 gives the second name; with any other, EmptyLayer isn't
    // made, and switching it on or off does nothing.
    if (index < 1 || index > 3) return;
    EmptyLayer = NewItem(layers[index - 1], *object);
    if (index == 3 && EmptyLayer) EmptyLayer->SetLocalScale(Vec3(1.1f));
    DisableEmptyLayer();
}

void SlotJelly::EnableEmptyLayer() {
    if (EmptyLayer) EmptyLayer->SetActive(true);
}

void SlotJelly::DisableEmptyLayer() {
    if (EmptyLayer) EmptyLayer->SetActive(false);
}

} // namespace classic
