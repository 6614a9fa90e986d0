#pragma once

#include "core/scenes/input_handler.h"
#include "engine/template.h"
#include "engine/ui/builder.h"
#include "match3/board/interfaces/powerup_placement.h"

namespace ZVMatch3 {

// The player picks a cell for a power-up: the next touch on the board spends it there, unless it would break
// nothing; one beside the board cancels. It also ends, with nothing spent, when the board does.
class PowerupPlacementHandler : public engine::Component {
public:
    // ---- set up by its look
    engine::Ref<InputHandler> inputHandler; // over the whole screen
    engine::Ref<engine::ui::Image> image;
    engine::Ref<engine::ui::Text> descriptionLabel;

    void Show(const PlacementInitArguments& arguments);
    void OnPress(const InputHandler::PointerData& pointer);
    void Update() override;

private:
    void Place(Slot& slot);
    void Refuse(Slot& slot);
    void Cancel();
    void Complete(bool isSuccess, Slot* slot); // exactly once for each Show

    PlacementInitArguments initArguments;
};

extern const engine::Template<PowerupPlacementHandler> PowerupPlacement;

} // namespace ZVMatch3
