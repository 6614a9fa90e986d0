/*
 * Builds reward items from the rows of a table of pictures. Get looks up the row, instantiates
 * ItemRecipe under the pop-up system's object and hands the new item to its caller. The recipe
 * chooses between a plain item and one that leaves as a stream, and both share MakeItem for
 * picture, count and glow. RewardSpriteTable reads the same rows for callers that need just the
 * picture.
 */
#include "rewards/reward_item_table.h"

#include "core/popups/popup_pieces.h"
#include "core/popups/popup_system.h"
#include "engine/draw/pictures.h"
#include "engine/lists.h"

namespace game {

using engine::Ref;

namespace {

// Over everything that stands on the pop-ups' canvas.
enum Order { TrailOrder = 100, ItemOrder, CountOrder, GlowOrder };

// Fills in what both kinds of item have in common. The item must already exist, as its fields are
// set here to the new parts.
void MakeItem(engine::Builder& item, RewardItemController& made, const std::string& picture) {
    made.spriteRenderer = item.Add<engine::SpriteRenderer>();
    made.spriteRenderer->sprite = engine::GetSprite(picture);
    made.spriteRenderer->sortingOrder = ItemOrder;

    // On the picture's lower edge.
    made.countLabel = item.Child("count").At({0, -0.86f, 0}).Add<engine::TextRenderer>();
    made.countLabel->style = Popup::Letters(Popup::Hue::Ink);
    made.countLabel->style.size = 0.62f;
    made.countLabel->style.wrap = false;
    made.countLabel->sortingOrder = CountOrder;

    made.glowParticleSystem = item.Child("glow").Add<engine::ParticleSystem>();
    // With a speed of 0 the sparks stay where they appear. Each grows from nothing to its full
    // size at half its life and shrinks back to nothing, so none pops in or out.
    made.glowParticleSystem->settings = {.picture = "effects/spark",
                                         .glows = true,
                                         .loops = true,
                                         .rate = 4,
                                         .shape = engine::EmissionShape::Circle,
                                         .size = {0.8f, 0.8f},
                                         .lifetime = {0.5f, 0.9f},
                                         .speed = 0,
                                         .startSize = {0.25f, 0.5f},
                                         .spin = {-90, 90},
                                         .sizeOverLife = {{{0, 0, 4, 4}, {0.5f, 1}, {1, 0, -4, -4}}}};
    made.glowParticleSystem->sortingOrder = GlowOrder;
}

Ref<RewardItemController> ItemRecipe(engine::Builder& build, const RewardItemTable::RewardItemWithKey& row) {
    engine::Builder item = build.Child("reward");
    // The row decides the class: one without a stream picture gives an item that flies as a whole
    // and has no CollectParticles.
    if (row.stream.empty()) {
        auto made = item.Add<RewardItemController>();
        MakeItem(item, *made, row.picture);
        return made;
    }
    const auto made = item.Add<RewardItemParticle>();
    MakeItem(item, *made, row.picture);
    const engine::Builder stream = item.Child("stream");
    const auto particles = stream.Add<engine::ParticleSystem>();
    // The stream must not play while the item is merely on show; CollectWithTargetRoutine places
    // it, turns it and then starts it.
    particles->settings = {.picture = row.stream,
                           .playsOnEnable = false,
                           .shape = engine::EmissionShape::Circle,
                           .size = {0.6f, 0.6f},
                           .speed = {0.5f, 2},
                           .startSize = {0.55f, 0.75f}};
    particles->sortingOrder = TrailOrder;
    made->collectParticles = stream.Add<CollectParticles>();
    // CollectParticles works on the particle system beside it, so the two have to be joined before
    // the item is collected.
    made->collectParticles->particleSystem = particles;
    made->collectParticles->duration = 0.5f;
    made->collectParticles->lifeTime = 0.65f; // as long as the others fly
    return made;
}

// Null has two causes here: the table isn't there, or it has no row for this kind.
const RewardItemTable::RewardItemWithKey* RowOf(RewardType key) {
    const RewardItemTable* table = RewardItemTable::Instance();
    return table ? table->Find(key) : nullptr;
}

} // namespace

// The result points into data, so it must not be kept across a change to that vector.
const RewardItemTable::RewardItemWithKey* RewardItemTable::Find(RewardType key) const {
    if (const auto* found = engine::FindIn(data, key, &RewardItemWithKey::key)) return found;
    engine::LogError("RewardItemTable has no picture for the reward {}", int(key));
    return nullptr;
}

Ref<RewardItemController> RewardItemTable::Get(RewardType key) {
    const RewardItemWithKey* row = RowOf(key);
    const auto popups = Popup::PopupSystem::Instance();
    // A kind without a row has already been logged by Find at this point; without the table or the
    // pop-up system this is the message that tells of it.
    if (!row || !popups) {
        engine::LogError("There is no item for the reward {}", int(key));
        return {};
    }
    const engine::Template<RewardItemController> item{
        "reward", [row](engine::Builder& build) { return ItemRecipe(build, *row); }};
    auto made = engine::Instantiate(item, popups->object);
    // The recipe leaves type at its default, a coin, so the real kind has to be set on the
    // finished item.
    made->type = key;
    made->object->SetPosition(popups->rootTransform->object->Position());
    return made;
}

// Returns the name by value, so a caller may keep it without holding on to the row.
std::string RewardSpriteTable::NameOf(RewardType key) {
    const auto* row = RowOf(key);
    return row ? row->picture : "";
}

const engine::Sprite* RewardSpriteTable::Get(RewardType key) { return engine::GetSprite(NameOf(key)); }

} // namespace game
