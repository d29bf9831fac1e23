#include "live/stage/CyaGen.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Maths.h"
#include "engine/draw/MeshShape.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"

DESCRIBE(Ovra::Live::CyaGen, FIELDS(nearSticks, farSticks, nearHeads, farHeads, rows, seats, firstRow, rowDepth, rowRise, seatWidth))

namespace Ovra::Live {

namespace {

// The same people come to every live.
class Chance {
public:
    float Next() {
        state_ = state_ * 1664525u + 1013904223u;
        return float(state_ >> 8) / float(1 << 24);
    }

private:
    uint32_t state_ = 7;
};

// A stick: four corners that the shader spreads along it. Its palette's place and its holder's own beat go along.
void AddStick(Mesh& mesh, Vector3 hand, float phase, int color, float length) {
    const auto first = uint32_t(mesh.VertexCount());
    for (const Vector2 corner : {Vector2(-1, 0), Vector2(1, 0), Vector2(1, 1), Vector2(-1, 1)}) {
        mesh.EditPositions().push_back(hand);
        mesh.EditCoordinates().push_back(corner);
        mesh.EditCoordinates(1).push_back({phase, length});
        mesh.EditCoordinates(2).push_back({float(color), 0});
    }
    auto& triangles = mesh.EditTriangles();
    for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) triangles.push_back(first + corner);
}

// Head and shoulders from behind, as a shape of one plane.
void AddHead(Mesh& mesh, Vector3 neck, float size, float phase) {
    const auto first = uint32_t(mesh.VertexCount());
    const auto add = [&](float x, float y) {
        mesh.EditPositions().push_back(neck + Vector3(x * size, y * size, 0));
        mesh.EditCoordinates().push_back({x, y});
        mesh.EditCoordinates(1).push_back({phase, 0});
    };
    auto& triangles = mesh.EditTriangles();
    constexpr int Corners = 8;
    add(0, 0.14f);
    for (int i = 0; i < Corners; ++i) {
        const float angle = float(i) / Corners * 2 * Maths::Pi;
        add(0.1f * std::cos(angle), 0.14f + 0.125f * std::sin(angle));
        for (const int corner : {0, 1 + i, 1 + (i + 1) % Corners}) triangles.push_back(first + uint32_t(corner));
    }
    const auto shoulder = first + Corners + 1;
    for (const Vector2 at : {Vector2(-0.1f, 0.05f), Vector2(0.1f, 0.05f), Vector2(0.23f, -0.04f), Vector2(0.25f, -0.5f), Vector2(-0.25f, -0.5f), Vector2(-0.23f, -0.04f)}) add(at.x, at.y);
    for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 5u, 5u, 2u, 3u, 5u, 3u, 4u}) triangles.push_back(shoulder + corner);
}

Asset<Mesh> PutOn(SceneObject* object, const char* name) {
    Asset<Mesh> mesh = Mesh::Make(name);
    object->Get<MeshShape>()->SetMesh(mesh);
    return mesh;
}

}  // namespace

void CyaGen::Fill(SceneObject* sticks, SceneObject* heads, int from, int to) {
    if (!sticks || !heads) return;
    const Asset<Mesh> stickMesh = PutOn(sticks, "sticks"), headMesh = PutOn(heads, "heads");
    Chance chance;
    for (int row = from; row < to; ++row) {
        const float radius = firstRow + float(row) * rowDepth, height = float(row) * rowRise;
        const int count = seats + row;
        for (int seat = 0; seat < count; ++seat) {
            const float angle = (float(seat) + 0.5f * float(row % 2) - float(count) / 2 + (chance.Next() - 0.5f) * 0.3f) * seatWidth / radius;
            const float phase = chance.Next(), size = 0.92f + 0.16f * chance.Next();
            if (chance.Next() > silRatio || std::abs(angle) > 1.2f) continue;
            const Vector3 neck{radius * std::sin(angle), height - 0.15f + size * 0.35f, radius * std::cos(angle)};
            AddHead(*headMesh, neck, size, phase);
            AddStick(*stickMesh, neck + Vector3(0.16f, 0.2f, -0.1f), phase, int(chance.Next() * float(Colors)) % int(Colors), 0.3f);
        }
    }
    // The shader moves them: their own size isn't the whole truth.
    for (Mesh* mesh : {stickMesh.Get(), headMesh.Get()}) {
        mesh->RecomputeBounds();
        mesh->SetBounds({mesh->Bounds().centre, mesh->Bounds().extents + Vector3(1, 1, 1)});
    }
}

void CyaGen::Start2() {
    const int half = rows / 2;
    Fill(nearSticks, nearHeads, 0, half);
    Fill(farSticks, farHeads, half, rows);
    for (const Ref<SceneObject>& object : {nearSticks, farSticks, nearHeads, farHeads})
        if (object) materials_.push_back(object->Get<MeshShape>()->OwnMaterial());
}

template <class F>
void CyaGen::EachMaterial(F&& change) {
    for (const Ref<Material>& material : materials_)
        if (material) change(*material);
}

void CyaGen::SetPalette(std::span<const Color> palette) {
    if (palette.empty()) return;
    std::array<Color, Colors> colors;
    for (size_t i = 0; i < colors.size(); ++i) colors[i] = palette[i % palette.size()];
    EachMaterial([&](Material& material) { material.SetColorArray("_Palette", colors); });
}

void CyaGen::OnStep() {
    const SequencePlayer* player = MainLoop::player;
    if (!player || !player->noteMgr.nobj()) return;
    static const NameId beatId("_Beat"), motionId("_Motion"), songBeat("_SongBeat");
    const double time = player->GetCurrentTime();
    const auto beat = float(time < 0 ? time * 2 : double(player->noteMgr.SecToTicks(time)) / NoteMgr::TicksPerBeat);
    Shader::SetGlobal(songBeat, Vector4{beat, 0, 0, 0});  // the LED screen goes by it
    EachMaterial([&](Material& material) {
        material.SetFloat(beatId, beat);
        material.SetFloat(motionId, float(motion_));
    });
}

void CyaGen::OnDestroyed() {
    if (cyagen == this) cyagen = nullptr;
}

}  // namespace Ovra::Live
