/*
 * Runs a slot machine whose outcome is drawn before the reels move. ButtonSpinGem takes the gems
 * and DoSpin draws the result; Update then turns the reels until the last one stops, and
 * ShowResult shows the win, a jackpot after a celebration. untold carries the coins from DoSpin
 * until ShowReward or Disabled has told of them, and both set it back to 0. SetResting locks the
 * buttons from the start of a play until its result is shown, so no second play can begin in
 * between.
 */
#include "events/daily/popup_slots_machine.h"

#include "core/basics/frame_time.h"
#include "core/player/player_data.h"
#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "events/daily/midnight.h"
#include "rewards/give_rewards.h"
#include "services/ads/ad_button_utility.h"
#include "shop/store/popup_gem_store.h"

namespace game {

using engine::Ref;

namespace {

constexpr float ItemHeight = 200;
constexpr float JackpotTime = 6.7f;

// Image 0 rests at -200, 1 at 0 and 2 at 200. The conversion comes before the subtraction, as an
// unsigned 0 - 1 would wrap round to a huge number.
float RestOf(size_t image) { return (float(image) - 1) * ItemHeight; }

} // namespace

// Also after it was hidden in the middle of a play.
void PopupSlotsMachine::Show() {
    // Stop needs no new draw: results still holds the interrupted play's, so the reels come to
    // rest on what it paid.
    for (size_t i = 0; i < items.size(); i++)
        if (items[i].isTurning) Stop(items[i], int(i));
    EndCelebration();
    SetResting(true);
    lights->Rest();
    UpdateWonCoinsUI(0);
    look.CostLabel->SetNumber(spinGemCost);
    AnimateShow();
}

void PopupSlotsMachine::SetResting(bool isResting) {
    for (const auto& button : {look.BtnSpin, look.BtnClose, look.BtnPayTable})
        button->interactable = isResting;
    look.SpinningObject->SetActive(!isResting);
    look.RestingObject->SetActive(isResting);
}

void PopupSlotsMachine::UpdateWonCoinsUI(int coins) {
    look.WonLabel->SetText(CustomLocalization::GetWith("won_coins", coins));
}

// ---- a play

void PopupSlotsMachine::ButtonSpinGem() {
    // The buttons are open again during a celebration, so this tap must not pay for a new play; it
    // only brings the reward forward.
    if (celebration.IsRunning()) return ShowReward(); // the impatient see their jackpot now
    PlayerData& player = PlayerData::Current();
    if (player.gemCount < spinGemCost) return OpenGemStore(Popup::CurrentPopupBehaviour::Close);
    player.AddGem(-spinGemCost);
    TellCounter(RewardType::CurrencyGem, false);
    DoSpin();
}

void PopupSlotsMachine::DoSpin() {
    JackpotUI->OnClose(); // it hides what this play wins
    engine::Destroy(RibbonsObject);
    UpdateWonCoinsUI(0);
    SetResting(false);
    results = SlotMachine::Play();
    untold = SlotMachine::PrizeOf(results);
    float time = spinDurationTime;
    for (Reel& reel : items) {
        // Each reel gets a longer time than the one before: 2, 2.4 and 2.8 seconds for the first
        // three. Update relies on this, as it takes the last reel's stop for the end of the play.
        reel.RotateTime = time;
        reel.isTurning = true;
        time += spinColumbAddTime;
    }
    LoopAudioSource = AudioManager::Instance()->PlayLoop("slots_spin", -1);
    lights->StartLight();
}

void PopupSlotsMachine::Update() {
    if (!items.back().isTurning) return;
    const float seconds = FrameTime();
    for (size_t i = 0; i < items.size(); i++)
        if (items[i].isTurning) Turn(items[i], int(i), seconds);
    // Checked again after the turning, so that SpinFinished runs once, in the very frame in which
    // the last reel stopped.
    if (!items.back().isTurning) SpinFinished();
}

// The images fall, and the lowest one comes back above the others. The first to do so after the reel's time
// is up stops it.
void PopupSlotsMachine::Turn(Reel& reel, int column, float seconds) {
    reel.RotateTime -= seconds;
    bool hasComeRound = false;
    for (const auto& image : reel.images) {
        engine::SceneObject& object = *image->object;
        float y = object.LocalPosition().y - speed * seconds;
        // With three images, one that reaches -400 goes up by 600 to 200. At 3000 units a second,
        // some image does so every 200 / 3000 of a second, so a reel whose time is up turns on for
        // about a fifteenth of a second at most. What overshoots -400 is kept, and the gaps
        // between the images stay even.
        if (y <= -2 * ItemHeight) {
            y += float(reel.images.size()) * ItemHeight;
            hasComeRound = true;
        }
        object.SetLocalPosition({object.LocalPosition().x, y, 0});
        image->SetAlpha(0.4f); // 15 pictures a second would flicker
    }
    if (!hasComeRound || reel.RotateTime > 0) return;
    Stop(reel, column);
    AudioManager::Instance()->Play("slots_spin_stop");
}

void PopupSlotsMachine::Stop(Reel& reel, int column) {
    reel.isTurning = false;
    for (size_t i = 0; i < reel.images.size(); i++) {
        // Only the middle image counts. Its neighbours are drawn afresh and mean nothing for the
        // prize.
        const int item = i == 1 ? results[column] : SlotMachine::RandomResult(column);
        reel.images[i]->sprite = engine::GetSprite(SlotsPictures[item]);
        reel.images[i]->object->SetLocalPosition({0, RestOf(i), 0});
        reel.images[i]->SetAlpha(1);
    }
}

void PopupSlotsMachine::SpinFinished() {
    if (LoopAudioSource) LoopAudioSource->Stop();
    // The reels stand for half a second before the result. The buttons are still locked then, and
    // untold still holds the win, so Disabled can tell of it if the pop-up goes now.
    DelayDo(engine::Seconds{0.5}, [this] { ShowResult(); });
}

void PopupSlotsMachine::ShowResult() {
    // Comes before the reward, so that during a jackpot the spin button can be used to cut the
    // celebration short.
    SetResting(true);
    UpdateWonCoinsUI(untold);
    if (untold == 0) return lights->StopLight();
    lights->WinLight();
    if (!SlotMachine::IsJackpot(results)) {
        AudioManager::Instance()->Play("wheel_win");
        return ShowReward();
    }
    AudioManager::Instance()->Play("jackpot");
    confetti->SetActive(true);
    textEffect = engine::Instantiate(TextEffectOf("jackpot"), object);
    textEffect->picture->sortingOrder = 90; // over the pop-up, and under the items of a reward
    textEffect->object->Parent()->SetLocalScale(engine::Vec3(42));
    // Kept so that EndCelebration can stop it; otherwise a player who tapped ahead would get a
    // second, empty reward when the time is up.
    celebration = DelayDo(engine::Seconds{JackpotTime}, [this] { ShowReward(); });
}

void PopupSlotsMachine::EndCelebration() {
    celebration.Stop();
    if (textEffect) engine::Destroy(textEffect->object->Parent());
    confetti->SetActive(false);
}

void PopupSlotsMachine::ShowReward() {
    EndCelebration();
    // Emptied before the reward is shown, so that Disabled doesn't tell of the same coins again if
    // the pop-up goes while they are on show.
    const int coins = std::exchange(untold, 0);
    ShowRewards({{RewardType::CurrencyCoin, coins}},
                {.spacing = {1, 1}, .landed = [] { AudioManager::Play_SFX(AudioClipId::AddCoin); }});
}

// ---- how it ends

void PopupSlotsMachine::OnShowPaytable(bool isOpen) {
    // Hides the buttons rather than locking them, so it doesn't mix with SetResting. CanClose
    // looks at both states of the close button, and so refuses while the sheet is open.
    for (const auto& button : {look.BtnSpin, look.BtnClose, look.BtnPayTable}) // they look out from under it
        button->object->SetActive(!isOpen);
}

void PopupSlotsMachine::CloseButtonPressed() {
    CloseInternal();
    KW::AdButtonUtility::ShowAds(false);
}

// Taken away before it could show what was won.
void PopupSlotsMachine::Disabled() {
    if (LoopAudioSource) LoopAudioSource->Stop();
    // The coins were never shown flying in, so the counter is brought up to date directly.
    if (untold > 0) TellCounter(RewardType::CurrencyCoin);
    untold = 0;
}

void PopupSlotsMachine::CloseAtMidnight() {
    // Each return to the app measures the time anew, 600 seconds at 23:50, and the earlier wait
    // has to go, or it could close the pop-up at a moment reckoned from an older clock.
    midnight.Stop();
    midnight = DelayDo(engine::Seconds{SecondsToMidnight()}, [this] { CloseInternal(); });
}

// ---- how it is made

namespace {

PopupSlotsMachine::Reel AddReel(const engine::ui::Builder& window) {
    PopupSlotsMachine::Reel reel;
    for (size_t i = 0; i < 3; i++)
        reel.images.push_back(
            window.Image({.picture = SlotsPictures[i], .at = {0, RestOf(i)}, .size = {172, 172}}));
    return reel;
}

Ref<PopupPayTable> AddPayTable(const engine::ui::Builder& place) {
    auto sheet = place.Add<PopupPayTable>();
    sheet->look = AddPayTableLook(place);
    for (int item = 0; item < SlotMachine::ItemCount; item++)
        for (int count = 1; count <= 3; count++)
            if (int coins = SlotMachine::PrizeOf(item, count))
                sheet->look.prizes[item][count - 1]->SetNumber(coins);
    sheet->look.close->onClick += {sheet, &PopupPayTable::Close};
    return sheet;
}

Ref<PopupSlotsMachine> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "slot machine", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupSlotsMachine>();
    popup->look = AddSlotsLook(place);
    const SlotsLook& look = popup->look;
    // Update reads items.back(), so there has to be at least one reel before the first frame.
    for (const auto& window : look.reels)
        popup->items.push_back(AddReel(engine::ui::Builder(*window->object)));
    popup->lights = place.Add<SlotsLightUI>();
    popup->lights->Lights = look.lights;
    const auto confetti = place.Empty({.name = "jackpot", .anchor = engine::ui::Fill});
    Popup::AddConfetti(confetti);
    popup->confetti = confetti.Hidden();

    popup->JackpotUI = place.Add<JackpotUI>();
    popup->JackpotUI->look = look.jackpot;
    look.ribbon->onClick += {popup->JackpotUI, &JackpotUI::Toggle};

    popup->popupPayTable = AddPayTable(place);
    // The sheet calls back through this link when it opens and closes, so it has to be set before
    // the pay table button can be tapped.
    popup->popupPayTable->popup = popup;
    look.BtnSpin->onClick += {popup, &PopupSlotsMachine::ButtonSpinGem};
    look.BtnClose->onClick += {popup, &PopupSlotsMachine::CloseButtonPressed};
    look.BtnPayTable->onClick += {popup->popupPayTable, &PopupPayTable::Show};
    return popup;
}

} // namespace

const engine::Template<PopupSlotsMachine> PopupSlotsMachineTemplate{"PopupSlotsMachine", Recipe};

} // namespace game
