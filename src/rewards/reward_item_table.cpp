#include "rewards/reward_item_table.h"

#include <algorithm>

#include "core/popups/popup_system.h"
#include "engine/draw/pictures.h"

namespace game {

using engine::Ref;

namespace {

// Over everything that stands on the pop-ups' canvas.
enum Order { GlowOrder = 100, TrailOrder, ItemOrder, CountOrder };

void MakeItem(engine::Builder& item, RewardItemController& made, const std::string& picture) {
    made.spriteRenderer = item.Add<engine::SpriteRenderer>();
    made.spriteRenderer->sprite = engine::GetSprite(picture);
    made.spriteRenderer->sortingOrder = ItemOrder;

    made.countLabel = item.Child("count").At({0, -0.75f, 0}).Add<engine::TextRenderer>();
    made.countLabel->style.size = made.countLabel->style.maxSize = 0.6f;
    made.countLabel->sortingOrder = CountOrder;
}

Ref<RewardItemController> ItemRecipe(engine::Builder& build, const RewardItemTable::RewardItemWithKey& row) {
    engine::Builder item = build.Child("reward");
    if (row.stream.empty()) {
        auto made = item.Add<RewardItemController>();
        MakeItem(item, *made, row.picture);
        return made;
    }
    auto made = item.Add<RewardItemParticle>();
    MakeItem(item, *made, row.picture);
    engine::Builder stream = item.Child("stream");
    auto particles = stream.Add<engine::ParticleSystem>();
    particles->settings.picture = row.stream;
    particles->settings.playsOnEnable = false;
    particles->sortingOrder = TrailOrder;
    made->collectParticles = stream.Add<CollectParticles>();
    made->collectParticles->particleSystem = particles;
    return made;
}

} // namespace

const RewardItemTable::RewardItemWithKey* RewardItemTable::Find(RewardType key) const {
    auto found = std::find_if(data.begin(), data.end(), [key](const auto& row) { return row.key == key; });
    return found == data.end() ? nullptr : &*found;
}

Ref<RewardItemController> RewardItemTable::Get(RewardType key) {
    const RewardItemTable* table = Instance();
    const RewardItemWithKey* row = table ? table->Find(key) : nullptr;
    auto popups = Popup::PopupSystem::Instance();
    if (!row || !popups) {
        engine::LogError("There is no item for the reward {}", int(key));
        return {};
    }
    const engine::Template<RewardItemController> item{
        "reward", [row](engine::Builder& build) { return ItemRecipe(build, *row); }};
    auto made = engine::Instantiate(item, popups->object);
    made->type = key;
    made->object->SetPosition(popups->rootTransform->object->Position());
    return made;
}

const engine::Sprite* RewardSpriteTable::Get(RewardType key) {
    const RewardItemTable* table = RewardItemTable::Instance();
    const RewardItemTable::RewardItemWithKey* row = table ? table->Find(key) : nullptr;
    return row ? engine::GetSprite(row->picture) : nullptr;
}

void RewardItemTable::RewardItemWithKey::Fields(engine::Fields<RewardItemWithKey>& f) {
    f("key", &RewardItemWithKey::key);
    f("picture", &RewardItemWithKey::picture);
    f("stream", &RewardItemWithKey::stream);
}

void RewardItemTable::Fields(engine::Fields<RewardItemTable>& f) { f("data", &RewardItemTable::data); }

} // namespace game
