/*
 * Shows tasks with their prices as notes on a pinboard and reports which one was pressed. Show
 * keeps the arguments and pushes the dialog; Init turns them into a row of notes. A press goes
 * from the note's button through the note's callback to the dialog, which passes the task's index
 * to onComplete. Closing goes to onCancel. Neither way pops the dialog here, so that is up to the
 * callbacks.
 */
#include "screens/dialogs/completion_dialog.h"

#include <algorithm>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "engine/log.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/row.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

void CompletionDialog::Show(const InitArguments& arguments) {
    // Stored before the push, so that Init finds the new tasks and not those of an earlier
    // showing.
    initArguments = arguments;
    PushDialog(*this, arguments.showModal);
}

void CompletionDialog::Init() {
    // Taken from the template, so the width is known before a note is placed.
    const float width = tasksPool.TemplateSize().x;
    engine::LogInfo("Size {}", width);
    const int count = int(initArguments.tasks.size());
    FillRow(tasksPool, count, padding, [&](CompletionDialogTask& task, int i) {
        // The position i is bound into the callback, so a note need not know its own index. It is
        // the index in initArguments.tasks, and onComplete gets it unchanged.
        task.Init(initArguments.tasks[i], {this, &CompletionDialog::ButtonCallback_OnTask, i});
    });
    // More than the board is wide get smaller.
    const float total = (width + padding) * float(count) - padding;
    // The last note has no gap after it, hence the padding taken off in the total. With notes 360
    // wide, a padding of 20 and a maxWidth of 1000, three notes take 1120 and shrink to about
    // 0.89, while two take 740 and keep their size. The whole parent is scaled, so the gaps shrink
    // along with the notes.
    tasksPool.parent->SetLocalScale(engine::Vec3(std::min(1.0f, maxWidth / total)));
}

void CompletionDialog::ButtonCallback_OnTask(int task) { engine::Call(initArguments.onComplete, task); }

void CompletionDialog::ButtonCallback_OnClose() {
    ZVSoundSystem::Play(backSound);
    engine::Call(initArguments.onCancel);
}

// Going back counts as pressing the close button, with the same sound and the same onCancel.
void CompletionDialog::OnGoBack(game::NavigationManager&) { ButtonCallback_OnClose(); }

// Fills a note for one task. It overwrites the texts, picture and callback together, so a note
// that is used again keeps nothing of its former task.
void CompletionDialogTask::Init(const CompletionDialog::InitArguments::Task& task,
                                engine::Callback<> onPressed) {
    ZVUtil::ChangeText(headerLabel, task.name);
    ZVUtil::ChangeText(priceLabel, task.price);
    ZVUtil::SetSprite(picture, engine::GetSprite(task.picture));
    onComplete = std::move(onPressed);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

// A note on the pinboard.
engine::Ref<CompletionDialogTask> TaskRecipe(ui::Builder& build) {
    const auto note = build.Empty({.name = "task", .size = {360, 460}});
    auto task = note.Add<CompletionDialogTask>();
    Popup::AddShopCard(note, {0, 0}, {360, 460});
    task->picture = note.Image({.name = "picture", .at = {0, 92}, .size = {330, 220}});
    task->headerLabel = note.Text({.name = "name",
                                   .text = "...",
                                   .at = {0, -56},
                                   .size = {304, 76},
                                   .fontSize = 52,
                                   .color = Popup::TextColor});
    const auto button = Popup::AddButton(note, Popup::ButtonKind::Pay,
                                         {.name = "choose",
                                          .text = "1",
                                          .at = {0, -156},
                                          .size = {280, 112},
                                          .icon = "icons/star",
                                          .iconSize = {82, 82},
                                          .fontSize = 62});
    button.OnClick(task, &CompletionDialogTask::ButtonCallback_OnClick);
    // The price is the caption of the button itself, so Init replaces the "1" it was built with.
    task->priceLabel = button->label;
    note.Image({.picture = "ui/things/pin", .at = {0, 216}});
    return task;
}
// Shared by the dialogs that Recipe builds, and private to this file because notes are made
// through their dialog's pool.
const engine::Template<CompletionDialogTask> TaskTemplate{"CompletionDialogTask", TaskRecipe};

engine::Ref<CompletionDialog> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "tasks");
    auto dialog = place.Add<CompletionDialog>();
    Popup::AddLight(place, {.mood = Popup::Mood::Calm, .hasRays = false});
    const auto board =
        place.Panel({.name = "board", .picture = "ui/things/pinboard", .at = {0, -30}, .size = {1240, 640}});
    // The notes hang under an empty object of their own, so that Init can scale the row without
    // shrinking the board, its ribbon or the close button.
    dialog->tasksPool.parent = board.Empty({.name = "tasks", .at = {0, -18}});
    dialog->tasksPool.prefab = TaskTemplate;
    Popup::AddRibbon(board, {.key = "tasks", .hue = Hue::Green});
    Popup::AddChick(board, {.at = {-500, 316}, .size = 176, .face = Popup::Chick::Face::Happy});
    Popup::AddCloseButton(board).OnClick(dialog, &CompletionDialog::ButtonCallback_OnClose);
    return dialog;
}

} // namespace

const engine::Template<CompletionDialog> CompletionDialogTemplate{"CompletionDialog", Recipe};

} // namespace ZVMatch3
