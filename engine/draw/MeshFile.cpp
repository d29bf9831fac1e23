// Meshes as stored: one record, its lists as bytes in the device's own number formats.
#include "engine/data/AssetKinds.h"
#include "engine/data/MessagePack.h"
#include "engine/draw/Mesh.h"

namespace {

struct StoredFrame {
    RECORD(StoredFrame)
    float weight = 100;
    std::string positions, normals, tangents;
};
struct StoredBlend {
    RECORD(StoredBlend)
    std::string name;
    std::vector<StoredFrame> frames;
};
struct StoredMesh {
    RECORD(StoredMesh)
    std::string name, positions, normals, tangents, colors, coordinates, coordinates2, coordinates3, weights, bindPoses;
    std::vector<std::string> subMeshes;
    std::vector<StoredBlend> blendShapes;
};

template <class T>
std::string Pack(const std::vector<T>& list) {
    return {reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T)};
}

template <class T>
std::vector<T> Unpack(const std::string& bytes) {
    std::vector<T> list(bytes.size() / sizeof(T));
    if (!list.empty()) std::memcpy(list.data(), bytes.data(), list.size() * sizeof(T));
    return list;
}

Asset<Object> ReadMesh(AssetReader& reader) {
    const std::string_view bytes = reader.Bytes();
    return Mesh::Decode(reader.Name(), {reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
}
const AssetKind meshes({.ending = ".mesh", .type = &Mesh::Info, .read = ReadMesh, .onAnyThread = true});

}  // namespace

DESCRIBE(StoredFrame, FIELDS(weight, positions, normals, tangents))
DESCRIBE(StoredBlend, FIELDS(name, frames))
DESCRIBE(StoredMesh, FIELDS(name, positions, normals, tangents, colors, coordinates, coordinates2, coordinates3, weights, bindPoses),
         FIELDS(subMeshes, blendShapes))

std::vector<uint8_t> Mesh::Encode() const {
    StoredMesh stored{Name(), Pack(positions_), Pack(normals_), Pack(tangents_), Pack(colors_), Pack(coordinates_[0]),
                      Pack(coordinates_[1]), Pack(coordinates_[2]), Pack(weights_), Pack(bindPoses_), {}, {}};
    for (const auto& triangles : subMeshes_) stored.subMeshes.push_back(Pack(triangles));
    for (const BlendShape& shape : BlendShapes()) {
        StoredBlend& blend = stored.blendShapes.emplace_back();
        blend.name = shape.name;
        for (const BlendFrame& frame : shape.frames)
            blend.frames.push_back({frame.weight, Pack(frame.positions), Pack(frame.normals), Pack(frame.tangents)});
    }
    const std::string bytes = MessagePack::Write(stored);
    return {bytes.begin(), bytes.end()};
}

Asset<Mesh> Mesh::Decode(std::string name, std::span<const uint8_t> bytes) {
    const auto stored = MessagePack::Read<StoredMesh>({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    if (!stored) return nullptr;
    Asset<Mesh> mesh = Make(stored->name.empty() ? std::move(name) : stored->name);
    mesh->positions_ = Unpack<Vector3>(stored->positions);
    mesh->normals_ = Unpack<Vector3>(stored->normals);
    mesh->tangents_ = Unpack<Vector4>(stored->tangents);
    mesh->colors_ = Unpack<Color>(stored->colors);
    mesh->coordinates_ = {Unpack<Vector2>(stored->coordinates), Unpack<Vector2>(stored->coordinates2), Unpack<Vector2>(stored->coordinates3)};
    mesh->weights_ = Unpack<BoneWeights>(stored->weights);
    mesh->bindPoses_ = Unpack<Matrix>(stored->bindPoses);
    const size_t count = mesh->VertexCount();
    for (const std::string& part : stored->subMeshes) {
        auto& triangles = mesh->subMeshes_.emplace_back(Unpack<uint32_t>(part));
        if (triangles.size() % 3 || std::any_of(triangles.begin(), triangles.end(), [&](uint32_t i) { return i >= count; })) return nullptr;
    }
    for (const StoredBlend& blend : stored->blendShapes)
        for (const StoredFrame& frame : blend.frames)
            mesh->AddBlendFrame(blend.name, {frame.weight, Unpack<Vector3>(frame.positions), Unpack<Vector3>(frame.normals), Unpack<Vector3>(frame.tangents)});
    return mesh;
}
