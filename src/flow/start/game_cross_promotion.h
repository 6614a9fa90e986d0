#pragma once

#include <string>
#include <vector>

#include "engine/component.h"
#include "engine/ui/image.h"

namespace game {

// A banner for another game: one of its pictures each time it appears, and a way to it.
class GameCrossPromotion : public engine::Component {
public:
    engine::Ref<engine::ui::Image> banner;
    std::vector<const engine::Sprite*> sprites;
    std::string gplink;  // into the store's app
    std::string weblink; // where that can't be opened

    void ButtonPressed();

    void Enabled() override;
};

} // namespace game
