// How many of its pixels the scene is drawn with where the processor draws: fewer while it can't keep up, all of them
// again soon after it can.
#pragma once

namespace Engine {

class Sharpness {
public:
    // The share of the pixels in each direction.
    float Value() const { return value; }
    // Learns from how long the last picture of the scene took.
    void Note(double milliseconds);

private:
    static constexpr float Step = 0.25f, Least = 0.5f;
    static constexpr int ShortestPatience = 45, LongestPatience = 600; // frames

    float value = 1;
    int slowFrames = 0; // in a row
    int frames = 0;     // since the last change, or the last look at whether there is time for more pixels
    double spent = 0;   // milliseconds for these frames
    int patience = ShortestPatience;
    bool hasRisen = false; // with the last change
};

} // namespace Engine
