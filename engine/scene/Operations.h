// Files say what happens when something else does, without a line of code:
//
//     "Button": {"onClick": "CanvasModal.Hide"}
//     "Toggle": {"onValueChanged": ["Badge.SetShown", "Panel/Count: Counter.Add(2)"]}
//
// names an operation of the nearest component of that class, on or above the topmost object of the part in which the
// line stands, or the object of the path in front. SceneObject.SetActive and SceneObject.Destroy belong to the object
// itself. An operation that takes a value gets the one in brackets, or else the first one of the event. One that exists
// with a value and without is called with it whenever there is one.
#pragma once

#include "engine/scene/References.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace Engine {

// What components offer to files. Every floor registers its own when the program starts. Of one name there may be an
// operation without a value and one with it.
class Operations {
public:
    // Called with the value for the operation.
    using Call = std::function<void(Trackable&, const Json& argument)>;

    template <class T>
    static void Register(const std::string& name, void (T::*method)()) {
        Add(typeid(T), name, typeid(void),
            [method](Trackable& target, const Json&) { (dynamic_cast<T&>(target).*method)(); });
    }
    template <class T, class Value>
    static void Register(const std::string& name, void (T::*method)(Value)) {
        Add(typeid(T), name, typeid(Value), [method](Trackable& target, const Json& argument) {
            std::decay_t<Value> value{};
            Loader loader(Form::Authored);
            LoadValue(value, argument, loader);
            (dynamic_cast<T&>(target).*method)(value);
        });
    }

private:
    friend class Binding;
    struct Operation {
        const std::type_info* type;
        const std::type_info* value = nullptr; // what withValue takes
        Call plain, withValue;                 // one of them may be missing

        void operator()(Trackable& target, const Json& argument) const {
            (withValue && (!plain || !argument.IsNull()) ? withValue : plain)(target, argument);
        }
    };
    static void Add(const std::type_info& type, const std::string& name, const std::type_info& value, Call call);

    std::map<std::string, Operation> operations; // "CanvasModal.Hide"
};

// One such line.
class Binding {
public:
    Binding(std::string line, Loader& loader);

    // With the first value of the event that a file could write.
    void operator()(const Json& value) const;
    Trackable* Target() const { return target.Get(); }
    const std::string& Line() const { return line; }
    // Leads to the copy of the target when that was copied too.
    void FollowCopies(Copier& copier) { CopyValue(Ref<Trackable>(target), target, copier); }

private:
    std::string line;
    const Operations::Operation* operation;
    Ref<Trackable> target;
    Json argument;
};

// An event that files can bind operations to. They run before the listeners that come later, and copies keep them.
template <class... A>
class BoundEvent : public Event<A...> {
public:
    void Bind(const Binding& binding) {
        bindings.push_back(binding);
        this->AddListener(binding.Target(), [binding](const A&... values) { binding(FirstOf(values...)); });
    }
    const std::vector<Binding>& Bindings() const { return bindings; }

private:
    static Json FirstOf() { return {}; }
    template <class First, class... Others>
    static Json FirstOf(const First& first, const Others&... others) {
        if constexpr (std::convertible_to<const First&, Json>)
            return first;
        else
            return FirstOf(others...);
    }

    std::vector<Binding> bindings;
};

template <class... A>
struct TypeOf<BoundEvent<A...>> {
    static Json Save(const BoundEvent<A...>& event, Saver&) {
        Json::List lines;
        for (const Binding& binding : event.Bindings())
            lines.emplace_back(binding.Line());
        return lines;
    }
    static void Load(BoundEvent<A...>& event, const Json& json, Loader& loader) {
        if (json.IsText())
            event.Bind(Binding(json.AsText(), loader));
        else
            EachItem(json, [&](const Json& line, size_t) { event.Bind(Binding(line.AsText(), loader)); });
    }
    static void Copy(const BoundEvent<A...>& from, BoundEvent<A...>& to, Copier& copier) {
        for (Binding binding : from.Bindings()) {
            binding.FollowCopies(copier);
            if (binding.Target())
                to.Bind(binding);
        }
    }
    static bool IsDefault(const BoundEvent<A...>& event) { return event.Bindings().empty(); }
};

} // namespace Engine
