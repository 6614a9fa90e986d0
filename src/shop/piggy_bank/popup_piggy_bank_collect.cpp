/*
 * Adds a won level's bonus to the pig, then plays it as gems flying in. The stash is made and
 * saved in Started, before anything moves, so the animation only replays amounts that are already
 * settled. Show starts the routine, which sends the gems and counts the numbers; each landing gem
 * looks at the shared full flag to either vanish or bounce off. The routine then closes the
 * pop-up, which fades out.
 */
#include "shop/piggy_bank/popup_piggy_bank_collect.h"

#include "core/player/model.h"
#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "engine/input/colliders.h"
#include "engine/motion/ui_tweens.h"
#include "shop/piggy_bank/piggy_bank_utility.h"

namespace game {

using engine::Ease;
using engine::Ref;
using engine::Seconds;
using engine::Vec3;

namespace {

constexpr int Gems = 5;
constexpr float FlyingTime = 0.5f, Interval = 0.2f, FadeTime = 0.5f;

} // namespace

void PopupPiggyBankCollect::Started() {
    PiggyBankData& pig = PlayerData::Current().piggyBankData;
    // Drawn before OnStash, for the level the pig has now.
    bonusCount = PiggyBankUtility::GetBonusRange(pig.level).GetRandom();
    beforeStashGemCount = pig.gemCount;
    PiggyBankUtility::OnStash(bonusCount);
    afterStashGemCount = pig.gemCount;
    Model::Instance().Save();
    // Equal counts mean that nothing was taken: the pig was full already, or the store is being
    // asked for it and OnStash left it alone. A bonus that fits in part is found later, in
    // ShowCount.
    isFull = beforeStashGemCount == afterStashGemCount;
    look.bonusText->SetText("+" + std::to_string(bonusCount));
    ShowCount(beforeStashGemCount);
}

void PopupPiggyBankCollect::Show() {
    canClose = false;
    PopupAnimationUtility::AnimadeAlpha(canvasGroup, Ease::InOutQuad, 0, 1, FadeTime);
    Run(Collect());
}

void PopupPiggyBankCollect::ShowCount(int gems) {
    const int most = PiggyBankUtility::GetSmashRange(PlayerData::Current().piggyBankData.level).max;
    // The count runs to the whole bonus, past what was stashed. With 75 gems, a bonus of 10 and
    // room for 80, it stops at 80 on screen, and the step to 81 sets the full flag. With 70 + 10
    // it ends at 80 without the message.
    const int shown = std::min(gems, afterStashGemCount);
    look.gemText->SetNumber(shown);
    FillPig(look, float(shown) / float(most));
    isFull |= gems > afterStashGemCount;
    look.fullMessageText->object->SetActive(isFull);
}

//     0 s    it appears
//     0.5    the first of five gems flies, 0.2 s before the next; the bonus counts down
//     1      the pig counts up
//     3.05   it goes
engine::Routine PopupPiggyBankCollect::Collect() {
    co_await Seconds{0.5};
    // Aims at the sum before the cap, since ShowCount recognises an overflow by the excess. The
    // delay equals the flying time, so the pig starts to count as the first gem lands.
    engine::Count(beforeStashGemCount, beforeStashGemCount + bonusCount, 0.5f, this,
                  &PopupPiggyBankCollect::ShowCount)
        .SetDelay(0.5f)
        .SetEase(Ease::Linear);
    // Lasts 0.2 * 4 = 0.8 s, from the first gem's start to the last one's, when the label is
    // hidden.
    engine::Count(bonusCount, 0, Interval * (Gems - 1), look.bonusText, [](engine::ui::Text& text, int left) {
        text.SetText("+" + std::to_string(left));
    }).SetEase(Ease::Linear);
    for (int i = 0; i < Gems; i++) {
        Fly(collectGemTransforms[i]);
        if (i == Gems - 1) look.bonus->SetActive(false);
        co_await Seconds{Interval};
    }
    // The loop ends at 0.5 + 5 * 0.2 = 1.5 s, and this adds 0.5 + 0.8 + 0.25 = 1.55. The last gem
    // starts at 1.3 s and lands at 1.8, which leaves 1.25 s to see it bounce.
    co_await Seconds{FlyingTime + Interval * (Gems - 1) + 0.25f};
    canClose = true;
    CloseInternal();
    // What comes after it is a pop-up too: no flash of light between them.
    if (postAnimateHideEvent) Popup::PopupSystem::Instance()->ForceBackgroundEffectActive(true);
}

void PopupPiggyBankCollect::Fly(Ref<engine::ui::RectTransform> gem) {
    const Vec3 from = look.source->object->Position();
    const Vec3 over = look.control->object->Position();
    const Vec3 to = look.target->object->Position();
    gem->object->SetActive(true);
    PopupAnimationUtility::MoveOver(gem, from, over, to, FlyingTime)
        .SetEase(Ease::Linear)
        .OnComplete(this, &PopupPiggyBankCollect::Land, gem);
}

void PopupPiggyBankCollect::Land(Ref<engine::ui::RectTransform> gem) {
    AudioManager::Play_SFX(AudioClipId::AddCoin);
    // Decided at each landing, so when the bonus fits in part, early gems can vanish in the pig
    // and later ones bounce off.
    if (!isFull) return gem->object->SetActive(false);
    engine::Random& random = engine::App::Get().random; // it bounces off, up and to either side
    // Over 0 to 180 degrees the sine isn't negative, so the push has no downward part, while the
    // cosine gives left or right.
    const float angle = glm::radians(random.Range(0.0f, 180.0f));
    const auto body = gem->object->Get<engine::Body2D>();
    body->isReleased = true;
    body->Push(random.Range(40.0f, 70.0f) * engine::Vec2(std::cos(angle), std::sin(angle)));
    body->spin = random.Range(400.0f, 1000.0f);
}

void PopupPiggyBankCollect::Close(bool forceDestroying) {
    PopupAnimationUtility::AnimadeAlpha(canvasGroup, Ease::InOutQuad, 1, 0, FadeTime);
    AfterAnimation(FadeTime, {this, [forceDestroying](PopupPiggyBankCollect& me) {
                                  me.TerminateInternal(forceDestroying);
                                  me.postAnimateHideEvent();
                              }});
}

namespace {

Ref<PopupPiggyBankCollect> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "piggy bank collect", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupPiggyBankCollect>();
    popup->look = AddPiggyBankCollectLook(place);
    // Collect indexes these from 0 to Gems - 1, so there must be exactly as many. They stay hidden
    // until Fly shows them.
    for (int i = 0; i < Gems; i++) {
        const auto gem = place.Image({.name = "gem", .picture = "icons/gem", .size = {96, 96}}).Hidden();
        gem.Add<engine::Body2D>()->mass = 5;
        popup->collectGemTransforms.push_back(gem);
    }
    return popup;
}

} // namespace

const engine::Template<PopupPiggyBankCollect> PopupPiggyBankCollectTemplate{"PopupPiggyBankCollect", Recipe};

} // namespace game
