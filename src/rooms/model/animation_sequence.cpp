/*
 * Finds out which scripted scenes a room can play. A group goes through its sequences in list
 * order and asks each whether its expression holds; the functions in the expression look a thing
 * up by name in the scene and read its state. The sequences handed out are pointers into the
 * group's own vector, so they are good only while that vector stays as it is.
 */
#include "rooms/model/animation_sequence.h"

#include "engine/log.h"
#include "rooms/model/decorating_scene.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/model/expression.h"

namespace ZVMatch3 {

CharacterAnimation* CharacterAnimationLine::GetCharacterAnimation(DecoratingSceneConfig& config) const {
    AnimationsList* list = config.GetAnimationsForSceneObject(namedAnimationRoom, namedAnimationName);
    return list ? list->Get(namedAnimationIndex) : nullptr;
}

bool AnimationSequence::IsAvailable(const DecoratingScene& scene) const {
    if (expressionString.empty()) return false;
    const auto find = [&](const std::string& object) -> const GraphicsSceneConfig::VisualObject* {
        const auto behaviour = scene.GetBehaviour(object);
        return behaviour ? behaviour->visualObject : nullptr;
    };
    const ExpressionFunction functions[] = {
        {"o",
         [&](const std::string& name) {
             const auto* object = find(name);
             return object && object->IsOwned();
         }},
        {"u",
         [&](const std::string& name) {
             // Owned things are excluded, so o and u are never both true for one name. For a name
             // the scene doesn't know both are false.
             const auto* object = find(name);
             return object && object->IsUnlocked(scene) && !object->IsOwned();
         }},
    };
    try {
        return EvaluateExpression(expressionString, functions);
    } catch (const ExpressionError& error) {
        // A faulty expression only makes this sequence unavailable; the group still tries the
        // others.
        engine::LogError("Problem with expression {}\n{}", expressionString, error.what());
        return false;
    }
}

std::vector<const AnimationSequence*>
AnimationSequenceGroup::AvailableSequences(const DecoratingScene& scene) const {
    std::vector<const AnimationSequence*> available;
    for (const AnimationSequence& sequence : animations)
        if (sequence.IsAvailable(scene)) available.push_back(&sequence);
    return available;
}

const AnimationSequence*
AnimationSequenceGroup::SequencForOpenAnimation(const std::string& objectName) const {
    // The first match wins, so list order decides between two sequences for the same thing.
    for (const AnimationSequence& sequence : animations)
        if (sequence.IsForOpenAnimation(objectName)) return &sequence;
    return nullptr;
}

} // namespace ZVMatch3
