/*
 * Computes sounds sample by sample and mixes them into a Track. Each method shapes a wave or noise
 * over its length and hands the samples to Add, which sums them, so sounds may overlap freely.
 * Room is different: it reworks the whole track and therefore belongs after the sounds it should
 * echo. Times and lengths are in seconds, pitches in hertz.
 */
#include "synth.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double tau = 6.283185307179586;
}

const Voice Marimba{{{1, 1}, {3.97, 0.25}, {9.2, 0.06}}, 0.003, 0.8};
const Voice Bell{{{1, 1}, {2, 0.5}, {3.01, 0.22}, {4.2, 0.12}, {5.4, 0.08}}, 0.003, 0.7};
const Voice Celesta{{{1, 1}, {2, 0.2}, {4, 0.3}, {8, 0.05}}, 0.002, 0.5}; // all octaves: in any chord
const Voice Glass{{{1, 1}, {2.32, 0.45}, {4.25, 0.25}, {6.63, 0.12}}, 0.002, 0.8};
const Voice Flute{{{1, 1}, {2, 0.18}, {3, 0.08}, {4, 0.02}}, 0.03, 0.5, 0.004};
const Voice Bass{{{1, 1}, {2, 0.35}, {3, 0.1}}, 0.012, 1.5};
// The pair 1 and 1.004 drifts in and out of step, which makes the sound shimmer: at 440 Hz about
// 1.8 times a second.
const Voice Pad{{{1, 1}, {1.004, 0.8}, {2, 0.25}, {2.993, 0.12}, {4.01, 0.05}}, 0.3, 0.3};
const Voice Wood{{{1, 1}, {2.57, 0.6}, {4.11, 0.3}, {6.2, 0.15}}, 0.0015, 1.5};
const Voice Metal{{{1, 1}, {1.51, 0.7}, {2.77, 0.6}, {4.13, 0.4}, {5.91, 0.3}}, 0.0015, 0.6};

// Takes a small letter a to g, perhaps a #, and one digit for the octave, and checks none of it.
// Octaves change at c: "c5" gives -9 / 12 + 1 = 0.25 octaves above a4, about 523 Hz.
double Note(std::string_view name) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7}; // a to g above c
    int semitone = steps[name[0] - 'a'] + (name.size() > 2 && name[1] == '#');
    return 440 * std::pow(2, (semitone - 9) / 12.0 + (name.back() - '4'));
}

// On a ring, what runs past the end lands at the beginning. Otherwise the track grows, with a
// tenth of a second to spare so that it isn't resized for every sample. The time must not be
// negative.
void Track::Add(double at, size_t index, double value) {
    size_t place = size_t(at * rate) + index;
    if (isRing)
        place %= samples.size();
    else if (place >= samples.size())
        samples.resize(place + rate / 10);
    samples[place] += float(value);
}

Track& Track::Strike(const Voice& voice, double at, double pitch, double length, double gain) {
    for (size_t i = 0; i < size_t(length * rate); i++) {
        double t = double(i) / rate, share = t / length, sum = 0;
        // Higher overtones die sooner: with a dulling of 0.5, the one at ratio 2 fades 1.5 times
        // as fast as the ground note. Very high ones are left out.
        for (const auto& [ratio, strength] : voice.overtones)
            if (pitch * ratio < 12000)
                sum += strength * std::sin(tau * pitch * ratio * t) *
                       std::exp(-5 * share * (1 + voice.dulling * (ratio - 1)));
        // Rises from 0 over the attack and falls to 0 over the last tenth, as the decay alone
        // would stop short of silence and click.
        Add(at, i, sum * gain * std::min(1.0, t / voice.attack) * std::min(1.0, (1 - share) * 10));
    }
    return *this;
}

Track& Track::Hold(const Voice& voice, double at, double pitch, double length, double gain) {
    // At most half the length, so that even a short note can rise and fall completely.
    double edge = std::min(std::max(voice.attack, 0.02), length / 2);
    for (size_t i = 0; i < size_t(length * rate); i++) {
        // The phase is the integral of a pitch swaying 5.2 times a second, hence the division by
        // sway. The swaying reaches its full width after one second.
        double t = double(i) / rate, sum = 0, sway = tau * 5.2;
        // It begins straight.
        double phase = tau * pitch * (t - voice.vibrato * std::min(t, 1.0) * std::cos(sway * t) / sway);
        for (const auto& [ratio, strength] : voice.overtones) sum += strength * std::sin(ratio * phase);
        double swell = std::clamp(std::min(t, length - t) / edge, 0.0, 1.0);
        Add(at, i, sum * gain * swell * swell * (3 - 2 * swell));
    }
    return *this;
}

Track& Track::Glide(double at, double from, double to, double length, double gain) {
    double phase = 0;
    for (size_t i = 0; i < size_t(length * rate); i++) {
        double share = double(i) / rate / length;
        // The phase is summed up because the pitch changes all the time. Equal times give equal
        // intervals: from 200 to 800 Hz it passes 400 halfway. Both pitches must be above 0.
        phase += tau * from * std::pow(to / from, share) / rate;
        double swell = std::sin(tau / 2 * std::pow(share, 0.6));
        Add(at, i, (std::sin(phase) + 0.15 * std::sin(2 * phase)) * swell * gain);
    }
    return *this;
}

Track& Track::Blow(double at, double from, double to, double length, double gain, double narrow) {
    double low = 0, band = 0;
    for (size_t i = 0; i < size_t(length * rate); i++) {
        double share = double(i) / rate / length;
        // Tunes a filter that lets through noise around the gliding pitch. The closer narrow comes
        // to 1.1, the less it is damped and the more it whistles; it must stay below.
        double f = 2 * std::sin(tau / 2 * from * std::pow(to / from, share) / rate);
        low += f * band;
        band += f * (Noise() - low - (1.1 - narrow) * band);
        Add(at, i, band * gain * std::sin(tau / 2 * std::pow(share, 0.7)));
    }
    return *this;
}

Track& Track::Thud(double at, double pitch, double length, double gain) {
    double phase = 0;
    for (size_t i = 0; i < size_t(length * rate); i++) {
        double t = double(i) / rate, share = t / length;
        // Starts at 2.5 times the pitch and drops quickly, like a blow: 100 Hz begins at 250 and
        // is near 107 after 0.05 s.
        phase += tau * pitch * (1 + 1.5 * std::exp(-t * 60)) / rate;
        double body = std::sin(phase) * std::exp(-5 * share), edge = 0;
        for (auto [ratio, strength] : {std::pair(2, 0.6), {4, 0.5}, {6, 0.4}, {9, 0.3}})
            edge += strength * std::sin(ratio * phase);
        Add(at, i,
            (body + edge * std::exp(-8 * share)) * gain * std::min(1.0, t / 0.003) *
                std::min(1.0, (1 - share) * 10));
    }
    return *this;
}

Track& Track::Crackle(double at, int count, double pitch, double length, double gain) {
    for (int i = 0; i < count; i++) {
        // The power crowds the crackles towards the beginning: 0.5 becomes 0.31 of the length.
        // Later ones are softer.
        double when = std::pow(std::abs(Noise()), 1.7) * length;
        Strike(Wood, at + when, pitch * std::pow(2, Noise() * 0.8), 0.05 + 0.03 * std::abs(Noise()),
               gain * (1 - 0.7 * when / length) * 0.6);
        Blow(at + when, pitch * 2.5, pitch, 0.03, gain * 0.6, 0.2);
    }
    return *this;
}

Track& Track::Room(double wet, double size) {
    if (!isRing) samples.resize(samples.size() + size_t(0.35 * size * rate));
    // What goes into a line comes out of it after a while.
    struct Line {
        explicit Line(double seconds) : cells(size_t(seconds * rate)) {}
        // Gives the oldest cell; the caller reads it and then overwrites it with what shall come
        // out one full turn later.
        double& Next() { return cells[at = (at + 1) % cells.size()]; }
        std::vector<double> cells;
        size_t at = 0;
        double dull = 0;
    };
    // Walls throw the sound back and forth; corners scatter it, or one would hear single echoes.
    std::vector<Line> walls, corners;
    // Unequal delays keep the echoes from falling together. The size must leave even the shortest
    // line at least one cell.
    for (double delay : {0.0253, 0.0271, 0.0297, 0.0322, 0.0353, 0.0371, 0.0411, 0.0437})
        walls.emplace_back(delay * size);
    for (double delay : {0.0126, 0.01, 0.0077, 0.0051}) corners.emplace_back(delay * size);
    // The second round of a ring begins in the room that the first has left.
    for (int round = isRing ? 0 : 1; round < 2; round++)
        for (size_t i = 0; i < samples.size(); i++) {
            double heard = 0;
            for (Line& wall : walls) {
                double& cell = wall.Next();
                heard += cell;
                // Each trip loses treble first, then strength, as in a furnished room.
                wall.dull += (cell - wall.dull) * 0.45;
                cell = samples[i] + wall.dull * 0.72;
            }
            for (Line& corner : corners) {
                double& cell = corner.Next();
                double past = cell;
                cell = heard + past * 0.6;
                heard = past - cell * 0.6;
            }
            // The walls have taken the dry sample before the echo is added to it, so the echo
            // isn't fed in again.
            if (round == 1) samples[i] += float(heard * wet * 0.18);
        }
    return *this;
}
