#pragma once

#include "rooms/characters/character_animation_player.h"
#include "rooms/characters/character_speach_bubble.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/model/room_fixture.h"
#include "rooms/scene/room_scene_data.h"

namespace ZVMatch3 {

// A built-in room, "parlour", from a file of its own. Its picture has 1000 x 500 pixels; the eye is 2 m above
// the ground and looks at the middle; 10 m away, where the frame stands, a metre has 100 pixels.
struct RoomSceneTest : RoomTest {
    // Owns the bubbles, as the screen of a room does.
    struct Screen : engine::Component, RoomSpeachBubbles {
        std::vector<Ref<CharacterSpeachBubble>> bubbles;
        int finished = 0;

        void SetSpeachBubbleAlpha(float) override {}
        void FinishInit() override { finished++; }

        Ref<CharacterSpeachBubble> GetSpeachBubble(CharacterAvatar& avatar) override {
            for (const auto& bubble : bubbles)
                if (bubble->characterName == avatar.object->name) return bubble;
            bubbles.push_back(engine::Instantiate(CharacterSpeachBubbleTemplate, object));
            bubbles.back()->characterName = avatar.object->name;
            return bubbles.back();
        }

        // What a character says now; empty if its bubble is hidden.
        std::string Said(const std::string& name) {
            for (const auto& bubble : bubbles)
                if (bubble->characterName == name && bubble->object->IsSetActive())
                    return bubble->label->GetText();
            return "";
        }
    };

    explicit RoomSceneTest(const std::string& room) {
        Write("resources/ZVMatch3.RoomsDB.json",
              R"({"type": "ZVMatch3.RoomsDB", "roomsList": [{"name": "parlour", "sceneName": "parlour"}]})");
        Write("resources/ZVMatch3.DecoratingSceneConfig.json",
              R"({"type": "ZVMatch3.DecoratingSceneConfig", "animationsEnabled": true})");
        Write("streaming/parlour/scenes/parlour.json",
              R"({"type": "ZVMatch3.RoomSceneData", "name": "parlour",
                  "view": {"focal": 1000, "eye": 2, "horizon": 250, "middle": 500, "z": 10}, )" +
                  room + "}");
    }

    void Draw(const std::string& picture, int width, int height, const std::string& colour) {
        Write("pictures/" + picture + ".svg",
              fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}">
                  <rect width="{0}" height="{1}" fill="{2}"/></svg>)",
                          width, height, colour));
    }

    Ref<DecoratingScene> Load() {
        AddRooms();
        RoomsDB::Room* loaded = RoomsDB::Instance()->Rooms().at(0);
        auto request = std::make_shared<RoomsDB::LoadRoomRequest>(loaded);
        engine::Routine load = RoomsDB::Instance()->LoadRoom(request);
        for (int i = 0; i < 20 && load.Step(); i++) app->Frame();
        screen = Root().NewChild("screen").Add<Screen>();
        if (loaded->sceneBehaviour) loaded->sceneBehaviour->Init(*camera, 0, screen);
        return loaded->sceneBehaviour;
    }

    Ref<Screen> screen;
};

} // namespace ZVMatch3
