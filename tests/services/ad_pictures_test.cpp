/*
 * Draws the game with ads over it and compares single pixels with a picture taken before. The
 * fixture builds a scene with a camera and a background, starts the services and gives them time
 * to load. A test takes a picture, asks for ads, takes another and looks at a few points where an
 * ad must be, or must not be. Some pictures are only saved and not compared.
 */
#include "core/texts/custom_localization.h"
#include "engine/ui/builder.h"
#include "services_fixture.h"

using namespace game;
using engine::Color32;
using engine::Pixels;

namespace {

// What the player sees of the services. Each picture is also saved, to be looked at, in the folder for
// temporary files.
struct AdPicturesTest : ServicesTest {
    AdPicturesTest() {
        CustomLocalization::Load();
        Player().match3Data.level = 10;
        engine::SceneObject& root = *app->scenes.Active().root;
        auto camera = root.NewChild("camera").Add<engine::Camera>();
        camera->object->SetPosition({0, 0, -10});
        camera->isMain = true;
        engine::ui::Builder(root).Canvas({.camera = camera}).Image({.picture = "backgrounds/level_garden"});
        StartServices();
        Run(3);
    }
    Pixels Picture(const std::string& name) {
        engine::CurrentApp inFront(runner->Front());
        // Drawing is on only for the single frame that the picture needs. The frame comes before
        // the pixels are read, so they show the latest state.
        engine::Screen::Get().draws = true;
        Run(0.05, 0.05);
        Pixels picture = engine::ScreenPicture();
        engine::Screen::Get().draws = false;
        engine::SavePng(picture, testing::TempDir() + name + ".png");
        return picture;
    }
};

bool IsLike(Color32 a, Color32 b) {
    // The three differences are added and alpha is left out. White against 252, 252, 252 gives 9
    // and is alike; against 251, 251, 251 it gives 12 and isn't.
    return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 12;
}
constexpr Color32 white{255, 255, 255, 255};

TEST_F(AdPicturesTest, ABannerAndARectangleLieOverTheGame) {
    const Pixels before = Picture("game");
    Ads().ShowMrecAdOverBanner();
    Ads().ShowBannerAd();
    Run(1);
    // The first request only had the rectangle loaded; this one shows it.
    Ads().ShowMrecAdOverBanner();
    Run(1);
    // At 2.5 pixels for each dp the banner is 125 high, and the rectangle ends 150 above the lower edge.
    const Pixels after = Picture("banner");
    EXPECT_TRUE(IsLike(after.At(600, 12), white));
    EXPECT_TRUE(IsLike(after.At(960, 165), white));
    // The rectangle is 250 dp high, which is 625 pixels, so it reaches from 150 to 775. Height 137
    // lies in the gap between banner and rectangle, and 790 just above both, where the game must
    // look as before.
    for (int y : {137, 790}) EXPECT_TRUE(IsLike(after.At(960, y), before.At(960, y))) << y;
}

TEST_F(AdPicturesTest, NativeAdsFillTheirContainers) {
    engine::ui::Builder canvas = engine::ui::Builder(*app->scenes.Active().root)
                                     .Canvas({.camera = engine::Find<engine::Camera>(), .order = 5});
    auto manager = Ads().object->NewChild("ads").Add<NativeAdManager>(NativeAdSettings::Usual());
    manager->Init({{.adNetwork = AdNetwork::MOCKUP, .adFormat = AdFormat::NATIVEAD, .adUnitIds = {"mockup"}}},
                  AdNetwork::MOCKUP);
    Run(1);
    auto big = canvas.Empty({.name = "big", .at = {-450, 0}, .size = {760, 560}});
    auto small = canvas.Empty({.name = "small", .at = {450, 0}, .size = {720, 130}});
    for (const auto& container : {big, small})
        NativeAdManager::PlacePlaceholder(NativeAdSettings::Usual(), container.Object());
    // Taken with the placeholders already in place, so that a difference in the next picture comes
    // from the ads and not from their containers.
    const Pixels empty = Picture("native_ads_to_come");
    manager->Show(&big.Object(), NativeAdUIType::Big);
    manager->Show(&small.Object(), NativeAdUIType::Small);
    const Pixels shown = Picture("native_ads");
    for (auto [x, y] : {std::pair(700, 340), {1600, 540}}) // their buttons
        EXPECT_FALSE(IsLike(shown.At(x, y), empty.At(x, y))) << x;
}

TEST_F(AdPicturesTest, AnAdCoversTheGame) {
    const Pixels before = Picture("game");
    Ads().ShowRewardedAd(nullptr);
    // Only a twentieth of a second after the request, early enough to catch what covers the game
    // while the ad is still to come.
    const Pixels loading = Picture("ads_loading");
    EXPECT_FALSE(IsLike(loading.At(60, 60), before.At(60, 60)));
    Run(0.5);
    ASSERT_TRUE(IsPanelOpen());
    Picture("rewarded_ad");
    // Shows the same ad late in its time; the panel is closed only after this picture.
    Run(4.4);
    Picture("rewarded_ad_end");
    ClosePanel(0);
    Run(1);
    Ads().ShowInterstitialAd(nullptr);
    Run(0.5);
    Picture("interstitial");
}

} // namespace
