#pragma once

#include "classic/play/scene_main.h"

namespace classic {

// The lessons of the classic board, by level.
class TutorialController : public SceneMain<TutorialController> {
public:
    void StartWithGID(int gid);
};

} // namespace classic
