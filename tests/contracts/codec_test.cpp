/*
 * Checks the codec for records in the Protocol Buffers wire format. The first tests compare
 * records with bytes written out by hand, including which zero and empty values are left out,
 * which forms are read and which are refused. The last one fills each record of the contracts by
 * its type description and sends it there and back. Hex, Written and With turn bytes and records
 * into text and back, so that a failure can be read.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "contracts/all_records.h"
#include "contracts/codec.h"
#include "contracts/family_records.h"
#include "engine/json.h"

using namespace ProtoModels;
using contracts::Decode;
using contracts::Encode;
using engine::Bytes;
using engine::Type;
using testing::ElementsAre;

namespace {

// "48 64 90" as bytes, and back.
Bytes Hex(std::string_view text) {
    // Goes on by three characters, two digits and a space. Empty text gives no bytes.
    Bytes bytes;
    for (size_t i = 0; i + 1 < text.size(); i += 3)
        bytes.push_back(uint8_t(std::stoi(std::string(text.substr(i, 2)), nullptr, 16)));
    return bytes;
}

template <class T>
std::string Written(const T& record) {
    auto bytes = Encode(record);
    // A refusal becomes a word, so it can be compared like any other result.
    if (!bytes) return "fails";
    std::string text;
    for (uint8_t byte : *bytes) text += fmt::format("{}{:02X}", text.empty() ? "" : " ", byte);
    return text;
}

template <class T>
std::string With(auto T::* member, auto value) {
    T record;
    record.*member = value;
    return Written(record);
}

TEST(Codec, WritesTheBytesThatOthersRead) {
    PlayerModel player;
    EXPECT_EQ(Written(player), "");
    player.coins = 100;
    player.diamonds = 3;
    // A tag is the field number times 8 plus the kind. 48 is field 9 as a varint, and 64 is 100.
    // 90 05 is 16 + 5 * 128 = 656, which is field 82.
    EXPECT_EQ(Written(player), "48 64 90 05 03");

    EXPECT_EQ(Written(SkillLevel{SkillType::Attack, 0.5f, 3}), "08 03 15 00 00 00 3F 18 03");
    // The record inside is preceded by its length, 2 + 5 + 2 = 9 bytes.
    EXPECT_EQ(With(&PlayerModel::skills, std::vector{SkillLevel{SkillType::Attack, 0.5f, 3}}),
              "EA 01 09 08 03 15 00 00 00 3F 18 03");
    EXPECT_EQ(With(&PlayerModel::mood, 0.5f), "DD 04 00 00 00 3F");
    // Minus zero equals zero and is left out like it.
    EXPECT_EQ(With(&PlayerModel::energy, -0.0f), "");
    EXPECT_EQ(With(&AppRateDAO::isUserEnjoying, true), "20 01");
    // A negative number is widened to 64 bits first and so takes ten bytes.
    EXPECT_EQ(With(&AppRateDAO::timesRateShown, -1), "18 FF FF FF FF FF FF FF FF FF 01");
    // Lists are written with a tag for each element, not packed into one block.
    EXPECT_EQ(With(&Match3Stages::Stage::forbittenBoosters,
                   std::vector{BoosterType::VericalRocketBooster, BoosterType::DiscoBooster}),
              "20 01 20 02");
    EXPECT_EQ(With(&OnlineEventsData::OnlineEventScore::score, 1.5), "09 00 00 00 00 00 00 F8 3F");
    EXPECT_EQ(Written(SkillType::Setup), "08 02");
}

TEST(Codec, TellsAbsentFromEmptyAndAlwaysFromNotZero) {
    // This text can be absent, so an empty one has to be written. That of snapshotGUID can't, and
    // there empty means the default.
    EXPECT_EQ(With(&DecoratingRoom::name, ""), "0A 00");
    EXPECT_EQ(Written(DecoratingRoom{}), "");
    EXPECT_EQ(With(&CloudSyncData::snapshotGUID, ""), "");
    // Some fields are written even at zero.
    EXPECT_EQ(Written(CloudSyncData::CloudSyncFile{}), "10 00");
    EXPECT_EQ(Written(StatusMessage{}), "08 00");
    EXPECT_EQ(Written(CompetitionMessage{}), "08 00 18 00");
    EXPECT_EQ(Written(CurrencyExchange{}), "11 00 00 00 00 00 00 00 00");
    EXPECT_EQ(With(&FBModels::Response::status, ""), "12 00");
    // An empty record still takes a tag and a length of 0, or the list would come back shorter.
    EXPECT_EQ(With(&Promotions::promotions, std::vector<Promotions::Promotion>(3)), "0A 00 0A 00 0A 00");

    namespace pool = PoolGameTypeOnlineSerialization;
    EXPECT_EQ(Written(pool::StartTurnParams{}), "");
    EXPECT_EQ(With(&pool::StartTurnParams::activePlayerServerId, 0), "08 00");
    EXPECT_EQ(With(&pool::StartTurnParams::repositionType, 0), "30 00");
    EXPECT_EQ(With(&Snooker::Challenge::topAimLengthMult, 0.0f), "A5 04 00 00 00 00");
    // The default is -1, so a field that isn't in the bytes must not be read as 0.
    EXPECT_EQ(Decode<pool::PoolGameState>({})->playerTagThatWonServerId, -1);
}

TEST(Codec, ReadsFieldsInAnyFormThatIsAllowed) {
    using Stage = Match3Stages::Stage;
    // Here the list is packed: tag 22, two bytes, then both values. It is read although it is
    // never written so.
    EXPECT_THAT(Decode<Stage>(Hex("22 02 01 02"))->forbittenBoosters,
                ElementsAre(BoosterType::VericalRocketBooster, BoosterType::DiscoBooster));
    // Single values, 50, and a packed block, 52, may alternate, and the order is kept.
    EXPECT_THAT(Decode<PoolGameTypeOnlineSerialization::StartTurnParams>(Hex("50 07 52 02 03 00 50 05"))
                    ->touchingBallsIndexes,
                ElementsAre(7, 3, 0, 5));

    // A number that comes again replaces the first, a record is merged, a list goes on.
    auto player = Decode<PlayerModel>(Hex("48 01 DA 05 02 08 05 48 02 DA 05 02 12 00 DA 05 02 12 00"));
    ASSERT_TRUE(player);
    EXPECT_EQ(player->coins, 2);
    EXPECT_EQ(player->playerCards->activeCardIndex, 5);
    EXPECT_EQ(player->playerCards->cards.size(), 2u);
    // A record that is there but empty stays different from one that is absent.
    EXPECT_EQ(Written(*Decode<PlayerModel>(Hex("DA 05 00"))), "DA 05 00");
}

TEST(Codec, RefusesWhatCannotBeMeant) {
    // The number beyond 32 bits is 2^32 + 1. Cut to 32 bits it would be 1 and pass for a valid
    // hand.
    struct {
        const char* what;
        bool isRead;
    } cases[] = {
        {"", true},
        {"48", false},                                  // cut off
        {"48 FF FF FF FF FF FF FF FF FF FF 01", false}, // endless
        {"49 00 00 00 00 00 00 00 00", false},          // coins as a double
        {"82 02 05 41 42", false},                      // a text longer than the rest
        {"08 01", true},
        {"08 02", false}, // a bool of 2
        {"98 05 01", true},
        {"98 05 02", false},             // there is no third hand
        {"98 05 81 80 80 80 10", false}, // nor one beyond 32 bits
        {"00 01", false},                // number 0
        {"8B 06 01", false},             // field 97, unknown, of a kind that doesn't exist
        {"88 06 01", true},
    };
    for (auto& each : cases)
        EXPECT_EQ(Decode<PlayerModel>(Hex(each.what)).has_value(), each.isRead) << each.what;

    SkillLevel skill;
    // No declared value. Reading would refuse it, so writing has to fail too, also when it lies
    // deep inside another record.
    skill.type = static_cast<SkillType>(4);
    EXPECT_EQ(Written(skill), "fails");
    PlayerModel player;
    player.skills.push_back(skill);
    EXPECT_EQ(Written(player), "fails");
}

TEST(Codec, TakesNoMemoryOutOfProportion) {
    // Two bytes for each recorded match: 200 MB of them from a small file.
    Bytes bytes;
    // 400,000 bytes for 200,000 records.
    for (int i = 0; i < 200'000; i++) bytes.insert(bytes.end(), {0x0A, 0x00});
    EXPECT_FALSE(Decode<Snooker::LocalStages>(bytes));
    // Cuts between two records, so what is left can be read: 1000 of them.
    bytes.resize(2000);
    EXPECT_EQ(Decode<Snooker::LocalStages>(bytes)->localStages.size(), 1000u);
}

// Puts something new into every field.
void Fill(void* value, const Type& type, int& counter) {
    counter++;
    switch (type.kind) {
    case Type::Bool: *static_cast<bool*>(value) = true; break;
    // Negative, to cover the ten-byte form.
    case Type::Int32: *static_cast<int32_t*>(value) = -counter * 1000; break;
    // Too large for 32 bits, so a value that is cut short shows.
    case Type::Int64: *static_cast<int64_t*>(value) = counter * 10'000'000'000; break;
    case Type::Float: *static_cast<float*>(value) = float(counter) + 0.5f; break;
    case Type::Double: *static_cast<double*>(value) = counter + 0.1; break;
    case Type::Text: *static_cast<std::string*>(value) = "text " + std::to_string(counter); break;
    // The last declared value, as the first is often the zero that is left out.
    case Type::Enum: engine::SetEnum(type, value, type.names[type.nameCount - 1].value); break;
    // Creates the value first, as there is no place to write to before.
    case Type::Maybe: Fill(type.make(value), *type.element, counter); break;
    case Type::List:
        type.resize(value, 2);
        for (size_t i = 0; i < 2; i++) Fill(type.at(value, i), *type.element, counter);
        break;
    case Type::Record:
        for (const engine::Field& field : type.record().fields) Fill(field.In(value), *field.type, counter);
        break;
    default: FAIL() << "no such field in the schema";
    }
}

TEST(Codec, EveryRecordComesBackAsItWas) {
    for (const auto& each : contracts::AllRecords()) {
        SCOPED_TRACE(each.name);
        auto record = each.make();
        int counter = 0;
        Fill(record.get(), *each.type, counter);
        auto bytes = contracts::EncodeValue(record.get(), *each.type);
        ASSERT_TRUE(bytes);

        auto read = each.make();
        ASSERT_TRUE(contracts::DecodeValue(*bytes, read.get(), *each.type));
        EXPECT_EQ(contracts::EncodeValue(read.get(), *each.type), bytes);
        // Equal bytes wouldn't show a field that both writing and reading skip. JSON is written
        // from the records themselves and does.
        EXPECT_EQ(engine::WriteJson(read.get(), *each.type, {}, {}),
                  engine::WriteJson(record.get(), *each.type, {}, {}));

        // A field that nobody declares, number 5000.
        Bytes more = *bytes;
        // 66 + 56 * 128 + 2 * 16384 is 40002, which is 5000 * 8 + 2: a block of bytes, here of
        // length 1.
        more.insert(more.end(), {0xC2, 0xB8, 0x02, 0x01, 0x78});
        read = each.make();
        ASSERT_TRUE(contracts::DecodeValue(more, read.get(), *each.type));
        bool isOpen = each.type->record().undeclared.has_value();
        // Records with a place for undeclared fields give the extra bytes back at the end. The
        // others read past them and drop them.
        EXPECT_EQ(contracts::EncodeValue(read.get(), *each.type), isOpen ? more : *bytes);
    }
}

} // namespace
