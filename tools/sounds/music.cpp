/*
 * Turns chords and tunes written as text into three stereo pieces. A Score lists its parts in
 * order, and each part joins a Band, which says who plays and how loud, with chords and a melody.
 * Player sizes both tracks from the number of bars, then lays melody and accompaniment on one grid
 * of eighths and adds the room last. Every note goes through At, which sets its moment and its
 * place between left and right.
 */
#include "music.h"

#include <array>
#include <cmath>
#include <iterator>
#include <map>
#include <sstream>

namespace {

// Bass and three notes above it, which move as little as they can from chord to chord.
const std::map<std::string, std::vector<const char*>> Chords{
    {"C", {"c3", "e4", "g4", "c5"}},   {"G", {"g2", "d4", "g4", "b4"}},  {"Am", {"a2", "e4", "a4", "c5"}},
    {"F", {"f2", "f4", "a4", "c5"}},   {"Em", {"e3", "e4", "g4", "b4"}}, {"Dm", {"d3", "f4", "a4", "d5"}},
    {"C/E", {"e3", "e4", "g4", "c5"}}, {"D", {"d3", "d4", "f#4", "a4"}}, {"Bm", {"b2", "d4", "f#4", "b4"}},
    {"G/B", {"b2", "d4", "g4", "b4"}},
};

// Who plays a part of a piece, and how.
struct Band {
    // The voice is bound here but not read. The voices are defined in synth.cpp and may not be
    // constructed yet when the bands below are; a copy would depend on that order.
    struct Singer {
        const Voice& voice;
        double octave, gain; // 2: an octave above what is written
        bool isHeld = false; // a breath, not a blow
    };
    std::vector<Singer> lead;
    // Steers the marimba alone; the pad holds all three notes in every bar whatever stands here.
    std::array<int, 8> figure;  // which note of the chord each eighth plays: 0 none, 4 all three
    std::array<double, 8> bass; // how loud
    double pad;
    double beat = 0;               // a shaker on each eighth, and wood on the third and the seventh
    std::array<double, 8> fifth{}; // how loud the bass plays the fifth above
};

// A chord for each bar of eight eighths, and a melody of notes with their length in eighths, "-" being a
// rest.
struct Part {
    const Band& band;
    const char* chords;
    // Lengths must add up to eight for each chord, as in "g5/3 a5/1 g5/2 e5/2". The next part
    // starts where the chords end, so a longer melody would run into it.
    const char* melody;
};

struct Score {
    std::string name;
    double beatsPerMinute;
    std::vector<Part> parts;
};

// Splits at any run of blanks, so the wide gaps between bars in the texts only help the reader.
std::vector<std::string> Words(const char* text) {
    std::istringstream in(text);
    return {std::istream_iterator<std::string>(in), {}};
}

// Good for one Play: a second would add the notes again to tracks that already hold them. It keeps
// a reference, so the score must outlive it.
class Player {
public:
    // A beat is two eighths, so an eighth lasts 30 / beatsPerMinute seconds: 0.25 at 120.
    explicit Player(const Score& score) : score(score), eighth(30 / score.beatsPerMinute) {
        size_t bars = 0;
        for (const Part& part : score.parts) bars += Words(part.chords).size();
        // Exactly as long as the bars, without room for a tail, since the piece is repeated.
        // Sweets has 46 bars of 8 eighths at 0.25 s: 92 s.
        left = right = Track(double(bars) * 8 * eighth);
    }

    Piece Play() {
        int start = 0;
        for (const Part& part : score.parts) {
            Sing(part, start);
            for (const std::string& chord : Words(part.chords)) {
                // A name that Chords lacks makes at() throw, so a new chord has to be entered
                // there first.
                Accompany(part.band, start, Chords.at(chord));
                start += 8;
            }
        }
        // Has to come after all notes, as it only echoes what the track already holds.
        left.Room(0.5, 1.5);
        right.Room(0.5, 1.63); // not quite the same room: that makes it wide
        return {score.name, left, right};
    }

private:
    // From the left (0) to the right (1). A little early or late, as people play.
    template <class Play>
    void At(int when, double side, const Play& play) {
        // Between 0 and 8 ms, and never early, so no note starts before 0. It depends on place and
        // side alone: each run gives the same music, and both channels get the same delay.
        double late = 0.004 * (1 + std::sin(when * 12.9898 + side * 78.233));
        // The squares of both gains add up to 1, so a sound is equally strong wherever it stands:
        // in the middle each side gets 0.71.
        play(left, when * eighth + late, std::sqrt(1 - side));
        play(right, when * eighth + late, std::sqrt(side));
    }

    void Accompany(const Band& band, int start, const std::vector<const char*>& chord) {
        for (int i : {1, 2, 3})
            At(start, 0.2 * i + 0.1, [&](Track& t, double at, double gain) {
                // Lasts 8.96 eighths, so that it fades out while the next chord swells up.
                t.Hold(Pad, at, Note(chord[i]), 8 * eighth * 1.12, band.pad * gain);
            });
        for (int i = 0; i < 8; i++) {
            At(start + i, 0.5, [&](Track& t, double at, double gain) {
                // The bass note and its fifth, 1.5 times the pitch, are independent: both, one or
                // neither may sound on an eighth.
                for (auto [interval, loud] : {std::pair{1.0, band.bass[i]}, {1.5, band.fifth[i]}})
                    if (loud > 0)
                        t.Strike(Bass, at, Note(chord[0]) * interval, eighth * 4, 0.25 * loud * gain);
            });
            // Notes 1 and 3 stand on the left, 2 on the right, so a broken chord swings between
            // the sides.
            for (int note : {1, 2, 3})
                if (band.figure[i] == note || band.figure[i] == 4)
                    At(start + i, note % 2 ? 0.25 : 0.72, [&](Track& t, double at, double gain) {
                        t.Strike(Marimba, at, Note(chord[note]), 0.6, (i % 4 ? 0.2 : 0.25) * gain);
                    });
            if (band.beat > 0) Beat(band.beat, start + i, i);
        }
    }

    void Beat(double loud, int when, int eighthOfBar) {
        At(when, 0.62, [&](Track& t, double at, double gain) {
            t.Blow(at, 6200, 5200, 0.05, (eighthOfBar % 2 ? 0.5 : 0.8) * loud * gain, 0.3);
        });
        // Counted from 0, the third and the seventh eighth are 2 and 6.
        if (eighthOfBar % 4 == 2)
            At(when, 0.4, [&](Track& t, double at, double gain) {
                t.Strike(Wood, at, Note("e5"), 0.07, 0.8 * loud * gain);
            });
    }

    // Since each part starts on a full bar, the remainder of the running position tells where in
    // the bar a note falls.
    void Sing(const Part& part, int when) {
        for (const std::string& note : Words(part.melody)) {
            size_t slash = note.find('/');
            int eighths = std::stoi(note.substr(slash + 1));
            // Long notes and beats are firm, what leads to them is light.
            double touch = when % 4 == 0 || eighths > 2 ? 1 : when % 2 == 0 ? 0.85 : 0.7;
            if (note[0] != '-')
                for (const Band::Singer& singer : part.band.lead)
                    At(when, 0.55, [&](Track& t, double at, double gain) {
                        double pitch = Note(note.substr(0, slash)) * singer.octave, length = eighths * eighth;
                        // Held notes overlap the next only a little, so they flow together. Struck
                        // ones fade by themselves and get longer to ring: an eighth of 0.25 s
                        // sounds for 1.1 s.
                        if (singer.isHeld)
                            t.Hold(singer.voice, at, pitch, length * 1.05 + 0.1, touch * singer.gain * gain);
                        else
                            t.Strike(singer.voice, at, pitch, length * 1.2 + 0.8, touch * singer.gain * gain);
                    });
            // Rests move the position too, which is how "-/16" leaves two bars to the
            // accompaniment.
            when += eighths;
        }
    }

    const Score& score;
    double eighth;
    Track left, right;
};

// ---- at home: in C, calm, without a beat

const Band MusicBox{
    {{Bell, 1, 0.26}, {Celesta, 2, 0.06}}, {1, 0, 2, 3, 0, 2, 3, 2}, {1, 0, 0, 0, 0.5, 0, 0, 0}, 0.03};
const Band Window{{{Flute, 1, 0.12, true}}, {0, 0, 2, 0, 3, 0, 2, 0}, {1, 0, 0, 0, 0, 0, 0, 0}, 0.03};
const Band Everybody{{{Bell, 1, 0.24}, {Celesta, 2, 0.06}, {Flute, 0.5, 0.06, true}},
                     {1, 2, 3, 2, 1, 2, 3, 2},
                     {1, 0, 0, 0, 0.6, 0, 0, 0.4},
                     0.025};

constexpr const char *HomeChords = "C Am F C/E   F G C C",
                     *HomeTune =
                         "g5/3 a5/1 g5/2 e5/2   c6/3 b5/1 a5/4        a5/3 g5/1 f5/2 a5/2   a5/2 g5/4 -/2 "
                         "c6/3 a5/1 f5/2 a5/2   b5/3 c6/1 d6/2 b5/2   d6/2 c6/4 -/2         -/8";
const Score Home{
    "decor_music",
    88,
    {{MusicBox, "F G", "-/16"}, // while it is faded in
     {MusicBox, "C Am F G   C Am Dm G",
      "g5/3 a5/1 g5/2 e5/2   c6/3 b5/1 a5/4   a5/3 g5/1 f5/2 c5/2   e5/2 d5/4 -/2 "
      "g5/3 a5/1 g5/2 e5/2   c6/3 d6/1 e6/4   d6/3 e6/1 d6/2 a5/2   b5/3 a5/1 g5/2 -/2"},
     {MusicBox, HomeChords, HomeTune},
     {Window, "Am Em F C   Dm C/E F G",
      "c6/4 a5/4   b5/6 g5/2   a5/4 c6/4   g5/8   f5/4 a5/4   g5/4 c6/4   c6/4 a5/4   b5/4 d6/4"},
     {Everybody, HomeChords, HomeTune}}};

// ---- in a level: in A minor, curious, on a soft beat

const Band Curious{{{Marimba, 1, 0.27}, {Bell, 2, 0.06}},
                   {0, 3, 0, 2, 0, 3, 2, 0},
                   {1, 0, 0, 0.7, 0, 0, 0, 0},
                   0.03,
                   0.08,
                   {0, 0, 0, 0, 0, 0, 0.7, 0}};
const Band Wondering{{{Flute, 1, 0.13, true}}, {1, 0, 2, 0, 3, 0, 2, 0}, {1, 0, 0, 0, 0, 0, 0, 0}, 0.03};
// Bass on eighths 0 and 3 and its fifth on 6 divide the bar into 3 + 3 + 2. The marimba's chord
// note falls together with the wood on 2 and 6.
const Band Tiptoe{{{Marimba, 1, 0.27}, {Celesta, 1, 0.05}},
                  {0, 0, 1, 0, 0, 0, 1, 0},
                  {1, 0, 0, 0.7, 0, 0, 0, 0},
                  0.02,
                  0.08,
                  {0, 0, 0, 0, 0, 0, 0.7, 0}};
const Band Sure{{{Marimba, 1, 0.27}, {Flute, 1, 0.05, true}},
                {1, 3, 2, 3, 1, 3, 2, 3},
                {1, 0, 0, 0.7, 0, 0, 0, 0},
                0.03,
                0.1,
                {0, 0, 0, 0, 0, 0, 0.7, 0}};

constexpr const char *LevelChords = "Am F C G   F G Am Am",
                     *LevelTune = "a5/1 c6/1 e6/3 d6/1 c6/2   a5/3 g5/1 f5/2 c5/2   g5/1 c6/1 e6/3 d6/1 c6/2 "
                                  "d6/3 c6/1 b5/4             c6/3 a5/1 f5/2 a5/2   b5/3 g5/1 d6/2 b5/2 "
                                  "c6/3 b5/1 a5/4             -/4 e5/2 a5/2";
const Score Level{
    "game_music",
    104,
    {{Curious, "F G", "-/16"},
     {Curious, "Am F C G   Am F C G",
      "a5/1 c6/1 e6/3 d6/1 c6/2   a5/3 g5/1 f5/2 c5/2   g5/1 c6/1 e6/3 d6/1 c6/2   d6/3 c6/1 b5/4 "
      "a5/1 c6/1 e6/3 d6/1 c6/2   c6/3 d6/1 c6/2 a5/2   g5/2 e5/2 g5/2 c6/2        b5/3 a5/1 g5/4"},
     {Curious, LevelChords, LevelTune},
     {Wondering, "F C/E Dm Am   F G C G",
      "a5/6 c6/2   a5/2 g5/6   f5/4 a5/4   d6/2 c6/6   c6/4 a5/4   b5/4 d6/4   e6/8   d6/4 b5/4"},
     {Tiptoe, "Am F C G   Am F G G",
      "e5/1 a5/1 -/2 c6/1 a5/1 -/2   f5/1 a5/1 -/2 c6/4   e5/1 g5/1 -/2 c6/1 g5/1 -/2 "
      "d5/1 g5/1 -/2 b5/4            e5/1 a5/1 -/2 c6/1 a5/1 -/2   f5/1 a5/1 -/2 c6/4 "
      "b5/2 d6/2 b5/2 g5/2           d6/6 -/2"},
     {Sure, LevelChords, LevelTune}}};

// ---- on the classic board: in G, brisk and sweet, the bass and the others by turns

const Band Carousel{{{Celesta, 1, 0.19}, {Marimba, 1, 0.1}},
                    {0, 0, 4, 0, 0, 0, 4, 0},
                    {1, 0, 0, 0, 0, 0, 0, 0},
                    0.02,
                    0.08,
                    {0, 0, 0, 0, 0.8, 0, 0, 0}};
// The marimba's figure rests on 0 and 4, just where the bass and its fifth play; the bass on 7
// leads into the next bar.
const Band Parade{{{Celesta, 1, 0.19}, {Marimba, 1, 0.1}, {Flute, 0.5, 0.08, true}},
                  {0, 1, 4, 2, 0, 1, 4, 2},
                  {1, 0, 0, 0, 0, 0, 0, 0.5},
                  0.02,
                  0.1,
                  {0, 0, 0, 0, 0.8, 0, 0, 0}};
const Band Slide{{{Flute, 1, 0.13, true}}, {1, 2, 3, 2, 1, 2, 3, 2}, {1, 0, 0, 0, 0, 0, 0, 0}, 0.025, 0.04};

constexpr const char *SweetChords = "G Em C D   C D G G",
                     *SweetTune =
                         "g5/1 b5/1 d6/2 b5/2 g5/2   e5/1 g5/1 b5/2 g5/2 e5/2   e5/1 g5/1 c6/2 e6/3 d6/1 "
                         "d6/2 a5/2 f#5/2 a5/2        e6/2 c6/2 g5/2 c6/2        d6/2 a5/2 f#5/2 a5/2 "
                         "b5/3 a5/1 g5/4             -/4 d6/1 b5/1 g5/2",
                     *SweetQuestion =
                         "g5/1 b5/1 d6/2 b5/2 g5/2   e5/1 g5/1 b5/2 g5/2 e5/2   e5/1 g5/1 c6/2 e6/3 d6/1 "
                         "d6/2 a5/2 f#5/2 -/2        g5/1 b5/1 d6/2 b5/2 g5/2   g5/1 b5/1 e6/4 b5/2 "
                         "c6/3 b5/1 a5/2 e5/2        a5/3 g5/1 f#5/2 d5/2";
// SweetQuestion ends on D, which pulls on to the next part, and SweetTune closes on G. The opening
// C D also leads from the end back into G when the piece is repeated.
const Score Sweets{"BGM",
                   120,
                   {{Carousel, "C D", "-/16"},
                    {Carousel, "G Em C D   G Em Am D", SweetQuestion},
                    {Carousel, SweetChords, SweetTune},
                    {Slide, "Em Bm C G   Am Em C D   C G/B Am D",
                     "g5/4 b5/4   d6/8   c6/4 e6/4   e6/2 d6/6   c6/4 a5/4   b5/8   g5/4 c6/4   b5/2 a5/6 "
                     "e6/4 c6/4   d6/4 b5/4   c6/4 a5/4   f#5/4 a5/4"},
                    {Parade, "G Em C D   G Em Am D", SweetQuestion},
                    {Parade, SweetChords, SweetTune}}};

} // namespace

std::vector<Piece> ComposeMusic() {
    return {Player(Home).Play(), Player(Level).Play(), Player(Sweets).Play()};
}
