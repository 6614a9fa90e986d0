/*
 * Fills the carousel with a card for each car in the order of carsList, so a card's index is also
 * its car's: Show turns cars into indices, and Choose turns an index back into the car to open.
 */
#include "cars/screen/select_car_screen.h"

#include "engine/log.h"

namespace ZVMatch3 {

void ScrollableSelectCarScreen::Show(const ChangeCarArguments& change) {
    const CarsDB& cars = CarsDB::Get();
    CardCarousel::Show({cars.IndexOf(change.passedCar), cars.IndexOf(change.unlockedCar)});
}

std::vector<CarouselCard::Content> ScrollableSelectCarScreen::Contents() {
    std::vector<CarouselCard::Content> cards;
    for (const CarsDB::Car& car : CarsDB::Get().carsList)
        cards.push_back({car.displayName, car.description, car.cardSprite, car.IsPassed(), car.IsOpen()});
    return cards;
}

void ScrollableSelectCarScreen::Choose(int index) {
    const CarsDB::Car& car = CarsDB::Get().carsList[index];
    engine::LogInfo("OPEN ROOM {}", car.name);
    CarsDB::Get().Choose(car);
}

} // namespace ZVMatch3
