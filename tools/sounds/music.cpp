#include "music.h"

#include <cmath>
#include <map>
#include <sstream>

namespace {

const std::map<std::string, std::vector<const char*>> Chords{
    {"C", {"c3", "e4", "g4", "c5"}},   {"G", {"g2", "d4", "g4", "b4"}},  {"Am", {"a2", "e4", "a4", "c5"}},
    {"F", {"f2", "f4", "a4", "c5"}},   {"Em", {"e3", "e4", "g4", "b4"}}, {"Dm", {"d3", "f4", "a4", "d5"}},
    {"C/E", {"e3", "g4", "c5", "e5"}},
};

// What a piece is written as: a chord for each bar of eight eighths, and a melody of notes with their length
// in eighths, "-" being a rest.
struct Score {
    std::string name;
    double beatsPerMinute;
    const char* chords;
    const char* melody;
    const Voice& lead;
    std::vector<int> pattern; // which note of the chord each eighth plays; 0 none
    double padGain;
};

class Player {
public:
    explicit Player(const Score& score) : score(score), eighth(30 / score.beatsPerMinute) {
        std::istringstream bars(score.chords);
        for (std::string chord; bars >> chord;) chords.push_back(chord);
        length = chords.size() * 8 * eighth;
        left = Track(length);
        right = Track(length);
    }

    Piece Play() {
        for (size_t bar = 0; bar < chords.size(); bar++) Accompany(bar * 8, Chords.at(chords[bar]));
        Sing();
        left.Room(0.5, 1.5);
        right.Room(0.5, 1.63); // not quite the same room: that makes it wide
        return {score.name, left, right};
    }

private:
    // From the left (0) to the right (1). A little early or late, as people play.
    template <class Play>
    void At(int when, double side, const Play& play) {
        double late = 0.004 * (1 + std::sin(when * 12.9898 + side * 78.233));
        play(left, when * eighth + late, std::sqrt(1 - side));
        play(right, when * eighth + late, std::sqrt(side));
    }

    void Accompany(int start, const std::vector<const char*>& chord) {
        double bar = 8 * eighth;
        for (int i : {1, 2, 3})
            At(start, 0.2 * i + 0.1, [&](Track& t, double at, double gain) {
                t.Hold(Pad, at, Note(chord[i]) / 2, bar * 1.12, score.padGain * gain);
            });
        for (int beat : {0, 4, 7})
            At(start + beat, 0.5, [&](Track& t, double at, double gain) {
                t.Strike(Bass, at, Note(chord[0]), eighth * 5, (beat == 7 ? 0.12 : 0.26) * gain);
            });
        for (int i = 0; i < 8; i++)
            if (int note = score.pattern[i])
                At(start + i, note % 2 ? 0.25 : 0.72, [&](Track& t, double at, double gain) {
                    t.Strike(Marimba, at, Note(chord[note]), 0.6, (i % 4 ? 0.09 : 0.12) * gain);
                });
    }

    void Sing() {
        std::istringstream notes(score.melody);
        int when = 0;
        for (std::string note; notes >> note;) {
            size_t slash = note.find('/');
            int eighths = std::stoi(note.substr(slash + 1));
            if (note[0] != '-') {
                double pitch = Note(note.substr(0, slash));
                At(when, 0.55, [&](Track& t, double at, double gain) {
                    t.Strike(score.lead, at, pitch, eighths * eighth * 1.2 + 0.8, 0.24 * gain);
                });
            }
            when += eighths;
        }
    }

    const Score& score;
    double eighth, length;
    std::vector<std::string> chords;
    Track left, right;
};

const Score Home{"decor_music",
                 92,
                 "C G Am F   C G F G   Am Em F C   Dm F G C",
                 "e5/2 g5/2 c6/3 b5/1   b5/2 d5/2 g5/4        a5/2 c6/2 e6/3 d6/1   c6/2 a5/2 f5/4 "
                 "e5/2 g5/2 c6/3 d6/1   b5/2 g5/2 d5/4        f5/2 a5/2 c6/2 a5/2   b5/3 a5/1 g5/4 "
                 "c6/3 b5/1 a5/2 e5/2   g5/3 e5/1 b4/4        a5/3 g5/1 f5/2 c5/2   e5/6 -/2 "
                 "d5/2 f5/2 a5/3 d6/1   c6/2 a5/2 f5/2 a5/2   g5/2 b5/2 d6/2 b5/2   c6/6 -/2",
                 Bell,
                 {1, 0, 2, 3, 0, 2, 3, 2},
                 0.035};

const Score Level{"game_music",
                  104,
                  "Am F C G   Am F C G   F G Em Am   F C/E Dm G   Am F C G",
                  "a4/1 c5/1 e5/2 -/2 d5/2   c5/3 a4/1 -/4          g4/1 c5/1 e5/2 -/2 g5/2   d5/4 -/4 "
                  "a4/1 c5/1 e5/2 -/2 a5/2   g5/2 f5/2 c5/4         e5/1 d5/1 c5/2 -/2 e5/2   d5/4 -/4 "
                  "c5/2 f5/2 a5/2 g5/2       g5/2 d5/2 b4/4         e5/2 g5/2 b5/2 g5/2       a5/4 e5/4 "
                  "f5/2 a5/2 c6/2 a5/2       g5/2 e5/2 c5/4         d5/2 f5/2 a5/2 f5/2       g5/4 d5/4 "
                  "e5/3 c5/1 a4/4            -/2 c5/2 f5/4          e5/3 d5/1 c5/4            b4/2 d5/2 g4/4",
                  Marimba,
                  {1, 3, 2, 3, 1, 3, 2, 0},
                  0.045};

// The classic board's: brisk and sweet.
const Score Sweets{
    "BGM",
    120,
    "C Am F G   C Em F G   Am F Dm G   C Am Dm C",
    "g5/1 e5/1 g5/2 c6/2 b5/1 a5/1   a5/1 e5/1 a5/2 c5/2 -/2   a5/1 f5/1 a5/2 c6/2 d6/1 c6/1   b5/4 g5/2 -/2 "
    "g5/1 e5/1 g5/2 c6/2 e6/2        d6/1 b5/1 g5/2 e5/2 -/2   c6/2 a5/1 f5/1 a5/2 c6/2          d6/4 -/4 "
    "c6/2 a5/1 c6/1 e6/2 c6/2        a5/2 f5/1 a5/1 c6/4       d5/1 f5/1 a5/2 d6/2 c6/2          b5/2 g5/2 "
    "d5/2 -/2 "
    "g5/1 e5/1 g5/2 c6/2 b5/1 a5/1   a5/2 e5/2 c5/4            f5/2 a5/2 g5/2 d5/2               c5/4 -/4",
    Glass,
    {1, 2, 0, 3, 2, 0, 3, 2},
    0.04};

} // namespace

std::vector<Piece> ComposeMusic() {
    return {Player(Home).Play(), Player(Level).Play(), Player(Sweets).Play()};
}
