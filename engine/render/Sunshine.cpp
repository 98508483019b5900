#include "engine/render/Sunshine.h"

#include "engine/render/Areas.h"
#include "engine/render/SceneShaders.h"

namespace Engine {

Sunshine::Sunshine(const StillScene& still)
    : still(still), program(SceneShaders::ShadowVertex, SceneShaders::ShadowFragment) {}

void Sunshine::Turn(Sun& sun, const SceneLight& light, const Span& land) {
    sun.light = light;
    sun.land = land;
    sun.toSun = (CameraView::Right * light.toSun.x + Vector3{0, light.toSun.y, 0} + CameraView::Away * light.toSun.z)
                    .Normalized();
    sun.view = SunView(land, sun.toSun);
}

void Sunshine::Use(const Sun& sun) const {
    program.Use();
    for (size_t i = 0; const char* const axis : {"across", "up", "away"}) {
        const Vector3 along = sun.view.axes[i];
        glUniform4f(program[axis], along.x, along.y, along.z, sun.view.starts[i]);
        ++i;
    }
}

void Sunshine::Set(const SceneLight& light, const Span& land) {
    reached.reset();
    Turn(now, light, land);
    Use(now);
    now.shadows.Clear();
    now.shadows.Add(ShadowMap::All, [this] {
        for (const auto& [place, cell] : still.Cells())
            cell.batch.Draw(SceneBatch::Part::Casting);
    });
}

bool Sunshine::Approach(const SceneLight& light, const Span& land) {
    constexpr size_t Frames = 6;
    const auto& cells = still.Cells();
    auto cell = cells.begin();
    if (reached) {
        cell = cells.upper_bound(*reached);
    } else if (Is(light, land)) {
        return false;
    } else {
        Turn(next, light, land);
        next.shadows.Clear();
        missed.clear();
    }
    Use(next);
    next.shadows.Add(ShadowMap::All, [&] {
        for (size_t left = cells.size() / Frames + 1; left > 0 && cell != cells.end(); --left, ++cell) {
            cell->second.batch.Draw(SceneBatch::Part::Casting);
            reached = cell->first;
        }
    });
    if (cell != cells.end())
        return false;
    Replace(next, missed);
    std::swap(now, next);
    reached.reset();
    return true;
}

void Sunshine::Renew() {
    now.land = {};
    reached.reset();
}

void Sunshine::Change(std::span<const Bounds> boxes) {
    Replace(now, boxes);
    if (reached)
        missed.insert(missed.end(), boxes.begin(), boxes.end());
}

void Sunshine::Replace(const Sun& sun, std::span<const Bounds> boxes) const {
    Use(sun);
    for (const Rect& part : AreasOf(boxes, [&](const Bounds& box) { return sun.view.PartAt(box); }))
        sun.shadows.Replace(part, [&] {
            for (const auto& [place, cell] : still.Cells())
                if (sun.view.PartAt(cell.all).Overlaps(part))
                    cell.batch.Draw(SceneBatch::Part::Casting);
        });
}

} // namespace Engine
