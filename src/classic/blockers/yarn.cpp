#include "classic/blockers/yarn.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/content_assistant.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using game::NewItem;
using game::SFXIndex;
using Effect = SpawnStringEffectType;
namespace SoundSFX = game::SoundSFX;

void Yarn::CreateYarn(Side side) {
    Ref<SceneObject>& thread = dicYarnImg[size_t(side)];
    const bool isUpright = side == Side::Top || side == Side::Bottom;
    if (!thread)
        thread = NewItem("YarnImg", *object, BoardManager::slotoffset / 4 * Utils::WayTo(side),
                         isUpright ? 270.0f : 0.0f);
}

void Yarn::CreateClothButton(int level) {
    if (level < 1 || level > 3) return;
    clothButtonLevel = level;
    if (!dicClothButton.contains(level))
        dicClothButton[level] = NewItem("ribbon_0" + std::to_string(level) + "_before", *object, Vec3(0), 0);
}

bool Yarn::HasThreads() const {
    return std::ranges::any_of(dicYarnImg, [](const auto& thread) { return bool(thread); });
}

void Yarn::BlockCrush(int, int) {
    if (destroying || clothButtonLevel < 1) return;
    if (auto button = dicClothButton.extract(clothButtonLevel); button && button.mapped())
        engine::Destroy(button.mapped());
    clothButtonLevel--;
    Run(BreakButton());
}

engine::Routine Yarn::BreakButton() {
    Busy breaking(&BusyCounters::matching);
    SoundSFX::PlayCap(SFXIndex::ClothButtonBreak);
    const float time = clothButtonLevel > 0 ? 1 : 1.5f;
    ShowEffectOn(*slot->object, Nth(Effect::RemoveClothButtonHP1, clothButtonLevel), {0, 0, -10}, time);
    if (clothButtonLevel > 0) {
        co_await Seconds{time};
        CreateClothButton(clothButtonLevel);
        co_return;
    }
    co_await Seconds{0.5};
    SoundSFX::PlayCap(SFXIndex::ClothButtonBreakFinal);
    if (!HasThreads()) {
        RemoveBlock();
        co_return;
    }
    for (Side side : Utils::straightSides) BoardManager::main()->Run(RemoveThread(side));
}

void Yarn::Tear(Side side) {
    const Ref<SceneObject> thread = std::exchange(dicYarnImg[size_t(side)], nullptr);
    if (!thread) return;
    ShowEffect(Effect::RemoveYarn, thread->Position(), 5);
    SoundSFX::PlayCap(SFXIndex::YarnBreak);
    engine::Destroy(thread);
}

// From here to the next button. Each cell on the way goes with its threads; a button that has lost all of its
// own goes too.
engine::Routine Yarn::RemoveThread(Side side) {
    Busy tearing(&BusyCounters::matching);
    const Side back = Utils::MirrorSide(side);
    for (Ref<Yarn> at = this; at;) {
        const Ref<Yarn> next = at->dicYarn[size_t(side)];
        co_await Seconds{0.1};
        if (at) at->Tear(side);
        if (next) next->Tear(back);
        co_await Seconds{0.1};
        // Where two removals meet, each finds the other's end gone.
        if (at && !at->destroying && (next || !at->HasThreads())) at->RemoveBlock();
        if (!next) co_return;
        next->dicYarn[size_t(back)] = nullptr;
        if (next->clothButtonLevel == 0) {
            at = next;
            continue;
        }
        if (!next->HasThreads() && !next->destroying) next->Run(next->FinallyRemove());
        co_return;
    }
}

engine::Routine Yarn::FinallyRemove() {
    Busy removing(&BusyCounters::matching);
    for (auto& [level, button] : std::exchange(dicClothButton, {}))
        if (button) engine::Destroy(button);
    const int level = std::exchange(clothButtonLevel, 0);
    ShowEffectOn(*slot->object,
                 level == 1   ? Effect::RemoveClothButtonHP1
                 : level == 2 ? Effect::RemoveClothButtonHP2Finish
                              : Effect::RemoveClothButtonHP3Finish,
                 {0, 0, -10}, 1.5f);
    co_await Seconds{0.5};
    SoundSFX::PlayCap(SFXIndex::ClothButtonBreakFinal);
    co_await Seconds{0.2};
    RemoveBlock();
}

// ---- how it is laid

void BoardManager::SetYarnBlocks() {
    const MapBoardData& map = *boardData;
    const auto isYarn = [&](int x, int y) { return IsInside(x, y) && GetSlot(x, y) && map.yarn(x, y); };
    const auto yarnAt = [&](int x, int y) -> Ref<Yarn> { return dynamic_cast<Yarn*>(GetBlock(x, y).Get()); };
    const auto make = [&](int x, int y) {
        if (!GetBlock(x, y))
            PutBlock(x, y, "Yarn", "Yarn_" + std::to_string(x) + "x" + std::to_string(y), IBlockType::Yarn);
        Ref<Yarn> yarn = yarnAt(x, y);
        if (yarn && yarn->clothButtonLevel == 0) yarn->CreateClothButton(map.clothButton(x, y));
        return yarn;
    };
    for (const auto& [key, slot] : std::map(slots)) {
        if (!slot || !isYarn(slot->x, slot->y) || map.clothButton(slot->x, slot->y) <= 0) continue;
        for (Side side : {Side::Top, Side::Right}) { // each line once
            int dx = Utils::SideOffsetX(side), dy = Utils::SideOffsetY(side), length = 1;
            while (isYarn(slot->x + dx * length, slot->y + dy * length) &&
                   map.clothButton(slot->x + dx * length, slot->y + dy * length) <= 0)
                length++;
            if (!isYarn(slot->x + dx * length, slot->y + dy * length))
                continue; // it leads to no other button
            for (int i = 0; i < length; i++) {
                // None where another blocker stands.
                const Ref<Yarn> from = make(slot->x + dx * i, slot->y + dy * i);
                const Ref<Yarn> to = from ? make(slot->x + dx * (i + 1), slot->y + dy * (i + 1)) : nullptr;
                if (!to) break;
                from->CreateYarn(side);
                to->CreateYarn(Utils::MirrorSide(side));
                from->SetSideYarn(side, to);
                to->SetSideYarn(Utils::MirrorSide(side), from);
            }
        }
    }
}

} // namespace classic
