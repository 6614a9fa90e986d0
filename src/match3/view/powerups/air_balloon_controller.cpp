/*
 * Sends a balloon across the level when the move counters reach certain values, and pays out its
 * load after an ad. CountMoves decides when one is due, ShowAirBalloon loads and launches it, and
 * Hide ends the flight on arrival, on a tap or once the board's end has faded it out. The load
 * stays in moveBalloon, powerUp and amount, where Pay reads it when the ad calls back. The recipe
 * at the end builds the objects, while the level screen has to supply the callbacks and
 * boardTouches.
 */
#include "match3/view/powerups/air_balloon_controller.h"

#include <cmath>

#include "core/basics/frame_time.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/audio_manager.h"
#include "engine/draw/pictures.h"
#include "engine/motion/tween_player.h"
#include "match3/view/pieces/piece_colors.h"
#include "match3/view/powerups/powerups_db.h"
#include "rewards/give_rewards.h"
#include "services/ads/reported_ads.h"
#include "services/reports/app_event_tracker.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float Speed = 4.8f; // world units a second
constexpr int MovesForAd = 5;

// A sine wave along the line from one point to the other, a point for each unit of the way.
std::vector<Vec3> SineFlight(Vec2 from, Vec2 to) {
    // From (0, 0) to (3, 0) this gives about (0, 0), (1, 0.84), (2, 0.91) and (3, 0.14). Two equal
    // points have no direction, so one is made up to avoid dividing by zero, and a single point
    // results.
    const Vec2 way = to - from;
    const float length = glm::length(way);
    const Vec2 along = length > 0 ? way / length : Vec2(1, 0), across(-along.y, along.x);
    std::vector<Vec3> points;
    for (float s = 0; s <= length; s++) points.emplace_back(from + along * s + across * std::sin(s), 0);
    return points;
}

} // namespace

void AirBalloonController::CountMoves(int made, int left) {
    // If both fall together, as in a level of eight moves, the gift wins.
    const bool bringsGift = made == 3, bringsMoves = !bringsGift && left == 5;
    if (made < launchedAt) launchedAt = -1; // another level
    // The counters may be shown repeatedly with the same count, which must not launch a second
    // balloon.
    if (made == launchedAt || !(bringsGift || bringsMoves)) return;
    // Noted even if a balloon is still in the air: a flight that falls due then is dropped, not
    // put off.
    launchedAt = made;
    if (!airBalloon->object->IsActive()) ShowAirBalloon(bringsMoves);
}

void AirBalloonController::ShowAirBalloon(bool withMoves) {
    moveBalloon = withMoves;
    ZVUtil::SetActive(moveObject, moveBalloon);
    ZVUtil::SetActive(giftImage, !moveBalloon);
    ZVUtil::SetActive(giftText, !moveBalloon);
    if (!moveBalloon) ChooseGift();

    const Vec3 from = leftPoint->object->Position();
    airBalloon->object->SetPosition(from);
    // The old flight has to end first, or two would move the same balloon.
    flight.Kill();
    flight = engine::MoveAlong(airBalloon, SineFlight(from, rightPoint->object->Position()), Speed)
                 .SetEase(customEase)
                 .OnComplete(this, &AirBalloonController::Hide);
    ZVUtil::Show(airBalloon);
}

void AirBalloonController::ChooseGift() {
    engine::Random& random = engine::App::Get().freeRandom; // the board goes by the other
    const PowerupsDB* db = PowerupsDB::Instance();
    const int coins = 100 * random.Range(1, 4);
    // Here -1 means coins and the rest are places in the list, so Range must leave out its upper
    // end: three powerups give -1 to 2, and no database gives only -1, which keeps db from being
    // used when null.
    const int which = random.Range(-1, db ? int(db->powerups.size()) : 0);
    if (which < 0) return SetGift(PowerupType::None, coins, "icons/coin");
    const auto& gift = db->powerups[which];
    SetGift(gift.type, 1, gift.image);
}

void AirBalloonController::SetGift(PowerupType type, int count, const std::string& picture) {
    // What is paid and what is shown are set together, so that they agree.
    powerUp = type;
    amount = count;
    ZVUtil::SetSprite(giftImage, engine::GetSprite(picture));
    ZVUtil::ChangeText(giftText, "+" + std::to_string(amount));
}

// It fades with the end of the board.
void AirBalloonController::Update() {
    if (!airBalloon->object->IsActive()) return;
    const bool stays = isPlaying();
    // While it fades it can't be tapped any more.
    group->blocksTouches = stays;
    // The fade takes 0.3 seconds: a frame of 0.03 seconds takes off 0.1. In play alpha is put back
    // to 1, which also restores a balloon that had faded before.
    group->alpha = stays ? 1 : group->alpha - FrameTime() / 0.3f;
    if (group->alpha <= 0) return Hide();
    if (lightTrans) lightTrans->SetLocalEuler({0, 0, lightTrans->LocalEuler().z + 30 * FrameTime()});
}

void AirBalloonController::DragBegan(const engine::Pointer& pointer) {
    // A drag is noticed only after the finger has moved, so the board is told of a press where the
    // finger came down; otherwise the swipe would start from the wrong place.
    engine::Pointer pressed = pointer;
    pressed.position = pointer.pressPosition;
    boardTouches->Pressed(pressed);
}

void AirBalloonController::Hide() {
    flight.Kill();
    ZVUtil::Hide(airBalloon);
}

void AirBalloonController::OnClickAirBalloon() {
    // Hidden before the ad is asked for, so one balloon can't be tapped twice.
    Hide();
    // The controller may be gone by the time the ad calls back. Sound and report don't need it,
    // but Pay does.
    game::ShowRewardedAd("airballoon_ads", [me = Ref(this)] {
        game::AudioManager::Play_SFX(game::AudioClipId::Purchased);
        game::ServiceReports::Get().Event("feature_airballoon_ads", {{"status", "true"}});
        if (me) me->Pay();
    });
}

void AirBalloonController::Pay() {
    if (moveBalloon) return AddMoveAction(MovesForAd);
    using enum game::RewardType;
    // Whatever is neither hammer, None included, is paid as coins.
    const auto kind = powerUp == PowerupType::PowerHammer ? IngameBoosterM3PowerHammer
                      : powerUp == PowerupType::Hammer    ? IngameBoosterM3Hammer
                                                          : CurrencyCoin;
    // No level has a counter of coins to which they could fly.
    const game::RewardShow show{.spacing = {1.5f, 3.5f}, .fly = kind != CurrencyCoin};
    if (kind != CurrencyCoin || isOfLiveFlow()) {
        game::GiveRewards({{kind, amount}}, show);
    } else {
        // Here the coins are booked before they are shown; the other branch leaves both to
        // GiveRewards.
        Wallet().AddCurrency(CurrencyType::coins, amount);
        game::ShowRewards({{kind, amount}}, show);
    }
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

const engine::TextStyle Number{.outline = 0.1f, .outlineColor = Ink};

engine::Ref<AirBalloonController> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "air balloon", .anchor = ui::Fill});
    auto controller = place.Add<AirBalloonController>();
    controller->leftPoint = place.Empty({.name = "from", .at = {-200, 120}, .anchor = ui::Left});
    controller->rightPoint = place.Empty({.name = "to", .at = {200, 120}, .anchor = ui::Right});

    const auto balloon = place.Button({.name = "balloon", .picture = "flying/air_balloon"});
    balloon.OnClick(controller, &AirBalloonController::OnClickAirBalloon);
    controller->airBalloon = balloon;
    controller->group = balloon.Add<ui::CanvasGroup>();
    balloon.Image({.name = "ad", .picture = "icons/ad", .at = {0, 74}, .size = {84, 84}});
    const auto basket = balloon.Empty({.name = "gift", .at = {0, -84}});
    const auto light = basket.Empty({.name = "light"});
    // Eight rays at steps of 45 degrees, from 0 to 315, close the circle. Each turns about the
    // middle of its foot, and lightTrans turns them all together.
    for (int i = 0; i < 8; i++)
        light
            .Image({.picture = "effects/ray",
                    .size = {34, 104},
                    .pivot = {0.5f, 0},
                    .color = {1, 0.93f, 0.55f, 0.9f}})
            .Turned(45.0f * float(i));
    controller->lightTrans = light;
    controller->giftImage = basket.Image({.name = "picture", .size = {100, 100}, .keepsAspect = true});
    controller->giftText =
        basket.Text({.name = "count", .at = {0, -44}, .size = {150, 54}, .fontSize = 46, .style = Number});
    const auto moves = basket.Image({.name = "moves", .picture = "icons/extra_moves", .size = {104, 104}});
    // Made from the same constant that Pay hands out, so the label can't differ from it.
    moves.Text({.text = "+" + std::to_string(MovesForAd), .at = {0, -46}, .fontSize = 46, .style = Number});
    controller->moveObject = moves;
    // It has to start hidden, as CountMoves launches only a balloon that isn't active.
    balloon.Hidden();
    return controller;
}

} // namespace

const engine::Template<AirBalloonController> AirBalloon{"AirBalloon", Recipe};

} // namespace ZVMatch3
