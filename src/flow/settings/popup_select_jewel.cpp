/*
 * Lets the player buy and choose the skin of the board's pieces. The saved level data is the one
 * source of truth: a tap changes it at once, and Refresh copies it into the tiles. The select
 * button then compares the choice with the one the popup opened with, to tell whether anything
 * must be reloaded.
 */
#include "flow/settings/popup_select_jewel.h"

#include "core/player/player_data.h"
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/scenes/zv_util.h"
#include "core/sound/audio_manager.h"
#include "engine/lists.h"
#include "flow/level/level_scenes.h"
#include "match3/board/interfaces/board_listeners.h"
#include "rewards/credit.h"
#include "rewards/give_rewards.h"
#include "services/reports/tracker.h"
#include "shop/store/popup_gem_store.h"

namespace game {
namespace {

Match3::PlayerMatch3Data& Levels() { return PlayerData::Current().match3Data; }

} // namespace

void PopupSelectJewel::Refresh() {
    for (JewelUnlockView& view : jewelUnlockViews) {
        // OnPackSelected trusts this flag, so Refresh must run after every change to the owned
        // skins; otherwise a tap could try to buy one again.
        view.isUnlocked = engine::Contains(Levels().unlockedJewelPackIds, view.id);
        ZVUtil::SetActive(view.look.selectedImage, view.isUnlocked && view.id == Levels().jewelPackId);
        ZVUtil::SetActive(view.look.unlockButton, !view.isUnlocked);
        view.look.gemCostText->SetNumber(view.unlockGemCost);
    }
}

void PopupSelectJewel::OnPackSelected(int index) {
    JewelUnlockView& view = jewelUnlockViews[index];
    // The tile and its unlock button both come here, so tapping a locked tile also buys it.
    if (!view.isUnlocked) return Unlock(view);
    Levels().jewelPackId = view.id;
    Refresh();
}

void PopupSelectJewel::Unlock(JewelUnlockView& view) {
    // With 199 gems a skin for 200 opens the gem store and nothing is taken; with exactly 200 it
    // is bought. This popup stays beneath the store.
    if (PlayerData::Current().gemCount < view.unlockGemCost)
        return OpenGemStore(Popup::CurrentPopupBehaviour::KeepShowing);
    AudioManager::Play_SFX(AudioClipId::Purchased);
    // The price goes in as a negative reward. What is bought is also chosen at once, and its id is
    // added to the owned ones just here, where the skin was still locked.
    Credit({{RewardType::CurrencyGem, -view.unlockGemCost}}, [&] {
        Levels().jewelPackId = view.id;
        Levels().unlockedJewelPackIds.push_back(view.id);
    });
    TellCounter(RewardType::CurrencyGem, false);
    Refresh();
    KW::Tracker::LogEvent("jewel_pack_unlock_" + view.id);
}

void PopupSelectJewel::SelectButtonPress() {
    if (!canClose) return;
    // A reference into the saved data, so it shows what the latest tap chose.
    const std::string& chosen = Levels().jewelPackId;
    if (chosen == currentSelectedId) return CloseInternal();
    KW::Tracker::LogEvent("jewel_pack_selected_" + chosen);
    // Set before the board loads, so a second press finds no change and merely closes, without
    // another report or reload.
    currentSelectedId = chosen;
    if (LoadSceneUtility::CurrentSceneName() != LoadSceneUtility::Match3SceneName) return CloseInternal();
    LoadBoard();
}

void PopupSelectJewel::Close(bool forceDestroying) {
    // A short message may still be showing over this popup, so it is closed along with it.
    PopupUtility::ForceClosePopupLiteMessage();
    TerminateInternal(forceDestroying);
}

namespace {

engine::Ref<PopupSelectJewel> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "piece looks", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupSelectJewel>();
    // Taken before any tile can be tapped, as SelectButtonPress measures change against it.
    popup->currentSelectedId = Levels().jewelPackId;
    const PieceLooksLook look = AddPieceLooksLook(place);
    const struct {
        const char* id;
        std::string pictures;
        int gems;
    } skins[] = {{"jp", ZVMatch3::BoardListeners::Instance().pieces, 0}, {"fruit", "pieces/fruit/{}", 200}};
    for (const auto& skin : skins) {
        // Taken before the push, so the first skin has index 0 and the second 1. The buttons keep
        // the index and not the view's address, which a growing vector may change.
        const int index = int(popup->jewelUnlockViews.size());
        const PieceLookTile tile = AddPieceLookTile(engine::ui::Builder(*look.tiles), skin.pictures);
        popup->jewelUnlockViews.push_back({skin.id, skin.gems, tile});
        tile.tile->onClick += {popup, &PopupSelectJewel::OnPackSelected, index};
        tile.unlockButton->onClick += {popup, &PopupSelectJewel::OnPackSelected, index};
    }
    look.select->onClick += {popup, &PopupSelectJewel::SelectButtonPress};
    look.close->onClick += {popup, &PopupSelectJewel::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupSelectJewel> PopupSelectJewelTemplate{"PopupSelectJewel", Recipe};

} // namespace game
