/*
 * Defines the reports as plain structs to be filled in and handed to ToEvent. A Feature record
 * starts with its event name set and everything else absent or NONE, so only what applies needs
 * setting and the rest stays out of the event. The enumerations get their texts at compile time
 * through Words, and the Fields functions let one ToEvent function read all of the structs without
 * knowing their types.
 */
#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/fields.h"

// What the game reports, a record for each kind of event. The names of the fields and of the enumerations'
// members are those that the analytics service knows, misspellings included. A text that is absent and a NONE
// are not sent.
namespace Analytics {

using Text = std::optional<std::string>;

// The names of an enumeration that counts up from `First`.
template <int First = 0, class... Names>
constexpr auto Words(Names... names) {
    // Every entry first gets the value First, and the loop then adds its position:
    // Words<-1>("NONE", "_3moves") gives NONE -1 and _3moves 0. Enumerators with gaps between
    // their values can't be named this way.
    std::array words{engine::EnumName{names, First}...};
    for (size_t i = 0; i < words.size(); i++) words[i].value += int64_t(i);
    return words;
}

// With tracking_lv_current at 12 and tracking_type at _start, this becomes the event
// level_tracking with two parameters, tracking_lv_current = 12 and tracking_type = _start. The
// other members add nothing.
struct Feature_LEVEL_TRACKING {
    // NONE is -1 here and 0 in the other enumerations, so a zeroed value means _3moves and not
    // nothing.
    enum class TRACKING_BOOSTER_NAME { NONE = -1, _3moves, _rocket, _bomb };
    enum class TRACKING_TYPE { NONE, _start, _action, _end };
    enum class TRACKING_STATUS { NONE, _win, _lose, _replay };
    enum class TRACKING_BUTTON {
        NONE,
        _select_booster,
        _play,
        _replay,
        _use_booster,
        _continue,
        _ads_coin,
        _more_moves
    };
    std::string eventName = "level_tracking";
    // Numbers have to be put into text before they are stored here. A count of 0 is sent if it is
    // set as "0"; an absent one is left out.
    Text tracking_lv_current, tracking_turn_play, tracking_move_count, tracking_time_played;
    TRACKING_BOOSTER_NAME tracking_booster_name = TRACKING_BOOSTER_NAME::NONE;
    TRACKING_TYPE tracking_type = TRACKING_TYPE::NONE;
    TRACKING_STATUS tracking_status = TRACKING_STATUS::NONE;
    TRACKING_BUTTON tracking_button = TRACKING_BUTTON::NONE;
    static void Fields(engine::Fields<Feature_LEVEL_TRACKING>& f);
};

struct Feature_AD_TRACKING {
    enum class TRACKING_TYPE { NONE, _reward, _inters, _banner };
    enum class TRACKING_RESULT { NONE, _fail, _succeed };
    // Three states where a bool has two: an unknown answer can be left out, while _no is an answer
    // that is sent.
    enum class YES_NO { NONE, _yes, _no };
    std::string eventName = "ad_tracking";
    TRACKING_TYPE tracking_type = TRACKING_TYPE::NONE;
    Text tracking_position;
    TRACKING_RESULT tracking_result = TRACKING_RESULT::NONE;
    YES_NO tracking_internet = YES_NO::NONE, tracking_remove_ads = YES_NO::NONE;
    static void Fields(engine::Fields<Feature_AD_TRACKING>& f);
};

struct Feature_IAP {
    std::string eventName = "iap"; // or "sub"
    Text action_name, value;
    static void Fields(engine::Fields<Feature_IAP>& f);
};

struct Feature_DAILY_BONUS {
    enum class ACTION_NAME { NONE, _watch_ads, _claim_reward };
    std::string eventName = "daily_bonus";
    ACTION_NAME action_name = ACTION_NAME::NONE;
    static void Fields(engine::Fields<Feature_DAILY_BONUS>& f);
};

struct Feature_DECORATION {
    // _end is 2 and _action 3 here, the other way round from
    // Feature_LEVEL_TRACKING::TRACKING_TYPE, so numbers can't be carried from one to the other.
    enum class ACTION_TYPE { NONE, _start, _end, _action };
    enum class ACTION_NAME { NONE, _swap_decoration, _buy_decoration };
    enum class INDEX_DECORATION { NONE, _1, _2, _3 };
    enum class TYPE_UNLOCK { NONE, _coin, _gem, _watch_ads };
    std::string eventName = "decoration";
    Text name_decoration, name_room, duration;
    ACTION_TYPE action_type = ACTION_TYPE::NONE;
    ACTION_NAME action_name = ACTION_NAME::NONE;
    // A parameter separate from name_decoration; setting one doesn't fill the other.
    Text name_decortion;
    INDEX_DECORATION index_decoration = INDEX_DECORATION::NONE;
    TYPE_UNLOCK type_unlock = TYPE_UNLOCK::NONE;
    Text price;
    static void Fields(engine::Fields<Feature_DECORATION>& f);
};

struct Feature_SHOP {
    enum class ACTION_TYPE { NONE, _start, _end, _action };
    enum class ACTION_NAME { NONE, _buy_item };
    enum class TYPE_ITEM { NONE, _gem, _pack };
    std::string eventName = "shop";
    Text duration;
    ACTION_TYPE action_type = ACTION_TYPE::NONE;
    ACTION_NAME action_name = ACTION_NAME::NONE;
    TYPE_ITEM type_item = TYPE_ITEM::NONE;
    Text name_item;
    static void Fields(engine::Fields<Feature_SHOP>& f);
};

struct Feature_IAP_TRACKING {
    // A good result is _success here but _succeed in Feature_AD_TRACKING, so the two go out as
    // different texts.
    enum class TRACKING_RESULT { NONE, _start, _fail, _success };
    std::string eventName = "iap_tracking";
    Text tracking_position, tracking_id, tracking_value, tracking_value_localized;
    TRACKING_RESULT tracking_result = TRACKING_RESULT::NONE;
    static void Fields(engine::Fields<Feature_IAP_TRACKING>& f);
};

struct Feature_DAILY_BONUS_TRACKING {
    enum class TRACKING_TYPE { NONE, _watch_ads, _claim_reward };
    std::string eventName = "daily_bonus_tracking";
    TRACKING_TYPE tracking_type = TRACKING_TYPE::NONE;
    static void Fields(engine::Fields<Feature_DAILY_BONUS_TRACKING>& f);
};

struct Feature_GEM_TRACKING {
    enum class TRACKING_TYPE { NONE, _in, _out };
    std::string eventName = "gem_tracking";
    TRACKING_TYPE tracking_type = TRACKING_TYPE::NONE;
    Text tracking_target, tracking_value;
    static void Fields(engine::Fields<Feature_GEM_TRACKING>& f);
};

struct Feature_COIN_TRACKING {
    enum class TRACKING_TYPE { NONE, _in, _out };
    std::string eventName = "coin_tracking";
    TRACKING_TYPE tracking_type = TRACKING_TYPE::NONE;
    Text tracking_target, tracking_value;
    static void Fields(engine::Fields<Feature_COIN_TRACKING>& f);
};

struct Feature_ITEM {
    enum class TYPE { NONE, _in, _out };
    // _bomb is 3 here and 2 among the boosters of Feature_LEVEL_TRACKING, so convert by name, not
    // by number.
    enum class NAME_ITEM { NONE, _battery, _drill, _bomb, _hammer, _saw, _scraper, _shuffe };
    std::string eventName = "item";
    TYPE type = TYPE::NONE;
    Text placement_level;
    NAME_ITEM name_item = NAME_ITEM::NONE;
    Text value;
    static void Fields(engine::Fields<Feature_ITEM>& f);
};

struct Feature_STAMINA {
    enum class ACTION_TYPE { NONE, _start, _end, _action };
    enum class ACTION_NAME { NONE, _buy_stamina };
    std::string eventName = "stamina";
    Text duration;
    ACTION_TYPE action_type = ACTION_TYPE::NONE;
    ACTION_NAME action_name = ACTION_NAME::NONE;
    Text value;
    static void Fields(engine::Fields<Feature_STAMINA>& f);
};

struct Feature_TUTORIAL_TRACKING {
    enum class TRACKING_TYPE { NONE, _next, _skip };
    std::string eventName = "tutorial_tracking";
    Text tracking_name, tracking_index;
    TRACKING_TYPE tracking_type = TRACKING_TYPE::NONE;
    static void Fields(engine::Fields<Feature_TUTORIAL_TRACKING>& f);
};

// What the service keeps of the player. Only the last four are set.
enum class USER_PROPERTIES_TYPE {
    // A new member needs its name at the same place in EnumNames below, since Words numbers the
    // names by position.
    unlock_level,
    hard_currency,
    soft_currency,
    time_play,
    consumable_3moves,
    consumable_rocket,
    consumable_bomb,
    consumable_magic_hammer,
    consumable_horizontal_rocket,
    consumable_vertical_rocket,
    consumable_shuffle,
    consumable_candy_pack,
    consumable_remove_ads,
    consumable_login_user,
    level,
    total_session,
    total_duration_play,
    user_iap
};

constexpr auto EnumNames(USER_PROPERTIES_TYPE) {
    return Words("unlock_level", "hard_currency", "soft_currency", "time_play", "consumable_3moves",
                 "consumable_rocket", "consumable_bomb", "consumable_magic_hammer",
                 "consumable_horizontal_rocket", "consumable_vertical_rocket", "consumable_shuffle",
                 "consumable_candy_pack", "consumable_remove_ads", "consumable_login_user", "level",
                 "total_session", "total_duration_play", "user_iap");
}
// user_iap is the 18th member and has the value 17. With a name left out before it, 17 would have
// no name and the build would stop. Two swapped names still pass, and a member added after
// user_iap needs the check moved to it.
static_assert(engine::NameOf(USER_PROPERTIES_TYPE::user_iap) == "user_iap"); // so none is missing before it

struct USER_PROPERTIES {
    // This enumeration has no NONE, so the property is always sent, and its name becomes the
    // event's name.
    USER_PROPERTIES_TYPE user_properties = USER_PROPERTIES_TYPE::unlock_level;
    Text value;
    static void Fields(engine::Fields<USER_PROPERTIES>& f);
};

// Milestones, which go to the attribution service too.
enum class ML_EVENT_TYPE {
    EventName,
    Feature_selected_5_ads,
    Feature_selected_7_ads,
    Feature_selected_10_ads,
    Feature_selected_15_ads,
    Feature_selected_unlockroom1,
    Feature_selected_5_ads_3move,
    feature_selected_level_win_01,
    feature_selecterd_level_fail_01,
    feature_selected_predict_ad_gem_end,
    Feature_selected_level_unlock_44,
    Feature_selected_earn_gem_800,
    Feature_selected_in_app_purchase_5
};

constexpr auto EnumNames(ML_EVENT_TYPE) {
    return Words("EventName", "Feature_selected_5_ads", "Feature_selected_7_ads", "Feature_selected_10_ads",
                 "Feature_selected_15_ads", "Feature_selected_unlockroom1", "Feature_selected_5_ads_3move",
                 "feature_selected_level_win_01", "feature_selecterd_level_fail_01",
                 "feature_selected_predict_ad_gem_end", "Feature_selected_level_unlock_44",
                 "Feature_selected_earn_gem_800", "Feature_selected_in_app_purchase_5");
}
// The same check for the last milestone, which has the value 12 among 13 names. It has to move
// when one is added at the end.
static_assert(engine::NameOf(ML_EVENT_TYPE::Feature_selected_in_app_purchase_5) ==
              "Feature_selected_in_app_purchase_5");

// The event that a record stands for: its name, and the parameters that are set, in their order.
struct Event {
    // Stays empty when no member gave a text.
    std::string name;
    std::vector<std::pair<std::string, std::string>> parameters;
};
// `record` has lost its type, so `fields` must describe the very struct it points to; otherwise
// memory would be read as the wrong types. The event holds copies of the texts and doesn't need
// the record afterwards.
Event ToEvent(const void* record, const engine::Record& fields);

// The one to prefer: it takes the field list from the type of its argument, so the two can't
// differ.
template <class T>
Event ToEvent(const T& record) {
    return ToEvent(&record, engine::FieldsOf<T>());
}

} // namespace Analytics
