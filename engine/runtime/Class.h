// One description per class: its name, its bases and its fields. Authored files, save files, copies and injection all
// follow it.
//
//     void UnitsInfo::Describe(Description<UnitsInfo>& d) {
//         d.Bases<Asset>();
//         d.Authored<&UnitsInfo::groups, &UnitsInfo::timetable>();
//     }
//
// Authored fields are called as their members; saved ones name themselves, since their names outlive the code's.
// Keep the bodies of Describe in source files, and register the classes of a library in one explicit list.
#pragma once

#include "engine/runtime/Lifetime.h"
#include "engine/runtime/Value.h"

#include <bit>
#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace Engine {

template <class T>
class Description;

// Has a Describe of its own; an inherited one describes only the base.
template <class T>
concept Described = requires(Description<T>& d) {
    T::Describe(d);
};

class Field {
public:
    const std::string& Name() const { return name; }
    // The name in files of that form; empty when they don't hold the field.
    const std::string& Name(Form form) const { return form == Form::Authored ? authoredName : savedName; }

    // In save files the field goes by another name.
    Field& As(std::string savedAs);
    // It isn't written while it is zero, false or empty.
    Field& OmitDefault();

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
    const ValueKind& Kind() const { return *kind; }
    // The field's value, or what it points to, as that class or interface; none when it isn't one.
    template <class T>
    T* Get(void* object) const {
        return static_cast<T*>(kind->as(In(object), typeid(T)));
    }

private:
    friend class Class;
    template <class T>
    friend class Description;
    std::string name, authoredName, savedName;
    ptrdiff_t offset = 0;
    const ValueKind* kind = nullptr;
    bool omitDefault = false;
};

// Gives the object of that class for an injected field; none when nobody has one.
using Supply = std::function<void*(const std::type_info&)>;
// The same for an injected list: hands over each object of that class.
using SupplyAll = std::function<void(const std::type_info&, const std::function<void(void*)>& found)>;

class Class {
public:
    // The member of a file's object that names its class.
    static constexpr std::string_view TypeKey = "$type";

    // A class without a Describe of its own has just a name.
    template <class T>
    static const Class& Of();

    // Makes the classes known by their names and for objects behind a base class. Registering twice is harmless.
    template <class... T>
    static void Register() {
        static_assert((Described<T> && ...),
                      "A registered class needs a Describe of its own: with an inherited one its "
                      "fields would be lost.");
        (Add(Of<T>()), ...);
    }
    // None when no such class is registered. A module after the name ("Game.Data.Slot, Game") doesn't matter.
    static const Class* Find(std::string_view name);
    static const Class* Find(const std::type_info& type);
    // The registered classes that are the base or derive from it, in the order of their registration.
    static std::vector<const Class*> DerivedFrom(const Class& base);
    // "Game.Data.UnitsInfo", whether described or not.
    static std::string NameOf(const std::type_info& type);
    // "UnitsInfo"
    static std::string ShortNameOf(const std::type_info& type);

    const std::string& Name() const { return name; }
    // "UnitsInfo"
    std::string ShortName() const { return name.substr(name.rfind('.') + 1); }
    const std::type_info& Type() const { return *type; }
    // All fields, those of the bases first.
    const std::vector<Field>& Fields() const { return fields; }
    const Field* FindField(std::string_view name) const;

    // All described bases, each before those that derive from it.
    std::vector<const Class*> Bases() const;
    bool Is(const Class& base) const { return *type == *base.type || Offset(*base.type); }
    // The object as its base; none when it isn't one.
    void* Cast(void* object, const std::type_info& base) const;
    void* Cast(void* object, const Class& base) const { return Cast(object, *base.type); }

    std::shared_ptr<void> Create() const;
    template <class Base>
    std::shared_ptr<Base> Create() const {
        return Share<Base>(Create());
    }
    // An object of this class as its base; throws std::invalid_argument when it isn't one.
    template <class Base>
    std::shared_ptr<Base> Share(const std::shared_ptr<void>& object) const;
    // Fills the injected fields. Throws std::logic_error after the others are filled when a required one can't be.
    void Inject(void* object, const Supply& supply, const SupplyAll& supplyAll = {}) const;

    // The class that the object's "$type" names, which must be this one or derive from it; without "$type" the other.
    const Class& Named(const Json& json, const Class& otherwise) const;

    Json Save(const void* object, Saver& saver) const;
    // Members that are missing or null leave the field as it is.
    void Load(void* object, const Json& json, Loader& loader) const;
    void Copy(const void* from, void* to, Copier& copier) const;

private:
    template <class T>
    friend class Description;
    struct Base {
        const Class* type;
        ptrdiff_t offset;
    };
    struct Place {
        ptrdiff_t offset;
        const ValueKind* kind;
    };
    struct Injected {
        const std::type_info* type;
        ptrdiff_t offset;
        bool required;
        bool isList;
        void (*set)(void* field, void* value); // adds to a list; none empties it
    };

    Class(const std::type_info& type, std::shared_ptr<void> (*create)());
    static void Add(const Class& added);
    void AddBase(const Class& base, ptrdiff_t offset);
    void RequireNew(std::string_view fieldName) const;
    Field& AddField(std::string fieldName, ptrdiff_t offset, const ValueKind& kind);
    // The names stand in the signature of the function that was instantiated with the members.
    void AddAuthored(std::string_view signature, std::initializer_list<Place> places);
    // The distance from an object's start to its base part.
    std::optional<ptrdiff_t> Offset(const std::type_info& base) const;

    std::string name;
    const std::type_info* type;
    std::shared_ptr<void> (*create)();
    std::vector<Base> bases;
    std::vector<Field> fields;
    std::vector<Injected> injected;
};

template <class T>
class Description {
public:
    // In place of the name that follows from the namespace: "Game.Data.UnitsInfo".
    void Named(std::string name) { described.name = std::move(name); }

    // Base classes and interfaces. Name them before the fields.
    template <class... B>
    void Bases() {
        (described.AddBase(Class::Of<B>(), BaseOffset<B>()), ...);
    }

    // Fields of authored files that are called as their members.
    template <auto... Members>
    void Authored() {
        described.AddAuthored(__PRETTY_FUNCTION__, {PlaceOf(Members)...});
    }
    // A field of authored files that is called otherwise or stands in a template, a field of save files, or of both.
    template <class M, class Owner>
    Field& Authored(std::string name, M Owner::*member) {
        Field& field = Both(std::move(name), member);
        field.savedName.clear();
        return field;
    }
    template <class M, class Owner>
    Field& Saved(std::string name, M Owner::*member) {
        Field& field = Both(std::move(name), member);
        field.authoredName.clear();
        return field;
    }
    template <class M, class Owner>
    Field& Both(std::string name, M Owner::*member) {
        return described.AddField(std::move(name), Offset(member), KindOf<M>());
    }

    // A pointer that a scope fills when the object is made.
    template <class M, class Owner>
    void Injected(M* Owner::*member, bool required = true) {
        AddInjected<M>(member, required);
    }
    // The same for what may end before the object does.
    template <class M, class Owner>
    void Injected(Ref<M> Owner::*member, bool required = true) {
        AddInjected<M>(member, required);
    }
    // All of them, in the order in which they were made known; there may be none.
    template <class M, class Owner>
    void Injected(std::vector<M*> Owner::*member) {
        const auto set = [](void* field, void* value) {
            auto& list = *static_cast<std::vector<M*>*>(field);
            value ? list.push_back(static_cast<M*>(value)) : list.clear();
        };
        described.injected.push_back({&typeid(M), Offset(member), false, true, set});
    }
    // Several of these in one call: d.Injected(&Shop::bank, &Shop::stock).
    template <class First, class A, class Second, class B, class... More>
    void Injected(First A::*first, Second B::*second, More... more) {
        Injected(first);
        Injected(second, more...);
    }

private:
    friend class Class;
    explicit Description(Class& described) : described(described) {}

    template <class M, class Pointer, class Owner>
    void AddInjected(Pointer Owner::*member, bool required) {
        const auto set = [](void* field, void* value) { *static_cast<Pointer*>(field) = static_cast<M*>(value); };
        described.injected.push_back({&typeid(M), Offset(member), required, false, set});
    }

    template <class M, class Owner>
    static Class::Place PlaceOf(M Owner::*member) {
        return {Offset(member), &KindOf<M>()};
    }
    // A pointer to a data member is its distance from the object's start.
    template <class M, class Owner>
    static ptrdiff_t Offset(M Owner::*member) {
        M T::*own = member;
        return std::bit_cast<ptrdiff_t>(own);
    }
    template <class B>
    static ptrdiff_t BaseOffset() {
        static_assert(std::derived_from<T, B>, "Bases names what the class publicly derives from.");
        static_assert(
            requires(B * base) { static_cast<T*>(base); }, "A virtual base can't be described.");
        T* const object = reinterpret_cast<T*>(alignof(T) * 64);
        return reinterpret_cast<char*>(static_cast<B*>(object)) - reinterpret_cast<char*>(object);
    }

    Class& described;
};

template <class T>
const Class& Class::Of() {
    static const Class description = [] {
        std::shared_ptr<void> (*create)() = nullptr;
        if constexpr (std::default_initializable<T>)
            create = [] { return std::shared_ptr<void>(MakeAny<T>()); };
        Class made(typeid(T), create);
        if constexpr (Described<T>) {
            Description<T> d(made);
            T::Describe(d);
        }
        return made;
    }();
    return description;
}

template <class Base>
std::shared_ptr<Base> Class::Share(const std::shared_ptr<void>& object) const {
    if (void* base = Cast(object.get(), typeid(Base)))
        return {object, static_cast<Base*>(base)};
    throw std::invalid_argument(name + " is no " + Of<Base>().Name());
}

// An object as a whole: behind a reference to its base stands its run-time class.
struct Whole {
    const Class& type;
    void* object;

    template <class T>
    static Whole Of(const T& object) {
        T* start = const_cast<T*>(&object);
        if constexpr (std::is_polymorphic_v<T>)
            if (typeid(object) != typeid(T))
                return {Known(typeid(object)), dynamic_cast<void*>(start)};
        return {Class::Of<T>(), start};
    }
    // Names the class in "$type" when it isn't the declared one.
    Json Save(const Class& declared, Saver& saver) const;
    // Failures name the class and the field.
    void Load(const Json& json, Loader& loader) const;

private:
    // Throws std::logic_error when the class isn't registered.
    static const Class& Known(const std::type_info& type);
};

template <class T>
Json ToJson(const T& object, Form form = Form::Saved) {
    Saver saver(form);
    const Whole whole = Whole::Of(object);
    return whole.Save(whole.type, saver);
}

// Fills the existing object: what the file doesn't mention keeps its value, lists are added to.
template <class T>
void FromJson(T& object, const Json& json, Form form = Form::Saved) {
    Loader loader(form);
    Whole::Of(object).Load(json, loader);
}

// A copy of all described fields, down to the objects that they hold.
template <class T>
std::shared_ptr<T> Clone(const T& object) {
    const Whole whole = Whole::Of(object);
    return whole.type.template Share<T>(Copier().CopyOf(whole));
}

} // namespace Engine

#include "engine/runtime/ValueTypes.h" // IWYU pragma: export
