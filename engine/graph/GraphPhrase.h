// The lines of a graph taken apart, before anybody asks what their words mean:
//
//     if $unit.food < 65 and not Sleep in $location.activeJobIds: $hungry = true, TryUseAny(DinningRoom, speed: Walk)
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

struct GraphPhrase {
    enum class Kind {
        Word,     // "Bed", "Module.Id", "$leaves"
        Call,     // a word with brackets; the parts are its arguments
        Text,     // in single quotes
        Number,   //
        Operator, // "and", "<", "="; the parts are what it joins
    };
    Kind kind = Kind::Word;
    std::string word;
    double number = 0;
    std::vector<GraphPhrase> parts;
    std::string parameter; // that it is given for by name
    std::string source;    // as it was written
};

struct GraphLine {
    // What has to hold; empty or one.
    std::vector<GraphPhrase> condition;
    std::vector<GraphPhrase> steps;

    // Throws std::invalid_argument with a sentence about what can't be understood.
    static GraphLine Parse(std::string_view text);
};

} // namespace Engine
