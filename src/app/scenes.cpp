#include "app/scenes.h"

#include "app/showcase.h"

void RegisterScenes(engine::Scenes& scenes) { scenes.Register("Showcase", ShowcaseRecipe); }
