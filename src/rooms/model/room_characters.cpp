/*
 * Looks up the scene that goes with the purchase of a thing; without a config, or a group for the
 * room, the arguments come out as no animation.
 */
#include "rooms/model/room_characters.h"

#include "rooms/model/decorating_scene_config.h"

namespace ZVMatch3 {

ChangeAnimationArguments ChangeAnimationArguments::Create(const std::string& roomName,
                                                          const std::string& sceneObjectName) {
    const auto* config = DecoratingSceneConfig::Instance();
    const auto* group = config ? config->GetAnimationSequenceGroup(roomName) : nullptr;
    return {.animation = group ? group->SequencForOpenAnimation(sceneObjectName) : nullptr};
}

} // namespace ZVMatch3
