#pragma once

namespace Korvane::TestingGameplay {

// Makes the panel's components and operations known to files.
void RegisterTestPanel();

} // namespace Korvane::TestingGameplay
