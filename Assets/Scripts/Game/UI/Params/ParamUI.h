// Writes a parameter of the simulation into a text: its icon and value, and what an upgrade would change about it, in
// the colour of good or bad news.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

#include <optional>

namespace Engine {
class Icon;
class Text;
} // namespace Engine
namespace Game::Data {
class ParamId;
class ParamInfo;
class ParamsInfo;
class StyleInfo;
} // namespace Game::Data

namespace Game::UI {

class ParamUI : public Engine::Component {
public:
    // Unless another is given in the file, the text on the same object.
    Engine::Text& Label();

    // "[icon] Comfort"; "[icon] some text"; "[icon] 12.3K"
    void Show(const Data::ParamId& id);
    void Show(const Data::ParamId& id, const std::string& text);
    void Show(const Data::ParamId& id, double value);
    // "[icon] Comfort +20"; without a gain, only its name.
    void ShowGain(const Data::ParamId& id, double gain);
    // "[icon] 100 +20", or with `multiplier` "[icon] 2 x1.5". The base colour is for the label as a whole; the dark
    // colours of the change are for light backgrounds.
    void Show(const Data::ParamId& id, double currentValue, double nextValue, bool multiplier,
              std::optional<Engine::Color> baseColor = {}, bool darkChangeColors = false);

    static std::string LocalizeParamId(const Data::ParamId& id);

    // All may be left out: "label"; "icon" takes the icon out of the text; "nameLabel" shows the parameter's name too.
    static void Describe(Engine::Description<ParamUI>& d);

private:
    std::string FormatChange(const Data::ParamInfo& info, double currentValue, double nextValue, bool multiplier,
                             bool darkChangeColors) const;

    // The text with the parameter's icon before it, unless that stands on its own.
    std::string WithIcon(const Data::ParamInfo& info, const std::string& text);

    Engine::Ref<Engine::Text> label, nameLabel;
    Engine::Ref<Engine::Icon> icon;
    const Data::ParamsInfo* paramsInfo = nullptr;
    const Data::StyleInfo* styleInfo = nullptr;
};

} // namespace Game::UI
