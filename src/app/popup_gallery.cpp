/*
 * Shows the dialogs one by one, filled with sample values, over a darkened level background. A
 * grid of buttons is made from the table Looks; a press gives the entry's index to PopupGallery,
 * which hides the grid, builds the entry under its stage and brings the grid back on close. Most
 * of the functions before the table add the bare look of a dialog and set its texts, bars and
 * marks by hand. Season and the test of the piggy bank work on the data of the current player
 * instead, and the reward dialog is shown through the game's own call.
 */
#include "app/popup_gallery.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/popups/popup_dark_effect.h"
#include "core/popups/popup_language.h"
#include "core/popups/popup_pieces.h"
#include "core/texts/custom_localization.h"
#include "events/looks/collector_look.h"
#include "events/looks/daily_bonus_look.h"
#include "events/looks/free_gifts_look.h"
#include "events/looks/quests_look.h"
#include "events/looks/slots_look.h"
#include "events/looks/wheel_look.h"
#include "events/season/christmas_panel.h"
#include "events/season/popup_christmas_event.h"
#include "flow/looks/earn_coins_look.h"
#include "flow/looks/message_look.h"
#include "flow/looks/out_of_moves_look.h"
#include "flow/looks/pre_game_look.h"
#include "flow/looks/question_look.h"
#include "flow/looks/rating_look.h"
#include "flow/looks/settings_look.h"
#include "flow/looks/win_look.h"
#include "home/popup_decor_completed_reward.h"
#include "match3/view/powerups/purchase_booster_look.h"
#include "match3/view/screen/goals_panel.h"
#include "rewards/give_rewards.h"
#include "shop/looks/gem_shop_look.h"
#include "shop/looks/get_more_gems_look.h"
#include "shop/looks/goods.h"
#include "shop/looks/lives_shop_look.h"
#include "shop/looks/member_message_look.h"
#include "shop/looks/pack_look.h"
#include "shop/looks/piece_looks_look.h"
#include "shop/looks/piggy_bank_look.h"
#include "shop/looks/subscription_look.h"
#include "shop/looks/television_look.h"
#include "shop/piggy_bank/piggy_bank_utility.h"

using namespace engine;
using Popup::Hue;

namespace {

// The parts that dialogs share, side by side on one panel, with several variants of those that
// take settings.
void Pieces(ui::Builder& build) {
    Popup::AddLight(build, {.mood = Popup::Mood::Win});
    const auto panel = build.Panel({.picture = "ui/panel_orange", .size = {1180, 760}});
    Popup::AddRibbon(panel, {.key = "level_complete", .hue = Hue::Blue});
    Popup::AddCloseButton(panel);
    Popup::AddChick(panel, {.at = {-490, 380}, .face = Popup::Chick::Face::Happy});
    // The second chick sets its size and both wings too, where the first leaves them at their
    // defaults.
    Popup::AddChick(panel, {.at = {-490, -310},
                            .size = 160,
                            .face = Popup::Chick::Face::Sad,
                            .leftWing = -50,
                            .rightWing = -50});
    Popup::AddGoalCard(panel, {-300, 270}, "pieces/red", 28);
    Popup::AddGoalCard(panel, {-50, 270}, "pieces/blue", 8);
    Popup::AddSticker(panel, {.text = "+70%", .at = {420, 220}});
    Popup::AddSticker(panel, {.text = "x2", .at = {200, 220}, .hue = Hue::Yellow, .icon = "icons/coin"});
    Popup::AddPlank(panel, {0, -110}, {1000, 46});
    Popup::AddPlank(panel, {300, 60}, {300, 96});
    Popup::AddGlow(panel, {300, 0}, 300, {1, 0.7f, 0, 1});
    // The last argument is given here and left out for the next card, so that both forms can be
    // compared.
    const auto card = Popup::AddShopCard(panel, {-300, -60}, {240, 240}, true);
    card.Image({.picture = "ui/coins_heap", .size = {200, 150}});
    Popup::AddBadge(card, {100, -80}, "3");
    // This picture is looked up from a reward, while the card before names its own. A change in
    // GoodOf therefore shows here.
    Popup::AddShopCard(panel, {0, -60}, {240, 240})
        .Image({.picture = game::GoodOf({game::RewardType::CurrencyGem, 2000}).picture});
    // One button of each kind. A text is shown as it stands, so the price needs no translation; a
    // key is looked up among the localized texts.
    Popup::AddButton(panel, Popup::ButtonKind::Pay,
                     {.text = "4,99 €", .at = {-330, -230}, .size = {260, 112}});
    Popup::AddButton(panel, Popup::ButtonKind::Ad, {.text = "+3", .at = {0, -230}, .size = {260, 112}});
    Popup::AddButton(panel, Popup::ButtonKind::Plain, {.key = "play", .at = {330, -230}, .size = {260, 112}});
    Popup::AddMainButton(panel, {.key = "continue"});
}

// Builds the dialog before a level for any difficulty; the table has an entry for each of the
// three it shows.
void PreGame(ui::Builder& build, ZVMatch3::Difficulty difficulty) {
    const game::PreGameLook look = game::AddPreGameLook(build);
    // All three titles get the text, so it is right whichever of them is on show.
    for (const auto& title : {look.TextLevel, look.TextLevelHard, look.TextLevelNightmare})
        title->SetText(game::CustomLocalization::Get("level") + " 24");
    game::ShowDifficulty(look.scenery, difficulty);
    const char* goals[] = {"pieces/red", "pieces/blue", "obstacles/box_0"};
    for (const char* picture : goals) {
        const auto goal = ui::Builder(*look.goals).Make(ZVMatch3::PreGameGoal);
        goal->image->sprite = GetSprite(picture);
        goal->label->SetNumber(28);
    }
    const char* boosters[] = {"pieces/vertical_rocket", "pieces/bomb", "pieces/disco_ball"};
    // One booster for each state of the shelf: the first with badge and arrow, the second with the
    // plus, the third with tick and glow. Every mark is set on every booster, so none keeps what
    // it was made with.
    for (int i = 0; i < 3; i++) {
        const game::ShelfBooster booster = game::AddShelfBooster(ui::Builder(*look.boosters));
        booster.picture->sprite = GetSprite(boosters[i]);
        booster.badge->SetActive(i == 0);
        booster.arrow->SetActive(i == 0);
        booster.plus->SetActive(i == 1);
        booster.tick->SetActive(i == 2);
        booster.glow->SetActive(i == 2);
    }
}

void Win(ui::Builder& build) {
    const game::WinLook look = game::AddWinLook(build);
    look.coin.bonusText->SetNumber(245);
    look.gem.bonusText->SetNumber(1);
    // Twice the bonus of 245 above; the two have to be changed together.
    look.coin.more->label->SetText("+490");
    look.coin.counterText->SetNumber(350);
    look.gem.counterText->SetNumber(61);
}

void OutOfMoves(ui::Builder& build) {
    const game::OutOfMovesLook look = game::AddOutOfMovesLook(build);
    for (const char* picture : {"pieces/red", "pieces/blue"}) {
        const auto goal = ui::Builder(*look.goals).Make(ZVMatch3::GoalWidget);
        goal->genericChipImage->sprite = GetSprite(picture);
        goal->collectedCount->SetNumber(7);
        // Switched off by hand, so that both goals look as if they were still to be reached.
        goal->completeTickMark->SetActive(false);
    }
}

// With as much won as it takes to see something of each kind.
void Season(ui::Builder& build) {
    // The panel is given no values directly, so they go into the current player's data, before the
    // panel is made and its reward tree is set up. They stay there after the dialog is closed.
    game::PlayerData& player = game::PlayerData::Current();
    player.match3Data.level = 30;
    player.WinStreakCount = 3;
    const auto panel = build.Make(game::ChristmasPanelTemplate);
    panel->ResetRewardTree();
    panel->DoAnimation();
}

// The real one, which closes by itself.
void Reward() {
    using enum game::RewardType;
    game::ShowRewards({{CurrencyGem, 120},
                       {CurrencyStaminaInf, 1800},
                       {IngameBoosterM3PowerHammer, 1},
                       {Match3BoosterBomb, 3},
                       {Match3BoosterDiscoInfi, 3600}},
                      {.title = game::CustomLocalization::Get("reward")});
}

// The look gets both its texts by key, so this one message also shows how they fit in each
// language.
void Message(ui::Builder& build) {
    const game::MessageLook look = game::AddMessageLook(build);
    look.title->SetKey("no_connection_title");
    look.message->SetKey("required_connection_for_m3");
}

// The hammer serves as the example for any booster that can be bought.
void PurchaseBooster(ui::Builder& build) {
    const game::PurchaseBoosterLook look = game::AddPurchaseBoosterLook(build);
    look.titleLabel->SetKey("hammer_name");
    look.descriptionLabel->SetKey("hammer_guide");
    look.gemCountText->SetNumber(61);
}

void PiggyBank(ui::Builder& build) {
    const game::PiggyBankLook look = game::AddPiggyBankLook(build);
    look.gemText->SetNumber(540);
    // The numbers belong together: 540 gems of at most 600 are 0.9, which both the bar and the pig
    // are given below.
    game::ShowRange(look, 400, 600);
    look.progress->SetSilently(0.9f);
    game::FillPig(look, 0.9f);
    look.normalText->object->SetActive(false);
}

// The player's own pig, for who tunes its rules: what it holds, and what it waits for.
class PiggyBankPanel : public Component {
public:
    Ref<ui::Text> levelText, gemText, timetext;

    // The condition is asked first, because the call after it carries out the smash and is meant
    // for a pig that may be smashed. Otherwise only a warning is logged.
    void Smash() {
        if (!game::PiggyBankUtility::CanSmash()) return LogWarning("Can not smash");
        game::PiggyBankUtility::OnSmashSucessful();
    }

    // Puts a newly made record in place of the old one; the next Update initializes it and shows
    // its values.
    void ResetPiggyBank() { game::PlayerData::Current().piggyBankData = {}; }

    // Reads everything again each frame, so neither button has to touch the texts after it has
    // changed the pig.
    void Update() override {
        game::PiggyBankUtility::Initialize(); // as the home does
        const game::PiggyBankData& pig = game::PlayerData::Current().piggyBankData;
        const auto [least, most] = game::PiggyBankUtility::GetSmashRange(pig.level);
        levelText->SetText(fmt::format("Lvl {}", pig.level));
        gemText->SetText(fmt::format("{} / {} - {}", pig.gemCount, least, most));
        timetext->SetText(Countdown());
    }

private:
    // Picks the one line that says what the pig waits for. The wait for the next level comes
    // first, then the running period if the pig can be smashed, then the pause until the next
    // period. With no wait for a level, 90 seconds of period left and too few gems, the second and
    // third tests both fail and the last line is returned.
    static std::string Countdown() {
        using namespace game::PiggyBankUtility;
        const float next = Get_RemainingTime_To_NextLevelCountDown(),
                    period = Get_RemainingTime_To_PeriodExpired(),
                    rest = Get_RemainingTime_To_PeriodAvailable();
        const auto line = [](const char* text, float left) {
            // The fraction of a second is cut off: 90.7 is shown as 90 seconds.
            return text + game::DateTimeUtility::ToHourMinuteSecond(int(left));
        };
        if (next > 0) return line("Next level available in : ", next);
        if (period > 0 && CanSmash()) return line("Period Duration : ", period);
        if (period <= 0 && rest > 0) return line("Available in : ", rest);
        return "Not enough gem to smash";
    }
};

void PiggyBankTest(ui::Builder& build) {
    const auto board = build.Panel({.picture = "ui/panel_orange", .size = {1180, 760}});
    Popup::AddCloseButton(board);
    // The component sits on the board itself, so its updates end when the dialog is destroyed.
    const auto panel = board.Add<PiggyBankPanel>();
    const auto column = board.Column({.spacing = 24});
    // Goes over the addresses of the three fields, so that each new text lands in the component.
    // All three have to be set before its first Update, which writes to them without asking.
    for (Ref<ui::Text>* text : {&panel->levelText, &panel->gemText, &panel->timetext})
        *text = column.Text({.size = {1000, 90}, .fontSize = 56, .color = Popup::TextColor});
    Popup::AddButton(column, Popup::ButtonKind::Plain, {.name = "smash", .text = "smash", .size = {360, 112}})
        .OnClick(panel, &PiggyBankPanel::Smash);
    Popup::AddButton(column, Popup::ButtonKind::Plain,
                     {.name = "new pig", .text = "new pig", .size = {360, 112}})
        .OnClick(panel, &PiggyBankPanel::ResetPiggyBank);
}

void Slots(ui::Builder& build) {
    const game::SlotsLook look = game::AddSlotsLook(build);
    // Each reel gets three of the six pictures, 200 apart. The 6 that is added keeps the index
    // from going below zero: reel 0 shows 5, 0, 1, reel 1 shows 1, 2, 3 and reel 2 shows 3, 4, 5.
    for (int reel = 0; reel < 3; reel++)
        for (int i = -1; i <= 1; i++)
            ui::Builder(*look.reels[reel]->object)
                .Image({.picture = game::SlotsPictures[(reel * 2 + i + 6) % 6],
                        .at = {0, 200.0f * float(i)},
                        .size = {172, 172}});
    // Every second light is changed, so that both states are seen next to each other.
    for (size_t i = 0; i < look.lights.size(); i += 2) game::LightFlame(look.lights[i], false);
    // The banner is put in its place and switched on by hand, as nothing is played here that would
    // bring it in.
    look.jackpot.banner->SetAnchoredPosition({0, 70});
    look.jackpot.banner->object->SetActive(true);
    look.jackpot.NickNameLabel->SetKey("neighbour_baker");
    look.jackpot.AgoLabel->SetText(game::CustomLocalization::GetWith("hours_ago", 23));
}

void PayTable(ui::Builder& build) {
    const game::PayTableLook look = game::AddPayTableLook(build);
    // The third number of each prize comes first, then the whole of the sixth prize. In the other
    // order its third number would end as 5000 instead of 100. The table of the look needs at
    // least six prizes for this.
    for (const auto& item : look.prizes) item[2]->SetNumber(5000);
    for (const auto& prize : look.prizes[5]) prize->SetNumber(100);
}

void DailyBonus(ui::Builder& build) {
    const game::DailyBonusLook look = game::AddDailyBonusLook(build);
    // Days 0 and 1 are claimed, day 2 is the one to claim now, and the later ones keep the note
    // that they are still to come. That is why the second loop goes one day further than the
    // first.
    for (int day = 0; day < 2; day++) look.days[day].claimedObject->SetActive(true);
    for (int day = 0; day < 3; day++) look.days[day].comingsoonText->object->SetActive(false);
    look.days[2].selectImage->SetActive(true);
    look.days[2].x2RewardButton->object->SetActive(true);
}

void Quests(ui::Builder& build) {
    const game::QuestsLook look = game::AddQuestsLook(build);
    look.progress->SetSilently(4);
    const char* quests[] = {"task_clear_level", "task_win_5moves", "task_trigger_seekingmissle",
                            "task_decor"};
    // Each row shows another state: the first can be claimed, once or doubled, the second can be
    // changed, the third is ticked, and the fourth has none of these.
    for (int i = 0; i < 4; i++) {
        const game::QuestRow row = game::AddQuestRow(ui::Builder(*look.questViewParent->object));
        row.descriptionText->SetText(game::CustomLocalization::GetWith(quests[i], 5));
        row.progressText->SetText("3/5");
        // 3 of 5, as in the text above; the 5 is also the number put into the description.
        row.progressBar->SetSilently(0.6f);
        if (i > 0) row.claimButton->object->SetActive(false);
        if (i > 0) row.claimButtonX2->object->SetActive(false);
        if (i != 1) row.changeButton->object->SetActive(false);
        if (i == 2) row.tick->SetActive(true);
    }
}

void Collector(ui::Builder& build) {
    const game::CollectorLook look = game::AddCollectorLook(build);
    look.collectorItemIcon->sprite = GetSprite("pieces/red");
    // 24 of 40, the share that the text below gives in numbers.
    look.levelProgress->SetSilently(0.6f);
    look.levelProgressText->SetText("24/40");
    const char* rewards[] = {"ui/things/two_coins",      "pieces/bomb",      "ui/gems_3",
                             "ui/things/heart_infinity", "ui/things/hammer", "ui/coins_heap"};
    // Eight cards share six pictures, so the seventh and eighth show the first two again. Cards 1
    // and 2 are claimed, 3 and 4 are open, and 5 to 8 are locked.
    for (int i = 0; i < 8; i++) {
        const game::CheckpointCard card = game::AddCheckpointCard(ui::Builder(*look.rewardParent->object));
        card.level->SetNumber(i + 1);
        card.icon->sprite = GetSprite(rewards[i % 6]);
        card.des->SetText("x3");
        card.claimedMark->SetActive(i < 2);
        card.lockerMark->SetActive(i > 3);
    }
}

void FreeGifts(ui::Builder& build) {
    const game::FreeGiftsLook look = game::AddFreeGiftsLook(build);
    const char* gifts[] = {"ui/things/two_coins", "ui/things/heart_infinity", "ui/gems_3",
                           "ui/things/hammer"};
    // The first gift glows as the one to take; the other three are marked as claimed.
    for (int i = 0; i < 4; i++) {
        const game::GiftCard card = game::AddGiftCard(ui::Builder(*look.gemPacks->object));
        card.icon->sprite = GetSprite(gifts[i]);
        card.txtCount->SetText("x10");
        (i == 0 ? card.glow : card.claimedObject)->SetActive(true);
    }
}

void PieceLooks(ui::Builder& build) {
    const game::PieceLooksLook look = game::AddPieceLooksLook(build);
    // The braces in the path are where the name of a piece goes, so one pattern serves a whole
    // set. The first set is shown as the one in use, the second as one still to be unlocked.
    game::AddPieceLookTile(ui::Builder(*look.tiles), "pieces/{}").selectedImage->SetActive(true);
    game::AddPieceLookTile(ui::Builder(*look.tiles), "pieces/fruit/{}").unlockButton->object->SetActive(true);
}

// An entry of the gallery. The name is both the label of its button and the name of the object
// built from it. The function is a plain pointer, so a lambda in the table can't capture anything.
struct Shown {
    const char* name;
    void (*build)(ui::Builder& build);
};
// A new dialog needs only a line here: the buttons are made from this table in its order, and the
// index of an entry is what Open is given. Looks that need no sample values, or just one more
// argument, are wrapped in place.
constexpr Shown Looks[] = {
    {"pieces", Pieces},
    {"pre_game", [](ui::Builder& build) { PreGame(build, ZVMatch3::Difficulty::Normal); }},
    {"pre_game_hard", [](ui::Builder& build) { PreGame(build, ZVMatch3::Difficulty::Hard); }},
    {"pre_game_nightmare", [](ui::Builder& build) { PreGame(build, ZVMatch3::Difficulty::Nightmare); }},
    {"win", Win},
    {"out_of_moves", OutOfMoves},
    {"season", Season},
    {"settings", [](ui::Builder& build) { game::AddSettingsLook(build); }},
    {"language", [](ui::Builder& build) { build.Make(game::PopupLanguageTemplate); }},
    {"give_up", [](ui::Builder& build) { game::AddQuestionLook(build, game::GiveUpQuestion); }},
    {"quit_game", [](ui::Builder& build) { game::AddQuestionLook(build, game::QuitGameQuestion); }},
    {"message", Message},
    {"rating", [](ui::Builder& build) { game::ShowStars(game::AddRatingLook(build), 4); }},
    {"purchase_booster", PurchaseBooster},
    {"earn_coins", [](ui::Builder& build) { game::AddEarnCoinsLook(build); }},
    {"room_completed", [](ui::Builder& build) { build.Make(Decor::PopupDecorCompletedRewardTemplate); }},
    {"gem_shop", [](ui::Builder& build) { game::AddGemShopLook(build); }},
    {"lives_shop", [](ui::Builder& build) { game::ShowHearts(game::AddLivesShopLook(build), 2, 5); }},
    {"piggy_bank", PiggyBank},
    {"piggy_bank_test", PiggyBankTest},
    {"piggy_collect", [](ui::Builder& build) { game::AddPiggyBankCollectLook(build); }},
    {"starter_pack", [](ui::Builder& build) { game::AddStarterPackLook(build); }},
    {"weekly_pack", [](ui::Builder& build) { game::AddPackLook(build, game::WeeklyPack); }},
    {"monthly_pack", [](ui::Builder& build) { game::AddPackLook(build, game::MonthlyPack); }},
    {"halloween_pack", [](ui::Builder& build) { game::AddPackLook(build, game::HalloweenPack); }},
    {"christmas_pack", [](ui::Builder& build) { game::AddPackLook(build, game::ChristmasPack); }},
    {"subscription",
     [](ui::Builder& build) {
         // The price is put into the localized sentence here, as the look itself has no shop to
         // ask.
         game::AddSubscriptionLook(build).subscriptionText->SetText(
             game::CustomLocalization::GetWith("membership_price", "4,99 €"));
     }},
    {"remove_ads", [](ui::Builder& build) { game::AddTelevisionLook(build, game::RemoveAds); }},
    {"follow", [](ui::Builder& build) { game::AddTelevisionLook(build, game::FollowVideos); }},
    {"piece_looks", PieceLooks},
    {"free_gifts", FreeGifts},
    {"get_more_gems", [](ui::Builder& build) { game::AddGetMoreGemsLook(build); }},
    {"member_message",
     [](ui::Builder& build) { game::AddMemberMessageLook(build).content->SetKey("vip_already"); }},
    {"collector_introduction", [](ui::Builder& build) { game::AddCollectorIntroductionLook(build); }},
    {"wheel", [](ui::Builder& build) { game::AddWheelLook(build); }},
    {"slots", Slots},
    {"pay_table", PayTable},
    {"daily_bonus", DailyBonus},
    {"quests", Quests},
    {"collector", Collector},
    {"streak", [](ui::Builder& build) { build.Make(game::PopupChristmasEventTemplate); }},
};

// Switches between the grid of names and one open dialog. Both references are filled in by the
// recipe below, and one dialog at most is open, since the grid is hidden meanwhile.
class PopupGallery : public Component {
public:
    Ref<ui::RectTransform> names, stage;

    void Open(int which) {
        names->object->SetActive(false);
        // Wraps the entry in a recipe, so that the dialog is instantiated as an object of its own
        // that fills the stage. Close can then remove it whole, whatever the entry has added.
        const auto recipe = [which](Builder& build) {
            auto place = ui::Builder(build).Empty({.anchor = ui::Fill});
            Looks[which].build(place);
            return Ref<ui::RectTransform>(place);
        };
        shown = Instantiate(Template<ui::RectTransform>{Looks[which].name, recipe}, stage->object);
        // Goes by the name of the object: a look gets its way back to the grid from a button
        // called "close", at whatever depth. The handler is added to those the button already has.
        for (const auto& button : shown->object->AllInChildren<ui::Button>())
            if (button->object->name == "close") button->onClick += {this, &PopupGallery::Close};
    }

    void Close() {
        // Takes the ordinary Destroy rather than DestroyNow, as the call comes from a button
        // inside the very object that goes.
        Destroy(shown->object);
        names->object->SetActive(true);
    }

private:
    Ref<ui::RectTransform> shown;
};

} // namespace

// Builds the scene from back to front: the background, the darkness over it, then the stage and
// the grid of names.
void PopupGalleryRecipe(Builder& build) {
    const auto camera = build.Child("camera").At({0, 0, -10}).Add<Camera>();
    camera->isMain = true;
    const ui::Builder canvas = ui::Builder(build).Canvas({.camera = camera, .match = 1});
    canvas.Image({.picture = "backgrounds/level_garden", .size = {2520, 1080}});
    const auto darkness = canvas.Make(game::PopupDarkEffectTemplate);
    // The darkness is put on at once, as no pop-up is opened here that would ask for it.
    darkness->SetActiveImmediately(true);
    darkness->image->object->SetActive(true);
    // Sits on the canvas, which stays active while the grid or a dialog comes and goes.
    const auto gallery = canvas.Add<PopupGallery>();
    gallery->stage = canvas.Empty({.name = "stage", .anchor = ui::Fill});
    // The 41 entries and the reward button fill nine rows of five, 884 high with the gaps (9 × 84
    // + 8 × 16), against the 1080 of the background. Ten rows would still fit with 984, eleven
    // would need 1084.
    const auto names = canvas.Grid({.cell = {330, 84}, .columns = 5, .spacing = {16, 16}});
    gallery->names = names;
    // The index is bound to the button and handed to Open on a press, so one method serves them
    // all.
    for (int i = 0; i < int(std::size(Looks)); i++)
        names
            .Button(
                {.name = Looks[i].name, .picture = "ui/button_blue", .text = Looks[i].name, .fontSize = 34})
            .OnClick(gallery, &PopupGallery::Open, i);
    // Stands outside the table because Reward takes no builder: the game puts the dialog up
    // itself, and the grid stays as it is.
    names.Button({.name = "reward", .picture = "ui/button_blue", .text = "reward", .fontSize = 34})
        .OnClick(Reward);
}
