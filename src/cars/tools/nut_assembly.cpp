/*
 * Turns nuts at the seats of a piece, with the player's finger on the drill or without it.
 * TurnNutsIn walks over the seats, takes a nut for each from the pool that the car model shares
 * among its pieces, and leaves the turning to the function it is given. Taking nuts out sets all
 * of them first and then turns one after the other. Both ways clear the pool before and after, so
 * only one piece can have nuts at a time.
 */
#include "cars/tools/screwdriver_tool.h"
#include "cars/tools/talking_dialog.h"
#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "core/scenes/zv_util.h"
#include "engine/log.h"
#include "screens/stack/screen_settings.h"

// How the nuts of a piece are turned in and out. A seat's nut stands its own length away from it before it is
// turned in, and goes as far out.
namespace ZVMatch3 {

using engine::Ref;
using engine::Routine;
using engine::Vec3;

namespace {

Vec3 Outwards(const CarModelSubpart& piece) { return Direction(piece.subpartInfo.offset); }

Ref<CarNut> PlaceNut(const CarModelSubpart& piece, Vec3 seat, float away) {
    const Ref<CarNut> nut = piece.part->model->nuts.NextNut();
    if (!nut) return nut;
    const Vec3 outwards = Outwards(piece);
    nut->object->SetActive(true);
    nut->Init();
    nut->object->SetPosition(seat + outwards * (away * nut->NutSize()));
    nut->SetRotation(engine::LookRotation(outwards));
    return nut;
}

// Turns one nut on its way, for as long as a finger is down.
Routine HoldToTurn(CarWorkshop& screen, const CarModelSubpart& piece, Ref<CarNut> nut, Vec3 from, Vec3 to) {
    constexpr float duration = 1;
    const Vec3 outwards = Outwards(piece);
    // Shared, because the tool's callback adds to it while this routine reads it. Time counts only
    // while a finger is down, so letting go pauses the nut where it is: after 0.25 of 1 it is a
    // quarter of the way.
    const auto held = std::make_shared<float>(0);
    const Ref<ScrewdriverTool> tool = screen.screwdriverTool;
    // Fetched before Init, which hides the drill again until the loop shows it.
    const Ref<DrillModel> model = tool->GetDrillModel(*screen.Scene());
    screen.Scene()->camera->AnimateIntoSight(outwards);
    tool->Init({.onPress =
                    [held, hand = screen.tutorialHand, isSilent = piece.subpartInfo.hideToSayWhenWorking] {
                        *held += FrameTime();
                        hand->Hide();
                        if (isSilent) TalkingDialog::Silence();
                    },
                .inputHandler = screen.inputHandler});
    while (*held < duration) {
        const float n = Share(*held, duration);
        nut->SetRotateIn(from, to, n);
        model->Show(engine::Lerp(from, to, n), engine::LookRotation(-outwards));
        model->SetActive(tool->IsPressed());
        co_await engine::NextFrame{};
    }
    // The loop ends without drawing the full turn, since the last frame carries `held` to 1 or
    // beyond; this puts the nut exactly at its end.
    nut->SetRotateIn(from, to, 1);
    tool->Hide();
}

} // namespace

// One after the other, as `turn` does it.
Routine CarModelSubpart::TurnNutsIn(std::function<Routine(Ref<CarNut>, Vec3 from, Vec3 to)> turn) {
    part->model->nuts.Clear();
    for (size_t i = 0; i < nutTransforms.size(); i++) {
        const Vec3 seat = nutTransforms[i]->Position();
        const Ref<CarNut> nut = PlaceNut(*this, seat, 1);
        if (nut) co_await turn(nut, seat + Outwards(*this) * nut->NutSize(), seat);
    }
    part->model->nuts.Clear();
}

Routine CarModelSubpart::ShowNutAnimations(CarWorkshop& screen) {
    return TurnNutsIn([this, &screen](Ref<CarNut> nut, Vec3 from, Vec3 to) {
        return HoldToTurn(screen, *this, nut, from, to);
    });
}

// Without the player: each nut turns itself in, and neither drill nor input is needed.
Routine CarModelSubpart::ShowNutAnimations() {
    return TurnNutsIn([outwards = Outwards(*this)](Ref<CarNut> nut, Vec3 from, Vec3 to) {
        engine::LogInfo("OFFSET DIRECTION ({}, {}, {})", outwards.x, outwards.y, outwards.z);
        return nut->DoRotateIn(from, to, 0.5f);
    });
}

Routine CarModelSubpart::ShowRemoveNutAnimations(CarWorkshop& screen) {
    part->model->nuts.Clear();
    TalkingDialog::Say(subpartInfo.toSayBefore);
    // Keeps an empty entry where the pool gave no nut, so that an index means the same seat here
    // and in nutTransforms.
    std::vector<Ref<CarNut>> nuts;
    for (const auto& seat : nutTransforms) nuts.push_back(PlaceNut(*this, seat->Position(), 0));
    for (size_t i = 0; i < nuts.size(); i++) {
        if (!nuts[i]) continue;
        // Only the first nut gets the hand; the first press in HoldToTurn hides it.
        if (i == 0 && subpartInfo.showNutTutorialHand)
            screen.tutorialHand->Show(
                {.repeat = true, .settings = ScreenSettings::Get().tutorialHandSettings});
        const Vec3 seat = nutTransforms[i]->Position();
        co_await HoldToTurn(screen, *this, nuts[i], seat, seat + Outwards(*this) * nuts[i]->NutSize());
        ZVUtil::Hide(nuts[i]);
        TalkingDialog::Silence();
    }
    part->model->nuts.Clear();
}

} // namespace ZVMatch3
