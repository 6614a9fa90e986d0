/*
 * Turns a RoomDesign into a tree of objects with a RoomView at its top. RoomRecipe builds the
 * scenery, then the items, and links the dependencies last, because an item may name one that
 * stands further down in the file. StemOf gives the names of an item's pictures and PlaceOf their
 * places. The sprites of the items are only collected as looks here, and their renderers get none
 * yet.
 */
#include "home/items/room_design.h"

#include "engine/bundle.h"
#include "engine/draw/pictures.h"
#include "home/items/touch_handlers.h"

namespace Decor {

using engine::Builder;
using engine::Ref;
using engine::Vec3;

// The inherited fields come first through Base. A new member has to be listed here as well to be
// read from the file.
void DecompressedDesignItem::Fields(engine::Fields<DecompressedDesignItem>& f) {
    using T = DecompressedDesignItem;
    f.Base<game::DesignItemData>();
    f("parts", &T::parts);
    f("icon", &T::icon);
    f("effectType", &T::effectType);
    f("unlockDependencies", &T::unlockDependencies);
    f("dialogues", &T::dialogues);
}

namespace {

// Of a picture that was cut out of a painting the painting knows the place.
engine::InPainting PlaceOf(const RoomPart& part, const std::string& picture) {
    // The file's place and order count only if the painting knows nothing of the picture. The two
    // sources are not mixed.
    return engine::PlaceInPainting(picture).value_or(engine::InPainting{.at = part.at, .order = part.order});
}

Variant LookOf(const RoomPart& part, const std::string& picture) {
    return {engine::GetSprite(picture), Vec3(PlaceOf(part, picture).at, 0)};
}

Ref<engine::SpriteRenderer> AddSprite(const Builder& build, const std::string& name, int order) {
    auto renderer = build.Child(name).Add<engine::SpriteRenderer>();
    renderer->sortingOrder = order;
    return renderer;
}

// An unnamed part of the item sofa gives "sofa_". A part named leg gives "leg_", without the
// item's id.
std::string StemOf(const RoomPart& part, const DecompressedDesignItem& item) {
    return (part.name.empty() ? item.id : part.name) + "_";
}

SubVisual LooksOf(const RoomPart& part, const DecompressedDesignItem& item) {
    const std::string stem = StemOf(part, item);
    SubVisual looks;
    // The default look is optional, so it is asked for first. Without it the sprite stays null,
    // which means that nothing is seen before the purchase.
    if (engine::HasSprite(stem + "default")) looks.defaultVariant = LookOf(part, stem + "default");
    // With variantCount 3 the pictures end in 0, 1 and 2. All parts use the item's count, so one
    // index fits them all.
    for (int variant = 0; variant < item.variantCount; variant++)
        looks.collectionOfVariant.push_back(LookOf(part, stem + std::to_string(variant)));
    return looks;
}

Ref<engine::SceneObject> BuildIcon(const Builder& build, const DecompressedDesignItem& item) {
    // The first part's look 0 decides where the icon stands, so an item needs at least one part.
    // The file's icon place is used if the painting gives none.
    const engine::InPainting place = PlaceOf(item.parts.at(0), StemOf(item.parts[0], item) + "0");
    const Builder icon = build.Child("icon").At(Vec3(place.icon.value_or(item.icon), 0));
    const auto renderer = icon.Add<engine::SpriteRenderer>();
    renderer->sprite = engine::GetSprite("home/item_icon");
    renderer->sortingLayer = engine::SortingLayerByName("Icon");
    // Measured from the sprite, which must therefore be set before.
    icon.Add<engine::BoxCollider2D>()->size = renderer->LocalRect().Size();
    icon.Add<IconTouchHandler>();
    return &icon.Object();
}

Ref<DesignItemView> BuildItem(const Builder& items, const DecompressedDesignItem& item) {
    const Builder build = items.Child(item.id);
    auto view = build.Add<DesignItemView>();
    build.Add<DesignItemTouchTrigger>();
    // Copies just the DesignItemData portion of the item. OwnFreeVariants then changes this copy,
    // and the design stays as it was read.
    view->primaryData = std::make_shared<game::DesignItemData>(item);
    view->primaryData->OwnFreeVariants();
    view->effectType = item.effectType;
    view->dialogues = item.dialogues;
    for (const RoomPart& part : item.parts) {
        // Look 0 gives the drawing order for the whole part, whichever look is shown later.
        const int order = PlaceOf(part, StemOf(part, item) + "0").order;
        // The count before the push makes the names sub0, sub1 and so on. Renderers and looks are
        // pushed together, so the same index means the same part in both lists.
        const auto renderer = AddSprite(build, "sub" + std::to_string(view->subVisuals.size()), order);
        renderer->object->Add<engine::PolygonCollider2D>();
        view->subVisualSpriteRenderers.push_back(renderer);
        view->subVisuals.push_back(LooksOf(part, item));
    }
    view->icon = BuildIcon(build, item);
    return view;
}

} // namespace

Ref<RoomView> RoomRecipe(Builder& build, const RoomDesign& design) {
    const Builder root = build.Child(game::RoomData::RoomTemplateName);
    auto room = root.Add<RoomView>();
    room->fit = design.fit;
    const Builder scenery = root.Child("scenery");
    // Here the name is that of the whole picture, with no ending for a look.
    for (const RoomPart& part : design.scenery) {
        const Variant look = LookOf(part, part.name);
        const auto renderer = AddSprite(scenery, part.name, PlaceOf(part, part.name).order);
        renderer->sprite = look.sprite;
        renderer->object->SetLocalPosition(look.offset);
    }

    const Builder items = root.Child(game::RoomData::ItemsOfRoomName);
    for (const DecompressedDesignItem& item : design.items) room->items.push_back(BuildItem(items, item));
    // Relies on room->items having the order of design.items. Items are found by their object's
    // name, which is the id, and an id that no object bears is passed over.
    for (size_t i = 0; i < design.items.size(); i++)
        for (const std::string& id : design.items[i].unlockDependencies)
            if (auto needed = items.Object().Child(id))
                room->items[i]->unlockDependencies.push_back(needed->Get<DesignItemView>());
    return room;
}

void RegisterRooms() {
    engine::RegisterKind<RoomDesign>(
        [](Builder& build, const RoomDesign& design) { return RoomRecipe(build, design); });
}

} // namespace Decor
