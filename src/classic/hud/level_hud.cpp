/*
 * Keeps what surrounds the classic board up to date: goals and moves on one side, boosters and
 * settings on the other. Reset prepares a level and builds one view per goal; later calls look
 * those views up by kind to change a count or to tell where things should fly. In the bonus phase
 * the coin and the skip button replace goals, boosters and settings until the next Reset.
 * Purchases run as routines that count what was bought only on landing, so LeaveLevel has to stop
 * them before the board goes. Update serves the back key and the coin's pulse.
 */
#include "classic/hud/level_hud.h"

#include "classic/board/board_manager.h"
#include "classic/boosters/booster.h"
#include "classic/content/effects.h"
#include "classic/idle/animation_controller.h"
#include "classic/play/game_main.h"
#include "classic/play/level_result.h"
#include "core/basics/event_dispatcher.h"
#include "core/basics/frame_time.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/sound_sfx.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/text_renderer.h"
#include "engine/input/input.h"
#include "engine/lists.h"
#include "engine/motion/ui_tweens.h"
#include "flow/lessons/tutorial_manager.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
namespace ui = engine::ui;
namespace ZVUtil = game::ZVUtil;
using Match3::BoosterType;

// ---- a level begins

void LevelHud::Started() {
    // The snaps take the parts as they are now, so all three must be set before this runs. The
    // signs give each its own way out: progress to the left, the boosters to the right, the
    // settings button upwards.
    progressSnap = {progress, {-1.2f, 0}};
    panelSnap = {panel, {1.2f, 0}};
    settingSnap = {settingButton, {0, 1.2f}};
    for (auto change : {game::GlobalEventId::HammerChange, game::GlobalEventId::CandyPackChange})
        game::EventDispatcher<game::GlobalEventId>::Instance().RegisterEvent(
            change, {this, &LevelHud::UpdateTextBoosterCount});
    Run(FitBoosters());
}

engine::Routine LevelHud::FitBoosters() {
    co_await engine::NextFrame{};     // they have been arranged by then
    constexpr float besideThem = 120; // the gear
    // The height left for the column. With a parent 1080 high there is room for 960, so a column
    // of 1200 is scaled to 960 / 1200 = 0.8. One of 800 keeps scale 1, because the boosters are
    // made smaller but never larger.
    const float room = ui::RectTransform::Of(*panel->object->Parent())->Size().y - besideThem;
    panel->object->SetLocalScale(Vec3(std::min(1.0f, room / panel->Size().y)));
}

void LevelHud::Reset(int startScore, int moveCount, std::span<const MapDataCollectBlock> collectBlocks,
                     int gid) {
    currentScore = startScore;
    SetMoveCount(moveCount);
    TextLevel->SetNumber(gid);
    // These four lines undo OnFestivalStart, which may have been the last thing to touch the HUD
    // in the level before.
    ZVUtil::Hide(bonusCoin);
    ZVUtil::Hide(skipButton);
    ZVUtil::Show(panel);
    ZVUtil::Show(settingButton);
    ShowGoals(collectBlocks);
}

void LevelHud::ShowGoals(std::span<const MapDataCollectBlock> collectBlocks) {
    // The bonus phase shrinks the goals to nothing. A tween still running from there would go on
    // writing the scale and undo the 1 set next.
    engine::KillTweens(*goals);
    goals->SetLocalScale(Vec3(1));
    // The map is emptied before the views are destroyed, so GetCollectObject can't hand out a view
    // that is being taken down.
    for (auto& [kind, view] : std::exchange(dicCollectObjs, {}))
        if (view) engine::Destroy(view->object);
    for (const MapDataCollectBlock& goal : collectBlocks) {
        const CollectBlockType kind = goal.GetCollectBlockType();
        if (goal.count <= 0 || kind == CollectBlockType::Null) continue;
        const auto view = engine::Instantiate(CollectBlockTemplate, goals.Get());
        view->SetData(kind, goal.count, CollectBlockView::GetCollectSprite(kind, goal.blockType));
        // For a new kind this makes an empty entry. If a kind comes twice, say with 5 and then 8,
        // the second pass finds the first view, destroys it and keeps the one with 8. The goal
        // animation is registered on the first pass only.
        auto& shown = dicCollectObjs[kind];
        if (shown)
            engine::Destroy(shown->object); // the later count is the goal
        else if (auto animations = AnimationController::Instance())
            animations->RegistGoalAnimation(kind);
        shown = view;
    }
}

void LevelHud::Slide(bool shown, bool animation) {
    constexpr float duration = 0.35f;
    for (const auto* snap : {&progressSnap, &panelSnap, &settingSnap}) {
        // An animated part is first put at the end it has to leave: Slide(true, true) sets it
        // invisible and then lets Show bring it in. Without animation it is put straight where it
        // belongs, and neither Show nor Hide is called.
        snap->SetPositionVisibility(animation ? !shown : shown); // where it stays, or begins
        if (animation && shown) snap->Show(duration);
        if (animation && !shown) snap->Hide(duration);
    }
}

void LevelHud::LeaveLevel() {
    // A purchase stopped in flight doesn't reach TakeMoves. The boosters are components with
    // routines of their own, which this call doesn't cover, so they are stopped one by one.
    StopRoutines();
    for (auto& booster : boosterUI) booster->StopRoutines();
}

void LevelHud::Update() {
    if (engine::Input::Get().WasPressed(engine::Key::Escape) && MayOpenSettings()) OpenSettings();
    PulseBonus(game::FrameTime());
}

bool LevelHud::MayOpenSettings() const {
    // Without a game the answer is no, while a missing popup system is no obstacle. A lesson's
    // task, an open popup or a selected booster each keep the back key from opening the settings.
    const auto game = GameMain::main();
    const auto popups = Popup::PopupSystem::Instance();
    return game && !game->isGameResult && !game::TutorialManager::Instance()->CurrentTask() &&
           !(popups && popups->IsShowingPopup()) &&
           std::ranges::none_of(boosterUI, [](auto& booster) { return booster->onSelect; });
}

void LevelHud::OpenSettings() { Popup::Open(game::PopupType::PopupSetting); }

// ---- counters

void LevelHud::SetMoveCount(int count) {
    TextMoveCount->SetNumber(count);
    const auto game = GameMain::main();
    // Only the last five moves make the number jump. In the bonus phase the count is still
    // written, but without the jump.
    if (count > 5 || !game || game->isBonusTime) return;
    // Counts can follow each other faster than the 0.4 seconds of a jump. Ending the old one and
    // going back to scale 1 keeps two sequences from pulling at the same number.
    engine::KillTweens(*TextMoveCount->object);
    TextMoveCount->object->SetLocalScale(Vec3(1));
    engine::Sequence()
        .Append(engine::Scale(TextMoveCount, 2, 0.2f))
        .Append(engine::Scale(TextMoveCount, 1, 0.2f));
}

Ref<CollectBlockView> LevelHud::GetCollectObject(CollectBlockType kind) const {
    // A lookup with find leaves the map alone, where [] would add an empty goal for each kind
    // asked about.
    const auto found = dicCollectObjs.find(kind);
    return found == dicCollectObjs.end() ? Ref<CollectBlockView>() : found->second;
}

void LevelHud::UpdateCollect(CollectBlockType kind, int count) {
    const auto view = GetCollectObject(kind);
    if (!view) return;
    // The count is written before the time check below, so a landing without an effect is still
    // counted.
    view->UpdateTargetCount(count);
    // Of many that land together one is seen.
    const double now = engine::App::Get().clock.time;
    if (now < nextDecreaseEffect) return;
    // With landings at 2.00, 2.05 and 2.12 seconds the effect shows at 2.00 and 2.12; the one
    // between falls inside the tenth of a second.
    nextDecreaseEffect = now + 0.1;
    ShowEffect(SpawnStringEffectType::BringDownUIEffectDecrease, GetCollectObjectGameCameraPosition(kind),
               0.9f);
}

Vec3 LevelHud::GetCollectObjectGameCameraPosition(CollectBlockType kind) {
    const auto view = GetCollectObject(kind);
    // A kind that isn't among the goals gets the middle of the list, so a thing in flight has
    // somewhere to go. The depth is dropped in the return value.
    const Vec3 at = view ? view->targetImage->object->Position() : goals->Position();
    return {at.x, at.y, 0};
}

Vec3 LevelHud::GetBonusCoinGameCameraPosition() {
    const Vec3 at = bonusCoinImage->object->Position();
    return {at.x, at.y, 0};
}

// ---- the bonus phase

void LevelHud::OnFestivalStart() {
    engine::Scale(goals, 0, 0.35f);
    ZVUtil::Show(bonusCoin);
    bonusCoin->SetLocalScale(Vec3(0));
    // The coin stays at scale 0 for 0.3 seconds, by which time the goals, which shrink in 0.35,
    // are nearly gone from the same place.
    engine::Scale(bonusCoin, 1, 0.35f).SetEase(engine::Ease::OutBack).SetDelay(0.3f);
    ZVUtil::Show(skipButton);
    skipButton->alpha = 0;
    engine::Fade(skipButton, 1, 0.35f);
    ZVUtil::Hide(panel);         // boosters are of no use any more,
    ZVUtil::Hide(settingButton); // and nothing can be given up
}

void LevelHud::OnFestivalEnd() {
    Hide(true);
    // The button must stay active for its fade to be seen, so it is switched off only when the
    // fade is complete.
    engine::Fade(skipButton, 0, 0.35f).OnComplete(skipButton, [](ui::CanvasGroup& skip) {
        skip.object->SetActive(false);
    });
}

void LevelHud::SkipFestival() { GameMain::main()->result->SkipFestival(); }

void LevelHud::UpdateBonusCoin(int count, bool playBonusEffect) {
    bonusCoinText->SetNumber(count);
    if (!playBonusEffect) return;
    superviseTime = 3;
    // A new coin in the second half of a pulse mirrors the time: 0.8 becomes 0.2. Both give the
    // bulge 4 * 0.8 * 0.2 = 0.64, so the coin swells again without a jump in size. In the first
    // half it is already growing and is left alone.
    if (animTime >= 0.5f) animTime = 1 - animTime;
}

void LevelHud::PulseBonus(float dt) {
    if (superviseTime <= 0) return;
    superviseTime -= dt;
    // Each call is one step of 0.1, so a pulse takes ten of them. The bulge is 1 at time 0.5, for
    // a scale of 1.25, and 0 at time 1, where the coin rests at its own size until UpdateBonusCoin
    // turns the time back.
    animTime = std::min(animTime + 0.1f, 1.0f);
    const float bulge = 4 * animTime * (1 - animTime);
    bonusCoinImage->object->SetLocalScale(Vec3(1 + 0.25f * bulge));
}

// ---- what was bought

void LevelHud::ThrowPurchasedItemEffect(SpawnStringEffectType effect, int count) {
    ThrowPurchasedItemEffectForDigging(effect, count, BoardManager::main()->slotGroup->Position());
}

void LevelHud::ThrowPurchasedItemEffectForDigging(SpawnStringEffectType effect, int count, Vec3 startPos) {
    // The goal of the flight is the move counter, whatever the effect. Only the start can be
    // chosen.
    Run(BuyEffect(effect, TextMoveCount->object, count, startPos));
}

void LevelHud::ThrowPurchasedBoosterItemEffect(BoosterType type, int count) {
    using enum SpawnStringEffectType;
    static const std::map<BoosterType, SpawnStringEffectType> effects{
        {BoosterType::Hammer, SuccessBuyMagicHammer},
        {BoosterType::CandyPack, SuccessBuyCandyPack},
        {BoosterType::HBomb, SuccessBuyBoosterHBomb},
        {BoosterType::VBomb, SuccessBuyBoosterVBomb}};
    const auto effect = effects.find(type);
    const auto button = GetBooster(type);
    // A type that isn't in the table, such as Shuffle, or one without a button on this HUD, shows
    // nothing.
    if (effect != effects.end() && button)
        Run(BuyEffect(effect->second, button->object, count, BoardManager::main()->slotGroup->Position()));
}

namespace {

// "+3" rises where it was added.
void ShowAdded(int count, Vec3 at) {
    constexpr float duration = 1.2f;
    ShowEffect(SpawnStringEffectType::UIEffectAddMove, at, 1);
    const Spawned text = ShowEffect(SpawnStringEffectType::TextEffectAddStuffs, at, duration);
    if (!text) return;
    if (auto letters = text->InChildren<engine::TextRenderer>()) letters->text = "+" + std::to_string(count);
    engine::Move(text, at + Vec3(0, 30, 0), duration).SetEase(engine::Ease::OutBack);
}

} // namespace

engine::Routine LevelHud::BuyEffect(SpawnStringEffectType kind, Ref<SceneObject> target, int count,
                                    Vec3 from) {
    constexpr float throwEffectTime = 1.5f;
    // The counter marks a flight under way, and is let go before the moves are handed over, so
    // that play doesn't resume with this flight still counted.
    Busy flying(&BusyCounters::throwingMoveEffectCount);
    game::SoundSFX::Play(SFXIndex::BuyBooster);
    // Two seconds in all: 0.5 to pop up and 1.5 to fly, the same as the two waits below.
    const Spawned thing = ShowEffect(kind, from, throwEffectTime + 0.5f);
    if (thing) {
        thing->SetLocalScale(Vec3(0));
        engine::Scale(thing, 1, 0.5f).SetEase(engine::Ease::OutBack);
    }
    co_await Seconds{0.5};
    // Either may have gone during the wait, so both are asked again. The waiting and the counting
    // below go on without them, so a missing picture doesn't cost the player what was bought.
    if (thing && target) {
        const Vec3 to = target->Position();
        // Different easing for x and y bends the path, though both start and arrive together.
        engine::MoveX(thing, to.x, throwEffectTime).SetEase(engine::Ease::InOutBack);
        engine::MoveY(thing, to.y, throwEffectTime).SetEase(engine::Ease::InOutCubic);
        engine::Sequence()
            .Append(engine::Scale(thing, 1.18f, throwEffectTime / 2))
            .Append(engine::Scale(thing, 0.5f, throwEffectTime / 2));
    }
    co_await Seconds{throwEffectTime};
    game::SoundSFX::Play(SFXIndex::IncreaseBooster);
    flying.End();
    // Moves are handed to the game here. For boosters only the numbers are read again, so their
    // stock must have been raised elsewhere.
    if (kind == SpawnStringEffectType::SuccessBuyMove)
        TakeMoves(count);
    else
        UpdateTextBoosterCount();
    if (target) ShowAdded(count, {target->Position().x, target->Position().y, 0});
}

void LevelHud::TakeMoves(int count) {
    const auto game = GameMain::main();
    // The moves are added before play is told to continue, so it goes on with the new count.
    game->IncreaseMoveCount(count);
    game->IsGettingItem = false;
    game->result->DoGameContinue();
}

// ---- boosters

void LevelHud::UpdateTextBoosterCount() {
    for (auto& booster : boosterUI) booster->UpdateTextBoosterCount();
}

Ref<Booster> LevelHud::GetBooster(BoosterType type) {
    const auto* found = engine::FindIn(boosterUI, type, &Booster::boosterType);
    return found ? *found : nullptr;
}

void LevelHud::CancelBooster() {
    for (auto& booster : boosterUI) booster->CancelBooster();
}

void LevelHud::ShowBoosterGuide(Ref<Booster> selected) {
    // With nothing selected every button can be pressed; otherwise only the selected one, which
    // leaves a way to press it again.
    for (auto& booster : boosterUI) booster->button->interactable = !selected || booster == selected;
    ZVUtil::SetActive(guide, bool(selected));
    // The background is optional, and BuildLevelHud leaves it empty.
    if (background)
        engine::Tint(background, selected ? engine::Color{0.45f, 0.4f, 0.5f, 1} : engine::White, 0.35f);
    // The end of a selection needs no icon or text. It refreshes the counts instead, since the
    // badges were hidden when the selection began.
    if (!selected) return UpdateTextBoosterCount();
    for (auto& booster : boosterUI) ZVUtil::Hide(booster->buttonNumberObj); // nobody can take another
    guideIcon->sprite = selected->itemImage->sprite;
    guideText->SetText(game::CustomLocalization::Get(selected->textGuide));
}

} // namespace classic
