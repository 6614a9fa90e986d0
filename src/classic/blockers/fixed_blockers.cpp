/*
 * Sets up blockers that hold a cell and carries out what a hit, a booster or a rolling candy does
 * to them. Layered kinds read their layers from the block type at the start, lose one with each
 * hit that counts, and serve a goal or set off a find when none is left. Kinds that open in stages
 * or get a random colour also write their new type into the board data, so that both agree. Where
 * a cell is needed after RemoveBlock, it is kept in a local first.
 */
#include "classic/blockers/fixed_blockers.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/content/level_look.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/utils.h"
#include "classic/pieces/bombs.h"
#include "classic/pieces/number_chocolate_chip.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
namespace SoundSFX = game::SoundSFX;

namespace {

// Kinds with layers stand in threes: of one layer, of two, of three.
int LevelFrom(IBlockType type, IBlockType first) { return (int(type) - int(first)) % 3 + 1; }

} // namespace

// ---- chocolate jail

void ChocolateJail::Initialize() {
    HoldCell();
    // Switched off for as long as the jail stands; Destroyed switches it on again.
    slot->slotGravity->SetEnabled(false);
    aniType = IdleAnimationType::ChocolateJail;
}

void ChocolateJail::BlockCrush(int, int) {
    if (destroying || !TakesHit()) return;
    destroying = true;
    const auto goals = GameMain::main()->goals;
    goals->PrevThrowCollectItem(CollectBlockType::ChocolateJail);
    SoundSFX::PlayCap(SFXIndex::ChocolateJailRemove);
    // Only the picture goes now. The block keeps its cell for another half second, until Melt
    // removes it.
    Utils::DisableAllSpriteRenderer(object);
    ShowEffect(GetCrushPoolObject(), object->Position() - Vec3(0, 0, 1), 3);
    goals->DecreaseCollect(CollectBlockType::ChocolateJail, false);
    Run(Melt());
}

engine::Routine ChocolateJail::Melt() {
    // Lives until the routine ends, so the board counts as matching through the wait, the removal
    // and the check after it.
    Busy melting(&BusyCounters::matching);
    co_await Seconds{0.5};
    const Ref<Slot> cell = slot;
    RemoveBlock();
    // Done after the removal, so that the check finds the cell already open.
    GameMain::main()->creamTrail->CheckRescueGingerMan(cell->x, cell->y);
}

void ChocolateJail::Destroyed() {
    // The slot may be gone by now, and one that has another block must keep its gravity switched
    // off.
    if (slot && slot->slotGravity && !slot->block) slot->slotGravity->SetEnabled(true);
}

void ChocolateJail::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty> property) {
    PlayInTurn(property);
}

// ---- cracker

void Crunky::Initialize() {
    HoldCell();
    // The type's distance from the first one gives the layers: 0 is one layer, 1 is two and 2 is
    // three.
    level = LevelFrom(blockType, IBlockType::Crunky_HP1);
    LevelLook::Show(*object, level);
}

void Crunky::BlockCrush(int, int) {
    if (destroying || !TakesHit()) return;
    level--;
    SoundSFX::PlayCap(SFXIndex::CrackerRemove);
    LevelLook::Show(*object, level);
    ShowEffect(GetCrushPoolObject(), object->Position() - Vec3(0, 0, 1), 1);
    // Layers remain, so neither the goal nor the cell is touched yet.
    if (level > 0) return;
    GameMain::main()->goals->DecreaseCollect(CollectBlockType::Crunky);
    Utils::DisableAllSpriteRenderer(object);
    RemoveBlock(1);
}

// ---- digging

void Dig::Initialize() {
    HoldCell();
    // Each find has its own three types in a row, so a distance of 7 gives 7 % 3 + 1 = 2 layers.
    level = LevelFrom(blockType, IBlockType::Digging_HP1);
    LevelLook::Show(*object, level);
}

void Dig::BlockCrush(int, int) {
    if (destroying || !TakesHit()) return;
    level--;
    // The last layer has its own sound whatever was hidden. The special one is for the three-layer
    // kind with moves, and only when its first layer goes, from 3 to 2.
    SoundSFX::PlayCap(level == 0                                                 ? SFXIndex::DigLastBlock
                      : level == 2 && blockType == IBlockType::Digging_HP3_Bomb2 ? SFXIndex::Dig5Move
                                                                                 : SFXIndex::DigBlock);
    LevelLook::Show(*object, level);
    ShowEffect(GetCrushPoolObject(), object->Position() - Vec3(0, 0, 1), 1);
    if (level > 0) return;
    // Set before Break, because a bomb there hits this very cell again and a find keeps it waiting
    // for half a second; those hits must not count.
    destroying = true;
    Run(Break());
}

engine::Routine Dig::Break() {
    using enum IBlockType;
    using Playing = SpawnStringGamePlayingType;
    Utils::DisableAllSpriteRenderer(object);
    // Stepping back by the layers above the first finds the one-layer type of the same group:
    // Digging_HP3_Bomb2 has 3 layers, so 2 is taken off and Digging_HP1_Bomb2 is left. This relies
    // on the types of a group standing in order of layers.
    const int layers = LevelFrom(blockType, Digging_HP1);
    switch (IBlockType(int(blockType) - (layers - 1))) { // what it hides, whatever lay over it
    case Digging_HP1_Collect:
        // A find is awaited, so the cell stays held until it has been thrown; bombs and moves do
        // their work at once.
        co_await ThrowFind(Playing::EffectDiggingCollect, CollectBlockType::DiggingCandy);
        break;
    case Digging_HP1_Treasure_G1:
        co_await ThrowFind(Playing::EffectDiggingCollectTreasureG1, CollectBlockType::DiggingTreasure_G1);
        break;
    case Digging_HP1_Treasure_G2:
        co_await ThrowFind(Playing::EffectDiggingCollectTreasureG2, CollectBlockType::DiggingTreasure_G2);
        break;
    case Digging_HP1_Treasure_G3:
        co_await ThrowFind(Playing::EffectDiggingCollectTreasureG3, CollectBlockType::DiggingTreasure_G3);
        break;
    case Digging_HP1_Bomb1: ClearAround(); break;
    case Digging_HP1_Bomb2: GiveMoves(); break;
    case Digging_HP1_Bomb3: ClearColumn(); break;
    default: break;
    }
    RemoveBlock(2);
}

void Dig::GiveMoves() {
    constexpr int moves = 5;
    const auto game = GameMain::main();
    game->IsGettingItem = true;
    // With no HUD to play the effect, the 5 moves are added directly.
    if (auto hud = Match3GameUI::main())
        hud->ThrowPurchasedItemEffectForDigging(SpawnStringEffectType::SuccessBuyMove, moves,
                                                object->Position());
    else
        game->IncreaseMoveCount(moves);
}

engine::Routine Dig::ThrowFind(SpawnStringGamePlayingType what, CollectBlockType goal) {
    Busy digging(&BusyCounters::matching);
    const Spawned find = ShowEffect(what, object->Position(), 0);
    // Only the scaling depends on the effect; the goal is told of the find either way.
    if (find) find->SetLocalScale(Vec3(1));
    co_await Seconds{0.5};
    const auto goals = GameMain::main()->goals;
    goals->PrevThrowCollectItem(goal);
    goals->ThrowCollectItem(find, goal, 0, engine::ObjectPool::Named("GamePlaying"));
}

// Its own cell is hit last, as one where something has gone off.
void Dig::ClearAround() {
    const auto board = BoardManager::main();
    const int x = slot->x, y = slot->y;
    // One hit is used for all the cells and only its direction changes; whether it paints jelly
    // depends on this cell alone.
    Hit hit{.fromCrushId = 0, .doPaintJelly = slot->IsPaintedJelly};
    ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSimpleBombCrush(0), object->Position(), 1);
    ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSmallCandyBombMixRemove(0), object->Position(), 1);
    const auto crush = [&](int dx, int dy) {
        hit.crushDir = SimpleBomb::FindRollingDirection(dx, dy);
        // Cells beyond the edge are left out, so the blast may start in a corner.
        if (BoardManager::IsInside(x + dx, y + dy)) board->SlotCrush(x + dx, y + dy, hit);
    };
    // These nine cells and the four that lie two steps away along the straight sides make a
    // diamond of 13.
    for (int dy = -1; dy <= 1; dy++)
        for (int dx = -1; dx <= 1; dx++) crush(dx, dy);
    for (Side side : {Side::Right, Side::Left, Side::Top, Side::Bottom})
        crush(2 * Utils::SideOffsetX(side), 2 * Utils::SideOffsetY(side));
    board->SlotCrush(x, y, {.scoreType = ScoreType::CrushItem3x3, .includeCrushChip = false});
}

void Dig::ClearColumn() {
    const auto board = BoardManager::main();
    const int x = slot->x, y = slot->y;
    Hit hit{.fromCrushId = 0, .doPaintJelly = slot->IsPaintedJelly};
    ShowEffect(SpawnStringEffect::GetSpawnEffectObjectVBombCrush(0), object->Position(), 1.2f);
    // The hits spread outwards in pairs: from y = 2 they reach 3 and 1, then 4 and 0, and after
    // that only the upper part is left. Running up to MaxHeight reaches both ends from any
    // starting row.
    for (int k = 1; k < MaxHeight; k++) {
        hit.crushDir = Side::Top;
        if (y + k < MaxHeight) board->SlotCrush(x, y + k, hit);
        hit.crushDir = Side::Bottom;
        if (y - k >= 0) board->SlotCrush(x, y - k, hit);
    }
    board->SlotCrush(x, y, {.scoreType = ScoreType::CrushItem4x1, .includeCrushChip = false});
}

void DigBlank::Initialize() {
    HoldCell();
    // The cell can be neither crushed nor moved by the player, and walls on all four sides cut it
    // off from its neighbours.
    slot->canBeCrush = slot->canBeControl = false;
    for (Side side : Utils::straightSides) slot->SetWall(side);
}

// ---- milk

void MilkCarton::Initialize() {
    HoldCell();
    // The carton that takes the last hit finds all the others through this list.
    BoardManager::main()->listMilkCarton.push_back(this);
}

void MilkCarton::BlockCrush(int, int) {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    if (destroying) return;
    ShowEffect(GetCrushPoolObject(), object->Position() - Vec3(0, 0, 1), 1);
    // The height belongs to the game and not to one carton: two hits here and three on another
    // raise it to 5.
    game->curOreoMilkHeight++;
    board->GenerateMilkTileRow(game->curOreoMilkHeight);
    // Below the target the carton stays and can be hit again.
    if (game->curOreoMilkHeight < game->targetOreoMilkHeight) return;
    game->canMakeOreoCracker = true;
    for (auto& bell : std::exchange(board->listCowBell, {})) engine::Destroy(bell);
    // The list is emptied before the loop walks its old contents, so removals cannot disturb it.
    // This carton is in it as well and goes with the rest.
    for (auto& carton : std::exchange(board->listMilkCarton, {}))
        if (carton) carton->DestroyMilkCarton();
}

// ---- number chocolate

void NumberChocolateBlock::Initialize() {
    HoldCell();
    const auto board = BoardManager::main();
    // The type without a number draws its colour at random; the others carry it as their distance
    // from NumberChocolate_1.
    colorID = blockType == IBlockType::NumberChocolate ? board->boardData->GetRandomChip()
                                                       : int(blockType) - int(IBlockType::NumberChocolate_1);
    // A cell for which the level gives no order counts as the first, so 0 becomes 1.
    inOrder = std::max(board->boardData->inOrder(slot->x, slot->y), 1);
    // From here on a random chocolate has a definite type, in the block and in the board data
    // alike: colour 2 becomes the type two after NumberChocolate_1.
    blockType = IBlockType(int(IBlockType::NumberChocolate_1) + colorID);
    board->boardData->blocks(slot->x, slot->y) = blockType;
    LevelLook::Show(*object, inOrder);
    board->listNumberChocolate.push_back(this);
}

void NumberChocolateBlock::ActiveNumberChocolate(int order) {
    // The call may reach chocolates with other numbers; only those with the given one open.
    if (order != inOrder || destroying) return;
    // Cell and colour are copied because the block is removed before the new piece is made;
    // nothing after that reads its fields.
    const Ref<Slot> cell = slot;
    const int color = colorID;
    std::erase(BoardManager::main()->listNumberChocolate, Ref<NumberChocolateBlock>(this));
    RemoveBlock();
    const auto made = SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::NumberChocolate);
    const auto chip = made ? made->Get<NumberChocolateChip>() : Ref<NumberChocolateChip>();
    if (!chip) return;
    made->name = fmt::format("NumberChocolate_{}x{}", cell->x, cell->y);
    chip->Initialize(color, order);
    made->SetParent(cell->object, false);
    // Set after the parent, so that zero means the middle of the cell.
    made->SetLocalPosition(Vec3(0));
    cell->SetChip(chip);
}

// ---- pocket

void Pocket::GoalIn(Side direction) { Run(Collect(direction)); }

engine::Routine Pocket::Collect(Side direction) {
    const auto goals = GameMain::main()->goals;
    goals->PrevThrowCollectItem(CollectBlockType::PocketCandy);
    using enum SpawnStringEffectType;
    ShowEffect(AtSide(PocketGoalInTop, Utils::MirrorSide(direction)), object->Position(), 1.667f);
    const auto hud = Match3GameUI::main();
    // Without a HUD there is no counter to fly to, and the pocket's own place serves as the
    // target.
    const Vec3 target =
        hud ? hud->GetCollectObjectGameCameraPosition(CollectBlockType::PocketCandy) : object->Position();
    SoundSFX::Play(SFXIndex::PocketballGoalIn);
    const float flight = goals->CalculateThrowingTime(object->Position(), target);
    // The sound comes 0.15 seconds before the end of the flight: 0.35 for a flight of 0.5, and at
    // once for one shorter than 0.15.
    SoundSFX::Play(SFXIndex::PocketballReachedTarget, false, std::max(flight - 0.15f, 0.0f));
    const Spawned candy = ShowEffect(SpawnStringGamePlayingType::PocketCollect, object->Position(), 0);
    goals->ThrowCollectItem(candy, CollectBlockType::PocketCandy, 0.1f,
                            engine::ObjectPool::Named("GamePlaying"));
    // Waits out the flight time, so that the last effect shows at the target when the candy is due
    // there.
    co_await Seconds{flight};
    ShowEffect(PocketCollectFinish, target, 0.8f);
}

// ---- fruit box

void FruitsBox::Initialize() {
    HoldCell();
    // Done after the cell is held, so that the shading takes the box into account.
    SlotGravity::Reshading();
}

void FruitsBox::RemoveBlock() {
    // The assistant only supplies the effect; without it the box is removed all the same.
    if (auto items = game::ContentAssistant::main())
        engine::Destroy(items->GetItem("BlockCrush", object->Position()), 1);
    BlockInterface::RemoveBlock();
}

// ---- drink

void SpriteDrink::Initialize() {
    HoldCell();
    // Each drink has three types in a row. A distance of 7 gives drink 7 / 3 = 2 and, on the next
    // line, 7 % 3 + 1 = 2 layers.
    DrinkID = (int(blockType) - int(IBlockType::SpriteDrink_1_HP1)) / 3;
    Level = LevelFrom(blockType, IBlockType::SpriteDrink_1_HP1);
    LevelLook::Show(*object, Level);
}

void SpriteDrink::BlockCrush(int fromCrushId, int subId) {
    if (destroying || !TakesHit()) return;
    // Either of the two ids may match; a hit of another colour changes nothing.
    if (fromCrushId == DrinkID || subId == DrinkID) CrushByForce();
}

bool SpriteDrink::CrushByRing(bool isBooster) {
    // A plain ring takes off a layer whatever the colour. A booster's ring does nothing here, and
    // the result tells the caller so.
    if (!isBooster) CrushByForce();
    return !isBooster;
}

void SpriteDrink::CrushByForce() {
    // Asked again because boosters and rings come here without passing through BlockCrush.
    if (destroying) return;
    Level--;
    ShowEffect(GetCrushPoolObject(), object->Position() - Vec3(0, 0, 1), 1);
    if (Level > 0) {
        LevelLook::Show(*object, Level);
        // The reverse of the sum in Initialize: drink 2 with 1 layer left is 3 * 2 + 1 - 1 = 6,
        // which reads back as 6 / 3 = 2 and 6 % 3 + 1 = 1.
        blockType = IBlockType(int(IBlockType::SpriteDrink_1_HP1) + 3 * DrinkID + Level - 1);
        BoardManager::main()->boardData->blocks(slot->x, slot->y) = blockType;
        return;
    }
    const auto game = GameMain::main();
    game->goals->DecreaseCollect(CollectBlockType::CarbonatedDrink);
    const Ref<Slot> cell = slot;
    RemoveBlock();
    // As with the jail, the check needs the open cell, so it follows the removal and uses the kept
    // slot.
    game->creamTrail->CheckRescueGingerMan(cell->x, cell->y);
}

} // namespace classic
