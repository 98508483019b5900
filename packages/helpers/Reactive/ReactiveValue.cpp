#include "packages/helpers/Reactive/ReactiveValue.h"

#include "engine/runtime/Class.h"

namespace Korvane::Helpers {

// The common kinds are compiled here once, not in every file that has one.
template class ReactiveValue<bool>;
template class ReactiveValue<int>;
template class ReactiveValue<float>;
template class ReactiveValue<double>;
template class ReactiveValue<std::string>;

std::string Detail::NameOf(const std::type_info& kind) {
    return Engine::Class::NameOf(kind);
}

} // namespace Korvane::Helpers
