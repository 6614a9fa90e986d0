#include "cars/tools/screwdriver_tool.h"

#include "cars/tools/talking_dialog.h"
#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "core/scenes/zv_util.h"
#include "engine/log.h"
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Ref;
using engine::Routine;
using engine::Vec3;

void ScrewdriverTool::Init(const InitArguments& arguments) {
    initArguments = arguments;
    if (arguments.inputHandler) arguments.inputHandler->Clear();
    object->SetActive(true);
    ZVUtil::Hide(drillModel_);
}

void ScrewdriverTool::Hide() {
    object->SetActive(false);
    initArguments.onPress = nullptr;
    ZVUtil::Hide(drillModel_);
}

Ref<DrillModel> ScrewdriverTool::GetDrillModel(CarScene& scene) {
    if (!drillModel_) drillModel_ = scene.Instantiate(scene.drill);
    return drillModel_;
}

void ScrewdriverTool::Update() {
    if (IsPressed() && initArguments.onPress) initArguments.onPress();
}

// ---- nuts. A seat's nut stands its own length away from it before it is turned in, and goes as far out.

Vec3 CarModelSubpart::NutDirection() const { return Direction(subpartInfo.offset); }

namespace {

struct Way {
    Vec3 from, to;
};

Ref<CarNut> PlaceNut(CarModelSubpart& subpart, Vec3 seat, Vec3 outwards, float away) {
    const Ref<CarNut> nut = subpart.part->model->nuts.NextNut();
    if (!nut) return nut;
    nut->object->SetActive(true);
    nut->Init();
    nut->object->SetPosition(seat + outwards * (away * nut->NutSize()));
    nut->SetRotation(engine::LookRotation(outwards));
    return nut;
}

// Turns one nut on its way, for as long as a finger is down.
Routine HoldToTurn(CarWorkshop& screen, Ref<CarNut> nut, Way way, Vec3 outwards, bool hidesWhatIsSaid) {
    constexpr float duration = 1;
    const auto held = std::make_shared<float>(0);
    const Ref<ScrewdriverTool> tool = screen.screwdriverTool;
    const Ref<DrillModel> model = tool->GetDrillModel(*screen.Scene());
    screen.Scene()->camera->AnimateIntoSight(outwards);
    tool->Init({.onPress =
                    [held, hidesWhatIsSaid, hand = screen.tutorialHand] {
                        *held += FrameTime();
                        hand->Hide();
                        if (hidesWhatIsSaid) TalkingDialog::Silence();
                    },
                .inputHandler = screen.inputHandler});
    while (*held < duration) {
        const float n = Share(*held, duration);
        nut->SetRotateIn(way.from, way.to, n);
        model->Show(engine::Lerp(way.from, way.to, n), engine::LookRotation(-outwards));
        model->SetActive(tool->IsPressed());
        co_await NextFrame{};
    }
    nut->SetRotateIn(way.from, way.to, 1);
    tool->Hide();
}

} // namespace

// One after the other, as `turn` does it.
Routine CarModelSubpart::TurnNutsIn(std::function<Routine(Ref<CarNut>, Vec3 from, Vec3 to)> turn) {
    part->model->nuts.Clear();
    const Vec3 outwards = NutDirection();
    for (size_t i = 0; i < nutTransforms.size(); i++) {
        const Vec3 seat = nutTransforms[i]->Position();
        const Ref<CarNut> nut = PlaceNut(*this, seat, outwards, 1);
        if (nut) co_await turn(nut, seat + outwards * nut->NutSize(), seat);
    }
    part->model->nuts.Clear();
}

Routine CarModelSubpart::ShowNutAnimations(CarWorkshop& screen) {
    return TurnNutsIn([this, &screen](Ref<CarNut> nut, Vec3 from, Vec3 to) {
        return HoldToTurn(screen, nut, {from, to}, NutDirection(), subpartInfo.hideToSayWhenWorking);
    });
}

Routine CarModelSubpart::ShowNutAnimations() {
    return TurnNutsIn([outwards = NutDirection()](Ref<CarNut> nut, Vec3 from, Vec3 to) {
        engine::LogInfo("OFFSET DIRECTION ({}, {}, {})", outwards.x, outwards.y, outwards.z);
        return nut->DoRotateIn(from, to, 0.5f);
    });
}

Routine CarModelSubpart::ShowRemoveNutAnimations(CarWorkshop& screen) {
    part->model->nuts.Clear();
    TalkingDialog::Say(subpartInfo.toSayBefore);
    const Vec3 outwards = NutDirection();
    std::vector<Ref<CarNut>> nuts;
    for (const auto& seat : nutTransforms) nuts.push_back(PlaceNut(*this, seat->Position(), outwards, 0));
    for (size_t i = 0; i < nuts.size(); i++) {
        if (!nuts[i]) continue;
        if (i == 0 && subpartInfo.showNutTutorialHand)
            screen.tutorialHand->Show(
                {.repeat = true, .settings = ScreenSettings::Get().tutorialHandSettings});
        const Vec3 seat = nutTransforms[i]->Position();
        co_await HoldToTurn(screen, nuts[i], {seat, seat + outwards * nuts[i]->NutSize()}, outwards,
                            subpartInfo.hideToSayWhenWorking);
        ZVUtil::Hide(nuts[i]);
        TalkingDialog::Silence();
    }
    part->model->nuts.Clear();
}

} // namespace ZVMatch3
