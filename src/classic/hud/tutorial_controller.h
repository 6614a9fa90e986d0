#pragma once

#include <functional>

#include "classic/levels/board_position.h"
#include "classic/play/scene_main.h"
#include "core/player/match3_enums.h"

namespace Match3 {
class TutorialView;
}

namespace classic {

class Booster;

// The lessons of the classic board, by level. Each points at a swap and does it when the player has swiped,
// or lets the player use a new booster.
class TutorialController : public SceneMain<TutorialController> {
public:
    void StartWithGID(int gid);
    void SkipTutorial();

    void Update() override;
    void Destroyed() override;

private:
    engine::Ref<Match3::TutorialView> view;
    engine::Vec2 screenSize{0}; // for which the lesson is shown

    // A hole in the darkness: over a cell alone, or over half of a neighbour too, with its way there.
    struct Hole {
        BoardPosition cell;
        engine::Vec2 offset{0};
        float angle = 0;
        bool isSingle = false;
    };
    struct Step {
        const char* text;
        std::vector<Hole> holes;
        BoardPosition from;   // the swap that is shown
        Side to = Side::Null; // none: any touch goes on
        bool isLast = true;   // the view goes with it
        float delay = 1;
        bool pointsAtGoal = false;
    };
    void Add(const Step& step);
    void ShowStep(const Step& step);
    void PointAtGoal();
    engine::Routine ShowAgain();
    void FinishStep(const Step& step);
    void TeachBooster(Match3::BoosterType type, const char* first, const char* second);
    void PointAtBooster(engine::Ref<Booster> booster, const char* text);
    void SelectBooster(engine::Ref<Booster> booster);
    void PointAtCell(const char* text);
    void UseBooster(engine::Ref<Booster> booster);
    void OnStart();
    void OnComplete();
    engine::Vec2 GetSlotScreenPosition(int x, int y) const;
    static const std::vector<Step>* StepsOf(int gid);
};

} // namespace classic
