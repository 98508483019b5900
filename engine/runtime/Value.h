// How values are written to files, read from them and copied. A new kind of value is one specialisation:
//
//     template <>
//     struct TypeOf<Money> {
//         static Json Save(const Money& value, Saver& saver);
//         static void Load(Money& value, const Json& json, Loader& loader);   // never called with null
//         static void Copy(const Money& from, Money& to, Copier& copier);     // optional, in place of an assignment
//         static bool IsDefault(const Money& value);                          // optional, for fields that omit it
//         static void* As(Money& value, const std::type_info& type);          // optional, see Field::Get
//     };
#pragma once

#include "engine/runtime/Json.h"

#include <map>
#include <memory>
#include <stdexcept>
#include <typeinfo>

namespace Engine {

struct Whole;

// Authored files are written by people: nothing unknown may stand in them. Save files may hold members that the
// program no longer knows.
enum class Form { Authored, Saved };

// Something in a file doesn't fit the program. The path leads to it: "Game.Data.UnitsInfo.groups[3].price".
class DataError : public std::runtime_error {
public:
    DataError(std::string path, std::string problem);

    // Throws the failure again with one more step in front of its path.
    [[noreturn]] static void Within(const std::string& step, const std::exception& failure);

private:
    std::string path, problem;
};

// What the values of one file share while they are written, read or copied. Who needs more (the objects of a scene,
// say) derives from these and finds it back with a dynamic_cast.
class Saver {
public:
    explicit Saver(Form form) : form(form) {}
    virtual ~Saver() = default;
    const Form form;
};

class Loader {
public:
    explicit Loader(Form form) : form(form) {}
    virtual ~Loader() = default;
    const Form form;
};

class Copier {
public:
    virtual ~Copier() = default;
    // The copy of an object, made when first asked for.
    std::shared_ptr<void> CopyOf(const Whole& object);

    // By the address of what was copied: objects held by several stay shared, circles stay circles.
    std::map<const void*, std::shared_ptr<void>> copies;
};

template <class T>
struct TypeOf;

// Calls use(item, index) for a list, use(key, value) for an object. Failures name the place in it.
template <class Use>
void EachItem(const Json& json, Use use) {
    const Json::List& list = json.Items();
    size_t i = 0;
    try {
        for (; i < list.size(); i++)
            use(list[i], i);
    } catch (const std::exception& failure) {
        DataError::Within("[" + std::to_string(i) + "]", failure);
    }
}
template <class Use>
void EachMember(const Json& json, Use use) {
    const std::string* at = nullptr;
    const Json::Object& members = json.Members();
    try {
        for (const auto& [key, value] : members) {
            at = &key;
            use(key, value);
        }
    } catch (const std::exception& failure) {
        DataError::Within("." + *at, failure);
    }
}

template <class T>
void LoadValue(T& value, const Json& json, Loader& loader) {
    if (!json.IsNull())
        TypeOf<T>::Load(value, json, loader);
}

template <class T>
void CopyValue(const T& from, T& to, Copier& copier) {
    if constexpr (requires { TypeOf<T>::Copy(from, to, copier); })
        TypeOf<T>::Copy(from, to, copier);
    else
        to = from;
}

// The same for values whose type isn't known where they are handled.
struct ValueKind {
    const std::type_info* type;
    Json (*save)(const void* value, Saver&);
    void (*load)(void* value, const Json&, Loader&);
    void (*copy)(const void* from, void* to, Copier&);
    bool (*isDefault)(const void* value);
    void* (*as)(void* value, const std::type_info& type);
};

template <class T>
const ValueKind& KindOf() {
    static const ValueKind kind{
        &typeid(T),
        [](const void* value, Saver& saver) { return TypeOf<T>::Save(*static_cast<const T*>(value), saver); },
        [](void* value, const Json& json, Loader& loader) { LoadValue(*static_cast<T*>(value), json, loader); },
        [](const void* from, void* to, Copier& copier) {
            CopyValue(*static_cast<const T*>(from), *static_cast<T*>(to), copier);
        },
        [](const void* value) {
            if constexpr (requires(const T& t) { TypeOf<T>::IsDefault(t); })
                return TypeOf<T>::IsDefault(*static_cast<const T*>(value));
            else
                return false;
        },
        [](void* value, const std::type_info& type) -> void* {
            if (type == typeid(T))
                return value;
            if constexpr (requires(T & t) { TypeOf<T>::As(t, type); })
                return TypeOf<T>::As(*static_cast<T*>(value), type);
            else
                return nullptr;
        }};
    return kind;
}

} // namespace Engine
