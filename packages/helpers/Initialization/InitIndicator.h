// Keeps in mind which indicators are initialized, for those that don't do so themselves:
//
//     bool IsInitialized() const override { return InitIndicator::IsInitialized(*this); }
#pragma once

#include "packages/helpers/Initialization/IInitIndicator.h"

namespace Korvane::Helpers::InitIndicator {

// Tells those who wait for the indicator. It takes its word back before it ends.
void SetInitialized(IInitIndicator& indicator, bool isInitialized);
bool IsInitialized(const IInitIndicator& indicator);

} // namespace Korvane::Helpers::InitIndicator
