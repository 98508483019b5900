// The kinds of values that every file may hold: numbers, texts, enumerations by name, lists, sets, maps, objects by
// value and by shared pointer, places, colours and dates.
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Numbers.h"

#include <array>
#include <cmath>
#include <limits>
#include <optional>

namespace Engine {

struct Color;
struct Quaternion;
struct Rect;
struct Vector2;
struct Vector2Int;
struct Vector3;
struct Vector3Int;
class DateTime;
class TimeSpan;

// Values whose form in files doesn't depend on anything else.
Json WriteValue(const Vector2&);
Json WriteValue(const Vector3&);
Json WriteValue(const Vector2Int&);
Json WriteValue(const Vector3Int&);
Json WriteValue(const Quaternion&);
Json WriteValue(const Rect&);
Json WriteValue(const Color&);
Json WriteValue(const DateTime&);
Json WriteValue(const TimeSpan&);
void ReadValue(Vector2&, const Json&);
void ReadValue(Vector3&, const Json&);
void ReadValue(Vector2Int&, const Json&);
void ReadValue(Vector3Int&, const Json&);
void ReadValue(Quaternion&, const Json&);
void ReadValue(Rect&, const Json&);
void ReadValue(Color&, const Json&);
void ReadValue(DateTime&, const Json&);
void ReadValue(TimeSpan&, const Json&);

// Serves a type as soon as ReadValue and WriteValue accept it, so a new plain value needs these
// two overloads, a default constructor and ==. Neither function gets the Saver or Loader, so the
// form can't depend on other objects.
template <class T>
requires requires(T& value, const Json& json) {
    ReadValue(value, json);
    WriteValue(value);
}
struct TypeOf<T> {
    static Json Save(const T& value, Saver&) { return WriteValue(value); }
    static void Load(T& value, const Json& json, Loader&) { ReadValue(value, json); }
    static bool IsDefault(const T& value) { return value == T(); }
};

template <>
struct TypeOf<bool> {
    static Json Save(bool value, Saver&) { return value; }
    static void Load(bool& value, const Json& json, Loader&) { value = json.AsBool(); }
    static bool IsDefault(bool value) { return !value; }
};

template <std::integral T>
struct TypeOf<T> {
    // Integers are read as int64_t, so the upper half of uint64_t would have no place; a member of
    // that type fails to compile.
    static_assert(sizeof(T) < 8 || std::is_signed_v<T>, "Files hold whole numbers up to int64_t.");
    static Json Save(T value, Saver&) { return value; }
    static void Load(T& value, const Json& json, Loader&) {
        const int64_t number = json.AsInteger();
        // Checked before the cast: 300 for a uint8_t throws, where the cast alone would store 44.
        if (!std::in_range<T>(number))
            throw std::out_of_range(std::to_string(number) + " is out of range here");
        value = T(number);
    }
    static bool IsDefault(T value) { return value == 0; }
};

template <std::floating_point T>
struct TypeOf<T> {
    static Json Save(T value, Saver&) {
        // Widening 0.1f as it is would give 0.10000000149011612, so a float goes through
        // ShortestDouble first; a double needs no such step.
        if constexpr (std::same_as<T, float>)
            return ShortestDouble(value);
        else
            return value;
    }
    static void Load(T& value, const Json& json, Loader&) { value = T(json.AsNumber()); }
    static bool IsDefault(T value) { return value == 0; }
};

template <>
struct TypeOf<std::string> {
    static Json Save(const std::string& value, Saver&) { return value; }
    static void Load(std::string& value, const Json& json, Loader&) { value = json.AsText(); }
    static bool IsDefault(const std::string& value) { return value.empty(); }
};

// Whatever stands there, for somebody else to read.
template <>
struct TypeOf<Json> {
    static Json Save(const Json& value, Saver&) { return value; }
    static void Load(Json& value, const Json& json, Loader&) { value = json; }
    static bool IsDefault(const Json& value) { return value.IsNull(); }
};

// By name; a value without a name, such as a combination of flags, by its number.
template <class T>
requires std::is_enum_v<T>
struct TypeOf<T> {
    static Json Save(T value, Saver&) {
        const std::string_view name = EnumName(value);
        return name.empty() ? Json(int64_t(value)) : Json(name);
    }
    static void Load(T& value, const Json& json, Loader&) {
        // A number is taken without asking for a name, because Save writes nameless values that
        // way: flags 1 and 2 together come back as 3.
        if (json.IsNumber())
            value = T(json.AsInteger());
        else if (const std::optional<T> named = ParseEnum<T>(json.AsText()))
            value = *named;
        else
            throw std::invalid_argument("'" + json.AsText() + "' is no " + Class::NameOf(typeid(T)));
    }
    static bool IsDefault(T value) { return value == T(); }
};

template <class T>
struct TypeOf<std::optional<T>> {
    static Json Save(const std::optional<T>& value, Saver& saver) {
        return value ? TypeOf<T>::Save(*value, saver) : Json();
    }
    static void Load(std::optional<T>& value, const Json& json, Loader& loader) {
        LoadValue(value ? *value : value.emplace(), json, loader);
    }
    static void Copy(const std::optional<T>& from, std::optional<T>& to, Copier& copier) {
        // Copying starts with a fresh T, where loading fills the value that is there, so nothing
        // of the old target shows through.
        to.reset();
        if (from)
            CopyValue(*from, to.emplace(), copier);
    }
    static bool IsDefault(const std::optional<T>& value) { return !value; }
};

// One of the values of a list or map. Whoever goes through them expects something at each place, so null is a mistake
// in authored files. A class whose lists may have gaps says so: static constexpr bool MayBeMissing = true.
template <class T>
void LoadItem(T& value, const Json& json, Loader& loader) {
    // Json can hold null as a value of its own. For pointers the constant must be true, not merely
    // declared, because it stands in a nested requirement; types without element_type come out as
    // false.
    constexpr bool mayBeMissing = std::same_as<T, Json> || requires {
        requires T::element_type::MayBeMissing;
    };
    if (json.IsNull() && !mayBeMissing && loader.form == Form::Authored)
        throw std::invalid_argument("null is no value here");
    LoadValue(value, json, loader);
}

template <class T, size_t N>
struct TypeOf<std::array<T, N>> {
    static Json Save(const std::array<T, N>& values, Saver& saver) {
        Json::List list;
        for (const T& value : values)
            list.push_back(TypeOf<T>::Save(value, saver));
        return list;
    }
    static void Load(std::array<T, N>& values, const Json& json, Loader& loader) {
        // The type fixes the size, so a short list isn't filled up with defaults. The check comes
        // before the first element is touched.
        if (json.Items().size() != N)
            throw std::invalid_argument("There must be " + std::to_string(N) + " values, not " +
                                        std::to_string(json.Items().size()));
        EachItem(json, [&](const Json& item, size_t i) { LoadItem(values[i], item, loader); });
    }
    static void Copy(const std::array<T, N>& from, std::array<T, N>& to, Copier& copier) {
        for (size_t i = 0; i < N; i++)
            CopyValue(from[i], to[i], copier);
    }
};

// Tells maps from lists of pairs: indexing a map from int to float by a key gives a float&, while
// a vector of such pairs gives a whole pair and fails the test.
template <class T>
concept MapLike = requires(T& map, const typename T::value_type& entry) {
    { map[entry.first] } -> std::same_as<typename T::value_type::second_type&>;
};

// Leaves out maps and described classes, so that their specialisations don't compete with the one
// for lists. std::string and std::array would pass, but they have narrower specialisations of
// their own, which win.
template <class T>
concept ListLike = !MapLike<T> && !Described<T> && requires(T & list) {
    typename T::value_type;
    { *list.begin() } -> std::convertible_to<typename T::value_type>;
};

template <class T>
size_t CountOf(const T& values) {
    if constexpr (requires { values.Count(); })
        return size_t(values.Count());
    else
        return values.size();
}

// Lists and sets. What the file holds is added to what is there.
template <ListLike T>
struct TypeOf<T> {
    using Value = typename T::value_type;

    static Json Save(const T& values, Saver& saver) {
        Json::List list;
        list.reserve(CountOf(values));
        for (const Value& value : values)
            list.push_back(TypeOf<Value>::Save(value, saver));
        return list;
    }
    static void Load(T& values, const Json& json, Loader& loader) {
        // A std::set has no reserve and skips this. With 2 values there and 3 in the file, room
        // for 5 is made.
        if constexpr (requires { values.reserve(0); })
            values.reserve(values.size() + json.Items().size());
        EachItem(json, [&](const Json& item, size_t) {
            // The value is complete before it goes in, because a set orders its elements by
            // content and doesn't let them change afterwards.
            Value value{};
            LoadItem(value, item, loader);
            Add(values, std::move(value));
        });
    }
    static void Copy(const T& from, T& to, Copier& copier) {
        // Copying replaces what the target held, while Load adds to it.
        to = T();
        for (const Value& value : from) {
            Value copy{};
            CopyValue(value, copy, copier);
            Add(to, std::move(copy));
        }
    }
    static bool IsDefault(const T& values) { return CountOf(values) == 0; }

private:
    // A container's own Add is preferred. Otherwise insert at the end serves vectors and sets
    // alike: a std::set takes the position as a hint and drops a value that it already has.
    static void Add(T& values, Value&& value) {
        if constexpr (requires { values.Add(value); })
            values.Add(std::move(value));
        else
            values.insert(values.end(), std::move(value));
    }
};

// Objects in files have texts for keys: numbers, dates and all else that is one word serve too.
template <class K>
std::string KeyText(const K& key, Saver& saver) {
    const Json json = TypeOf<K>::Save(key, saver);
    // A text is used as it stands; another value, such as the number 7, goes in as its JSON form.
    return json.IsText() ? json.AsText() : json.Dump();
}

template <class K>
K KeyFrom(const std::string& text, Loader& loader) {
    K key{};
    // Numbers and bools are parsed back from the text, since their Load expects such a JSON value;
    // other keys get the text itself.
    if constexpr (std::is_arithmetic_v<K>)
        TypeOf<K>::Load(key, Json::Parse(text, "the key"), loader);
    else
        TypeOf<K>::Load(key, text, loader);
    return key;
}

// A value whose key is there already is filled in place.
template <MapLike T>
struct TypeOf<T> {
    using Key = std::remove_const_t<typename T::value_type::first_type>;
    using Value = typename T::value_type::second_type;

    static Json Save(const T& map, Saver& saver) {
        Json::Object object;
        object.reserve(CountOf(map));
        for (const auto& [key, value] : map)
            object.push_back({KeyText(key, saver), TypeOf<Value>::Save(value, saver)});
        return object;
    }
    static void Load(T& map, const Json& json, Loader& loader) {
        // Indexing finds the value or creates a default one. The key is read before that, so a key
        // that can't be read throws without leaving an entry.
        EachMember(json, [&](const std::string& key, const Json& value) {
            LoadItem(map[KeyFrom<Key>(key, loader)], value, loader);
        });
    }
    static void Copy(const T& from, T& to, Copier& copier) {
        to = T();
        for (const auto& [key, value] : from) {
            Key newKey{};
            CopyValue(key, newKey, copier);
            CopyValue(value, to[newKey], copier);
        }
    }
    static bool IsDefault(const T& map) { return CountOf(map) == 0; }
};

// A described object that is part of another. Validate, if it has that, puts what was read in order.
template <Described T>
struct TypeOf<T> {
    static Json Save(const T& object, Saver& saver) { return Class::Of<T>().Save(&object, saver); }
    static void Load(T& object, const Json& json, Loader& loader) {
        Class::Of<T>().Load(&object, json, loader);
        // Validate runs after the whole object is read, so it can compare members whatever their
        // order in the file.
        if constexpr (requires { object.Validate(); })
            object.Validate();
    }
    static void Copy(const T& from, T& to, Copier& copier) { Class::Of<T>().Copy(&from, &to, copier); }
    static void* As(T& object, const std::type_info& type) { return Class::Of<T>().Cast(&object, type); }
};

// An object of its own. Its class may be any that derives from T; the file then names it in "$type".
template <class T>
struct TypeOf<std::shared_ptr<T>> {
    // Numbers, observables and the like are shared as plain values.
    static constexpr bool IsPlain = !Described<T> && requires { sizeof(TypeOf<T>); };

    static Json Save(const std::shared_ptr<T>& value, Saver& saver) {
        if (!value)
            return {};
        // A described T goes through Whole although it has a TypeOf of its own, because the object
        // may belong to a class derived from T, and TypeOf<T> knows T alone.
        if constexpr (IsPlain)
            return TypeOf<T>::Save(*value, saver);
        else
            return Whole::Of(*value).Save(Class::Of<T>(), saver);
    }
    // The object that is there is filled, unless the file names another class.
    static void Load(std::shared_ptr<T>& value, const Json& json, Loader& loader) {
        // A plain value is filled where it is, so others who share the pointer see what was read.
        if constexpr (IsPlain) {
            if (!value)
                value = MakeAny<T>();
            TypeOf<T>::Load(*value, json, loader);
        } else {
            const Class& declared = Class::Of<T>();
            // Without an object, held is null and differs from the address of named, so one is
            // created. Otherwise Named gets the class of the held object to fall back on, so that
            // a derived object isn't exchanged for one of the declared class.
            const Class* held = value ? &Whole::Of(*value).type : nullptr;
            const Class& named = declared.Named(json, held ? *held : declared);
            if (&named != held)
                value = named.template Create<T>();
            // A Class works on the whole object, whose address can differ from that of its T part.
            named.Load(Whole::Of(*value).object, json, loader);
        }
    }
    static void Copy(const std::shared_ptr<T>& from, std::shared_ptr<T>& to, Copier& copier) {
        if (!from)
            to = nullptr;
        else if constexpr (IsPlain) {
            // Copies are remembered by the address of their source, so two pointers to one value
            // become two pointers to one copy.
            std::shared_ptr<void>& copy = copier.copies[from.get()];
            if (!copy) {
                to = MakeAny<T>();
                // Entered before the content is copied, so that a path leading back to the same
                // value finds this copy instead of starting another one without end.
                copy = to;
                CopyValue(*from, *to, copier);
            }
            to = std::static_pointer_cast<T>(copy);
        } else {
            const Whole whole = Whole::Of(*from);
            to = whole.type.template Share<T>(copier.CopyOf(whole));
        }
    }
    static bool IsDefault(const std::shared_ptr<T>& value) { return !value; }
    // Gives null for an empty pointer, and when neither the kind nor the object's class offers the
    // type; the kind is asked first.
    static void* As(std::shared_ptr<T>& value, const std::type_info& type) {
        if (!value)
            return nullptr;
        // What its kind offers, such as the event of an observable record; else what the object itself is.
        if constexpr (requires { sizeof(TypeOf<T>); })
            if (void* const offered = KindOf<T>().as(value.get(), type))
                return offered;
        if constexpr (!IsPlain) {
            const Whole whole = Whole::Of(*value);
            return whole.type.Cast(whole.object, type);
        }
        return nullptr;
    }
};

} // namespace Engine
