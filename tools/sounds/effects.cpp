/*
 * Describes the game's sounds as a table of recipes: each entry of Effects has a name and a
 * function that puts strokes, glides and noises on the Track it is given. Building the table makes
 * no sound; a recipe does its work when it is called. Run and Sparkle return their track, so calls
 * can be nested and chained, the inner ones first, and all add to one track. Times count from the
 * start of the track, not from the call before. Emphasis refers to the effects by the same names,
 * so a name has to be changed in both.
 */
#include "effects.h"

namespace {

// Notes struck one after the other.
Track& Run(Track& t, const Voice& voice, std::initializer_list<const char*> notes, double step, double length,
           double at = 0, double gain = 1) {
    // The last note starts at at + (n - 1) * step. Three notes with step 0.05 and length 0.4 start
    // at 0, 0.05 and 0.1 and are over at 0.5. A length above the step lets the notes overlap, and
    // a step of 0 strikes them together as a chord.
    for (const char* note : notes) {
        t.Strike(voice, at, Note(note), length, gain);
        at += step;
    }
    return t;
}

// Small lights in the air above whatever happens.
Track& Sparkle(Track& t, double at, double gain = 0.25) {
    // The five notes start within 0.18 and the last is over at + 0.43. Whoever lengthens a recipe
    // in front of it has to move at by hand.
    return Run(t, Glass, {"e7", "a6", "g7", "c7", "d7"}, 0.045, 0.25, at, gain);
}

} // namespace

// All notes belong to the scale of the music: c d e g a. What the game plays higher and higher begins on c or
// g, so that it stays in tune.
const std::vector<Effect> Effects{
    // ---- buttons and pop-ups
    {"button_press", [](Track& t) { t.Strike(Marimba, 0, Note("g5"), 0.14).Thud(0, 190, 0.06, 0.4); }},
    {"cancel_press", [](Track& t) { Run(t, Marimba, {"e5", "c5"}, 0.06, 0.14); }},
    {"button_fail", [](Track& t) { Run(t, Wood, {"d5", "c5"}, 0.09, 0.16); }},
    {"click_failed", [](Track& t) { Run(t, Wood, {"c5", "c5"}, 0.08, 0.12).Thud(0, 130, 0.1, 0.5); }},
    {"button_confirm", [](Track& t) { Run(t, Marimba, {"g5", "c6"}, 0.07, 0.25); }},
    {"flip", [](Track& t) { t.Blow(0, 1400, 3200, 0.12).Strike(Wood, 0.08, Note("a5"), 0.06, 0.4); }},
    {"fly_in", [](Track& t) { t.Blow(0, 500, 1900, 0.28).Strike(Marimba, 0.2, Note("c5"), 0.2, 0.5); }},
    {"popup_open",
     [](Track& t) { Run(t.Glide(0, 330, 660, 0.14, 0.5), Marimba, {"c5", "g5"}, 0.06, 0.25, 0.06); }},
    {"popup_close",
     [](Track& t) { Run(t.Glide(0, 620, 320, 0.13, 0.5), Marimba, {"g5", "c5"}, 0.06, 0.2, 0.03); }},
    {"popupclose",
     [](Track& t) { Run(t.Blow(0, 1500, 600, 0.14, 0.5), Marimba, {"e5", "a4"}, 0.06, 0.2, 0.03); }},
    {"panel_in",
     [](Track& t) { t.Blow(0, 500, 1500, 0.2, 0.8).Strike(Marimba, 0.13, Note("e5"), 0.2, 0.5); }},
    {"panel_out",
     [](Track& t) { t.Blow(0, 1500, 500, 0.2, 0.8).Strike(Marimba, 0.05, Note("a4"), 0.2, 0.4); }},
    {"loading_paper",
     [](Track& t) { t.Blow(0, 2500, 1200, 0.3, 0.7, 0.1).Crackle(0.05, 7, 1800, 0.3, 0.25); }},
    {"scroll_room_chage", [](Track& t) { t.Blow(0, 700, 1600, 0.25).Blow(0.1, 1600, 700, 0.25, 0.6); }},
    {"room_change",
     [](Track& t) {
         // The bells come in at 0.2, 0.29 and 0.38, on top of the Blow that has begun at 0.
         Run(t.Blow(0, 400, 1800, 0.5), Bell, {"c5", "g5", "e6"}, 0.09, 0.6, 0.2, 0.4).Room(0.4);
     }},

    // ---- gains and gifts
    {"purchase_success", [](Track& t) { Sparkle(Run(t, Bell, {"c5", "e5", "g5", "c6"}, 0.08, 0.6), 0.3); }},
    {"purchased", [](Track& t) { Sparkle(Run(t, Bell, {"g5", "c6", "e6"}, 0.08, 0.6), 0.2); }},
    {"gift_presented", [](Track& t) { Run(t, Bell, {"g4", "c5", "e5", "g5"}, 0.11, 0.6).Room(0.3); }},
    {"gift_open",
     [](Track& t) {
         // The bells start at 0.1, 0.16, 0.22 and 0.28, so the sparkle at 0.3 follows right behind
         // the last one.
         Sparkle(Run(t.Crackle(0, 6, 900, 0.12, 0.4), Bell, {"c5", "g5", "c6", "e6"}, 0.06, 0.6, 0.1), 0.3);
     }},
    {"coin_collect", [](Track& t) { Run(t, Glass, {"a5", "e6"}, 0.04, 0.2); }},
    {"coin_collect_start",
     [](Track& t) { t.Glide(0, 500, 1000, 0.12).Strike(Glass, 0.08, Note("a5"), 0.2); }},
    {"coin_fly",
     [](Track& t) { t.Blow(0, 900, 2400, 0.22, 0.7).Strike(Glass, 0.05, Note("d6"), 0.25, 0.7); }},
    {"coin_fly_unlock", [](Track& t) { Run(t.Blow(0, 800, 2600, 0.3, 0.7), Glass, {"a5", "d6"}, 0.1, 0.3); }},
    {"add_coin", [](Track& t) { Run(t, Glass, {"e6", "a6"}, 0.05, 0.3); }},
    {"add_gem", [](Track& t) { Run(t, Glass, {"c6", "g6", "e7"}, 0.05, 0.4); }},
    {"add_reward", [](Track& t) { Sparkle(Run(t, Bell, {"e5", "g5", "c6"}, 0.07, 0.5), 0.15, 0.2); }},
    {"daily_bonus",
     [](Track& t) { Sparkle(Run(t, Bell, {"c5", "d5", "g5", "e6"}, 0.1, 0.7), 0.4).Room(0.3); }},
    {"piggy_bank_collect",
     [](Track& t) { Run(t.Thud(0, 220, 0.1, 0.6), Glass, {"e6", "c6", "g6", "a6"}, 0.06, 0.3, 0.05); }},
    {"collect_lamp",
     [](Track& t) { t.Glide(0, 440, 880, 0.2, 0.4).Strike(Bell, 0.12, Note("a5"), 0.7).Room(0.3); }},
    {"recieve_star", [](Track& t) { Sparkle(t.Strike(Bell, 0, Note("g5"), 0.7), 0.05, 0.35); }},
    {"recieve_coin", [](Track& t) { Run(t, Glass, {"g5", "d6"}, 0.06, 0.35); }},

    // ---- games of luck
    {"wheel_rotate", // as long as the wheel turns: its pointer clicks from petal to petal, slower and slower
     [](Track& t) {
         t.Blow(0, 500, 1500, 1.2, 0.35);
         // share falls evenly, but the cube root spreads the clicks: the second comes about 0.04
         // after the first, the last about 0.37 after the one before. The loop ends between 2/80
         // and 1/80, far enough from both that rounding can't add or drop a click. That makes 79,
         // the last at about 6.2; 8.8 is where share would be 0.
         for (double share = 1; share > 0.013; share -= 1 / 80.0) // of the way that is left
             t.Strike(Wood, 8.8 * (1 - std::cbrt(share)), Note(share > 0.5 ? "a5" : "g5"), 0.05, 0.6);
     }},
    {"wheel_win",
     [](Track& t) { Sparkle(Run(t, Bell, {"c6", "e6", "c6", "g6"}, 0.07, 0.7), 0.35).Room(0.3); }},
    {"slots_spin", // a ring: it is looped
     [](Track& t) {
         // Plays c5 e5 g5 e5 twice: odd steps are e5, the even ones take turns between c5 and g5.
         // The wood ticks halfway between them. Eight steps of 0.1 make the 0.8 below, so a change
         // of the count or the step has to change that number too.
         for (int i = 0; i < 8; i++)
             t.Strike(Marimba, 0.1 * i,
                      Note(i % 2   ? "e5"
                           : i % 4 ? "g5"
                                   : "c5"),
                      0.12, 0.6)
                 .Strike(Wood, 0.1 * i + 0.05, Note("a4"), 0.04, 0.4);
     },
     0.8},
    {"slots_spin_stop", [](Track& t) { t.Thud(0, 170, 0.12, 0.8).Strike(Marimba, 0, Note("c5"), 0.2, 0.6); }},
    {"jackpot",
     [](Track& t) {
         // Six bells climb from 0 to 0.5.
         Run(t, Bell, {"c5", "e5", "g5", "c6", "e6", "g6"}, 0.1, 0.9);
         // The same climb, begun one note higher, from 0.75 to 1.25.
         Run(t, Bell, {"e5", "g5", "c6", "e6", "g6", "c7"}, 0.1, 0.9, 0.75);
         // Step 0 makes this a chord. It enters at 1.4, after the second climb has struck its last
         // bell, and lasts until 3.2.
         Run(t, Flute, {"c4", "g4", "e5"}, 0, 1.8, 1.4, 0.4);
         // The inner call comes first: one sparkle at 0.6 between the climbs, a louder one at 1.6
         // over the chord.
         Sparkle(Sparkle(t, 0.6, 0.4), 1.6, 0.5).Room(0.4);
     }},

    // ---- the rooms
    {"item_select", [](Track& t) { t.Strike(Marimba, 0, Note("a5"), 0.2).Blow(0, 1000, 2000, 0.1, 0.3); }},
    {"item_apply", [](Track& t) { Sparkle(Run(t, Marimba, {"c5", "e5", "a5"}, 0.06, 0.3), 0.12, 0.25); }},
    {"bright_start", [](Track& t) { Sparkle(t.Glide(0, 300, 1200, 0.5, 0.6), 0.3, 0.35).Room(0.4); }},
    {"decor_complete",
     [](Track& t) {
         // The fifth bell falls on 0.4, and the sparkle follows at 0.5.
         Sparkle(Run(t, Bell, {"c5", "e5", "g5", "c6", "e6"}, 0.1, 0.9), 0.5);
         // A chord, as the step is 0. Its 0.4 is the time of the last bell above, so the two
         // belong together: another bell there would need a later chord here.
         Run(t, Flute, {"c4", "g4", "c5"}, 0, 0.9, 0.4, 0.3).Room(0.4);
     }},

    // ---- the board
    {"chip_swap", [](Track& t) { t.Blow(0, 800, 1800, 0.1, 0.6).Glide(0, 630, 960, 0.1, 0.8); }},
    {"chip_tap", [](Track& t) { t.Strike(Marimba, 0, Note("d5"), 0.1); }},
    {"block_remove", [](Track& t) { t.Thud(0, 330, 0.06, 0.6).Blow(0, 1900, 900, 0.07, 0.6, 0.2); }},
    {"plain_match",
     [](Track& t) { Run(t, Marimba, {"c5", "g5"}, 0.04, 0.25).Glide(0, 500, 900, 0.08, 0.3); }},
    {"collect_goal", [](Track& t) { Run(t, Bell, {"c6", "g6"}, 0.05, 0.35); }},
    {"collect_goal_start",
     [](Track& t) {
         t.Strike(Marimba, 0, Note("c5"), 0.2, 0.9).Glide(0, 520, 1040, 0.16).Blow(0, 900, 2000, 0.16, 0.3);
     }},
    {"goals_complete",
     [](Track& t) { Sparkle(Run(t, Bell, {"g5", "c6", "e6", "g6"}, 0.12, 0.8), 0.4).Room(0.3); }},
    {"create_powerup",
     [](Track& t) {
         // The Glide is put down first, and the bells climb over it from 0.08 to 0.23.
         Run(t.Glide(0, 250, 1000, 0.25, 0.4), Bell, {"c5", "g5", "d6", "g6"}, 0.05, 0.4, 0.08);
     }},
    {"fly_rocket", [](Track& t) { t.Blow(0, 500, 2600, 0.5, 1, 0.4).Glide(0, 180, 700, 0.4, 0.5); }},
    {"fly_cross_rocket_action",
     [](Track& t) {
         // The first Blow is that of fly_rocket. The second has the same two numbers the other way
         // round and comes 0.06 later, for the rocket that goes across.
         t.Blow(0, 500, 2600, 0.5, 1, 0.4).Blow(0.06, 2600, 500, 0.5, 0.8).Thud(0, 120, 0.25, 0.8);
     }},
    {"bomb_explode",
     [](Track& t) {
         // All four layers begin at 0, so they are heard as one blow and not as a sequence.
         t.Thud(0, 62, 0.5, 0.8)
             .Thud(0, 190, 0.3, 0.6)
             .Blow(0, 2600, 350, 0.45, 2.4, 0.1)
             .Crackle(0, 12, 700, 0.35, 0.5);
     }},
    {"seeking_missle_take_off",
     [](Track& t) {
         t.Glide(0, 300, 1100, 0.3, 0.6).Blow(0, 700, 1900, 0.38, 0.7).Glide(0.12, 500, 1300, 0.2, 0.3);
     }},
    {"seeking_missle_land",
     [](Track& t) { t.Thud(0, 105, 0.25, 0.8).Strike(Marimba, 0.01, Note("g5"), 0.25, 0.7); }},
    {"disco_ball_electricity",
     [](Track& t) {
         // The remainders by 5 and by 3 repeat together only after 15 steps, so none of the 14
         // glides is like another. Each lasts 0.06 but the next starts after 0.045, which leaves
         // no gaps.
         for (int i = 0; i < 14; i++)
             t.Glide(i * 0.045, 900 + 130 * (i % 5), 1500 - 90 * (i % 3), 0.06, 0.35);
         t.Blow(0, 2000, 3500, 0.7, 0.4, 0.6);
     }},
    {"disco_ball_explode",
     [](Track& t) {
         // With a step of 0.02 the five bells are almost a chord. The 0 in front of the gain is
         // the default for at, written out only to reach the gain.
         Run(t, Bell, {"c5", "e5", "g5", "d6", "a6"}, 0.02, 0.9, 0, 0.6).Thud(0, 75, 0.4).Room(0.4);
         Sparkle(t, 0.15, 0.3);
     }},
    {"break_color_slate",
     [](Track& t) { t.Crackle(0, 7, 1100, 0.15, 0.6).Strike(Marimba, 0, Note("g5"), 0.2, 0.7); }},
    {"break_box", [](Track& t) { t.Thud(0, 170, 0.14).Crackle(0, 9, 520, 0.2, 0.8); }},
    {"break_chain",
     [](Track& t) {
         // i * 7 % 4 gives 0, 3, 2, 1, so the links sound at 1300, 2080, 1820 and 1560: a jump up,
         // then down in steps. These are plain numbers instead of notes, so they don't keep to the
         // scale.
         for (int i = 0; i < 4; i++) t.Strike(Metal, i * 0.045, 1300 + 260 * (i * 7 % 4), 0.22, 0.6);
     }},
    {"break_ice",
     [](Track& t) { Run(t.Crackle(0, 8, 2600, 0.2, 0.5), Glass, {"g6", "d7", "c7"}, 0.04, 0.3, 0, 0.6); }},
    {"rock_break",
     [](Track& t) { t.Thud(0, 90, 0.25, 0.6).Crackle(0, 14, 650, 0.3).Blow(0, 1300, 500, 0.3, 0.9, 0.1); }},
    {"chocolate_break", [](Track& t) { t.Thud(0, 230, 0.08).Crackle(0, 5, 850, 0.1, 0.8); }},
    {"snow_destroy", [](Track& t) { t.Blow(0, 2600, 1000, 0.28, 1, 0.1).Crackle(0, 10, 1700, 0.22, 0.25); }},
    {"snow_create",
     [](Track& t) { Run(t.Blow(0, 1000, 2600, 0.35, 0.7, 0.2), Glass, {"d7", "a6"}, 0.1, 0.3, 0.1, 0.3); }},
    {"growing_element_grow_flower",
     [](Track& t) { t.Glide(0, 520, 1040, 0.25, 0.8).Strike(Marimba, 0.18, Note("c5"), 0.25, 0.7); }},
    {"growing_element_finish", [](Track& t) { Run(t, Flute, {"g4", "c5", "e5", "g5"}, 0.07, 0.35); }},
    {"gingerbread_man_rescue",
     [](Track& t) { Run(t.Glide(0, 500, 1100, 0.2, 0.5), Flute, {"e5", "a5", "c6"}, 0.08, 0.3, 0.1); }},
    {"bunny_out_of_hat",
     [](Track& t) {
         t.Glide(0, 250, 1100, 0.16).Thud(0.13, 300, 0.1, 0.8).Strike(Marimba, 0.16, Note("g5"), 0.2, 0.6);
     }},
    {"collect_more_moves_start",
     [](Track& t) { t.Glide(0, 570, 1140, 0.2).Blow(0.02, 900, 1800, 0.2, 0.4); }},
    {"collect_more_moves", [](Track& t) { Run(t, Bell, {"g5", "a5", "c6"}, 0.07, 0.4); }},
    {"addmovenew", [](Track& t) { Run(t, Bell, {"c5", "e5", "a5", "c6"}, 0.06, 0.45); }},
    {"hammer_start", [](Track& t) { t.Blow(0, 500, 1700, 0.3, 1, 0.4); }},
    {"hammer_hit", [](Track& t) { t.Thud(0, 135, 0.2).Strike(Wood, 0, Note("a5"), 0.12, 0.8); }},
    {"power_hammer_hit",
     [](Track& t) { t.Thud(0, 85, 0.4).Strike(Metal, 0, 620, 0.35, 0.5).Crackle(0, 12, 800, 0.25, 0.8); }},
    {"hammernew", // what falls off after the blow
     [](Track& t) { t.Crackle(0.02, 8, 900, 0.18, 0.5).Strike(Marimba, 0.01, Note("c5"), 0.25, 0.5); }},
    {"powerhammernew",
     [](Track& t) { t.Crackle(0.02, 12, 800, 0.3, 0.5).Strike(Metal, 0.01, 700, 0.45, 0.35); }},

    // ---- the classic board
    {"board_turn",
     [](Track& t) {
         // The Thud at 0.44 closes the turn, so it has to move if the sounds before it get longer
         // or shorter.
         t.Blow(0, 500, 1500, 0.5, 0.7).Glide(0, 440, 880, 0.4, 0.6).Thud(0.44, 150, 0.12, 0.7);
     }},
    {"board_slide",
     [](Track& t) {
         // Thud and Strike share 0.36 and make one knock, when the board arrives. Move them
         // together.
         t.Blow(0, 900, 500, 0.4, 0.8).Thud(0.36, 130, 0.14, 0.8).Strike(Wood, 0.36, Note("c4"), 0.1, 0.5);
     }},
    {"jam_fill",
     [](Track& t) {
         // The second Glide starts at 0.11, just before the first is over at 0.12, so there is no
         // hole between them.
         t.Glide(0, 475, 950, 0.12)
             .Glide(0.11, 600, 1300, 0.13, 0.9)
             .Strike(Glass, 0.2, Note("e6"), 0.2, 0.3);
     }},
    {"jam_throw", [](Track& t) { t.Glide(0, 520, 1800, 0.18).Blow(0.05, 700, 1900, 0.25, 0.5); }},
    {"jam_drop",
     [](Track& t) {
         t.Thud(0, 190, 0.12).Glide(0.01, 1040, 380, 0.14, 0.7).Blow(0, 1500, 500, 0.14, 0.6, 0.1);
     }},
    {"booster_made",
     [](Track& t) {
         // The bells start at 0.1, 0.17 and 0.24, and the sparkle takes over at 0.25.
         Sparkle(Run(t.Glide(0, 330, 990, 0.2, 0.4), Bell, {"e5", "a5", "c6"}, 0.07, 0.5, 0.1), 0.25);
     }},
    {"crow_flap", // three beats of the wings, as long as it flies
     [](Track& t) {
         // The beats start at 0, 0.17 and 0.34 and get weaker: 1, 0.8, 0.6. As each lasts 0.15, a
         // short gap keeps them apart.
         for (int i = 0; i < 3; i++)
             t.Blow(0.17 * i, 900, 380, 0.15, 1 - 0.2 * i, 0.15).Thud(0.17 * i, 160, 0.07, 0.3);
     }},
    {"crow_spell",
     [](Track& t) {
         // The notes fall along with the Glide, and the Thud at 0.28 marks its end.
         Run(t.Glide(0, 1200, 300, 0.3, 0.6), Glass, {"a6", "e6", "c6", "a5"}, 0.05, 0.35)
             .Thud(0.28, 110, 0.2, 0.8);
     }},
    {"crow_away",
     [](Track& t) {
         // Two calls, at 0 and 0.17.
         for (int i = 0; i < 2; i++)
             t.Glide(0.17 * i, 760, 520, 0.13).Blow(0.17 * i, 1700, 1200, 0.13, 0.8, 0.5);
         // Four beats of the wings that fade, from 0.3 on: 0.7, 0.55, 0.4, 0.25. There is room for
         // one more at 0.1; a sixth would have a gain below zero.
         for (int i = 0; i < 4; i++) t.Blow(0.3 + 0.13 * i, 800, 400, 0.11, 0.7 - 0.15 * i, 0.15);
     }},
    {"crow_hit",
     [](Track& t) {
         t.Thud(0, 170, 0.12, 0.8).Glide(0.02, 950, 480, 0.16).Blow(0.02, 2000, 1200, 0.16, 0.7, 0.5);
     }},
    {"colour_change",
     [](Track& t) {
         // The second Glide begins at 0.3 with 700, where the first one ends, so they sound as one
         // bow up and down. The six notes run over it from 0 to 0.45.
         Run(t.Glide(0, 350, 700, 0.3, 0.4).Glide(0.3, 700, 420, 0.25, 0.4), Marimba,
             {"c5", "d5", "e5", "g5", "a5", "c6"}, 0.09, 0.2);
     }},
    {"pastry_bag_squeeze", // it breathes in, and presses
     [](Track& t) {
         // The first Glide is the breath. The other three calls, from 0.2 on, are the pressing,
         // with the Thud at 0.42 as its end.
         t.Glide(0, 480, 840, 0.22, 0.6)
             .Blow(0.2, 350, 900, 0.3, 0.9, 0.2)
             .Glide(0.24, 1400, 420, 0.2)
             .Thud(0.42, 140, 0.1, 0.6);
     }},
    {"chocolate_bars",
     [](Track& t) {
         // Four knocks that get lower, 210, 195, 180 and 165, each with a wooden c4 or e4 in turn
         // at the very same time.
         for (int i = 0; i < 4; i++)
             t.Thud(0.07 * i, 210 - 15 * i, 0.08, 0.8)
                 .Strike(Wood, 0.07 * i, Note(i % 2 ? "e4" : "c4"), 0.1, 0.6);
     }},
    {"dizzy",
     [](Track& t) {
         // Each Glide falls and starts lower than the one before, from 620 down to 440. They last
         // 0.14 at steps of 0.13, so they hang together.
         for (int i = 0; i < 4; i++) t.Glide(0.13 * i, 620 - 60 * i, 460 - 50 * i, 0.14, 0.8);
         // Same step as the glides, but 0.05 later, so each note falls into the middle of one.
         // Change both steps together.
         Run(t, Glass, {"e6", "g6", "e6", "g6"}, 0.13, 0.2, 0.05, 0.35);
     }},
    {"ribbon_cut",
     [](Track& t) {
         t.Strike(Metal, 0, 1900, 0.08, 0.7)
             .Strike(Metal, 0.08, 2500, 0.1, 0.8)
             .Blow(0.07, 3000, 1600, 0.16, 0.6);
     }},
    {"ribbon_roll", // a ring: it is looped while the ribbon rolls up
     [](Track& t) {
         // The Blow goes through 1100, 1230 and 1360 twice. Six steps of 0.08 make the 0.48 below,
         // and as six is a multiple of three, the pattern goes on unbroken when the ring starts
         // again.
         for (int i = 0; i < 6; i++)
             t.Blow(0.08 * i, 1100 + 130 * (i % 3), 1700, 0.1, 0.7, 0.25)
                 .Strike(Wood, 0.08 * i, Note("g5"), 0.04, 0.35);
     },
     0.48},
    {"cloth_button_crack",
     [](Track& t) {
         t.Strike(Wood, 0, Note("e5"), 0.1).Crackle(0, 4, 1200, 0.1, 0.7).Blow(0.03, 1800, 900, 0.12, 0.4);
     }},
    {"cloth_button_burst",
     [](Track& t) {
         // Falls from g5 to c5 just after the burst: the notes start at 0.04, 0.1 and 0.16.
         Run(t.Thud(0, 180, 0.12).Crackle(0, 9, 1000, 0.22, 0.8), Marimba, {"g5", "e5", "c5"}, 0.06, 0.2,
             0.04, 0.7);
     }},
    {"yarn_break",
     [](Track& t) {
         t.Strike(Marimba, 0, Note("d6"), 0.08)
             .Glide(0, 1100, 420, 0.1, 0.7)
             .Blow(0.02, 2400, 1200, 0.1, 0.4);
     }},
    {"slime_hit",
     [](Track& t) { t.Thud(0, 180, 0.16, 0.7).Glide(0, 1050, 380, 0.2).Blow(0, 1800, 600, 0.16, 0.8, 0.1); }},
    {"slime_grow",
     [](Track& t) {
         t.Glide(0, 390, 990, 0.28).Glide(0.16, 630, 1440, 0.2, 0.7).Blow(0, 350, 900, 0.3, 0.4, 0.15);
     }},
    {"slime_pop",
     [](Track& t) {
         // Thud and Blow share 0.06, right at the end of the Glide: first it swells, then it pops.
         t.Glide(0, 330, 980, 0.07).Thud(0.06, 240, 0.07).Blow(0.06, 1600, 600, 0.12, 0.6, 0.1);
     }},
    {"slime_breed", // it wobbles, more and more
     [](Track& t) {
         // Both ends of the Glide rise and the gain grows from 0.5 to 0.95. The last one goes from
         // 780 to 1380, so it begins where the first one ended.
         for (int i = 0; i < 6; i++) t.Glide(0.12 * i, 450 + 66 * i, 780 + 120 * i, 0.13, 0.5 + 0.09 * i);
     }},
    {"pocket_in",
     [](Track& t) {
         t.Glide(0, 1240, 520, 0.14, 0.8).Thud(0.12, 150, 0.14).Strike(Marimba, 0.13, Note("g5"), 0.2, 0.6);
     }},
    {"pocket_goal", [](Track& t) { Run(t.Thud(0, 260, 0.06, 0.5), Bell, {"g5", "c6", "g6"}, 0.06, 0.4); }},

    // ---- how it ends
    {"win_screen_start",
     [](Track& t) { Run(t, Bell, {"c5", "e5", "g5", "c6", "g5", "c6"}, 0.11, 0.8).Room(0.4); }},
    {"win_screen_receieve_animation_start",
     [](Track& t) { Sparkle(t.Blow(0, 600, 2200, 0.35, 0.7), 0.15, 0.5); }},
    {"you_win_animation",
     [](Track& t) {
         // Seven bells at steps of 0.12; the last is struck at 0.72.
         Run(t, Bell, {"g4", "c5", "e5", "g5", "e5", "g5", "c6"}, 0.12, 0.9);
         // The flutes enter as a chord at 0.72, together with the last bell. A change of the
         // bells' count or step has to move this and the sparkle at 0.9.
         Sparkle(Run(t, Flute, {"c4", "g4", "e5"}, 0, 1.2, 0.72, 0.4), 0.9).Room(0.4);
     }},
    {"game_win",
     [](Track& t) {
         // Four bells, the last at 0.42, where the flute chord of the next line enters.
         Run(t, Bell, {"c5", "g5", "e5", "c6"}, 0.14, 0.9);
         Sparkle(Run(t, Flute, {"c4", "e4", "g4"}, 0, 1.2, 0.42, 0.4), 0.6);
         // Puts four held notes under the rest, all from 0.5 on and with little gain.
         for (const char* note : {"c4", "e4", "g4", "c5"}) t.Hold(Pad, 0.5, Note(note), 5, 0.12);
         // The inner Run is the slow melody, at 1.3, 1.8, 2.3 and 2.8. The outer one answers it
         // more softly at 3.4 and 4, and its last note is over at 6.
         Run(Run(t, Bell, {"g5", "e5", "g5", "c6"}, 0.5, 1.5, 1.3, 0.4), Bell, {"e6", "g6"}, 0.6, 2, 3.4,
             0.25)
             .Room(0.4);
     }},
    {"level_pass", [](Track& t) { Run(t, Bell, {"g5", "a5", "c6", "e6"}, 0.1, 0.7).Room(0.3); }},
    {"game_fail", [](Track& t) { Run(t, Flute, {"e5", "d5", "c5", "a4"}, 0.2, 0.6).Room(0.4); }},
    {"out_of_move_gameover",
     [](Track& t) { Run(t, Marimba, {"g5", "e5", "d5", "a4"}, 0.17, 0.5).Room(0.4); }},
};

// What is heard again and again is soft, what happens once and matters is loud.
const std::map<std::string_view, double> Emphasis{
    {"coin_collect_start", -8},
    {"coin_collect", -7},
    {"recieve_coin", -7},
    {"chip_tap", -7},
    {"collect_goal", -5},
    {"loading_paper", -5},
    {"block_remove", -5},
    {"chip_swap", -4},
    {"button_press", -4},
    {"flip", -4},
    {"collect_goal_start", -3},
    {"create_powerup", -3},
    {"click_failed", -3},
    {"fly_rocket", -4},
    {"seeking_missle_take_off", -4},
    {"break_ice", -3},
    {"snow_destroy", -3},
    {"fly_cross_rocket_action", 2},
    {"goals_complete", 2},
    {"you_win_animation", 2},
    {"game_win", 2},
    {"bomb_explode", 1},
    {"disco_ball_explode", 2},
    {"power_hammer_hit", 2},
};
