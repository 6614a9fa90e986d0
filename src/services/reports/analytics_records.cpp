/*
 * Turns a filled-in report record into an event name and a list of text parameters. Each record's
 * Fields function registers its members in order, the EnumNames functions give the enumerators
 * their texts, and ToEvent walks the registered members, asks TextOf for the text of each and
 * drops those that have none. The first text left becomes the event's name, so the order of
 * registration decides what is sent as the name and how the parameters follow.
 */
#include "services/reports/analytics_records.h"

#include <algorithm>

namespace Analytics {

// This enumeration starts at -1, so Words has to as well: NONE is -1, _3moves 0, _rocket 1 and
// _bomb 2. Counting from 0 would name each booster one off, and _3moves would be dropped as NONE.
constexpr auto EnumNames(Feature_LEVEL_TRACKING::TRACKING_BOOSTER_NAME) {
    return Words<-1>("NONE", "_3moves", "_rocket", "_bomb");
}

// Words are matched to enumerators by position alone, here and below, so a new enumerator needs
// its word at the same place in the list. Without it, the enumerators from there on would go out
// under a neighbour's name, and the last one as a bare number.
constexpr auto EnumNames(Feature_LEVEL_TRACKING::TRACKING_TYPE) {
    return Words("NONE", "_start", "_action", "_end");
}

constexpr auto EnumNames(Feature_LEVEL_TRACKING::TRACKING_STATUS) {
    return Words("NONE", "_win", "_lose", "_replay");
}

constexpr auto EnumNames(Feature_LEVEL_TRACKING::TRACKING_BUTTON) {
    return Words("NONE", "_select_booster", "_play", "_replay", "_use_booster", "_continue", "_ads_coin",
                 "_more_moves");
}

constexpr auto EnumNames(Feature_AD_TRACKING::TRACKING_TYPE) {
    return Words("NONE", "_reward", "_inters", "_banner");
}

constexpr auto EnumNames(Feature_AD_TRACKING::TRACKING_RESULT) { return Words("NONE", "_fail", "_succeed"); }
constexpr auto EnumNames(Feature_AD_TRACKING::YES_NO) { return Words("NONE", "_yes", "_no"); }

constexpr auto EnumNames(Feature_DAILY_BONUS::ACTION_NAME) {
    return Words("NONE", "_watch_ads", "_claim_reward");
}

constexpr auto EnumNames(Feature_DECORATION::ACTION_TYPE) {
    return Words("NONE", "_start", "_end", "_action");
}

constexpr auto EnumNames(Feature_DECORATION::ACTION_NAME) {
    return Words("NONE", "_swap_decoration", "_buy_decoration");
}

// The underscore belongs to the text that is sent: the second place goes out as _2, not 2.
constexpr auto EnumNames(Feature_DECORATION::INDEX_DECORATION) { return Words("NONE", "_1", "_2", "_3"); }

constexpr auto EnumNames(Feature_DECORATION::TYPE_UNLOCK) {
    return Words("NONE", "_coin", "_gem", "_watch_ads");
}

constexpr auto EnumNames(Feature_SHOP::ACTION_TYPE) { return Words("NONE", "_start", "_end", "_action"); }
constexpr auto EnumNames(Feature_SHOP::ACTION_NAME) { return Words("NONE", "_buy_item"); }
constexpr auto EnumNames(Feature_SHOP::TYPE_ITEM) { return Words("NONE", "_gem", "_pack"); }

constexpr auto EnumNames(Feature_IAP_TRACKING::TRACKING_RESULT) {
    return Words("NONE", "_start", "_fail", "_success");
}

constexpr auto EnumNames(Feature_DAILY_BONUS_TRACKING::TRACKING_TYPE) {
    return Words("NONE", "_watch_ads", "_claim_reward");
}

constexpr auto EnumNames(Feature_GEM_TRACKING::TRACKING_TYPE) { return Words("NONE", "_in", "_out"); }
constexpr auto EnumNames(Feature_COIN_TRACKING::TRACKING_TYPE) { return Words("NONE", "_in", "_out"); }
constexpr auto EnumNames(Feature_ITEM::TYPE) { return Words("NONE", "_in", "_out"); }

// The last word is spelled like its enumerator; a corrected spelling would reach the service as a
// different value.
constexpr auto EnumNames(Feature_ITEM::NAME_ITEM) {
    return Words("NONE", "_battery", "_drill", "_bomb", "_hammer", "_saw", "_scraper", "_shuffe");
}

constexpr auto EnumNames(Feature_STAMINA::ACTION_TYPE) { return Words("NONE", "_start", "_end", "_action"); }
constexpr auto EnumNames(Feature_STAMINA::ACTION_NAME) { return Words("NONE", "_buy_stamina"); }
constexpr auto EnumNames(Feature_TUTORIAL_TRACKING::TRACKING_TYPE) { return Words("NONE", "_next", "_skip"); }

void Feature_LEVEL_TRACKING::Fields(engine::Fields<Feature_LEVEL_TRACKING>& f) {
    using T = Feature_LEVEL_TRACKING;
    // eventName comes first in each record that has one, because ToEvent takes the first text it
    // finds for the event's name.
    f("eventName", &T::eventName);
    f("tracking_lv_current", &T::tracking_lv_current);
    f("tracking_turn_play", &T::tracking_turn_play);
    f("tracking_move_count", &T::tracking_move_count);
    f("tracking_time_played", &T::tracking_time_played);
    f("tracking_booster_name", &T::tracking_booster_name);
    f("tracking_type", &T::tracking_type);
    f("tracking_status", &T::tracking_status);
    f("tracking_button", &T::tracking_button);
}

void Feature_AD_TRACKING::Fields(engine::Fields<Feature_AD_TRACKING>& f) {
    using T = Feature_AD_TRACKING;
    f("eventName", &T::eventName);
    f("tracking_type", &T::tracking_type);
    f("tracking_position", &T::tracking_position);
    f("tracking_result", &T::tracking_result);
    f("tracking_internet", &T::tracking_internet);
    f("tracking_remove_ads", &T::tracking_remove_ads);
}

void Feature_IAP::Fields(engine::Fields<Feature_IAP>& f) {
    f("eventName", &Feature_IAP::eventName);
    f("action_name", &Feature_IAP::action_name);
    f("value", &Feature_IAP::value);
}

void Feature_DAILY_BONUS::Fields(engine::Fields<Feature_DAILY_BONUS>& f) {
    f("eventName", &Feature_DAILY_BONUS::eventName);
    f("action_name", &Feature_DAILY_BONUS::action_name);
}

void Feature_DECORATION::Fields(engine::Fields<Feature_DECORATION>& f) {
    using T = Feature_DECORATION;
    f("eventName", &T::eventName);
    f("name_decoration", &T::name_decoration);
    f("name_room", &T::name_room);
    f("duration", &T::duration);
    f("action_type", &T::action_type);
    f("action_name", &T::action_name);
    // Registered apart from name_decoration above, so both go out as parameters of their own when
    // set.
    f("name_decortion", &T::name_decortion);
    f("index_decoration", &T::index_decoration);
    f("type_unlock", &T::type_unlock);
    f("price", &T::price);
}

void Feature_SHOP::Fields(engine::Fields<Feature_SHOP>& f) {
    using T = Feature_SHOP;
    f("eventName", &T::eventName);
    f("duration", &T::duration);
    f("action_type", &T::action_type);
    f("action_name", &T::action_name);
    f("type_item", &T::type_item);
    f("name_item", &T::name_item);
}

void Feature_IAP_TRACKING::Fields(engine::Fields<Feature_IAP_TRACKING>& f) {
    using T = Feature_IAP_TRACKING;
    f("eventName", &T::eventName);
    f("tracking_position", &T::tracking_position);
    f("tracking_id", &T::tracking_id);
    f("tracking_value", &T::tracking_value);
    f("tracking_value_localized", &T::tracking_value_localized);
    f("tracking_result", &T::tracking_result);
}

void Feature_DAILY_BONUS_TRACKING::Fields(engine::Fields<Feature_DAILY_BONUS_TRACKING>& f) {
    f("eventName", &Feature_DAILY_BONUS_TRACKING::eventName);
    f("tracking_type", &Feature_DAILY_BONUS_TRACKING::tracking_type);
}

void Feature_GEM_TRACKING::Fields(engine::Fields<Feature_GEM_TRACKING>& f) {
    f("eventName", &Feature_GEM_TRACKING::eventName);
    f("tracking_type", &Feature_GEM_TRACKING::tracking_type);
    f("tracking_target", &Feature_GEM_TRACKING::tracking_target);
    f("tracking_value", &Feature_GEM_TRACKING::tracking_value);
}

void Feature_COIN_TRACKING::Fields(engine::Fields<Feature_COIN_TRACKING>& f) {
    f("eventName", &Feature_COIN_TRACKING::eventName);
    f("tracking_type", &Feature_COIN_TRACKING::tracking_type);
    f("tracking_target", &Feature_COIN_TRACKING::tracking_target);
    f("tracking_value", &Feature_COIN_TRACKING::tracking_value);
}

void Feature_ITEM::Fields(engine::Fields<Feature_ITEM>& f) {
    f("eventName", &Feature_ITEM::eventName);
    f("type", &Feature_ITEM::type);
    f("placement_level", &Feature_ITEM::placement_level);
    f("name_item", &Feature_ITEM::name_item);
    f("value", &Feature_ITEM::value);
}

void Feature_STAMINA::Fields(engine::Fields<Feature_STAMINA>& f) {
    f("eventName", &Feature_STAMINA::eventName);
    f("duration", &Feature_STAMINA::duration);
    f("action_type", &Feature_STAMINA::action_type);
    f("action_name", &Feature_STAMINA::action_name);
    f("value", &Feature_STAMINA::value);
}

void Feature_TUTORIAL_TRACKING::Fields(engine::Fields<Feature_TUTORIAL_TRACKING>& f) {
    f("eventName", &Feature_TUTORIAL_TRACKING::eventName);
    f("tracking_name", &Feature_TUTORIAL_TRACKING::tracking_name);
    f("tracking_index", &Feature_TUTORIAL_TRACKING::tracking_index);
    f("tracking_type", &Feature_TUTORIAL_TRACKING::tracking_type);
}

void USER_PROPERTIES::Fields(engine::Fields<USER_PROPERTIES>& f) {
    // There is no eventName here, so the property's own name takes its place: level with the value
    // 12 becomes an event named level with one parameter, value = 12.
    f("user_properties", &USER_PROPERTIES::user_properties);
    f("value", &USER_PROPERTIES::value);
}

namespace {

// None for what is not sent.
Text TextOf(const engine::Type& type, const void* value) {
    // An optional is opened first: an absent one gives no text, a present one is read by the type
    // it holds.
    if (type.kind == engine::Type::Maybe) {
        const void* present = type.get(value);
        return present ? TextOf(*type.element, present) : Text();
    }
    if (type.kind == engine::Type::Text) return *static_cast<const std::string*>(value);
    // Whatever gets this far is read as an enumeration, so records should hold only texts,
    // optionals and enumerations.
    const int64_t number = engine::EnumValue(type, value);
    const engine::EnumName* named = engine::FindName(type, number);
    // A value without a name goes out as its number and is not dropped.
    return named ? std::string(named->name) : std::to_string(number);
}

} // namespace

Event ToEvent(const void* record, const engine::Record& fields) {
    Event event;
    for (const engine::Field& field : fields.fields) {
        const Text text = TextOf(*field.type, field.In(record));
        // The test is on the text, so a text member that says NONE is left out as well. A present
        // but empty text is not: after the name is found, it goes out as a parameter with an empty
        // value.
        if (!text || *text == "NONE") continue;
        // True until a name is found. If eventName were empty, the next member with a text would
        // become the name instead of a parameter.
        if (event.name.empty())
            event.name = *text;
        else
            event.parameters.emplace_back(field.name, *text);
    }
    return event;
}

} // namespace Analytics
