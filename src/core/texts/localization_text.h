#pragma once

#include <string>

#include "engine/ui/text.h"

namespace game {

// A label shows a key's text by itself and follows the language: label->SetKey("play").
//
// This one shows what stands in parentheses coloured, without them, in every language; `colorHex` is as in
// "ff8400". Without a text the label stays as it was.
void ApplyTextColorWithKey(engine::Ref<engine::ui::Text> label, const std::string& key,
                           const std::string& colorHex);

} // namespace game
