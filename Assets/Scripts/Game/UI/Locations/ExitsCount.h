// How many units of a group have left some locations, added up.
#pragma once

#include "Game/Controller/Params/IParam.h"

namespace Game::Controller {
class LocationController;
}
namespace Game::Data {
class ParamId;
}

namespace Game::UI {

class ExitsCount {
public:
    // Calls the method at once, and whenever one of the locations counts another one.
    template <class T>
    void Watch(const Data::ParamId* exitsCountParam, const std::vector<Controller::LocationController*>& locations,
               T* target, void (T::*onChanged)()) {
        Collect(exitsCountParam, locations);
        for (Controller::IParam* const param : params)
            param->OnChanged.AddListener(target, onChanged);
        (target->*onChanged)();
    }
    // As players read it.
    std::string Text() const;

private:
    void Collect(const Data::ParamId* exitsCountParam, const std::vector<Controller::LocationController*>& locations);

    std::vector<Controller::IParam*> params;
};

} // namespace Game::UI
