#include "core/texts/localization_text.h"

#include "core/texts/custom_localization.h"

namespace game {

void ApplyTextColorWithKey(const engine::Ref<engine::ui::Text>& label, const std::string& key,
                           const std::string& colorHex) {
    auto text = CustomLocalization::Find(key);
    if (!text || !label) return;
    std::string coloured;
    for (char c : *text)
        if (c == '(')
            coloured += "<color=#" + colorHex + ">";
        else if (c == ')')
            coloured += "</color>";
        else
            coloured += c;
    label->SetText(coloured);
}

} // namespace game
