/*
 * Draws a screen full of UI parts in three shapes and saves each as a picture; the test itself
 * checks no more than that the saving works. Draw sets the size of the screen, lets Settings, Shop
 * and Corners build their parts on the canvas, and holds the mouse on one button while the picture
 * is taken. The canvas has to be emptied between shapes, since Draw adds to what is there.
 */
#include "ui_stage.h"

using namespace engine;

// A screen with one of everything, to look at: ui_WIDTHxHEIGHT.png in the folder for temporary files.
struct UiGallery : UiStage {
    static constexpr Color Ink{0.36f, 0.2f, 0.12f, 1};
    const TextStyle title{.outline = 0.09f, .outlineColor = {0.35f, 0.12f, 0.1f, 1}, .shadow = {0, -0.05f}};

    void Settings(const ui::Builder& build) {
        // This panel reaches from -785 to -25 and the one in Shop from 25 to 785, so the two take
        // 1570 units across.
        auto panel = build.Panel({.picture = "ui/panel", .at = {-405, -40}, .size = {760, 780}});
        panel.Image({.picture = "ui/header_ribbon", .at = {0, -6}, .size = {620, 128}, .anchor = ui::Top})
            .Text({.text = "Settings", .at = {0, 8}, .size = {420, 90}, .fontSize = 60, .style = title});
        panel.Button({.picture = "ui/button_close", .at = {-30, -30}, .anchor = ui::TopRight});

        // Three texts of 90, a slider of 40, a field of 90 and four gaps of 18 make 472 of the 480
        // units. The rows leave their width at 0, as stretch gives it to them.
        auto rows = panel.Column({.at = {0, 60}, .size = {600, 480}, .spacing = 18, .stretch = true});
        // Latin, Cyrillic and Chinese, so the text needs letters from three scripts.
        for (const char* text : {"Music", "Звук", "震动与通知"})
            rows.Text({.text = text,
                       .size = {0, 90},
                       .fontSize = 46,
                       .color = Ink,
                       .align = TextAlign::MiddleLeft});
        rows.Slider({.picture = "ui/slider_track",
                     .size = {0, 40},
                     .fillPicture = "ui/slider_fill",
                     .handlePicture = "ui/knob",
                     .value = 0.6f});
        rows.TextField({.picture = "ui/inner_panel", .key = "Your name", .size = {0, 90}, .color = Ink});

        auto buttons = panel.Row({.at = {0, 110}, .anchor = ui::Bottom, .spacing = 16});
        buttons.Button(
            {.name = "normal", .picture = "ui/button_green", .text = "Resume", .size = {220, 112}});
        // Draw finds this one by its name and holds the mouse on it.
        buttons.Button(
            {.name = "pressed", .picture = "ui/button_blue", .text = "Pressed", .size = {220, 112}});
        buttons.Button({.name = "locked", .picture = "ui/button_red", .text = "Locked", .size = {220, 112}})
            ->interactable = false;
    }

    void Shop(const ui::Builder& build) {
        auto panel = build.Panel({.picture = "ui/panel", .at = {405, -40}, .size = {760, 780}});
        panel.Text({.text = "Grid and a masked list <color=#d03020>in colours</color>",
                    .at = {0, -80},
                    .size = {680, 60},
                    .anchor = ui::Top,
                    .color = Ink});
        // Two columns take 2 * 160 + 12 = 332 of 340 units and three rows 3 * 150 + 2 * 12 = 474
        // of 480, just room for the six icons.
        auto grid =
            panel.Grid({.at = {-165, 40}, .size = {340, 480}, .cell = {160, 150}, .spacing = {12, 12}});
        for (const char* icon : {"coin", "gem", "heart", "star", "gift", "lock"})
            grid.Panel({.picture = "ui/card"})
                .Image({.picture = std::string("icons/") + icon,
                        .at = {0, 6},
                        .size = {90, 90},
                        .keepsAspect = true});

        auto list = panel.ScrollView({.picture = "ui/inner_panel",
                                      .at = {175, 40},
                                      .size = {300, 480},
                                      .spacing = 12,
                                      .padding = {10, 14, 10, 14},
                                      .inset = 6});
        // Twelve rows and their gaps take 12 * 90 + 11 * 12 = 1212 units, far more than the 480 of
        // the view, so the mask has something to cut off.
        for (int i = 1; i <= 12; i++)
            list.Content()
                .Image({.picture = "ui/rounded", .size = {260, 90}, .color = {0.98f, 0.8f, 0.45f, 1}})
                .Text({.text = "Row " + std::to_string(i), .size = {220, 60}, .color = Ink});
        // Between the two ends, so that the list goes on beyond both edges. It comes after the
        // rows, which decide how far there is to scroll.
        list->SetVertical(0.63f);

        panel.Slider({.name = "progress",
                      .picture = "ui/progress_bar",
                      .at = {0, 120},
                      .size = {460, 56},
                      .anchor = ui::Bottom,
                      .fillPicture = "ui/progress_fill",
                      .fillMargin = 8,
                      .value = 0.35f});
        const ui::Image::Kind filled = ui::Image::Kind::Filled;
        panel.Image({.picture = "icons/star",
                     .at = {-300, 120},
                     .size = {90, 90},
                     .anchor = ui::Bottom,
                     .kind = filled,
                     .fillAmount = 0.7f,
                     .fillFrom = ui::Image::FillFrom::Clockwise});
        panel.Image({.picture = "icons/star",
                     .at = {300, 120},
                     .size = {90, 90},
                     .anchor = ui::Bottom,
                     .kind = filled,
                     .fillAmount = 0.5f,
                     .fillFrom = ui::Image::FillFrom::Bottom});
    }

    // Tied to the corners of the screen, whatever its shape.
    void Corners(const ui::Builder& build) {
        auto coins = build.Image(
            {.picture = "ui/counter_pill", .at = {170, -60}, .size = {240, 64}, .anchor = ui::TopLeft});
        coins.Image({.picture = "icons/coin", .at = {10, 0}, .size = {80, 80}, .anchor = ui::Left});
        // Fills the pill but for its margins, the widest of which, 56, leaves room for the coin at
        // the left.
        coins.Text({.text = "12,480", .anchor = ui::Fill, .margin = {56, 4, 20, 4}, .fontSize = 42});
        build.Button({.picture = "ui/button_round",
                      .at = {-80, -70},
                      .anchor = ui::TopRight,
                      .icon = "icons/settings",
                      .iconSize = {64, 64}});
    }

    Pixels Draw(int width, int height) {
        Screen::Get().width = width;
        Screen::Get().height = height;
        camera->background = {0.36f, 0.62f, 0.75f, 1};
        Settings(Build());
        Shop(Build());
        Corners(Build());
        // A frame for the layout, before the place of the button in its row is read.
        app.Frame();
        Ref<SceneObject> pressed = FindObject("pressed");
        InjectMouseButton(0, true, Vec2(camera->WorldToScreen(pressed->Position())));
        // Held for ten frames, so that a gradual change to the pressed look has time to show in
        // the picture.
        for (int i = 0; i < 10; i++) app.Frame();
        Pixels picture = ScreenPicture();
        // Let go, with a frame to take it in, so that the next shape doesn't begin with the mouse
        // held down.
        InjectLetGo();
        app.Frame();
        return picture;
    }
};

TEST_F(UiGallery, FitsEveryShapeOfScreen) {
    struct {
        int width, height;
    } const shapes[] = {{1920, 1080}, {1440, 1080}, {2520, 1080}};
    // The shapes are 16:9, 4:3 and 21:9. DestroyNow takes a child off the list at once, without
    // which the loop below wouldn't end, and an old "pressed" left behind could be found in place
    // of the new one.
    for (auto [width, height] : shapes) {
        while (!canvas->object->Children().empty()) DestroyNow(canvas->object->Children().front());
        Pixels picture = Draw(width, height);
        std::string name = "ui_" + std::to_string(width) + "x" + std::to_string(height) + ".png";
        EXPECT_TRUE(SavePng(picture, testing::TempDir() + name));
    }
}
