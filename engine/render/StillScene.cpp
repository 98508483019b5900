#include "engine/render/StillScene.h"

#include "engine/render/HeightMap.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace Engine {
namespace {

constexpr float CellSize = 2; // metres

// Around all that only one of the two lists has; none when they are the same.
std::optional<Bounds> Difference(const std::vector<SceneFigure>& a, const std::vector<SceneFigure>& b) {
    std::optional<Bounds> bounds;
    const auto add = [&](const std::vector<SceneFigure>& from, const std::vector<SceneFigure>& to) {
        for (size_t i = 0; i < from.size(); ++i)
            if ((i >= to.size() || from[i] != to[i]) && std::ranges::find(to, from[i]) == to.end()) {
                const Bounds box = from[i].place.Around(from[i].figure->GetBounds());
                bounds = bounds ? bounds->Joined(box) : box;
            }
    };
    add(a, b);
    add(b, a);
    return bounds;
}

} // namespace

void Span::Add(Vector3 place) {
    low = {std::min(low.x, place.x), std::min(low.y, place.y), std::min(low.z, place.z)};
    high = {std::max(high.x, place.x), std::max(high.y, place.y), std::max(high.z, place.z)};
}

void Span::Add(const Span& other) {
    if (other.IsEmpty())
        return;
    Add(other.low);
    Add(other.high);
}

bool Span::Contains(const Span& other) const {
    return other.IsEmpty() || (low.x <= other.low.x && low.y <= other.low.y && low.z <= other.low.z &&
                               high.x >= other.high.x && high.y >= other.high.y && high.z >= other.high.z);
}

std::vector<Bounds> StillScene::Set(std::span<const SceneFigure> figures, size_t count) {
    std::map<Place, std::vector<SceneFigure>> sorted;
    for (const auto& [place, cell] : cells)
        sorted[place]; // some may stand empty from now on
    for (const SceneFigure& figure : figures) {
        const Vector2 at = Across(figure.place.at) / CellSize;
        sorted[{int(std::floor(at.y)), int(std::floor(at.x))}].push_back(figure);
    }
    std::vector<Bounds> changes;
    for (auto& [place, now] : sorted) {
        if (changes.size() == count)
            break;
        Cell& cell = cells[place];
        const std::optional<Bounds> change = Difference(cell.figures, now);
        if (!change)
            continue;
        changes.push_back(*change);
        cell.figures = std::move(now);
        if (cell.figures.empty())
            cells.erase(place);
        else
            Build(cell);
    }
    return changes;
}

bool StillScene::Refine(int count) {
    bool isAtWork = false;
    for (auto& [place, cell] : cells) {
        if (cell.detail == meshes.Detail())
            continue;
        if (count-- == 0)
            break;
        Build(cell);
        isAtWork = true;
    }
    return isAtWork;
}

void StillScene::Build(Cell& cell) {
    SceneMesh& mesh = cell.mesh;
    mesh.Clear();
    for (const SceneFigure& item : cell.figures)
        mesh.Add(meshes.Of(item.figure), item.pose, item.place, item.tint, item.glow);
    mesh.SortByDistance(mesh.solid);
    mesh.SortByDistance(mesh.floors);
    cell.batch.Set(mesh, GL_STATIC_DRAW);
    cell.detail = meshes.IsRefined() ? meshes.Detail() : 0;

    Span all;
    cell.land = cell.landInPicture = {};
    for (const SceneMesh::Vertex& vertex : mesh.vertices) {
        const Vector3 at = vertex.position;
        all.Add(at);
        if (at.y < HeightMap::Shore)
            continue;
        cell.land.Add(at);
        cell.landInPicture.Add(Vector3{Dot(at, CameraView::Right), at.y, Dot(at, CameraView::Away)});
    }
    cell.all = Bounds::Between(all.low, all.high);
    Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const auto* const corners : {&mesh.solid, &mesh.floors, &mesh.water})
        for (const uint32_t corner : *corners) {
            const Vector2 at = Across(mesh.vertices[corner].position);
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
    cell.area = {low.x, low.y, std::max(high.x - low.x, 0.0f), std::max(high.y - low.y, 0.0f)};
}

} // namespace Engine
