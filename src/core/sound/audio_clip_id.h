/*
 * Names sounds by value and gives each value its name as text. SoundOf turns that text into a file
 * name through SoundFileOf and fetches the clip, so the spelling in the table decides which file
 * is played.
 */
#pragma once

#include "engine/fields.h"

namespace game {

// The sounds and music of the home, the pop-ups and the shop. Each is the file of its name, as in
// assets/sounds/coin_fly.ogg.
enum class AudioClipId {
    // The numbers are set by hand and leave gaps, so a value can be put in between without
    // shifting the others. They play no part in finding the file.
    DecorMusic = 10,
    ItemApply = 20,
    ItemSelect = 30,
    CoinFly = 35,
    CoinFlyUnlock = 38,
    PanelIn = 40,
    PanelOut = 50,
    ClickFailed = 60,
    BrightStart = 70,
    AddCoin = 80,
    LevelPass = 90,
    GameWin = 100,
    GameFail = 110,
    DecorComplete = 120,
    PopupOpen = 130,
    PopupClose = 140,
    DailyBonus = 150,
    Purchased = 160,
    AddGem = 170,
    AddReward = 180,
    // The file is looked up under just this spelling, scroll_room_chage, so name and file can only
    // be changed together.
    ScrollRoomChage = 190,
    LoadingPaper = 200,
    PiggyBankCollect = 210,
    CollectLamp = 1483,
};

// A new value needs a row here too, since SoundOf finds no sound for a value without a name.
constexpr auto EnumNames(AudioClipId) {
    using enum AudioClipId;
    // The text is split at its capitals: "DecorMusic" leads to decor_music and "CoinFlyUnlock" to
    // coin_fly_unlock.
    return engine::Names<AudioClipId>({{"DecorMusic", DecorMusic},
                                       {"ItemApply", ItemApply},
                                       {"ItemSelect", ItemSelect},
                                       {"CoinFly", CoinFly},
                                       {"CoinFlyUnlock", CoinFlyUnlock},
                                       {"PanelIn", PanelIn},
                                       {"PanelOut", PanelOut},
                                       {"ClickFailed", ClickFailed},
                                       {"BrightStart", BrightStart},
                                       {"AddCoin", AddCoin},
                                       {"LevelPass", LevelPass},
                                       {"GameWin", GameWin},
                                       {"GameFail", GameFail},
                                       {"DecorComplete", DecorComplete},
                                       {"PopupOpen", PopupOpen},
                                       {"PopupClose", PopupClose},
                                       {"DailyBonus", DailyBonus},
                                       {"Purchased", Purchased},
                                       {"AddGem", AddGem},
                                       {"AddReward", AddReward},
                                       {"ScrollRoomChage", ScrollRoomChage},
                                       {"LoadingPaper", LoadingPaper},
                                       {"PiggyBankCollect", PiggyBankCollect},
                                       {"CollectLamp", CollectLamp}});
}

} // namespace game
