// Values that the program keeps for graphs: one on each unit ("unit"), and one above them all for what they share
// ("location"). Graphs read "food" of "unit" as $unit.food, once GraphTable::Variable has named it.
#pragma once

#include "engine/graph/GraphType.h"
#include "engine/scene/Component.h"

namespace Engine {

class GraphVariables final : public Component {
public:
    const std::string& Name() const { return name; }
    // Throws std::logic_error when there is no such value, or when it is of another type.
    template <class T>
    void Set(std::string_view variable, const T& value) {
        Set(variable, GraphForm<T>::To(value), GraphType::Of<T>());
    }
    // Nothing until it is set.
    const GraphValue& Get(size_t index) const;

    // The nearest one of that name on the object or above it; none when there isn't one.
    static GraphVariables* Find(const SceneObject& object, std::string_view name);

    static void Describe(Description<GraphVariables>& d);

private:
    void Set(std::string_view variable, GraphValue value, const GraphType& type);

    std::string name = "unit";
    std::vector<GraphValue> values;
};

} // namespace Engine
