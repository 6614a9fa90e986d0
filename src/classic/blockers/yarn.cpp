/*
 * Wears cloth buttons down one level per crush and, when a button gives way, unravels the threads
 * tied to it cell by cell. BlockCrush lowers the level and starts BreakButton, which shows the
 * next level, removes a button without threads, or starts one RemoveThread for each straight side.
 * Those walks follow the dicYarn links and end at the next button, where FinallyRemove runs if no
 * thread is left there.
 */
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
    // A cell shared by several lines keeps the first picture of a side, so calling this twice adds
    // nothing.
    if (!thread)
        thread = NewItem("YarnImg", *object, BoardManager::slotoffset / 4 * Utils::WayTo(side),
                         isUpright ? 270.0f : 0.0f);
}

void Yarn::CreateClothButton(int level) {
    // Cells with only thread pass 0 here and keep level 0, which is how RemoveThread tells them
    // from buttons.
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
    if (auto button = dicClothButton.extract(clothButtonLevel)) engine::Destroy(button.mapped());
    // Lowered before the routine starts, so BreakButton sees the new level, and a crush after the
    // last one returns above.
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
    // With threads left the block stays for now, since the walks begin at it and remove it
    // themselves.
    if (!HasThreads()) {
        RemoveBlock();
        co_return;
    }
    for (Side side : Utils::straightSides) BoardManager::main()->Run(RemoveThread(side));
}

void Yarn::Tear(Side side) {
    // Emptying the entry first makes a second Tear on the same side do nothing.
    const Ref<SceneObject> thread = std::exchange(dicYarnImg[size_t(side)], nullptr);
    if (!thread) return;
    ShowEffect(Effect::RemoveYarn, thread->Position(), 5);
    SoundSFX::PlayCap(SFXIndex::YarnBreak);
    engine::Destroy(thread);
}

// From here to the next button. Each cell on the way goes with its threads; a button that has lost all of its
// own goes too. It runs on the board, as the yarn that it begins at is gone before it ends.
engine::Routine Yarn::RemoveThread(Side side) {
    Busy tearing(&BusyCounters::matching);
    const Side back = Utils::MirrorSide(side);
    Ref<Yarn> at = this;
    do {
        // Read before the waits, because this cell may be gone when they end.
        const Ref<Yarn> next = at->dicYarn[size_t(side)];
        co_await Seconds{0.1};
        if (at) at->Tear(side);
        if (next) next->Tear(back);
        co_await Seconds{0.1};
        // Where two removals meet, each finds the other's end gone.
        if (at && !at->destroying && (next || !at->HasThreads())) at->RemoveBlock();
        if (!next) co_return;
        // Cuts the link back, so a later walk from that button does not return along this line.
        next->dicYarn[size_t(back)] = nullptr;
        at = next;
    } while (at->clothButtonLevel == 0);
    if (!at->HasThreads() && !at->destroying) at->Run(at->FinallyRemove());
}

engine::Routine Yarn::FinallyRemove() {
    Busy removing(&BusyCounters::matching);
    for (auto& [level, button] : std::exchange(dicClothButton, {})) engine::Destroy(button);
    // Level 0 from here on makes BlockCrush ignore hits during the 0.7 seconds until RemoveBlock.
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

} // namespace classic
