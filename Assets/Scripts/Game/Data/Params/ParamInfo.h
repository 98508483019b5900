// What the game knows of a parameter: its range, how effects change it, how players read it, and which other parameters
// cap it or make it grow.
#pragma once

#include "Core/Arithmetics/DoubleRange.h"
#include "Game/Data/Ids/Ids.h"
#include "engine/runtime/Geometry.h"

#include <limits>

namespace Game::Data {

enum class ParamBehaviour {
    Simple = 1,      // a plain value, changed once by each effect
    Accumulator = 2, // a sum of additions and multipliers that can be taken back
};

// Which changes the multipliers of the simulation apply to.
enum class ParamCharge { Negative = -1, Neutral = 0, Positive = 1 };

enum class ParamFormat {
    Precision = 0,
    PostfixNotation = 1,         // 12.3K
    DurationColon = 2,           // 1:02:03
    DurationCompact = 3,         // the largest unit alone
    GroupedPrecision = 4,        // 12 346
    DurationCompactExtended = 5, // the two largest units
    Percent = 10,
};

enum class LinkedParamPurpose { Capacity = 0, Generator = 1 };

struct LinkedParam {
    LinkedParamPurpose purpose = LinkedParamPurpose::Capacity;
    ParamId* param = nullptr;

    static void Describe(Engine::Description<LinkedParam>& d);
};

// What holds a resource, and what produces it.
struct ResourceInfo {
    ParamId *container = nullptr, *generator = nullptr;

    static void Describe(Engine::Description<ResourceInfo>& d);
};

class ParamInfo {
public:
    ParamId* id = nullptr;
    Core::DoubleRange range{-std::numeric_limits<double>::infinity(), std::numeric_limits<double>::infinity()};
    std::string icon;
    Engine::Color iconColor;
    Engine::Color additionalColor;
    ParamCharge charge = ParamCharge::Neutral;
    ParamFormat format = ParamFormat::Precision;
    int precision = 0; // decimals
    double unit = 1;   // so much of it players read as 1: a minute of the resort's clock is a real second
    std::vector<ParamsContainerId*> persistentContainers;
    double groupedMinValue = 10000; // from here on GroupedPrecision groups
    ParamBehaviour behaviour = ParamBehaviour::Accumulator;
    std::vector<LinkedParam> links;

    // Whether containers of that kind keep the parameter's value in the save.
    bool IsPersistent(const ParamsContainerId* container) const;
    // This parameter's capacity or generator; none when it has none.
    ParamId* TryGet(LinkedParamPurpose purpose) const;
    // The parameter whose capacity or generator this one is.
    ParamId* TryGetInverse(LinkedParamPurpose purpose) const;
    void AddBackLink(LinkedParam link) { backlinks.push_back(link); }

    std::string FormatValue(double value) const;
    // The icon as rich text.
    std::string GetIcon() const { return GetIcon(iconColor); }
    std::string GetIcon(const Engine::Color& color) const;
    // The icon, then the text or value.
    std::string FormatLabel(double value) const { return FormatLabel(FormatValue(value)); }
    std::string FormatLabel(double value, const Engine::Color& color) const {
        return FormatLabel(FormatValue(value), color);
    }
    std::string FormatLabel(const std::string& text) const { return FormatLabel(text, iconColor); }
    std::string FormatLabel(const std::string& text, const Engine::Color& color) const {
        return GetIcon(color) + " " + text;
    }

    static void Describe(Engine::Description<ParamInfo>& d);

private:
    std::vector<LinkedParam> backlinks;
};

} // namespace Game::Data
