// How the modules table's column names become parameters.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Game::Data {

// A column of the table, for one module.
struct ModuleColumn {
    std::string_view name;
    const LocationId* location;
    const ModuleId* module;
    int moduleIndex;
};

struct ResolvedParam {
    ParamId* param = nullptr; // none when the column says nothing to the resolver
    double multiplier = 1;    // of the cells
    bool isCost = false;
};

class IParamResolver {
public:
    virtual ~IParamResolver() = default;
    virtual ResolvedParam Resolve(const ModuleColumn& column) const = 0;

    static void Describe(Engine::Description<IParamResolver>&) {}
};

// By the parameter's name. "MoneySoft_cost" is a price: 500 there takes 500.
class ByNameResolver final : public IParamResolver {
public:
    ResolvedParam Resolve(const ModuleColumn& column) const override;
    static void Describe(Engine::Description<ByNameResolver>& d);
};

// Names that match the pattern mean different parameters for different modules.
class ByContextResolver final : public IParamResolver {
public:
    struct Resolution {
        LocationId* locationId = nullptr; // none: any
        ModuleId* moduleId = nullptr;     // none: any
        int moduleIndexLimit = 0;         // only for modules below that index; 0: for all
        ParamId* paramId = nullptr;

        static void Describe(Engine::Description<Resolution>& d);
    };

    ResolvedParam Resolve(const ModuleColumn& column) const override;
    static void Describe(Engine::Description<ByContextResolver>& d);

private:
    std::string pattern; // a regular expression, to be found anywhere in the name
    std::vector<Resolution> resolutions;
};

} // namespace Game::Data
