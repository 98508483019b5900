// The running program: the one object on which all process-wide state hangs. When it ends, that state is gone, and
// the next program may start on the same save folder.
#pragma once

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"

#include <string>

namespace Engine {

struct ProgramOptions {
    std::string applicationId, version, product, company; // what the program is called, and by whom
    std::string saveFolder;                               // where the player's files live
    std::vector<std::string> contentFolders;              // searched in this order
    std::string settings;                                 // service addresses and the like, as JSON
    uint64_t seed = 0;                                    // of everything random
    int width = 540, height = 960;                        // of the picture
    int64_t startDate = 0;                                // as FrameLoop::Date; 0 is the system's clock
};

class Program {
    static inline Program* current = nullptr;
    // First in and last out: everything below may still ask for the program while it ends.
    struct Registration {
        explicit Registration(Program& program);
        ~Registration() { current = nullptr; }
    } registration{*this};

public:
    explicit Program(ProgramOptions options = {});
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;
    // Cancels the tasks that wait for the frame loop, then destroys the parts in reverse order.
    ~Program();

    static Program& Current();
    // None when no program runs.
    static Program* Find() { return current; }

    // The process-wide T, made when first asked for.
    template <class T>
    static T& Part() {
        static const size_t index = NextPartIndex();
        Program& program = Current();
        if (index < program.parts.size() && program.parts[index])
            return *static_cast<T*>(program.parts[index]);
        return *static_cast<T*>(program.Keep(index, MakeAny<T>()));
    }

    FrameLoop& Loop() { return loop; }
    const ProgramOptions& Options() const { return options; }

    Event<bool> OnFocus;
    Event<bool> OnPause;
    Event<> OnQuit;

private:
    friend class Log;
    static size_t NextPartIndex();
    void* Keep(size_t index, std::shared_ptr<void> part);

    ProgramOptions options;
    Log log;
    FrameLoop loop;
    std::vector<void*> parts;                 // by the index of their class
    std::vector<std::shared_ptr<void>> order; // as they were made
};

} // namespace Engine
