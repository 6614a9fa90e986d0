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

    static void Fields(engine::Fields<PacketDataSpecCoin>& f) {
        f("coin", &PacketDataSpecCoin::coin);
        f("lid", &PacketDataSpecCoin::lid);
        f("mark", &PacketDataSpecCoin::mark);
        f("price", &PacketDataSpecCoin::price);
        f("rate", &PacketDataSpecCoin::rate);
        f("view", &PacketDataSpecCoin::view);
        f("secret_sale_add", &PacketDataSpecCoin::secret_sale_add);
        f("coin_shop_add", &PacketDataSpecCoin::coin_shop_add);
    }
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

    static void Fields(engine::Fields<PacketDataSpecItemData>& f) {
        f("description", &PacketDataSpecItemData::description);
        f("iid", &PacketDataSpecItemData::iid);
        f("iid_seq", &PacketDataSpecItemData::iid_seq);
        f("item_name", &PacketDataSpecItemData::item_name);
        f("item_type", &PacketDataSpecItemData::item_type);
        f("mark", &PacketDataSpecItemData::mark);
        f("message", &PacketDataSpecItemData::message);
        f("normal_cnt", &PacketDataSpecItemData::normal_cnt);
        f("normal_price", &PacketDataSpecItemData::normal_price);
        f("onsale", &PacketDataSpecItemData::onsale);
        f("price_type", &PacketDataSpecItemData::price_type);
        f("sale_cnt", &PacketDataSpecItemData::sale_cnt);
        f("sale_price", &PacketDataSpecItemData::sale_price);
        f("sale_rate", &PacketDataSpecItemData::sale_rate);
        f("unlock_level", &PacketDataSpecItemData::unlock_level);
        f("unlock_point", &PacketDataSpecItemData::unlock_point);
        f("use", &PacketDataSpecItemData::use);
    }
};

template <class T>
using Rows = std::optional<std::vector<T>>; // a table may be missing

struct PacketDataSpecItem {
    Rows<PacketDataSpecItemData> shop_ingame;

    static void Fields(engine::Fields<PacketDataSpecItem>& f) {
        f("shop_ingame", &PacketDataSpecItem::shop_ingame);
    }
};

struct PacketDataOption {
    std::string option_id, option_value;

    static void Fields(engine::Fields<PacketDataOption>& f) {
        f("option_id", &PacketDataOption::option_id);
        f("option_value", &PacketDataOption::option_value);
    }
};

struct PacketDataLanguageData {
    std::string lang_key, lang_value;

    static void Fields(engine::Fields<PacketDataLanguageData>& f) {
        f("lang_key", &PacketDataLanguageData::lang_key);
        f("lang_value", &PacketDataLanguageData::lang_value);
    }
};

} // namespace classic
