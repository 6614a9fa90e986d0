/*
 * Handles one cell's piece of a ribbon: cutting its knot, then rolling it up and passing this on
 * to its neighbours. BlockCrush takes off a knot layer or, on a piece without a knot, starts
 * RollUp if CanRemoveRibbon allows it. The last knot leads to ComeLoose, and from there PassOn
 * tells each neighbour from which side it is reached and hits it in turn. The links between pieces
 * are set by BoardManager after Initialize, which clears them.
 */
#include "classic/blockers/ribbon.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/utils.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"
#include "engine/lists.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
using Effect = SpawnStringEffectType;

namespace {

constexpr float Half = BoardManager::slotoffset / 2;
constexpr Vec3 Above{0, 0, -10};

bool IsStraight(const std::string& name) { return name == "H" || name == "V"; }
// Names of corners and straight pieces contain no 'S', so one letter is enough to tell an end.
bool IsEnd(const std::string& name) { return name.find('S') != std::string::npos; }

// Of knots, and of what is left of them.
float KnotAngle(const std::string& name) { return name.find('V') != std::string::npos ? 270.0f : 0.0f; }

// Corners and ends: how they are turned, and the side from which a corner is rolled up the other way round.
struct Bend {
    std::string_view name;
    float angle;
    Side reverse = Side::Null;
};
// Ends leave `reverse` at Null, since EffectOfRolling deals with them before it looks at corners.
constexpr Bend Bends[] = {{"BL", 0, Side::Bottom},
                          {"TL", 270, Side::Left},
                          {"TR", 180, Side::Top},
                          {"BR", 90, Side::Right},
                          {"ST", 0},
                          {"SR", 270},
                          {"SB", 180},
                          {"SL", 90}};

// Corners and ends have one fixed angle, while straight pieces turn with the side they are reached
// from. A piece that is hit directly may have no start side yet and gets 90 for "V" and 0 for "H".
float EffectAngle(const std::string& name, Side from) {
    if (const Bend* bend = engine::FindIn(Bends, name, &Bend::name)) return bend->angle;
    if (name == "V") return from == Side::Top ? 270 : 90;
    return from == Side::Right ? 180 : 0;
}

// Its loose end lies where the ribbon still is.
void TurnRoll(Spawned roll, Side from) {
    const bool isMirrored = from == Side::Right || from == Side::Top;
    const float turned = from == Side::Top ? 270.0f : from == Side::Bottom ? 90.0f : 0.0f;
    if (roll) roll->SetLocalEuler({0, isMirrored ? 180.0f : 0.0f, turned});
}

} // namespace

void Ribbon::Initialize(const std::string& ribbonName) {
    HoldCell();
    prevRibbon = nextRibbon = nullptr;
    curRibbonName = ribbonName;
}

void Ribbon::CreateKnot(int level, const std::string& ribbonName) {
    // Other levels leave the piece without a knot, as with a 0 in the board data.
    if (level < 1 || level > 3) return;
    curRibbonName = ribbonName;
    knotLevel = level;
    // Two UndoKnot routines can end with the same level. If level 3 is hit twice within 0.75
    // seconds, both find level 1 after their waits, and the second must not create another object.
    if (dicKnot.contains(level)) return;
    const auto knot =
        game::NewItem("Obstacle_Knot_" + std::to_string(level), *object, Vec3(0), KnotAngle(ribbonName));
    if (knot) dicKnot[level] = knot;
}

Ref<Ribbon> Ribbon::GetOtherRibbon(Ref<Ribbon> startRibbon) const {
    // Returns the neighbour that isn't `startRibbon`, whichever link holds it, so a walk along the
    // ribbon works even where the links of two pieces point in opposite directions. Null means the
    // ribbon ends here.
    if (prevRibbon && prevRibbon != startRibbon) return prevRibbon;
    return nextRibbon && nextRibbon != startRibbon ? nextRibbon : Ref<Ribbon>();
}

void Ribbon::BlockCrush(int, int) {
    if (destroying) return;
    if (knotLevel == 0) {
        if (!CanRemoveRibbon) return;
        // Taken back at once, so another hit can't start a second RollUp.
        CanRemoveRibbon = false;
        Run(RollUp());
        return;
    }
    // There may be no object for this level if the hit comes before UndoKnot has created it; the
    // level still drops.
    if (auto knot = dicKnot.extract(knotLevel)) engine::Destroy(knot.mapped());
    knotLevel--;
    // Losing its own knot isn't enough: while another piece is knotted, this one only shows the
    // cut and stays.
    const bool isFree = knotLevel == 0 && BoardManager::main()->CheckCanRemoveRibbonBlock(this);
    Run(isFree ? ComeLoose() : UndoKnot());
}

// What is seen where a knot is cut.
void Ribbon::ShowCut(SpawnStringEffectType what, float seconds) {
    game::SoundSFX::PlayCap(SFXIndex::RibbonCut);
    if (auto effect = ShowEffectOn(*slot->object, what, Above, seconds))
        effect->SetLocalEuler({0, 0, KnotAngle(curRibbonName)});
}

engine::Routine Ribbon::UndoKnot() {
    Busy cutting(&BusyCounters::matching);
    const float time = knotLevel > 0 ? 0.75f : 1;
    ShowCut(Nth(Effect::RemoveKnotHP1, knotLevel), time);
    co_await Seconds{time};
    // Checked again because more hits may have lowered the level during the wait, even to 0.
    if (knotLevel > 0) CreateKnot(knotLevel, curRibbonName);
}

// Nothing holds the ribbon any more: it rolls up from here in both directions.
engine::Routine Ribbon::ComeLoose() {
    constexpr float time = 1.167f;
    Busy cutting(&BusyCounters::matching);
    // Makes the links lead away from this piece on both sides and opens a closed ribbon, which has
    // to happen before PassOn follows them.
    BoardManager::main()->ReplaceRibbonLink(this);
    Utils::DisableAllSpriteRenderer(object);
    ShowCut(Effect::RemoveRibbonStart, time);
    co_await Seconds{time};
    // Comes before RemoveBlock because PassOn reads this piece's slot and links.
    PassOn();
    RemoveBlock();
}

SpawnStringEffectType Ribbon::EffectOfRolling() const {
    // A straight piece without neighbours is a whole ribbon of one cell and gets the closing
    // effect straight away.
    if (IsStraight(curRibbonName))
        return prevRibbon || nextRibbon ? Effect::RemoveRibbonHV : Effect::RemoveRibbonEnd;
    if (IsEnd(curRibbonName)) return Effect::RemoveRibbonEdge;
    const Bend* bend = engine::FindIn(Bends, curRibbonName, &Bend::name);
    return bend && bend->reverse == startDir ? Effect::RemoveRibbonCornerReverse : Effect::RemoveRibbonCorner;
}

engine::Routine Ribbon::RollUp() {
    Busy rolling(&BusyCounters::matching);
    checkRemove = true; // a neighbour that rolls up, too, mustn't begin it anew
    Utils::DisableAllSpriteRenderer(object);
    const bool isAlone = !prevRibbon && !nextRibbon;
    const Effect what = EffectOfRolling();
    const float time = what == Effect::RemoveRibbonEnd ? 0.5f : 0.233f;
    if (auto effect = ShowEffectOn(*slot->object, what, Above, time))
        effect->SetLocalEuler({0, 0, EffectAngle(curRibbonName, startDir)});
    if (!isAlone) ShowRoller(time);
    const Ref<engine::SoundSource> loopSound = game::SoundSFX::Play(SFXIndex::RibbonRoll, true);
    co_await Seconds{time};
    // The sound was started as a loop and has to be stopped by hand.
    if (loopSound) loopSound->Stop();
    if (IsEnd(curRibbonName)) {
        // An end reached from its neighbour has nobody left to pass on to; the roll finishes at
        // the edge opposite the side it came from.
        const Vec3 end = -Half * Utils::WayTo(startDir);
        TurnRoll(ShowEffectOn(*slot->object, Effect::RemoveRibbonRollingEnd, end, 0.5f), startDir);
    } else {
        PassOn();
    }
    RemoveBlock();
}

// The roll runs straight through, or around the inner corner.
void Ribbon::ShowRoller(float seconds) {
    // Starts in the middle of the side it is reached from. On straight pieces and ends it then
    // moves to the opposite side, one full cell in `seconds`.
    const Vec3 from = Half * Utils::WayTo(startDir);
    const auto roller = ShowEffectOn(*slot->object, Effect::RemoveRibbonRolling, from + Above, seconds);
    if (!roller) return;
    TurnRoll(roller, startDir);
    if (IsStraight(curRibbonName) || IsEnd(curRibbonName)) {
        engine::MoveLocal(roller, -from + Above, seconds).SetEase(engine::Ease::Linear);
        return;
    }
    // The letters name the two open sides, and the corner between them is the pivot: "BL" gives
    // (-Half, -Half).
    const Vec3 corner(curRibbonName[1] == 'L' ? -Half : Half, curRibbonName[0] == 'B' ? -Half : Half, 0);
    const float angle = glm::degrees(std::atan2((from - corner).y, (from - corner).x));
    // The sign of the cross product gives the direction of the turn. For "BL" reached from the
    // left, `from` is (-Half, 0) and the angle 90; 0 isn't greater than Half squared, so it turns
    // by -90 to angle 0, which is (0, -Half), the middle of the bottom side.
    const bool isLeftTurn = corner.x * from.y > corner.y * from.x;
    engine::Animate(0, isLeftTurn ? 90.0f : -90.0f, seconds, roller,
                    [corner, angle, start = roller->LocalRotation()](SceneObject& moved, float turned) {
                        const float at = glm::radians(angle + turned);
                        moved.SetLocalRotation(engine::Euler(0, 0, turned) * start);
                        moved.SetLocalPosition(corner + Vec3(std::cos(at), std::sin(at), 0) * Half + Above);
                    })
        .SetEase(engine::Ease::Linear);
}

void Ribbon::PassOn() {
    const bool isFree = BoardManager::main()->CheckCanRemoveRibbonBlock(this);
    for (Ref<Ribbon> next : {prevRibbon, nextRibbon}) {
        if (!next || next->checkRemove || next->destroying) continue;
        // The side is seen from the neighbour: if this piece is at x 4 and the neighbour at x 3 in
        // the same row, the difference is (1, 0).
        next->startDir = Utils::SideAt(std::clamp(slot->x - next->slot->x, -1, 1),
                                       std::clamp(slot->y - next->slot->y, -1, 1));
        // Without this, a neighbour that has no knot ignores the hit below.
        if (isFree) next->CanRemoveRibbon = true;
        // Set before the hit, so a roll arriving from the other side of a closed ribbon skips this
        // piece.
        next->checkRemove = true;
        next->BlockCrush(-1, -1); // one with a knot loses a layer instead
    }
}

} // namespace classic
