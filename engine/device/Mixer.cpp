#include "engine/device/Mixer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Engine {

constexpr size_t MostVoices = 64;

void Mixer::Source::Advance(size_t frames) {
    position += double(frames) * how.pitch;
    if (how.loop)
        position = std::fmod(position, double(samples->size()));
}

float Mixer::Level::Next() {
    value = step > 0 ? std::min(value + step, target) : std::max(value + step, target);
    return value;
}

Mixer::Voice Mixer::Play(Samples samples, Playing how) {
    if (!samples || samples->empty())
        throw std::invalid_argument("A sound without samples can't be played.");
    const std::lock_guard lock(mutex);
    std::erase_if(sources, [](const Source& source) { return source.HasEnded(); });
    if (sources.size() >= MostVoices) {
        const auto oldest = std::find_if(sources.begin(), sources.end(), [](const Source& s) { return !s.how.loop; });
        sources.erase(oldest == sources.end() ? sources.begin() : oldest);
    }
    sources.push_back({++last, std::move(samples), how});
    return last;
}

void Mixer::Change(Voice voice, Playing how) {
    const std::lock_guard lock(mutex);
    for (Source& source : sources)
        if (source.Is(voice))
            source.how = how;
}

void Mixer::Stop(Voice voice) {
    const std::lock_guard lock(mutex);
    std::erase_if(sources, [&](const Source& source) { return source.name == voice; });
}

bool Mixer::IsPlaying(Voice voice) const {
    const std::lock_guard lock(mutex);
    return std::any_of(sources.begin(), sources.end(), [&](const Source& source) { return source.Is(voice); });
}

void Mixer::SetVolume(Bus bus, float volume, float seconds) {
    const std::lock_guard lock(mutex);
    Level& level = levels[size_t(bus)];
    const float frames = seconds * Rate;
    level = {frames < 1 ? volume : level.value, volume, frames < 1 ? 0 : (volume - level.value) / frames};
}

void Mixer::SetPaused(bool paused) {
    const std::lock_guard lock(mutex);
    isPaused = paused;
}

void Mixer::Mix(float* output, size_t frames) {
    std::fill_n(output, frames * 2, 0.0f);
    const std::lock_guard lock(mutex);
    if (isPaused)
        return;
    const auto before = levels;
    for (Source& source : sources) {
        const std::vector<float>& samples = *source.samples;
        const size_t size = samples.size();
        const float left = source.how.volume * std::min(1 - source.how.pan, 1.0f);
        const float right = source.how.volume * std::min(1 + source.how.pan, 1.0f);
        Level level = before[size_t(source.how.bus)];
        double position = source.position;
        for (size_t frame = 0; frame < frames; ++frame, position += source.how.pitch) {
            size_t index = size_t(position);
            if (index >= size) {
                if (!source.how.loop)
                    break;
                position = std::fmod(position, double(size));
                index = size_t(position);
            }
            const float next = index + 1 < size ? samples[index + 1] : source.how.loop ? samples[0] : 0;
            const float value = std::lerp(samples[index], next, float(position - double(index))) * level.Next();
            output[frame * 2] += value * left;
            output[frame * 2 + 1] += value * right;
        }
        source.Advance(frames);
    }
    for (Level& level : levels)
        for (size_t frame = 0; frame < frames; ++frame)
            level.Next();
    // Quiet signals stay as they are; loud ones bend instead of breaking.
    for (size_t i = 0; i < frames * 2; ++i)
        if (std::abs(output[i]) > 0.6f)
            output[i] = std::copysign(0.6f + 0.4f * std::tanh((std::abs(output[i]) - 0.6f) / 0.4f), output[i]);
}

void Mixer::Advance(size_t frames) {
    const std::lock_guard lock(mutex);
    if (isPaused)
        return;
    for (Source& source : sources)
        source.Advance(frames);
    for (Level& level : levels)
        for (size_t frame = 0; frame < frames && level.value != level.target; ++frame)
            level.Next();
}

} // namespace Engine
