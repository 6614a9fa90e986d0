/*
 * Handles the boosters chosen before a level: their unlock levels, their look and the taps on
 * them. OnBoosterPressed sorts a tap into one of four cases: locked, owned, affordable or too
 * dear. Toggle only marks the choice in boosterSelected and takes nothing from the player's stock.
 * Buy spends gems for one piece and saves, but doesn't select it; that takes another tap.
 */
#include "classic/boosters/head_start_boosters.h"

#include "core/player/model.h"
#include "core/popups/popup_lite_message.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/audio_manager.h"
#include "core/sound/sound_sfx.h"
#include "core/texts/custom_localization.h"
#include "rewards/give_rewards.h"
#include "shop/store/popup_gem_store.h"

namespace classic {

using game::AudioClipId;
using game::AudioManager;
using game::PlayerData;
namespace ZVUtil = game::ZVUtil;

int BoosterUtility::GetHeadStartUnlockLevel(int index) {
    constexpr std::array levels{0, 15, 17};
    // Index 1 gives 15 and 2 gives 17. A negative index turns into a huge size_t and so gets 0
    // like one that is too large.
    return size_t(index) < levels.size() ? levels[index] : 0;
}

int BoosterUtility::GetIngameUnlockLevel(Match3::BoosterType type) {
    using enum Match3::BoosterType;
    switch (type) {
    case Hammer: return 11;
    case HBomb:
    case VBomb: return 13;
    case CandyPack: return 20;
    default: return 0;
    }
}

// ---- one

void HeadStartBoosterView::Disable(engine::Color color) {
    for (const auto& image : iconImage->object->AllInChildren<engine::ui::Image>(true)) image->color = color;
    ZVUtil::Hide(countBgImage);
    ZVUtil::Hide(countText);
    ZVUtil::Hide(tickButton);
    ZVUtil::Hide(costGameObject);
    // OnBoosterPressed reads this and answers a tap with the unlock level instead of a choice.
    available = false;
}

void HeadStartBoosterView::SetCount(int count) {
    // At 0 the old number stays in the text; its background is hidden and the price is shown.
    if (count > 0) ZVUtil::ChangeText(countText, count);
    ZVUtil::SetActive(countBgImage, count > 0);
    ZVUtil::SetActive(costGameObject, count < 1);
    ZVUtil::Hide(tickButton);
}

void HeadStartBoosterView::SetSelected(bool isSelected) {
    ZVUtil::SetActive(countBgImage, !isSelected);
    ZVUtil::SetActive(tickButton, isSelected);
}

// ---- all

void HeadStartBoosterRow::OnBoosterPressed(int index) {
    const auto which = size_t(index);
    const PlayerData& player = PlayerData::Current();
    // The order matters: a locked booster is neither chosen nor sold, and an owned one is chosen
    // before gems are looked at.
    if (!headStartBoosterViews.at(which)->available) {
        AudioManager::Play_SFX(AudioClipId::ClickFailed);
        const int level = BoosterUtility::GetHeadStartUnlockLevel(index);
        game::PopupUtility::OpenPopupLiteMessage(game::CustomLocalization::GetWith("booster_lock", level));
    } else if (player.match3Data.GetHeadStartBoosterCount(Match3::HeadStartBoosterType(index)) > 0) {
        Toggle(which);
    } else if (player.gemCount >= Price) {
        Buy(which);
    } else {
        game::OpenGemStore(Popup::CurrentPopupBehaviour::HideTemporary);
    }
}

void HeadStartBoosterRow::Toggle(size_t which) {
    bool& isSelected = boosterSelected[which];
    isSelected = !isSelected;
    headStartBoosterViews[which]->SetSelected(isSelected);
    if (isSelected)
        game::SoundSFX::Play(game::SFXIndex::GameItemButtonClickHammer);
    else
        AudioManager::Play_SFX(AudioClipId::ClickFailed);
}

void HeadStartBoosterRow::Buy(size_t which) {
    const auto kind = Match3::HeadStartBoosterType(which);
    PlayerData& player = PlayerData::Current();
    AudioManager::Play_SFX(AudioClipId::Purchased);
    player.AddGem(-Price);
    player.match3Data.AddHeadStartBooster(kind, 1);
    // Saved after both changes, so the spent gems and the new booster go into the same save.
    game::Model::Instance().Save();
    game::TellCounter(game::RewardType::CurrencyGem, false);
    headStartBoosterViews[which]->SetCount(player.match3Data.GetHeadStartBoosterCount(kind));
}

} // namespace classic
