#include "engine/render/MovingScene.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

// Where a figure can be seen and where its shadow falls: between it and the lowest ground.
Outline OutlineOf(std::span<const SceneMesh::Vertex> casting, Vector3 fall, float foot, const HeightMap& heights) {
    Span reach;
    for (const SceneMesh::Vertex& vertex : casting)
        reach.Add(vertex.position);
    const Vector3 farthest = fall * (reach.high.y - HeightMap::Lowest);
    reach.Add(Span{reach.low + farthest, reach.high + farthest});
    const float ground =
        std::min(heights.LowestBetween({reach.low.x, reach.low.z}, {reach.high.x, reach.high.z}), foot);
    const Vector2 fallAcross = Across(fall);
    Outline outline;
    for (const SceneMesh::Vertex& vertex : casting) {
        const Vector2 at = Across(vertex.position);
        outline.Add(at);
        outline.Add(at + fallAcross * std::max(vertex.position.y - ground, 0.0f));
    }
    return outline;
}

} // namespace

// The nearest first, so that less is drawn in vain.
void MovingScene::Set(std::span<const SceneFigure> figures, const CameraView& view, Vector3 fall,
                      const HeightMap& heights, Squares* shadowed) {
    constexpr float Softness = 2; // pixels around a shadow
    std::vector<std::pair<float, const SceneFigure*>> seen;
    for (const SceneFigure& item : figures) {
        const Matrix& place = item.place;
        const float size = std::max({place.x.Length(), place.y.Length(), place.z.Length()});
        const float around =
            1 + 2 * size * meshes.Of(item.figure).reach; // clips stretch figures; shadows lie beside them
        const Vector3 off = place.at - view.center;
        if (std::abs(Dot(off, CameraView::Right)) < view.width / 2 + around &&
            std::abs(Dot(off, CameraView::Up)) < view.width * view.size.y / view.size.x / 2 + around)
            seen.emplace_back(Dot(off, CameraView::Into), &item);
    }
    std::ranges::stable_sort(seen, {}, [](const auto& each) { return each.first; });

    mesh.Clear();
    castingMesh.Clear();
    if (shadowed)
        shadowed->Clear(view);
    for (const auto& [distance, figure] : seen) {
        const SceneFigure& item = *figure;
        mesh.Add(meshes.Of(item.figure), item.pose, item.place, item.tint, item.glow, false);
        const size_t first = castingMesh.vertices.size();
        castingMesh.AddShadow(meshes.ShadowOf(item.figure), item.pose, item.place);
        const auto casting = std::span(castingMesh.vertices).subspan(first);
        if (shadowed && !casting.empty())
            shadowed->Add(OutlineOf(casting, fall, item.place.at.y, heights), Softness);
    }
    batch.Set(mesh, GL_STREAM_DRAW);
    castingBatch.Set(castingMesh, GL_STREAM_DRAW);
}

} // namespace Engine
