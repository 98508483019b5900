#include "engine/render/SceneRenderer.h"

#include "engine/render/HeightMap.h"
#include "engine/render/SceneShaders.h"

#include <algorithm>
#include <cstring>

namespace Engine {
namespace {

constexpr float Depth = 80; // metres before and behind the picture's centre
constexpr int ShadowWidth = 1024, ShadowHeight = 1536;

// The record that the shaders call Frame.
struct Four {
    Four() = default;
    Four(Vector3 v, float w = 0) : x(v.x), y(v.y), z(v.z), w(w) {}
    Four(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}
    Four operator*(float f) const { return {x * f, y * f, z * f, w * f}; }
    float x = 0, y = 0, z = 0, w = 0;
};
// A soft round patch on the ground. Its colour covers what is there as far as its last part says, and adds the rest.
struct Disc {
    Four placeAndRadius, color;
};
struct FrameRecord {
    Four toPicture[4];
    Four origin, perX, perY, perDepth;
    Four shadowX, shadowY, shadowDepth;
    Four toSun, sun, sky, bounce, rim, distance;
    Four heightsPlace, heightsRange;
    Four shadowTexelSeconds;
};

Four Squared(Color c, float power = 1) {
    return Four{c.r * c.r * power, c.g * c.g * power, c.b * c.b * power, 1};
}

constexpr Rect Everywhere{-1e6f, -1e6f, 2e6f, 2e6f};

Vector3 SunInWorld(const SceneLight& light) {
    return (CameraView::Right * light.toSun.x + Vector3{0, light.toSun.y, 0} + CameraView::Away * light.toSun.z)
        .Normalized();
}

// Moves the view by less than a pixel, so that all that stands still keeps its pixels when the camera moves. Its depth
// changes in large steps only.
CameraView OnWholePixels(CameraView view, Vector2 pixels) {
    const auto along = [&](Vector3 axis, float step) {
        return axis * (std::round(Dot(view.center, axis) / step) * step);
    };
    const float meters = view.width / pixels.x;
    view.center = along(CameraView::Right, meters) + along(CameraView::Up, meters) + along(CameraView::Into, Depth / 2);
    return view;
}

void MakeDepthMap(GLuint texture, GLuint target) {
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, ShadowWidth, ShadowHeight);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
    const GLenum none = GL_NONE;
    glDrawBuffers(1, &none);
}

} // namespace

void SceneRenderer::Batch::Set(const SceneMesh& mesh, GLenum usage) {
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(mesh.vertices.size() * sizeof(SceneMesh::Vertex)), mesh.vertices.data(),
                 usage);
    const auto attribute = [](GLuint at, GLint size, GLenum type, size_t offset) {
        glEnableVertexAttribArray(at);
        glVertexAttribPointer(at, size, type, type != GL_FLOAT, sizeof(SceneMesh::Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, offsetof(SceneMesh::Vertex, position));
    attribute(1, 3, GL_BYTE, offsetof(SceneMesh::Vertex, normal));
    attribute(2, 1, GL_UNSIGNED_BYTE, offsetof(SceneMesh::Vertex, glow));
    attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(SceneMesh::Vertex, color));

    casting = mesh.casting.size();
    solid = casting + mesh.solid.size();
    floors = solid + mesh.floors.size();
    all = floors + mesh.water.size();
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(all * 4), nullptr, usage);
    size_t offset = 0;
    for (const auto* list : {&mesh.casting, &mesh.solid, &mesh.floors, &mesh.water}) {
        glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, GLintptr(offset), GLsizeiptr(list->size() * 4), list->data());
        offset += list->size() * 4;
    }
}

void SceneRenderer::Batch::Draw(size_t first, size_t end) const {
    if (first == end)
        return;
    glBindVertexArray(array);
    glDrawElements(GL_TRIANGLES, GLsizei(end - first), GL_UNSIGNED_INT, reinterpret_cast<const void*>(first * 4));
}

SceneRenderer::SceneRenderer(int samples)
    : samples(samples), solid(SceneShaders::SceneVertex, SceneShaders::SolidFragment),
      floor(SceneShaders::SceneVertex, SceneShaders::FloorFragment),
      shadow(SceneShaders::ShadowVertex, SceneShaders::ShadowFragment),
      cast(SceneShaders::FinishVertex, SceneShaders::CastFragment),
      disc(SceneShaders::DiscVertex, SceneShaders::DiscFragment),
      finish(SceneShaders::FinishVertex, SceneShaders::FinishFragment) {
    for (const GlProgram* program : {&solid, &floor, &shadow, &cast, &disc}) {
        glUniformBlockBinding(*program, glGetUniformBlockIndex(*program, "Frame"), 0);
        program->Use();
        constexpr const char* Textures[] = {"stillShadows", "movingShadows", "heights", "lighted", "shaded", "depths"};
        for (GLint unit = 0; const char* const texture : Textures)
            glUniform1i((*program)[texture], unit++);
    }
    glBindBuffer(GL_UNIFORM_BUFFER, frame);
    glBufferData(GL_UNIFORM_BUFFER, sizeof(FrameRecord), nullptr, GL_DYNAMIC_DRAW);

    glBindVertexArray(discArray);
    glBindBuffer(GL_ARRAY_BUFFER, discs);
    for (const GLuint part : {0u, 1u}) {
        glEnableVertexAttribArray(part);
        glVertexAttribPointer(part, 4, GL_FLOAT, false, sizeof(Disc),
                              reinterpret_cast<const void*>(part * sizeof(Four)));
        glVertexAttribDivisor(part, 1);
    }

    const GlTarget target;
    MakeDepthMap(stillShadows, stillShadowsTarget);
    MakeDepthMap(movingShadows, movingShadowsTarget);
    glBindTexture(GL_TEXTURE_2D, heights);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, HeightMap::Size, HeightMap::Size);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void SceneRenderer::SetStill(std::span<const SceneFigure> figures) {
    still.assign(figures.begin(), figures.end());
    stillIsOld = true;
}

const FigureMesh& SceneRenderer::MeshOf(const std::shared_ptr<const Figure>& figure) {
    return meshes.try_emplace({figure, detail}, *figure, detail).first->second;
}

void SceneRenderer::BuildStill() {
    scratch.Clear();
    for (const SceneFigure& item : still)
        scratch.Add(MeshOf(item.figure), item.pose, item.place, item.tint, item.glow);
    solidPatches = scratch.SortIntoPatches(scratch.solid);
    floorPatches = scratch.SortIntoPatches(scratch.floors);
    stillBatch.Set(scratch, GL_STATIC_DRAW);

    const HeightMap map(scratch);
    glBindTexture(GL_TEXTURE_2D, heights);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, HeightMap::Size, HeightMap::Size, GL_RGBA, GL_UNSIGNED_BYTE,
                    map.texels.data());
    heightsPlace = {map.corner.x, map.corner.y, 1 / map.width};

    low = {1e9f, 1e9f, 1e9f};
    high = -low;
    for (const SceneMesh::Vertex& vertex : scratch.vertices) {
        if (vertex.position.y < HeightMap::Shore)
            continue; // the sea has no end
        const Vector3 p{Dot(vertex.position, CameraView::Right), vertex.position.y,
                        Dot(vertex.position, CameraView::Away)};
        low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    if (low.x > high.x)
        low = high = {};
    low -= {1, 0, 1}; // room for what moves
    high += {1, 1, 1};
}

// What can be seen, or throws its shadow there; the nearest first, so that less is drawn in vain. With the places in
// the picture where the shadows fall: between the figures and the lowest ground.
void SceneRenderer::BuildMoving(std::span<const SceneFigure> moving, const CameraView& view, const SceneLight& light) {
    scratch.Clear();
    casts.clear();
    const Vector3 sun = SunInWorld(light), fall = sun / -sun.y;
    std::vector<std::pair<float, const SceneFigure*>> seen;
    for (const SceneFigure& item : moving) {
        const Matrix& place = item.place;
        const float size = std::max({place.x.Length(), place.y.Length(), place.z.Length()});
        const float around = 1 + 2 * size * MeshOf(item.figure).reach; // clips stretch figures; shadows lie beside them
        const Vector3 off = place.at - view.center;
        if (std::abs(Dot(off, CameraView::Right)) < view.width / 2 + around &&
            std::abs(Dot(off, CameraView::Up)) < view.width * view.size.y / view.size.x / 2 + around)
            seen.emplace_back(Dot(off, CameraView::Into), &item);
    }
    std::ranges::stable_sort(seen, {}, [](const auto& each) { return each.first; });
    for (const auto& [distance, figure] : seen) {
        const SceneFigure& item = *figure;
        const size_t first = scratch.vertices.size(), casting = scratch.casting.size();
        scratch.Add(MeshOf(item.figure), item.pose, item.place, item.tint, item.glow);
        if (scratch.casting.size() == casting)
            continue;
        Vector2 least{1e9f, 1e9f}, most = -least;
        for (size_t i = first; i < scratch.vertices.size(); ++i) {
            const Vector3 at = scratch.vertices[i].position, end = at + fall * std::max(at.y - low.y, 0.0f);
            for (const Vector3 place : {at, end}) {
                const Vector2 p{Dot(place, CameraView::Right), Dot(place, CameraView::Up)};
                least = {std::min(least.x, p.x), std::min(least.y, p.y)};
                most = {std::max(most.x, p.x), std::max(most.y, p.y)};
            }
        }
        casts.push_back({least.x, least.y, most.x - least.x, most.y - least.y});
    }
    movingBatch.Set(scratch, GL_STREAM_DRAW);
}

void SceneRenderer::SendFrame(const CameraView& view, const SceneLight& light, Vector2 pixels, float seconds) {
    FrameRecord record;
    // A place's share of the picture's width, height and depth, from -1 to 1, as rows; matrices go by columns.
    const Vector3 rows[] = {CameraView::Right * (2 / view.width),
                            CameraView::Up * (2 * pixels.x / pixels.y / view.width), CameraView::Into / Depth};
    const Vector3 offset{-Dot(rows[0], view.center), -Dot(rows[1], view.center), -Dot(rows[2], view.center)};
    record.toPicture[0] = {rows[0].x, rows[1].x, rows[2].x, 0};
    record.toPicture[1] = {rows[0].y, rows[1].y, rows[2].y, 0};
    record.toPicture[2] = {rows[0].z, rows[1].z, rows[2].z, 0};
    record.toPicture[3] = {offset, 1};

    const float meters = view.width / pixels.x;
    record.perX = CameraView::Right * meters;
    record.perY = CameraView::Up * meters;
    record.perDepth = CameraView::Into * (2 * Depth);
    record.origin = view.center - CameraView::Right * (view.width / 2) - CameraView::Up * (meters * pixels.y / 2) -
                    CameraView::Into * Depth;

    // The map of shadows lies over everything that can cast one, its rows parallel to those of the picture.
    const Vector3 sun = SunInWorld(light);
    const Vector3 along = (CameraView::Right - sun * Dot(CameraView::Right, sun)).Normalized();
    const Vector3 axes[] = {along, Cross(sun, along), -sun};
    Four* const shadowRows[] = {&record.shadowX, &record.shadowY, &record.shadowDepth};
    for (size_t i = 0; i < 3; ++i) {
        float least = 1e9f, most = -1e9f;
        for (int corner = 0; corner < 8; ++corner) {
            const Vector3 at = CameraView::Right * (corner & 1 ? low.x : high.x) +
                               Vector3{0, corner & 2 ? low.y : high.y, 0} +
                               CameraView::Away * (corner & 4 ? low.z : high.z);
            least = std::min(least, Dot(at, axes[i]));
            most = std::max(most, Dot(at, axes[i]));
        }
        *shadowRows[i] = {axes[i] / (most - least), -least / (most - least)};
    }
    record.shadowTexelSeconds = {1.0f / ShadowWidth, 1.0f / ShadowHeight, seconds, 0};

    record.toSun = sun;
    record.sun = Squared(light.sun, light.sunPower);
    record.sky = Squared(light.sky, light.skyPower);
    record.bounce = Squared(light.bounce, light.bouncePower);
    record.rim = Squared(light.rim, light.rimPower);
    record.distance = Squared(light.distance);
    record.heightsPlace = heightsPlace;
    record.heightsRange = {HeightMap::Lowest, HeightMap::Highest - HeightMap::Lowest, 0, 0};
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, frame);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, sizeof record, &record);
}

void SceneRenderer::DrawShadows(const Batch& batch, GLuint target) const {
    shadow.Use();
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(0, 0, ShadowWidth, ShadowHeight);
    glClear(GL_DEPTH_BUFFER_BIT);
    // The map's edge stays clear: all that lies beyond the map reads what stands there.
    glScissor(1, 1, ShadowWidth - 2, ShadowHeight - 2);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1, 2);
    batch.Draw(0, batch.casting);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glDisable(GL_SCISSOR_TEST);
}

// All but the water, as far as it reaches into this part of the picture, which is given in metres.
void SceneRenderer::DrawStill(const Rect& area) const {
    const auto draw = [&](const GlProgram& program, const std::vector<SceneMesh::Patch>& patches, size_t start) {
        program.Use();
        for (size_t i = 0; i < patches.size(); ++i) {
            const size_t first = i;
            while (i < patches.size() && patches[i].area.Overlaps(area))
                ++i;
            if (i > first)
                stillBatch.Draw(start + patches[first].first, start + patches[i - 1].first + patches[i - 1].count);
        }
    };
    draw(solid, solidPatches, stillBatch.casting);
    draw(floor, floorPatches, stillBatch.solid);
}

// The view's middle lies on a whole pixel, so what has been drawn can move along with it.
void SceneRenderer::KeepStill(const CameraView& view, const SceneLight& light) {
    const int width = picture->Width(), height = picture->Height();
    const float pixelsPerMeter = float(width) / view.width;
    const Vector3 moved = (view.center - keptView.center) * pixelsPerMeter;
    const int right = int(std::lround(Dot(moved, CameraView::Right))),
              up = int(std::lround(Dot(moved, CameraView::Up)));
    const bool isNew = keptIsOld || view.width != keptView.width || std::abs(Dot(moved, CameraView::Into)) > 0.5f ||
                       std::abs(right) >= width || std::abs(up) >= height;
    if (!isNew && right == 0 && up == 0)
        return;

    struct Part {
        int x, y, width, height;
    };
    std::vector<Part> missing;
    if (isNew) {
        missing.push_back({0, 0, width, height});
    } else {
        std::swap(kept, spare);
        kept->Copy(*spare, -right, -up);
        missing.push_back({right > 0 ? width - right : 0, 0, std::abs(right), height});
        missing.push_back({0, up > 0 ? height - up : 0, width, std::abs(up)});
    }
    glBindFramebuffer(GL_FRAMEBUFFER, movingShadowsTarget);
    glClear(GL_DEPTH_BUFFER_BIT); // no shadow of anything that moves stays in the picture
    kept->Bind();
    glClearColor(light.distance.r, light.distance.g, light.distance.b, 1);
    glEnable(GL_SCISSOR_TEST);
    for (const Part& part : missing) {
        if (part.width == 0 || part.height == 0)
            continue;
        glScissor(part.x, part.y, part.width, part.height);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        const float left = Dot(view.center, CameraView::Right) + (float(part.x) - float(width) / 2) / pixelsPerMeter;
        const float bottom = Dot(view.center, CameraView::Up) + (float(part.y) - float(height) / 2) / pixelsPerMeter;
        DrawStill({left, bottom, float(part.width) / pixelsPerMeter, float(part.height) / pixelsPerMeter});
    }
    glDisable(GL_SCISSOR_TEST);
    keptView = view;
    keptIsOld = false;
}

// The kept picture, and on it the shadows of what moves.
void SceneRenderer::DrawKept() const {
    picture->Copy(*kept);
    picture->Bind();
    glDisable(GL_DEPTH_TEST);
    glActiveTexture(GL_TEXTURE3);
    glBindTexture(GL_TEXTURE_2D, kept->Texture(0));
    glActiveTexture(GL_TEXTURE4);
    glBindTexture(GL_TEXTURE_2D, kept->Texture(1));
    glActiveTexture(GL_TEXTURE5);
    glBindTexture(GL_TEXTURE_2D, kept->Depth());
    cast.Use();
    glBindVertexArray(nothing);
    const float pixelsPerMeter = float(picture->Width()) / keptView.width;
    const Rect all{0, 0, float(picture->Width()), float(picture->Height())};
    const Vector2 corner = Vector2{Dot(keptView.center, CameraView::Right), Dot(keptView.center, CameraView::Up)} -
                           all.Size() / (2 * pixelsPerMeter);
    for (const Rect& area : casts) {
        const Vector2 low = (area.Min() - corner) * pixelsPerMeter, size = area.Size() * pixelsPerMeter;
        if (!all.Overlaps({low.x, low.y, size.x, size.y}))
            continue;
        glViewport(int(low.x) - 1, int(low.y) - 1, int(size.x) + 3, int(size.y) + 3);
        glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    }
    glViewport(0, 0, picture->Width(), picture->Height());
    glEnable(GL_DEPTH_TEST);
}

// Shade under feet and light under lamps.
void SceneRenderer::DrawDiscs(std::span<const SceneFigure> moving, float lampPower) {
    std::vector<Disc> all;
    for (const SceneFigure& item : moving)
        if (item.disc > 0)
            all.push_back({{item.place.at + Vector3{0, 0.02f, 0}, item.disc}, {0.084f, 0.042f, 0.067f, 0.42f}});
    for (const std::span<const SceneFigure> figures : {std::span<const SceneFigure>(still), moving})
        for (const SceneFigure& item : lampPower > 0 ? figures : std::span<const SceneFigure>())
            for (const Figure::Lamp& lamp : item.figure->lamps) {
                Vector3 at = (item.place * item.pose[size_t(lamp.joint)]).Point(lamp.at);
                at.y = item.place.at.y + 0.03f;
                all.push_back({{at, lamp.radius}, Four({lamp.color.r, lamp.color.g, lamp.color.b}) * lampPower});
            }
    disc.Use();
    glBindVertexArray(discArray);
    glBindBuffer(GL_ARRAY_BUFFER, discs);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(all.size() * sizeof(Disc)), all.data(), GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthMask(false);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(all.size()));
    glDepthMask(true);
    glDisable(GL_BLEND);
}

void SceneRenderer::Draw(const CameraView& given, const SceneLight& light, std::span<const SceneFigure> moving,
                         float seconds, float sharpness) {
    const GlTarget target;
    const Vector2 size{std::max(std::round(given.size.x * sharpness), 1.0f),
                       std::max(std::round(given.size.y * sharpness), 1.0f)};
    const bool keeps = samples == 1;
    if (!picture || float(picture->Width()) != size.x || float(picture->Height()) != size.y) {
        picture.emplace(int(size.x), int(size.y), true, samples);
        for (std::optional<Surface>* const surface : {&kept, &spare})
            if (keeps)
                surface->emplace(int(size.x), int(size.y), true, 1, 2);
        keptIsOld = true;
    }
    const CameraView view = OnWholePixels(given, size);

    // Two steps to each doubling: gliding in and out doesn't build new meshes with every frame.
    const float wanted = std::exp2(std::round(std::log2(size.x / view.width) * 2) / 2);
    const bool isStillNew = stillIsOld || wanted != detail;
    if (isStillNew) {
        detail = wanted;
        BuildStill();
    }
    std::erase_if(meshes, [](const auto& entry) { return entry.first.first.use_count() == 1; });
    BuildMoving(moving, view, light);

    SendFrame(view, light, size, seconds);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
    if (isStillNew || light != stillLight) {
        DrawShadows(stillBatch, stillShadowsTarget);
        stillLight = light;
        keptIsOld = true;
    }
    stillIsOld = false;
    const GLuint textures[] = {stillShadows, movingShadows, heights};
    for (GLenum unit = GL_TEXTURE0; const GLuint texture : textures) {
        glActiveTexture(unit++);
        glBindTexture(GL_TEXTURE_2D, texture);
    }
    if (keeps)
        KeepStill(view, light);
    DrawShadows(movingBatch, movingShadowsTarget);
    if (keeps) {
        DrawKept();
    } else {
        picture->Bind();
        glClearColor(light.distance.r, light.distance.g, light.distance.b, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    }
    solid.Use();
    movingBatch.Draw(movingBatch.casting, movingBatch.solid);
    floor.Use();
    movingBatch.Draw(movingBatch.solid, movingBatch.all);
    if (!keeps)
        DrawStill(Everywhere);
    floor.Use();
    stillBatch.Draw(stillBatch.floors, stillBatch.all);
    glDisable(GL_CULL_FACE);
    DrawDiscs(moving, light.lampPower);
    glDisable(GL_DEPTH_TEST);
    picture->Resolve();

    target.Bind();
    glViewport(0, 0, GLsizei(view.size.x), GLsizei(view.size.y));
    finish.Use();
    glUniform2f(finish["texel"], 1 / size.x, 1 / size.y);
    glUniform1f(finish["edge"], samples > 1 ? 2 : 0.13f);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, picture->Texture());
    // Pixel for pixel there is nothing to mix, which is much quicker on a processor.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, size == view.size ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, size == view.size ? GL_NEAREST : GL_LINEAR);
    glBindVertexArray(nothing);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

} // namespace Engine
