#include "home/hud/direct_ui_view.h"

#include "core/player/player_data.h"
#include "match3/board/levels/match3_stages_db.h"

namespace Decor {

void DirectUIView::Created() {
    currencyPosition = {currencyPanel.rect, currencyPanel.hides};
    for (const Part& part : parts) positions.emplace_back(part.rect, part.hides);
}

void DirectUIView::Started() {
    playLevel->SetNumber(game::PlayerData::Current().match3Data.level);
    constexpr const char* faces[] = {"home/play_normal", "home/play_hard", "home/play_nightmare"};
    const ZVMatch3::Stage* stage = ZVMatch3::CurrentStage();
    if (const auto difficulty = size_t(stage ? stage->difficulty_ : ZVMatch3::Difficulty::Normal);
        difficulty < std::size(faces))
        playFace->sprite = engine::GetSprite(faces[difficulty]);
}

void DirectUIView::Show() {
    currencyPosition.Show(animateDuration, true);
    for (auto& position : positions) position.Show(animateDuration, true);
    if (removeAds && game::PlayerData::Current().noAds) removeAds->SetActive(false);
}

void DirectUIView::Hide(bool withCurrencyPanel) {
    if (withCurrencyPanel)
        currencyPosition.Hide(animateDuration, true);
    else
        currencyPosition.Show(animateDuration, true);
    for (auto& position : positions) position.Hide(animateDuration, true);
}

} // namespace Decor
