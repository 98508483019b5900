// The meshes of all figures in the picture, each made once and as fine as the picture shows it.
#pragma once

#include "engine/scene/FigureMesh.h"

#include <map>
#include <memory>
#include <optional>

namespace Engine {

class FigureMeshes {
public:
    // Made when it is first asked for.
    const FigureMesh& Of(const std::shared_ptr<const Figure>& figure);
    // A coarser one: nobody sees the difference in a soft shadow that moves.
    const FigureMesh& ShadowOf(const std::shared_ptr<const Figure>& figure);

    // How many pixels a metre has from now on. Meshes that are there already stay in use until they are refined.
    void SetDetail(float pixelsPerMeter);
    float Detail() const { return detail; }
    bool IsRefined() const { return isRefined; }
    // Makes up to so many meshes anew for the present detail. False when there was nothing to do.
    bool Refine(int count);
    // Drops the meshes of figures that nobody shows any more.
    void Tidy();

private:
    struct Known {
        FigureMesh mesh;
        float detail;
        std::optional<FigureMesh> shadow;
    };
    Known& Find(const std::shared_ptr<const Figure>& figure);

    float detail = 0;
    std::map<std::shared_ptr<const Figure>, Known> meshes;
    bool isRefined = true;
};

} // namespace Engine
