/*
 * Builds a room's characters and the layer that shows them: a camera draws them into a texture,
 * which lies as one large picture over the room's things. Each avatar is put together from a
 * figure, a shadow, a head and an animator. BuildPeople registers avatars and markers with the
 * player, then sets up the layer, and last makes the picture and gives the figures their viewer. A
 * room without characters gets none of it.
 */
#include "rooms/scene/room_people.h"

#include <algorithm>

#include "engine/draw/pictures.h"
#include "rooms/characters/character_animation_player.h"
#include "rooms/characters/character_figure.h"
#include "rooms/characters/room_character_scene.h"

namespace ZVMatch3 {

using engine::Builder;
using engine::Ref;
using engine::Vec3;

namespace {

constexpr float HeadShare = 0.84f; // of a person's height, up to the middle of the face

// The figure component sits on "stand" and its mesh on the child "body". Pictures are found by
// who.figure, not by the name, so two characters can look alike.
Ref<CharacterFigure> BuildFigure(const Builder& avatar, const RoomSceneData::Character& who) {
    const Builder stand = avatar.Child("stand"), body = stand.Child("body");
    auto figure = stand.Add<CharacterFigure>();
    figure->avatar = &avatar.Object();
    figure->height = who.height;
    figure->pictures = FigurePictures(who.figure);
    figure->body = body.Add<engine::MeshRenderer>();
    figure->body->material = std::make_shared<engine::Material>("Figure");
    // Wherever the body is drawn, it replaces the stencil with the character bit, the same one
    // that the shadow's "covered" sprite uses.
    figure->body->material->SetInt("_Stencil", RoomCharacterScene::CharacterBit);
    figure->body->material->SetInt("_StencilOp", int(engine::StencilChange::Replace));
    return figure;
}

Ref<engine::SceneObject> BuildShadow(const Builder& avatar, float height) {
    const Builder shadow = avatar.Child("shadow");
    // Lays the sprite flat on the ground.
    shadow.Object().SetLocalEuler({90, 0, 0});
    const auto renderer = shadow.Add<engine::SpriteRenderer>();
    renderer->sprite = engine::GetSprite("ui/ground_shadow");
    renderer->color.a = 0.5f;
    renderer->sortingOrder = -20000; // behind all things
    // The shadow is 0.62 of the person's height wide: 1.75 m gives 1.085 m, so a picture 2 units
    // wide is scaled by 0.5425.
    const float size = height * 0.62f / renderer->LocalRect().width;
    shadow.Object().SetLocalScale({size, size * 2.6f, 1}); // the picture is flat already

    // A second sprite with the same picture, whose material serves the stencil and the depth while
    // the first one gives the visible darkness.
    const auto covered = shadow.Child("covered").Add<engine::SpriteRenderer>(); // things stand on it
    covered->sprite = renderer->sprite;
    covered->material = std::make_shared<engine::Material>("StencilOnly");
    covered->material->SetInt("_Stencil", RoomCharacterScene::CharacterBit);
    covered->material->state.depthWrite = true; // but not what lies under it
    covered->object->SetLocalScale(Vec3(1.3f)); // its faint rim as well
    // A little lower, or it would show through in stripes.
    covered->object->SetLocalPosition({0, 0, 0.01f});
    return &shadow.Object();
}

// The root carries the place and turn from the data, and the parts below follow it.
Ref<CharacterAvatar> BuildAvatar(const Builder& layer, const RoomSceneData::Character& who) {
    const Builder build = layer.Child(who.name).At(who.at);
    build.Object().SetLocalEuler({0, who.turn, 0});
    auto avatar = build.Add<CharacterAvatar>();
    avatar->figure = BuildFigure(build, who);
    avatar->shadowTransform = BuildShadow(build, who.height);
    // For a height of 1.75 m the head is at 1.47 m.
    avatar->headBone = &build.Child("head").At({0, who.height * HeadShare, 0}).Object();
    // A child of the layer, not of the avatar, so that what is looked at doesn't move or turn
    // along with the one who looks.
    avatar->headLookAt = &layer.Child(who.name + "'s look").Object();
    avatar->animator = build.Add<engine::Animator>();
    avatar->animator->clips = FigureClips();
    avatar->animator->steps = FigureSteps();
    // Hidden once it is complete; whoever plays the character has to activate it.
    build.Object().SetActive(false);
    return avatar;
}

// Shows the characters over all things of the room.
Ref<engine::MeshRenderer> BuildPicture(const DecoratingScene& scene,
                                       const engine::RenderTexturePtr& texture) {
    // Hung below the transform of the picture's coordinates, so the corners can be given in its
    // pixels.
    const Builder build(scene.PSDTransformationTransform()->NewChild("characters"));
    const float width = float(scene.Config().width), height = float(scene.Config().height);
    auto renderer = build.Add<engine::MeshRenderer>();
    // From the upper left corner at (0, 0) down to -height. The texture coordinates below follow
    // the same order of corners, with v 0 at the lower edge.
    renderer->mesh->vertices = {{0, -height, 0}, {0, 0, 0}, {width, 0, 0}, {width, -height, 0}};
    renderer->mesh->uv = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    renderer->mesh->triangles = {{0, 1, 2, 0, 2, 3}};
    renderer->material = std::make_shared<engine::Material>();
    renderer->material->SetMainTexture(texture);
    // Rises to two above the deepest number of any thing: a highest depth of 40 puts the
    // characters at 42.
    for (const GraphicsSceneConfig::VisualObject& thing : scene.Config().objects)
        renderer->sortingOrder = std::max(renderer->sortingOrder, thing.MaxDepth() + 2);
    return renderer;
}

} // namespace

void BuildPeople(const Builder& room, const RoomSceneData& data, DecoratingScene& scene,
                 const DecoratingScene3DSetup& model) {
    // The scene's characterScene and animationPlayer stay unset then, and markers aren't built
    // either.
    if (data.characters.empty()) return;
    const Builder build = room.Child("characters");
    const auto layer = build.Add<RoomCharacterScene>();
    const auto player = build.Add<CharacterAnimationPlayer>();
    scene.characterScene = layer;
    scene.animationPlayer = player;

    for (const RoomSceneData::Character& who : data.characters) {
        const Ref<CharacterAvatar> avatar = BuildAvatar(build, who);
        avatar->roomName = data.name;
        // The player gets the avatar and the layer its object, in the same order.
        player->avatars.push_back(avatar);
        layer->people.push_back(avatar->object);
    }
    for (const RoomSceneData::Marker& marker : data.markers)
        player->markers.push_back(build.Child(marker.name).At(marker.at).Add<CharacterSceneMarker>());

    // The model's main camera and its target must exist by now; RoomSceneRecipe builds them before
    // it calls this.
    const engine::RenderTexturePtr texture = model.FindMainCamera()->target; // as large as the picture
    layer->Init(model, scene, texture);
    layer->picture = BuildPicture(scene, texture);
    // Shares the picture's object and material, so it can only follow BuildPicture.
    scene.roomSceneRender = layer->picture->object->Add<RoomSceneRenderObject>();
    scene.roomSceneRender->textureMaterial = layer->picture->material;
    // Waits until here because the world camera is read from the layer after its Init.
    for (const Ref<CharacterAvatar>& avatar : player->avatars)
        avatar->figure->viewer = layer->worldCamera->object;
}

} // namespace ZVMatch3
