/*
 * Checks helpers that screens are built with: currency labels, rectangle measurements and a pool's
 * row size. The objects stand directly under the scene root without a canvas, so sizes and
 * positions can be compared as plain world numbers. The wallet is read from the player settings,
 * which start from an empty data folder.
 */
#include "core/inventory/zv_player_settings.h"
#include "core/run_fixture.h"
#include "core/scenes/component_pool.h"
#include "core/scenes/currency_panel.h"
#include "core/scenes/zv_util_ui.h"

using namespace game;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;
using engine::ui::RectTransform;
using ZVMatch3::CurrencyType;

namespace {

const engine::Template<engine::ParticleSystem> Shine{
    "Shine", engine::Template<engine::ParticleSystem>::Recipe(
                 [](engine::Builder& build) { return build.Child("shine").Add<engine::ParticleSystem>(); })};

struct ScreenHelpsTest : RunTest {
    engine::SceneObject& NewObject() { return app->scenes.Active().root->NewChild("object"); }
    Ref<RectTransform> NewRect(Vec2 size, Vec3 at) {
        auto rect = NewObject().Add<RectTransform>();
        rect->SetSize(size);
        rect->object->SetPosition(at);
        return rect;
    }
};

TEST_F(ScreenHelpsTest, PanelsShowWhatTheWalletHolds) {
    auto panel = NewObject().Add<ZVMatch3::CurrencyPanel>();
    for (CurrencyType type : {CurrencyType::coins, CurrencyType::diamonds}) {
        auto display = panel->object->NewChild("display").Add<ZVMatch3::CurrencyDisplay>();
        display->countLabel = display->object->Add<engine::ui::Text>();
        display->currencyType = type;
        panel->currencyDisplays.push_back(display);
    }
    ZVPlayerSettings::Instance().walletManager.SetCurrency(CurrencyType::coins, 12500);
    auto coins = panel->DisplayForCurrency(CurrencyType::coins);
    engine::SceneObject& effects = NewObject();
    // The shine is expected at the place of the symbol. Here that is the display's own object,
    // which is moved to (3, 4, 0) before the shine is made.
    coins->currencySymbol = coins->countLabel->object;
    coins->particles = coins->object->Add<UIZVParticleCreator>();
    coins->particles->settings = {{"Shine", Shine, &effects}};
    coins->object->SetPosition({3, 4, 0});
    coins->ShowShineParticle();
    // The new effect hangs below the parent named in the settings, not below the display.
    ASSERT_EQ(effects.Children().size(), 1);
    EXPECT_EQ(effects.Children()[0]->Position(), Vec3(3, 4, 0));
    panel->SetLabels();
    app->Frame();
    EXPECT_TRUE(effects.Children().empty());
    EXPECT_EQ(coins->countLabel->GetText(), "12 500");
    // The test sets no diamonds, so 3 is what a new wallet holds.
    EXPECT_EQ(panel->DisplayForCurrency(CurrencyType::diamonds)->countLabel->GetText(), "3");
    // No display was added for this currency, and asking for it gives an empty reference.
    EXPECT_FALSE(panel->DisplayForCurrency(CurrencyType::zvdollars));
}

TEST_F(ScreenHelpsTest, RectanglesAreMeasuredAndKeptInside) {
    auto big = NewRect({400, 200}, {0, 0, 0}), small = NewRect({100, 50}, {300, -20, 5});
    EXPECT_EQ(ZVUtil::UIUtil::GetWorldDimensions(small), Vec2(100, 50));
    // The big one spans -200 to 200 by -100 to 100, the small one 250 to 350 by -45 to 5. Together
    // they reach from (-200, -100) to (350, 100).
    auto around = ZVUtil::UIUtil::GetAABB({big, small});
    EXPECT_EQ(Vec2(around.first), Vec2(-200, -100));
    EXPECT_EQ(Vec2(around.second), Vec2(350, 100));

    ZVUtil::UIUtil::RestrictRectTransform(small, big);
    // Half the small width is 50, so its centre can go no further right than 200 - 50 = 150. Its y
    // already fits and stays, while z goes from 5 to 0.
    EXPECT_EQ(small->object->Position(), Vec3(150, -20, 0));
    ZVUtil::UIUtil::PositionRectInsideRect(big, small, {100, 50});
    EXPECT_EQ(small->object->Position(), Vec3(-100, -50, 0));
}

TEST_F(ScreenHelpsTest, APoolKnowsHowLargeItsRowsWillBe) {
    ComponentPool<RectTransform> rows;
    // Without a prefab the size is zero.
    EXPECT_EQ(rows.TemplateSize(), Vec2(0));
    rows.prefab = engine::Template<RectTransform>("row", [](engine::Builder& build) {
        auto rect = build.Child("row").Add<RectTransform>();
        rect->SetSizeDelta({300, 80});
        return rect;
    });
    // No row has been taken from the pool by now, so the size comes from the prefab alone.
    EXPECT_EQ(rows.TemplateSize(), Vec2(300, 80));
}

} // namespace
