#include "rooms/model/animation_beats.h"

#include <algorithm>

namespace ZVMatch3::AnimationBeats {

bool TestSetup::ShouldBeOwned(const std::string& name) const {
    return std::ranges::find(objectsToOwn, name) != objectsToOwn.end();
}

void Animation::Fields(engine::Fields<Animation>& f) {
    f("character", &Animation::character);
    f("type", &Animation::type);
    f("stringValue", &Animation::stringValue);
    f("position", &Animation::position);
    f("rotation", &Animation::rotation);
    f("duration", &Animation::duration);
    f("transitionDuration", &Animation::transitionDuration);
    f("startOffset", &Animation::startOffset);
}

void Beat::Fields(engine::Fields<Beat>& f) {
    f("name", &Beat::name);
    f("animations", &Beat::animations);
}

void TestSetup::Fields(engine::Fields<TestSetup>& f) { f("objectsToOwn", &TestSetup::objectsToOwn); }

void MarkerTransform::Fields(engine::Fields<MarkerTransform>& f) {
    f("name", &MarkerTransform::name);
    f("position", &MarkerTransform::position);
    f("rotationEuler", &MarkerTransform::rotationEuler);
}

void Sequence::Fields(engine::Fields<Sequence>& f) {
    f("groupName", &Sequence::groupName);
    f("animationName", &Sequence::animationName);
    f("beats", &Sequence::beats);
    f("isExpressionSet", &Sequence::isExpressionSet);
    f("expressionString", &Sequence::expressionString);
    f("openAnimationFor", &Sequence::openAnimationFor);
    f("testSetup", &Sequence::testSetup);
    f("markers", &Sequence::markers);
}

} // namespace ZVMatch3::AnimationBeats
