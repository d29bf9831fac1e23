/*
 * Builds a mesh from a few measures and gives it to the shape on the same object. OnWake calls Add
 * once for each copy, then moves and turns the vertices just added, so the copies end up in one
 * mesh. Add writes vertices through Put, which keeps the vertex lists equally long, and joins them
 * by index through Quad. For the round forms steps must be at least 1, since angles and
 * coordinates are divided by it.
 */
#include "live/stage/StageForm.h"

#include <cmath>

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/MeshShape.h"

namespace Ovra::Live {

namespace {

struct Corner {
    Vector3 at, normal;
    Color color;
    Vector2 place, extra;
};

uint32_t Put(Mesh& mesh, const Corner& corner) {
    mesh.EditPositions().push_back(corner.at);
    mesh.EditNormals().push_back(corner.normal);
    mesh.EditColors().push_back(corner.color);
    mesh.EditCoordinates().push_back(corner.place);
    mesh.EditCoordinates(1).push_back(corner.extra);
    return uint32_t(mesh.VertexCount() - 1);
}

// The corners go round the edge in order, and the quad is split along the line from a to c.
void Quad(Mesh& mesh, uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    for (const uint32_t corner : {a, b, c, a, c, d}) mesh.EditTriangles().push_back(corner);
}

}  // namespace

void StageForm::Add(Mesh& mesh) const {
    const auto direction = [&](int step) {
        // Angle 0 gives (0, 0, -1) and 90 gives (1, 0, 0). On a full circle the last step comes
        // back to the place of the first, but with coordinate 1 instead of 0 along the arc.
        const float angle = (from + (to - from) * float(step) / float(steps)) * Maths::ToRadians;
        return Vector3{std::sin(angle), 0, -std::cos(angle)};
    };
    switch (form) {
        case Form::Disc:
            for (int i = 0; i <= steps; ++i) {
                const Vector3 out = direction(i);
                // With outer radius 4 and inner radius 1, the coordinates of the inner edge lie
                // 0.25 from the centre and those of the outer edge 1.
                const float inner = size.x > 0 ? size.y / size.x : 0;
                Put(mesh, {out * size.y, {0, 1, 0}, color, {out.x * inner, out.z * inner}, {float(i) / float(steps), 0}});
                const uint32_t last = Put(mesh, {out * size.x, {0, 1, 0}, upper, {out.x, out.z}, {float(i) / float(steps), 1}});
                // A step adds two vertices, so last - 3 and last - 2 are the pair of the step
                // before.
                if (i > 0) Quad(mesh, last - 3, last - 2, last, last - 1);
            }
            break;
        case Form::Wall:
        case Form::Ring:
            for (int i = 0; i <= steps; ++i) {
                const Vector3 out = direction(i), normal = form == Form::Wall ? -out : out;
                const float along = float(i) / float(steps);
                Put(mesh, {out * size.x, normal, color, {along, 0}, {}});
                const uint32_t last = Put(mesh, {out * size.x + Vector3(0, size.y, 0), normal, upper, {along, 1}, {}});
                if (i > 0) Quad(mesh, last - 3, last - 2, last, last - 1);
            }
            break;
        case Form::Box:
            for (const Vector3 normal : {Vector3(1, 0, 0), Vector3(-1, 0, 0), Vector3(0, 0, 1), Vector3(0, 0, -1), Vector3(0, 1, 0), Vector3(0, -1, 0)}) {
                const Vector3 up = normal.y != 0 ? Vector3(0, 0, 1) : Vector3(0, 1, 0), side = Maths::Cross(up, normal);
                uint32_t corners[4];
                int k = 0;
                for (const Vector2 way : {Vector2(-1, -1), Vector2(1, -1), Vector2(1, 1), Vector2(-1, 1)}) {
                    // This runs from -0.5 to 0.5 in x and z and from 0 to 1 in y, so a box of size
                    // (2, 3, 4) stands on y = 0 and reaches y = 3.
                    const Vector3 at = (normal + side * way.x + up * way.y) * 0.5f + Vector3(0, 0.5f, 0);
                    corners[k++] = Put(mesh, {at * size, normal, at.y > 0.5f ? upper : color, way * 0.5f + Vector2(0.5f, 0.5f), {}});
                }
                Quad(mesh, corners[0], corners[1], corners[2], corners[3]);
            }
            break;
        case Form::Beam: {
            uint32_t corners[4];
            int k = 0;
            // Both corners of an end share one position on the y axis; way.x tells them apart, and
            // the extra coordinate holds the width at that end.
            for (const Vector2 way : {Vector2(-1, 0), Vector2(1, 0), Vector2(1, 1), Vector2(-1, 1)})
                corners[k++] = Put(mesh, {{0, -size.x * way.y, 0}, {0, -1, 0}, way.y > 0 ? color : upper, way, {way.y > 0 ? size.z : size.y, 0}});
            Quad(mesh, corners[0], corners[1], corners[2], corners[3]);
            break;
        }
    }
}

void StageForm::OnWake() {
    const Asset<Mesh> mesh = Mesh::Make(Host()->Name());
    for (int copy = 0; copy < copies; ++copy) {
        const size_t first = mesh->VertexCount();
        Add(*mesh);
        const Quaternion turned = Maths::Euler(0, turn * float(copy), 0);
        for (size_t i = first; i < mesh->VertexCount(); ++i) {
            // The shift is turned too: with turn 180 and shift (1, 0, 0), the origin of copy 1
            // lands at (-1, 0, 0).
            mesh->EditPositions()[i] = turned * (mesh->Positions()[i] + shift * float(copy));
            mesh->EditNormals()[i] = turned * mesh->Normals()[i];
        }
    }
    mesh->RecomputeBounds();
    if (form == Form::Beam) {  // its width comes from the shader
        // The vertices themselves have no width, so without wider bounds a beam could be culled
        // while part of it is in view.
        const float width = std::max(size.y, size.z);
        mesh->SetBounds({mesh->Bounds().centre, mesh->Bounds().extents + Vector3(width, width, width)});
    }
    Host()->GetOrAdd<MeshShape>()->SetMesh(mesh);
}

DESCRIBE_ENUM(StageForm::Form, Disc, Wall, Box, Ring, Beam)

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::StageForm, FIELDS(form, size, from, to, steps, copies, turn, shift, color, upper))
