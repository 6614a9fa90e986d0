#pragma once

#include <random>
#include <string_view>
#include <vector>

// A small synthesiser: sounds are laid over each other on a track.

constexpr int rate = 44100;

// The pitch of a note such as "c5" or "f#4".
double Note(std::string_view name);

// How a struck thing sounds: its overtones, and how much quicker the high ones die away.
struct Voice {
    struct Overtone {
        double ratio, gain;
    };
    std::vector<Overtone> overtones;
    double attack = 0.004; // seconds
    double dulling = 1;
    double vibrato = 0; // of a held note: by which share its pitch sways
};
extern const Voice Marimba, Bell, Celesta, Glass, Flute, Bass, Pad, Wood, Metal;

// One channel. A track of fixed length is a ring: what sounds beyond its end goes on at its beginning.
class Track {
public:
    explicit Track(double seconds = 0) : samples(size_t(seconds * rate)), isRing(seconds > 0) {}

    // Struck at a time, dying away over the length.
    Track& Strike(const Voice& voice, double at, double pitch, double length, double gain = 1);
    // Swells up and dies away again.
    Track& Hold(const Voice& voice, double at, double pitch, double length, double gain = 1);
    // Glides from one pitch to another.
    Track& Glide(double at, double from, double to, double length, double gain = 1);
    // Breath and wind: noise around a pitch that changes. Narrow 1 whistles, 0.1 roars.
    Track& Blow(double at, double from, double to, double length, double gain = 1, double narrow = 0.3);
    // A dull blow. A phone plays little below 600 Hz, so there it is heard by its overtones.
    Track& Thud(double at, double pitch, double length, double gain = 1);
    // Many small breaks around a pitch, most of them early.
    Track& Crackle(double at, int count, double pitch, double length, double gain = 1);
    // A room around it; a ring's room is as endless as it.
    Track& Room(double wet, double size = 1);

    std::vector<float> samples;

private:
    void Add(double at, size_t index, double value);
    double Noise() { return std::uniform_real_distribution<double>(-1, 1)(random); }

    bool isRing;
    std::mt19937 random{7};
};
