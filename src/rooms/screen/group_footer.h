#pragma once

#include "engine/ui/builder.h"
#include "rooms/model/decorating_scene.h"

namespace ZVMatch3 {

// Names the things that are offered together now.
class GroupFooter : public engine::Component {
public:
    engine::Ref<engine::ui::Text> label;
    bool enableFooter = true;

    void Init(const DecoratingScene& scene);
};

engine::Ref<GroupFooter> BuildGroupFooter(const engine::ui::Builder& place);

} // namespace ZVMatch3
