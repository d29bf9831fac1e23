#include "engine/draw/MeshSkin.h"

#include <epoxy/gl.h>

#include "engine/core/Maths.h"
#include "engine/draw/Graphics.h"

namespace {
constexpr int MoveTexels = 3;
}

MeshSkin::~MeshSkin() {
    Graphics::Discard(Graphics::Kind::Buffer, vertexBuffer_);
    Graphics::Discard(Graphics::Kind::Texture, moveTexture_);
}

void MeshSkin::Build(const Mesh& mesh) {
    const size_t count = mesh.VertexCount();
    std::vector<SkinVertex> vertices(count);
    size_t bones = 1;
    for (size_t i = 0; i < std::min(count, mesh.Weights().size()); ++i) {
        const BoneWeights& given = mesh.Weights()[i];
        const auto weightOf = [&](int w) { return given.weights[w] > 0 ? given.weights[w] : 0; };
        int order[] = {0, 1, 2, 3};
        std::sort(order, order + 4, [&](int a, int b) {
            return weightOf(a) != weightOf(b) ? weightOf(a) > weightOf(b) : a < b;
        });
        for (int w = 0; w < 4; ++w) {
            vertices[i].weights[w] = weightOf(order[w]);
            if (vertices[i].weights[w] <= 0) continue;  // its bone may be any number
            vertices[i].bones[w] = given.bones[order[w]];
            bones = std::max<size_t>(bones, vertices[i].bones[w] + 1);
        }
    }

    // Each bone's reach: the box around what it moves. Blend shapes add their longest move.
    std::vector<Vector3> lows(bones, {1e30f, 1e30f, 1e30f}), highs(bones, {-1e30f, -1e30f, -1e30f});
    for (size_t i = 0; i < count; ++i) {
        const Vector3& p = mesh.Positions()[i];
        for (int w = 0; w < 4; ++w) {
            if (vertices[i].weights[w] <= 0 && w > 0) break;
            Vector3 &low = lows[vertices[i].bones[w]], &high = highs[vertices[i].bones[w]];
            low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
        }
    }

    // For each vertex the frames that move it, one after the other.
    std::vector<Vector4> moves;
    std::vector<std::vector<std::pair<int, const BlendFrame*>>> moving(mesh.BlendShapes().empty() ? 0 : count);
    int frames = 0;
    float longest = 0;
    for (const BlendShape& shape : mesh.BlendShapes())
        for (const BlendFrame& frame : shape.frames) {
            const auto moved = [&](const std::vector<Vector3>& deltas, size_t i) { return i < deltas.size() && !(deltas[i] == Vector3()); };
            for (size_t i = 0; i < count; ++i)
                if (moved(frame.positions, i) || moved(frame.normals, i) || moved(frame.tangents, i)) moving[i].emplace_back(frames, &frame);
            ++frames;
        }
    for (size_t i = 0; i < moving.size(); ++i) {
        vertices[i].firstBlend = uint32_t(moves.size() / MoveTexels);
        vertices[i].blendCount = uint32_t(moving[i].size());
        for (auto [index, frame] : moving[i]) {
            const auto delta = [&](const std::vector<Vector3>& deltas) { return i < deltas.size() ? deltas[i] : Vector3(); };
            const Vector3 p = delta(frame->positions), n = delta(frame->normals), t = delta(frame->tangents);
            moves.push_back({p.x, p.y, p.z, float(index)});
            moves.push_back({n.x, n.y, n.z, 0});
            moves.push_back({t.x, t.y, t.z, 0});
            longest = std::max(longest, Maths::Length(p));
        }
    }
    reaches_.resize(bones);
    for (size_t i = 0; i < bones; ++i) {
        const bool isUsed = lows[i].x <= highs[i].x;
        reaches_[i] = isUsed ? Box::FromMinMax(lows[i], highs[i]) : Box{{}, {-1, -1, -1}};
        if (isUsed) reaches_[i].extents += {longest, longest, longest};
    }

    vertices_ = std::move(vertices);
    moves_ = std::move(moves);
    isSent_ = false;
}

void MeshSkin::Send() {
    if (isSent_) return;
    isSent_ = true;
    if (!vertexBuffer_) glGenBuffers(1, &vertexBuffer_);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
    glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(SkinVertex), vertices_.data(), GL_STATIC_DRAW);
    Graphics::Discard(Graphics::Kind::Texture, std::exchange(moveTexture_, 0));
    if (!moves_.empty()) {
        moveTexture_ = MakeNumbers(RowsFor(moves_.size()));
        SendNumbers(moves_);
    }
    std::vector<SkinVertex>().swap(vertices_);
    std::vector<Vector4>().swap(moves_);
}

uint32_t MeshSkin::MakeNumbers(int rows) {
    uint32_t name;
    glGenTextures(1, &name);
    Graphics::EditTexture(name);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32F, Wide, rows);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    return name;
}

void MeshSkin::SendNumbers(std::vector<Vector4>& texels) {
    const int rows = RowsFor(texels.size());
    texels.resize(size_t(rows) * Wide);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Wide, rows, GL_RGBA, GL_FLOAT, texels.data());
}
