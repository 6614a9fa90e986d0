/*
 * Keeps the pictures that lie under board cells and sends each one off to its goal once nothing
 * covers it. Pictures on conveyor belts are handed to a slot and not tracked here. Each update,
 * and each destroyed slate reported to the list, makes the listed pieces check their cells. A
 * piece found free leaves the list in the middle of that walk, and the collect action then shares
 * its ownership.
 */
#include "match3/mechanics/burried_elements.h"

#include <algorithm>

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/collect_burried_element_action.h"

namespace ZVMatch3 {

// ---- one picture

BurriedElementPiece::BurriedElementPiece(Match3Game& game, BurriedElements& owner,
                                         const LevelDefinition::BurriedElement& element)
    : game(game), burriedElements(owner), elementDefinition(element),
      burriedElementBehaviour(game.CreateBurriedElement()) {
    // Without a view the piece still takes part in the game: it can be covered, dug out and
    // counted.
    if (!burriedElementBehaviour) return;
    burriedElementBehaviour->Init(element);
    if (TransformView* view = View()) {
        view->SetActive(true);
        view->SetLocalPosition(
            game.LocalPositionOfMiddle(element.position, element.OppositeCornerPosition()));
        view->SetColor(game.Settings().burriedElementPieceSettings.colorWhenBurried);
    }
}

TransformView* BurriedElementPiece::View() const {
    return burriedElementBehaviour ? burriedElementBehaviour->Transform() : nullptr;
}

void BurriedElementPiece::Update(float deltaTime) {
    OnSlateDestroyed(); // other things cover it too
    wobbleAnimation.Update(deltaTime);
}

// A cell that does not exist counts as free, and so does one whose blockers are down to level 0.
bool BurriedElementPiece::IsSlotBlocking(const Slot* slot) const {
    return slot && slot->IsBlockingBurriedElement() && slot->TotalBlockerLevel() > 0;
}

namespace {

// The position is the top left corner and y grows upwards, so y runs from the opposite corner up
// to it. With corners {2, 5} and {3, 4} the four cells x 2 to 3, y 4 to 5 are asked, and one
// blocked cell is enough.
bool IsCovered(const BurriedElementPiece& piece) {
    const IntVector2 topLeft = piece.elementDefinition.position;
    const IntVector2 bottomRight = piece.elementDefinition.OppositeCornerPosition();
    for (int x = topLeft.x; x <= bottomRight.x; x++)
        for (int y = bottomRight.y; y <= topLeft.y; y++)
            if (piece.IsSlotBlocking(piece.game.GetSlot({x, y}))) return true;
    return false;
}

} // namespace

void BurriedElementPiece::OnSlateDestroyed(Slot* destroyedSlot, const SharedDestroyParams& destroyParams) {
    if (IsCovered(*this)) return;
    if (TransformView* view = View())
        view->SetColor(game.Settings().burriedElementPieceSettings.colorWhenDugOut);
    // This pointer keeps the piece alive after the erase and goes on to the action. Being off the
    // list also keeps later walks from starting a second flight.
    const auto self = burriedElements.Remove(*this);
    CollectBurriedElementAction::Start(
        {.game = &game,
         .burriedElement = self,
         .slotToLock = destroyedSlot,
         .explosionCentre = destroyParams ? destroyParams->explosionCentre : IntVector2::zero});
}

bool BurriedElementPiece::IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& chipTypeDef) const {
    return chipTypeDef.chipType == ChipType::BurriedElement && ContainsPosition(slot.position) &&
           IsSlotBlocking(&slot);
}

void BurriedElementPiece::Wobble(const WobbleAnimationSettings* settings) {
    // A wobble in progress is left to finish, not started again.
    if (settings && !wobbleAnimation.IsActive()) wobbleAnimation.Init(settings, View());
}

void BurriedElementPiece::RemoveFromGame() {
    if (burriedElementBehaviour) burriedElementBehaviour->RemoveFromGame();
}

// ---- all of them

void BurriedElements::Init(Match3Game& game, const LevelDefinition& level) {
    const LevelDefinition::ConveyorBelts belts = level.GetConveyorBelts();
    for (const LevelDefinition::BurriedElement& element : level.burriedElements.elements)
        if (belts.IsPartOfConveyor(element.position))
            game.AddBurriedElementSlot(game.GetSlot(element.position), element);
        else
            elementPieces.push_back(std::make_shared<BurriedElementPiece>(game, *this, element));
}

// Whoever is dug out in its call has left the list after it.
template <class Call>
void BurriedElements::ForEach(const Call& call) {
    // The copied pointer keeps a piece that leaves the list alive until its call returns. The
    // index moves on only if the piece is still in its place: if A of A, B, C is dug out, B slides
    // to index 0 and is asked next.
    for (size_t i = 0; i < elementPieces.size();) {
        auto piece = elementPieces[i];
        call(*piece);
        if (i < elementPieces.size() && elementPieces[i] == piece) i++;
    }
}

void BurriedElements::Update(float deltaTime) {
    ForEach([&](BurriedElementPiece& piece) { piece.Update(deltaTime); });
}

void BurriedElements::OnSlateDestroyed(Slot& slot, const SharedDestroyParams& destroyParams) {
    ForEach([&](BurriedElementPiece& piece) { piece.OnSlateDestroyed(&slot, destroyParams); });
}

void BurriedElements::AddToGoalsAtStart(Match3Goals& goals) const {
    // Pieces on belts are not in this list, so they are not counted here. Call it after Init and
    // before a piece is dug out.
    goals.GetChipTypeCounter({ChipType::BurriedElement, ItemColor::Unknown}).countAtStart +=
        int(elementPieces.size());
}

bool BurriedElements::IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& chipTypeDef) const {
    return std::ranges::any_of(elementPieces, [&](const auto& piece) {
        return piece->IsCompatibleWithPickupGoal(slot, chipTypeDef);
    });
}

bool BurriedElements::ContainsPosition(IntVector2 position) const {
    return std::ranges::any_of(elementPieces,
                               [&](const auto& piece) { return piece->ContainsPosition(position); });
}

void BurriedElements::WobbleAll() {
    for (const auto& piece : elementPieces) piece->Wobble(&Match3Settings::Instance().chipWobbleSettings);
}

std::shared_ptr<BurriedElementPiece> BurriedElements::Remove(const BurriedElementPiece& piece) {
    const auto found =
        std::ranges::find_if(elementPieces, [&](const auto& each) { return each.get() == &piece; });
    if (found == elementPieces.end()) return nullptr;
    // Copied before the erase, which makes the iterator invalid and may drop the last other owner.
    auto removed = *found;
    elementPieces.erase(found);
    return removed;
}

} // namespace ZVMatch3
