#pragma once

#include "classic/levels/grid.h"
#include "engine/component.h"

namespace classic {

// Milk flows in at a gate and from cell to cell until it finds the other one. And figures that lie under
// several cells are freed when nothing covers them any more.
class CreamTrail : public engine::Component {
public:
    bool isConnectedCreamTrail = false;     // and nobody is left to be rescued: the board is done
    bool isConnectedOnlyCreamTrail = false; // the milk has arrived

    engine::Routine CreamTrailRoutine();
    bool CheckCreamTrail(int x, int y);
    bool RemainCheckCreamTrail();
    bool CheckRemainSlotHaveToFillMilk(); // whether nothing is left to fill
    engine::Routine waitConnectedCreamTrail();

    void CheckRescueGingerMan(int x, int y);
    void CheckRescueGingerManEverywhere(); // after cells have moved

private:
    Grid<bool> isChecked{false}; // in this frame

    engine::Routine AnimateRescueGingerManObject(engine::Ref<engine::SceneObject> figure,
                                                 RescueGingerManSize size);
};

} // namespace classic
