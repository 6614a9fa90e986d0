#pragma once

#include "classic/levels/text_parts.h"
#include "classic/tables/server_data_table.h"
#include "core/sound/sound_sfx.h"

namespace classic {

// Shows a text of the classic board's table on its object's label, which keeps its own if there is none.
struct LocalizingText : engine::Component {
    std::string StringKey;

    void Started() override { Refresh(); }

    void Refresh() {
        auto label = object->Get<engine::ui::Text>();
        if (!label) return;
        if (std::string text = ServerDataTable::Instance()->GetLangValue(StringKey); !text.empty())
            label->SetText(text);
        label->style.lineSpacing = 0.8f;
    }
};

// A number typed in by who tries levels out. It clicks if there is such a level.
struct LevelInputField : engine::Component {
    engine::Ref<engine::ui::Text> levelText;

    void LoadLevel() {
        const int level = levelText ? NumberOr0(levelText->GetText()) : 0;
        if (level > 0 && level <= ServerDataTable::Instance()->MAX_LEVEL)
            game::SoundSFX::Play(game::SFXIndex::ButtonClick);
    }
};

} // namespace classic
