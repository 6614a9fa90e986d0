#include "app/game_fixture.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "flow/settings/popup_select_jewel.h"
#include "match3/view/pieces/jewel_pack_table.h"

using namespace game;

namespace {

struct WholeShopTest : GameTest {
    template <class T>
    engine::Ref<T> Open(PopupType type) {
        auto popup = Popup::PopupSystem::GetOpenBuilder().SetType(type).Open<T>();
        Do("wait 0.5");
        return popup;
    }
};

TEST_F(WholeShopTest, ABoughtSkinIsOnTheBoard) {
    Begin(LoadSceneUtility::Match3SceneName);
    Do("wait 3");
    const auto picture = [] {
        return ZVMatch3::JewelPackTable::Instance()
            .GetChipDisplaySettings(ZVMatch3::ChipType::Chip, ItemColor::Red)
            ->displaySprite;
    };
    const auto before = picture();
    Player().gemCount = 199;
    auto skins = Open<PopupSelectJewel>(PopupType::PopupSelectJewel);
    skins->OnPackSelected(1); // too dear: the gem shop opens
    EXPECT_EQ(Popup::PopupSystem::Instance()->TopPopup()->type, PopupType::PopupGemStore);
    Popup::PopupSystem::Instance()->ClosePopup();
    Player().gemCount = 250;
    skins->OnPackSelected(1);
    EXPECT_EQ(Player().gemCount, 50);
    skins->SelectButtonPress();
    Do("wait 3");
    EXPECT_FALSE(skins);
    EXPECT_NE(picture(), before);
    Do("restart");
    EXPECT_EQ(Player().match3Data.jewelPackId, "fruit");
}

} // namespace
