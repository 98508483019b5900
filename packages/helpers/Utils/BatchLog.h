// Gathers what one operation has to say into a single log entry, written when the gathering ends.
//
//     BatchLog log(*this);
//     log.As(LogLevel::Warning).Log("Unknown unit: {0}", cell);
#pragma once

#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"

#include <string>
#include <type_traits>
#include <typeinfo>

namespace Engine {
class Asset;
class Component;
class SceneObject;
} // namespace Engine

namespace Korvane::Helpers {

class BatchLog {
public:
    // Without a source and without messages nothing is written.
    BatchLog() = default;
    // The entry begins with the source's class, and with the name of an asset or of an object in the scene:
    // "UnitsInfo[UnitsInfo]: ", "BankController: ".
    template <class T>
    requires std::is_class_v<T>
    explicit BatchLog(const T& source) : log(ClassOf(typeid(source))) {
        if constexpr (requires { NameOf(source); })
            log += "[" + NameOf(source) + "]";
        log += ": ";
    }
    BatchLog(const BatchLog&) = delete;
    BatchLog& operator=(const BatchLog&) = delete;
    ~BatchLog();

    template <class... T>
    BatchLog& Log(std::string_view message, const T&... arguments) {
        return Append(message, " ", arguments...);
    }
    template <class... T>
    BatchLog& LogLine(std::string_view message, const T&... arguments) {
        return Append(message, "\n", arguments...);
    }
    // Raises the level of the whole entry. Only force lowers it.
    BatchLog& As(Engine::LogLevel level, bool force = false) {
        if (force || level > type)
            type = level;
        return *this;
    }

private:
    static std::string ClassOf(const std::type_info& source);
    static const std::string& NameOf(const Engine::Asset& source);
    static const std::string& NameOf(const Engine::Component& source);
    static const std::string& NameOf(const Engine::SceneObject& source);

    template <class... T>
    BatchLog& Append(std::string_view message, const char* end, const T&... arguments) {
        if constexpr (sizeof...(T) == 0)
            log.append(message).append(end);
        else
            log.append(Engine::Format(message, arguments...)).append(end);
        return *this;
    }

    std::string log;
    Engine::LogLevel type = Engine::LogLevel::Info;
};

} // namespace Korvane::Helpers
