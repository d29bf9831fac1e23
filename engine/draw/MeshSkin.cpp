/*
 * Turns a mesh's bone weights into vertices for skinning and finds the space that each bone's
 * vertices can take. Build does this in main memory and raises the version; Send then passes the
 * vertices to the device's buffer and frees them, so a second Send without a new Build does
 * nothing.
 */
#include "engine/draw/MeshSkin.h"

#include "engine/core/Maths.h"
#include "engine/draw/Graphics.h"

MeshSkin::~MeshSkin() { Graphics::Discard(Graphics::Kind::Buffer, vertexBuffer_); }

void MeshSkin::Build(const Mesh& mesh) {
    const size_t count = mesh.VertexCount();
    std::vector<SkinVertex> vertices(count);
    // At least one bone, because vertices without weights count as bone 0 below.
    size_t bones = 1;
    for (size_t i = 0; i < std::min(count, mesh.Weights().size()); ++i) {
        const BoneWeights& given = mesh.Weights()[i];
        const auto weightOf = [&](int w) { return given.weights[w] > 0 ? given.weights[w] : 0; };
        int order[] = {0, 1, 2, 3};
        std::sort(order, order + 4, [&](int a, int b) { return weightOf(a) != weightOf(b) ? weightOf(a) > weightOf(b) : a < b; });
        for (int w = 0; w < 4; ++w) {
            vertices[i].weights[w] = weightOf(order[w]);
            if (vertices[i].weights[w] <= 0) continue;  // its bone may be any number
            vertices[i].bones[w] = given.bones[order[w]];
            bones = std::max<size_t>(bones, vertices[i].bones[w] + 1);
        }
    }

    // A bone's reach is the box around the vertices that it moves, enlarged on all sides by the longest move of any blend shape.
    std::vector<Vector3> lows(bones, {1e30f, 1e30f, 1e30f}), highs(bones, {-1e30f, -1e30f, -1e30f});
    for (size_t i = 0; i < count; ++i) {
        const Vector3& p = mesh.Positions()[i];
        for (int w = 0; w < 4; ++w) {
            // The weights are sorted, so the first zero ends the list. The first entry counts even
            // at zero: a vertex without weights belongs to the box of bone 0.
            if (vertices[i].weights[w] <= 0 && w > 0) break;
            Vector3 &low = lows[vertices[i].bones[w]], &high = highs[vertices[i].bones[w]];
            low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
        }
    }

    float longest = 0;
    for (const BlendShape& shape : mesh.BlendShapes())
        for (const BlendFrame& frame : shape.frames)
            for (const Vector3& move : frame.positions) longest = std::max(longest, Maths::Length(move));
    reaches_.resize(bones);
    for (size_t i = 0; i < bones; ++i) {
        // A bone that no vertex uses still has its starting values, with low above high.
        const bool isUsed = lows[i].x <= highs[i].x;
        reaches_[i] = isUsed ? Box::FromMinMax(lows[i], highs[i]) : Box{{}, {-1, -1, -1}};
        if (isUsed) reaches_[i].extents += {longest, longest, longest};
    }

    ++version_;
    vertices_ = std::move(vertices);
}

void MeshSkin::Send() {
    if (vertices_.empty()) return;
    Graphics::FillBuffer(vertexBuffer_, vertices_.data(), vertices_.size() * sizeof(SkinVertex));
    // Swapping with an empty vector frees the memory, while clear() would keep it.
    std::vector<SkinVertex>().swap(vertices_);
}
