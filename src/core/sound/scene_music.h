#pragma once

#include "engine/sound/sound_source.h"

namespace game {

enum class MusicScene { Home, Level, ClassicBoard }; // rooms and cars are at home

// The scene's own music, from its first moment on.
void PlayMusicOf(MusicScene scene);

// For those who play music: begins this piece, or lets it go on, while all other music fades out and ends.
void FadeOver(engine::Ref<engine::SoundSource> music);

} // namespace game
