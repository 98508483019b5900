// The light in which all that stands still is seen, and the shadows that fall there. Another light throws all of them
// anew, which takes half as long as a frame may: it comes within some frames, and until then the old one stays.
#pragma once

#include "engine/render/ShadowMap.h"
#include "engine/scene/Sunlight.h"

namespace Engine {

class Sunshine {
public:
    explicit Sunshine(const StillScene& still);

    const SceneLight& Light() const { return now.light; }
    Vector3 ToSun() const { return now.toSun; }
    // The way of a shadow from a height of one metre.
    Vector3 Fall() const { return now.toSun / -now.toSun.y; }
    const SunView& View() const { return now.view; }
    GLuint Shadows() const { return now.shadows.Texture(); }

    // Whether it is this light, on all of this land, which is given along the picture's directions.
    bool Is(const SceneLight& light, const Span& land) const { return now.light == light && now.land == land; }
    // Becomes so at once.
    void Set(const SceneLight& light, const Span& land);
    // Does some of the work that leads there. True when another light has come.
    bool Approach(const SceneLight& light, const Span& land);
    // All shapes became a little finer or coarser: the shadows follow like those of another light.
    void Renew();
    // Something came, changed or went in these boxes.
    void Change(std::span<const Bounds> boxes);

    // What is drawn next throws shadows in the present light.
    void UseForShadows() const { Use(now); }

private:
    struct Sun {
        SceneLight light;
        Span land;
        Vector3 toSun;
        SunView view;
        ShadowMap shadows;
    };
    static void Turn(Sun& sun, const SceneLight& light, const Span& land);
    void Use(const Sun& sun) const;
    void Replace(const Sun& sun, std::span<const Bounds> boxes) const;

    const StillScene& still;
    GlProgram program;
    Sun now, next;
    std::optional<StillScene::Place> reached; // up to this cell the next shadows are there
    std::vector<Bounds> missed;               // changed since the next shadows were begun
};

} // namespace Engine
