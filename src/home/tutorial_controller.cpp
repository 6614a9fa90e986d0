/*
 * Leads the player through lessons made of steps, each of which highlights one target and waits
 * for a press or a touch. Schedule turns a static array of steps into one TutorialManager task per
 * step. `ahead` holds the steps not yet done; when a pop-up opens, OnPopupShow moves them to
 * `interrupted`, and GoOn schedules them again from there. This needs Started to have run, which
 * subscribes to the pop-up event.
 */
#include "home/tutorial_controller.h"

#include "core/inventory/player_inventory.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "flow/level/pre_game_booster.h"

namespace Decor {

using engine::Ref;
using engine::SceneObject;
using engine::Vec2;
using game::TutorialManager;
namespace ui = engine::ui;

// Without a `button`, Target calls `thing` unchecked, so each step must set one of them. They are
// plain function pointers whose lambdas can't capture, so whatever a step needs has to be
// reachable through the controller.
struct TutorialController::Step {
    const char* text; // its words in parentheses are coloured
    Vec2 padding;     // around the target, in units of the room
    // What it points at, a button or another thing; none as long as it isn't there.
    Ref<ui::Button> (*button)(TutorialController&) = nullptr;
    SceneObject* (*thing)(TutorialController&) = nullptr;
    // What a tap into the hole does, before it presses the button. With neither a touch anywhere goes on.
    void (*act)(TutorialController&) = nullptr;
    float delay = 0.5f;

    SceneObject* Target(TutorialController& me) const {
        if (!button) return thing(me);
        const auto there = button(me);
        return there ? there->object : nullptr;
    }

    // An inactive target counts as missing, so a step waits for a hidden button just as for one
    // not yet made.
    bool IsThere(TutorialController& me) const {
        const SceneObject* target = Target(me);
        return target && target->IsActive();
    }

    bool NeedsTap() const { return button || act; }

    void Tap(TutorialController& me) const {
        if (act) act(me);
        if (button) button(me)->Press();
    }
};

namespace {

// Which start boosters were explained, by kind.
std::vector<bool>& Taught() { return game::PlayerData::Current().match3Data.showTutorialStartBooster; }

} // namespace

// ---- the lessons

void TutorialController::ScheduleFirstTime_EnterLivingRoom(Ref<IconTouchHandler> targetIcon) {
    lessonIcon = std::move(targetIcon);
    // Static because the tasks keep references to the steps, and `ahead` and `interrupted` are
    // spans over them; a local array would be gone when they run.
    static const Step steps[] = {
        {.text = "room1_start_tut_1",
         .padding = {2.5f, 2.5f},
         .thing = [](auto& me) { return me.lessonIcon ? me.lessonIcon->object : nullptr; },
         .act = [](auto& me) { me.lessonIcon->OnPointerClickAction(); }},
        {.text = "room1_start_tut_2",
         .padding = {2, 2},
         .thing = [](auto& me) { return me.selectItemInfo->object; },
         .act = [](auto& me) { me.selectItemInfo->Confirm(); }},
        {.text = "room1_start_tut_3",
         .padding = {1.5f, 1.5f},
         .button = [](auto& me) -> Ref<ui::Button> { return me.variantButton; }},
        {.text = "room1_start_tut_4",
         .padding = {1.5f, 1.5f},
         .button = [](auto& me) -> Ref<ui::Button> { return me.applyButton; },
         .delay = 0},
    };
    Schedule(steps);
}

void TutorialController::ScheduleFirstTime_PlayLevel() {
    static const Step steps[] = {
        {.text = "room1_start_tut_5",
         .padding = {2.5f, 0.5f},
         .thing = [](auto& me) { return me.coinIconImage->object; },
         .delay = 0.35f},
        {.text = "room1_start_tut_6",
         .padding = {0.5f, 0.5f},
         .button = [](auto& me) { return me.playButton; },
         .delay = 0.2f},
    };
    Schedule(steps);
}

void TutorialController::ScheduleFirstTime_CompleteLivingRoom() {
    static const Step steps[] = {
        {.text = "room1_end_tut_1",
         .padding = {1, 1},
         .button = [](auto& me) { return me.enterRoomPageButton; }},
        {.text = "room1_end_tut_2",
         .padding = {1, 1},
         .button =
             [](auto& me) {
                 // Index 1 is the second room; as long as this gives null, the step waits.
                 const auto secondRoom = me.roomScrollPageView->GetRoomPageElement(1);
                 return secondRoom ? secondRoom->button : nullptr;
             }},
        {.text = "room1_end_tut_3",
         .padding = {1, 1},
         .button = [](auto& me) -> Ref<ui::Button> { return me.roomScrollPageView->enterButton; }},
    };
    Schedule(steps);
}

// Starts one lesson at most: the first in the table whose booster is untaught and owned. With both
// owned and untaught, the disco ball comes now and the bomb at a later pop-up. The mark is set by
// the step's `act`, so a lesson broken off before the tap can come again.
void TutorialController::ScheduleHeadStartBooster(Ref<Popup::PopupBase> popupStart) {
    const auto stepWith = [](const char* text) {
        return Step{.text = text,
                    .padding = {0.2f, 0.2f},
                    .button = [](auto& me) { return me.BoosterButton(); },
                    .act = [](auto& me) { Taught()[size_t(me.taughtBooster)] = true; },
                    .delay = 1};
    };
    using Kind = ZVMatch3::BoosterType;
    static const std::pair<Kind, Step> lessons[] = {{Kind::DiscoBooster, stepWith("headstar_15_1")},
                                                    {Kind::BombBooster, stepWith("headstar_17_1")}};
    // Has to be set before Schedule, which otherwise puts the lesson off because a pop-up is
    // showing.
    preGame = std::move(popupStart);
    for (const auto& [kind, step] : lessons) {
        if (Taught()[size_t(kind)] || game::PlayerInventory::Instance().OwnedCount(kind) < 1) continue;
        taughtBooster = kind;
        return Schedule({&step, 1});
    }
}

// Searches the pop-up anew at each call, so an item that appears late is still found. Unlimited
// ones are passed over, and an empty result reads as a target that isn't there yet.
Ref<ui::Button> TutorialController::BoosterButton() const {
    if (!preGame) return {};
    for (const auto& item : preGame->object->AllInChildren<ZVMatch3::PreGameDialogBoosterPrefab>())
        if (item->GetBooster().boosterType == taughtBooster && !item->IsUnlimited()) return item->look.button;
    return {};
}

// ---- how they run

// A press into the hole, or a touch anywhere.
game::TutorialTask& TutorialController::AddTask(const Step& step) {
    const auto lessons = TutorialManager::Instance();
    if (!step.NeedsTap()) {
        auto& touch = lessons->Add<game::TouchTask>(this);
        touch.touchedPanel = lessons->tutorialView->blockingPanel;
        return touch;
    }
    auto& press = lessons->Add<game::PressButtonTask>(this);
    press.triggerButton = lessons->tutorialView->triggerButton;
    return press;
}

void TutorialController::Schedule(std::span<const Step> steps) {
    // Never over a pop-up that it doesn't speak of: it comes once that has closed.
    if (!preGame && Popup::PopupSystem::Instance()->IsShowingPopup()) {
        interrupted = steps;
        return;
    }
    const auto view = TutorialManager::Instance()->tutorialView;
    ahead = steps;
    for (size_t i = 0; i < steps.size(); i++) {
        const Step& step = steps[i];
        const auto rest = steps.subspan(i + 1);
        game::TutorialTask& task = AddTask(step);
        task.startTime = step.delay;
        task.patience = 5;
        task.Predicate = [me = Ref(this), &step] { return step.IsThere(*me); };
        if (i == 0) // the others find it there, and perhaps still dark
            task.OnPredicateTrue = {view, &Match3::TutorialView::SetInvisibleActive};
        task.OnStart = {this, [&step](TutorialController& me) { me.PointAt(step); }};
        task.OnTrigger = {this, [&step, rest](TutorialController& me) {
                              // Moved on before the tap, because the press may itself open a
                              // pop-up: OnPopupShow then puts off only the steps after this one,
                              // and none after the last.
                              me.ahead = rest;
                              if (!step.NeedsTap()) return; // all stays for the next step
                              TutorialManager::Instance()->tutorialView->Hide(!rest.empty());
                              step.Tap(me);
                          }};
    }
}

void TutorialController::PointAt(const Step& step) {
    const auto lessons = TutorialManager::Instance();
    const auto view = lessons->tutorialView;
    // The target may have gone since the predicate held; the lesson then ends here.
    if (!view->HighlightTarget(step.Target(*this), step.padding)) return lessons->SkipTutorial();
    if (step.NeedsTap())
        view->SetHandOnTrigger();
    else
        view->triggerButton->object->SetActive(false); // the hole is as good as any other place
    view->SetTextColor(step.text, "ff8400");
    view->Show();
}

void TutorialController::Started() {
    if (auto popups = Popup::PopupSystem::Instance())
        popups->showPopupEvent += {this, &TutorialController::OnPopupShow};
}

void TutorialController::OnPopupShow(Ref<Popup::PopupBase> popup) {
    // With no lesson running, as when one pop-up follows another, the steps stored earlier stay as
    // they are.
    if (!ahead.empty()) {
        interrupted = std::exchange(ahead, {});
        TutorialManager::Instance()->SkipTutorial();
    }
    if (popup && popup->type == game::PopupType::PopupGameStart) ScheduleHeadStartBooster(popup);
}

// `interrupted` is emptied in any case, so after false the rest of the lesson is given up, not
// kept for a later try. True also covers having nothing to resume, or Schedule putting the steps
// off again because another pop-up is showing.
bool TutorialController::GoOn() {
    const auto steps = std::exchange(interrupted, {});
    if (steps.empty()) return true;
    if (!steps.front().IsThere(*this)) return false;
    Schedule(steps);
    return true;
}

} // namespace Decor
