#include "engine/draw/MeshDevice.h"

#include <epoxy/gl.h>

#include "engine/draw/Graphics.h"
#include "engine/draw/Mesh.h"

MeshDevice::~MeshDevice() {
    Graphics::Discard(Graphics::Kind::VertexArray, vertexArray);
    Graphics::Discard(Graphics::Kind::Buffer, vertices);
    Graphics::Discard(Graphics::Kind::Buffer, indices);
}

void MeshDevice::Describe(uint32_t place, int numbers, uint32_t type, bool normalized, int stride, int64_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, numbers, type, normalized, stride, reinterpret_cast<const void*>(offset));
}

MeshDevice& MeshDevice::Of(Mesh& mesh) {
    MeshDevice& device = mesh.Device();
    const uint32_t stale = mesh.TakeStale(Mesh::Vertices | Mesh::Indices);
    if (stale & Mesh::Vertices) {
        const size_t count = mesh.VertexCount();
        struct Data {
            const void* data;
            size_t count, size;
        };
        auto data = [](const auto& list) { return Data{list.data(), list.size(), sizeof list[0]}; };
        const Data parts[] = {data(mesh.Positions()), data(mesh.Normals()), data(mesh.Tangents()), data(mesh.Colors()),
                              data(mesh.Coordinates(0)), data(mesh.Coordinates(1)), data(mesh.Coordinates(2))};
        static std::vector<char> bytes;
        size_t end = 0;
        decltype(device.offsets) offsets;
        for (size_t i = 0; i < offsets.size(); ++i) {
            const bool isThere = count && parts[i].count >= count;  // a list with too few entries for all vertices is treated as absent
            offsets[i] = isThere ? int64_t(end) : -1;
            if (isThere) end += count * parts[i].size;
        }
        if (bytes.size() < end) bytes.resize(end);
        for (size_t i = 0; i < offsets.size(); ++i)
            if (offsets[i] >= 0) std::memcpy(bytes.data() + offsets[i], parts[i].data, count * parts[i].size);
        Graphics::FillBuffer(device.vertices, bytes.data(), end);
        if (offsets != device.offsets || !device.version) {
            device.offsets = offsets;
            ++device.version;
        }
    }
    if (stale & Mesh::Indices) {
        static std::vector<uint32_t> all;
        all.clear();
        device.firsts.clear();
        for (int i = 0; i < mesh.SubMeshCount(); ++i) {
            device.firsts.push_back(uint32_t(all.size()));
            const std::vector<uint32_t>& triangles = mesh.Triangles(i);
            all.insert(all.end(), triangles.begin(), triangles.end());
        }
        device.firsts.push_back(uint32_t(all.size()));
        device.coarseFirsts.clear();
        if (const std::vector<uint32_t>& standIns = mesh.Coarse().standIns; !standIns.empty() && standIns.size() < mesh.VertexCount()) {
            const size_t kept = mesh.VertexCount() - standIns.size();
            const auto shown = [&](uint32_t vertex) { return vertex < kept || vertex - kept >= standIns.size() ? vertex : standIns[vertex - kept]; };
            for (int i = 0; i < mesh.SubMeshCount(); ++i) {
                device.coarseFirsts.push_back(uint32_t(all.size()));
                const std::vector<uint32_t>& triangles = mesh.Triangles(i);
                for (size_t k = 0; k + 2 < triangles.size(); k += 3) {
                    const uint32_t a = shown(triangles[k]), b = shown(triangles[k + 1]), c = shown(triangles[k + 2]);
                    if (a != b && b != c && c != a) all.insert(all.end(), {a, b, c});
                }
            }
            device.coarseFirsts.push_back(uint32_t(all.size()));
        }
        device.highest = all.empty() ? 0 : *std::ranges::max_element(all);
        if (!device.indices) ++device.version;
        Graphics::FillBuffer(device.indices, all.data(), all.size() * 4);
    }
    if (device.arrayVersion != device.version) {
        Graphics::Discard(Graphics::Kind::VertexArray, device.vertexArray);
        device.vertexArray = device.MakeArray();
        device.arrayVersion = device.version;
    }
    return device;
}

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
        for (uint32_t i = 0, at = 0; i < 3; at += numbers[i++]) Describe(i, numbers[i], GL_FLOAT, false, SkinnedNumbers * 4, at * 4);
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    return array;
}
