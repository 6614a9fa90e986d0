#include "home/speech/dialogue_view.h"

namespace Decor {

void DialogueView::ShowDialogue(const game::Dialogue& line, bool) {
    object->SetActive(true);
    dialogText->SetText(line.GetContent());
}

void DialogueView::Finish() { object->SetActive(false); }

engine::Ref<DialogueView> BuildDialogueView(const engine::ui::Builder& screen) {
    using namespace engine;
    auto all = screen.Panel({.name = "dialogue", .anchor = ui::Fill, .color = Clear});
    auto view = all.Add<DialogueView>();
    auto box = all.Button(
        {.name = "line", .picture = "ui/panel", .at = {0, 160}, .size = {1300, 240}, .anchor = ui::Bottom});
    box.OnClick([view] { view->OnDialogueCloseAction(); });
    view->dialogText = box.Text(
        {.anchor = ui::Fill, .margin = {60, 30, 60, 40}, .fontSize = 46, .color = {0.3f, 0.2f, 0.4f, 1}});
    all.Object().SetActive(false);
    return view;
}

} // namespace Decor
