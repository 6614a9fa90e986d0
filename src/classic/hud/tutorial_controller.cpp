#include "classic/hud/tutorial_controller.h"

#include "classic/board/board_manager.h"
#include "classic/boosters/booster.h"
#include "classic/hud/level_hud.h"
#include "classic/input/animation_assistant.h"
#include "classic/input/control_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/play/game_main.h"
#include "core/player/player_data.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "flow/lessons/tutorial_manager.h"

namespace classic {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;
using game::TutorialManager;
using Match3::BoosterType;

namespace {

// How a hole over two cells lies.
constexpr float Upright = 90, Across = 0;
constexpr Vec2 ToRight{1, 0}, ToLeft{-1, 0}, Up{0, 1}, Down{0, -1}, Here{0, 0};

} // namespace

const std::vector<TutorialController::Step>* TutorialController::StepsOf(int gid) {
    static const std::map<int, std::vector<Step>> lessons{
        {1,
         {{"match3_tut_1_1",
           {{{4, 5}, Down, Upright}, {{3, 4}, ToRight, Across}, {{4, 4}}, {{5, 4}, ToLeft, Across}},
           {4, 5},
           Side::Bottom,
           false},
          {.text = "match3_tut_1_2", .pointsAtGoal = true}}},
        {2,
         {{"match3_tut_2_1",
           {{{3, 4}, ToRight, Across}, {{4, 4}}, {{5, 4}}, {{6, 4}, ToLeft, Across}, {{4, 5}, Down, Upright}},
           {4, 5},
           Side::Bottom}}},
        {3,
         {{"match3_tut_3_1",
           {{{4, 6}, Down, Upright},
            {{4, 5}, Here, Upright},
            {{4, 4}, Here, Upright},
            {{4, 3}, Up, Upright},
            {{3, 5}, ToRight, Across},
            {{5, 5}, ToLeft, Across}},
           {4, 6},
           Side::Bottom}}},
        {4,
         {{.text = "match3_tut_4_1",
           .holes = {{{4, 4}, Here, 0, true},
                     {{2, 4}, Here, 0, true},
                     {{2, 6}, Here, 0, true},
                     {{6, 4}, Here, 0, true},
                     {{6, 6}, Here, 0, true}},
           .isLast = false},
          {"match3_tut_4_2",
           {{{5, 5}, ToLeft, Across},
            {{4, 5}, Down, Upright},
            {{4, 4}, Here, Upright},
            {{4, 3}, Up, Upright}},
           {5, 5},
           Side::Left}}},
        {6,
         {{"match3_tut_6_1",
           {{{2, 7}, ToRight, Across},
            {{3, 7}},
            {{4, 7}},
            {{5, 7}, ToRight, Across},
            {{6, 7}, ToLeft, Across},
            {{4, 8}, Down, Upright}},
           {4, 8},
           Side::Bottom,
           false},
          {"match3_tut_6_2", {{{4, 7}, Down, Upright}, {{4, 6}, Up, Upright}}, {4, 7}, Side::Bottom}}},
        {8,
         {{"match3_tut_8_1",
           {{{4, 6}, Down, Upright},
            {{3, 5}, ToRight, Across},
            {{4, 5}},
            {{5, 5}, ToLeft, Across},
            {{3, 4}, ToRight, Across},
            {{4, 4}},
            {{5, 4}, ToLeft, Across}},
           {4, 6},
           Side::Bottom}}},
        {22,
         {{"match3_tut_22_1",
           {{{5, 2}, Down, Upright}, {{3, 1}, ToRight, Across}, {{4, 1}}, {{5, 1}, ToLeft, Across}},
           {5, 2},
           Side::Bottom,
           true,
           3.5f}}},
        {29,
         {{.text = "match3_tut_29_1",
           .holes = {{{4, 3}, Here, 0, true}, {{1, 8}, Here, 0, true}, {{7, 8}, Here, 0, true}},
           .isLast = false},
          {"match3_tut_29_2",
           {{{5, 0}, ToLeft, Across},
            {{4, 0}, Up, Upright},
            {{4, 1}, Here, Upright},
            {{4, 2}, Down, Upright}},
           {5, 0},
           Side::Left}}},
    };
    const auto found = lessons.find(gid);
    return found == lessons.end() ? nullptr : &found->second;
}

void TutorialController::StartWithGID(int gid) {
    const auto lessons = TutorialManager::Instance();
    view = lessons->tutorialView;
    view->skipButton->onClick = {};
    view->skipButton->onClick += {this, &TutorialController::SkipTutorial};
    view->showSkipButton = true;
    if (auto camera = engine::Camera::Main())
        view->slotSize = BoardManager::slotoffset * BoardManager::main()->slotGroup->WorldScale().x;
    lessons->ClearTask();
    OnStart();
    if (const auto* steps = StepsOf(gid)) {
        view->SetInvisibleActive();
        for (const Step& step : *steps) Add(step);
    } else if (gid == 11) {
        TeachBooster(BoosterType::Hammer, "match3_tut_11_1", "match3_tut_11_2");
    } else if (gid == 13) {
        TeachBooster(BoosterType::HBomb, "match3_tut_13_1", "match3_tut_13_2");
    } else if (gid == 20) {
        TeachBooster(BoosterType::CandyPack, "match3_tut_20_1", "match3_tut_20_2");
    } else {
        OnComplete();
    }
}

// While it is on, each press on the board is a tap.
void TutorialController::OnStart() { GameMain::main()->isTutorial = true; }

void TutorialController::OnComplete() {
    Run([]() -> engine::Routine {
        co_await engine::NextFrame{};
        GameMain::main()->isTutorial = false;
    }());
}

void TutorialController::SkipTutorial() {
    TutorialManager::Instance()->SkipTutorial();
    view->ClearMasks();
    if (auto hud = Match3GameUI::main()) hud->CancelBooster(); // or the next touch would spend it
    OnComplete();
}

Vec2 TutorialController::GetSlotScreenPosition(int x, int y) const {
    const Vec3 at = engine::Camera::Main()->WorldToScreen(BoardManager::main()->GetSlotPosition(x, y));
    return {at.x, at.y};
}

// Lessons elsewhere can't be skipped.
void TutorialController::Destroyed() {
    if (view) view->showSkipButton = false;
}

// What is pointed at lies elsewhere once the window has another shape, and the scene has followed it.
void TutorialController::Update() {
    const engine::Screen& screen = engine::Screen::Get();
    const Vec2 now(screen.width, screen.height);
    if (std::exchange(screenSize, now) != now) Run(ShowAgain());
}

engine::Routine TutorialController::ShowAgain() {
    co_await engine::NextFrame{};
    const auto* task = TutorialManager::Instance()->CurrentTask();
    if (task && task->active && task->owner.Get() == this) task->OnStart();
}

// ---- swaps

void TutorialController::Add(Step step) {
    const auto lessons = TutorialManager::Instance();
    const auto fill = [&](game::TouchTask& task) {
        task.touchedPanel = view->blockingPanel;
        task.startTime = step.delay;
        task.Predicate = [] { return GameMain::main()->CanIWait() && GameMain::main()->isTurnResultEnd; };
        task.OnStart = {this, &TutorialController::ShowStep, step};
        task.OnTrigger = {this, &TutorialController::FinishStep, step};
    };
    if (step.to == Side::Null) return fill(lessons->Add<game::TouchTask>(this));
    auto& swipe = lessons->Add<game::MoveTask>(this);
    fill(swipe);
    swipe.side = step.to == Side::Bottom ? game::MoveTask::Side::Bottom : game::MoveTask::Side::Left;
    swipe.mininumDragMagnitude = ControlAssistant::swapMinimumMagnitude;
    swipe.OnStart = {this, [&swipe, step](TutorialController& me) {
                         swipe.startLocation = me.GetSlotScreenPosition(step.from.x, step.from.y);
                         swipe.maxBeginTouchDistance = 40 * me.screenSize.y / 1080;
                         me.ShowStep(step);
                     }};
}

void TutorialController::ShowStep(const Step& step) {
    OnStart();
    view->ClearMasks();
    for (const Hole& hole : step.holes) {
        const Vec2 at = GetSlotScreenPosition(hole.cell.x, hole.cell.y);
        if (hole.isSingle)
            view->PlaceSlotMask(at);
        else
            view->PlaceSlotCombinedMask(at, hole.offset, hole.angle);
    }
    if (step.pointsAtGoal)
        if (auto* hud = dynamic_cast<LevelHud*>(Match3GameUI::main().Get())) {
            const CollectBlockType first =
                BoardManager::main()->level->collectBlocks[0].GetCollectBlockType();
            if (auto goal = hud->GetCollectObject(first)) view->HighlightTarget(goal->object, {0, 0});
            view->triggerButton->object->SetActive(false); // any touch goes on, here too
        }
    view->Show();
    view->SetText(step.text);
    if (step.to != Side::Null)
        view->SetHand(GetSlotScreenPosition(step.from.x, step.from.y),
                      step.to == Side::Bottom ? "TutorialHandMoveBottom" : "TutorialHandMoveLeft");
}

void TutorialController::FinishStep(const Step& step) {
    view->Hide(!step.isLast);
    view->ClearMasks();
    OnComplete();
    if (step.to == Side::Null) return;
    const auto board = BoardManager::main();
    const auto from = board->GetSlot(step.from.x, step.from.y),
               to = board->GetNearSlot(step.from.x, step.from.y, step.to);
    if (from && to) AnimationAssistant::main()->SwapTwoItem(from->GetChip(), to->GetChip(), step.to);
}

// ---- boosters

void TutorialController::TeachBooster(BoosterType type, const char* first, const char* second) {
    auto& player = game::PlayerData::Current().match3Data;
    const auto hud = Match3GameUI::main();
    const Ref<Booster> booster = hud ? hud->GetBooster(type) : Ref<Booster>();
    if (!booster || booster->locked || player.GetIngameBoosterCount(type) < 1 ||
        player.showTutorialIngameBooster.at(size_t(type)))
        return OnComplete();
    view->SetInvisibleActive();
    const auto lessons = TutorialManager::Instance();
    constexpr BoardPosition cell{4, 5};

    auto& press = lessons->Add<game::PressButtonTask>(this);
    press.triggerButton = view->triggerButton;
    press.startTime = 1.25f;
    press.OnStart = {this, [booster, first](TutorialController& me) {
                         me.OnStart();
                         me.view->ClearMasks();
                         const Vec3 at =
                             engine::Camera::Main()->WorldToScreen(booster->button->object->Position());
                         const auto hole = me.view->PlaceCircleMask({at.x, at.y}, 0.62f);
                         me.view->Show();
                         me.view->SetTriggerInvisible(hole);
                         me.view->SetText(first);
                         me.view->SetHand({at.x, at.y}, "TutorialHandTouch");
                     }};
    press.OnTrigger = {this, [booster](TutorialController& me) {
                           me.view->Hide(true);
                           me.view->ClearMasks();
                           booster->UseBooster(true);
                       }};

    auto& touch = lessons->Add<game::PressButtonTask>(this);
    touch.triggerButton = view->triggerButton;
    touch.startTime = 1;
    touch.OnStart = {this, [second](TutorialController& me) {
                         const Vec2 at = me.GetSlotScreenPosition(cell.x, cell.y);
                         const auto hole = me.view->PlaceSlotMask(at);
                         me.view->Show();
                         me.view->SetTriggerInvisible(hole);
                         me.view->SetText(second);
                         me.view->SetHand(at, "TutorialHandTouch");
                     }};
    touch.OnTrigger = {this, [booster, type](TutorialController& me) {
                           booster->SetForceTarget(cell.x, cell.y);
                           me.view->Hide(false);
                           me.view->ClearMasks();
                           game::PlayerData::Current().match3Data.showTutorialIngameBooster.at(size_t(type)) =
                               true;
                           me.OnComplete();
                       }};
}

} // namespace classic
