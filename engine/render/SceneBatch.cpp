#include "engine/render/SceneBatch.h"

#include <cstddef>

namespace Engine {

void SceneBatch::Set(const SceneMesh& mesh, GLenum usage) {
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

    const std::vector<uint32_t>* const parts[] = {&mesh.casting, &mesh.solid, &mesh.floors, &mesh.water};
    for (size_t i = 0; i < std::size(parts); ++i)
        ends[i + 1] = ends[i] + parts[i]->size();
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(ends[4] * 4), nullptr, usage);
    for (size_t i = 0; i < std::size(parts); ++i)
        glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, GLintptr(ends[i] * 4), GLsizeiptr(parts[i]->size() * 4),
                        parts[i]->data());
}

void SceneBatch::Draw(Part part) const {
    const size_t start = ends[size_t(part)], end = ends[size_t(part) + 1];
    if (start == end)
        return;
    glBindVertexArray(array);
    glDrawElements(GL_TRIANGLES, GLsizei(end - start), GL_UNSIGNED_INT, reinterpret_cast<const void*>(start * 4));
}

} // namespace Engine
