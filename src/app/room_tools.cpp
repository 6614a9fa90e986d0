/*
 * Puts a column of buttons over the room screen, inside a screen stack. A table pairs each label
 * with a method of one component, which sits on the column and holds references to the room
 * screen, the star statistics and two further screens. The recipe fills these references after the
 * buttons are bound, and the methods use them without a check, so all four have to be set before
 * the first click.
 */
#include "app/room_tools.h"

#include "rooms/characters/character_animation_player.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/model/rooms_stats.h"
#include "rooms/screen/decorate_room_screen.h"
#include "rooms/screen/select_room_screens.h"
#include "screens/dialogs/dialog.h"
#include "screens/stack/screen_stack.h"

using namespace engine;
using namespace ZVMatch3;

namespace {

// All that they change is kept, as if the player had done it.
class RoomTools : public Component {
public:
    Ref<DecorateRoomScreen> screen;
    Ref<RoomsStats> stats;
    Ref<SelectRoomScreen> rooms;
    Ref<StageSelectionScreen> stages;
    // Both only count up and are wrapped where they are used: with 3 groups, a count of 4 shows
    // the one at index 1. They are not reset when the room changes.
    size_t group = 0, sequence = 0; // that come next

    void ShowAll() {
        if (auto room = screen->Scene()) room->ShowAll();
    }

    void ShowGroup() {
        const auto room = screen->Scene();
        // An empty list has to be turned away here, since the remainder below would divide by
        // zero.
        if (!room || room->groupDefinitions.empty()) return;
        room->ShowGroup(room->groupDefinitions[group++ % room->groupDefinitions.size()].groupIndex);
    }

    void PlaySequence() {
        const auto room = screen->Scene();
        const auto* config = DecoratingSceneConfig::Instance();
        const auto* all = room && config ? config->GetAnimationSequenceGroup(room->RoomName()) : nullptr;
        // Gives null if the room's player is of another kind, and then the button does nothing.
        auto* player = room ? dynamic_cast<CharacterAnimationPlayer*>(room->animationPlayer.Get()) : nullptr;
        if (!all || !player || all->animations.empty()) return;
        player->PlayWithSetup({.animation = &all->animations[sequence++ % all->animations.size()]});
        screen->Begin({}); // not what the room would play by itself
    }

    void IgnoreStars() { screen->noCoinsForPurchase = !screen->noCoinsForPurchase; }
    void AlwaysEnd() { screen->alwaysPlaySceneCompleteAnimation = !screen->alwaysPlaySceneCompleteAnimation; }
    void ListRooms() { PushDialog(*rooms, false); }
    void ChooseStage() { stages->Show(); }
    void CountStars() { Run(DoCountStars()); }

private:
    // CheckStats works over several frames, so this looks once a frame whether it still runs and
    // reads the totals only afterwards.
    Routine DoCountStars() {
        stats->CheckStats();
        while (stats->IsRunning()) co_await NextFrame{};
        screen->FinishInit(); // its room had to make way for the others
        std::string text;
        for (const RoomsDB::Room* room : RoomsDB::Instance()->Rooms())
            text += fmt::format("{}: {}\n", room->name, room->totalStarsInRoom);
        Dialog::Instance()->Show(text, "OK", {});
    }
};

struct Tool {
    const char* name;
    void (RoomTools::*use)();
};
// The name serves both as the button's object name and as its label. A new tool needs a method
// without arguments and an entry here; the recipe's loop makes the button.
constexpr Tool Tools[] = {
    {"all things", &RoomTools::ShowAll},        {"next group", &RoomTools::ShowGroup},
    {"next scene", &RoomTools::PlaySequence},   {"room list", &RoomTools::ListRooms},
    {"stage", &RoomTools::ChooseStage},         {"count stars", &RoomTools::CountStars},
    {"without stars", &RoomTools::IgnoreStars}, {"always the end", &RoomTools::AlwaysEnd}};

} // namespace

void RoomToolsRecipe(Builder& build) {
    BuildScreenStack(build, [](const ui::Builder& place, const ScreenStack& stack) {
        BuildRoomScreen(place, stack);
        const auto column =
            place.Column({.name = "tools", .at = {-140, 20}, .anchor = ui::Right, .spacing = 8});
        const auto tools = column.Add<RoomTools>();
        for (const auto& [name, use] : Tools)
            column
                .Button({.name = name,
                         .picture = "ui/button_blue",
                         .text = name,
                         .size = {230, 72},
                         .fontSize = 30})
                .OnClick(tools, use);
        tools->screen = place.Object().Get<DecorateRoomScreen>();
        tools->stats = column.Add<RoomsStats>();

        // The parent of the room screen's object, so the two screens below become its siblings.
        // They stay hidden until ListRooms or ChooseStage brings them up.
        const ui::Builder screens(*place.Object().Parent());
        tools->rooms = screens.Make(SelectRoomScreenTemplate).Hidden();
        tools->stages = screens.Make(StageSelectionScreenTemplate).Hidden();
    });
}
