// The computer that the game runs on, and how this copy of the game is known to services.
#pragma once

#include <string>

namespace Engine {

// What it tells about itself. Texts are empty and numbers 0 where it keeps silent.
struct Computer {
    Computer();

    std::string model, system; // "ThinkPad X230", "Debian GNU/Linux 12 (bookworm)"
    std::string name;          // as its owner calls it
    std::string processor;     // or its kind: "aarch64"
    int processors = 0, megahertz = 0;
    int memory = 0; // in MB
};

// A new random id such as "11111111-2222-4333-8444-555555555555". The system chooses it, so that neither the game's
// seed nor its chance has to do with it.
std::string NewId();

// An id of our own for this copy of the game, made when first asked for. Nothing about the computer can be read from
// it.
std::string CopyId();

} // namespace Engine
