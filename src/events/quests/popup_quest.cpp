/*
 * Runs the daily quests' pop-up: it fills the rows, pays claimed quests with a stream of gems, and
 * opens chests on the way. Recipe builds it and ties the buttons to row numbers; a press then
 * looks up the quest in `allQuest` by that number, so rows and list must have the same order.
 * Changes end in UpdateAllQuestViews, which also starts any chest that is due. While gems fly,
 * canClaim and canClose are false, and further claims, gifts and the closing at the countdown's
 * end are held back.
 */
#include "events/quests/popup_quest.h"

#include "core/basics/event_dispatcher.h"
#include "core/player/player_data.h"
#include "core/sound/audio_manager.h"
#include "engine/lists.h"
#include "engine/motion/ui_tweens.h"
#include "events/quests/quest_utility.h"
#include "rewards/give_rewards.h"
#include "services/ads/reported_ads.h"
#include "services/reports/app_event_tracker.h"

namespace game {

using engine::Ref;

namespace {

// The change button, the double claim and the tick share one place on the note, so the conditions
// below must not hold for two of them at once.
void Fill(const QuestRow& row, const Quest& quest) {
    row.descriptionText->SetText(QuestUtility::GetQuestDescription(quest));
    row.rewardText->SetText("x" + std::to_string(quest.config->rewardCount));
    row.progressBar->SetSilently(quest.Progress());
    row.progressText->SetText(std::to_string(quest.currentCount) + "/" +
                              std::to_string(quest.config->targetCount));
    row.claimButton->object->SetActive(quest.IsClaimable());
    row.claimButtonX2->object->SetActive(quest.IsClaimable());
    row.changeButton->object->SetActive(!quest.IsCompleted());
    row.tick->SetActive(quest.claimed);
}

// In the order of QuestUtility's chest numbers. Nothing checks the range, so ChestCount must not
// grow beyond these three.
Ref<engine::ui::Button> ButtonOf(const QuestsLook& look, int chest) {
    const Ref<engine::ui::Button> buttons[] = {look.gift3QuestButton, look.gift7QuestButton,
                                               look.gift10QuestButton};
    return buttons[chest];
}

} // namespace

void PopupQuest::Created() {
    PopupBase::Created();
    currentGemEdgeSnap = {look.currentGem, {0, 1.2f}};
    currentGemEdgeSnap.hidePosition.y += currentGemEdgeSnap.showPosition.y; // it hides above its place
    look.gemCountText->SetNumber(PlayerData::Current().gemCount);
    for (auto change : {GlobalEventId::GemChange, GlobalEventId::GemAnimChange})
        EventDispatcher<GlobalEventId>::Instance().RegisterEvent(change, {this, &PopupQuest::GemsChanged});
    // The rows must exist by now, or nothing would pulse; Recipe adds them.
    for (const QuestRow& row : rows) // it shows only while there is something to claim
        engine::Scale(row.claimButton->label, 1.14f, 0.5f)
            .SetEase(engine::Ease::InOutSine)
            .SetLoops(engine::Endless, engine::Loop::BackAndForth);
}

// The rows are filled before the pop-up appears. The list starts halfway, so that the scroll after
// the opening animation has a way to go, and the event for it is set before that animation starts.
void PopupQuest::Show() {
    UpdateAllQuestViews();
    look.scrollRect->SetVertical(0.5f);
    postAnimateShowEvent = {this, &PopupQuest::ScrollToFinishedQuest};
    AnimateShow();
    currentGemEdgeSnap.SetPositionVisibility(false);
    currentGemEdgeSnap.Show(0.25f);
}

// It looks for no quest: it runs the list to vertical position 1, so what the player meets there
// depends on the order of SortedQuests.
void PopupQuest::ScrollToFinishedQuest() {
    engine::ScrollTo(look.scrollRect, {0, 1}, 0.6f).SetEase(engine::Ease::Linear).SetDelay(0.6f);
}

void PopupQuest::UpdateAllQuestViews() {
    const auto& quests = QuestUtility::SortedQuests();
    for (size_t i = 0; i < rows.size(); i++) {
        // Rows without a quest are switched off: with 8 quests, rows 8 and 9. Quests beyond the
        // last row are not shown.
        rows[i].note->object->SetActive(i < quests.size());
        if (i < quests.size()) Fill(rows[i], *quests[i]);
    }
    look.progress->SetSilently(float(QuestUtility::CountClaimed()));
    countdown->Begin(QuestUtility::SecondsLeft, {this, &PopupQuest::CloseWhenPossible});
    ShowChests();
}

// Runs at each refresh, so an opening can be scheduled twice within the 0.1 seconds. UnboxProgress
// then stops if OpenChest has nothing more to give.
void PopupQuest::ShowChests() {
    for (int chest = 0; chest < QuestUtility::ChestCount; chest++) {
        const Ref<engine::ui::Button> button = ButtonOf(look, chest);
        button->object->SetActive(!QuestUtility::IsChestOpened(chest));
        if (!QuestUtility::CanOpenChest(chest)) continue;
        // The swing starts at -6 degrees and goes to 6 and back, so it is even on both sides.
        button->object->SetLocalEuler({0, 0, -6}); // it rattles until its gift is shown
        engine::RotateZ(button, 6, 0.08f).SetLoops(engine::Endless, engine::Loop::BackAndForth);
        DelayDo(engine::Seconds{0.1}, [this, chest] { UnboxProgress(chest); });
    }
}

// Some may have been bought in a shop that lies over it.
void PopupQuest::GemsChanged(const std::any&) {
    // During the flight the counter's text is being counted up, and setting the final number here
    // would make it jump.
    if (!canClaim) return; // its own are flying
    look.gemCountText->SetNumber(PlayerData::Current().gemCount);
    UpdateAllQuestViews();
}

void PopupQuest::CloseWhenPossible() {
    LoopDelayDo([this] { return !canClose; }, [this] { CloseInternal(); });
}

// Called by the timer in ShowChests and by a press on the chest. The goods are taken at once and
// just their showing waits, so the lambda keeps its own copy of them.
void PopupQuest::UnboxProgress(int chest) {
    const std::vector<Reward> goods = QuestUtility::OpenChest(chest);
    if (goods.empty()) return;
    // Once the gems just claimed have arrived: the gift covers their counter.
    LoopDelayDo([this] { return !canClaim; },
                [this, goods] {
                    UpdateAllQuestViews();
                    AudioManager::Play_SFX(AudioClipId::Purchased);
                    ShowRewards(goods);
                });
}

// ---- a reward

std::shared_ptr<Quest> PopupQuest::QuestOf(int row) {
    // Sorting can give a row another quest, so this is asked at the moment of the press. `at`
    // throws for a row without a quest.
    return PlayerData::Current().questData.allQuest.at(row);
}

void PopupQuest::OnClaim(int row) {
    if (canClaim) Claim(QuestOf(row), 1);
}

// The quest is picked before the ad, because the rows may be in another order when it ends. If the
// pop-up is gone by then, the reward is still paid, but without flying gems.
void PopupQuest::OnClaimX2(int row) {
    if (!canClaim) return;
    AdvertisementManager::Instance()->ShowRewardedAd([me = Ref(this), quest = QuestOf(row)] {
        if (me)
            me->Claim(quest, 2);
        else if (QuestUtility::Claim(*quest, 2))
            TellCounter(RewardType::CurrencyGem);
    });
}

// The row is found anew from the quest. Its position and the old gem count have to be read before
// the claim, since paying changes the count and the refresh may move the quest to another row. A
// refused claim leaves without sound or gems.
void PopupQuest::Claim(const std::shared_ptr<Quest>& quest, int multiplier) {
    const int row = engine::IndexIn(PlayerData::Current().questData.allQuest, quest);
    const engine::Vec3 from = rows.at(row).gemIcon->object->Position();
    const int gemsBefore = PlayerData::Current().gemCount;
    if (!QuestUtility::Claim(*quest, multiplier)) return;
    AudioManager::Play_SFX(AudioClipId::Purchased);
    UpdateAllQuestViews();
    ShowClaimed(gemsBefore, quest->config->rewardCount * multiplier, from);
    // Comes after ShowClaimed has cleared canClaim, so if this leads to GemsChanged, the running
    // count is left alone.
    TellCounter(RewardType::CurrencyGem, false);
}

// Starts the stream at the row and locks claims and closing until the count is through. The rate
// grows with the reward: 5 gems doubled give 10 and a rate of 30. The count waits for as long as a
// gem travels, so the number begins to rise when the first one arrives.
void PopupQuest::ShowClaimed(int gemsBefore, int reward, engine::Vec3 from) {
    canClaim = canClose = false;
    collectParticles->object->SetPosition(from);
    collectParticles->SetSpawnRate(float(reward) * 3);
    collectParticles->Play();
    engine::Count(gemsBefore, PlayerData::Current().gemCount, collectParticles->GetDuration(),
                  look.gemCountText, [](engine::ui::Text& text, int gems) { text.SetNumber(gems); })
        .SetDelay(collectParticles->GetParticleMoveDuration())
        .OnStart(this, [reward](PopupQuest& me) { me.Run(me.PlayGemSounds(reward)); })
        .OnComplete(this, [](PopupQuest& me) {
            me.canClaim = me.canClose = true;
            me.ScrollToFinishedQuest();
        });
}

// One sound per gem, 0.15 seconds apart, until the count ends and sets canClaim again. A large
// reward is cut short: a count of 0.5 seconds has room for about four.
engine::Routine PopupQuest::PlayGemSounds(int count) {
    for (; count > 0 && !canClaim; count--) {
        AudioManager::Play_SFX(AudioClipId::AddCoin);
        co_await engine::Seconds{0.15};
    }
}

// ---- another quest

void PopupQuest::OnRefresh(int row) {
    // The change is made even if the pop-up has closed meanwhile. Just this one row is filled
    // again, not the whole list, so nothing is sorted and the new quest appears where the old one
    // was.
    ShowRewardedAd("refresh_quest", [me = Ref(this), row, quest = QuestOf(row)] {
        QuestUtility::Change(quest);
        if (me) Fill(me->rows[row], *QuestOf(row)); // where the player looks
    });
}

// ---- how it is made

namespace {

constexpr float UnitsOfWorld = 108; // of the pop-ups' canvas, for one of the world

Ref<CollectParticles> AddGemStream(const engine::ui::Builder& place, Ref<engine::SceneObject> target) {
    // Particle sizes and speeds are given in world units, and the scale brings them to the canvas:
    // 0.6 becomes about 65.
    const auto stream = place.Empty({.name = "gem stream"}).Scaled(UnitsOfWorld);
    const auto particles = stream.Add<engine::ParticleSystem>();
    particles->settings = {.picture = "icons/gem",
                           .playsOnEnable = false,
                           .shape = engine::EmissionShape::Circle,
                           .size = {0.6f, 0.6f},
                           .speed = {0.5f, 2},
                           .startSize = {0.55f, 0.75f}};
    particles->sortingOrder = 100;
    auto collect = stream.Add<CollectParticles>();
    collect->particleSystem = particles;
    collect->targetTransform = target;
    collect->duration = 0.5f;
    collect->lifeTime = 0.65f;
    return collect;
}

Ref<PopupQuest> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "daily quests", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupQuest>();
    popup->look = AddQuestsLook(place);
    const QuestsLook& look = popup->look;
    popup->countdown = place.Add<CountdownText>();
    popup->countdown->text = look.timeText;
    popup->collectParticles = AddGemStream(place, look.currentGemIcon->object);
    for (int i = 0; i < 10; i++) {
        // The reference is used only within this pass, as adding the next row may move the earlier
        // ones. The handlers get the number i instead, which stays right.
        const QuestRow& row =
            popup->rows.emplace_back(AddQuestRow(engine::ui::Builder(*look.questViewParent->object)));
        row.claimButton->onClick += {popup, &PopupQuest::OnClaim, i};
        row.claimButtonX2->onClick += {popup, &PopupQuest::OnClaimX2, i};
        row.changeButton->onClick += {popup, &PopupQuest::OnRefresh, i};
    }
    for (int chest = 0; chest < QuestUtility::ChestCount; chest++)
        ButtonOf(look, chest)->onClick += {popup, &PopupQuest::UnboxProgress, chest};
    look.close->onClick += {popup, &PopupQuest::CloseButtonPressed};
    return popup;
}

} // namespace

const engine::Template<PopupQuest> PopupQuestTemplate{"PopupQuest", Recipe};

} // namespace game
