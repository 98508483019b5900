// What the player hears, kept and written into a WAV file at the end.
#pragma once

#include <string>
#include <vector>

class Recording {
public:
    // Into this file. Throws when it can't be written.
    explicit Recording(std::string file);
    ~Recording();

    void GoOn(double seconds);

private:
    std::string file;
    std::vector<float> samples; // left and right in turn
    double missing = 0;         // a part of a sample
};
