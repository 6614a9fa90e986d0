/*
 * Checks the way from C++ values to JSON text and back. The types below list their members through
 * FIELDS or a static Fields function, and ToJson, FromJson and Field lookups work from these
 * lists. The tests pin the exact text, then what reading does with odd input, then the shorter
 * styles. Json itself is tried on text for which there is no type.
 */
#include <gmock/gmock.h>

#include "engine/json.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// The values have gaps, so a number mistaken for a position in the list would show.
enum class Difficulty { Normal, Hard = 5, Nightmare = 9 };
constexpr auto EnumNames(Difficulty) {
    return Names<Difficulty>(
        {{"Normal", Difficulty::Normal}, {"Hard", Difficulty::Hard}, {"Nightmare", Difficulty::Nightmare}});
}

struct Offer {
    std::string name;
    float price = 1;
    FIELDS(name, price)
};

struct Base {
    virtual ~Base() = default;
    int id = 7;
    // Inside the class the function's name hides the template's, hence engine::Fields.
    static void Fields(engine::Fields<Base>& f) { f("id", &Base::id); }
};

struct Stage : Base {
    std::string title = "first";
    Difficulty difficulty = Difficulty::Hard;
    // Beyond 2^53, where a double can no longer hold each whole number.
    int64_t ticks = 638000000000000000;
    double ratio = 0.1;
    std::vector<Offer> offers;
    std::vector<bool> flags;
    std::map<std::string, int> counts;
    std::unique_ptr<Stage> next;
    Color tint{0.5f, 1, 0, 1};
    int onTheWireOnly = 3;
    static void Fields(engine::Fields<Stage>& f) {
        // The base's members come first in the text, and the others follow in the order of these
        // calls.
        f.Base<Base>();
        f("title", &Stage::title);
        f("difficulty", &Stage::difficulty);
        f("ticks", &Stage::ticks);
        f("ratio", &Stage::ratio);
        f("offers", &Stage::offers);
        f("flags", &Stage::flags);
        f("counts", &Stage::counts);
        f("next", &Stage::next);
        f("tint", &Stage::tint);
        // ToJson leaves this member out here, and FromJson passes over it: a 9 in the text leaves
        // the 3.
        f.Wire("onTheWireOnly", &Stage::onTheWireOnly, 3);
    }
};

TEST(Json, WritesMembersInTheirOrderAndReadsThemBack) {
    Stage stage;
    stage.title = "a \"b\" \n \xC3\xA9 \xFF"; // ends in a byte that is no UTF-8
    stage.offers = {{"x", 0.99f}, {"", 16777216}};
    stage.flags = {true, false};
    stage.counts = {{"b", 1}, {"a", -2}};
    std::string text = ToJson(stage);
    // The stray byte comes out as U+FFFD, the three bytes EF BF BD. Floats take the short form
    // that reads back as the same float, 0.99 and not the digits of its double. The counts are in
    // the map's order, "a" before "b".
    EXPECT_EQ(text, "{\"id\":7,\"title\":\"a \\\"b\\\" \\n \xC3\xA9 \xEF\xBF\xBD\",\"difficulty\":5,"
                    "\"ticks\":638000000000000000,\"ratio\":0.1,"
                    "\"offers\":[{\"name\":\"x\",\"price\":0.99},{\"name\":\"\",\"price\":16777216}],"
                    "\"flags\":[true,false],\"counts\":{\"a\":-2,\"b\":1},\"next\":null,"
                    "\"tint\":{\"r\":0.5,\"g\":1,\"b\":0,\"a\":1}}");

    Stage read;
    ASSERT_TRUE(FromJson(text, read));
    EXPECT_EQ(ToJson(read), text);
    EXPECT_EQ(read.offers[0].price, 0.99f);
}

TEST(Json, KeepsDefaultsForWhatIsMissingUnknownOrOfAnotherType) {
    Stage stage;
    // A list that is read replaces the old one instead of merging: the first price becomes Offer's
    // own 1, not this 9. The 5 in the text is no object but still takes a place, with defaults.
    stage.offers = {{"of before", 9}};
    ASSERT_TRUE(FromJson(R"({"later": [1, {}], "id": "7", "ticks": 1e30, "offers": [{"price": null}, 5],
                            "difficulty": "Nightmare", "next": {"id": 8.0, "onTheWireOnly": 9}})",
                         stage));
    EXPECT_EQ(stage.id, 7);
    EXPECT_EQ(stage.title, "first");
    EXPECT_EQ(stage.ticks, 638000000000000000);
    ASSERT_EQ(stage.offers.size(), 2u);
    EXPECT_EQ(stage.offers[0].price, 1);
    EXPECT_EQ(stage.difficulty, Difficulty::Nightmare);
    ASSERT_TRUE(stage.next);
    // 8.0 is a whole number and goes into an int, unlike the text "7" or the 1e30 that is too
    // large for ticks.
    EXPECT_EQ(stage.next->id, 8);
    EXPECT_EQ(stage.next->onTheWireOnly, 3);
}

TEST(Json, ANumberThatDoesntFitIsOfAnotherType) {
    Bytes bytes;
    ASSERT_TRUE(FromJson("[1, 300, -1, 255]", bytes));
    // 300 and -1 don't fit a byte. They become 0 rather than vanish, so the 255 keeps its place.
    EXPECT_EQ(bytes, (Bytes{1, 0, 0, 255}));
    auto difficulty = Difficulty::Hard;
    // This is 2^32. Cut to 32 bits it would be 0 and turn Hard into Normal.
    ASSERT_TRUE(FromJson("4294967296", difficulty));
    EXPECT_EQ(difficulty, Difficulty::Hard);
}

TEST(Json, ChangesNothingWhenTheTextIsBroken) {
    Stage stage;
    // In three of these the id comes before the fault, so a reader that assigned as it went would
    // leave 8 behind.
    for (const char* text : {"", "{\"id\":8", "{\"id\":8}}", "{\"id\":8,\"title\":\"\xFF\"}"}) {
        EXPECT_FALSE(FromJson(text, stage)) << text;
        EXPECT_EQ(stage.id, 7);
    }
}

TEST(Json, WritesAssetsForPeople) {
    std::vector<Difficulty> list{Difficulty::Normal, Difficulty::Hard};
    EXPECT_EQ(ToJson(list, JsonStyle::Pretty, EnumsAs::Names), R"(["Normal", "Hard"])");
    EXPECT_EQ(ToJson(Offer{"x", 2}, JsonStyle::Pretty), "{\n    \"name\": \"x\",\n    \"price\": 2\n}");
}

TEST(Json, LeavesOutDefaultsWhereThatReadsTheSame) {
    Stage stage;
    stage.offers = {{"x", 1}, {"", 2}};
    // The tint is now 0.5, 0, 0, 1. Only g differs from what a new Stage has, and r may be left
    // out because reading starts from the Stage's 0.5.
    stage.tint.g = 0; // beside a default that isn't the colour's own
    // A next that equals a new Stage must still appear as {}, because leaving it out would read as
    // null.
    stage.next = std::make_unique<Stage>();
    const std::string text = ToJson(stage, JsonStyle::Wide, EnumsAs::Names);
    EXPECT_EQ(text, R"({"offers": [{"name": "x"}, {"price": 2}], "next": {}, "tint": {"g": 0}})");
    Stage read;
    EXPECT_TRUE(FromJson(text, read));
    EXPECT_EQ(ToJson(read), ToJson(stage));
}

TEST(Json, AnswersQuestionsAboutAnUnknownText) {
    Json json = Json::Parse(R"({"ads": [{"id": "x", "share": 0.5}], "on": true, "max": 3})");
    EXPECT_EQ(json["ads"][0]["id"].Text(), "x");
    EXPECT_EQ(json["ads"][0]["share"].Number(), 0.5);
    // There is no element 7, yet the questions can go on and end in the fallback.
    EXPECT_EQ(json["ads"][7]["id"]["more"].Text("none"), "none");
    EXPECT_EQ(json["max"].Int(), 3);
    EXPECT_EQ(json["max"].Text("no text"), "no text");
    EXPECT_TRUE(json["on"].Bool());
    EXPECT_THAT(json.Names(), ElementsAre("ads", "on", "max"));
    Offer offer;
    EXPECT_TRUE(Json::Parse(R"([{"name": "y"}])")[0].To(offer));
    EXPECT_EQ(offer.name, "y");
    EXPECT_FALSE(Json::Parse("{"));
    // The brackets match, but nesting this deep is refused.
    EXPECT_FALSE(Json::Parse(std::string(300'000, '[') + std::string(300'000, ']')));
}

TEST(Fields, AreFoundByName) {
    Stage stage;
    const Field* title = FieldsOf<Stage>().Find("title");
    ASSERT_TRUE(title);
    // In() gives an untyped pointer to the member, so its kind must be known before the cast
    // below.
    EXPECT_EQ(title->type->kind, Type::Text);
    *static_cast<std::string*>(title->In(&stage)) = "changed";
    EXPECT_EQ(stage.title, "changed");
    EXPECT_EQ(NameOf(Difficulty::Hard), "Hard");
    EXPECT_EQ(ValueOf<Difficulty>("Hard"), Difficulty::Hard);
}

} // namespace
