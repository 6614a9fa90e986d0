/*
 * Runs the lessons of the classic levels, each as a chain of tasks in the TutorialManager.
 * StartWithGID picks either fixed steps, which show a swap or point at something, or a booster
 * lesson of two presses. A task's OnStart draws masks, text and hand, and its OnTrigger clears
 * them and carries out the move itself. While a lesson is on, isTutorial is set in GameMain; it is
 * cleared a frame after a step ends and set again as the next step shows. When the screen changes
 * size, the active task's OnStart is run once more to place everything anew.
 */
#include "classic/hud/tutorial_controller.h"

#include "classic/board/board_manager.h"
#include "classic/boosters/booster.h"
#include "classic/hud/level_hud.h"
#include "classic/input/animation_assistant.h"
#include "classic/input/control_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/play/game_main.h"
#include "core/basics/execute_utility.h"
#include "core/player/player_data.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/lists.h"
#include "flow/lessons/tutorial_manager.h"

namespace classic {

using engine::Ref;
using engine::Vec2;
using game::TutorialManager;
using Match3::BoosterType;

namespace {

// How a hole over two cells lies.
constexpr float Upright = 90, Across = 0;
// From a cell to the neighbour that its hole reaches into. ToRight at {3, 4} covers {4, 4} as
// well.
constexpr Vec2 ToRight{1, 0}, ToLeft{-1, 0}, Up{0, 1}, Down{0, -1}, Here{0, 0};

// One booster's lesson, found by the gid of the level that teaches it.
struct BoosterLesson {
    int gid;
    BoosterType type;
    const char *first, *second; // what is said of its button, and of the cell
};
constexpr BoosterLesson BoosterLessons[] = {
    {11, BoosterType::Hammer, "match3_tut_11_1", "match3_tut_11_2"},
    {13, BoosterType::HBomb, "match3_tut_13_1", "match3_tut_13_2"},
    {20, BoosterType::CandyPack, "match3_tut_20_1", "match3_tut_20_2"}};

} // namespace

// The table is built on the first call and kept, so the pointer stays valid. A level without steps
// gives null. In level 1 the chip at {4, 5} goes down to {4, 4}, between {3, 4} and {5, 4}; as
// that step isn't the last, a second one follows that points at the goal.
const std::vector<TutorialController::Step>* TutorialController::StepsOf(int gid) {
    static const std::map<int, std::vector<Step>> lessons{
        {1,
         {{.text = "match3_tut_1_1",
           .holes = {{{4, 5}, Down, Upright}, {{3, 4}, ToRight, Across}, {{4, 4}}, {{5, 4}, ToLeft, Across}},
           .from = {4, 5},
           .to = Side::Bottom,
           .isLast = false},
          {.text = "match3_tut_1_2", .pointsAtGoal = true}}},
        {2,
         {{.text = "match3_tut_2_1",
           .holes = {{{3, 4}, ToRight, Across},
                     {{4, 4}},
                     {{5, 4}},
                     {{6, 4}, ToLeft, Across},
                     {{4, 5}, Down, Upright}},
           .from = {4, 5},
           .to = Side::Bottom}}},
        {3,
         {{.text = "match3_tut_3_1",
           .holes = {{{4, 6}, Down, Upright},
                     {{4, 5}, Here, Upright},
                     {{4, 4}, Here, Upright},
                     {{4, 3}, Up, Upright},
                     {{3, 5}, ToRight, Across},
                     {{5, 5}, ToLeft, Across}},
           .from = {4, 6},
           .to = Side::Bottom}}},
        {4,
         {{.text = "match3_tut_4_1",
           .holes = {{.cell = {4, 4}, .isSingle = true},
                     {.cell = {2, 4}, .isSingle = true},
                     {.cell = {2, 6}, .isSingle = true},
                     {.cell = {6, 4}, .isSingle = true},
                     {.cell = {6, 6}, .isSingle = true}},
           .isLast = false},
          {.text = "match3_tut_4_2",
           .holes = {{{5, 5}, ToLeft, Across},
                     {{4, 5}, Down, Upright},
                     {{4, 4}, Here, Upright},
                     {{4, 3}, Up, Upright}},
           .from = {5, 5},
           .to = Side::Left}}},
        {6,
         {{.text = "match3_tut_6_1",
           .holes = {{{2, 7}, ToRight, Across},
                     {{3, 7}},
                     {{4, 7}},
                     {{5, 7}, ToRight, Across},
                     {{6, 7}, ToLeft, Across},
                     {{4, 8}, Down, Upright}},
           .from = {4, 8},
           .to = Side::Bottom,
           .isLast = false},
          {.text = "match3_tut_6_2",
           .holes = {{{4, 7}, Down, Upright}, {{4, 6}, Up, Upright}},
           .from = {4, 7},
           .to = Side::Bottom}}},
        {8,
         {{.text = "match3_tut_8_1",
           .holes = {{{4, 6}, Down, Upright},
                     {{3, 5}, ToRight, Across},
                     {{4, 5}},
                     {{5, 5}, ToLeft, Across},
                     {{3, 4}, ToRight, Across},
                     {{4, 4}},
                     {{5, 4}, ToLeft, Across}},
           .from = {4, 6},
           .to = Side::Bottom}}},
        {22,
         {{.text = "match3_tut_22_1",
           .holes = {{{5, 2}, Down, Upright}, {{3, 1}, ToRight, Across}, {{4, 1}}, {{5, 1}, ToLeft, Across}},
           .from = {5, 2},
           .to = Side::Bottom,
           .delay = 3.5f}}},
        {29,
         {{.text = "match3_tut_29_1",
           .holes = {{.cell = {4, 3}, .isSingle = true},
                     {.cell = {1, 8}, .isSingle = true},
                     {.cell = {7, 8}, .isSingle = true}},
           .isLast = false},
          {.text = "match3_tut_29_2",
           .holes = {{{5, 0}, ToLeft, Across},
                     {{4, 0}, Up, Upright},
                     {{4, 1}, Here, Upright},
                     {{4, 2}, Down, Upright}},
           .from = {5, 0},
           .to = Side::Left}}},
    };
    const auto found = lessons.find(gid);
    return found == lessons.end() ? nullptr : &found->second;
}

void TutorialController::StartWithGID(int gid) {
    const auto lessons = TutorialManager::Instance();
    view = lessons->tutorialView;
    // The view is shared with other lessons, so old handlers are dropped first. Otherwise one
    // click could skip several times.
    view->skipButton->onClick = {};
    view->skipButton->onClick += {this, &TutorialController::SkipTutorial};
    view->showSkipButton = true;
    // The distance between cells as it is on this board, with its scale, so that the holes fit the
    // cells.
    view->slotSize = BoardManager::slotoffset * BoardManager::main()->slotGroup->WorldScale().x;
    lessons->ClearTask();
    // Set before any task begins, so the wait before the first step already counts as the lesson.
    // If there turns out to be nothing to teach, the last branch takes it back.
    OnStart();
    if (const auto* steps = StepsOf(gid)) {
        view->SetInvisibleActive();
        for (const Step& step : *steps) Add(step);
    } else if (const auto* lesson = engine::FindIn(BoosterLessons, gid, &BoosterLesson::gid)) {
        TeachBooster(lesson->type, lesson->first, lesson->second);
    } else {
        OnComplete();
    }
}

// While it is on, each press on the board is a tap.
void TutorialController::OnStart() { GameMain::main()->isTutorial = true; }

void TutorialController::OnComplete() {
    // The flag outlives this frame, so the touch that ended the step is still treated as part of
    // the lesson.
    game::DelayDo(this, engine::NextFrame{}, [] { GameMain::main()->isTutorial = false; });
}

void TutorialController::SkipTutorial() {
    // The tasks go first, so none of them is left to draw masks again after these are cleared.
    TutorialManager::Instance()->SkipTutorial();
    view->ClearMasks();
    if (auto hud = Match3GameUI::main()) hud->CancelBooster(); // or the next touch would spend it
    OnComplete();
}

Vec2 TutorialController::GetSlotScreenPosition(int x, int y) const {
    return Vec2(engine::Camera::Main()->WorldToScreen(BoardManager::main()->GetSlotPosition(x, y)));
}

// Lessons elsewhere can't be skipped.
void TutorialController::Destroyed() {
    // The view is empty if no lesson was ever started here.
    if (view) view->showSkipButton = false;
}

// What is pointed at lies elsewhere once the window has another shape, and the scene has followed it.
void TutorialController::Update() {
    const engine::Screen& screen = engine::Screen::Get();
    const Vec2 now(screen.width, screen.height);
    if (screenSize == now) return;
    screenSize = now;
    Run(ShowAgain());
}

engine::Routine TutorialController::ShowAgain() {
    // Cameras and layout get a frame to settle, as positions taken now could belong to the old
    // shape.
    co_await engine::NextFrame{};
    const auto* task = TutorialManager::Instance()->CurrentTask();
    // Only a task that is already showing, and that this controller added, is drawn again. One
    // still waiting will work out its positions when it starts.
    if (task && task->active && task->owner.Get() == this) task->OnStart();
}

// ---- swaps

void TutorialController::Add(const Step& step) {
    const auto lessons = TutorialManager::Instance();
    const auto fill = [&](game::TouchTask& task) {
        task.touchedPanel = view->blockingPanel;
        task.startTime = step.delay;
        // However long the delay, a step waits until the board is at rest and the turn is over.
        // Before that the cells might not hold the chips it talks about.
        task.Predicate = [] { return GameMain::main()->CanIWait() && GameMain::main()->isTurnResultEnd; };
        task.OnStart = {this, &TutorialController::ShowStep, step};
        task.OnTrigger = {this, &TutorialController::FinishStep, step};
    };
    // A step without a direction is passed by any touch on the blocking panel.
    if (step.to == Side::Null) return fill(lessons->Add<game::TouchTask>(this));
    auto& swipe = lessons->Add<game::MoveTask>(this);
    fill(swipe);
    // All that isn't Bottom counts as Left, here and for the hand in ShowStep. The table uses just
    // these two.
    swipe.side = step.to == Side::Bottom ? game::MoveTask::Side::Bottom : game::MoveTask::Side::Left;
    swipe.mininumDragMagnitude = ControlAssistant::swapMinimumMagnitude;
    // The task owns this call, so the reference to the task holds.
    swipe.OnStart = {this, [&swipe, step](TutorialController& me) {
                         swipe.startLocation = me.GetSlotScreenPosition(step.from.x, step.from.y);
                         // 40 pixels on a screen 1080 high, 80 on one of 2160. It relies on
                         // screenSize, which Update keeps.
                         swipe.maxBeginTouchDistance = 40 * me.screenSize.y / 1080;
                         me.ShowStep(step);
                     }};
}

void TutorialController::ShowStep(const Step& step) {
    // The end of the step before has cleared the flag, so each step sets it anew.
    OnStart();
    // This can run twice for one step, after a change of screen, and the old holes would stay
    // beside the new ones.
    view->ClearMasks();
    for (const Hole& hole : step.holes) {
        const Vec2 at = GetSlotScreenPosition(hole.cell.x, hole.cell.y);
        if (hole.isSingle)
            view->PlaceSlotMask(at);
        else
            view->PlaceSlotCombinedMask(at, hole.offset, hole.angle);
    }
    if (step.pointsAtGoal) PointAtGoal();
    view->Show();
    view->SetText(step.text);
    if (step.to != Side::Null)
        view->SetHand(GetSlotScreenPosition(step.from.x, step.from.y),
                      step.to == Side::Bottom ? "TutorialHandMoveBottom" : "TutorialHandMoveLeft");
}

void TutorialController::PointAtGoal() {
    // Goal views are known to LevelHud and not to the interface, so with any other HUD nothing is
    // pointed at.
    auto* hud = dynamic_cast<LevelHud*>(Match3GameUI::main().Get());
    if (!hud) return;
    // The level's first goal is the one shown. If it has no view, the text appears without a
    // highlight.
    const CollectBlockType first = BoardManager::main()->level->collectBlocks[0].GetCollectBlockType();
    if (auto goal = hud->GetCollectObject(first)) view->HighlightTarget(goal->object, {0, 0});
    view->triggerButton->object->SetActive(false); // any touch goes on, here too
}

void TutorialController::FinishStep(const Step& step) {
    // The argument tells the view whether another step follows.
    view->Hide(!step.isLast);
    view->ClearMasks();
    OnComplete();
    if (step.to == Side::Null) return;
    const auto board = BoardManager::main();
    // The swap is made from the cells of the step, not from where the finger went, so it is the
    // one that was taught. If either cell is missing, the step ends without a swap.
    const auto from = board->GetSlot(step.from.x, step.from.y),
               to = board->GetNearSlot(step.from.x, step.from.y, step.to);
    if (from && to) AnimationAssistant::main()->SwapTwoItem(from->GetChip(), to->GetChip(), step.to);
}

// ---- boosters

namespace {

// Used both for the hole and for the booster's target. They must agree, or the hand would point at
// one cell and the booster strike another.
constexpr BoardPosition BoosterCell{4, 5}; // where a new one is tried

// The hole is the button, with the hand over it.
void ShowButton(Match3::TutorialView& view, Ref<engine::ui::Image> hole, Vec2 at, const char* text) {
    view.Show();
    view.SetTriggerInvisible(hole);
    view.SetText(text);
    view.SetHand(at, "TutorialHandTouch");
}

} // namespace

void TutorialController::TeachBooster(BoosterType type, const char* first, const char* second) {
    const auto& player = game::PlayerData::Current().match3Data;
    const auto hud = Match3GameUI::main();
    const Ref<Booster> booster = hud ? hud->GetBooster(type) : Ref<Booster>();
    // The lesson needs the booster on the HUD, unlocked and in stock, and is given once. In all
    // other cases it ends at once, which also clears the flag set by StartWithGID.
    if (!booster || booster->locked || player.GetIngameBoosterCount(type) < 1 ||
        player.showTutorialIngameBooster.at(size_t(type)))
        return OnComplete();
    view->SetInvisibleActive();
    // Both tasks wait for the same trigger button, which ShowButton lays over a new hole each
    // time.
    const auto add = [this](float delay) -> game::PressButtonTask& {
        auto& task = TutorialManager::Instance()->Add<game::PressButtonTask>(this);
        task.triggerButton = view->triggerButton;
        task.startTime = delay;
        return task;
    };
    // The first press selects the booster, the second spends it on the cell.
    auto& press = add(1.25f);
    press.OnStart = {this, &TutorialController::PointAtBooster, booster, first};
    press.OnTrigger = {this, &TutorialController::SelectBooster, booster};
    auto& touch = add(1);
    touch.OnStart = {this, &TutorialController::PointAtCell, second};
    touch.OnTrigger = {this, &TutorialController::UseBooster, booster};
}

void TutorialController::PointAtBooster(Ref<Booster> booster, const char* text) {
    OnStart();
    view->ClearMasks();
    // The button's place in the scene goes through the main camera, just like a cell's, so masks
    // and hand share one kind of coordinates.
    const Vec2 at(engine::Camera::Main()->WorldToScreen(booster->button->object->Position()));
    ShowButton(*view, view->PlaceCircleMask(at, 0.62f), at, text);
}

void TutorialController::SelectBooster(Ref<Booster> booster) {
    view->Hide(true);
    // The circle has to go before the next task starts, about a second later, or it would stay
    // open over the button.
    view->ClearMasks();
    booster->UseBooster(true);
}

void TutorialController::PointAtCell(const char* text) {
    view->ClearMasks();
    const Vec2 at = GetSlotScreenPosition(BoosterCell.x, BoosterCell.y);
    ShowButton(*view, view->PlaceSlotMask(at), at, text);
}

void TutorialController::UseBooster(Ref<Booster> booster) {
    // The target is fixed in advance, so where exactly the hole was touched makes no difference.
    booster->SetForceTarget(BoosterCell.x, BoosterCell.y);
    view->Hide();
    view->ClearMasks();
    auto& player = game::PlayerData::Current().match3Data;
    // Marked as taught only once the booster has been used. SkipTutorial doesn't set this, so a
    // skipped lesson can come again while its other conditions hold.
    player.showTutorialIngameBooster.at(size_t(booster->boosterType)) = true;
    OnComplete();
}

} // namespace classic
