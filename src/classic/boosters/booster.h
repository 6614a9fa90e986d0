#pragma once

#include "classic/board/slot.h"
#include "core/player/match3_enums.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace classic {

// A booster beside the classic board, on its button. Pressed once it waits for the player to touch a cell;
// pressed again, or as soon as the board moves, it gives up. Only what has been done is paid for.
class Booster : public engine::Component {
public:
    Match3::BoosterType boosterType = Match3::BoosterType::Hammer;
    std::string textGuide; // what is said while it waits
    bool onSelect = false; // it waits
    bool locked = false;
    engine::Ref<Slot> tutorialForceTarget; // a lesson has touched it for the player

    // ---- its look
    engine::Ref<engine::ui::Button> button;
    engine::Ref<engine::ui::Image> itemImage;
    engine::Ref<engine::ui::Text> TextBoosterCount;
    engine::Ref<engine::SceneObject> buttonNumberObj, buttonBuy, selectEffect, cost, lockMark;

    virtual void UseBooster(bool isTutorial) = 0;
    virtual void CancelBooster();
    virtual void UpdateTextBoosterCount();
    void SetLocked();
    void SetForceTarget(int x, int y);
    int Count() const; // that the player has

    void Update() override; // the back key

protected:
    bool CheckEnableBooster(bool isTutorial);
    void Select(bool selected); // the glow, and what is said
    void CompleteUseBooster();
    static bool MayAct();

private:
    void OfferToBuy();
};

// Those that need a cell.
class TargetBooster : public Booster {
public:
    void UseBooster(bool isTutorial) override;
    void CancelBooster() override;

protected:
    virtual bool MayHit(Slot&) const { return true; }
    virtual engine::Routine Act(engine::Ref<Slot> target) = 0; // on an idle board, which waits

private:
    engine::Routine WaitForTarget(bool isTutorial);
    engine::Ref<Slot> TakeTouched();

    engine::Running waiting;
};

// Breaks one thing.
class BoosterMagicHammer : public TargetBooster {
public:
    void UseBooster(bool isTutorial) override;
    void CancelBooster() override;

protected:
    bool MayHit(Slot& target) const override;
    engine::Routine Act(engine::Ref<Slot> target) override;
};

// Clears everything in rings.
class BoosterCandyPack : public TargetBooster {
protected:
    engine::Routine Act(engine::Ref<Slot> target) override;
};

// Clears a row or a column.
class BoosterRocket : public TargetBooster {
protected:
    engine::Routine Act(engine::Ref<Slot> target) override;
};

// Mixes all pieces at once. Without one it costs gems each time.
class BoosterShuffle : public Booster {
public:
    static constexpr int Price = 10;
    bool usingBooster = false;

    void UseBooster(bool isTutorial) override;
    void UpdateTextBoosterCount() override;

private:
    engine::Routine Shuffle(bool isPaidInGems);
};

} // namespace classic
