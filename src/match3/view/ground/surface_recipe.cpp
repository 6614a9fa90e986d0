/*
 * Makes child objects that draw the floor: a mesh renderer under the given builder, with a
 * material of its own for the picture and a sorting order. The public functions differ in the
 * renderer type and in the border settings they add to what AddMesh() returns. No cells are passed
 * on here.
 */
#include "match3/view/ground/surface_recipe.h"

#include "engine/draw/pictures.h"

namespace ZVMatch3 {

engine::MaterialPtr PictureMaterial(std::string_view picture) {
    auto material = std::make_shared<engine::Material>();
    material->SetMainTexture(engine::GetTexture(picture));
    return material;
}

namespace {

template <class T>
engine::Ref<T> AddMesh(const engine::Builder& under, std::string_view picture, int order) {
    // The child is named after the last part of the path: "ground/carpet" gives "carpet". Without
    // a slash, rfind() returns npos, and npos + 1 wraps to 0, which keeps the whole name.
    auto made = under.Child(std::string(picture.substr(picture.rfind('/') + 1))).Add<T>();
    made->material = PictureMaterial(picture);
    made->sortingOrder = order;
    return made;
}

} // namespace

engine::Ref<TilesBorderRenderer> AddFill(const engine::Builder& under, std::string_view picture, int order) {
    return AddMesh<TilesBorderRenderer>(under, picture, order);
}

engine::Ref<TilesBorderRenderer> AddBorder(const engine::Builder& under, const BorderLook& look) {
    auto border = AddMesh<TilesBorderRenderer>(under, look.picture, look.order);
    border->borderSize = look.size;
    border->borderOffset = look.offset;
    return border;
}

FramedArea AddFramedArea(const engine::Builder& under, std::string_view fillPicture,
                         std::string_view borderPicture, int order) {
    // The border is 0.25 thick and reaches 0.1875 into the cell. The fill gets the same offset and
    // so begins where the border ends; change both together.
    constexpr float inside = 0.1875f;
    FramedArea area{AddFill(under, fillPicture, order),
                    AddBorder(under, {borderPicture, order + 1, 0.25f, inside})};
    area.fill->dontConnectDiagonalSlots = area.border->dontConnectDiagonalSlots = true;
    area.fill->borderOffset = inside;
    return area;
}

engine::Ref<BorderTilemapRenderer> AddArea(const engine::Builder& under, std::string_view picture,
                                           int order) {
    return AddMesh<BorderTilemapRenderer>(under, picture, order);
}

} // namespace ZVMatch3
