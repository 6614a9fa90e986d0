#pragma once

#include "cars/model/car_camera.h"
#include "cars/model/car_model.h"

namespace ZVMatch3 {

// The root of a loaded car.
class CarScene : public engine::Component {
public:
    engine::Ref<CarModel> carModel;
    engine::Ref<CarCamera> camera;
    engine::Template<DrillModel> drill;

    // Beside the car, where its camera sees it.
    template <class T>
    engine::Ref<T> Instantiate(const engine::Template<T>& what) {
        const engine::Ref<T> made = engine::Instantiate(what, object);
        if (made) engine::ObjectOf(*made).SetLayerOfAll(carModel->object->layer);
        return made;
    }
};

} // namespace ZVMatch3
