/*
 * Picks one of three invented ads by adding up the characters of the ad unit's id: "ab" gives 97 +
 * 98 = 195, which leaves 0 when divided by 3, the first.
 */
#include "services/ads/ad_creative.h"

#include <iterator>
#include <numeric>

namespace game {

const AdCreative& CreativeOf(const std::string& adUnitId) {
    static const AdCreative all[] = {{"Bunny Parade", "pieces/bunny_chip_2", "backgrounds/level_garden"},
                                     {"Saucer Post", "creatures/flying_saucer", "backgrounds/level_winter"},
                                     {"Cookie Bay", "pieces/cookie_pickup_2", "backgrounds/level_seaside"}};
    return all[std::accumulate(adUnitId.begin(), adUnitId.end(), 0u) % std::size(all)];
}

} // namespace game
