/*
 * Shows one room of the home at a time, with buttons that step through the rooms, the things in
 * them and the looks of each thing. Enter loads the room's bundle and builds its view, Leave
 * destroys the view and unloads the bundle, and both go by the current room index. So Leave has to
 * run before that index changes and before Enter runs again. Update does the same pair when the
 * time of the room's file changes.
 */
#include "app/home_tools.h"

#include <filesystem>

#include "core/scenes/screen_fitting.h"
#include "engine/ui/builder.h"
#include "home/items/room_data.h"
#include "home/items/room_design.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

class HomeTools : public Component {
public:
    Ref<ui::Text> shown;

    // The old room is left while the index still points to it; after the last room comes the
    // first.
    void NextRoom() {
        Leave();
        room = (room + 1) % Rooms().size();
        item = 0;
        Enter();
    }

    void NextItem() {
        if (!HasItems()) return;
        item = (item + 1) % view->items.size();
        Show();
    }

    // From the look before it is bought to the last, and again.
    void NextLook() {
        if (!HasItems()) return;
        auto& thing = *view->items[item];
        // With three looks, 1 goes to 2, and 2 goes to the default index, as 3 is no longer below
        // the count.
        const int next = thing.primaryData->variantIndex + 1;
        thing.SetVariant(next < thing.GetVariantCount() ? next : Decor::DesignItemView::DefaultVariantIndex);
        Show();
    }

    void Started() override { Enter(); }

    void Update() override {
        // A missing file doesn't throw but gives the earliest time there is. That differs from the
        // time kept, so the room is read once when its file goes and again when it is back.
        if (TimeOfFile() == readAt) return;
        Leave();
        Enter();
    }

private:
    static std::vector<game::RoomData>& Rooms() { return game::RoomDataTable::Instance().data; }

    fs::file_time_type TimeOfFile() const {
        std::error_code isMissing; // while it is being replaced
        return fs::last_write_time(fs::path(App::Get().settings.assetsFolder) / "streaming" /
                                       Rooms()[room].assetBundleName / "room.json",
                                   isMissing);
    }

    bool HasItems() const { return view && !view->items.empty(); } // not while its file is half written

    void Enter() {
        // Taken before the file is read: a change made during the reading is then noticed by the
        // next Update.
        readAt = TimeOfFile();
        if (auto bundle = Rooms()[room].GetAssetBundle())
            if (auto made = bundle->Object<Decor::RoomView>(game::RoomData::RoomTemplateName))
                view = Instantiate(made, object);
        if (!HasItems()) return shown->SetText(Rooms()[room].assetBundleName + ": nothing can be read");
        for (const auto& thing : view->items) {
            thing->icon->SetActive(false);
            // A kept look beyond the last is brought back to it: index 4 of three looks becomes 2.
            thing->SetVariant(std::min(thing->primaryData->variantIndex, thing->GetVariantCount() - 1));
        }
        // The same thing stays chosen when a file is read again, unless there are now fewer of
        // them.
        item = std::min(item, view->items.size() - 1);
        Show();
    }

    void Leave() {
        // Goes at once, before the bundle it was made from is unloaded.
        if (view) DestroyNow(view->object);
        Rooms()[room].UnloadAssetBundle(true);
    }

    void Show() {
        const auto& thing = *view->items[item]->primaryData;
        shown->SetText(fmt::format("{}: {} {}", Rooms()[room].assetBundleName, thing.id, thing.variantIndex));
    }

    size_t room = 0, item = 0;
    Ref<Decor::RoomView> view;
    fs::file_time_type readAt;
};

} // namespace

void HomeToolsRecipe(Builder& build) {
    const auto camera = build.Child("camera").At({0, 0, -100}).Add<Camera>();
    camera->isMain = true;
    camera->object->Add<game::CameraSetup>()->cameras = {camera};
    auto tools = build.Child("room").Add<HomeTools>();
    auto column = ui::Builder(build)
                      .Canvas({.camera = camera, .distance = 50, .sortingLayer = SortingLayerByName("UI")})
                      .Column({.name = "tools", .at = {-160, 0}, .anchor = ui::Right, .spacing = 8});
    // Enter writes to this text, so it has to be set before the component starts.
    tools->shown = column.Text({.text = " ", .size = {300, 60}, .fontSize = 30, .style = {.outline = 0.08f}});
    const auto add = [&](const char* name, void (HomeTools::*use)()) {
        column
            .Button(
                {.name = name, .picture = "ui/button_blue", .text = name, .size = {230, 72}, .fontSize = 30})
            .OnClick(tools, use);
    };
    add("next room", &HomeTools::NextRoom);
    add("next thing", &HomeTools::NextItem);
    add("next look", &HomeTools::NextLook);
}
