/*
 * Plays effects, loops and music through the game's sound classes and checks what is heard by
 * looking at the sources: how many play, with which clip, pitch and volume. Time passes by running
 * frames, so the rules that depend on it (one start in a frame, fades, delays, sources that are
 * free again) are tested by the number of frames between two calls. ZVSoundSystem, AudioManager
 * and SoundManager are tested in turn, and the music of the scenes in between.
 */
#include "core/inventory/zv_player_settings.h"
#include "core/screen_fixture.h"
#include "core/sound/audio_manager.h"
#include "core/sound/scene_music.h"
#include "core/sound/sound_names.h"
#include "core/sound/sound_player.h"
#include "core/sound/sound_sfx.h"

using namespace game;
using engine::Ref;
using engine::SoundSource;

namespace {

// The samples are made on request by the callback. It holds the number of frames by value because
// it outlives this call; Silence(1) has 22050 of them.
engine::SoundClipPtr Silence(float seconds) {
    const size_t frames = size_t(seconds * 22050);
    return std::make_shared<engine::SoundClip>("silence", 22050, 1, frames,
                                               [frames] { return engine::SoundClip::Samples(frames); });
}

struct SoundsTest : ScreenTest {
    // Sources that have ended stay below the player to be used again, so counting objects would
    // not do.
    static int Playing(const engine::Component& player) {
        auto sources = player.object->AllInChildren<SoundSource>();
        return int(std::ranges::count_if(sources, [](const auto& source) { return source->IsPlaying(); }));
    }
    // The base is constructed before the members, so Begin has already called MakeLastingParts
    // when these ask for the instances.
    Ref<ZVSoundSystem> sounds = ZVSoundSystem::Instance();
    Ref<AudioManager> audio = AudioManager::Instance();
};

TEST_F(SoundsTest, EveryNamedSoundHasItsFile) {
    for (const engine::EnumName& id : engine::NamesOf<AudioClipId>)
        EXPECT_TRUE(SoundOf(AudioClipId(id.value)));
    for (const engine::EnumName& type : engine::NamesOf<SFXType>)
        if (SFXType(type.value) != SFXType::None) EXPECT_TRUE(SoundOf(SFXType(type.value)));
    // The range also holds numbers without a sound, such as 11. Playing one of those must not log
    // an error.
    for (int i = 0; i <= 180; i++) SoundSFX::Play(SFXIndex(i));
    EXPECT_EQ(log.errors, 0) << log.text;
    EXPECT_EQ(SoundFileOf("BunnyOutOfHat"), "bunny_out_of_hat");
}

TEST_F(SoundsTest, TheSameEffectStartsOnceAFrame) {
    ZVSoundSystem::Play(SFXType::ChipSwap);
    ZVSoundSystem::Play(SFXType::ChipSwap);
    EXPECT_EQ(Playing(*sounds), 1);
    ZVSoundSystem::Play(SFXType::ChipTap);
    EXPECT_EQ(Playing(*sounds), 2);
    app->Frame();
    ZVSoundSystem::Play(SFXType::ChipSwap);
    EXPECT_EQ(Playing(*sounds), 3);
    // With these five, ChipSwap has been asked for in seven different frames. The limit counts one
    // effect by itself: the one above MostAtOnce is the ChipTap, which still plays.
    for (int i = 0; i < 5; i++) {
        app->Frame();
        ZVSoundSystem::Play(SFXType::ChipSwap);
    }
    EXPECT_EQ(Playing(*sounds), ZVSoundSystem::MostAtOnce + 1) << "coins by the dozen would drown all else";

    // What has ended is used again.
    const size_t made = sounds->object->Children().size();
    // Long enough for all of them to end, so that the next effect finds a free source and no child
    // is added.
    Run(5);
    EXPECT_EQ(Playing(*sounds), 0);
    ZVSoundSystem::Play(SFXType::GiftOpen);
    EXPECT_EQ(sounds->object->Children().size(), made);
    ZVSoundSystem::StopSoundFX();
    EXPECT_EQ(Playing(*sounds), 0);
}

TEST_F(SoundsTest, AnEffectMayCountAsStartedInAnotherFrame) {
    // The third argument stands in for the number of the current frame. 1000 ahead is further than
    // the 300 frames that run below, so it never meets a real one here.
    const long other = app->clock.frame + 1000;
    ZVSoundSystem::Play(SFXType::CoinCollect, 0, other);
    ZVSoundSystem::Play(SFXType::CoinCollect, 0, other);
    EXPECT_EQ(Playing(*sounds), 1);
    ZVSoundSystem::Play(SFXType::CoinCollect);
    EXPECT_EQ(Playing(*sounds), 2);
    Run(5);
    // The same number as at the beginning, but the sounds that started with it are over and no
    // longer block it.
    ZVSoundSystem::Play(SFXType::CoinCollect, 0, other);
    EXPECT_EQ(Playing(*sounds), 1) << "those that have ended are in nobody's way";
}

TEST_F(SoundsTest, AVariationIsTheNearestThatThereIs) {
    const auto clip = Silence(1);
    // Two variations: the first has no clip and pitch 0.5, the second has the clip and pitch 2. An
    // index outside is moved to the nearer end, so -1 gives the first and 7 the second.
    sounds->soundFxList = {{SFXType::BreakBox, {{nullptr, 0.5f}, {clip, 2}}}};
    for (auto [index, pitch] : {std::pair(-1, 0.5f), {0, 0.5f}, {1, 2.0f}, {7, 2.0f}}) {
        ZVSoundSystem::Play(SFXType::BreakBox, index);
        auto source = sounds->object->AllInChildren<SoundSource>().back();
        EXPECT_EQ(source->pitch, pitch) << index;
        EXPECT_EQ(source->clip == clip, pitch == 2) << index;
        // Without a new frame the next turn would be dropped as the same effect in the same frame.
        app->Frame();
    }
}

TEST_F(SoundsTest, EffectsThatThePlayerSwitchedOffAreNotHeard) {
    ZVPlayerSettings::Instance().SetSoundFXOff(true);
    ZVSoundSystem::Play(SFXType::ChipSwap);
    EXPECT_EQ(Playing(*sounds), 0);
    ZVPlayerSettings::Instance().SetSoundFXOff(false);
    // Hidden first, so that adding the component doesn't yet enable it; the sound comes with
    // SetActive.
    auto bell = Build().Empty({}).Hidden();
    bell.Add<PlaySoundOnEnable>();
    EXPECT_EQ(Playing(*sounds), 0);
    bell.Object().SetActive(true);
    EXPECT_EQ(Playing(*sounds), 1);
}

TEST_F(SoundsTest, EachSceneHasItsMusicAndNoOtherOnceThatHasFaded) {
    // Music is looked for under the surviving root, not in the active scene. A source that has
    // faded to volume 0 counts as unheard even if it still plays.
    auto heard = [&] {
        std::vector<std::string> names;
        for (const auto& source : app->scenes.surviving.root->AllInChildren<SoundSource>())
            if (source->IsPlaying() && source->volume > 0) names.push_back(source->clip->name);
        return names;
    };
    struct Case {
        MusicScene scene;
        const char* music;
    } cases[] = {{MusicScene::Home, "decor_music"}, {MusicScene::Level, "game_music"},
                 {MusicScene::Home, "decor_music"}, {MusicScene::ClassicBoard, "BGM"},
                 {MusicScene::Level, "game_music"}, {MusicScene::ClassicBoard, "BGM"}};
    // The cases go through five of the six changes between three scenes. The sixth, from
    // ClassicBoard to Home, is the one that is broken off below.
    for (const Case& c : cases) {
        PlayMusicOf(c.scene);
        Run(0.1);
        // While the pieces cross, the old one may still be heard, hence Contains; 1.1 seconds
        // after the change it has to be gone.
        EXPECT_THAT(heard(), testing::Contains(c.music));
        Run(1);
        EXPECT_THAT(heard(), testing::ElementsAre(c.music));
    }
    // Back before the old piece has gone: it comes back.
    PlayMusicOf(MusicScene::Home);
    Run(0.5);
    PlayMusicOf(MusicScene::ClassicBoard);
    Run(1.1);
    EXPECT_THAT(heard(), testing::ElementsAre("BGM"));
}

TEST_F(SoundsTest, MusicThatPlaysGoesOnUntilItIsStopped) {
    audio->PlayMusic(AudioClipId::DecorMusic);
    const auto decor = audio->musicSource->clip;
    // A second PlayMusic doesn't replace what plays: the clip stays the first one.
    audio->PlayMusic(Silence(1));
    EXPECT_EQ(audio->musicSource->clip, decor);
    audio->CrossOut(0.5f, true);
    Run(0.6);
    EXPECT_FALSE(audio->musicSource->IsPlaying());
    ZVSoundSystem::Play(MusicType::GameMusic);
    ZVSoundSystem::Stop();
    EXPECT_EQ(Playing(*sounds), 0);
}

TEST_F(SoundsTest, ALoopEndsWhenItsTimeIsFull) {
    auto length = engine::GetSound("chip_tap")->length;
    // The last round is played to its end: 2.5 lengths become three rounds, so the source still
    // plays at 2.8 and has stopped at 3.1.
    auto source = audio->PlayLoop("chip_tap", engine::Seconds{length * 2.5});
    Run(length * 2.8);
    EXPECT_TRUE(source->IsPlaying());
    Run(length * 0.3);
    EXPECT_FALSE(source->IsPlaying());
    // No source comes back for a time of zero, nor for an unknown name.
    EXPECT_FALSE(audio->PlayLoop("chip_tap", 0));
    EXPECT_FALSE(audio->PlayLoop("there_is_none", -1));
}

TEST_F(SoundsTest, ExtraSourcesAreUsedAgainAlsoIfTheyLooped) {
    std::vector<Ref<SoundSource>> sources;
    for (int i = 0; i < 5; i++) sources.push_back(audio->PlayLoop(Silence(1), -1));
    EXPECT_EQ(Playing(*audio), 5);
    sources[2]->Stop();
    // The third source is the only free one among five, and having looped must not keep it from
    // being taken.
    EXPECT_EQ(audio->Play("chip_tap"), sources[2]);
    EXPECT_FALSE(audio->Play(""));
    // An ending in the name makes no difference to the clip that is found.
    EXPECT_EQ(audio->Play("chip_tap.ogg")->clip, engine::GetSound("chip_tap"));
}

TEST_F(SoundsTest, ManyOfTheSameClassicSoundAreCapped) {
    for (int i = 0; i <= SoundManager::Cap; i++) {
        EXPECT_EQ(bool(SoundSFX::PlayCap(SFXIndex::CrackerRemove)), i < SoundManager::Cap);
        EXPECT_FALSE(SoundSFX::PlayCap(SFXIndex::CrackerRemove)) << "two at the same moment only add up";
        // Four frames set the rounds apart enough for another start, yet the earlier sounds must
        // still be playing in the last round, or the cap would not be reached.
        for (int frame = 0; frame < 4; frame++) app->Frame();
    }
    // The cap holds for one sound, not for all together.
    EXPECT_TRUE(SoundSFX::PlayCap(SFXIndex::BlockRemove));
    EXPECT_FALSE(SoundSFX::Play(SFXIndex(11))); // a gap between them

    auto manager = SoundManager::Instance();
    manager->StopEffects();
    auto late = SoundSFX::Play(SFXIndex::ButtonClick, false, 0.5f);
    EXPECT_FALSE(late->IsPlaying());
    // A source that waits for its delay isn't playing, but it is taken: another sound must not get
    // it.
    EXPECT_NE(SoundSFX::Play(SFXIndex::BlockSwap), late);
    // 31 frames, one more than the 30 of the delay.
    Run(0.52);
    EXPECT_TRUE(late->IsPlaying());
    manager->areEffectsOff = true;
    EXPECT_FALSE(SoundSFX::Play(SFXIndex::ButtonClick));
}

} // namespace
