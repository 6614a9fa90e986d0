#pragma once

#include "engine/template.h"
#include "engine/ui/text_field.h"

namespace ZVMatch3 {

// Lets a tester begin anew under a name, and so with a new part in the experiments.
class ExperimentsScreen : public engine::Component {
public:
    engine::Ref<engine::ui::TextField> label;

    void Show();
    void ButtonCallback_StartExperiment();
    void Enabled() override;
};

extern const engine::Template<ExperimentsScreen> ExperimentsScreenTemplate;

} // namespace ZVMatch3
