#include "Core/Trade/MoneyKinds.h"

#include "Core/Extensions/DoubleExtensions.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Scope.h"
#include "packages/localization/Localizator.h"

namespace Core {

static std::string Styled(std::string_view style, const std::string& text) {
    return Engine::Format("<style={0}>{1}</style>", style, text);
}

void IMoney::Inject(Engine::Scope& scope) {
    scope.Inject(*this);
}

std::string MoneySoft::Formatted() const {
    return Styled(CurrencyName, ToPostfixNotation(amount));
}
std::shared_ptr<IMoney> MoneySoft::Multiply(double rate) const {
    return std::make_shared<MoneySoft>(Engine::RoundToEven(amount * rate));
}
void MoneySoft::Describe(Engine::Description<MoneySoft>& d) {
    d.Bases<IMoney>();
    d.Both("amount", &MoneySoft::amount);
}

void MoneyHard::SetAmount(double newAmount) {
    amount = Engine::ToInt(newAmount + 0.5);
}
std::string MoneyHard::Formatted() const {
    return Styled(CurrencyName, std::to_string(amount));
}
std::shared_ptr<IMoney> MoneyHard::Multiply(double rate) const {
    return std::make_shared<MoneyHard>(Engine::ToInt(Engine::RoundToEven(amount * rate)));
}
void MoneyHard::Describe(Engine::Description<MoneyHard>& d) {
    d.Bases<IMoney>();
    d.Both("amount", &MoneyHard::amount);
}

void MoneyFree::SetAmount(double newAmount) {
    Engine::Log::Warning(Engine::Format("Trying to set value {0} to {1}", newAmount, "MoneyFree"));
}
std::string MoneyFree::Formatted() const {
    return Styled(CurrencyName, Korvane::Localization::Localizator::Get("MoneyFree"));
}
void MoneyFree::Describe(Engine::Description<MoneyFree>& d) {
    d.Bases<IMoney>();
}

double MoneyComplex::Amount() const {
    return std::numeric_limits<double>::quiet_NaN();
}
void MoneyComplex::SetAmount(double newAmount) {
    Engine::Log::Error(Engine::Format("Cannot set amount '{0}' to complex money", newAmount));
}
std::string MoneyComplex::Formatted() const {
    std::string text;
    for (const auto& part : content)
        text.append(text.empty() ? "" : " ").append(part->Formatted());
    return text;
}
std::shared_ptr<IMoney> MoneyComplex::Clone() const {
    auto copy = std::make_shared<MoneyComplex>();
    for (const auto& part : content)
        copy->content.push_back(part->Clone());
    return copy;
}
std::shared_ptr<IMoney> MoneyComplex::Multiply(double rate) const {
    auto copy = std::make_shared<MoneyComplex>();
    for (const auto& part : content)
        copy->content.push_back(part->Multiply(rate));
    return copy;
}
void MoneyComplex::Inject(Engine::Scope& scope) {
    for (const auto& part : content)
        part->Inject(scope);
}
void MoneyComplex::Describe(Engine::Description<MoneyComplex>& d) {
    d.Bases<IMoney>();
    d.Authored<&MoneyComplex::content>();
}

} // namespace Core
