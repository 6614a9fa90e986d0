#include "app/popup_gallery.h"

#include "core/popups/popup_pieces.h"

using namespace engine;
using Popup::Hue;

namespace {

void Pieces(ui::Builder& build) {
    Popup::AddLight(build, {.mood = Popup::Mood::Win});
    auto panel = build.Panel({.picture = "ui/panel_orange", .size = {1180, 760}});
    Popup::AddRibbon(panel, {.key = "level_complete", .hue = Hue::Blue});
    Popup::AddCloseButton(panel);
    Popup::AddChick(panel, {.at = {-490, 380}, .face = Popup::Chick::Face::Happy});
    Popup::AddChick(panel, {.at = {-490, -310},
                            .size = 160,
                            .face = Popup::Chick::Face::Sad,
                            .leftWing = -50,
                            .rightWing = -50});
    Popup::AddGoalCard(panel, {-300, 270}, "pieces/red", 28);
    Popup::AddGoalCard(panel, {-50, 270}, "pieces/blue", 8);
    Popup::AddSticker(panel, {.text = "+70%", .at = {420, 220}});
    Popup::AddSticker(panel, {.text = "×2", .at = {200, 220}, .hue = Hue::Yellow, .icon = "icons/coin"});
    Popup::AddPlank(panel, {0, -110}, {1000, 46});
    Popup::AddPlank(panel, {300, 60}, {300, 96});
    Popup::AddGlow(panel, {300, 0}, 300, {1, 0.7f, 0, 1});
    auto card = Popup::AddShopCard(panel, {-300, -60}, {240, 240}, true);
    card.Image({.picture = "ui/coins_heap", .size = {200, 150}});
    Popup::AddBadge(card, {100, -80}, "3");
    Popup::AddShopCard(panel, {0, -60}, {240, 240}).Image({.picture = Popup::GemsPicture(2000)});
    Popup::AddButton(panel, Popup::ButtonKind::Pay,
                     {.text = "4,99 €", .at = {-330, -230}, .size = {260, 112}});
    Popup::AddButton(panel, Popup::ButtonKind::Ad, {.text = "+3", .at = {0, -230}, .size = {260, 112}});
    Popup::AddButton(panel, Popup::ButtonKind::Plain,
                     {.key = "settings", .at = {330, -230}, .size = {260, 112}});
    Popup::AddMainButton(panel, {.key = "continue"});
}

struct Shown {
    const char* name;
    void (*build)(ui::Builder& build);
};
constexpr Shown looks[] = {{"pieces", Pieces}};

class PopupGallery : public Component {
public:
    Ref<ui::RectTransform> names, stage;

    void Open(int which) {
        names->object->SetActive(false);
        const Template<ui::RectTransform> look{looks[which].name, [which](Builder& build) {
                                                   auto place =
                                                       ui::Builder(build).Empty({.anchor = ui::Fill});
                                                   looks[which].build(place);
                                                   return Ref<ui::RectTransform>(place);
                                               }};
        shown = Instantiate(look, stage->object);
        for (const auto& button : shown->object->AllInChildren<ui::Button>())
            if (button->object->name == "close") button->onClick += {this, &PopupGallery::Close};
    }
    void Close() {
        Destroy(shown->object);
        names->object->SetActive(true);
    }

private:
    Ref<ui::RectTransform> shown;
};

} // namespace

void PopupGalleryRecipe(Builder& build) {
    auto camera = build.Child("camera").At({0, 0, -10}).Add<Camera>();
    camera->isMain = true;
    ui::Builder canvas = ui::Builder(build).Canvas({.camera = camera});
    canvas.Image({.picture = "backgrounds/level_garden", .size = {2520, 1080}});
    canvas.Image({.name = "darkness", .anchor = ui::Fill, .color = {0.09f, 0.063f, 0.184f, 0.78f}});
    auto gallery = canvas.Add<PopupGallery>();
    gallery->stage = canvas.Empty({.name = "stage", .anchor = ui::Fill});
    auto names = canvas.Grid({.cell = {330, 84}, .columns = 5, .spacing = {16, 16}});
    gallery->names = names;
    for (int i = 0; i < int(std::size(looks)); i++)
        names
            .Button(
                {.name = looks[i].name, .picture = "ui/button_blue", .text = looks[i].name, .fontSize = 34})
            .OnClick(gallery, &PopupGallery::Open, i);
}
