#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/component_pool.h"
#include "events/season/christmas_panel.h"
#include "flow/level/pre_game_booster.h"

namespace ZVMatch3 {
struct Match3GameParams;
struct Stage;
} // namespace ZVMatch3

namespace game {

// Before a level: what is to be collected, which boosters come along, and the way in. Over the board, after a
// level was lost, it offers another try, and closing it leads home.
class PopupGameStart : public Popup::PopupBase {
public:
    using BoosterItem = ZVMatch3::PreGameDialogBoosterPrefab;

    explicit PopupGameStart(PreGameLook look) : look(std::move(look)) {}

    const PreGameLook look;
    ComponentPool<ZVMatch3::PreGameDialogGoalsPrefab> goalsPool;
    ComponentPool<BoosterItem> boostersPool;
    engine::Ref<ChristmasPanel> christmasPanel; // in its season

    void OnEventButtonGamePlay();
    void OnEventButtonGamePlay3Moves(); // 3 more moves for an ad
    void OnBoosterClicked(BoosterItem::BoosterDefinition& booster);
    void PressClose() { CloseInternal(); }

    void Started() override;
    void Refresh() override;
    void Show() override;
    void Close(bool forceDestroying) override;

private:
    void ShowStage();
    void ShowBoosters();
    void Adorn();
    bool MayPlay(); // or the player has been told why not
    void StartLevel(int extraMoves, bool mayShowAd);
    // What play begins with: the boosters that are chosen, and those that are shown as free.
    ZVMatch3::Match3GameParams ProcessBoosterCount(int extraMoves) const;

    bool isRetryState = false;      // opened over the board
    bool reloadMatch3Scene = false; // a level begins: closing leads nowhere else
    ZVMatch3::Stage* stage = nullptr;
};

extern const engine::Template<PopupGameStart> GameStart;

} // namespace game
