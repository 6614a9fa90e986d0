/*
 * Checks small helpers on their edge cases: sides of a cell, random ranges, written times and
 * numbers, form fields, system versions, encrypted text and a wait on a condition. Tests that need
 * a running app use the fixture, whose frames last 0.1 seconds, and the others call the helpers
 * directly.
 */
#include "classic/levels/data_encryption.h"
#include "classic/levels/pellimo.h"
#include "classic/levels/utils.h"
#include "core/basics/execute_utility.h"
#include "core/run_fixture.h"

using namespace game;
using engine::Ref;

namespace {

struct UtilitiesTest : RunTest {
    engine::SceneObject& NewObject() { return app->scenes.Active().root->NewChild("object"); }
    void Frames(int count) {
        for (int i = 0; i < count; i++) app->Frame(0.1);
    }
};

TEST(SidesTest, EverySideHasAMirror) {
    using enum Side;
    EXPECT_EQ(Utils::MirrorSide(TopLeft), BottomRight);
    EXPECT_EQ(Utils::MirrorSide(Null), Null);
    EXPECT_EQ(Utils::SideHorizontal(TopRight), Right);
    EXPECT_EQ(Utils::SideHorizontal(Top), Null);
    EXPECT_EQ(Utils::SideOffsetY(BottomLeft), -1);
    EXPECT_EQ(Utils::GetRescueGingerManSize(2, 4), RescueGingerManSize::Size2x4);
    EXPECT_EQ(Utils::GetRescueGingerManSize(5, 5), RescueGingerManSize::Null);
}

TEST_F(UtilitiesTest, ClassicRangesEndEarly) {
    for (int i = 0; i < 50; i++) {
        EXPECT_EQ(pellimo::Util::RandomRange(3, 4), 3);
        // The range from 0 to 3 gives at most 1, so even 2 is left out, while a range of one
        // number, as above, still gives that number.
        EXPECT_LE(pellimo::Util::RandomRange(0, 3), 1);
    }
}

TEST(UtilsTest, WritesTimesAndNumbers) {
    EXPECT_EQ(Utils::GetTimeFormat(59), "00:59");
    EXPECT_EQ(Utils::GetTimeFormat(3600), "01:00:00");
    // 90061 seconds are 86400 + 3600 + 60 + 1: one day, hour, minute and second.
    EXPECT_EQ(Utils::GetTimeFormat(90061), "1d:01:01:01");
    EXPECT_EQ(Utils::GetCurrencyNumberString(-1234567.4), "-1,234,567");
    EXPECT_EQ(Utils::GetCurrencyNumberString(999), "999");
}

TEST(UtilsTest, AFormLeavesOutWhatIsNull) {
    using Form = std::map<std::string, std::string>;
    // The text "null" is a value like others and stays. Only a real null is left out, and a form
    // that would be empty gets a placeholder field.
    EXPECT_EQ(Utils::JsonToWWWForm(R"({"name":"null","level":7,"friend":null})"),
              (Form{{"name", "null"}, {"level", "7"}}));
    EXPECT_EQ(Utils::JsonToWWWForm(R"({"friend":null})"), (Form{{"this post is null", "0"}}));
}

TEST_F(UtilitiesTest, SystemsAreComparedByTheirVersion) {
    for (auto [system, isNewEnough] : {std::pair("iOS 13.0", true),
                                       {"iPhone OS 13", true},
                                       {"14.0.1", true},
                                       {"iOS 12.4.1", false},
                                       {"Linux", false}}) {
        engine::Device::Get().operatingSystem = system;
        EXPECT_EQ(Utils::IsEqualOrHighlIOSVersion("13.0"), isNewEnough) << system;
    }
}

TEST(DataEncryptionTest, GivesEveryTextBack) {
    engine::LogCapture log;
    // The lengths matter: nothing, a part of a block, exactly one block of 16 bytes, and text
    // outside ASCII.
    for (const std::string& text :
         {std::string(), std::string("x"), std::string(16, 'y'), std::string("{\"número\":1}")}) {
        std::string secret = pellimo::DataEncryption::EncryptString(text);
        EXPECT_EQ(pellimo::DataEncryption::DecryptString(secret), text);
    }
    if (pellimo::DataEncryption::key == "brightnest-classic-tables-key-01") // as other programs encrypt it
        EXPECT_EQ(pellimo::DataEncryption::EncryptString(R"({"id":1})"), "018U9wpT0SRHazN/+G4+Sg==");
    // Six characters are refused without a log entry. The next two have a length that Base64
    // allows, so they fail later and log one error each.
    EXPECT_EQ(pellimo::DataEncryption::DecryptString("abcdef"), std::nullopt);
    EXPECT_EQ(log.errors, 0);
    EXPECT_EQ(pellimo::DataEncryption::DecryptString("abcdefgh"), std::nullopt); // no whole block
    EXPECT_EQ(pellimo::DataEncryption::DecryptString("a b="), std::nullopt);
    EXPECT_EQ(log.errors, 2);
    EXPECT_TRUE(log.Has("Torvik DataEncryption.DecryptString ex: "));
}

TEST_F(UtilitiesTest, WaitsForAConditionWithoutABreak) {
    Ref<EmptyScript> caller = NewObject().Add<EmptyScript>();
    bool holds = true;
    auto wait = caller->Run(Utils::WaitFor([&] { return holds; }, 1));
    // The condition has held for 0.6 seconds when it breaks. The next 0.9 seconds would make 1.5
    // in total, but the count starts again, so the wait ends only in the last three frames.
    Frames(6);
    holds = false;
    Frames(1);
    holds = true;
    Frames(9);
    EXPECT_TRUE(wait.IsRunning());
    Frames(3);
    EXPECT_FALSE(wait.IsRunning());
}

} // namespace
