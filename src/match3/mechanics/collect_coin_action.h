#pragma once

#include "engine/ref.h"
#include "match3/mechanics/collect_action.h"

namespace ZVMatch3 {

// A coin flies from a cell to the counter, and counts when it lands.
class CollectCoinAction final : public CollectAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        Slot* chipSlot = nullptr;
        float delay = 0; // seconds
    };
    void Init(const InitArguments& arguments);

private:
    engine::Routine Work() override;
    TransformView* View() const override { return coin.Get(); }

    InitArguments initArguments;
    engine::Ref<TransformView> coin;
};

} // namespace ZVMatch3
