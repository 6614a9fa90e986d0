/*
 * Lets one pick a room or a stage on three screens. The two room screens read the same list from
 * RoomsDB, one as cards and one as plain buttons, and hand the choice back to RoomsDB. The cards
 * identify a room by its place in that list, the buttons by a pointer to it. The stage screen
 * keeps no position of its own: it moves the count of passed stages in Match3StagesDB and then
 * reads the current stage again for its label. The recipes at the end build the plain list and the
 * stage screen and wire their buttons.
 */
#include "rooms/screen/select_room_screens.h"

#include <algorithm>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/texts/zv_format.h"
#include "engine/log.h"
#include "match3/board/levels/match3_stages_db.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

// Without a database the list is empty, so the screens that loop over it show nothing instead of
// failing.
std::vector<RoomsDB::Room*> Rooms() {
    auto* rooms = RoomsDB::Instance();
    return rooms ? rooms->Rooms() : std::vector<RoomsDB::Room*>();
}

} // namespace

// ---- cards

void ScrollableSelectRoomScreen::Show(const ChangeRoomArguments& change) {
    // Needs the database to exist, unlike Contents and ActiveIndex, which can do without it.
    auto* rooms = RoomsDB::Instance();
    // The method of the same name here hides the base's Show, so the base has to be named. The
    // passed room goes first, the unlocked one second.
    CardCarousel::Show({rooms->IndexOf(change.passedRoom), rooms->IndexOf(change.unlockedRoom)});
}

// Cards keep the order of the list, so card 2 is Rooms()[2]. Choose relies on this when it turns
// an index back into a room; sorting or filtering here would open the wrong one.
std::vector<CarouselCard::Content> ScrollableSelectRoomScreen::Contents() {
    std::vector<CarouselCard::Content> cards;
    for (const RoomsDB::Room* room : Rooms())
        cards.push_back(
            {room->displayName, room->description, room->cardSprite, room->IsPassed(), room->IsOpen()});
    return cards;
}

int ScrollableSelectRoomScreen::ActiveIndex() {
    auto* rooms = RoomsDB::Instance();
    return rooms ? rooms->IndexOf(rooms->ActiveRoom()) : -1;
}

// The index must be that of an existing card, as it is not checked. The vector from Rooms() is
// gone after the first line, but the reference is to the room behind the pointer, not to the
// vector's element.
void ScrollableSelectRoomScreen::Choose(int index) {
    const RoomsDB::Room& room = *Rooms()[index];
    engine::LogInfo("OPEN ROOM {}", room.name);
    RoomsDB::Instance()->Choose(room);
}

// ---- a plain list

void SelectRoomScreen::Init() {
    buttonsPool.Clear();
    for (RoomsDB::Room* room : Rooms()) {
        const auto button = buttonsPool.Next();
        ZVUtil::ChangeText(button->roomNameLabel, room->name);
        // The room pointer is copied, because the loop variable ends with each pass. The screen is
        // held as a Ref and tested at the press, since the button may be pressed when the screen
        // is no longer there.
        button->onClick = [me = Ref(this), room] {
            if (me) me->SelectRoomScreenButtonCallback_OnRoomSelected(*room);
        };
    }
    buttonsPool.HideNotUsed();
}

void SelectRoomScreen::SelectRoomScreenButtonCallback_OnRoomSelected(RoomsDB::Room& room) {
    engine::LogInfo("ROOM INDEX {}", RoomsDB::Instance()->IndexOf(&room));
    RoomsDB::Instance()->Choose(room);
    PopDialog();
}

// ---- stages

void StageSelectionScreen::Show() { PushDialog(*this, false); }

// Runs when the screen is enabled and after each step. Without a current stage the label keeps its
// former text.
void StageSelectionScreen::Init() {
    const Stage* stage = CurrentStage();
    if (!stage) return;
    const LevelReference& level = stage->levelReference;
    // The format is a member and not a constant, so fmt can check it only when it runs, and a
    // malformed one throws. With the default, index 3, level "a" and list "b" give "3: a (b)".
    ZVUtil::ChangeText(stageLabel, fmt::format(fmt::runtime(stageNameFormat), stage->index, level.levelName,
                                               level.levelDBName));
}

// The size becomes an int before 1 is taken away, as an unsigned 0 would wrap round to a huge
// number. With no stages, last is 0.
void StageSelectionScreen::GoBy(int stages) {
    const auto db = Match3StagesDB::Instance();
    const int last = std::max(int(db->stages.size()) - 1, 0), next = db->PassedStages() + stages;
    // With 10 stages last is 9: from 0 a step left gives -1 and so 9, while from 9 a step right
    // gives 10 and is held at 9.
    db->SetStagesPassed(next < 0 ? last : std::min(next, last));
    Init();
}

void StageSelectionScreen::ButtonCallback_OnLeft() { GoBy(-1); }
void StageSelectionScreen::ButtonCallback_OnRight() { GoBy(1); }

void StageSelectionScreen::ButtonCallback_OnBack() { PopDialog(); }

// ---- how they look

namespace {

namespace ui = engine::ui;

Ref<SelectRoomScreenButton> NameRecipe(ui::Builder& build) {
    const auto place =
        build.Button({.name = "room", .picture = "ui/button_blue", .text = " ", .size = {600, 110}});
    auto button = place.Add<SelectRoomScreenButton>();
    button->roomNameLabel = place->label;
    // Reads onClick at the press, not now, so SelectRoomScreen::Init can set it after the button
    // is built. It must be set by then: calling an empty std::function throws.
    place.OnClick(button, [](SelectRoomScreenButton& me) { me.onClick(); });
    return button;
}

Ref<SelectRoomScreen> SelectRoomRecipe(ui::Builder& build) {
    const auto place = AddShade(build, "room list");
    auto screen = place.Add<SelectRoomScreen>();
    const auto column = place.Column({.name = "names", .spacing = 16});
    screen->buttonsPool.parent = column;
    screen->buttonsPool.prefab = engine::Template<SelectRoomScreenButton>("room", NameRecipe);
    return screen;
}

Ref<StageSelectionScreen> StageSelectionRecipe(ui::Builder& build) {
    auto place = AddShade(build, "stages");
    auto screen = place.Add<StageSelectionScreen>();
    screen->stageLabel = place.Text({.name = "stage", .text = " ", .size = {1000, 80}, .fontSize = 56});
    // The name is also the caption. Buttons are 280 wide and their places 320 apart, which leaves
    // gaps of 40.
    const auto button = [&](const char* name, engine::Vec2 at, void (StageSelectionScreen::*press)()) {
        place.Button({.name = name, .picture = "ui/button_blue", .text = name, .at = at, .size = {280, 110}})
            .OnClick(screen, press);
    };
    button("left", {-320, -160}, &StageSelectionScreen::ButtonCallback_OnLeft);
    button("right", {320, -160}, &StageSelectionScreen::ButtonCallback_OnRight);
    button("back", {0, -160}, &StageSelectionScreen::ButtonCallback_OnBack);
    return screen;
}

} // namespace

// A const at namespace level is private to its source file by default; the extern declaration in
// the header is what lets others use these two.
const engine::Template<SelectRoomScreen> SelectRoomScreenTemplate{"SelectRoomScreen", SelectRoomRecipe};
const engine::Template<StageSelectionScreen> StageSelectionScreenTemplate{"StageSelectionScreen",
                                                                          StageSelectionRecipe};

} // namespace ZVMatch3
