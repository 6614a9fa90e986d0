/*
 * Keeps a button for each power-up of the database and redraws them when the stock changes. The
 * panel's Init has to run first: it takes buttons from the pool and ties each to its definition,
 * and Refresh later repeats the button's Init with that same definition. A press goes through the
 * panel to the game screen, together with the definition.
 */
#include "match3/view/powerups/powerups_panel.h"

#include "core/basics/event_dispatcher.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "engine/draw/pictures.h"
#include "engine/motion/tween_player.h"
#include "engine/ui/builder.h"
#include "match3/view/screen/game_screen.h"

namespace ZVMatch3 {

using engine::Ref;

// ---- one

void PowerupsPanelPowerup::Init(PowerupsDB::PowerupDefinition& shown, Ref<PowerupsPanel> owner) {
    // Only the address is kept, so the definition must outlive the button and stay where it is in
    // the database's vector.
    powerup = &shown;
    panel = owner;
    const int64_t count = powerup->OwnedCount();
    ZVUtil::SetSprite(image, engine::GetSprite(powerup->image));
    (count < 1 ? notActiveStyle : activeStyle).Apply();
    // With 0 owned the label reads "-" and the buy badge shows; with 3 it reads "3" and the count
    // badge shows in its place.
    ZVUtil::ChangeText(countLabel, count < 1 ? "-" : std::to_string(count));
    ZVUtil::SetActive(countBadge, count > 0);
    ZVUtil::SetActive(buyBadge, count < 1);
    // Refresh comes through here too, so a change of stock takes the arrows away until they are
    // asked for again.
    ZVUtil::Hide(arrowAnimator);
}

void PowerupsPanelPowerup::ShowArrow() {
    if (powerup) ZVUtil::SetActive(arrowAnimator, powerup->OwnedCount() > 0);
}

void PowerupsPanelPowerup::ButtonCallback_OnPressed() {
    ZVUtil::Hide(arrowAnimator);
    ZVSoundSystem::Play(SFXType::ButtonPress);
    if (powerup && panel && panel->gameScreen) panel->gameScreen->Callback_ShowActivatePowerup(*powerup);
}

// ---- all of them

void PowerupsPanel::Init(Ref<GameScreen> screen) {
    gameScreen = screen;
    PowerupsDB* db = PowerupsDB::Instance();
    // Without a database the buttons stay as they were; only the screen is new.
    if (!db) return;
    powerupsPool.Clear();
    powerups.clear();
    for (auto& definition : db->powerups) {
        const auto button = powerupsPool.Next();
        button->Init(definition, this);
        powerups.push_back(button);
    }
    powerupsPool.HideNotUsed();
}

void PowerupsPanel::Refresh() {
    // Before the panel's Init the list is empty, so the call from Enabled does nothing; afterwards
    // each button has a definition to read.
    for (const auto& button : powerups) button->Init(*button->powerup, this);
}

void PowerupsPanel::ShowArrowsOnAvailablePowerups() {
    for (const auto& button : powerups) button->ShowArrow();
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

constexpr engine::Vec2 ButtonSize{184, 184};

Ref<PowerupsPanelPowerup> ButtonRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "power-up", .size = ButtonSize});
    const auto button = place.Button({.name = "use", .picture = "ui/button_round", .size = {164, 164}});
    auto powerup = place.Add<PowerupsPanelPowerup>();
    button.OnClick(powerup, &PowerupsPanelPowerup::ButtonCallback_OnPressed);
    powerup->image = button.Image({.name = "picture", .size = {112, 112}, .keepsAspect = true});
    // The styles copy the reference to the picture, so they can be set only once it is made. A
    // power-up that isn't owned is just a little fainter, at 0.85 of full opacity.
    powerup->notActiveStyle.styleChanges = {{powerup->image, {1, 1, 1, 0.85f}}};
    powerup->activeStyle.styleChanges = {{powerup->image, engine::White}};

    powerup->countLabel = Popup::AddBadge(button, {90, -50}, "3");
    // AddBadge returns the label; what has to be shown or hidden is the object around it, its
    // parent.
    powerup->countBadge = powerup->countLabel->object->Parent();
    ui::RectTransform::Of(*powerup->countBadge)->SetPivot({1, 0.5f}); // grows away from the screen's edge
    powerup->buyBadge =
        button.Image({.name = "buy", .picture = "ui/mark_plus", .at = {52, -50}, .size = {64, 64}});

    const auto arrow =
        place.Image({.name = "arrow", .picture = "icons/arrow", .at = {-130, 0}, .size = {90, 90}});
    // The arrow slides 25 units towards the button, from x -130 to -105, and back, 0.45 seconds
    // each way.
    arrow.Add<engine::TweenPlayer>()->make = [](engine::SceneObject& picture) {
        return engine::MoveLocalX(picture, -105, 0.45f)
            .SetEase(engine::Ease::InOutSine)
            .SetLoops(engine::Endless, engine::Loop::BackAndForth);
    };
    powerup->arrowAnimator = arrow;
    arrow.Hidden();
    return powerup;
}
const engine::Template<PowerupsPanelPowerup> PowerupButton{"PowerupButton", ButtonRecipe};

Ref<PowerupsPanel> PanelRecipe(ui::Builder& build) {
    // Tall enough for two buttons: 2 * 184 = 368.
    const auto place = build.Column({.name = "power-ups", .size = {ButtonSize.x, 2 * ButtonSize.y}});
    auto panel = place.Add<PowerupsPanel>();
    panel->powerupsPool.parent = place;
    panel->powerupsPool.prefab = PowerupButton;
    // These events keep the counts current while the panel is on screen. A power-up whose stock is
    // announced by another event needs that event in this list.
    for (auto change : {game::GlobalEventId::M3HammerChange, game::GlobalEventId::M3PowerHammerChange})
        game::EventDispatcher<game::GlobalEventId>::Instance().RegisterEvent(
            change, {panel, &PowerupsPanel::Refresh});
    return panel;
}

} // namespace

const engine::Template<PowerupsPanel> PowerupsPanelTemplate{"PowerupsPanel", PanelRecipe};

} // namespace ZVMatch3
