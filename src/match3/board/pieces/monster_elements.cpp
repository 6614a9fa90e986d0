/*
 * Sets up the monsters of a level and counts what they eat. Init makes one record for each monster
 * in the level and puts a component into the slots it covers. GetPieceThatNeedsFeeding picks who
 * eats a chip, and OnCollected counts the arrivals. The arrival that fills a monster takes its
 * components out of the game and starts the CollectGoalAction.
 */
#include "match3/board/pieces/monster_elements.h"

#include <algorithm>

#include "match3/board/game/match3_game.h"
#include "match3/mechanics/collect_goal_action.h"

namespace ZVMatch3 {

void MonsterElements::Init(Match3Game& game, const LevelDefinition& level) {
    for (const LevelDefinition::MonsterElement& element : level.monsterElements.elements) {
        auto& monster = *pieces.emplace_back(std::make_unique<MonsterElementPieces>());
        monster.element = element;
        // A game may give no view; the monster then still covers its cells and counts its food.
        if (auto view = monster.elementBehaviour = game.CreateMonsterElementBehaviour()) {
            view->Init(element);
            if (TransformView* transform = view->Transform())
                transform->SetLocalPosition(
                    game.LocalPositionOfMiddle(element.position, element.OppositeCornerPosition()));
            view->SetCount(element.numberToCollect);
        }
        // The rows run from element.position towards lower y: size 2 by 2 at (3, 5) covers (3, 5),
        // (3, 4), (4, 5) and (4, 4). Positions without a slot are left out.
        for (int x = 0; x < element.size.x; x++)
            for (int y = 0; y < element.size.y; y++)
                if (Slot* slot = game.GetSlot(element.position + IntVector2{x, -y})) {
                    monster.slotComponents.push_back(game.board.New<MonsterElementSlotComponent>());
                    slot->AddComponent(monster.slotComponents.back());
                }
    }
}

void MonsterElements::AddToGoalsAtStart(Match3Goals& goals) const {
    // A whole monster is one unit of the goal, however many chips it needs.
    for (const auto& monster : pieces)
        goals.GetChipTypeCounter({ChipType::MonsterBlocker, monster->element.itemColor}).countAtStart++;
}

bool MonsterElements::IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& chipTypeDef) const {
    if (chipTypeDef.chipType != ChipType::MonsterBlocker) return false;
    // The goal names the monster, but what helps it is food: a chip of the same colour, and only
    // while some monster of that colour still has room.
    const Chip* chip = slot.GetSlotComponent<Chip>();
    const ChipTypeDef food{ChipType::Chip, chipTypeDef.itemColor};
    return chip && chip->IsCompatibleWithPickupGoal(food) && GetPieceThatNeedsFeeding(food);
}

MonsterElements::MonsterElementPieces*
MonsterElements::GetPieceThatNeedsFeeding(const ChipTypeDef& chipTypeDef) const {
    if (chipTypeDef.chipType != ChipType::Chip) return nullptr;
    // The first in level order wins, so two monsters of one colour are fed one after the other.
    for (const auto& monster : pieces)
        if (monster->element.itemColor == chipTypeDef.itemColor && monster->IsMoreChipsRequiredToCollect())
            return monster.get();
    return nullptr;
}

// ---- one monster

bool MonsterElements::MonsterElementPieces::IsMoreChipsRequiredToCollect() const {
    // Chips on their way count as eaten, so no more are sent than it needs: with 3 to collect, 1
    // arrived and 3 sent, the larger count is 3 and it asks for nothing. Taking the larger also
    // covers arrivals that were not counted as sent.
    return std::max(collectedCount, collectedAnimationsStarted) < element.numberToCollect;
}

TransformView* MonsterElements::MonsterElementPieces::View() const {
    return elementBehaviour ? elementBehaviour->Transform() : nullptr;
}

engine::Vec3 MonsterElements::MonsterElementPieces::LocalPositionOfCenter(const Match3Game& game) const {
    return View() ? View()->LocalPosition()
                  : game.LocalPositionOfMiddle(element.position, element.OppositeCornerPosition());
}

void MonsterElements::MonsterElementPieces::OnCollected(Match3Game& game) {
    // Arrivals after the last needed one change nothing, so the cells are freed and the action is
    // started once only.
    if (IsCollected()) return;
    collectedCount++;
    if (elementBehaviour) {
        // The view shows what is still missing: 1 after the second of 3.
        elementBehaviour->SetCount(element.numberToCollect - collectedCount);
        elementBehaviour->DoEatAnimation();
        game.particles.CreateParticles(LocalPositionOfCenter(game), PositionType::OnDestroyChip,
                                       ChipType::Chip, element.itemColor);
    }
    if (!IsCollected()) return;

    std::vector<Slot*> freedSlots; // a belt may have carried them elsewhere
    for (MonsterElementSlotComponent* component : slotComponents) {
        // The slot is noted while the component is still in the game.
        freedSlots.push_back(component->lastConnectedSlot);
        component->RemoveFromGame();
    }
    // The action gets the view's transform to move, which is null for a monster without a view.
    game.board.actionManager.Start<CollectGoalAction>(CollectGoalAction::CollectGoalParams{
        .goal = game.goals.GetActiveGoal({ChipType::MonsterBlocker, element.itemColor}),
        .moveTransform = View(),
        .game = &game,
        .otherAffectedSlots = freedSlots});
}

} // namespace ZVMatch3
