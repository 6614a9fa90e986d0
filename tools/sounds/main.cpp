// Makes all sounds of the game and measures what it has made: tools/setup game sounds

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sndfile.h>

#include "effects.h"
#include "music.h"

namespace {

constexpr double effectLoudness = -18.5, musicLoudness = -23.6; // LUFS
constexpr double wholePiece = 600;                              // seconds: longer than any
constexpr double highestPeak = 0.85;

// Lets through what the ear hears best, as loudness is measured (ITU-R BS.1770, for 44100 Hz).
std::vector<double> Weighted(const std::vector<float>& samples) {
    struct Filter {
        double b0, b1, b2, a1, a2;
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        double operator()(double x) {
            double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            x2 = x1, x1 = x, y2 = y1, y1 = y;
            return y;
        }
    };
    Filter shelf{1.5308412300, -2.6509799951, 1.1690790799, -1.6636551132, 0.7125954280};
    Filter high{1, -2, 1, -1.9891696736, 0.9891990357};
    std::vector<double> heard;
    for (float sample : samples) heard.push_back(high(shelf(sample)));
    return heard;
}

// Of the loudest part of so many seconds.
double Loudness(const std::vector<std::vector<float>>& channels, double window) {
    size_t count = channels[0].size(), width = size_t(window * rate);
    std::vector<double> power(count + 1);
    for (const auto& channel : channels) {
        auto heard = Weighted(channel);
        for (size_t i = 0; i < count; i++) power[i + 1] += heard[i] * heard[i];
    }
    double loudest = 0;
    for (size_t i = 1; i <= count; i++) power[i] += power[i - 1];
    for (size_t i = 0; i <= count; i++)
        loudest = std::max(loudest, power[i] - power[i > width ? i - width : 0]);
    return -0.691 + 10 * std::log10(loudest / std::min(width, count) + 1e-12);
}

double Peak(const std::vector<std::vector<float>>& channels) {
    double peak = 0;
    for (const auto& channel : channels)
        for (float sample : channel) peak = std::max<double>(peak, std::abs(sample));
    return peak;
}

bool Write(const std::string& file, const std::vector<std::vector<float>>& channels) {
    SF_INFO info{};
    info.samplerate = rate;
    info.channels = int(channels.size());
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
    if (!out) return false;
    double quality = 0.4;
    sf_command(out, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    std::vector<float> mixed;
    for (size_t i = 0; i < channels[0].size(); i++)
        for (const auto& channel : channels) mixed.push_back(channel[i]);
    // In small portions: the encoder keeps each on the stack.
    const sf_count_t frames = static_cast<sf_count_t>(channels[0].size());
    for (sf_count_t at = 0; at < frames; at += 4096)
        sf_writef_float(out, &mixed[at * channels.size()], std::min<sf_count_t>(4096, frames - at));
    return sf_close(out) == 0;
}

std::vector<std::vector<float>> Read(const std::string& file) {
    SF_INFO info{};
    SNDFILE* in = sf_open(file.c_str(), SFM_READ, &info);
    if (!in) return {{0.0f}};
    std::vector<float> mixed(info.frames * info.channels);
    sf_readf_float(in, mixed.data(), info.frames);
    sf_close(in);
    std::vector<std::vector<float>> channels(info.channels);
    for (size_t i = 0; i < mixed.size(); i++) channels[i % info.channels].push_back(mixed[i]);
    return channels;
}

// Both to the same loudness and below the highest peak; what would stand out is bent down softly.
void Level(std::vector<std::vector<float>>& channels, double loudness, double window) {
    for (int round = 0; round < 6; round++) {
        double gain = std::pow(10, (loudness - Loudness(channels, window)) / 20);
        for (auto& channel : channels)
            for (float& sample : channel) {
                double x = sample * gain, knee = 0.5, room = highestPeak * 0.93 - knee;
                if (std::abs(x) > knee)
                    x = std::copysign(knee + room * std::tanh((std::abs(x) - knee) / room), x);
                sample = float(x);
            }
    }
}

// Ends where nothing is heard any more, and begins and ends in silence.
void Trim(std::vector<float>& samples) {
    double quiet = Peak({samples}) / 1000;
    while (!samples.empty() && std::abs(samples.back()) < quiet) samples.pop_back();
    size_t in = rate / 700, out = std::min<size_t>(rate / 50, samples.size() / 4);
    for (size_t i = 0; i < in; i++) samples[i] *= float(i) / in;
    for (size_t i = 0; i < out; i++) samples[samples.size() - 1 - i] *= float(i) / out;
    // Room for what the encoder smears over the ends.
    samples.insert(samples.begin(), rate / 200, 0.0f);
    samples.insert(samples.end(), rate / 100, 0.0f);
}

// The encoder knows nothing of what comes before the beginning and after the end. It gets both right if they
// rest on the same value for a moment.
void CalmSeam(std::vector<float>& samples) {
    const size_t width = rate / 250;
    const float rest = samples[0];
    for (size_t i = 0; i < width; i++) {
        float share = float(i) / width, swell = share * share * (3 - 2 * share);
        for (float* sample : {&samples[i], &samples[samples.size() - 1 - i]})
            *sample = rest + (*sample - rest) * swell;
    }
}

// The encoder numbers each file anew. One that sounds as before stays as it is.
bool Replace(const std::string& file, const std::vector<std::vector<float>>& channels) {
    const std::string made = file + ".new";
    if (!Write(made, channels)) return false;
    if (Read(made) == Read(file)) return std::remove(made.c_str()) == 0;
    return std::rename(made.c_str(), file.c_str()) == 0;
}

int faults = 0;

void Report(const std::string& name, const std::string& file, double loudness, double window, bool isLoop) {
    auto channels = Read(file);
    double measured = Loudness(channels, window), peak = Peak(channels);
    // A click is a jump: at the ends of an effect, at the seam of a loop.
    double jump = 0, usual = 0;
    for (const auto& c : channels) {
        jump = std::max<double>(jump, isLoop ? std::abs(c.front() - c.back())
                                             : std::max(std::abs(c.front()), std::abs(c.back())));
        for (size_t i = 1; i < c.size(); i++) usual = std::max<double>(usual, std::abs(c[i] - c[i - 1]));
    }
    const char* fault = std::abs(measured - loudness) > 1.5 ? "  NOT AS LOUD AS IT SHOULD BE"
                        : peak > 0.98                       ? "  CLIPS"
                        : jump > (isLoop ? usual : 0.01)    ? "  CLICKS"
                                                            : "";
    if (*fault) faults++;
    std::printf("%-38s %6.2f s  %6.1f LUFS  peak %.2f  jump %.4f%s\n", name.c_str(),
                double(channels[0].size()) / rate, measured, peak, jump, fault);
}

} // namespace

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "assets/sounds";
    for (const Effect& effect : Effects) {
        const bool isLoop = effect.loop > 0;
        Track track(effect.loop);
        effect.make(track);
        if (!isLoop) Trim(track.samples);
        std::vector<std::vector<float>> channels{track.samples};
        const auto emphasis = Emphasis.find(effect.name);
        const double loudness = effectLoudness + (emphasis == Emphasis.end() ? 0 : emphasis->second);
        Level(channels, loudness, 0.2);
        if (isLoop) CalmSeam(channels[0]);
        std::string file = folder + "/" + effect.name + ".ogg";
        if (!Replace(file, channels)) return std::printf("%s can't be written\n", file.c_str()), 1;
        Report(effect.name, file, loudness, 0.2, isLoop);
    }
    for (Piece& piece : ComposeMusic()) {
        std::vector<std::vector<float>> channels{piece.left.samples, piece.right.samples};
        Level(channels, musicLoudness, wholePiece);
        for (auto& channel : channels) CalmSeam(channel);
        std::string file = folder + "/" + piece.name + ".ogg";
        if (!Replace(file, channels)) return std::printf("%s can't be written\n", file.c_str()), 1;
        Report(piece.name, file, musicLoudness, wholePiece, true);
    }
    return faults ? 1 : 0;
}
