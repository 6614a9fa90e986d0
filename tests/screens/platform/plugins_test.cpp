/*
 * Checks that login answers reach the right asker, and what the platform helpers report without a
 * native plugin or with one that fails. The fixture gives the shared plugin table a fake login
 * that keeps the callback ids it is handed. A test then plays the native side itself and sends
 * JSON text to the callback manager. What the askers hear goes into one list, so both the content
 * and the order of the answers can be compared.
 */
#include "screens/platform/message_configs.h"
#include "screens/platform/plugin_callback_manager.h"
#include "screens/platform/social_login.h"
#include "screens/platform/support_menu.h"
#include "screens/screens_fixture.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

struct PluginsTest : ServicesTest {
    // It never answers by itself, so a test decides when, in which order and how often an answer
    // comes.
    struct Login : NativePlugins::SocialLogin {
        std::vector<std::string> ids;
        void login(const std::string&, const std::string& callbackId, bool) override {
            ids.push_back(callbackId);
        }
        bool isInitialized() override { return false; }
    };
    std::shared_ptr<Login> login = std::make_shared<Login>();
    std::vector<std::string> heard;

    FBLoginParams Ask(const std::string& who) {
        return {.onComplete = [this, who](const FBLoginResponse& answer) {
            heard.push_back(who + ": " + answer.user_id + answer.error);
        }};
    }
    static void Answer(const std::string& text) { PluginCallbackManager::Instance()->OnCallCallback(text); }
};

TEST_F(PluginsTest, AnAnswerReachesItsAskerOnce) {
    NativePlugins::Instance().socialLogin = [this] { return login; };
    FacebookAndroidPlugin plugin;
    EXPECT_FALSE(plugin.IsInitialized());
    plugin.Login(Ask("first"));
    plugin.Login(Ask("second"));
    EXPECT_THAT(login->ids, ElementsAre("1", "2"));
    // None of these may reach an asker: text that isn't JSON, an object without an id, an array,
    // and id 3, while only 1 and 2 were handed out.
    for (const char* text : {"no json", "{}", "[2]", R"({"callback_id": "3"})"}) Answer(text);
    EXPECT_TRUE(heard.empty());
    Answer(R"({"callback_id": "2", "user_id": "ann"})");
    // The answer for ann has used up id 2, so bob is dropped, while id 1 still waits for its own
    // answer.
    Answer(R"({"callback_id": "2", "user_id": "bob"})");
    Answer(R"({"callback_id": "1", "error": "refused"})");
    EXPECT_THAT(heard, ElementsAre("second: ann", "first: refused"));
}

TEST_F(PluginsTest, ADesktopHasNone) {
    FacebookAndroidPlugin plugin;
    // With no native login the plugin counts as initialized, unlike with the fake one, which says
    // false.
    EXPECT_TRUE(plugin.IsInitialized());
    plugin.Login(Ask("nobody"));
    EXPECT_FALSE(ZVAppleSignIn::Instance().IsAvailable());
    EXPECT_FALSE(ZVSupportMenu::Instance().showRateApp(""));
    engine::Device::Get().networkReachable = false;
    EXPECT_FALSE(ZVSupportMenu::Instance().isNetworkConnected());
}

TEST_F(PluginsTest, ABrokenNetworkCheckFallsBackToTheSystem) {
    struct Menu : NativePlugins::SupportMenu {
        void showRateApp(const std::string&) override {}
        // The error must not get out of the check; the device's networkReachable decides instead.
        bool isNetworkConnected() override { throw std::runtime_error("gone"); }
    };
    NativePlugins::Instance().supportMenu = [] { return std::make_shared<Menu>(); };
    engine::Device::Get().networkReachable = true;
    EXPECT_TRUE(ZVSupportMenu::Instance().isNetworkConnected());
}

TEST_F(PluginsTest, WithoutMessageHandlersThatIsSaidOnce) {
    engine::LogCapture log;
    for (int i = 0; i < 2; i++) EXPECT_TRUE(ZVMessageHandlerConfig::Instance().GetHandlers().empty());
    const std::string said = "No message config defined";
    ASSERT_TRUE(log.Has(said));
    // The first and the last place of the text are the same only if it was logged once. The
    // assertion before it is needed, as two failed searches would be equal too.
    EXPECT_EQ(log.text.find(said), log.text.rfind(said));
}

} // namespace
} // namespace ZVMatch3
