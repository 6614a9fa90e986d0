#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/basics/random_provider.h"
#include "engine/app.h"
#include "engine/scene_object.h"
#include "engine/template.h"

// Small helps for screens. What changes an object does nothing when the object is missing.
namespace game::ZVUtil {

// ---- objects, by themselves or by any component on them
template <class T>
void SetActive(engine::Ref<T> target, bool active) {
    if (target) engine::ObjectOf(*target).SetActive(active);
}

template <class T>
void SetActive(T* target, bool active) {
    if (target) engine::ObjectOf(*target).SetActive(active);
}

template <class T>
void SetActive(const std::vector<T>& targets, bool active) {
    for (const T& target : targets) SetActive(target, active);
}

template <class T>
void Show(const T& target) {
    SetActive(target, true);
}

template <class T>
void Hide(const T& target) {
    SetActive(target, false);
}

void SetScale(engine::Ref<engine::SceneObject> object, engine::Vec3 scale);
// Place, rotation and own scale.
void CopyWorldTransform(engine::Ref<engine::SceneObject> from, engine::Ref<engine::SceneObject> to);
bool isPartOfHierarchy(engine::Ref<engine::SceneObject> object); // it is there and has a parent
void SetLayerRecursively(engine::Ref<engine::SceneObject> object, int layer);
int ToLayer(int mask); // of a mask with one layer

// ---- texts
bool HasText(std::string_view text); // more than white space
std::string FirstCharToUpper(const std::string& text);

// ---- geometry
float VisualRotationAngleUpAxis(engine::Vec3 direction); // from up, in degrees; turns pipes and ramps
float SignedAngle(engine::Vec2 from, engine::Vec2 to);   // in degrees, anticlockwise
float SignedArea(const std::vector<engine::Vec2>& orderedVertices); // positive if they go clockwise

// Eight colours to tell things apart.
engine::Color GetColor(int index);

// ---- lists
// Each of a, as often as b has it.
template <class T>
void Intersection(const std::vector<T>& a, const std::vector<T>& b, std::vector<T>& result) {
    result.clear();
    for (const T& x : a)
        for (const T& y : b)
            if (x == y) result.push_back(x);
}

// Every place is exchanged with any place of the whole list: saved boards depend on just these draws.
template <class List, class Random>
void Shuffle(List& list, Random& random) {
    const int count = int(list.size());
    for (int i = 0; i < count; i++) std::swap(list[i], list[random.Range(0, count)]);
}

template <class List>
void Shuffle(List& list) {
    Shuffle(list, engine::App::Get().random);
}

} // namespace game::ZVUtil

namespace ZVMatch3 {
namespace ZVUtil = game::ZVUtil;
}
