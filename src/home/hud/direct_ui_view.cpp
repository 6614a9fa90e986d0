/*
 * Moves the HUD's controls over the screen's edges and back. Created turns the parts that the
 * builder has listed into snap positions, and Show and Hide then drive them all with one duration.
 * The currency panel is kept apart from the others because it may stay while they leave.
 */
#include "home/hud/direct_ui_view.h"

#include "core/popups/popup_pieces.h"
#include "match3/board/levels/match3_stages_db.h"

namespace Decor {

// The lists are read once, here: a part added later would not slide with the rest.
void DirectUIView::Created() {
    currencyPosition = {currencyPanel.rect, currencyPanel.hides};
    for (const Part& part : parts) positions.emplace_back(part.rect, part.hides);
}

void DirectUIView::Started() {
    playLevel->SetNumber(ZVMatch3::CurrentLevelNumber());
    constexpr struct {
        const char* picture;
        Popup::Hue hue;
    } faces[] = {{"home/play_normal", Popup::Hue::Green},
                 {"home/play_hard", Popup::Hue::Orange},
                 {"home/play_nightmare", Popup::Hue::Purple}};
    // Casting to an unsigned type lets one comparison catch negative values too. Outside 0 to 2
    // the button keeps the look it was built with.
    if (auto difficulty = size_t(ZVMatch3::CurrentDifficulty()); difficulty < std::size(faces)) {
        playFace->sprite = engine::GetSprite(faces[difficulty].picture);
        playLevel->style.outlineColor = Popup::OutlineOf(faces[difficulty].hue);
    }
}

void DirectUIView::Show() {
    currencyPosition.Show(animateDuration, true);
    for (auto& position : positions) position.Show(animateDuration, true);
    for (const auto& feature : features) feature->Refresh();
}

void DirectUIView::Hide(bool withCurrencyPanel) {
    if (withCurrencyPanel)
        currencyPosition.Hide(animateDuration, true);
    else
        currencyPosition.Show(animateDuration, true);
    for (auto& position : positions) position.Hide(animateDuration, true);
}

} // namespace Decor
