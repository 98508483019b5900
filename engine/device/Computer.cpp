#include "engine/device/Computer.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/Program.h"

#include <fstream>
#include <random>
#include <sys/utsname.h>
#include <thread>
#include <unistd.h>

namespace Engine {

// The value behind the first line that begins so, without the separators and quotes around it.
static std::string Told(const char* file, std::string_view beginning) {
    constexpr char Around[] = " \t:=\"";
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with(beginning))
            continue;
        const size_t first = line.find_first_not_of(Around, beginning.size());
        return first == line.npos ? "" : line.substr(first, line.find_last_not_of(Around) + 1 - first);
    }
    return "";
}

Computer::Computer()
    : model(Told("/sys/class/dmi/id/product_name", "")), system(Told("/etc/os-release", "PRETTY_NAME")),
      name(Told("/etc/hostname", "")), processor(Told("/proc/cpuinfo", "model name")),
      processors(int(std::thread::hardware_concurrency())),
      megahertz(int(ParseNumber<double>(Told("/proc/cpuinfo", "cpu MHz")).value_or(0))),
      memory(int(double(sysconf(_SC_PHYS_PAGES)) * double(sysconf(_SC_PAGESIZE)) / (1 << 20))) {
    // Those of phones have no name there.
    if (utsname kernel{}; processor.empty() && uname(&kernel) == 0)
        processor = kernel.machine;
}

std::string NewId() {
    constexpr char Pattern[] = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx", Digits[] = "0123456789abcdef";
    std::random_device system;
    std::string id = Pattern;
    for (char& c : id) {
        if (c == 'x')
            c = Digits[system() & 15];
        else if (c == 'y')
            c = Digits[8 | (system() & 3)];
    }
    return id;
}

std::string CopyId() {
    static constexpr char Key[] = "CopyId";
    auto& preferences = Program::Part<Preferences>();
    if (preferences.Text(Key).empty())
        preferences.Set(Key, NewId());
    return preferences.Text(Key);
}

} // namespace Engine
