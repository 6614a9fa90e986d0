/*
 * Colours the parenthesised parts of a label's text and builds it anew when the language changes.
 * A component on the label's object keeps the key, the colour and the last text it set.
 */
#include "core/texts/localization_text.h"

#include "core/texts/custom_localization.h"

namespace game {
namespace {

struct ColoredText : engine::Component {
    std::string key, colorHex, shown;

    // With the colour "ff8400", each "(" becomes an opening colour tag with "#ff8400" and each ")"
    // the closing one.
    void Show() {
        const auto text = CustomLocalization::Find(key);
        const auto label = object->Get<engine::ui::Text>();
        if (!text || !label) return;
        shown.clear();
        for (char c : *text)
            if (c == '(')
                shown += "<color=#" + colorHex + ">";
            else if (c == ')')
                shown += "</color>";
            else
                shown += c;
        label->SetText(shown);
    }

    void LanguageChanged(LanguageType) {
        const auto label = object->Get<engine::ui::Text>();
        if (label && label->GetText() == shown) Show(); // nothing else was put there
    }
};

} // namespace

void ApplyTextColorWithKey(engine::Ref<engine::ui::Text> label, const std::string& key,
                           const std::string& colorHex) {
    if (!label || !CustomLocalization::Find(key)) return;
    auto colored = label->object->Get<ColoredText>();
    if (!colored) {
        colored = label->object->Add<ColoredText>();
        // Subscribed only when the component is new; later calls for the same label just change
        // its key and colour, so Show runs once per language change.
        CustomLocalization::UpdateLanguageEvent() += {colored, &ColoredText::LanguageChanged};
    }
    colored->key = key;
    colored->colorHex = colorHex;
    colored->Show();
}

} // namespace game
