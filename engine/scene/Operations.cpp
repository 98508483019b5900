/*
 * Keeps a table of operations under names such as "Counter.Add" and binds lines of files to them.
 * An operation must be registered before a line that names it is bound, since Binding looks up the
 * operation and its target once, when it is made; a call then only picks the value.
 */
#include "engine/scene/Operations.h"

#include "engine/runtime/Program.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

void Operations::Add(const std::type_info& type, const std::string& name, const std::type_info& value, Call call) {
    const std::string line = Class::ShortNameOf(type) + "." + name;
    Operation& operation = Program::Part<Operations>().operations.try_emplace(line, Operation{&type}).first->second;
    // Classes are told apart by type here, as two of them may share a short name.
    if (*operation.type != type)
        throw std::logic_error("Two classes offer " + line + "; name one of them otherwise.");
    if (value == typeid(void)) {
        operation.plain = std::move(call);
        return;
    }
    if (operation.value && *operation.value != value)
        throw std::logic_error("Two operations " + line + " take a value; name one of them otherwise.");
    operation.value = &value;
    operation.withValue = std::move(call);
}

// "Panel/Count: Counter.Add(2)"
Binding::Binding(std::string text, Loader& loader) : line(std::move(text)) {
    std::string path, name = line;
    if (const size_t colon = line.find(": "); colon != std::string::npos)
        path = line.substr(0, colon), name = line.substr(colon + 2);
    if (const size_t bracket = name.find('('); bracket != std::string::npos) {
        if (name.back() != ')')
            throw std::invalid_argument("'" + line + "' has no closing bracket");
        // For "Counter.Add(2)" the bracket is at 11 and the length is 14, so one character from 12
        // on is parsed: 2.
        argument = Json::Parse(std::string_view(name).substr(bracket + 1, name.size() - bracket - 2), line);
        name.resize(bracket);
    }
    const auto& operations = Program::Part<Operations>().operations;
    const auto found = operations.find(name);
    if (found == operations.end())
        throw std::invalid_argument("there is no operation '" + name + "'");
    // May be kept as a pointer: a std::map doesn't move its entries when more are registered.
    operation = &found->second;

    SceneObject& object = Detail::FindReferred(path, loader);
    if (*operation->type == typeid(SceneObject))
        target = &object;
    for (const SceneObject* each = &object; each && !target; each = each->Parent()) {
        const auto& all = each->Components();
        // Exactly this class counts; one derived from it is passed over.
        const auto isMeant = [&](const auto& one) { return typeid(*one) == *operation->type; };
        if (const auto at = std::ranges::find_if(all, isMeant); at != all.end())
            target = at->get();
    }
    if (!target)
        throw std::invalid_argument("no component for '" + line + "' is there or above");
}

// A value in brackets wins over the event's; one written as null counts as none.
void Binding::operator()(const Json& value) const {
    (*operation)(*target, argument.IsNull() ? value : argument);
}

} // namespace Engine
