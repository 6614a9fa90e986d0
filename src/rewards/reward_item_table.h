#pragma once

#include <vector>

#include "core/basics/singletons.h"
#include "rewards/reward_item.h"

namespace game {

// What each kind of goods looks like, in the asset "RewardItemTable".
class RewardItemTable : public AssetSingleton<RewardItemTable> {
public:
    struct RewardItemWithKey {
        RewardType key = RewardType::CurrencyCoin;
        std::string picture;
        std::string stream; // it is collected as a stream of these, not as a whole

        FIELDS(key, picture, stream)
    };
    std::vector<RewardItemWithKey> data;

    const RewardItemWithKey* Find(RewardType key) const;
    // A new item before the pop-ups' camera, which belongs to nobody. None, and logged, for a kind without a
    // row.
    static engine::Ref<RewardItemController> Get(RewardType key);

    FIELDS(data)
};

// The pictures alone, for lists of what there is to win. None for a kind without a row.
namespace RewardSpriteTable {
std::string NameOf(RewardType key);
const engine::Sprite* Get(RewardType key);
} // namespace RewardSpriteTable

} // namespace game
