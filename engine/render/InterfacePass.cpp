#include "engine/render/InterfacePass.h"

#include <algorithm>
#include <cstddef>

namespace Engine {

namespace {

constexpr const char* VertexText = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 line;
layout(location = 4) in vec4 shape;
layout(location = 5) in vec4 edge;
uniform vec2 screen, texel;
out vec2 place;
out vec4 fill, border;
flat out vec4 shapeOf, edgeOf;

void main() {
    gl_Position = vec4(position / screen * vec2(2, -2) + vec2(-1, 1), 0, 1);
    place = edge.z > 0.5 ? uv * texel : uv;
    fill = color, border = line;
    shapeOf = shape / 8.0;
    edgeOf = vec4(edge.xy / 8.0, edge.z, edge.w / 8.0);
}
)";

// A shape's coverage follows from the distance to its rounded edge: the same formula gives crisp borders and shadows.
constexpr const char* FragmentText = R"(
in vec2 place;
in vec4 fill, border;
flat in vec4 shapeOf, edgeOf;
uniform sampler2D atlas;
out vec4 pixel;

void main() {
#ifdef PICTURE
    pixel = textureLod(atlas, place, 0.0) * vec4(fill.rgb * fill.a, fill.a);
#else
    float radius = place.y < 0.0 ? shapeOf.z : shapeOf.w;
    vec2 q = abs(place) - shapeOf.xy + radius;
    float d = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
    float cover = clamp(0.5 - d * 0.5 / max(edgeOf.y, 0.5), 0.0, 1.0);
    cover *= cover * (3.0 - 2.0 * cover);
    vec4 color = edgeOf.x > 0.0 ? mix(fill, border, clamp(d + edgeOf.x + 0.5, 0.0, 1.0)) : fill;
    pixel = vec4(color.rgb, 1) * color.a * cover;
#endif
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.59, 0.11))), edgeOf.w);
}
)";

} // namespace

InterfacePass::InterfacePass()
    : shapes(VertexText, FragmentText), pictures(VertexText, "#define PICTURE\n" + std::string(FragmentText)) {
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);

    struct Attribute {
        GLint count;
        GLenum type;
        GLboolean normalized;
        size_t offset;
    };
    constexpr Attribute attributes[] = {
        {2, GL_FLOAT, GL_FALSE, offsetof(Vertex, position)},     {2, GL_FLOAT, GL_FALSE, offsetof(Vertex, uv)},
        {4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, color)}, {4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, line)},
        {4, GL_SHORT, GL_FALSE, offsetof(Vertex, halfWidth)},    {4, GL_SHORT, GL_FALSE, offsetof(Vertex, lineWidth)},
    };
    glBindVertexArray(corners);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    GLuint location = 0;
    for (const Attribute& a : attributes) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location++, a.count, a.type, a.normalized, sizeof(Vertex),
                              reinterpret_cast<const void*>(a.offset));
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBindVertexArray(0);
}

void InterfacePass::Upload(Atlas& atlas, int screenHeight) {
    Atlas::Rows rows = atlas.TakeChanges();
    if (atlas.Height() > textureHeight) {
        // Another texture takes as long as several frames, so the first has room for all windows of such a screen.
        textureHeight =
            textureHeight ? Atlas::MostHeight : std::clamp(screenHeight * 5 / 2, atlas.Height(), Atlas::MostHeight);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Atlas::Width, textureHeight, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        rows = atlas.Used();
    }
    if (rows.last > rows.first)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows.first, Atlas::Width, rows.last - rows.first, GL_RGBA,
                        GL_UNSIGNED_BYTE, atlas.Row(rows.first));
}

void InterfacePass::MakeRoom(size_t newQuads) {
    if (newQuads <= quads)
        return;
    quads = newQuads * 3 / 2;
    std::vector<GLuint> order;
    order.reserve(quads * 6);
    for (GLuint first = 0; first < quads * 4; first += 4)
        order.insert(order.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(order.size() * sizeof(GLuint)), order.data(), GL_STATIC_DRAW);
}

void InterfacePass::Draw(const Batch& batch, Atlas& atlas, int width, int height) {
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture);
    Upload(atlas, height);
    if (!batch.Quads())
        return;
    for (const GlProgram* const program : {&shapes, &pictures}) {
        program->Use();
        glUniform2f((*program)["screen"], float(width), float(height));
        glUniform2f((*program)["texel"], 1.0f / Atlas::Width, 1.0f / float(std::max(textureHeight, 1)));
    }
    glBindVertexArray(corners);
    MakeRoom(batch.Quads());
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    const auto& data = batch.Vertices();
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(data.size() * sizeof(Vertex)), data.data(), GL_STREAM_DRAW);

    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (size_t first = 0, end = 0; first < batch.Quads(); first = end) {
        const VertexKind kind = data[first * 4].kind;
        while (end < batch.Quads() && data[end * 4].kind == kind)
            ++end;
        (kind == VertexKind::Picture ? pictures : shapes).Use();
        glDrawElements(GL_TRIANGLES, GLsizei((end - first) * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first * 6 * sizeof(GLuint)));
    }
    glDisable(GL_BLEND);
    glBindVertexArray(0);
}

} // namespace Engine
