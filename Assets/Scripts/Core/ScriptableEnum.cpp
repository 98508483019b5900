#include "Core/ScriptableEnum.h"

#include "engine/runtime/Letters.h"

namespace Core {

std::string ToLookupName(std::string_view name) {
    std::string result;
    for (const char c : name)
        if (const char lower = c >= 'A' && c <= 'Z' ? char(c | 32) : c;
            (lower >= 'a' && lower <= 'z') || (lower >= '0' && lower <= '9'))
            result += lower;
    return result;
}

const std::string& EntryBase::ToString() const {
    if (stringCache.empty())
        stringCache = Engine::Class::ShortNameOf(typeid(*this)) + "::" + Name();
    return stringCache;
}

const std::string& EntryBase::ToLocalizationId() const {
    if (localizationId.empty()) {
        const std::string prefix = LocalizationPrefix();
        localizationId = (prefix.empty() ? "" : prefix + "_") + LocalizationSuffix();
    }
    return localizationId;
}

std::string EntryBase::ToLocalizationId(std::string_view postfix) const {
    return ToLocalizationId() + "_" + std::string(postfix);
}

const std::string& EntryBase::ToLocalizationDescriptionId() const {
    if (localizationDescriptionId.empty())
        localizationDescriptionId = ToLocalizationId("desc");
    return localizationDescriptionId;
}

std::string EntryBase::LocalizationPrefix() const {
    return Engine::ToLower(Engine::Class::ShortNameOf(typeid(*this)));
}

std::string EntryBase::LocalizationSuffix() const {
    return Engine::ToLower(Name());
}

} // namespace Core
