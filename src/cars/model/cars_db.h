#pragma once

#include "cars/model/car_scene.h"
#include "core/basics/singletons.h"
#include "screens/stack/loadable_scene.h"

namespace ZVMatch3 {

// Places for the camera that are not marked in a car's scene.
struct CarSettings {
    std::string carName;
    std::vector<CarCamera::Settings> carCameraSettings;
    const CarCamera::Settings* GetSettings(std::string_view name) const;
    FIELDS(carName, carCameraSettings)
};

// The cars, in the order in which they open, and how they move: an asset. Each car is a scene of its own,
// built in or downloaded, and at most one of them is loaded at a time.
//
//     auto request = std::make_shared<CarsDB::LoadCarRequest>(CarsDB::Get().Active());
//     co_await CarsDB::Get().Load(request);
//     if (request->car->sceneBehaviour) ...
class CarsDB : public AssetSingleton<CarsDB> {
public:
    struct Car : LoadableScene { // its name is also that of its model
        CarsDB* cars = nullptr;
        engine::Ref<CarScene> sceneBehaviour; // while it is loaded

        bool IsOpen() const; // the first, and those after a passed one
        bool IsLocked() const { return !IsOpen(); }

        static void Fields(engine::Fields<Car>& f) { f.Base<LoadableScene>(); }
    };

    struct LoadCarRequest {
        Car* car = nullptr;
        float progress = 0; // from 0 to 1, of the download, then of the scene
        bool isDone = false, isError = false;
    };

    std::vector<Car> carsList;
    CarCamera::BlendSettings blendSettings;
    ExplosionSettings explosionSettings;
    std::vector<CarSettings> carSettings;
    CarModelSubpart::Settings subpartInSettings;
    CarModelSubpart::BlinkSettings subpartBlinkSettings;

    static CarsDB& Get(); // one without cars if the asset is missing

    // The selected one; the last open one before it if that is locked. None without cars.
    Car* Active();
    void Choose(const Car& car);       // in this run it is the active one though it may be locked
    int IndexOf(const Car* car) const; // -1: none of them
    Car* NextCar(const Car* car);
    const CarCamera::Settings* GetCarCamera(std::string_view carName, std::string_view cameraName) const;

    void UpdateData() override;

    // Ends when the car is loaded, or has failed to. All others are unloaded first.
    engine::Routine Load(std::shared_ptr<LoadCarRequest> request);

    FIELDS(carsList, blendSettings, explosionSettings, carSettings, subpartInSettings, subpartBlinkSettings)

private:
    const Car* chosenThoughLocked = nullptr;
};

} // namespace ZVMatch3
