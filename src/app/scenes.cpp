#include "app/scenes.h"

#include "app/showcase.h"
#include "match3/view/piece_gallery.h"

void RegisterScenes(engine::Scenes& scenes) {
    scenes.Register("Showcase", ShowcaseRecipe);
    scenes.Register("PieceGallery", ZVMatch3::PieceGalleryRecipe);
}
