// A folder makes its classes known in its Register.cpp. Its floor calls that in one line, without a header for it:
//
//     REGISTER_FOLDER(Arena); // RegisterArena(), of the namespace in which this stands
#pragma once

#define REGISTER_FOLDER(name)                                                                                          \
    do {                                                                                                               \
        void Register##name();                                                                                         \
        Register##name();                                                                                              \
    } while (false)
