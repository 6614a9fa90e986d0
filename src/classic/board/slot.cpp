#include "classic/board/slot.h"

#include "classic/blockers/block_interface.h"
#include "classic/blockers/rock_candy.h"
#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/utils.h"
#include "classic/pieces/chip.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/basics/frame_time.h"
#include "core/sound/sound_sfx.h"
#include "engine/draw/pictures.h"
#include "engine/lists.h"

namespace classic {

using engine::Ref;
using engine::Vec3;
using game::NewItem;
using game::SFXIndex;

namespace {

GoalTarget Goal() { return MapData::main() ? MapData::main()->target : GoalTarget::NotAssign; }

} // namespace

void Slot::Created() {
    slotForChip = object->Get<SlotForChip>();
    slotGravity = object->Get<SlotGravity>();
}

void Slot::Initialize() {
    const auto board = BoardManager::main();
    for (Side side : Utils::allSides) nearSlot[size_t(side)] = board->GetNearSlot(x, y, side);
    if (Goal() == GoalTarget::CreamTrail || Goal() == GoalTarget::CollectCracker) {
        MilkLayer = NewItem("MilkLayer", *object);
        ShowMilk(false);
    }
}

// ---- neighbours

void Slot::SetWall(Side side) {
    wallMask[size_t(side)] = true;
    Ref<Slot>& near = nearSlot[size_t(side)];
    if (near) near->nearSlot[size_t(Utils::MirrorSide(side))] = nullptr;
    near = nullptr;
}

void Slot::ForgetNeighbours() {
    nearSlot.fill(nullptr);
    wallMask.fill(false);
}

bool Slot::IsExistDropWall() const { return dropWallMask[size_t(SideOf(DropDown))]; }

Side Slot::SideOf(Relative where) const {
    using enum Side;
    static constexpr Side sides[4][6] = {{Top, Bottom, Left, Right, BottomLeft, BottomRight},
                                         {Left, Right, Bottom, Top, BottomRight, TopRight},
                                         {Right, Left, Top, Bottom, TopLeft, BottomLeft},
                                         {Bottom, Top, Right, Left, TopRight, TopLeft}};
    return size_t(dropDirection) < 4 ? sides[size_t(dropDirection)][where] : Null;
}

Ref<Slot> Slot::GetNearSlotDropHead() const {
    for (Side side : Utils::straightSides)
        if (auto near = (*this)[side]; near && near->SideOf(DropDown) == Utils::MirrorSide(side)) return near;
    return {};
}

bool Slot::GetChipShadow() const {
    const Ref<Slot> first = GetNearSlotDropHead();
    for (Ref<Slot> above = first;
         above && above->gravity && !above->IsPausingGravity() && !above->IsExistDropWall();) {
        if (above->GetChip()) return true;
        above = above->GetNearSlotDropHead();
        if (above == first) return true;
    }
    return false;
}

// ---- what it holds

void Slot::SetChip(Ref<Chip> piece) {
    if (!slotForChip) return;
    if (piece) return slotForChip->SetChip(piece);
    if (slotForChip->chip) slotForChip->chip->parentSlot = nullptr;
    slotForChip->chip = nullptr;
    BoardManager::NoteChip(*this, -1);
}

void Slot::SetBlock(Ref<BlockInterface> b) {
    if (b) b->object->SetParent(object);
    block = b;
    BoardManager::NoteBlock(*this, b ? b->blockType : IBlockType::None);
}

// ---- falling

void Slot::PauseGravity(float time) {
    pause.Stop();
    isPausingGravity = true;
    if (time > 0) pause = Run(EndPause(time));
}

engine::Routine Slot::EndPause(float time) {
    co_await engine::Seconds{time};
    isPausingGravity = false;
}

void Slot::ResumeGravity() {
    pause.Stop();
    isPausingGravity = false;
}

// ---- rock candy

void Slot::GenerateRockCandy(int level) {
    const auto layer = NewItem("RockCandy", *object);
    rockCandy = layer ? layer->Get<RockCandy>() : Ref<RockCandy>();
    if (rockCandy) rockCandy->SetLevel(level);
}

void Slot::RockCandyCrush() {
    if (rockCandy && rockCandy->Crush()) GameMain::main()->creamTrail->CheckRescueGingerMan(x, y);
}

void Slot::RockCandyRemove() {
    if (rockCandy) rockCandy->Remove();
}

bool Slot::IsExistRockCandy() const { return rockCandy && rockCandy->Level() > 0; }

// ---- jelly

bool& Slot::isFirstJellyComplete() {
    struct Flag {
        bool isSet = false;
    };
    return engine::App::Get().Own<Flag>().isSet;
}

void Slot::GenerateJellyLayer() {
    JellyLayer = NewItem("JellyLayer", *object);
    if (JellyLayer) JellyLayer->SetActive(false);
}

void Slot::PaintJelly(bool decreaseCollect) {
    if (Goal() != GoalTarget::Jelly || isRailRoad || IsPaintedJelly) return;
    constexpr float delayPaintJellyTime = 1.4f;
    IsPaintedJelly = true;
    if (decreaseCollect) GameMain::main()->goals->DecreaseCollect(CollectBlockType::Jelly, true);
    ShowEffectOn(*object, SpawnStringEffectType::JellyLayerMake, Vec3(0), delayPaintJellyTime);
    game::SoundSFX::PlayCap(SFXIndex::JellyMake);
    Run([](Slot* me) -> engine::Routine {
        co_await engine::Seconds{delayPaintJellyTime};
        if (me->JellyLayer) me->JellyLayer->SetActive(true);
    }(this));
}

void Slot::PaintJellyFirst() {
    if (Goal() != GoalTarget::Jelly || isRailRoad || IsPaintedJelly) return;
    IsPaintedJelly = true;
    Run(ThrowFirstJelly());
}

// It flies in from where the goal is shown.
engine::Routine Slot::ThrowFirstJelly() {
    co_await engine::Seconds{1};
    game::SoundSFX::Play(SFXIndex::JellyMake);
    Vec3 target = object->Position();
    const auto hud = Match3GameUI::main();
    Vec3 start = hud ? hud->GetCollectObjectGameCameraPosition(CollectBlockType::Jelly) : target;
    Vec3 control((start.x + target.x) / 2, std::max(start.y, target.y) + 300, 0);
    const auto pool = engine::ObjectPool::Named("GameEffect");
    auto drop = SpawnStringEffect::GetSpawnEffectObject(SpawnStringEffectType::JamShootPurple);
    if (drop) drop->SetParent(object);
    co_await game::During(1, [&](float t) {
        if (!drop) return;
        drop->SetPosition(Utils::Bezier(t, start, control, target));
        drop->SetLocalScale(Utils::Bezier(t, Vec3(1), Vec3(3), Vec3(1)));
    });
    if (drop && pool) pool->GiveBack(drop);
    ShowEffectOn(*object, SpawnStringEffectType::JamSpreadPurple, Vec3(0), 1.9f);
    game::SoundSFX::PlayCap(SFXIndex::JamDrop);
    if (JellyLayer) JellyLayer->SetActive(true);
    isFirstJellyComplete() = true;
}

int& Slot::jellyModeTileTestLogicIndex() {
    struct Index {
        int value = 0;
    };
    return engine::App::Get().Own<Index>().value;
}

void Slot::GenerateEmptyLayer() {
    static constexpr const char* layers[] = {"JellyLayer", "Obstacle_D_Blank", "Obstacle_pastrybag_tray"};
    const int index = jellyModeTileTestLogicIndex();
    if (index < 1 || index > 3) return;
    EmptyLayer = NewItem(layers[index - 1], *object);
    if (index == 3 && EmptyLayer) EmptyLayer->SetLocalScale(Vec3(1.1f));
    DisableEmptyLayer();
}

void Slot::EnableEmptyLayer() {
    if (EmptyLayer) EmptyLayer->SetActive(true);
}
void Slot::DisableEmptyLayer() {
    if (EmptyLayer) EmptyLayer->SetActive(false);
}

// ---- milk

void Slot::ShowMilk(bool shown) {
    if (MilkLayer) MilkLayer->SetActive(shown);
}

void Slot::FillMilkTile() { ShowMilk(true); }

void Slot::FillMilk() {
    if (IsFilledSweet) return;
    const auto board = BoardManager::main();
    const auto seen = [this](Side side) { return engine::Contains(fillingSide, side); };
    constexpr auto angle = [](Side side) {
        return side == Side::Top || side == Side::TopLeft          ? 180.0f
               : side == Side::Right || side == Side::TopRight     ? 90.0f
               : side == Side::Bottom || side == Side::BottomRight ? 0.0f
                                                                   : -90.0f;
    };
    std::vector<float> straight, diagonal;
    const MapBoardData& record = *board->boardData;
    if (x == record.gateEnterX && y == record.gateEnterY)
        if (Side gate = board->GetGateDirection(x, y); !seen(gate)) {
            fillingSide.push_back(gate);
            straight.push_back(angle(gate));
        }
    for (Side side : Utils::allSides) {
        const auto near = (*this)[side];
        if (!near || seen(side) || !near->IsFilledSweet) continue;
        if (Utils::IsDiagonalSide(side)) {
            const auto flows = [&](Side beside) { return (*this)[beside] && (*this)[beside]->isFillSweet; };
            if (!straight.empty() ||
                !(flows(Utils::SideVertical(side)) || flows(Utils::SideHorizontal(side))))
                continue;
            diagonal.push_back(angle(side));
        } else {
            straight.push_back(angle(side));
        }
        fillingSide.push_back(side);
    }

    // It is asked again in every frame: the flow begins once, and each new side only adds its picture.
    constexpr float fillingMilkEffectTime = 1.017f;
    ShowMilk(false);
    const auto kind = diagonal.empty() ? SpawnStringEffectType::FillingSweetMilk
                                       : SpawnStringEffectType::FillingSweetMilkDiagonal;
    for (float turned : diagonal.empty() ? straight : diagonal) {
        if (auto flow = ShowEffectOn(*object, kind, Vec3(0), fillingMilkEffectTime))
            flow->SetLocalEuler({0, 0, turned});
        Run([](Busy) -> engine::Routine {
            co_await engine::Seconds{fillingMilkEffectTime};
        }(Busy(&BusyCounters::fillingMilkEffectCount)));
    }
    if (!std::exchange(isFlowing, true)) Run(FlowIn());
}

engine::Routine Slot::FlowIn() {
    fillMilkFrameCount = 0;
    co_await engine::EndOfFrame{};
    isFillSweet = true;
    co_await engine::Seconds{0.12};
    fillMilkFrameCount++;
    co_await engine::Seconds{0.12};
    ShowMilk(true);
    IsFilledSweet = true;
    const auto board = BoardManager::main();
    if (board->boardData->IsExitPosition(x, y)) board->StartEffectCreamTrailGateFillMilk(false);
}

// ---- looks

void Slot::SetSlotBackground(int index) {
    if (auto ground = object->Get<engine::SpriteRenderer>())
        ground->sprite = engine::GetSprite(index ? "classic/cell_dark" : "classic/cell_light");
}

void Slot::SetPositionByGrid() { object->SetPosition(BoardManager::main()->GetSlotPosition(x, y)); }

} // namespace classic
