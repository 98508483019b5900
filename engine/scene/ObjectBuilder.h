// Builds objects from a record in which all parts are put in. Works in steps, so that a large scene doesn't hold up the
// frames while it loads; nothing of it is alive before Finish.
#pragma once

#include "engine/scene/SceneObject.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

class ObjectBuilder {
public:
    // `where` names the record in errors.
    ObjectBuilder(std::shared_ptr<const Json> record, std::string where);
    ~ObjectBuilder();

    // Builds so many more objects, then fills as many components. False when nothing is left to do.
    bool Step(int count);
    // How much is done, from 0 to 1.
    float Progress() const;
    // Does what is left and gives the topmost object, not yet alive.
    SceneObject& Finish();

private:
    // The top of a file or of a part that was put into it: what paths begin at.
    struct Top {
        SceneObject* object;
        int outer;
        std::string part; // its name; none for the file itself
    };
    struct Build {
        const Json* record;
        SceneObject* object;
        int top;
    };
    struct Fill {
        Component* component;
        const Json* fields;
        int top;
    };

    void Set(const Build& build);
    void AddComponents(const Build& build, const std::string& key, const Json& value);
    void Load(const Fill& fill);
    // Where a mistake may stand: the file with the object, and the part that the object comes from.
    std::string PlaceOf(const SceneObject& object, int top) const;

    std::shared_ptr<const Json> record;
    std::string where;
    SceneObject* object; // until it is handed over
    std::vector<Top> tops;
    std::vector<Build> builds; // the last one comes next
    std::vector<Fill> fills;   // in the order of the file
    size_t built = 0, filled = 0, all = 0;
};

} // namespace Engine
