/*
 * Tries the numbers from 1 to 2999 as pop-up types and, for each that opens, presses "close" and
 * expects it to be gone.
 */
#include "app/game_fixture.h"
#include "core/popups/popup_system.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"

using namespace game;

namespace {

TEST_F(GameTest, EveryCrossClosesItsPopup) {
    Begin();
    Player().collector.isIntroduce = true;
    Do("wait 9");
    int opened = 0;
    for (int type = 1; type < 3000; type++) {
        // A pop-up without a "close" button is still open from the round before.
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
        const auto popup = Popup::Open(PopupType(type));
        if (!popup) continue;
        opened++;
        Do("wait 1");
        for (const auto& button : popup->object->AllInChildren<engine::ui::Button>()) {
            if (button->object->name != "close") continue;
            // A second after opening, nothing in it may still be faded.
            for (const auto& group : popup->object->AllInChildren<engine::ui::CanvasGroup>())
                EXPECT_EQ(group->alpha, 1) << type << ": " << group->object->name << " isn't seen";
            button->Press();
            Do("wait 0.2");
            // The reference turns false once its pop-up has gone.
            EXPECT_FALSE(popup) << type;
            break;
        }
    }
    EXPECT_GE(opened, 41) << "each type but PopupLiteMessage opens";
}

} // namespace
