/*
 * Fills class descriptions, registers them and follows them to create, save, load, copy and inject
 * objects behind untyped pointers. A Description fills a Class through AddBase, AddField and
 * AddAuthored; once Class::Of has finished it, Register hands it to Add. A field is an offset plus
 * a ValueKind, so Save, Load and Copy reach a value by adding the offset to the object's start.
 * Whole pairs an object with its run-time class, which must be registered when it differs from the
 * declared one.
 */
#include "engine/runtime/Class.h"

#include "engine/runtime/Program.h"

#include <algorithm>
#include <cxxabi.h>
#include <typeindex>
#include <unordered_map>

namespace Engine {
namespace {

// The name keys are views into the descriptions, so a registered Class must stay alive and keep
// its name; those from Class::Of are static and const.
struct Registry {
    std::vector<const Class*> classes;
    std::unordered_map<std::string_view, const Class*> byName;
    std::unordered_map<std::type_index, const Class*> byType;
};

void ReplaceAll(std::string& text, std::string_view from, std::string_view to) {
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
}

} // namespace

DataError::DataError(std::string path, std::string problem)
    : std::runtime_error(path + ": " + problem), path(std::move(path)), problem(std::move(problem)) {}

// Always throws. The step goes in front of the path collected so far and the innermost problem
// stays, so the path grows from the inside out. Nothing is put between the parts: a step brings
// its own separator.
void DataError::Within(const std::string& step, const std::exception& failure) {
    if (const auto* inner = dynamic_cast<const DataError*>(&failure))
        throw DataError(step + inner->path, inner->problem);
    throw DataError(step, failure.what());
}

std::shared_ptr<void> Copier::CopyOf(const Whole& whole) {
    std::shared_ptr<void>& copy = copies[whole.object];
    // The entry is filled before the fields are copied, so an object that is reached again, even
    // from within itself, gets the same copy instead of an endless descent. The reference is held
    // meanwhile, so added entries must not move this one.
    if (!copy) {
        copy = whole.type.Create();
        whole.type.Copy(whole.object, copy.get(), *this);
    }
    return copy;
}

Field& Field::As(std::string savedAs) {
    savedName = std::move(savedAs);
    return *this;
}

Field& Field::OmitDefault() {
    omitDefault = true;
    return *this;
}

Class::Class(const std::type_info& type, std::shared_ptr<void> (*create)())
    : name(NameOf(type)), type(&type), create(create) {}

std::string Class::NameOf(const std::type_info& type) {
    char* const demangled = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    // Without a readable name the raw one serves. The buffer comes from malloc, hence free, which
    // accepts null.
    std::string name = demangled ? demangled : type.name();
    std::free(demangled);
    // This has to come first, since the second replacement would break up the "::" that it looks
    // for. "Game::(anonymous namespace)::Shop" becomes "Game::Shop" and then "Game.Shop".
    ReplaceAll(name, "(anonymous namespace)::", "");
    ReplaceAll(name, "::", ".");
    return name;
}

std::string Class::ShortNameOf(const std::type_info& type) {
    const std::string name = NameOf(type);
    return name.substr(name.rfind('.') + 1);
}

void Class::Add(const Class& added) {
    Registry& registry = Program::Part<Registry>();
    // Only the same description may come again under a name; another one throws and leaves the
    // registry as it was.
    const auto [known, fresh] = registry.byName.emplace(added.name, &added);
    if (!fresh && known->second != &added)
        throw std::logic_error("Two classes are called " + added.name + "; name one of them otherwise.");
    if (fresh) {
        registry.byType.emplace(*added.type, &added);
        registry.classes.push_back(&added);
    }
}

const Class* Class::Find(std::string_view name) {
    name = name.substr(0, name.find(','));
    const auto& known = Program::Part<Registry>().byName;
    const auto found = known.find(name);
    return found == known.end() ? nullptr : found->second;
}

const Class* Class::Find(const std::type_info& type) {
    const auto& known = Program::Part<Registry>().byType;
    const auto found = known.find(type);
    return found == known.end() ? nullptr : found->second;
}

std::vector<const Class*> Class::DerivedFrom(const Class& base) {
    std::vector<const Class*> derived;
    std::ranges::copy_if(Program::Part<Registry>().classes, std::back_inserter(derived),
                         [&](const Class* each) { return each->Is(base); });
    return derived;
}

const Field* Class::FindField(std::string_view fieldName) const {
    const auto found = std::ranges::find_if(fields, [&](const Field& field) { return field.name == fieldName; });
    return found == fields.end() ? nullptr : &*found;
}

// Goes depth first and leaves out this class itself. A base that is reached by two ways is listed
// twice.
std::vector<const Class*> Class::Bases() const {
    std::vector<const Class*> all;
    for (const Base& base : bases) {
        std::ranges::copy(base.type->Bases(), std::back_inserter(all));
        all.push_back(base.type);
    }
    return all;
}

// Adds up the distances along the first path that leads to the base: a base at 16 whose own base
// lies at 8 gives 24. The result is optional because 0 is a valid distance.
std::optional<ptrdiff_t> Class::Offset(const std::type_info& base) const {
    if (base == *type)
        return 0;
    for (const Base& each : bases)
        if (const auto offset = each.type->Offset(base))
            return each.offset + *offset;
    return std::nullopt;
}

void* Class::Cast(void* object, const std::type_info& base) const {
    const auto offset = Offset(base);
    return object && offset ? static_cast<char*>(object) + *offset : nullptr;
}

std::shared_ptr<void> Class::Create() const {
    if (!create)
        throw std::logic_error(name + " can't be created: it is abstract or has no constructor without arguments.");
    return create();
}

void Class::Inject(void* object, const Supply& supply, const SupplyAll& supplyAll) const {
    std::string missing;
    for (const Injected& field : injected) {
        void* const place = static_cast<char*>(object) + field.offset;
        if (field.isList) {
            // Emptying the list first keeps a second injection from doubling its entries; without
            // supplyAll it stays empty.
            field.set(place, nullptr);
            if (supplyAll)
                supplyAll(*field.type, [&](void* value) { field.set(place, value); });
        } else if (void* const value = supply(*field.type))
            field.set(place, value);
        else if (field.required)
            missing += (missing.empty() ? "" : ", ") + NameOf(*field.type);
    }
    if (!missing.empty())
        throw std::logic_error(name + " needs what nobody supplies: " + missing);
}

// Copies the base's fields and shifts them to count from the derived object's start: a field at 8
// in a base at 16 lands at 24. A name that two bases share throws, even if it comes from a common
// base.
void Class::AddBase(const Class& base, ptrdiff_t offset) {
    bases.push_back({&base, offset});
    for (Field field : base.fields) {
        RequireNew(field.name);
        field.offset += offset;
        fields.push_back(std::move(field));
    }
    for (Injected field : base.injected) {
        field.offset += offset;
        injected.push_back(field);
    }
}

void Class::RequireNew(std::string_view fieldName) const {
    if (FindField(fieldName))
        throw std::logic_error(name + " describes two fields called " + std::string(fieldName) + ".");
}

// The reference holds only until the next field is added, since the vector may move. The kind is
// kept as a pointer and must outlive the class.
Field& Class::AddField(std::string fieldName, ptrdiff_t offset, const ValueKind& kind) {
    RequireNew(fieldName);
    Field& field = fields.emplace_back();
    field.name = field.authoredName = field.savedName = std::move(fieldName);
    field.offset = offset;
    field.kind = &kind;
    return field;
}

void Class::AddAuthored(std::string_view signature, std::initializer_list<Place> places) {
    // "... [with auto ...Members = {&Game::UI::Window::closeButton, &Game::UI::Window::title}; ...]"
    size_t at = signature.find("Members = {");
    for (const Place& place : places) {
        // A name ends at the next ", &" or at the closing "};", whichever is nearer, and starts
        // behind the last colon before that. In the text above the first round yields
        // "closeButton" and the second "title". The places must come in the signature's order.
        const size_t end = std::min(signature.find(", &", at), signature.find("};", at));
        const size_t start = signature.rfind(':', end) + 1;
        AddField(std::string(signature.substr(start, end - start)), place.offset, *place.kind).savedName.clear();
        at = end + 1;
    }
}

const Class& Class::Named(const Json& json, const Class& otherwise) const {
    const Json* const text = json.Find(TypeKey);
    if (!text)
        return otherwise;
    const Class* const named = Find(text->AsText());
    if (!named)
        throw std::invalid_argument("there is no class '" + text->AsText() + "', or no Register.cpp names it");
    if (!named->Is(*this))
        throw std::invalid_argument("'" + named->name + "' is no " + name);
    return *named;
}

Json Class::Save(const void* object, Saver& saver) const {
    Json::Object members;
    members.reserve(fields.size());
    for (const Field& field : fields) {
        const std::string& key = field.Name(saver.form);
        if (key.empty() || (field.omitDefault && field.kind->isDefault(field.In(object))))
            continue;
        Json value = field.kind->save(field.In(object), saver);
        if (!value.IsNull())
            members.push_back({key, std::move(value)});
    }
    return members;
}

void Class::Load(void* object, const Json& json, Loader& loader) const {
    // Goes by the members of the file, not by the fields. Members that no field claims are skipped
    // in a save file but throw in an authored one, except for the class name.
    EachMember(json, [&](const std::string& key, const Json& value) {
        const auto field =
            std::ranges::find_if(fields, [&](const Field& each) { return each.Name(loader.form) == key; });
        if (field != fields.end())
            field->kind->load(field->In(object), value, loader);
        else if (loader.form == Form::Authored && key != TypeKey)
            throw std::invalid_argument(name + " has no such field");
    });
}

void Class::Copy(const void* from, void* to, Copier& copier) const {
    // Covers the fields of both forms, but not the separate list of injected ones.
    for (const Field& field : fields)
        field.kind->copy(field.In(from), field.In(to), copier);
}

const Class& Whole::Known(const std::type_info& type) {
    if (const Class* known = Class::Find(type))
        return *known;
    throw std::logic_error(Class::NameOf(type) + " isn't registered: add it to its library's Class::Register list.");
}

Json Whole::Save(const Class& declared, Saver& saver) const {
    Json json = type.Save(object, saver);
    if (&type != &declared) {
        auto& members = json.Members();
        members.insert(members.begin(), {std::string(Class::TypeKey), type.Name()});
    }
    return json;
}

void Whole::Load(const Json& json, Loader& loader) const {
    try {
        type.Load(object, json, loader);
    } catch (const std::exception& failure) {
        // Within always throws, so no failure is lost here. What was loaded before the failure
        // stays in the object.
        DataError::Within(type.Name(), failure);
    }
}

} // namespace Engine
