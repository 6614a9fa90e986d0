#pragma once

#include <array>
#include <map>

#include "classic/blockers/block_interface.h"
#include "classic/levels/board_position.h"

namespace classic {

// Threads between buttons of cloth, across several cells. They fall when a button at their end breaks.
class Yarn : public BlockInterface {
public:
    int clothButtonLevel = 0; // 0: only thread

    bool EnableBoosterHammer() const override { return clothButtonLevel > 0; }
    bool CanBeCrushedByNearSlot() const override { return clothButtonLevel > 0; }
    void Initialize() override { HoldCell(); }
    void BlockCrush(int fromCrushId, int subId) override;

    void CreateYarn(Side side); // a thread to that side
    void SetSideYarn(Side side, engine::Ref<Yarn> yarn) { dicYarn[size_t(side)] = yarn; }
    void CreateClothButton(int level);

private:
    std::array<engine::Ref<Yarn>, Utils::SideCount> dicYarn;                   // by side
    std::array<engine::Ref<engine::SceneObject>, Utils::SideCount> dicYarnImg; // the threads
    std::map<int, engine::Ref<engine::SceneObject>> dicClothButton;            // by level

    engine::Routine BreakButton();
    engine::Routine RemoveThread(Side side);
    engine::Routine FinallyRemove();
    void Tear(Side side);
    bool HasThreads() const;
};

} // namespace classic
