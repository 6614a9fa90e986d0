/*
 * Fills the template table with the blockers, each under the name of the object it builds.
 * AddBlocker stores a recipe: a child object with one fixed picture or a set to choose from by
 * level, an idle motion if one is given, and the component T with its crumbs. Families that differ
 * by shape, colour or level are added in loops that write the difference into the name. RockCandy
 * has its own recipe, as it lies on the layer order and carries a second picture.
 */
#include <fmt/core.h>

#include "classic/blockers/candy_factory.h"
#include "classic/blockers/connection_obj.h"
#include "classic/blockers/crow.h"
#include "classic/blockers/fixed_blockers.h"
#include "classic/blockers/green_slime.h"
#include "classic/blockers/pastry_bag.h"
#include "classic/blockers/rescue_friend.h"
#include "classic/blockers/ribbon.h"
#include "classic/blockers/rock_candy.h"
#include "classic/blockers/yarn.h"
#include "classic/content/idle_motion.h"
#include "classic/content/level_look.h"
#include "classic/content/look.h"
#include "classic/content/template_table.h"

namespace classic {

using engine::Builder;
using engine::Template;

namespace {

using Idle = AnimationController::IdleAnimationType;

// With several pictures, the one of its level is seen.
template <class T>
void AddBlocker(TemplateTable& table, const std::string& name, const std::vector<std::string>& pictures,
                const std::string& crumbs = "", Idle idle = Idle::None) {
    // The recipe runs after this function has returned, so it captures by copy; references to the
    // name or the pictures would point to temporaries that are gone.
    table.Add(Template<T>(name, [=](Builder& build) {
        const Builder blocker = build.Child(name);
        // One picture gets a plain look without a LevelLook, so code that needs one must not
        // expect it on blockers such as the Crow.
        if (pictures.size() == 1)
            AddLook(blocker, pictures.front(), BlockerOrder);
        else
            AddLevelLook(blocker, pictures, BlockerOrder);
        if (idle != Idle::None) AddIdleMotion(blocker, idle);
        auto added = blocker.Add<T>();
        // Without crumbs given, the effect name is empty, as for the slimes and the Pocket.
        added->crushEffect = crumbs;
        return added;
    }));
}

} // namespace

void AddBlockerTemplates(TemplateTable& table) {
    AddBlocker<ChocolateJail>(table, "ChocolateJail", {"chocolate_jail"}, Crumbs::Chocolate,
                              Idle::ChocolateJail);
    AddBlocker<RescueFriend>(table, "Obstacle_gingerman_idle", {"rescue_friend"}, "", Idle::RescueFriend);
    AddBlocker<Crow>(table, "Eff_Crow_idle", {"crow"}, "", Idle::Crow);
    AddBlocker<MagicalCrow>(table, "Eff_MC_idle", {"magical_crow"}, "", Idle::MagicalCrow);
    AddBlocker<PastryBag>(table, "Obstacle_pastrybag_idle", {"pastry_bag"}, "", Idle::PastryBag);
    AddBlocker<GreenSlimeParent>(table, "Obstacle_Slime_body_idle", {"slime"});
    AddBlocker<GreenSlimeChild>(table, "Obstacle_Slime_idle", {"slime_child"});
    AddBlocker<DigBlank>(table, "Obstacle_D_Blank", {"dig_blank"});
    AddBlocker<MilkCarton>(table, "Obstacle_MilkCarton", {"milk_carton"}, Crumbs::Foam);
    AddBlocker<Pocket>(table, "Obstacle_Pocket", {"pocket"});
    AddBlocker<FruitsBox>(table, "FruitsBox", {"fruits_box"});
    // Nine pictures under one name: the number is a level of the same blocker, not a template of
    // its own.
    AddBlocker<NumberChocolateBlock>(table, "Obstacle_Number_Chocolate",
                                     Levels("number_chocolate_closed", 9));
    AddBlocker<Yarn>(table, "Yarn", {""});
    for (const char* shape : {"H", "V", "BL", "TL", "TR", "BR", "ST", "SB", "SL", "SR"})
        AddBlocker<Ribbon>(table, fmt::format("Obstacle_Ribbon_{}", shape),
                           {fmt::format("ribbon_{}", shape)});
    for (char color : ColorLetters) {
        // Template names keep the letter as it is in ColorLetters, while picture names use the
        // small one: a letter X gives Eff_jam_X with pictures from jam_x. A new colour needs both
        // spellings.
        const char small = char(std::tolower(color));
        AddBlocker<CandyFactory>(table, fmt::format("Eff_jam_{}", color),
                                 Levels(fmt::format("jam_{}", small), 4));
        AddBlocker<SpriteDrink>(table, fmt::format("Obstacle_Sprite_Drink_{}", color),
                                Levels(fmt::format("drink_{}", small), 3), Crumbs::Foam);
    }
    // The level is part of the template name only. Each of the three names gets the full set of
    // three pictures, and the LevelLook picks among them, so a blocker can change its picture as
    // its level changes.
    for (int level = 1; level <= 3; level++) {
        AddBlocker<Crunky>(table, fmt::format("Obstacle_Crunky_lv{}", level), Levels("crunky", 3),
                           Crumbs::Cracker);
        const std::pair<const char*, const char*> ground[] = {{"normal", "dig"},
                                                              {"normal_Candy", "dig_candy"},
                                                              {"Question_b1", "dig_bomb"},
                                                              {"Question_b2", "dig_moves"},
                                                              {"Question_b3", "dig_line"},
                                                              {"normal_Treasure_G1", "dig_treasure_1"},
                                                              {"normal_Treasure_G2", "dig_treasure_2"},
                                                              {"normal_Treasure_G3", "dig_treasure_3"}};
        // Eight kinds at three levels make 24 templates. At level 2 the third pair gives
        // Obstacle_D_Question_b1_lv2 with the pictures of dig_bomb. The first word of a pair must
        // match the names asked for, the second the pictures.
        for (auto [name, picture] : ground)
            AddBlocker<Dig>(table, fmt::format("Obstacle_D_{}_lv{}", name, level), Levels(picture, 3),
                            Crumbs::Cracker);
    }
    table.Add(Template<RockCandy>("RockCandy", [](Builder& build) {
        const Builder candy = build.Child("RockCandy");
        AddLevelLook(candy, Levels("rock_candy", 2), LayerOrder);
        // This needs the LevelLook that the line above has added. The sprite stays off until
        // something sets it.
        candy.Object().Get<LevelLook>()->look->sprite = nullptr; // most cells have none
        auto rocks = candy.Add<RockCandy>();
        // One order higher, so that this second picture is drawn over the first; the component
        // keeps it to change it later.
        rocks->changing = AddLook(candy, "", LayerOrder + 1);
        return rocks;
    }));
}

} // namespace classic
