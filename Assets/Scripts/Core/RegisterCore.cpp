#include "Core/RegisterCore.h"

#include "Core/Arithmetics/Sequences.h"

namespace Core {

void RegisterCore() {
    RegisterSequences();
}

} // namespace Core
