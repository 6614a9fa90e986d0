/*
 * Runs the screen on which a car is loaded, bought part by part and finished. Update steps two
 * routines: updateEnumerator loads the scene, and animationEnumerator carries the work on a new
 * part. Init decides between showing the loaded car and loading the active one, and InitScene
 * brings the screen to its resting state. A purchase goes from a dialog or button through Buy to
 * ShowNewPart, which ends in InitScene again. There a car whose parts are all bought goes on to
 * its completion instead.
 */
#include "cars/screen/assemble_car_screen.h"

#include <functional>

#include "cars/screen/select_car_screen.h"
#include "core/basics/frame_time.h"
#include "core/inventory/config_base.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "engine/input/colliders.h"
#include "engine/input/input.h"
#include "engine/log.h"
#include "rewards/credit.h"
#include "screens/dialogs/completion_dialog.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/level/well_done_screen.h"
#include "screens/stack/screen_stack.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

using engine::Callback;
using engine::NextFrame;
using engine::Ref;
using engine::Routine;
using engine::Vec2;
using engine::Vec3;

// ---- the car comes

bool AssembleCarScreen::IsRoomLoaded() const {
    // The comparison makes Init load anew when another car has become the active one in the
    // meantime.
    return Scene() && activeRoom->loadedCar == CarsDB::Get().Active();
}

// The loaded car is only hidden and activeRoom is kept, so Init can show it again without loading.
void AssembleCarScreen::Disabled() {
    StopReactingToClick();
    ZVUtil::Hide(Scene());
}

void AssembleCarScreen::Init() {
    ShowStageNumber();
    if (IsRoomLoaded()) {
        ZVUtil::Show(Scene());
        ZVUtil::Hide(widgetsToHide);
        roomLoadedStyle.Apply();
        // InitScene would bring back the controls in the middle of that work; ShowNewPart calls it
        // itself when it is done.
        if (animationEnumerator) return; // the work on a part goes on
        HideTools();
        return InitScene();
    }
    if (auto* car = CarsDB::Get().Active()) return LoadScene(*car);
    engine::LogErrorOnce("There is no car to put together");
    ZVUtil::Hide(widgetsToHide);
    retryLoadingStyle.Apply();
}

void AssembleCarScreen::LoadScene(CarsDB::Car& car) {
    HideTools();
    // Drops any unfinished work on a part, since it belongs to a scene that loading is about to
    // replace.
    animationEnumerator = {};
    updateEnumerator = DoLoadScene(car);
}

Routine AssembleCarScreen::DoLoadScene(CarsDB::Car& car) {
    // Loading unloads the other cars, so the old scene must not be reachable from here while it
    // runs.
    activeRoom.reset();
    ZVUtil::Hide(widgetsToHide);
    loadingSceneStyle.Apply();
    progressBarSprite->SetSilently(0);
    const auto request = std::make_shared<CarsDB::LoadCarRequest>(&car);
    Routine load = CarsDB::Get().Load(request);
    // Stepped by hand rather than awaited, so that the progress can be copied to the bar in each
    // frame.
    while (load.Step()) {
        progressBarSprite->SetSilently(request->progress);
        co_await NextFrame{};
    }
    ZVUtil::Hide(widgetsToHide);
    const Ref<CarScene> scene = car.sceneBehaviour;
    // Loading also ends when it fails, so the presence of the scene decides whether to go on or to
    // offer a retry.
    if (!scene) {
        retryLoadingStyle.Apply();
        co_return;
    }
    // Has to be set before InitScene, which gets the scene from here and does nothing without one.
    activeRoom = LoadedAsset{&car, scene};
    ZVUtil::Show(scene);
    scene->carModel->InitForRuntime();
    scene->camera->Init(inputHandler);
    roomLoadedStyle.Apply();
    InitScene();
}

void AssembleCarScreen::HideTools() {
    HideAllButtons();
    ZVUtil::Hide(confirmPurchase);
    ZVUtil::Hide(variationPanel);
    ZVUtil::Hide(sprayTool);
    screwdriverTool->Hide();
    tutorialHand->Hide();
    TalkingDialog::Silence();
}

// ---- and is shown

void AssembleCarScreen::InitScene() {
    const Ref<CarScene> scene = Scene();
    if (!scene) return;
    CarModel& car = *scene->carModel;
    // Whoever was called away at the end of a car gets its gifts now.
    if (auto progress = car.GetProgressState(); progress.total > 0 && progress.IsPassed() && !car.IsPassed())
        return OnCompleteRoom();

    ZVUtil::Show(controlWidgets);
    StartReactingToClick();
    car.SetCollidersActive(true);
    car.InitExplodeAnimation();
    tasksButton->Show(*scene);
    visualItemsPool.Clear();
    scene->camera->SetStandardSettings();
    ShowHinges(car);
    car.RefreshVisibilityOnParts();
    visualItemsPool.HideNotUsed();
    slider->Init(*this);
    ZVUtil::Hide(slider);
}

void AssembleCarScreen::ShowHinges(const CarModel& car) {
    // Filled from scratch each time, since the parts that show change with every purchase.
    // Whatever buttons are left over from a longer list are hidden at the end.
    variationInteractionItemsPool.Clear();
    for (const Ref<CarModelPart>& part : car.parts) {
        if (!part->ShouldShow()) continue;
        for (const Ref<CarModelSubpart>& subpart : part->SubpartsWithInteraction())
            variationInteractionItemsPool.Next()->Init(
                {.screen = this,
                 .positionToAttachTo = subpart->object->Position(),
                 .forwardDirection = subpart->subpartInfo.rotateSettings.forwardDirection,
                 .subpart = subpart,
                 .onClick =
                     Callback<CarVariantInteractionButton&>(this, &AssembleCarScreen::OnRotateSubpart)});
    }
    variationInteractionItemsPool.HideNotUsed();
}

void AssembleCarScreen::Update() {
    updateEnumerator.Step();
    animationEnumerator.Step();
    // The keys lead to InitScene, which must not interrupt the routine that is putting a part on.
    if (Scene() && !animationEnumerator && game::ConfigBase::Instance().Debug()) ReactToTestKeys();
}

namespace {

// The first in an order of their groups, of the parts that were bought or of those that can be; or none.
Ref<CarModelPart> FirstPart(const CarModel& car, bool isOwned, auto comesBefore) {
    Ref<CarModelPart> first;
    for (const Ref<CarModelPart>& part : car.parts) {
        const CarPartInfo& info = part->partInfo;
        if (info.isDefault || info.IsOwned() != isOwned) continue;
        // A strict order keeps the earlier part on a tie: for groups 3, 1, 1 and std::less the
        // second part is found. Parts that come with the car are skipped, so P cannot give them
        // back.
        if (!first || comesBefore(info.groupIndex, first->partInfo.groupIndex)) first = part;
    }
    return first;
}

} // namespace

// N owns the next part, P gives the last one back.
void AssembleCarScreen::ReactToTestKeys() {
    const engine::Input& input = engine::Input::Get();
    const CarModel& car = *Scene()->carModel;
    const auto setOwned = [this](Ref<CarModelPart> part, bool isOwned) {
        if (!part) return;
        part->partInfo.SetOwned(isOwned);
        InitScene();
    };
    if (input.WasPressed(engine::Key::N)) setOwned(FirstPart(car, false, std::less()), true);
    if (input.WasPressed(engine::Key::P)) setOwned(FirstPart(car, true, std::greater()), false);
}

// Goes through the screen, because the car and the interface have cameras of their own: the car's
// camera projects the point, and the interface's camera turns it into a place for this object.
// Without either of them the result is the origin.
Vec3 AssembleCarScreen::TransformWorldCarPointToLocalUIPosition(Vec3 worldCarPoint) const {
    const Ref<CarScene> scene = Scene();
    const auto camera = FindOnStack<engine::Camera>();
    if (!scene || !camera) return Vec3(0);
    const Vec3 onScreen = scene->camera->camera->WorldToScreen(worldCarPoint);
    return object->ToLocal(camera->ScreenToWorld(Vec3(Vec2(onScreen), 0)));
}

bool AssembleCarScreen::IsFacingCamera(Vec3 forward) const {
    const Ref<CarScene> scene = Scene();
    // Opposed directions give a negative product: (0, 0, -1) against a camera looking along (0, 0,
    // 1) gives -1, so it faces the camera. Seen exactly edge-on it gives 0 and does not. Without a
    // scene everything counts as facing.
    return !scene || glm::dot(forward, scene->camera->camera->object->Forward()) < 0;
}

// ---- touches on the car

void AssembleCarScreen::StartReactingToClick() {
    // InitScene runs many times, and removing the handler first keeps it from being registered
    // twice, which would handle one touch twice.
    StopReactingToClick();
    inputHandler->onClick += {this, &AssembleCarScreen::OnInputHandlerClick};
}

void AssembleCarScreen::StopReactingToClick() {
    inputHandler->onClick -= {this, &AssembleCarScreen::OnInputHandlerClick};
}

void AssembleCarScreen::OnInputHandlerClick(Vec2 screenPosition) {
    const Ref<CarScene> scene = Scene();
    if (!scene) return;
    const auto hit = engine::CastRay(scene->camera->camera->ScreenRay(screenPosition));
    const auto touched = hit ? hit->collider->object->Get<PartCollider>() : Ref<PartCollider>();
    if (!touched) return;
    // A subpart's own group goes before that of the whole part; if neither has one, the touch does
    // nothing.
    auto* group = touched->subpart ? touched->subpart->FirstVariantGroup() : nullptr;
    if (!group && touched->part) group = touched->part->FirstVariantGroup();
    if (group) OnChangeVariant(*group);
}

void AssembleCarScreen::HideAllButtons() {
    ZVUtil::Hide(slider);
    for (const auto& button : visualItemsPool.usedObjects) button->HideButton();
    for (const auto& button : variationInteractionItemsPool.usedObjects) button->HideButton();
}

// Until InitScene brings it all back.
void AssembleCarScreen::ClearForWork() {
    HideForDialog();
    ZVUtil::Hide(controlWidgets);
}

void AssembleCarScreen::OnChangeVariant(CarModelInfo::VariantGroup& variantGroup) {
    ClearForWork();
    CarModel& car = *Scene()->carModel;
    // Keeps the car's colliders out of the way while the panel is open; InitScene, passed as its
    // callback, turns them on again.
    car.SetCollidersActive(false);
    variationPanel->ShowGroup(*this, variantGroup, 0.4f, Callback<>(this, &AssembleCarScreen::InitScene));
    CarModelSubpart::ShowChange(car.AllOwnedSubpartsInVariantGroup(variantGroup), 1);
}

void AssembleCarScreen::OnRotateSubpart(CarVariantInteractionButton& button) {
    if (button.initParams.subpart) button.initParams.subpart->ChangeRotation();
}

// ---- a part is bought

void AssembleCarScreen::ButtonCallback_Tasks() {
    const Ref<CarScene> scene = Scene();
    const auto dialog = FindOnStack<CompletionDialog>();
    if (!scene || !dialog) return;
    const auto parts = scene->carModel->AvailablePartsAsTasks();
    if (parts.empty()) return ButtonCallback_OnCars(); // it is finished: the next one can be chosen
    tasksButton->HideAnimation();
    CompletionDialog::InitArguments arguments{
        .onComplete = Callback<int>(
            this, [parts](AssembleCarScreen& me, int task) { me.OnTaskSelected(parts.at(task)); }),
        .onCancel = Callback<>(this, &AssembleCarScreen::OnTaskDialogClosed)};
    for (const auto& part : parts)
        arguments.tasks.push_back(
            {Said(part->partInfo.DisplayName()), PriceOfPart.cost,
             fmt::format("cars/{}/{}", activeRoom->loadedCar->name, part->partInfo.name)});
    dialog->Show(arguments);
}

void AssembleCarScreen::OnTaskDialogClosed() {
    PopDialog();
    InitScene();
}

void AssembleCarScreen::OnTaskSelected(Ref<CarModelPart> part) {
    PopDialog();
    if (part) Buy(part);
}

void AssembleCarScreen::Buy(Ref<CarModelPart> part) {
    // Checked before anything is changed, so a purchase that cannot be paid leaves the wallet and
    // the part as they were.
    if (!Wallet().CanBuyItemWithPrice(PriceOfPart)) return ShowPregameDialog(); // which earns stars
    ClearForWork();
    Scene()->camera->AnimateIntoNamed(part->partInfo.cameraName);
    // Payment and ownership belong in one save, since either without the other would cost stars
    // for nothing or give the part away.
    game::SaveTogether([&] {
        Wallet().BuyItem(PriceOfPart);
        part->partInfo.SetOwned(true);
    });
    currencyPanel->SetLabels();
    animationEnumerator = ShowNewPart(part);
    // The first step is taken at once, so the new part is prepared now and not only at the next
    // Update.
    animationEnumerator.Step();
}

void AssembleCarScreen::VisualItemCallback_OnBuyItemPressed(CarVisualItemButton& button) {
    ClearForWork();
    const Ref<CarModelPart> part = button.part;
    confirmPurchase->Show(
        {.screen = this,
         .displayName = part->partInfo.DisplayName(),
         .buttonHandlePosition = part->ButtonHandlePosition(),
         .carPart = part,
         .onCancel = Callback<>(this, &AssembleCarScreen::ConfirmPurchasePanelCallback_OnClosed),
         .onSuccess = Callback<const CarConfirmPurchase::InitArguments&>(
             this, &AssembleCarScreen::ConfirmPurchasePanelCallback_OnConfirm),
         .updateDirection = true,
         .inputHandler = inputHandler,
         .directionHandlePosition = part->DirectionHandlePosition()});
    Scene()->camera->AnimateIntoNamed(part->partInfo.cameraName);
}

void AssembleCarScreen::ConfirmPurchasePanelCallback_OnConfirm(
    const CarConfirmPurchase::InitArguments& arguments) {
    Buy(arguments.carPart);
}

// ---- and put to the car

Routine AssembleCarScreen::ShowNewPart(Ref<CarModelPart> part) {
    const Ref<CarScene> scene = Scene();
    const Ref<TalkingDialog> dialog = FindOnStack<TalkingDialog>();
    slider->StopSlider();
    // A car that is still apart is put together first, so that the new part meets the others in
    // their places.
    if (slider->IsExploded()) co_await slider->Unexplode();
    scene->carModel->RefreshVisibilityOnParts();
    part->partInfo.SetSelectedVariation(0);
    // The part is owned by now, so refreshing the visibility may show it. Its subparts are hidden
    // after that, to come in by animation or by painting.
    part->HideSubparts();

    // Parts without anything to paint move into place; the others are sprayed on piece by piece.
    if (part->paintTransformations.empty()) {
        part->ShowSubpartsIfRemoving();
        co_await SayBefore(part);
        co_await part->AnimateIn(*this);
    } else {
        co_await ShowCarSpray(part);
    }

    ShowConfettiParticle();
    scene->camera->SetStandardSettings();
    const CarPartInfo& info = part->partInfo;
    co_await dialog->DoShow({.thingsToSay = {info.HasSomethingToSay() ? info.thingToSay : "great_job"},
                             .inputHandler = inputHandler});
    scene->carModel->ShowChnage();
    // This routine is still running here, which is why it calls InitScene directly: Init would
    // leave early while animationEnumerator is set.
    InitScene(); // or its end, if this was the last part
}

Routine AssembleCarScreen::SayBefore(Ref<CarModelPart> part) {
    const std::vector<std::string>& lines = part->partInfo.toSayBefore;
    if (lines.empty()) co_return;
    co_await FindOnStack<TalkingDialog>()->DoShow({.thingsToSay = lines, .inputHandler = inputHandler});
}

namespace {

// Of the look that is chosen; a save may name one that there isn't any more.
engine::Color PaintOf(const CarModelSubpart& subpart) {
    auto* group = subpart.FirstVariantGroup();
    const size_t chosen = group ? group->SelectedVariationIndex() : 0;
    // An index beyond the list, such as 5 of 3 variations, gives white, as does a subpart without
    // a group.
    return group && chosen < group->variations.size() ? group->variations[chosen].uiSpriteColor
                                                      : engine::White;
}

} // namespace

Routine AssembleCarScreen::ShowCarSpray(Ref<CarModelPart> part) {
    const Ref<CarScene> scene = Scene();
    // Target i belongs to subpart i, so a part needs at least as many subparts as paint
    // transformations; otherwise at() throws in the middle of the work.
    const std::vector<Ref<PaintTransformation>> targets = part->paintTransformations;
    ZVUtil::Hide(targets);
    for (size_t i = 0; i < targets.size(); i++) {
        ZVUtil::Show(targets[i]);
        // Black has no red and therefore counts as unpainted when the filled share is measured.
        targets[i]->ClearTexturesToColor(engine::Black);
        // Said once, and only after the first piece is visible in its unpainted state.
        if (i == 0) co_await SayBefore(part);
        scene->camera->AnimateIntoSight(part->subparts.at(i)->subpartInfo.offset);
        // Waits here until the spray tool calls done, and only then goes on to the next piece.
        co_await UntilCalled([&](auto done) {
            sprayTool->Init({.screen = this,
                             .paintTransformation = targets[i],
                             .paint = PaintOf(*part->subparts.at(i)),
                             .onDone = done});
        });
        ZVUtil::Hide(targets[i]);
        // Released after each piece, so the masks of finished pieces are not kept while the rest
        // is painted.
        targets[i]->ReleaseAll();
        part->subparts.at(i)->Show(); // what is finished stays while the next piece is painted
        ZVUtil::Hide(sprayTool);
    }
    part->SetActiveIfOwned();
}

// ---- a car is complete

void AssembleCarScreen::OnCompleteRoom() {
    CarsDB::Car* car = activeRoom->loadedCar;
    // The callback runs later and captures only the pointer to the car, which lies in the list of
    // cars and not in the scene.
    ShowCompletion(*car, Said("car_complete"), [car] {
        if (auto cards = FindOnStack<ScrollableSelectCarScreen>())
            cards->Show({.passedCar = car, .unlockedCar = car->cars->NextCar(car)});
    });
}

// ---- elsewhere

void AssembleCarScreen::HideForDialog() {
    StopReactingToClick();
    HideAllButtons();
}

void AssembleCarScreen::OnLevelShown() { ZVUtil::Show(Scene()); }

void AssembleCarScreen::ButtonCallback_OnCars() {
    const auto cards = FindOnStack<ScrollableSelectCarScreen>();
    if (!cards) return;
    ZVSoundSystem::Play(SFXType::ButtonPress);
    PushDialog(*cards, false);
}

} // namespace ZVMatch3
