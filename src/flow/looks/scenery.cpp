/*
 * Builds the stand that several pop-ups share, in three variants at once. While the layers are
 * laid from back to front, what belongs to just one difficulty is collected in that difficulty's
 * list. ShowDifficulty then switches whole lists, and pop-ups may append objects of their own to
 * them.
 */
#include "flow/looks/scenery.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using ZVMatch3::Difficulty;

Scenery AddScenery(const ui::Builder& build) {
    const auto lights = build.Empty({.name = "lights"});
    const Popup::Mood moods[] = {Popup::Mood::Calm, Popup::Mood::Hard, Popup::Mood::Night};
    std::vector<Ref<engine::SceneObject>> of[3];
    for (int i = 0; i < 3; i++)
        of[i].push_back(Popup::AddLight(lights, {.mood = moods[i], .at = {0, 40}, .hasRays = false}));

    const auto panel = build.Empty({.name = "stand", .at = {0, 10}, .size = {1180, 780}});
    const auto sky = panel.Empty({.name = "sky", .at = {0, 172}, .size = {1146, 396}});
    // Cuts the background, which at 1386 x 594 is larger than the sky, to 1146 x 396.
    sky.Add<ui::Mask>();
    // Half the picture's own size covers it, also while the pop-up bounces.
    const Ref<ui::Image> background = sky.Image(
        {.name = "background", .picture = "backgrounds/level_garden", .at = {0, 27}, .size = {1386, 594}});
    const auto dusk = sky.Image({.picture = "ui/things/dusk", .anchor = ui::Fill});
    // Stars are children of the dusk or the night, so they are switched with it and need no entry
    // in the lists.
    dusk.Image({.picture = "ui/things/stars", .at = {0, 90}});
    const auto night = sky.Image({.picture = "ui/things/night", .anchor = ui::Fill});
    night.Image({.picture = "ui/things/stars", .at = {0, 90}});
    night.Image({.picture = "ui/things/moon", .at = {430, 96}, .size = {96, 96}});
    of[1].push_back(dusk);
    of[2].push_back(night);
    panel.Image({.picture = "ui/things/wallpaper",
                 .at = {0, -190},
                 .size = {1136, 338},
                 .kind = ui::Image::Kind::Tiled});

    const char* frames[] = {"ui/frame", "ui/frame_orange", "ui/frame_magenta"};
    for (int i = 0; i < 3; i++) of[i].push_back(panel.Panel({.picture = frames[i], .size = {1180, 780}}));

    // A clear panel over the frames. Pop-ups build on it, so their pieces lie above whichever
    // frame is showing.
    const auto front = panel.Panel({.name = "front", .size = {1180, 780}, .color = engine::Clear});
    Scenery made{front, background, dusk, {of[0], of[1], of[2]}};
    // Without this, the lights, skies and frames of the three difficulties would show on top of
    // each other.
    ShowDifficulty(made, Difficulty::Normal);
    return made;
}

// The enum's value is used as the index, so its order must match that of the lists. An object
// appended later keeps its state until the next call.
void ShowDifficulty(const Scenery& scenery, Difficulty difficulty) {
    for (int i = 0; i < 3; i++)
        for (const auto& object : scenery.of[i]) object->SetActive(i == int(difficulty));
}

} // namespace game
