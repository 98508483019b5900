// Parts of a picture that have to be drawn again.
#pragma once

#include "engine/runtime/Geometry.h"

#include <functional>
#include <vector>

namespace Engine {

// Where all these things show. Areas that overlap become one: each takes some time, however small it is.
template <class Things, class F>
std::vector<Rect> AreasOf(const Things& things, F areaOf) {
    std::vector<Rect> areas;
    for (const auto& thing : things) {
        Rect area = std::invoke(areaOf, thing);
        for (size_t i = 0; i < areas.size();)
            if (areas[i].Overlaps(area)) {
                area = area.Joined(areas[i]);
                areas.erase(areas.begin() + ptrdiff_t(i));
                i = 0; // it may reach others by now
            } else {
                ++i;
            }
        areas.push_back(area);
    }
    return areas;
}

} // namespace Engine
