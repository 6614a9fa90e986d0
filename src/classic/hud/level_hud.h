#pragma once

#include <map>

#include "classic/hud/collect_block_view.h"
#include "classic/hud/match3_game_ui.h"
#include "core/scenes/ui_edge_snap_position.h"
#include "engine/draw/camera.h"
#include "engine/ui/canvas_group.h"

namespace classic {

// What stands beside the classic board:
//
//     +---------+------------------+---------+
//     |  level  |                  |   gear  |
//     | +-----+ |                  |         |
//     | |moves| |      board       | boosters|
//     | |goals| |                  |         |
//     | +-----+ |                  |         |
//     |what to do                  |   skip  |
//     +---------+------------------+---------+
class LevelHud : public Match3GameUI {
public:
    // ---- its parts
    engine::Ref<engine::ui::Text> TextLevel, TextMoveCount, bonusCoinText;
    engine::Ref<engine::ui::RectTransform> progress, panel, settingButton, guide;
    engine::Ref<engine::SceneObject> goals, bonusCoin;
    engine::Ref<engine::ui::Image> bonusCoinImage, guideIcon;
    engine::Ref<engine::ui::Text> guideText;
    engine::Ref<engine::ui::CanvasGroup> skipButton;
    engine::Ref<engine::ui::Graphic> background; // darker while a booster waits
    std::vector<engine::Ref<Booster>> boosterUI;

    void Reset(int startScore, int moveCount, std::span<const MapDataCollectBlock> collectBlocks,
               int gid) override;
    void Hide(bool animation) override { Slide(false, animation); }
    void Show(bool animation) override { Slide(true, animation); }
    void LeaveLevel() override;
    void SetMoveCount(int count) override;
    void SetTargetScore(int score) override { currentScore = score; }
    void UpdateCollect(CollectBlockType kind, int count) override;
    void UpdateBonusCoin(int count, bool playBonusEffect) override;
    engine::Vec3 GetCollectObjectGameCameraPosition(CollectBlockType kind) override;
    engine::Vec3 GetBonusCoinGameCameraPosition() override;
    void ThrowPurchasedItemEffect(SpawnStringEffectType effect, int count) override;
    void ThrowPurchasedItemEffectForDigging(SpawnStringEffectType effect, int count,
                                            engine::Vec3 startPos) override;
    void ThrowPurchasedBoosterItemEffect(Match3::BoosterType type, int count) override;
    void OnFestivalStart() override;
    void OnFestivalEnd() override;
    void UpdateTextBoosterCount() override;
    void ShowBoosterGuide(engine::Ref<Booster> selected) override;
    void CancelBooster() override;
    engine::Ref<Booster> GetBooster(Match3::BoosterType type) override;
    engine::Ref<CollectBlockView> GetCollectObject(CollectBlockType kind) const;

    void OpenSettings();
    void SkipFestival();

    void Started() override;
    void Update() override; // the back key

    int currentScore = 0; // only kept: the HUD doesn't show it

private:
    std::map<CollectBlockType, engine::Ref<CollectBlockView>> dicCollectObjs;
    game::UIEdgeSnapPosition progressSnap, panelSnap, settingSnap;
    float superviseTime = 0;       // for which the bonus coin goes on pulsing
    float animTime = 0;            // of one pulse, from 0 to 1
    double nextDecreaseEffect = 0; // the earliest time

    void ShowGoals(std::span<const MapDataCollectBlock> collectBlocks);
    void Slide(bool shown, bool animation);
    bool MayOpenSettings() const;  // by the back key
    engine::Routine FitBoosters(); // where the screen is too low for them
    engine::Routine BuyEffect(SpawnStringEffectType effect, engine::Ref<engine::SceneObject> target,
                              int count, engine::Vec3 from);
    void TakeMoves(int count);
    void PulseBonus(float dt);
};

// All of it, in front of a camera.
engine::Ref<LevelHud> BuildLevelHud(const engine::Builder& scene, engine::Ref<engine::Camera> camera);

} // namespace classic
