/*
 * Sends a mesh's data to OpenGL buffers and describes their layout in a vertex array.
 * MeshDevice::Of is the way in: it takes the mesh's stale bits, refills the buffers concerned and
 * makes a new vertex array only if `version` has moved on. The order of VertexPlace ties the parts
 * together: SendVertices adds its lists in that order, and MakeArray reads offsets and sizes by
 * the same index. A current OpenGL context is required.
 */
#include "engine/draw/MeshDevice.h"

#include <epoxy/gl.h>

#include "engine/draw/Graphics.h"
#include "engine/draw/Mesh.h"

MeshDevice::~MeshDevice() {
    Graphics::Discard(Graphics::Kind::VertexArray, vertexArray);
    Graphics::Discard(Graphics::Kind::Buffer, vertices);
    Graphics::Discard(Graphics::Kind::Buffer, indices);
}

// OpenGL stores this in the bound vertex array and takes the buffer bound to GL_ARRAY_BUFFER at
// this moment, so both must be bound before the call. `offset` counts bytes from the start of that
// buffer.
void MeshDevice::Describe(uint32_t place, int numbers, uint32_t type, bool normalized, int stride, int64_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, numbers, type, normalized, stride, reinterpret_cast<const void*>(offset));
}

MeshDevice& MeshDevice::Of(Mesh& mesh) {
    MeshDevice& device = mesh.Device();
    const uint32_t stale = mesh.TakeStale(Mesh::Vertices | Mesh::Indices);
    if (stale & Mesh::Vertices) device.SendVertices(mesh);
    if (stale & Mesh::Indices) device.SendIndices(mesh);
    // Comes after both sends, as either can raise `version`. New contents in the same layout keep
    // the vertex array.
    if (device.arrayVersion != device.version) {
        Graphics::Discard(Graphics::Kind::VertexArray, device.vertexArray);
        device.vertexArray = device.MakeArray();
        device.arrayVersion = device.version;
    }
    return device;
}

// The buffer holds one list after the other: all positions, all normals and so on.
void MeshDevice::SendVertices(const Mesh& mesh) {
    const size_t count = mesh.VertexCount();
    static std::vector<char> bytes;  // reused, since some meshes change in every frame
    bytes.clear();
    decltype(offsets) begins;
    size_t place = 0;
    const auto add = [&](const auto& list) {
        const bool isThere = count && list.size() >= count;  // a list with too few entries for all vertices is treated as absent
        // For the four vertices of Mesh::Quad, positions begin at 0, normals at 48 and the first
        // coordinates at 96; the other lists get -1. Entries beyond the vertex count are not sent.
        begins[place++] = isThere ? int64_t(bytes.size()) : -1;
        const char* const data = reinterpret_cast<const char*>(list.data());
        if (isThere) bytes.insert(bytes.end(), data, data + count * sizeof list[0]);
    };
    add(mesh.Positions());
    add(mesh.Normals());
    add(mesh.Tangents());
    add(mesh.Colors());
    for (const int set : {0, 1, 2}) add(mesh.Coordinates(set));
    Graphics::FillBuffer(vertices, bytes.data(), bytes.size());
    // More vertices usually shift the later lists and so need a new array, but a mesh with nothing
    // but positions can grow without one.
    if (begins != offsets || !version) {
        offsets = begins;
        ++version;
    }
}

// Appends the triangles of each sub-mesh to `all`. firsts: see MeshDevice
static void AddTriangles(const Mesh& mesh, std::vector<uint32_t>& all, std::vector<uint32_t>& firsts) {
    firsts.clear();
    for (int i = 0; i < mesh.SubMeshCount(); ++i) {
        firsts.push_back(uint32_t(all.size()));
        const std::vector<uint32_t>& triangles = mesh.Triangles(i);
        all.insert(all.end(), triangles.begin(), triangles.end());
    }
    // The closing entry gives the last sub-mesh an end: sub-meshes of 6 and 3 indices give {0, 6,
    // 9}, and sub-mesh 1 runs from 6 to 9.
    firsts.push_back(uint32_t(all.size()));
}

// The same for the coarse form, in which other vertices replace the last ones. If the mesh has no coarse form, `firsts` becomes empty.
static void AddCoarseTriangles(const Mesh& mesh, std::vector<uint32_t>& all, std::vector<uint32_t>& firsts) {
    // Must come before the early return, or the ranges of an earlier coarse form would remain.
    firsts.clear();
    const std::vector<uint32_t>& standIns = mesh.Coarse().standIns;
    if (standIns.empty() || standIns.size() >= mesh.VertexCount()) return;
    const size_t kept = mesh.VertexCount() - standIns.size();
    const auto shown = [&](uint32_t vertex) { return vertex < kept || vertex - kept >= standIns.size() ? vertex : standIns[vertex - kept]; };
    for (int i = 0; i < mesh.SubMeshCount(); ++i) {
        firsts.push_back(uint32_t(all.size()));
        const std::vector<uint32_t>& triangles = mesh.Triangles(i);
        for (size_t k = 0; k + 2 < triangles.size(); k += 3) {
            const uint32_t a = shown(triangles[k]), b = shown(triangles[k + 1]), c = shown(triangles[k + 2]);
            // A triangle whose corners have merged has no area and is dropped, so a sub-mesh can
            // have fewer indices here than in its full form.
            if (a != b && b != c && c != a) all.insert(all.end(), {a, b, c});
        }
    }
    firsts.push_back(uint32_t(all.size()));
}

void MeshDevice::SendIndices(const Mesh& mesh) {
    static std::vector<uint32_t> all;  // reused, as in SendVertices
    all.clear();
    AddTriangles(mesh, all, firsts);
    AddCoarseTriangles(mesh, all, coarseFirsts);
    // Covers the full and the coarse triangles. The test for an empty list is needed because
    // max_element would return the end, which can't be read.
    highest = all.empty() ? 0 : *std::ranges::max_element(all);
    // The vertex array refers to the index buffer, so the first fill calls for a new array. The
    // test must come before FillBuffer.
    if (!indices) ++version;
    Graphics::FillBuffer(indices, all.data(), all.size() * 4);
}

// The caller owns the returned array, which is still bound on return.
uint32_t MeshDevice::MakeArray(uint32_t skinned) const {
    constexpr int numbers[] = {3, 3, 4, 4, 2, 2, 2};
    uint32_t array;
    glGenVertexArrays(1, &array);
    Graphics::BindArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    for (uint32_t i = 0; i < uint32_t(VertexPlace::Count); ++i)
        if (offsets[i] >= 0) Describe(i, numbers[i], GL_FLOAT, false, 0, offsets[i]);
    if (skinned) {
        glBindBuffer(GL_ARRAY_BUFFER, skinned);
        // Replaces places 0 to 2, even those that the mesh itself lacks. In this buffer the data
        // is interleaved: 3 + 3 + 4 floats make a stride of 40 bytes, with offsets 0, 12 and 24.
        for (uint32_t i = 0, at = 0; i < 3; at += numbers[i++]) Describe(i, numbers[i], GL_FLOAT, false, SkinnedNumbers * 4, at * 4);
    }
    // The vertex array records this binding, so it must be made while the array is bound.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    return array;
}
