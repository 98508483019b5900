#include "engine/render/FigureMeshes.h"

namespace Engine {

const FigureMesh& FigureMeshes::Of(const std::shared_ptr<const Figure>& figure) {
    auto found = meshes.find(figure);
    if (found == meshes.end())
        found = meshes.emplace(figure, Known{FigureMesh(*figure, detail), detail}).first;
    return found->second.mesh;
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
        known = {FigureMesh(*figure, detail), detail};
    }
    isRefined = true;
    return true;
}

void FigureMeshes::Tidy() {
    std::erase_if(meshes, [](const auto& entry) { return entry.first.use_count() == 1; });
}

} // namespace Engine
