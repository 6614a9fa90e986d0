#pragma once

#include "cars/model/cars_db.h"
#include "screens/widgets/card_carousel.h"

namespace ZVMatch3 {

// All cars, each on a card.
class ScrollableSelectCarScreen : public CardCarousel {
public:
    struct ChangeCarArguments {
        CarsDB::Car *passedCar = nullptr, *unlockedCar = nullptr; // either may be none
    };
    // A car was finished: its card celebrates, and the next one is unlocked.
    void Show(const ChangeCarArguments& changeCarArguments);

protected:
    std::vector<CarouselCard::Content> Contents() override;
    int ActiveIndex() override { return CarsDB::Get().IndexOf(CarsDB::Get().Active()); }
    void Choose(int index) override;
};

} // namespace ZVMatch3
