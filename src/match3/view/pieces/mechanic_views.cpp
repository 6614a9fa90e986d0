/*
 * Shows what the board tells of each mechanic, on parts that a recipe must have put into the
 * view's public fields before Init. Init chooses among the variants, turns and scales them; the
 * setters then follow the game. Pictures of pieces come from the player's jewel pack. A belt also
 * asks the game for a pipe at each end and keeps both.
 */
#include "match3/view/pieces/mechanic_views.h"

#include <algorithm>
#include <cmath>

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"
#include "engine/draw/pictures.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/ground/belt_mesh.h"
#include "match3/view/pieces/jewel_pack_table.h"
#include "match3/view/pieces/piece_colors.h"
#include "match3/view/pieces/transform_behaviour.h"

namespace ZVMatch3 {

using engine::Vec3;

namespace {

// Turns what points up into a direction, and further clockwise.
engine::Quaternion Towards(IntVector2 direction, float further = 0) {
    // About +z the same angle would turn the other way.
    return engine::AngleAxis(ZVUtil::VisualRotationAngleUpAxis(Vec3(direction)) + further, {0, 0, -1});
}

// Null if the player's pack isn't listed or lacks the piece. Callers differ then: the monster's
// food goes blank, the generator logs and skips the icon, the saucer keeps its old picture.
const engine::Sprite* PictureOf(ChipType chipType, ItemColor itemColor) {
    const auto* display = JewelPackTable::Instance().GetChipDisplaySettings(chipType, itemColor);
    return display ? engine::GetSprite(display->displaySprite) : nullptr;
}

} // namespace

// ---- creatures and pictures

void BurriedElementBehaviour::Init(const LevelDefinition::BurriedElement& element) {
    for (const ElementDescriptor& each : elements) SetShown(each.image, each.size == element.size);
    // A square one fits as it hangs.
    const bool isOnItsSide =
        element.orientation == LevelDefinition::BurriedElement::Orientation::Horizontal &&
        element.size.x != element.size.y;
    // A horizontal 1x2 picture is turned to lie across two columns, a 2x2 one is not. The upright
    // case is set as well, so no earlier turn remains.
    SetLocalRotation(engine::AngleAxis(isOnItsSide ? -90.0f : 0.0f, {0, 0, 1}));
}

TransformView* BurriedElementBehaviour::Transform() const { return transform.Get(); }

void MonsterElementBehaviour::Init(const LevelDefinition::MonsterElement& monster) {
    const engine::Vec2 size(monster.size.x, monster.size.y);
    scalerTransform->SetLocalScale({size.x, size.y, 1});
    // The shorter side counts, so the face stays in proportion and within the body: a 2x3 monster
    // gets a face scaled by 2.
    if (faceTransform) faceTransform->SetLocalScale(Vec3(std::min(size.x, size.y)));
    if (const auto* colors = Match3Settings::Instance().GeMonsterColorSettings(monster.itemColor))
        monsterSprite->color = ColorFromHex(colors->material);
    if (foodSprite) foodSprite->sprite = PictureOf(ChipType::Chip, monster.itemColor);
}

TransformView* MonsterElementBehaviour::Transform() const { return transform.Get(); }

void MonsterElementBehaviour::SetCount(int remaining) {
    if (!label) return;
    SetShown(label->object, remaining > 0);
    label->text = std::to_string(remaining);
}

void MonsterElementBehaviour::DoEatAnimation() {
    if (monsterAnimator) monsterAnimator->SetTrigger("eat");
}

// ---- pipes

void PipeBehaviour::Init(const Slot& slot, bool isExit) {
    // The first direction of gravity decides; a slot without any is treated as if pieces fell
    // down.
    const auto directions = slot.gravity.ForceDirections();
    Init(slot.LocalPositionOfCenter(), directions.empty() ? IntVector2::down : directions[0], isExit);
}

void PipeBehaviour::Init(Vec3 centre, IntVector2 direction, bool isExit) {
    // The recipe draws the mouth below the middle. With pieces falling down, an exit is turned by
    // 180 degrees and its mouth comes to the top, where they appear. An entrance gets 180 more, a
    // full turn, and keeps it at the bottom, where they leave.
    rotator->SetLocalRotation(Towards(direction, isExit ? 0 : 180));
    object->SetLocalPosition(centre);
    for (const auto& part : visibleWhenExit) SetShown(part, isExit);
    for (const auto& part : visibleWhenEntrance) SetShown(part, !isExit);
}

void PipeBehaviour::SetColor(const engine::Color& color) {
    // The alpha of each sprite is kept; the one in the given colour is ignored.
    for (const auto& sprite : coloredSprites) sprite->color = color.WithAlpha(sprite->color.a);
}

void PipeBehaviour::SetNumber(int number) {
    label->text = std::to_string(number);
    // This undoes the turn at this moment only. A later Init turns the label along with the pipe,
    // so the number has to be set after it.
    label->object->SetRotation(engine::Unturned); // upright, whatever way the pipe leads
}

// ---- belts

namespace {

struct BeltEnd {
    IntVector2 position, direction; // of travel
    bool isExit;
};

engine::Ref<PipeView> AddPipe(Match3Game& game, const BeltEnd& end, const engine::Color& color) {
    const auto pipe = game.CreatePipeDontAddToSlot();
    // Without a pipe the belt keeps an empty reference for this end.
    if (!pipe) return {};
    pipe->Init(game.LocalPositionOfCenter(end.position), end.direction, end.isExit);
    pipe->SetColor(color);
    // Where the board goes on, pieces vanish and turn up without one.
    const IntVector2 outwards = end.isExit ? -end.direction : end.direction;
    // Outwards is against the travel at the first cell and along it at the last. A belt that runs
    // right from x = 2 to x = 5 looks for slots at x = 1 and x = 6.
    if (game.GetSlot(end.position + outwards)) pipe->SetActive(false);
    return pipe;
}

} // namespace

void ConveyorBeltBehaviour::Init(Match3Game& game, const LevelDefinition::ConveyorBelt& belt, int index) {
    // The mesh is built from places on the board, so an offset of the object would shift the whole
    // band.
    object->SetLocalPosition(Vec3(0));
    const float cellSize = game.slotPhysicalSize.x;
    MakeBeltMesh(*band->mesh, belt, [&](IntVector2 p) { return game.LocalPositionOfCenter(p); }, cellSize);
    SetTile(0);
    // A loop has no ends, and both of its pipe references stay empty.
    if (belt.isLoop) return;
    const engine::Color color = game.Settings().pipeSettings.GetColor(index);
    // The names are seen from the pipes: pieces come out of the exit pipe on to the first cell and
    // go into the entrance pipe behind the last. One colour marks the two as a pair.
    exitPipe = AddPipe(game, {belt.FirstPosition(), belt.FirstSegment().Direction(), true}, color);
    entrancePipe = AddPipe(game, {belt.LastPosition(), belt.LastSegment().Direction(), false}, color);
}

void ConveyorBeltBehaviour::SetTile(float tile) { band->OwnMaterial().offset = {0, -tile}; }

void ConveyorBeltBehaviour::SetColor(const engine::Color& color) { band->OwnMaterial().SetMainColor(color); }

// ---- ways in and out

void JumpRampBehaviour::Init(Vec3 position, IntVector2 direction) {
    object->SetLocalPosition(position);
    // The arrows run right, but Towards turns what points up, hence the quarter back: for the
    // direction right, 90 - 90 leaves them unturned.
    rotator->SetLocalRotation(Towards(direction, -90));
    SetShown(object, true);
}

void JumpRampBehaviour::Update() {
    spriteOffset += FrameTime() * Match3Settings::Instance().exitScrollSpeed;
    // Only the fraction is kept, so the offset stays small however long the level lasts: 1.2
    // becomes 0.2. By floor, a negative speed works too: -0.2 becomes 0.8.
    spriteOffset -= std::floor(spriteOffset);
    // Along the strip v falls, so a growing offset moves the arrows outwards.
    spriteMesh->OwnMaterial().offset = {0, spriteOffset};
}

void SpecialGeneratorBehaviour::Init(const GeneratorSlotSettings& generatorSlotSettings) {
    const auto& chips = generatorSlotSettings.chipSettings;
    // Half over each other, or they would be too small to be seen.
    const float step = availableSize / float(chips.size() + 1);
    // With 0.8 available, three chips give a step of 0.2 and a size of 0.4, centred at -0.2, 0 and
    // 0.2, which fills the row exactly. A single chip would get 0.8 and is held to 0.4.
    const float size = std::min(2 * step, availableSize / 2); // a single one would hide the generator
    int order = sortingOrder;
    const auto add = [&](const engine::Sprite* picture, float x, engine::Vec2 extent) {
        const auto icon = icons->NewChild("icon").Add<engine::SpriteRenderer>();
        icon->sprite = picture;
        icon->sortingOrder = order++;
        icon->object->SetLocalPosition({x, 0, 0});
        icon->object->SetLocalScale({extent / picture->Bounds().width, 1});
    };
    for (size_t i = 0; i < chips.size(); i++) {
        // The place follows from the index, so a missing picture leaves a gap and the others don't
        // move up.
        if (const engine::Sprite* picture = PictureOf(chips[i].chipType, chips[i].itemColor))
            add(picture, step * float(i + 1) - availableSize / 2, {size, size});
        else
            engine::LogError("MISSING DISPLAY FOR {}", engine::NameOf(chips[i].chipType));
    }
    // Added last, the ice gets the highest order and covers the row, a tenth wider than it.
    if (generatorSlotSettings.hasIce)
        add(engine::GetSprite("obstacles/ice_on_chip_0"), 0, {availableSize * 1.1f, size * 1.2f});
}

void FlyingSaucerBehaviour::Init(ChipType chipType, ItemColor itemColor) {
    // An item listed under several styles ends up as the last of them decides.
    for (const VisualStyle& style : visualStyles)
        for (const auto& item : style.visualItems) SetShown(item, style.IsApplicable(chipType, itemColor));
    if (const engine::Sprite* picture = PictureOf(chipType, itemColor)) iconSprite->sprite = picture;
}

} // namespace ZVMatch3
