#pragma once

#include "core/scenes/component_pool.h"
#include "rooms/model/rooms_db.h"
#include "screens/widgets/card_carousel.h"

// Where one chooses what the room screen shows and plays. Each is a screen of the stack, and pops itself when
// something is chosen.
namespace ZVMatch3 {

// All rooms, each on a card.
class ScrollableSelectRoomScreen : public CardCarousel {
public:
    struct ChangeRoomArguments {
        RoomsDB::Room *passedRoom = nullptr, *unlockedRoom = nullptr; // either may be none
    };
    // A room was finished: its card celebrates, and the next one is unlocked.
    void Show(const ChangeRoomArguments& changeRoomArguments);

protected:
    std::vector<CarouselCard::Content> Contents() override;
    int ActiveIndex() override;
    void Choose(int index) override;
};

// ---- for development: these pass by what is locked, and change the player's progress

class SelectRoomScreenButton : public engine::Component {
public:
    engine::Ref<engine::ui::Text> roomNameLabel;
    std::function<void()> onClick;
};

// All rooms by their names.
class SelectRoomScreen : public engine::Component {
public:
    ComponentPool<SelectRoomScreenButton> buttonsPool;

    void SelectRoomScreenButtonCallback_OnRoomSelected(RoomsDB::Room& room);
    void Enabled() override { Init(); }

private:
    void Init();
};

// Steps the player's progress through the stages.
class StageSelectionScreen : public engine::Component {
public:
    engine::Ref<engine::ui::Text> stageLabel;
    std::string stageNameFormat = "{0}: {1} ({2})"; // index, level, list of levels

    void Show();
    void ButtonCallback_OnLeft();  // from the first to the last
    void ButtonCallback_OnRight(); // the last stays
    void ButtonCallback_OnBack();
    void Enabled() override { Init(); }

private:
    void Init();
    void GoBy(int stages);
};

extern const engine::Template<SelectRoomScreen> SelectRoomScreenTemplate;
extern const engine::Template<StageSelectionScreen> StageSelectionScreenTemplate;

} // namespace ZVMatch3
