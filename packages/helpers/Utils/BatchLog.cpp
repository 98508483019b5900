#include "packages/helpers/Utils/BatchLog.h"

#include "engine/runtime/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Helpers {

BatchLog::~BatchLog() {
    if (!log.empty())
        Engine::Log::Write(type, log);
}

std::string BatchLog::ClassOf(const std::type_info& source) {
    return Engine::Class::ShortNameOf(source);
}

const std::string& BatchLog::NameOf(const Engine::Asset& source) {
    return source.Name();
}

const std::string& BatchLog::NameOf(const Engine::Component& source) {
    return source.Object().name;
}

const std::string& BatchLog::NameOf(const Engine::SceneObject& source) {
    return source.name;
}

} // namespace Korvane::Helpers
