#include "engine/scene/ObjectBuilder.h"

#include "engine/runtime/Program.h"
#include "engine/scene/ObjectKeys.h"
#include "engine/scene/ObjectRecord.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <stdexcept>

namespace Engine {
namespace {

// Component classes by their names without namespaces.
struct ComponentNames {
    std::map<std::string, std::vector<const Class*>> classes;

    const Class& Find(const std::string& name) {
        auto found = classes.find(name);
        if (found == classes.end()) { // perhaps it has become known since
            classes.clear();
            for (const Class* const each : Class::DerivedFrom(Class::Of<Component>()))
                classes[each->ShortName()].push_back(each);
            found = classes.find(name);
        }
        if (found == classes.end())
            throw std::invalid_argument("there is no component of that name, or no Register.cpp names it");
        if (found->second.size() > 1)
            throw std::invalid_argument("several components have that name: " + found->second[0]->Name() + ", " +
                                        found->second[1]->Name());
        return *found->second.front();
    }
};

size_t CountObjects(const Json& record) {
    size_t count = 1;
    if (const Json* const kids = record.Find("kids"))
        for (const Json& kid : kids->Items())
            count += CountObjects(kid);
    return count;
}

} // namespace

ObjectBuilder::ObjectBuilder(std::shared_ptr<const Json> given, std::string where)
    : record(std::move(given)), where(std::move(where)), object(new SceneObject), all(CountObjects(*record)) {
    const Json* const part = record->Find("use");
    tops.push_back({object, -1, part ? part->AsText() : ""});
    builds.push_back({record.get(), object, 0});
}

ObjectBuilder::~ObjectBuilder() {
    if (object)
        object->Destroy();
}

bool ObjectBuilder::Step(int count) {
    for (int i = 0; i < count && !builds.empty(); i++) {
        const Build next = builds.back();
        builds.pop_back();
        Set(next);
        built++;
    }
    if (!builds.empty())
        return true;
    for (int i = 0; i < count && filled < fills.size(); i++)
        Load(fills[filled++]);
    return filled < fills.size();
}

float ObjectBuilder::Progress() const {
    const float half = float(built) / float(all) / 2;
    return builds.empty() ? half + (fills.empty() ? 0.5f : float(filled) / float(fills.size()) / 2) : half;
}

SceneObject& ObjectBuilder::Finish() {
    while (Step(1000)) {
    }
    return *std::exchange(object, nullptr);
}

void ObjectBuilder::Set(const Build& build) {
    SceneObject& self = *build.object;
    const Json* kids = nullptr;
    const std::string* at = nullptr;
    try {
        for (const auto& [key, value] : build.record->Members()) {
            at = &key;
            if (value.IsNull())
                continue;
            if (key == "name")
                self.name = value.AsText();
            else if (key == "tag")
                self.tag = value.AsText();
            else if (key == "active")
                self.isSwitchedOn = value.AsBool();
            else if (key == "kids")
                kids = &value;
            else if (key == "use")
                continue;
            else if (ObjectRecords::IsComponent(key))
                AddComponents(build, key, value);
            else
                ObjectKeys::Apply(self, key, value);
        }
    } catch (const std::exception& failure) {
        DataError::Within(PlaceOf(self, build.top) + "." + *at, failure);
    }
    if (!kids)
        return;
    for (const Json& kid : kids->Items()) {
        SceneObject& child = self.AddChild("");
        int top = build.top;
        if (kid.Find("use")) {
            top = int(tops.size());
            tops.push_back({&child, build.top, kid.Find("use")->AsText()});
        }
        builds.push_back({&kid, &child, top});
    }
    std::reverse(builds.end() - ptrdiff_t(kids->Items().size()), builds.end());
}

// A component that a lower-case key has made already is filled; a list has one item for each of several.
void ObjectBuilder::AddComponents(const Build& build, const std::string& key, const Json& value) {
    const Class& type = Program::Part<ComponentNames>().Find(key);
    const auto& components = build.object->Components();
    const auto isSame = [&](const auto& each) { return typeid(*each) == type.Type(); };
    const auto add = [&](const Json& fields) {
        const auto made = std::ranges::find_if(components, isSame);
        const bool isThere = !value.IsList() && made != components.end();
        fills.push_back({isThere ? made->get() : &build.object->Add(type), &fields, build.top});
    };
    if (value.IsList())
        std::ranges::for_each(value.Items(), add);
    else
        add(value);
}

void ObjectBuilder::Load(const Fill& fill) {
    const Whole whole = Whole::Of(*fill.component);
    ObjectFieldLoader loader;
    loader.tops.push_back(&fill.component->Object());
    for (int top = fill.top; top >= 0; top = tops[size_t(top)].outer)
        loader.tops.push_back(tops[size_t(top)].object);
    try {
        whole.type.Load(whole.object, *fill.fields, loader);
    } catch (const std::exception& failure) {
        DataError::Within(PlaceOf(fill.component->Object(), fill.top) + "." + whole.type.ShortName(), failure);
    }
}

std::string ObjectBuilder::PlaceOf(const SceneObject& object, int top) const {
    const std::string& part = tops[size_t(top)].part;
    return where + ": " + (part.empty() ? "" : "part " + part + ": ") + object.Path();
}

} // namespace Engine
