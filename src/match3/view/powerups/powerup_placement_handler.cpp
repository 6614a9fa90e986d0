/*
 * Waits for the touch that says where a power-up goes, and reports the result to whoever asked.
 * Show stores the arguments and wakes the object; Update then polls for a pointer that is down and
 * hands it to OnPress, which places, refuses or cancels. A refusal keeps waiting, while the other
 * two end in Complete.
 */
#include "match3/view/powerups/powerup_placement_handler.h"

#include <utility>

#include "engine/draw/pictures.h"
#include "match3/board/actions/hammer_hit_action.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/input/player_input.h"
#include "match3/view/powerups/powerups_db.h"
#include "match3/view/screen/game_screen_look.h"

namespace ZVMatch3 {
namespace {

// The cast gives null when the game's input isn't a PlayerInput; both callers test for that.
PlayerInput* InputOf(const Match3Game& game) { return dynamic_cast<PlayerInput*>(game.input.Get()); }

} // namespace

void PowerupPlacementHandler::Show(const PlacementInitArguments& arguments) {
    initArguments = arguments;
    object->SetActive(true);
    // Without this, Update could take the press that opened this mode as the choice of a cell.
    inputHandler->Clear(); // the finger that pressed the button
    const auto* powerup = PowerupsDB::Instance()->Powerup(arguments.powerup->Type());
    image->sprite = engine::GetSprite(powerup->image);
    descriptionLabel->SetKey(powerup->description);
}

void PowerupPlacementHandler::Update() {
    const auto game = initArguments.game;
    // A game that is gone or decided ends the wait before a touch is read, so OnPress can rely on
    // having a game.
    if (!game || game->IsDecided()) return Cancel();
    if (const auto* pointer = inputHandler->FirstDownPointer()) OnPress(*pointer);
}

void PowerupPlacementHandler::OnPress(const InputHandler::PointerData& pointer) {
    const PlayerInput* input = InputOf(*initArguments.game);
    Slot* slot = input ? input->GetSlotFromMousePosition(pointer.position) : nullptr;
    if (!slot)
        Cancel();
    else if (HammerHitAction::CanHit(*slot, initArguments.powerup->Type()))
        Place(*slot);
    else
        Refuse(*slot);
}

void PowerupPlacementHandler::Refuse(Slot& slot) {
    slot.Wobble(&initArguments.game->Settings().chipWobbleSettings);
    initArguments.game->Play(SFXType::CancelPress);
    inputHandler->Clear(); // it waits for the next touch
}

void PowerupPlacementHandler::Place(Slot& slot) {
    const auto* powerup = PowerupsDB::Instance()->Powerup(initArguments.powerup->Type());
    // Spent before Complete calls back: from 3 owned the count goes to 2, and the callback already
    // finds the new stock.
    powerup->SetOwnedCount(powerup->OwnedCount() - 1);
    initArguments.game->Play(SFXType::ButtonPress);
    Complete(true, &slot);
}

void PowerupPlacementHandler::Cancel() {
    if (initArguments.game) initArguments.game->Play(SFXType::CancelPress);
    Complete(false, nullptr);
}

void PowerupPlacementHandler::Complete(bool isSuccess, Slot* slot) {
    // The arguments are taken out first, so the callback may call Show again without its new
    // arguments being wiped afterwards. The local copy also keeps the callback alive while it
    // runs.
    const auto arguments = std::exchange(initArguments, {});
    object->SetActive(false);
    if (!arguments.game) return;
    arguments.game->Screen().HideTutorialHighlight();
    // The board's own input may hold the same touch; clearing it keeps the choice of a cell from
    // also acting as a move.
    if (const PlayerInput* input = InputOf(*arguments.game)) input->input->Clear();
    if (arguments.onComplete)
        arguments.onComplete({.initArguments = arguments, .isSuccess = isSuccess, .targetSlot = slot});
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

engine::Ref<PowerupPlacementHandler> Recipe(ui::Builder& build) {
    const auto area = build.Panel({.name = "place power-up", .anchor = ui::Fill, .color = engine::Clear});
    auto handler = area.Add<PowerupPlacementHandler>();
    // Both components sit on the same clear panel that fills the screen, so a touch beside the
    // board is caught too and can cancel.
    handler->inputHandler = area.Add<InputHandler>();
    // Between the buttons: the board stays free.
    const auto note = area.Image({.name = "description",
                                  .picture = "ui/toast",
                                  .at = {-SideWidth / 2, 46},
                                  .size = {SideWidth - 30, 290},
                                  .anchor = ui::Right});
    handler->image = note.Image({.name = "picture", .at = {0, 68}, .size = {126, 126}, .keepsAspect = true});
    handler->descriptionLabel =
        note.Text({.name = "text", .at = {0, -66}, .size = {SideWidth - 80, 134}, .fontSize = 42});
    return handler;
}

} // namespace

const engine::Template<PowerupPlacementHandler> PowerupPlacement{"PowerupPlacement", Recipe};

} // namespace ZVMatch3
