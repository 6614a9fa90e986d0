#include <fmt/core.h>

#include "cars/screen/assemble_car_screen.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/navigation_manager.h"
#include "game_fixture.h"
#include "screens/dialogs/completion_dialog.h"

// The cars as a player has them.
namespace {

using namespace ZVMatch3;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;

struct CarsTest : GameTest {
    static AssembleCarScreen& Screen() {
        return *NavigationManager::Instance()->GetObject<AssembleCarScreen>();
    }
    static game::WalletManager& Wallet() { return game::ZVPlayerSettings::Instance().walletManager; }
    static std::int64_t Stars() { return Wallet().CurrencyCount(CurrencyType::diamonds); }
    static CarModel& Car() { return *Screen().Scene()->carModel; }
    static CarModelPart& Part(const std::string& name) {
        for (const auto& part : Car().parts)
            if (part->partInfo.name == name) return *part;
        throw std::out_of_range(name);
    }
    static bool IsIdle() { return IsShown(Screen().tasksButton); }
    template <class T>
    static bool IsShown(const Ref<T>& thing) {
        return thing->object->IsActive();
    }

    void BeginCars(int stars = 0) {
        Begin("Cars");
        Do("wait 1", "press ok", "wait 1.5");
        if (stars > 0) Wallet().SetCurrency(CurrencyType::diamonds, stars);
        Screen().Init();
        Do("wait 1");
    }
    void Picture(const std::string& name) {
        if (const char* folder = std::getenv("PICTURES")) Do(fmt::format("picture {}/{}.png", folder, name));
    }
    // Where a finger finds it.
    static Vec2 At(const engine::SceneObject& thing) {
        const Vec3 place = NavigationManager::Instance()->GetCamera()->WorldToScreen(thing.Position());
        return {place.x, 1080 - place.y};
    }
    void Tap(Vec2 at) { Do(fmt::format("tap {:.0f} {:.0f}", at.x, at.y)); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.5f) {
        Do(fmt::format("drag {:.0f} {:.0f} {:.0f} {:.0f} {}", from.x, from.y, to.x, to.y, seconds));
    }
    void Buy(const std::string& part) {
        const auto offered = Car().AvailablePartsAsTasks();
        const auto found = std::find_if(offered.begin(), offered.end(),
                                        [&](const auto& each) { return each->partInfo.name == part; });
        ASSERT_NE(found, offered.end()) << part;
        Do("press tasks", "wait 0.6");
        const auto list = NavigationManager::Instance()->GetObject<CompletionDialog>();
        const auto& task = list->tasksPool.usedObjects.at(size_t(found - offered.begin()));
        Tap(At(*task->object->InChildren<engine::ui::Button>()->object));
        Do("wait 0.2");
    }
    // Does whatever the part asks for, as long as it asks.
    void Assemble() {
        for (int i = 0; i < 400 && !IsIdle(); ++i) {
            const AssembleCarScreen& screen = Screen();
            if (IsShown(screen.confirmPurchase)) {
                const auto& panel = *screen.confirmPurchase;
                Drag(At(*panel.dragButton->object), At(*panel.dragTarget->object));
            } else if (IsShown(screen.screwdriverTool)) {
                Drag({960, 300}, {970, 310}, 1.1f);
            } else {
                Do("tap 960 120");
            }
            Do("wait 0.2");
        }
    }
};

TEST_F(CarsTest, PartsArePutToTheCarByTouch) {
    BeginCars(3);
    Buy("engine");
    EXPECT_EQ(Stars(), 2);
    Assemble(); // the old one is unscrewed and pulled out, the new one dragged in
    EXPECT_TRUE(IsIdle());
    EXPECT_TRUE(Part("engine").object->IsActive());
    EXPECT_FALSE(Part("old_engine").object->IsActive());
    Do("restart", "wait 2.5");
    EXPECT_EQ(Car().GetProgressState().completed, 1) << "kept";
    EXPECT_EQ(log.errors, 0) << log.text;
}

// Whoever is called away before the gifts gets them later, and only once.
TEST_F(CarsTest, TheLastPartCompletesTheCarAndUnlocksTheNext) {
    BeginCars();
    const auto isPassed = [] { return CarsDB::Get().carsList[0].IsPassed(); };
    for (const auto& part : Car().parts) part->partInfo.SetOwned(true);
    EXPECT_FALSE(isPassed());
    Do("restart", "wait 7");
    Picture("gifts");
    EXPECT_TRUE(isPassed());
    const auto coins = Wallet().CurrencyCount(CurrencyType::coins);
    Do("tap 960 540", "wait 1", "tap 960 540", "wait 4");
    Picture("cars");
    EXPECT_FALSE(CarsDB::Get().carsList[1].IsLocked());
    EXPECT_EQ(Wallet().CurrencyCount(CurrencyType::coins), coins);
    EXPECT_EQ(log.errors, 0) << log.text;
}

} // namespace
