#include "packages/persistence/Slot.h"

#include "engine/runtime/Event.h"

namespace Korvane::Persistence {

void Slot::Reinit() {
    const Engine::Whole whole = Engine::Whole::Of(*this);
    for (const Engine::Field& field : whole.type.Fields())
        if (auto* const onChanged = field.Get<Engine::EventBase>(whole.object)) {
            onChanged->RemoveBaseListener(this, &Slot::OnFieldChanged);
            onChanged->AddBaseListener(this, &Slot::OnFieldChanged);
        }
}

void Slot::Describe(Engine::Description<Slot>& d) {
    d.Saved("Version", &Slot::version).As("#");
}

} // namespace Korvane::Persistence
