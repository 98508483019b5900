// A field that names a class, such as the window that a button opens. Files hold the class's name: "Game.UI.BankModal".
#pragma once

#include "engine/runtime/Class.h"

#include <stdexcept>

namespace Core {

using SerializableType = const Engine::Class*;

} // namespace Core

template <>
struct Engine::TypeOf<Core::SerializableType> {
    static Json Save(const Core::SerializableType& type, Saver&) { return type ? Json(type->Name()) : Json(); }
    static void Load(Core::SerializableType& type, const Json& json, Loader&) {
        type = Class::Find(json.AsText());
        if (!type && !json.AsText().empty())
            throw std::invalid_argument("Cannot resolve type '" + json.AsText() + "'");
    }
    static bool IsDefault(const Core::SerializableType& type) { return !type; }
};
