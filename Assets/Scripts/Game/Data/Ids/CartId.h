// What brings items to those who need them.
#pragma once

#include "Core/ScriptableEnum.h"

namespace Game::Data {

class CartIds;
class CartId final : public Core::Entry<CartIds, CartId> {
    std::string LocalizationPrefix() const override { return "cart"; }
};
class CartIds final : public Core::ScriptableEnum<CartIds, CartId> {};

} // namespace Game::Data

// Compiled once, in Register.cpp.
extern template class Core::ScriptableEnum<Game::Data::CartIds, Game::Data::CartId>;
