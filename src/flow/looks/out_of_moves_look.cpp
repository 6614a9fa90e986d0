/*
 * Builds the offers a player gets when the moves have run out, on top of the shared scenery. The
 * middle of the main part, `left`, is chosen first from whether there is a pack, and the helpers
 * place their pieces relative to it. Each helper writes the references it makes into the one look
 * that is passed along. Several offers share a place, so the look starts with one of each group
 * showing and its holder must switch them in step.
 */
#include "flow/looks/out_of_moves_look.h"

#include <tuple>

#include "flow/level/popup_game_out_of_moves.h"
#include "shop/looks/goods.h"
#include "shop/store/sales.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;
using Popup::Hue;

namespace {

// A gem and a price, at the right of a button that says "+5".
std::pair<Ref<engine::SceneObject>, Ref<ui::Text>> AddPrice(const ui::Builder& button, const char* name,
                                                            int gems, Vec2 at = {-104, 9}, float scale = 1) {
    // The pill and its number are returned apart: the pill is what gets shown or hidden as a
    // whole, the text is what changes with the price.
    const auto pill = button.Image(
        {.name = name, .picture = "ui/counter_pill", .at = at, .size = {152, 76}, .anchor = ui::Right});
    pill.Scaled(scale);
    pill.Image({.picture = "icons/gem", .at = {2, 0}, .size = {84, 84}, .anchor = ui::Left});
    const auto text = pill.Text({.text = std::to_string(gems),
                                 .at = {20, 1},
                                 .size = {96, 64},
                                 .fontSize = 52,
                                 .style = Popup::Letters(Hue::Ink)});
    return {pill, text};
}

// Fills the card at the right with the goods of the rescue product, the first one large and the
// others in a row below it, and ends with the button that buys them.
void AddPack(const ui::Builder& panel, OutOfMovesLook& look) {
    const auto pack = Popup::AddShopCard(panel, {388, -10}, {318, 670}, true);
    Popup::AddGlow(pack, {0, 150}, 300);
    const std::vector<Reward> goods = GoodsOf(PopupGameOutOfMoves::productId);
    for (size_t i = 0; i < goods.size(); i++) {
        GoodSettings good = GoodOf(goods[i]);
        // The first good stands alone above; the rest are centred on the card, 144 apart. With
        // four goods, i = 1, 2, 3 gives x = -144, 0, 144; with three, i = 1, 2 gives -72 and 72.
        good.at = i == 0 ? Vec2(0, 176) : Vec2(144 * (float(i) - float(goods.size()) / 2), -62);
        good.size = i == 0 ? 214 : 132;
        AddGood(pack, good);
    }
    look.buyPack =
        Popup::AddButton(pack, Popup::ButtonKind::Pay,
                         {.name = "buy pack", .text = "4,99 €", .at = {0, -264}, .size = {282, 116}});
    // The price is the button's own label, so setting this text changes what the button says.
    look.textPrice = look.buyPack->label;
}

// Nothing hangs on it any more.
void AddEmptyLine(const ui::Builder& panel, float left) {
    // Everything here is offset by `left`, so the line, its posts, the pegs and the chick move
    // together when the pack takes the right side.
    panel.Image({.picture = "ui/things/moon", .at = {left - 262, 264}, .size = {76, 76}});
    Popup::AddPost(panel, {left - 340, 96}, {36, 236});
    Popup::AddPost(panel, {left + 340, 96}, {36, 236});
    panel.Image({.picture = "ui/things/washing_line", .at = {left, 166}, .size = {700, 60}});
    for (Vec2 peg : {Vec2(-245, 162), Vec2(-171, 152), Vec2(169, 152), Vec2(247, 162)})
        panel.Image({.picture = "ui/peg", .at = Vec2(left, 0) + peg});
    Popup::AddChick(
        panel,
        {.at = {left, 238}, .size = 164, .face = Popup::Chick::Face::Sad, .leftWing = -58, .rightWing = -58});
}

// An ad's moves, and what takes their place once there were too many.
void AddOtherOffers(const ui::Builder& panel, float left, OutOfMovesLook& look) {
    // Kept in a variable because the button that replaces this one takes over its position and
    // size.
    const ui::ButtonSettings byAd{.name = "continue by ad",
                                  .text = "+4",
                                  .at = {left - 230, -386},
                                  .size = {260, 132},
                                  .iconSize = {66, 66},
                                  .fontSize = 64,
                                  .textMargin = {18, 10, 20, 16}};
    look.continueAds = Popup::AddButton(panel, Popup::ButtonKind::Ad, byAd);
    // Lies exactly on the ad button. The wide right margin of 168 keeps "+5" clear of the price,
    // which is 152 * 0.78, or about 119, wide.
    look.continueGemReplacement = Popup::AddButton(panel, Popup::ButtonKind::Plain,
                                                   {.name = "continue again",
                                                    .text = "+5",
                                                    .at = byAd.at,
                                                    .size = byAd.size,
                                                    .fontSize = 54,
                                                    .textMargin = {14, 10, 168, 16}});
    // The button is wrapped in a builder again so that the price becomes its child and is hidden
    // along with it.
    AddPrice(ui::Builder(*look.continueGemReplacement->object), "price", PopupGameOutOfMoves::Price,
             {-80, -3}, 0.78f);
    // The ad offer shows first. Whoever turns this one on must turn the other off, as they cover
    // each other.
    look.continueGemReplacement->object->SetActive(false);
}

// With the plain price, or a member's.
void AddOfferForGems(const ui::Builder& panel, float left, OutOfMovesLook& look) {
    const auto forGems = Popup::AddMainButton(panel, {.name = "continue",
                                                      .text = "+5",
                                                      .at = {left + 145, -4},
                                                      .size = {450, 156},
                                                      .textMargin = {30, 28, 200, 10}});
    look.continueGem = forGems;
    // Both prices are made at AddPrice's default place on the same button, so one of them has to
    // be hidden at any time.
    std::tie(look.originalPrice, look.gemPrice) = AddPrice(forGems, "price", PopupGameOutOfMoves::Price);
    std::tie(look.discountPrice, look.discountGemPrice) =
        AddPrice(forGems, "member's price", PopupGameOutOfMoves::MembersPrice);
    // Starts with the plain price. For a member, the discount price and the tag are to be shown
    // and the original price hidden, three switches that belong together.
    look.discountPrice->SetActive(false);
    const Popup::Sticker tag =
        Popup::AddSticker(forGems, {.text = "-50%", .at = {-10, -4}, .size = 120, .anchor = ui::TopRight});
    // The sticker's back is kept as the object by which the tag is switched.
    look.discountTag = tag.back->object;
    look.discountTag->SetActive(false);
}

} // namespace

OutOfMovesLook AddOutOfMovesLook(const ui::Builder& place, bool hasPack) {
    const auto main = place.Empty({.name = "main"});
    // The scenery is the first member and is filled here; the other references stay unset until
    // the helpers below assign them.
    OutOfMovesLook look{AddScenery(main)};
    // AddScenery ends by showing the normal difficulty, which hides the dusk, so this has to come
    // after it. A later ShowDifficulty for the normal level would hide it again.
    look.scenery.dusk->SetActive(true);
    const ui::Builder panel = look.scenery.panel;
    // The wider plank below keeps its left end either way: -195 - 772 / 2 and 0 - 1162 / 2 both
    // give -581. With the pack it ends at 191, short of the card, which begins at 388 - 159 = 229.
    const float left = hasPack ? -195.0f : 0; // the middle of what lies left of the pack

    AddEmptyLine(panel, left);
    Popup::AddPlank(panel, {left, -20}, {hasPack ? 772.0f : 1162, 44});
    Popup::AddPlank(panel, {left, -226}, {660, 44});
    // The pivot is at the bottom middle, so goals of different heights stand on the plank and grow
    // upwards.
    const auto goals = panel.Empty({.at = {left, -208}})
                           .Scaled(1.35f)
                           .Row({.name = "goals", .pivot = {0.5f, 0}, .spacing = 20});
    Popup::ShrinkToWidth(goals, 520);
    look.goals = goals;

    // Without a pack, `buyPack` and `textPrice` are not assigned, so check them before use.
    if (hasPack) {
        AddPack(panel, look);
        Popup::AddSticker(
            panel,
            {.text = "+5", .at = {226, 236}, .size = 150, .hue = Hue::Yellow, .icon = "icons/extra_moves"});
    }
    AddOtherOffers(panel, left, look);
    AddOfferForGems(panel, left, look);
    Popup::AddRibbon(panel, {.key = "out_of_moves", .width = 760, .hue = Hue::Purple});
    look.close = Popup::AddCloseButton(panel);
    return look;
}

} // namespace game
