#pragma once

#include <span>

#include "classic/levels/map_data.h"
#include "classic/levels/pool_names.h"
#include "classic/play/scene_main.h"
#include "core/player/match3_enums.h"

namespace classic {

class Booster;

// What the classic board tells the screen around it. The board plays without one: everybody asks first.
//
//     if (auto hud = Match3GameUI::main()) hud->SetMoveCount(moves);
class Match3GameUI : public SceneMain<Match3GameUI> {
public:
    virtual void Reset(int startScore, int moveCount, std::span<const MapDataCollectBlock> collectBlocks,
                       int gid) = 0;
    virtual void Hide(bool animation) = 0;
    virtual void Show(bool animation) = 0;
    virtual void LeaveLevel() = 0; // all that is under way ends: it would act on a board that has gone

    virtual void SetMoveCount(int count) = 0;
    virtual void SetTargetScore(int score) = 0;
    virtual void UpdateCollect(CollectBlockType kind, int count) = 0;
    virtual void UpdateBonusCoin(int count, bool playBonusEffect) = 0;

    // Only a name: the pictures are in CollectIconTable.
    static std::string GetCollectIconNormalBlockName(const std::string& blockTypeName) {
        return "UI/CollectIcon/" + blockTypeName;
    }

    // Where things fly to, in the board's world.
    virtual engine::Vec3 GetCollectObjectGameCameraPosition(CollectBlockType kind) = 0;
    virtual engine::Vec3 GetBonusCoinGameCameraPosition() = 0;

    // What was bought flies in and counts when it lands: moves resume play.
    virtual void ThrowPurchasedItemEffect(SpawnStringEffectType effect, int count) = 0;
    virtual void ThrowPurchasedItemEffectForDigging(SpawnStringEffectType effect, int count,
                                                    engine::Vec3 startPos) = 0;
    virtual void ThrowPurchasedBoosterItemEffect(Match3::BoosterType type, int count) = 0;

    // The bonus phase.
    virtual void OnFestivalStart() = 0;
    virtual void OnFestivalEnd() = 0;

    // ---- boosters: all others can't be pressed while one waits
    virtual void UpdateTextBoosterCount() = 0;
    virtual void ShowBoosterGuide(engine::Ref<Booster> selected) = 0; // none: it is over
    virtual void CancelBooster() = 0;
    virtual engine::Ref<Booster> GetBooster(Match3::BoosterType type) = 0;
};

// Points that pop out of a cell.
namespace ScoreEffect {
void SetScoreEffect(int score, engine::Vec3 position, int colorId);
}

} // namespace classic
