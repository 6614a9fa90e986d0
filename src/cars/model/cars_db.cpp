/*
 * Decides which car is open and which is active, and unloads all cars before it loads one. Cars
 * open in the order of the list, each when the one before it is passed. A car is known by its
 * address in carsList, so the list must stay put while such pointers are held, and UpdateData must
 * set each car's way back before IsOpen is asked.
 */
#include "cars/model/cars_db.h"

#include <algorithm>

#include "engine/lists.h"

namespace ZVMatch3 {

using Car = CarsDB::Car;

bool Car::IsOpen() const {
    const int index = cars->IndexOf(this);
    return index < 1 || cars->carsList[index - 1].IsPassed();
}

CarsDB& CarsDB::Get() {
    CarsDB* cars = Instance();
    return cars ? *cars : engine::App::Get().Own<CarsDB>();
}

Car* CarsDB::Active() {
    if (carsList.empty()) return nullptr;
    const int selected = game::RoomsBackend::Instance().SelectedRoomIndex();
    // A saved index of 9 among 5 cars becomes 4; from there it steps back past locked cars, except
    // one that Choose let through.
    int index = std::clamp(selected, 0, int(carsList.size()) - 1);
    while (carsList[index].IsLocked() && &carsList[index] != chosenThoughLocked) index--;
    return &carsList[index];
}

void CarsDB::Choose(const Car& car) {
    chosenThoughLocked = car.IsLocked() ? &car : nullptr;
    game::RoomsBackend::Instance().SetSelectedRoomIndex(IndexOf(&car));
}

int CarsDB::IndexOf(const Car* car) const {
    return engine::IndexIn(carsList, car, [](const Car& each) { return &each; });
}

Car* CarsDB::NextCar(const Car* car) {
    const size_t next = size_t(IndexOf(car) + 1);
    return next < carsList.size() ? &carsList[next] : nullptr;
}

const CarCamera::Settings* CarsDB::GetCarCamera(std::string_view carName, std::string_view cameraName) const {
    const CarSettings* car = engine::FindIn(carSettings, carName, &CarSettings::carName);
    return car ? car->GetSettings(cameraName) : nullptr;
}

void CarsDB::UpdateData() {
    for (Car& car : carsList) car.cars = this;
}

engine::Routine CarsDB::Load(std::shared_ptr<LoadCarRequest> request) {
    for (Car& car : carsList) co_await car.UnloadScene();
    Car& car = *request->car;
    co_await car.LoadScene({request, &request->progress});
    car.sceneBehaviour = car.FindInScene<CarScene>();
    request->isError = !car.sceneBehaviour;
    // Set last, so whoever waits for it finds the scene and the error already decided.
    request->isDone = true;
}

const CarCamera::Settings* CarSettings::GetSettings(std::string_view name) const {
    return engine::FindIn(carCameraSettings, name, &CarCamera::Settings::settingsName);
}

} // namespace ZVMatch3
