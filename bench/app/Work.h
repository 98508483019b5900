// How long something takes, in milliseconds: as long as the game's own thread works, and a quarter of what others draw
// beside it. Only time in which they had a processor counts, so that other work on the machine doesn't show.
#pragma once

#include <ctime>

inline double Milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) * 1e-6;
}

template <class F>
double Work(F work) {
    const double main = Milliseconds(CLOCK_THREAD_CPUTIME_ID), all = Milliseconds(CLOCK_PROCESS_CPUTIME_ID);
    work();
    const double own = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - main;
    return own + (Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - all - own) / 4;
}
