#include "Game/Controller/Params/IParam.h"

#include "Game/Data/Params/ParamInfo.h"
#include "engine/runtime/Numbers.h"

namespace Game::Controller {

std::string IParam::FormattedValue() const {
    return info ? info->FormatValue(value) : Engine::FormatNumber(value);
}

} // namespace Game::Controller
