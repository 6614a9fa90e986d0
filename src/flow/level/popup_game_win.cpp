/*
 * Shows the prize of a won level, offers more of it for an ad, and leads home. The prize already
 * belongs to the player, so Refresh takes it off the totals and Collect counts back up to them.
 * Show plays the entrance once; the way on opens after some seconds, or when an ad's addition has
 * been counted. OnPressContinue then sets isBonusCollecting, which freezes Refresh and bars a
 * second press, and CollectAndLeave waits for the coins before it loads home.
 */
#include "flow/level/popup_game_win.h"

#include "core/player/membership.h"
#include "core/popups/popup_animation_utility.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/audio_manager.h"
#include "effects/letters/flower_effect_victory.h"
#include "effects/letters/text_effect_victory.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/ui_tweens.h"
#include "flow/level/after_win.h"
#include "flow/level/level_scenes.h"
#include "rewards/credit.h"
#include "services/ads/reported_ads.h"
#include "services/remote/remote_config.h"
#include "services/reports/app_event_tracker.h"

namespace game {

using engine::Ease;
using engine::Ref;
using engine::Routine;
using engine::Seconds;
using engine::Vec3;

namespace {

constexpr float ContinueAfter = 5; // seconds
constexpr float FlyingTime = 1, FlyingInterval = 0.2f;

// From its place over the control point to the counter.
void Fly(Ref<engine::ui::Image> icon, Vec3 from, Vec3 over, Vec3 to, AudioClipId landed) {
    ZVUtil::Show(icon);
    PopupAnimationUtility::MoveOver(icon, from, over, to, FlyingTime)
        .SetEase(Ease::InOutSine)
        .OnComplete(icon, [landed](engine::ui::Image& flown) {
            // Each icon sounds at its own landing, so a row of coins is heard 0.2 s apart.
            flown.object->SetActive(false);
            AudioManager::Play_SFX(landed);
        });
}

// What an ad adds to it: it makes three times as much of it, and still more for members.
int MoreForAd(const PopupGameWin::Prize& prize) {
    const float membersTimes = prize.type == RewardType::CurrencyGem ? 5 : 4.5f;
    const float times = IsSeniorMember(PlayerData::Current()) ? membersTimes : 3;
    // Only the addition, as the bonus itself is credited already: 40 coins make 120, so 80 are
    // added. The cast drops fractions: for a senior member 25 coins make 112.5, cut to 112, so 87
    // are added.
    return int(times * float(prize.bonus)) - prize.bonus;
}

} // namespace

// ---- what was won

void PopupGameWin::SetBonusCoin(int bonusCoinCount) {
    // Both amounts come before Refresh, which works out the counters and the ad labels from them.
    coins.bonus = bonusCoinCount;
    gems.bonus = GemsOfWin;
    Refresh();
}

void PopupGameWin::Refresh() {
    if (isBonusCollecting) return; // the counters count up
    const PlayerData& player = PlayerData::Current();
    // With 340 coins, 40 of them just won, the counter starts at 300. If less than the bonus is
    // left, it starts at 0 and not below.
    coins.current = std::max(player.cointCount - coins.bonus, 0);
    gems.current = std::max(player.gemCount - gems.bonus, 0);
    for (const Prize* prize : {&coins, &gems}) {
        ZVUtil::ChangeText(prize->look.bonusText, prize->bonus);
        ZVUtil::ChangeText(prize->look.counterText, prize->current);
        ZVUtil::ChangeText(prize->look.more->label, "+" + std::to_string(MoreForAd(*prize)));
        ZVUtil::SetActive(prize->look.seniorTag, IsSeniorMember(player));
    }
}

void PopupGameWin::Show() {
    AnimateShow();
    // A shop lay over it: that has ended the wait for the way on, and the offers have been seen.
    if (hasAppeared) return AllowContinue();
    hasAppeared = true;
    Appear();
    Run(Cheer());
    DelayDo(Seconds{ContinueAfter}, [this] {
        if (canGetMore) AllowContinue(); // else once that has been counted
    });
}

//     0 s    the house stands there, the counters come from above
//     0.75   its ribbon, the chick
//     1.75   what was won
//     2.75   the shutters with the offers, one after the other
//     5      the way on
void PopupGameWin::Appear() {
    const auto fadeIn = [](const auto& group, float delay) {
        group->alpha = 0;
        engine::Fade(group, 1, 0.4f).SetDelay(delay);
    };
    const auto grow = [fadeIn](const auto& group, float delay) {
        fadeIn(group, delay);
        group->object->SetLocalScale(Vec3(0.35f));
        engine::Scale(group, 1, 0.5f).SetEase(Ease::OutBack).SetDelay(delay);
    };
    grow(look.ribbon, 0.75f);
    look.character->object->SetLocalScale(Vec3(0));
    // The chick flaps at 1.6 s: 1.1 s of delay and 0.5 s of growing.
    engine::Scale(look.character, 1, 0.5f)
        .SetEase(Ease::OutBack)
        .SetDelay(1.1f)
        .OnComplete(look.chick, &Popup::Chick::Flap);
    // Staggers the gem behind the coin: the bonuses come at 1.75 and 1.9 s, the shutters at 2.75
    // and 3.05 s.
    float after = 0;
    for (const WinLook::Good* good : {&look.coin, &look.gem}) {
        // Read before the counter is lifted by 160, as this is where it has to come back to.
        const engine::Vec2 place = good->counter->AnchoredPosition();
        good->counter->SetAnchoredPosition(place + engine::Vec2(0, 160));
        engine::MoveAnchored(good->counter, place, 0.5f).SetEase(Ease::OutBack);
        grow(good->bonus, 1.75f + after);
        fadeIn(good->shutter, 2.75f + 2 * after);
        after += 0.15f;
    }
    fadeIn(look.orText, 4.3f); // where the flower stood
    // Unseen and untouchable until AllowContinue undoes both.
    look.continueGroup->alpha = 0;
    look.continueGroup->blocksTouches = false;
}

// The news stands in the place of the way on, until that appears.
Routine PopupGameWin::Cheer() {
    co_await Seconds{1.25};
    const Vec3 place = look.continueGroup->object->Position() + Vec3(0, 0.35f, 0);
    const auto stand = [&](auto effect, float scale) {
        effect->object->SetPosition(place);
        // At a world scale of 0.01, for example, 0.45 becomes 45 here and appears as 0.45 in the
        // world.
        effect->object->SetLocalScale(scale / object->WorldScale()); // it is measured in units of the world
        effect->Play();
    };
    const auto flower = engine::Instantiate(FlowerEffectVictoryTemplate, object);
    // Raising each by one keeps the pictures in their order among themselves.
    for (const auto& picture : flower->object->AllInChildren<engine::SpriteRenderer>())
        picture->sortingOrder++;
    stand(flower, 0.45f);
    const auto title = engine::Instantiate(TextEffectVictoryTemplate, object);
    for (const auto& letter : title->object->AllInChildren<engine::TextRenderer>()) letter->sortingOrder = 3;
    stand(title, 0.62f);
    // At 1.25 + 2.8 = 4.05 s the flower begins to shrink, just before orText fades in at 4.3 s.
    // The title stays.
    co_await Seconds{2.8};
    if (flower) engine::Scale(flower, 0, 0.3f);
}

void PopupGameWin::AllowContinue() {
    canPressContinue = look.continueGroup->blocksTouches = true;
    engine::Fade(look.continueGroup, 1, 0.3f);
}

// ---- more of it for an ad

void PopupGameWin::HideOffers() {
    canGetMore = false;
    ZVUtil::Hide(coins.look.more);
    ZVUtil::Hide(gems.look.more);
    ZVUtil::Hide(look.orText);
}

void PopupGameWin::GetMore(Prize& prize) {
    if (!canClose || !canGetMore) return;
    // Worked out before the ad, so that a change of membership during it doesn't alter what is
    // credited.
    const int more = MoreForAd(prize);
    ShowRewardedAd("match3win_bonuscoin50%", [me = Ref(this), &prize, type = prize.type, more] {
        Credit({{type, more}}); // whatever has become of the pop-up, and its prize with it
        AudioManager::Play_SFX(AudioClipId::DailyBonus);
        if (me) me->CountUp(prize, more);
    });
}

void PopupGameWin::CountUp(Prize& prize, int more) {
    HideOffers();
    // The button may be visible already; it stays without effect until the count ends.
    canPressContinue = false;
    const int before = prize.bonus;
    // Raised at once, in step with the credit: 340 coins with a bonus of 40 become 420 with 120,
    // and Refresh still finds 300 as the start.
    prize.bonus += more;
    engine::Count(before, prize.bonus, 1, prize.look.bonusText, &engine::ui::Text::SetNumber)
        .OnComplete(this, &PopupGameWin::AllowContinue);
}

void PopupGameWin::GetMore50PercentCoin() { GetMore(coins); }
void PopupGameWin::GetMoreGems() { GetMore(gems); }

// ---- home

void PopupGameWin::OnPressContinue() {
    if (!canPressContinue || isBonusCollecting) return;
    isBonusCollecting = true;
    HideOffers();
    ZVUtil::Hide(look.continueGroup);
    // The gems run alongside and nobody waits for them: with four icons against five they are done
    // before the coins.
    Run(Collect(gems, AudioClipId::AddGem));
    Run(CollectAndLeave());
}

// It flies to its counter, which counts up meanwhile.
Routine PopupGameWin::Collect(Prize prize, AudioClipId landed) {
    // The time from the first landing to the last. Five coins give 0.8 s, so the counter runs from
    // 1 s to 1.8 s, and the bonus fades as the last one takes off. It counts on at least one icon,
    // which Recipe provides.
    const float duration = FlyingInterval * float(prize.icons.size() - 1);
    engine::Fade(prize.look.bonus, 0, 0.3f).SetDelay(duration);
    engine::Count(prize.current, prize.current + prize.bonus, duration, prize.look.counterText,
                  &engine::ui::Text::SetNumber)
        .SetDelay(FlyingTime);
    const Vec3 from = prize.look.bonusImage->object->Position();
    const Vec3 to = prize.look.counterIcon->object->Position();
    for (const auto& icon : prize.icons) {
        // The control point lies straight above the start at the counter's height, so the icon
        // rises first and then bends sideways.
        Fly(icon, from, {from.x, to.y, from.z}, to, landed);
        co_await Seconds{FlyingInterval};
    }
}

Routine PopupGameWin::CollectAndLeave() {
    co_await Collect(coins, AudioClipId::AddCoin);
    // Collect returns at 1 s, after its last pause, with coins still in the air. Another 1 + 1 +
    // 0.25 s make it 3.25 s, well after the last landing at 1.8 s.
    co_await Seconds{FlyingTime + FlyingInterval * float(coins.icons.size()) + 0.25f};
    const auto ads = AdvertisementManager::Instance();
    if (AdvertisementRemoteConfigHandler::Instance().showAdsBeforeShowWin || !ads->ShouldShowInterAdOnWin())
        LoadHome();
    else
        ShowInterstitialAd("win", LoadHome, AdCount::BeginsAnew);
}

// ---- how it looks

namespace {

Ref<PopupGameWin> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "win", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupGameWin>();
    popup->look = AddWinLook(place);
    const WinLook& look = popup->look;
    // The prizes hold copies of these parts, so look has to be filled before them.
    popup->coins.look = look.coin;
    popup->gems.look = look.gem;
    const auto addIcons = [&](PopupGameWin::Prize& prize, const char* picture, int count) {
        for (int i = 0; i < count; i++)
            prize.icons.push_back(place.Image({.name = "flying", .picture = picture}).Hidden());
    };
    // These numbers also set how long Collect counts and how long CollectAndLeave waits.
    addIcons(popup->coins, "icons/coin", 5);
    addIcons(popup->gems, "icons/gem", 4);
    look.coin.more->onClick += {popup, &PopupGameWin::GetMore50PercentCoin};
    look.gem.more->onClick += {popup, &PopupGameWin::GetMoreGems};
    look.continueButton->onClick += {popup, &PopupGameWin::OnPressContinue};
    return popup;
}

} // namespace

const engine::Template<PopupGameWin> GameWin{"PopupGameWin", Recipe};

} // namespace game
