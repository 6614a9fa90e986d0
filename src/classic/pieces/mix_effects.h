#pragma once

#include "classic/pieces/bomb_mix_effect.h"

// What each pair of special pieces does.
namespace classic {

// Two bombs: 5 x 5 cells.
class SimpleSimpleMixEffect : public BombMixEffect {
    engine::Routine Play(Start start) override;
};

// A bomb and a line: three lines.
class ThreeLinesMixEffect : public BombMixEffect {
public:
    explicit ThreeLinesMixEffect(bool isAcross) : isAcross(isAcross) {}

private:
    const bool isAcross;
    engine::Routine Play(Start start) override;
};
struct SimpleHBombMixEffect : ThreeLinesMixEffect {
    SimpleHBombMixEffect() : ThreeLinesMixEffect(true) {}
};
struct SimpleVBombMixEffect : ThreeLinesMixEffect {
    SimpleVBombMixEffect() : ThreeLinesMixEffect(false) {}
};

// Two lines: a cross.
class HVBombMixEffect : public BombMixEffect {
    engine::Routine Play(Start start) override;
};

// A rainbow bomb and a piece: all of its colour.
class RainbowChipMixEffect : public BombMixEffect {
    engine::Routine Play(Start start) override;
};

// A rainbow bomb and a special piece: all of a colour become such, and go off.
class RainbowBombMixEffect : public BombMixEffect {
public:
    explicit RainbowBombMixEffect(Powerup targetBomb) : targetBomb(targetBomb) {}

private:
    const Powerup targetBomb;
    std::vector<KeptChip> bombs; // that are to go off
    engine::Routine Play(Start start) override;
    engine::Routine MakeBombs();
    engine::Routine SetOff(engine::Ref<Slot> from);
};

// Two rainbow bombs: everything, in rings. The candy pack does the same.
class RainbowRainbowMixEffect : public BombMixEffect {
public:
    // On a cell; ends with the effect.
    static engine::Running BoosterKingCandyEffect(engine::Ref<Slot> slot);

private:
    engine::Routine Play(Start start) override;
    engine::Routine PlayBooster();
    engine::Routine ClearRings(bool isBooster);
};

// A small candy rolls up to nine cells. Where it meets another one they go on together; in a pocket it ends.
class SmallCandyMixEffect : public BombMixEffect {
public:
    void Rolling(Side side, engine::Ref<Slot> from) { Run(Roll(side, from)); }

protected:
    engine::Routine Play(Start start) override;
    // The special piece that it was mixed with: shown as they meet, on its way, and where it ends.
    virtual engine::Routine Meet() { co_return; }
    virtual void Adorn(engine::SceneObject&) {}
    virtual engine::Routine AfterEffect(engine::Ref<Slot>) { co_return; }

private:
    Spawned candy;        // as it rolls
    engine::Ref<Slot> at; // where it has come to; none once it has met another one
    engine::Routine Roll(Side side, engine::Ref<Slot> from);
    engine::Routine RollOn(Side side, Hit hit);
    void KeepFree(Side side);
};

class SmallCandyHVBombMixEffect : public SmallCandyMixEffect {
    engine::Routine Meet() override;
    void Adorn(engine::SceneObject& candy) override;
    engine::Routine AfterEffect(engine::Ref<Slot> at) override;
};
class SmallCandySimpleBombMixEffect : public SmallCandyMixEffect {
    engine::Routine Meet() override;
    void Adorn(engine::SceneObject& candy) override;
    engine::Routine AfterEffect(engine::Ref<Slot> at) override;
};
class SmallCandyRainbowBombMixEffect : public SmallCandyMixEffect {
    void Adorn(engine::SceneObject& candy) override;
    engine::Routine AfterEffect(engine::Ref<Slot> at) override;
};

// Two small candies: one of 3 x 3 cells.
class LargeCandyMixEffect : public BombMixEffect {
public:
    void Rolling(Side side, engine::Ref<Slot> at) { Run(Roll(side, at)); }

private:
    Hit hit;
    BoardPosition middle;
    engine::Routine Play(Start start) override;
    engine::Routine Roll(Side side, engine::Ref<Slot> at);
    engine::Routine RollOn(Side side, Spawned candy);
    void Touch(int x, int y);
    void Crush(int x, int y);
};

} // namespace classic
