/*
 * Plays made-up tones through a SoundSource and judges by what comes out: Heard gives the loudest
 * sample of what Speakers mixed. Frames moves the app on in steps of 0.1 s, so the number of
 * frames tells how much sound has gone by. Some tests count instead how often a clip is read or
 * how many errors are logged.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/files.h"
#include "engine/sound/mixer.h"
#include "engine/sound/sound_source.h"
#include "engine/sound/speakers.h"

using namespace engine;

namespace {

// A plain tone.
SoundClipPtr Tone(float seconds) {
    constexpr int rate = 22050;
    std::vector<int16_t> samples(size_t(seconds * rate));
    for (size_t i = 0; i < samples.size(); i++)
        samples[i] = int16_t(20000 * std::sin(i * 440 * 2 * Pi / rate));
    // Taken before the lambda moves the samples away. The lambda hands out a copy at each call, so
    // a clip can be read more than once.
    const auto frames = int64_t(samples.size());
    return std::make_shared<SoundClip>("tone", rate, 1, frames,
                                       [samples = std::move(samples)] { return samples; });
}

struct SoundTest : testing::Test {
    App app{{.dataFolder = testing::TempDir() + "sound", .assetsFolder = ASSETS_FOLDER}};
    SceneObject& object = app.scenes.Active().root->NewChild("source");
    Ref<SoundSource> source = object.Add<SoundSource>();

    void Frames(int n) {
        while (n--) app.Frame(0.1);
    }
    float Heard() {
        float peak = 0;
        for (float sample : Speakers::Get().Mixed()) peak = std::max(peak, std::abs(sample));
        return peak;
    }
};

} // namespace

TEST_F(SoundTest, ASourcePlaysFromItsFirstFrameUntilItsClipHasEnded) {
    // 0.35 s would be 7717.5 samples and is cut to 7717, hence the tolerance below. Play isn't
    // called: the source begins by itself, still plays after 3 frames, at 0.3 s, and has ended
    // after 5.
    source->clip = Tone(0.35f);
    EXPECT_NEAR(source->clip->length, 0.35f, 1e-4f);
    Frames(1);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_GT(Heard(), 0.3f);
    Frames(2);
    EXPECT_TRUE(source->IsPlaying());
    Frames(2);
    EXPECT_FALSE(source->IsPlaying());

    // Twice the speed makes the clip last 0.175 s, which is over within 3 frames.
    source->pitch = 2;
    source->Play();
    Frames(3);
    EXPECT_FALSE(source->IsPlaying());

    source->loops = true;
    source->Play();
    Frames(20);
    EXPECT_TRUE(source->IsPlaying());
    object.SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    object.SetActive(true);
    EXPECT_TRUE(source->IsPlaying());
    source->Stop();
    Frames(1);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, OthersPlayOverTheClipWithoutEndingIt) {
    source->clip = Tone(0.5f);
    source->Play();
    Frames(1);
    float alone = Heard();
    // After 0.1 s the tone has made 44 whole waves, so the same tone begun here adds to it instead
    // of cancelling it. It is over at 0.25 s, and the frame from 0.3 to 0.4 s has the clip alone
    // again.
    source->PlayOver(Tone(0.15f));
    source->PlayOver(nullptr);
    Frames(1);
    EXPECT_GT(Heard(), alone * 1.2f);
    Frames(2);
    EXPECT_NEAR(Heard(), alone, 0.02f);
    EXPECT_TRUE(source->IsPlaying());
}

TEST_F(SoundTest, VolumeMuteGroupAndPauseDecideWhatIsHeard) {
    source->clip = Tone(5);
    source->loops = true;
    Frames(2);
    float loud = Heard();
    struct Case {
        const char* what;
        std::function<void()> change;
        float expected;
    };
    // Each case builds on those before it, so their order matters. The volume of 0.5 stays, and
    // -20 dB in the group is a tenth, which together make 0.05.
    for (const Case& c : std::vector<Case>{
             {"half", [&] { source->volume = 0.5f; }, 0.5f},
             {"group", [&] { Mixer::Get().Set("SfxVolume", -20); }, 0.05f},
             {"group off", [&] { Mixer::Get().Set("SfxVolume", -80); }, 0},
             {"group on", [&] { Mixer::Get().Set("SfxVolume", 0); }, 0.5f},
             {"muted", [&] { source->mute = true; }, 0},
             {"heard again", [&] { source->mute = false; }, 0.5f},
             {"app paused", [&] { app.Pause(true); }, 0},
             {"app resumed", [&] { app.Pause(false); }, 0.5f},
         }) {
        c.change();
        Frames(2); // changes are smoothed over the first
        EXPECT_NEAR(Heard() / loud, c.expected, 0.01f) << c.what;
    }
    // 0.2 s of delay and 0.5 s of fading are over within 8 frames, and then Stop is called.
    FadeVolume(source, 0, 0.5f).SetDelay(0.2f).OnComplete(source, &SoundSource::Stop);
    Frames(8);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, WhatIsAskedForDuringAPauseIsHeardAfterIt) {
    Frames(1);
    app.Pause(true);
    source->PlayOver(Tone(5));
    Frames(2);
    EXPECT_EQ(Heard(), 0);
    // One that is hidden when the pause ends doesn't hear of that.
    object.SetActive(false);
    app.Pause(false);
    object.SetActive(true);
    source->PlayOver(Tone(5));
    Frames(2);
    EXPECT_GT(Heard(), 0.3f);
    app.Pause(true);
    // Stopping during a pause must not silence what is asked for after it.
    source->Stop();
    source->PlayOver(Tone(5));
    app.Pause(false);
    Frames(2);
    EXPECT_GT(Heard(), 0.3f);
}

TEST_F(SoundTest, LongOnesTakeMemoryOnlyWhileTheyPlay) {
    int readings = 0;
    // 90 s at 22050 samples of 2 bytes each take about 4 MB.
    source->clip = std::make_shared<SoundClip>("music", 22050, 1, 22050 * 90, [&] {
        readings++;
        return SoundClip::Samples(22050 * 90, 10000);
    });
    Frames(2);
    EXPECT_GT(Heard(), 0.1f);
    source->PlayOver(source->clip);
    EXPECT_EQ(readings, 1) << "two share it";
    // This has to end the sound played over the clip as well. Were that one still running, the
    // samples would still be shared and readings would stay at 1.
    source->Stop();
    source->Play();
    Frames(2);
    EXPECT_GT(Heard(), 0.1f) << "it is read anew";
    EXPECT_EQ(readings, 2);
}

// Newer versions of the library play what is left of it, older ones nothing.
TEST_F(SoundTest, AFileThatWasCutOffKeepsNobodyFromPlaying) {
    const std::string whole = ReadText(ASSETS_FOLDER "/sounds/decor_music.ogg").value();
    const std::string cut = app.settings.dataFolder + "/cut.ogg";
    ASSERT_TRUE(ReplaceFile(cut, whole.substr(0, whole.size() / 2)));
    source->clip = SoundClip::Read("cut", cut);
    Frames(1);
    source->PlayOver(Tone(1));
    Frames(1);
    EXPECT_GT(Heard(), 0.3f);
}

TEST_F(SoundTest, AMissingClipIsLoggedOnceAndSilent) {
    // Has to be there before the first request, since the second one for the same name logs
    // nothing.
    LogCapture log;
    source->clip = GetSound("no_such_sound");
    source->PlayOver(GetSound("no_such_sound"));
    EXPECT_FALSE(GetSound(""));
    Frames(2);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(log.errors, 1);
    EXPECT_TRUE(log.Has("no_such_sound"));
}
