#include "packages/persistence/Slot.h"

#include "packages/helpers/Reactive/ReactiveUtility.h"

namespace Korvane::Persistence {

std::string Slot::ToString() const {
    const Engine::Whole whole = Engine::Whole::Of(*this);
    Engine::Saver saver(Engine::Form::Saved);
    std::string entries;
    for (const Engine::Field& field : whole.type.Fields()) {
        const void* const place = field.In(whole.object);
        if (field.Name(saver.form).empty() || place == &version)
            continue;
        const Engine::Json value = field.Kind().save(place, saver);
        entries += (entries.empty() ? "" : ";") + field.Name() + "=" + (value.IsText() ? value.AsText() : value.Dump());
    }
    return Engine::Class::ShortNameOf(typeid(*this)) + ":" + name + "={" + entries + "}";
}

void Slot::Reinit() {
    Helpers::ListenAllReactiveFields(*this, this, &Slot::OnFieldChanged, false);
    Helpers::ListenAllReactiveFields(*this, this, &Slot::OnFieldChanged, true);
}

void Slot::Describe(Engine::Description<Slot>& d) {
    d.Saved("Version", &Slot::version).As("#");
}

} // namespace Korvane::Persistence
