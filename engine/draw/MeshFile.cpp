// A mesh is stored as a StoredMesh, whose lists contain the same bytes as in memory. In small meshes (Mesh::Precision::Small) most
// numbers have only 8 or 16 bits: Decode recognises that by `reach`, `bytesPerCorner` and the sizes of the lists.
#include "engine/data/AssetKinds.h"
#include "engine/data/Deflate.h"
#include "engine/data/MessagePack.h"
#include "engine/draw/Mesh.h"

namespace {

// One frame of a blend shape. In a full mesh `positions` holds a Vector3 for each vertex; in a
// small one it holds 16-bit moves, one for each index in `moved`. `normals` and `tangents` stay
// whole Vector3s in both.
struct StoredFrame {
    RECORD(StoredFrame)
    float weight = 100;
    std::string positions, normals, tangents;
    std::string moved;  // for small meshes, the vertex index of each entry in `positions`
    float reach = 0;    // for small meshes, the largest absolute x, y or z of a move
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
    int bytesPerCorner = 4;
    float reach = 0;  // for small meshes, the largest absolute x, y or z of a position
    std::string standIns;
    float missed = 0;
};

// Copies the list's memory as it is, so the layout of T is part of the stored format. T must be
// trivially copyable.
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

// Stores numbers between -reach and reach in 16 bits each.
template <class T>
std::string PackSmall(const std::vector<T>& list, size_t numbers, float reach = 1) {
    std::string bytes;
    for (const T& item : list) {
        // Reads the item as a row of floats, so T must begin with at least `numbers` of them.
        // Further ones, such as the fourth of a tangent, aren't stored.
        const float* from = reinterpret_cast<const float*>(&item);
        for (size_t i = 0; i < numbers; ++i) {
            // Example: with a reach of 2, 0.5 becomes 0.25 * 32767, rounded to 8192, and
            // UnpackSmall turns that into about 0.500015. Anything beyond the reach is clamped to
            // it. The reach may be 0 only for an empty list, where this division never runs.
            const auto whole = int16_t(std::lround(std::clamp(from[i] / reach, -1.0f, 1.0f) * 32767));
            bytes.append(reinterpret_cast<const char*>(&whole), sizeof whole);
        }
    }
    return bytes;
}

// Reverses PackSmall and needs the same `numbers` and `reach`, as neither is in the bytes. Floats
// of T beyond `numbers` keep the value that a new T has.
template <class T>
std::vector<T> UnpackSmall(const std::string& bytes, size_t numbers, float reach = 1) {
    std::vector<T> list(bytes.size() / (numbers * sizeof(int16_t)));
    const char* from = bytes.data();
    for (T& item : list)
        for (size_t i = 0; i < numbers; ++i, from += sizeof(int16_t)) {
            int16_t whole;
            std::memcpy(&whole, from, sizeof whole);
            reinterpret_cast<float*>(&item)[i] = float(whole) / 32767 * reach;
        }
    return list;
}

// Four bytes a colour. Parts outside 0..1 are clamped; 0.5 is stored as 128 and comes back as
// about 0.502.
std::string PackColors(const std::vector<Color>& colors) {
    std::string bytes;
    for (const Color& color : colors)
        for (float part : {color.r, color.g, color.b, color.a}) bytes += char(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
    return bytes;
}

std::vector<Color> UnpackColors(const std::string& bytes) {
    std::vector<Color> colors(bytes.size() / 4);
    for (size_t i = 0; i < colors.size(); ++i) {
        const auto part = [&](size_t k) { return uint8_t(bytes[i * 4 + k]) / 255.0f; };
        colors[i] = {part(0), part(1), part(2), part(3)};
    }
    return colors;
}

// A byte for each of the four bones, then for each of their weights.
std::string PackWeights(const std::vector<BoneWeights>& weights) {
    std::string bytes;
    for (const BoneWeights& vertex : weights) {
        // Keeps the low 8 bits of the bone's number, so this form suits only bones up to 255.
        // Encode checks the number of bind poses for this.
        for (uint16_t bone : vertex.bones) bytes += char(uint8_t(bone));
        for (float weight : vertex.weights) bytes += char(std::lround(std::clamp(weight, 0.0f, 1.0f) * 255));
    }
    return bytes;
}

std::vector<BoneWeights> UnpackWeights(const std::string& bytes) {
    std::vector<BoneWeights> weights(bytes.size() / 8);
    for (size_t i = 0; i < weights.size(); ++i) {
        float total = 0;
        for (size_t k = 0; k < 4; ++k) {
            weights[i].bones[k] = uint8_t(bytes[i * 8 + k]);
            total += weights[i].weights[k] = uint8_t(bytes[i * 8 + 4 + k]);
        }
        // Rounding can move the sum away from 255: two weights of 0.5 become 128 each, 256
        // together. Dividing by the real total brings the sum back to 1. A vertex without weights
        // gets zeros, which avoids a division by zero.
        for (float& weight : weights[i].weights) weight = total > 0 ? weight / total : 0;
    }
    return weights;
}

// Stores only the moves that aren't zero; `moved` and `positions` get the same length and order.
// If of three vertices only the last moves, by (0, 0.5, 0), `moved` is {2}, the reach is 0.5 and
// the stored numbers are 0, 32767, 0.
StoredFrame PackMoves(const BlendFrame& frame) {
    StoredFrame stored{frame.weight, {}, Pack(frame.normals), Pack(frame.tangents), {}, 0};
    std::vector<uint32_t> moved;
    std::vector<Vector3> moves;
    for (uint32_t i = 0; i < frame.positions.size(); ++i) {
        const Vector3& move = frame.positions[i];
        if (move == Vector3()) continue;
        moved.push_back(i);
        moves.push_back(move);
        stored.reach = std::max({stored.reach, std::abs(move.x), std::abs(move.y), std::abs(move.z)});
    }
    stored.moved = Pack(moved);
    stored.positions = PackSmall(moves, 3, stored.reach);
    return stored;
}

constexpr std::string_view SmallTag = "MSHZ";  // followed by what Deflate::Pack returns

Asset<Object> ReadMesh(AssetReader& reader) {
    const std::string_view bytes = reader.Bytes();
    return Mesh::Decode(reader.Name(), {reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
}
const AssetKind meshes({.ending = ".mesh", .type = &Mesh::Info, .read = ReadMesh, .onAnyThread = true});

}  // namespace

DESCRIBE(StoredFrame, FIELDS(weight, positions, normals, tangents, moved, reach))
DESCRIBE(StoredBlend, FIELDS(name, frames))
DESCRIBE(StoredMesh, FIELDS(name, positions, normals, tangents, colors, coordinates, coordinates2, coordinates3, weights, bindPoses),
         FIELDS(subMeshes, blendShapes, bytesPerCorner, reach, standIns, missed))

std::vector<uint8_t> Mesh::Encode(Precision precision) const {
    const bool isSmall = precision == Precision::Small;
    // The values follow the order of StoredMesh's fields, so a new field needs its value at the
    // same place here. The vertex lists are first packed in full; the small forms replace some of
    // them below.
    StoredMesh stored{Name(),
                      Pack(positions_),
                      Pack(normals_),
                      Pack(tangents_),
                      Pack(colors_),
                      Pack(coordinates_[0]),
                      Pack(coordinates_[1]),
                      Pack(coordinates_[2]),
                      Pack(weights_),
                      Pack(bindPoses_),
                      {},
                      {},
                      4,
                      0,
                      {},
                      coarse_.missed};
    if (isSmall) {
        for (const Vector3& at : positions_) stored.reach = std::max({stored.reach, std::abs(at.x), std::abs(at.y), std::abs(at.z)});
        // If every position is zero, the reach stays 0 and the full form is kept, which Decode
        // recognises by that 0.
        if (stored.reach > 0) stored.positions = PackSmall(positions_, 3, stored.reach);
        stored.normals = PackSmall(normals_, 3);
        stored.tangents = PackSmall(tangents_, 3);
        stored.colors = PackColors(colors_);
        // With up to 256 bind poses, the bone numbers 0..255 fit in a byte. Otherwise the full
        // form stays, and Decode tells the two apart by size.
        if (bindPoses_.size() <= 256) stored.weights = PackWeights(weights_);
    }
    // 65536 vertices have the indices 0..65535, just what 16 bits can hold.
    if (isSmall && VertexCount() <= 65536) stored.bytesPerCorner = 2;
    const auto packCorners = [&](const std::vector<uint32_t>& list) {
        return stored.bytesPerCorner == 2 ? Pack(std::vector<uint16_t>(list.begin(), list.end())) : Pack(list);
    };
    for (const auto& triangles : subMeshes_) stored.subMeshes.push_back(packCorners(triangles));
    stored.standIns = packCorners(coarse_.standIns);
    for (const BlendShape& shape : BlendShapes()) {
        StoredBlend& blend = stored.blendShapes.emplace_back();
        blend.name = shape.name;
        for (const BlendFrame& frame : shape.frames)
            blend.frames.push_back(isSmall ? PackMoves(frame)
                                           : StoredFrame{frame.weight, Pack(frame.positions), Pack(frame.normals), Pack(frame.tangents), {}, 0});
    }
    const std::string bytes = isSmall ? std::string(SmallTag) + Deflate::Pack(MessagePack::Write(stored)) : MessagePack::Write(stored);
    return {bytes.begin(), bytes.end()};
}

// Returns null if the bytes can't be read as a StoredMesh or if the index lists don't fit the
// vertices. `name` is used only when the stored name is empty.
Asset<Mesh> Mesh::Decode(std::string name, std::span<const uint8_t> bytes) {
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    // `text` becomes a view into `plain`, so `plain` must live as long as `text` is read.
    const std::string plain = text.starts_with(SmallTag) ? Deflate::Unpack(text.substr(SmallTag.size())) : "";
    if (!plain.empty()) text = plain;
    const auto stored = MessagePack::Read<StoredMesh>(text);
    if (!stored) return nullptr;
    Asset<Mesh> mesh = Make(stored->name.empty() ? std::move(name) : stored->name);
    mesh->positions_ = stored->reach > 0 ? UnpackSmall<Vector3>(stored->positions, 3, stored->reach) : Unpack<Vector3>(stored->positions);
    // The positions must be in place first: the checks and sizes below depend on this count.
    const size_t count = mesh->VertexCount();
    // Recognises a small list by its size: for 100 vertices, 600 bytes of normals are three 16-bit
    // numbers each, and any other size is read as whole Vector3s. This works only while a small
    // item and a full item differ in size.
    const auto holds = [&](const std::string& list, size_t size) { return count > 0 && list.size() == count * size; };
    mesh->normals_ = holds(stored->normals, 6) ? UnpackSmall<Vector3>(stored->normals, 3) : Unpack<Vector3>(stored->normals);
    mesh->tangents_ = holds(stored->tangents, 6) ? UnpackSmall<Vector4>(stored->tangents, 3) : Unpack<Vector4>(stored->tangents);
    mesh->colors_ = holds(stored->colors, 4) ? UnpackColors(stored->colors) : Unpack<Color>(stored->colors);
    mesh->coordinates_ = {Unpack<Vector2>(stored->coordinates), Unpack<Vector2>(stored->coordinates2), Unpack<Vector2>(stored->coordinates3)};
    mesh->weights_ = holds(stored->weights, 8) ? UnpackWeights(stored->weights) : Unpack<BoneWeights>(stored->weights);
    mesh->bindPoses_ = Unpack<Matrix>(stored->bindPoses);
    const auto unpackCorners = [&](const std::string& list) {
        if (stored->bytesPerCorner != 2) return Unpack<uint32_t>(list);
        const std::vector<uint16_t> corners = Unpack<uint16_t>(list);
        return std::vector<uint32_t>(corners.begin(), corners.end());
    };
    const auto isBelow = [](const std::vector<uint32_t>& list, size_t end) { return std::ranges::all_of(list, [&](uint32_t i) { return i < end; }); };
    for (const std::string& part : stored->subMeshes) {
        const auto& triangles = mesh->subMeshes_.emplace_back(unpackCorners(part));
        if (triangles.size() % 3 || !isBelow(triangles, count)) return nullptr;
    }
    mesh->coarse_ = {unpackCorners(stored->standIns), stored->missed};
    // The size is compared first, since `count - standIns.size()` would wrap to a huge number if
    // the list were longer than the vertices. With 100 vertices and 20 entries, each entry must be
    // from 0 to 79.
    if (const auto& standIns = mesh->coarse_.standIns; standIns.size() > count || !isBelow(standIns, count - standIns.size())) return nullptr;
    for (const StoredBlend& blend : stored->blendShapes)
        for (const StoredFrame& frame : blend.frames) {
            BlendFrame read{frame.weight, {}, Unpack<Vector3>(frame.normals), Unpack<Vector3>(frame.tangents)};
            // A small frame in which nothing moves has no reach and no indices, so it takes the
            // other branch and ends with an empty list of positions.
            if (frame.reach > 0 || !frame.moved.empty()) {
                const std::vector<uint32_t> moved = Unpack<uint32_t>(frame.moved);
                const std::vector<Vector3> moves = UnpackSmall<Vector3>(frame.positions, 3, frame.reach);
                read.positions.resize(count);
                for (size_t i = 0; i < std::min(moved.size(), moves.size()); ++i) {
                    if (moved[i] >= count) return nullptr;
                    read.positions[moved[i]] = moves[i];
                }
            } else read.positions = Unpack<Vector3>(frame.positions);
            mesh->AddBlendFrame(blend.name, std::move(read));
        }
    return mesh;
}
