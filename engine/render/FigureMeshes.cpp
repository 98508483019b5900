#include "engine/render/FigureMeshes.h"

namespace Engine {

FigureMeshes::Known& FigureMeshes::Find(const std::shared_ptr<const Figure>& figure) {
    auto found = meshes.find(figure);
    if (found == meshes.end())
        found = meshes.emplace(figure, Known{FigureMesh(*figure, detail), detail, {}}).first;
    return found->second;
}

const FigureMesh& FigureMeshes::Of(const std::shared_ptr<const Figure>& figure) {
    return Find(figure).mesh;
}

const FigureMesh& FigureMeshes::ShadowOf(const std::shared_ptr<const Figure>& figure) {
    constexpr float PixelsPerMeter = 9;
    Known& known = Find(figure);
    if (!known.shadow)
        known.shadow.emplace(*figure, PixelsPerMeter);
    return *known.shadow;
}

void FigureMeshes::SetDetail(float pixelsPerMeter) {
    isRefined &= detail == pixelsPerMeter || meshes.empty();
    detail = pixelsPerMeter;
}

bool FigureMeshes::Refine(int count) {
    if (isRefined)
        return false;
    for (auto& [figure, known] : meshes) {
        if (known.detail == detail)
            continue;
        if (count-- == 0)
            return true;
        known.mesh = FigureMesh(*figure, detail);
        known.detail = detail;
    }
    isRefined = true;
    return true;
}

void FigureMeshes::Tidy() {
    std::erase_if(meshes, [](const auto& entry) { return entry.first.use_count() == 1; });
}

} // namespace Engine
