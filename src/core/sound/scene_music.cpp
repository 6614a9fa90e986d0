/*
 * Picks the player for a scene's music and lets one piece take over from another. FadeOver looks
 * at the playing sources of the same group under the surviving root, so the different managers
 * need not know of each other.
 */
#include "core/sound/scene_music.h"

#include "core/sound/audio_manager.h"
#include "core/sound/sound_sfx.h"
#include "core/sound/zv_sound_system.h"
#include "engine/app.h"
#include "engine/scenes.h"

namespace game {

using engine::SoundSource;

void PlayMusicOf(MusicScene scene) {
    switch (scene) {
    case MusicScene::Home:
        if (auto audio = AudioManager::Instance()) audio->PlayMusic(AudioClipId::DecorMusic);
        break;
    case MusicScene::Level: ZVSoundSystem::Play(MusicType::GameMusic); break;
    case MusicScene::ClassicBoard:
        if (auto sound = SoundManager::Instance()) sound->PlayMusic("BGM");
        break;
    }
}

void FadeOver(engine::Ref<SoundSource> music) {
    constexpr float duration = 1;
    for (const auto& other : engine::App::Get().scenes.surviving.root->AllInChildren<SoundSource>()) {
        if (other == music || other->group != music->group || !other->IsPlaying()) continue;
        // An earlier fade would go on pulling at the same volume.
        engine::KillTweens(other);
        engine::FadeVolume(other, 0, duration).OnComplete(other, &SoundSource::Stop);
    }
    // If this piece was just fading out, that fade would still end by stopping it.
    engine::KillTweens(music);
    if (!music->IsPlaying()) {
        // Only a new start begins at 0; a piece that plays already climbs from its present volume.
        music->volume = 0;
        music->Play();
    }
    engine::FadeVolume(music, 1, duration);
}

} // namespace game
