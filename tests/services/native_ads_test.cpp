/*
 * Checks the ads that are drawn inside the game's own scene: how a container is filled and
 * emptied, when the facade gets an ad into it, and how a rating fills its stars. The fixture puts
 * in an ad table with a single mock-up entry before the services start, then builds the container
 * that the tests share. An ad appears after some frames, so the checks between two calls of `Run`
 * see the state at that moment.
 */
#include "engine/ui/builder.h"
#include "services/ads/mock_up_native_ad.h"
#include "services_fixture.h"

// Ads that the game draws itself.
namespace {

using namespace game;

struct NativeAdsTest : ServicesTest {
    NativeAdsTest() {
        auto table = std::make_shared<AdConfig>();
        table->adConfig = {
            {.adNetwork = AdNetwork::MOCKUP, .adFormat = AdFormat::NATIVEAD, .adUnitIds = {"mockup"}}};
        Switches().adConfig = table;
        Switches().nativeAd = true;
        // Unreachable, because a verified connection would start the ad networks again in the
        // middle of a test.
        Asked().reachability.isReachable = false;
        StartServices();
        Run(2);
        Switches().nativeAd = true; // the fetch has reset it
        engine::ui::Builder root(*app->scenes.Active().root);
        container = &root.Canvas({}).Empty({.name = "container", .size = {700, 400}}).Object();
    }
    std::string Shown() const { return container->Children().empty() ? "" : container->Children()[0]->name; }
    engine::Ref<engine::SceneObject> container;
};

} // namespace

TEST_F(NativeAdsTest, AContainerIsFilledWithTheGamesOwnAd) {
    auto manager = app->scenes.Active().root->NewChild("ads").Add<NativeAdManager>(NativeAdSettings::Usual());
    manager->Init((*Ads().adConfigDic)[AdFormat::NATIVEAD], AdNetwork::MOCKUP);
    manager->Show(container, NativeAdUIType::Big);
    Run(0.2);
    EXPECT_EQ(Shown(), "placeholder");
    Run(1);
    ASSERT_TRUE(manager->currentAdUI);
    EXPECT_EQ(manager->currentAdUI->adHeadline->GetText(), "Brightnest");
    EXPECT_TRUE(manager->currentAdUI->adImage->sprite);
    EXPECT_TRUE(manager->currentAdUI->adIcon->keepsAspect);
    EXPECT_EQ(heard->Count("in_house_ad_showed"), 1);
    EXPECT_EQ(container->Children().size(), 1u);
    manager->Destroy();
    Run(0.1);
    EXPECT_TRUE(container->Children().empty());

    // An inactive container ends the show inside `Show` itself: `closed` is 1 though no frame has
    // run.
    container->SetActive(false);
    int closed = 0;
    manager->callbacks.onAdClose = [&](const std::string&) { closed++; };
    manager->Show(container, NativeAdUIType::Big);
    EXPECT_EQ(closed, 1);
}

TEST_F(NativeAdsTest, TheFacadeAsksTheFirstNetworkWhichHasNone) {
    Ads().ShowNativeAd(container, NativeAdUIType::Small, 1);
    Run(0.5);
    EXPECT_EQ(Shown(), "");
    Run(3);
    EXPECT_EQ(Shown(), "placeholder");
    Ads().DestroyAllNativeAd();
    EXPECT_FALSE(Ads().GetNativeAdManager(container));

    // The container goes while the ad is still awaited. The manager made for it has to go too, or
    // its object would be found after the three seconds.
    Ads().ShowNativeAd(container, NativeAdUIType::Small, 1);
    engine::DestroyNow(container);
    Run(3);
    EXPECT_FALSE(engine::FindObject("NativeAdManager"));
}

TEST_F(NativeAdsTest, ARatingFillsItsStars) {
    engine::ui::Builder at(*container);
    std::vector<engine::Ref<engine::ui::Image>> stars;
    for (int i = 0; i < 5; i++) stars.push_back(at.Image({.picture = "icons/star"}));
    // A star shows what the rating has left for it, from 0 to 1: 3.5 gives the fourth 0.5 and the
    // fifth nothing.
    for (auto [rating, fourth, fifth] : {std::tuple(3.5f, 0.5f, 0.0f), {5.0f, 1.0f, 1.0f}}) {
        NativeAdUtility::LoadStarRating(stars, container, rating);
        EXPECT_EQ(stars[2]->fillAmount, 1);
        EXPECT_EQ(stars[3]->fillAmount, fourth);
        EXPECT_EQ(stars[4]->fillAmount, fifth);
    }
    // A rating of 0 hides the whole container.
    NativeAdUtility::LoadStarRating(stars, container, 0);
    EXPECT_FALSE(container->IsActive());
}
