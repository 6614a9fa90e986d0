/*
 * Plays the title effects made of letters and checks at chosen moments where the letters are, how
 * large and how visible. The fixture loads the texts with drawing off, the tests build rows or
 * templates in the active scene, and whole frames of the app carry the effects on. Places at rest
 * are read before an effect is played, since playing can move letters at once. Some effects are
 * played a second time while under way, to show that they start from their places at rest and not
 * from where the letters happen to be.
 */
#include <gtest/gtest.h>
#include <numbers>

#include "core/run_fixture.h"
#include "core/texts/custom_localization.h"
#include "effects/letters/celebration_letters.h"
#include "effects/letters/letter_row.h"
#include "effects/letters/particles_follow_target.h"
#include "effects/letters/text_effect_decor_complete.h"
#include "effects/letters/text_effect_level_complete.h"
#include "effects/letters/text_effect_victory.h"
#include "effects/letters/text_mesh_animation_controller.h"
#include "engine/draw/screen.h"

namespace game {
namespace {

using engine::Ref;
using engine::Vec3;

struct Letters : RunTest {
    Letters() {
        engine::Screen::Get().draws = false;
        CustomLocalization::Load();
    }
    // Counts 60 frames to a second and rounds to the nearest: 1.5 gives 90 frames, 0.07 gives
    // int(4.7) = 4. Without the added half, a product just below a whole number would lose a
    // frame.
    void Run(double seconds) {
        for (int i = 0; i < int(seconds * 60 + 0.5); i++) app->Frame();
    }
    engine::Builder Build() { return engine::Builder(*app->scenes.Active().root); }
};

TEST_F(Letters, ARowHasAnObjectForEachLetterInReadingOrder) {
    const auto row = LetterRow(Build(), {.text = "Já, đi!", .width = 2});
    std::string text;
    // Lies left of the whole row, so that the first letter passes the same check as those after
    // it.
    float right = -2;
    for (const auto& letter : row) {
        text += letter->name;
        EXPECT_GT(letter->LocalPosition().x, right);
        right = letter->LocalPosition().x;
        EXPECT_EQ(PictureOf(*letter)->text, letter->name);
    }
    EXPECT_EQ(text, "Já,đi!");
    // A row of width 2 reaches from -1 to 1 around its place, so the last letter has to be in the
    // rightmost quarter.
    EXPECT_LT(right, 1);
    EXPECT_GT(right, 0.5f);

    // The first space parts the rows and is dropped. A later one, as in "réussi !", stays in the
    // second row, and a text without a space fills the first row alone.
    const std::pair<std::string, std::pair<std::string, std::string>> cases[] = {
        {"Level complete!", {"Level", "complete!"}},
        {"Niveau réussi !", {"Niveau", "réussi !"}},
        {"过关！", {"过关！", ""}},
        {"", {"", ""}}};
    for (const auto& [whole, rows] : cases) EXPECT_EQ(InTwoRows(whole), rows) << whole;
}

// The middle letter rises straight up, the others lean by 5 degrees for each place.
TEST_F(Letters, TheVictoryTitleOpensLikeAFanAndCloses) {
    auto title = engine::Instantiate(
        engine::Template<TextEffectVictory>{"title", [](engine::Builder& b) {
                                                auto place = b.Child("title");
                                                place.Object().SetLocalScale(Vec3(0.5f));
                                                auto made = place.Add<TextEffectVictory>();
                                                made->characters = LetterRow(place, {.text = "abcde"});
                                                return made;
                                            }});
    // These are places in the world, where the scale of 0.5 on the title halves distances between
    // its letters and their lifts.
    std::vector<Vec3> before;
    for (const auto& letter : title->characters) before.push_back(letter->Position());
    // The second round starts while the fan is open. If Play took the open places for those at
    // rest, the lifts would add up to 1 instead of 0.5.
    for (int again = 0; again < 2; again++) {
        title->Play();
        EXPECT_EQ(title->characters[4]->LocalScale(), Vec3(0));
        Run(1.5);
        for (size_t i = 0; i < 5; i++) {
            const Vec3 lift = title->characters[i]->Position() - before[i];
            EXPECT_NEAR(std::hypot(lift.x, lift.y), 0.5, 1e-4);
            // Letter 0 goes off at 80 degrees, letter 2 at 90 and letter 4 at 100.
            EXPECT_NEAR(std::atan2(lift.y, lift.x) * 180 / std::numbers::pi, 80 + 5.0 * double(i), 0.01);
            EXPECT_NEAR(title->characters[i]->LocalScale().x, 1, 1e-4);
        }
    }
    Run(1.5);
    EXPECT_NEAR(title->characters[4]->LocalScale().x, 0, 1e-4);
}

TEST_F(Letters, TheLevelCompleteTitleDropsInAndLeaves) {
    auto title = engine::Instantiate(TextEffectLevelCompleteTemplate);
    const Ref<engine::SceneObject> letter = title->completeCharacters.front();
    const Vec3 rest = letter->LocalPosition();
    // After 0.9 seconds the letter is in its place, after 3.5 it has gone. The second Play
    // interrupts the first while the letter stands there.
    for (double wait : {0.9, 3.5}) {
        title->Play();
        // No frame has passed yet, so Play itself has to lift the letter and hide it; otherwise it
        // would flash at its place for a frame.
        EXPECT_EQ(letter->LocalPosition(), rest + Vec3(0, title->dropHeight, 0));
        for (const auto& part : letter->AllInChildren<engine::TextRenderer>()) EXPECT_EQ(part->color.a, 0);
        Run(wait);
        const bool isThere = wait < 1;
        // Comparing with isThere checks both rounds in one line: the letter is exactly at rest in
        // the first and must not be in the second.
        EXPECT_EQ(letter->LocalPosition() == rest, isThere);
        EXPECT_EQ(PictureOf(*letter)->color.a, isThere ? 1 : 0);
    }
}

TEST_F(Letters, TheRoomCompleteTitleIsBlownUpFromTheMiddle) {
    auto title = engine::Instantiate(
        engine::Template<TextEffectDecorComplete>{"title", [](engine::Builder& b) {
                                                      auto place = b.Child("title");
                                                      auto made = place.Add<TextEffectDecorComplete>();
                                                      made->picture = place.Add<engine::MeshRenderer>();
                                                      return made;
                                                  }});
    Run(0.1);
    // The reference is used again after later frames, so the effect has to refill this mesh and
    // not put another in its place.
    const engine::Mesh& mesh = *title->picture->mesh;
    // A grid of 30 by 10 cells has 31 * 11 = 341 corners, and two triangles for each cell make 300
    // * 6 = 1800 indices.
    ASSERT_EQ(mesh.vertices.size(), 341u);
    EXPECT_EQ(mesh.triangles.at(0).size(), 1800u);
    const auto heightAt = [&](size_t column) {
        // Corners are stored row by row, 31 to a row, so the one 10 * 31 further on is in the same
        // column of the last row.
        return mesh.vertices[column + 10 * 31].y - mesh.vertices[column].y;
    };
    // At first the middle column has its full height of 10 while both ends are flat. With "blow"
    // at 1 the end has grown to 10 as well.
    EXPECT_FLOAT_EQ(heightAt(15), 10);
    EXPECT_FLOAT_EQ(heightAt(0), 0);
    EXPECT_FLOAT_EQ(heightAt(30), 0);
    title->SetAnimated("blow", 1);
    Run(0.1);
    EXPECT_FLOAT_EQ(heightAt(30), 10);
}

TEST_F(Letters, ParticlesFlyToTheirTarget) {
    // The second target is where the stream itself is, so there is no way to go and no direction
    // to take from it.
    for (const Vec3& target : {Vec3(4, 0, 0), Vec3(0)}) {
        auto goal = Build().Child("goal").At(target);
        auto stream = engine::Instantiate(engine::Template<ParticlesFollowTarget>{
            "stream", [&goal](engine::Builder& b) {
                auto here = b.Child("stream");
                here.Add<engine::ParticleSystem>()->settings = {
                    .duration = 0.1f, .playsOnEnable = false, .rate = 200, .lifetime = 1.0f, .custom = 2.0f};
                auto made = here.Add<ParticlesFollowTarget>();
                made->targetTransform = &goal.Object();
                return made;
            }});
        stream->Play();
        // Particles come out for 0.1 seconds and live for 1, so by now they are on their way and
        // none has reached its end.
        Run(0.5);
        const auto& particles = stream->object->Get<engine::ParticleSystem>()->particles;
        ASSERT_FALSE(particles.empty());
        for (const engine::Particle& each : particles) {
            const float share = each.Share();
            EXPECT_NEAR(each.position.x, target.x * share, 0.2);
            // The way along x is even and the height is an arc: at half the way it is 8 * 0.5 *
            // 0.5 = 2, the number given as custom. Without a distance there is no arc.
            EXPECT_NEAR(each.position.y, target.x > 0 ? 8 * share * (1 - share) : 0, 0.2);
        }
    }
}

// Also when they are played again before all have come.
TEST_F(Letters, ComeOneByOneToTheirPlaces) {
    auto welcome = Build().Child("welcome").Add<LevelCompleteEffectController>();
    engine::Builder here(*welcome->object);
    welcome->levelCharacters = LetterRow(here, {.text = "ab"});
    welcome->completeCharacters = LetterRow(here, {.text = "c", .at = {0, -2, 0}});
    auto praise = Build().Child("praise").Add<WellDoneEffectController>();
    praise->characters = LetterRow(engine::Builder(*praise->object), {.text = "abc"});
    const auto size = [](Ref<engine::SceneObject> letter) { return letter->LocalScale().x; };

    welcome->Play();
    praise->Play();
    // Four frames are enough for the first letter of the welcome to appear but not the second. In
    // the praise the middle letter is ahead of the first.
    Run(0.07);
    EXPECT_GT(size(welcome->levelCharacters[0]), 0);
    EXPECT_EQ(size(welcome->levelCharacters[1]), 0);
    EXPECT_GT(size(praise->characters[1]), size(praise->characters[0]));
    Run(0.2);
    // The second word still waits after 16 frames, so playing again here meets letters that are
    // done, under way and not begun.
    EXPECT_EQ(size(welcome->completeCharacters[0]), 0);
    welcome->Play();
    praise->Play();
    Run(1.3);
    // Whatever the interrupted run left behind, size and brightness have to end at exactly 1.
    for (const auto& letter : {welcome->levelCharacters[1], praise->characters[0], praise->characters[2]}) {
        EXPECT_NEAR(letter->LocalPosition().y, 0, 1e-4f);
        EXPECT_EQ(size(letter), 1);
        EXPECT_EQ(PictureOf(*letter)->material->GetFloat("_Brightness"), 1);
    }
    // The second word returns to the height of its own row, not to 0.
    EXPECT_NEAR(welcome->completeCharacters[0]->LocalPosition().y, -2, 1e-4f);
}

TEST_F(Letters, UnfoldBehindAWave) {
    auto text = Build().Child("text").Add<TextMeshAnimationController>();
    text->picture = text->object->Add<engine::MeshRenderer>();
    // The peak of 2 gives the height of -5 * 2 = -10 expected at the wave, and the start of 1 the
    // height of -5 expected once it has passed.
    text->scaleCurve = {{{0, 1}, {0.5f, 2}, {1, 0}}};
    Run(0.1);
    const engine::Mesh& sheet = *text->picture->mesh;
    ASSERT_EQ(sheet.vertices.size(), 31u * 11);
    EXPECT_EQ(sheet.triangles[0].size(), 1800u);
    EXPECT_EQ(sheet.vertices[0], Vec3(15, -10, 0)); // the wave is here, and nothing has unfolded
    text->t = 1;
    Run(0.1);
    EXPECT_EQ(sheet.vertices[0], Vec3(0, -5, 0)); // at its place, and as high as ever
}

} // namespace
} // namespace game
