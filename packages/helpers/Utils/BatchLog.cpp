#include "packages/helpers/Utils/BatchLog.h"

#include "engine/runtime/Asset.h"

namespace Korvane::Helpers {

BatchLog::BatchLog(const Engine::Asset& source)
    : log(Engine::Class::ShortNameOf(typeid(source)) + "[" + source.Name() + "]: ") {}

BatchLog::~BatchLog() {
    if (!log.empty())
        Engine::Log::Write(type, log);
}

} // namespace Korvane::Helpers
