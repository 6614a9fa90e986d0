/*
 * Holds the plain rows of the coin, item, option and language tables, each of which names its
 * members through FIELDS, and the form in which a whole table arrives.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "classic/levels/level_rows.h"

// The rows of the classic board's other tables.
namespace classic {

struct PacketDataSpecCoin {
    int coin = 0;
    int lid = 0; // its number
    int mark = 0;
    float price = 0, rate = 0;
    int view = 0;
    int secret_sale_add = 0, coin_shop_add = 0;

    FIELDS(coin, lid, mark, price, rate, view, secret_sale_add, coin_shop_add)
};

struct PacketDataSpecItemData {
    std::string description;
    int iid = 0; // its number
    int iid_seq = 0;
    std::string item_name;
    int item_type = 0, mark = 0;
    std::string message;
    int normal_cnt = 0, normal_price = 0, onsale = 0, price_type = 0;
    int sale_cnt = 0, sale_price = 0, sale_rate = 0;
    int unlock_level = 0, unlock_point = 0, use = 0;

    FIELDS(description, iid, iid_seq, item_name, item_type, mark, message, normal_cnt, normal_price, onsale,
           price_type, sale_cnt, sale_price, sale_rate, unlock_level, unlock_point, use)
};

// Null means that the table didn't come at all, an empty vector that it came without rows, so test
// for null before reading.
template <class T>
using Rows = std::optional<std::vector<T>>; // a table may be missing

// The item table lies one level deeper than the others, so either this record or the list in it
// can be missing.
struct PacketDataSpecItem {
    Rows<PacketDataSpecItemData> shop_ingame;

    FIELDS(shop_ingame)
};

// The value is text even where a number is meant; ServerDataTable::SetOptionValue hands it out as
// an int.
struct PacketDataOption {
    std::string option_id, option_value;

    FIELDS(option_id, option_value)
};

struct PacketDataLanguageData {
    std::string lang_key, lang_value;

    FIELDS(lang_key, lang_value)
};

} // namespace classic
