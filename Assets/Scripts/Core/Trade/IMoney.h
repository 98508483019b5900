// An amount of one currency: prices, rewards, incomes. Balances themselves are kept by the currencies' traders.
#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Engine {
class Scope;
}

namespace Core {

class IMoney {
public:
    virtual ~IMoney() = default;

    virtual std::string_view Currency() const = 0;
    virtual double Amount() const = 0;
    virtual void SetAmount(double amount) = 0;
    // As players read it, with its icon or colour.
    virtual std::string Formatted() const = 0;
    virtual std::shared_ptr<IMoney> Clone() const = 0;
    // So many times this amount, as a whole number. Money without an amount stays as it is.
    virtual std::shared_ptr<IMoney> Multiply(double) const { return Clone(); }

    // What it is paid from. Parts of one price that share a balance are tested together.
    virtual std::string Balance() const { return std::string(Currency()); }
    // Fills what it needs of its surroundings to show itself.
    virtual void Inject(Engine::Scope& scope);
};

// Money as it is handed around.
using Money = std::shared_ptr<const IMoney>;

} // namespace Core
