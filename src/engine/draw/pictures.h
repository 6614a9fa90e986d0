#pragma once

#include <optional>
#include <string_view>

#include "engine/draw/sprite.h"

// Small pictures are SVG files: assets/pictures/<name>.svg, where a name may hold folders. They are drawn
// when first seen, at the size that the screen needs, and again if a larger one is needed later: into an
// atlas, or those of more than 800 pixels into a texture of their own.
//
// The file's width and height are the sprite's size in pixels of the reference picture (1920 x 1080). Its
// other settings are attributes of the <svg> element, all of them optional:
//     data-pivot="0.5 0"  data-border="24 24 24 24" (left bottom right top)  data-pixels-per-unit="100"
//     data-growth="4"     is drawn at most 4 times as large and stretched from there, for what is soft
//
// Large ones are painted by the scripts in assets/paintings/ and rendered to PNG when the game is built: into
// assets/painted/, or the pictures of a bundle. Each has a texture of its own, so that its memory goes with
// it. The settings lie in a table beside them, painted.json; what has its default there is left out:
//     { "tree_0": { "size": [412, 530], "pixelsPerUnit": 16, "pivot": [0.5, 0], "border": [24, 24, 24, 24],
//                   "at": [-31.5, 4.25], "order": 3, "icon": [-30, 12] } }
namespace engine {

// The picture of that name. A missing one is logged once and replaced by a visible placeholder; an empty name
// gives null, which every renderer takes as "nothing to show".
const Sprite* GetSprite(std::string_view name);
bool HasSprite(std::string_view name);

// Where a picture stands that was cut out of a painting. Places are in units from the painting's middle.
struct InPainting {
    Vec2 at{0};               // its own middle
    int order = 0;            // the highest is in front
    std::optional<Vec2> icon; // where something that belongs to it may float
};
// None if it is no such picture.
std::optional<InPainting> PlaceInPainting(std::string_view name);

// A texture of its own that the picture fills from 0 to 1, made on first use: by name it repeats beyond that,
// for belts, tiles and paint; a sprite's ends at its edges, for cloth and blends.
TexturePtr GetTexture(std::string_view name);
TexturePtr TextureOf(const Sprite* sprite);

// The outline of what can be seen of it, without faint lights and shadows, in world units around the pivot:
// the largest polygon first, empty for an empty picture. Traced on first use.
const std::vector<Polygon>& OutlineOf(const Sprite* sprite);

// A sprite that shows a whole texture. The caller keeps it.
std::shared_ptr<Sprite> SpriteFromTexture(TexturePtr texture, float pixelsPerUnit = 100);

// The picture in main memory, in the given number of pixels for one of its own.
Pixels DrawPicture(std::string_view name, float scale = 1);

// Begins to read a large picture beside the game, since it will be seen in a moment.
void ReadAhead(const Sprite* sprite);
// Gives back what was read so and not seen.
void DropReadAhead();

// For as long as somebody keeps the answer, large pictures are read beside the game and shown once they are
// there: for when a curtain hides all of it.
[[nodiscard]] std::shared_ptr<void> LetPicturesComeLate();

// Gives the memory of drawn pictures back; those still in use are drawn anew.
void DropDrawnPictures();

// From now on pictures are looked for here first. Sprites that were found before stay what they are.
void AddPictureFolder(std::string_view folder);
void RemovePictureFolder(std::string_view folder);

} // namespace engine
