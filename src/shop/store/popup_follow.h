#pragma once

#include "core/player/player_data.h"
#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/television_look.h"

namespace game {

// Sends the player to the game's page or its videos, and gives coins to who comes back.
class PopupFollow : public Popup::PopupBase {
public:
    TelevisionLook look;
    int coins = 0; // that it pays

    virtual void Follow() = 0; // leaves the game
    void PressAccept();
    void PressClose() { CloseInternal(); }
    void Show() override { AnimateShow(); }
    void Close(bool forceDestroying) override;

    void Paused(bool pause) override;
    void Focused(bool focused) override; // a desktop's browser takes the focus, and no pause comes

protected:
    PopupFollow(bool PlayerData::* done, const char* report) : done(done), report(report) {}
    bool leftApp = false; // since the button was pressed

private:
    void CameBack();

    bool PlayerData::* const done;
    const char* const report;
    bool isLiked = false;
};

class PopupLikeFb : public PopupFollow {
public:
    PopupLikeFb() : PopupFollow(&PlayerData::fbLiked, "like_fanpage") {}
    void Follow() override;
};

class PopupSubYoutube : public PopupFollow {
public:
    PopupSubYoutube() : PopupFollow(&PlayerData::ytSub, "subscribe_youtube") {}
    void Follow() override;
};

extern const engine::Template<PopupLikeFb> PopupLikeFbTemplate;
extern const engine::Template<PopupSubYoutube> PopupSubYoutubeTemplate;

} // namespace game
