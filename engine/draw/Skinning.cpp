/*
 * Moves vertices by blend shapes on the processor and then by bones in a vertex shader, whose
 * results transform feedback writes to a buffer for later draws. Prepare brings a shape's buffers
 * up to date and queues a job with its poses; Run uploads the queued poses as one texture, moves
 * the vertices of each job and empties the queue. SkinSeen handles many shapes in one run, while
 * Ensure handles a single shape that is about to be drawn. The turn number tells whether a shape
 * has been skinned since the last Begin.
 */
#include "engine/draw/Skinning.h"

#include <epoxy/gl.h>

#include <stdexcept>

#include "engine/core/Maths.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/MeshDevice.h"
#include "engine/draw/MeshSkin.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/SkinnedShape.h"
#include "engine/draw/View.h"

namespace {

// The shader repeats these numbers as 3, & 1023 and >> 10, so they must change together. Pose 400
// starts at texel 1200, which is column 176 of row 1.
constexpr int PoseTexels = 3, Wide = 1024;  // texels: PoseTexels for one bone's pose, Wide for a row of the texture that holds the poses
constexpr uint32_t WeightsPlace = 7, BonesPlace = 8;

// Mixes the first three rows of the bones' matrices by weight; the fourth row of an affine matrix
// is constant. The loop stops at the first weight of zero, so the weights in use must come first.
// Dividing by the total makes up for bones left out: weights 0.5, 0.3 and 0.2 with two bones in
// use count as 0.625 and 0.375. A vertex without weights follows the job's first pose.
constexpr const char* MoveVertices = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;
layout(location = 0) in vec3 Position;
layout(location = 1) in vec3 Normal;
layout(location = 2) in vec4 Tangent;
layout(location = 7) in vec4 Weights;
layout(location = 8) in uvec4 Bones;
uniform sampler2D Poses;
uniform int FirstPose;
uniform int BonesUsed;
out vec3 MovedPosition;
out vec3 MovedNormal;
out vec4 MovedTangent;

vec4 at(int place) { return texelFetch(Poses, ivec2(place & 1023, place >> 10), 0); }

void main() {
    vec4 rows[3] = vec4[3](vec4(0.0), vec4(0.0), vec4(0.0));
    float total = 0.0;
    for (int i = 0; i < BonesUsed; ++i) {
        float weight = Weights[i];
        if (weight <= 0.0) break;
        int place = FirstPose + int(Bones[i]) * 3;
        for (int row = 0; row < 3; ++row) rows[row] += at(place + row) * weight;
        total += weight;
    }
    for (int row = 0; row < 3; ++row) rows[row] = total > 0.0 ? rows[row] / total : at(FirstPose + row);
    MovedPosition = vec3(dot(rows[0], vec4(Position, 1.0)), dot(rows[1], vec4(Position, 1.0)), dot(rows[2], vec4(Position, 1.0)));
    MovedNormal = vec3(dot(rows[0].xyz, Normal), dot(rows[1].xyz, Normal), dot(rows[2].xyz, Normal));
    MovedTangent = vec4(dot(rows[0].xyz, Tangent.xyz), dot(rows[1].xyz, Tangent.xyz), dot(rows[2].xyz, Tangent.xyz), Tangent.w);
}
)";

struct Device {
    uint32_t program = 0, poses = 0;
    int rows = 0;
    int firstPose = -1, bonesUsed = -1;
};
Device device;

// firstPose counts texels, not poses: a job queued after 2 poses starts at 6.
struct Job {
    SkinnedShape* shape;
    int firstPose;
};
std::vector<Job> jobs;
std::vector<Vector4> poses;  // texels for the poses of all jobs
// The enabled shapes. They aren't owned, so a shape must be removed before it is destroyed.
std::vector<SkinnedShape*> shapes;
// Starts above the 0 of a new Skin, so that a shape never skinned doesn't count as done.
uint64_t turn = 1;

void Start() {
    const uint32_t vertex = glCreateShader(GL_VERTEX_SHADER), fragment = glCreateShader(GL_FRAGMENT_SHADER);
    const char* empty = "#version 300 es\nvoid main() {}\n";
    glShaderSource(vertex, 1, &MoveVertices, nullptr);
    glShaderSource(fragment, 1, &empty, nullptr);
    glCompileShader(vertex);
    glCompileShader(fragment);
    device.program = glCreateProgram();
    glAttachShader(device.program, vertex);
    glAttachShader(device.program, fragment);
    const char* results[] = {"MovedPosition", "MovedNormal", "MovedTangent"};
    // The captured outputs must be named before linking. Their order and their 3 + 3 + 4 floats
    // must match the members of Vertex.
    glTransformFeedbackVaryings(device.program, 3, results, GL_INTERLEAVED_ATTRIBS);
    glLinkProgram(device.program);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    int isFine = 0;
    glGetProgramiv(device.program, GL_LINK_STATUS, &isFine);
    if (!isFine) {
        char log[1024] = "";
        glGetProgramInfoLog(device.program, sizeof log, nullptr, log);
        throw std::runtime_error(std::string("skinning: ") + log);
    }
    Graphics::UseProgram(device.program);
    glUniform1i(glGetUniformLocation(device.program, "Poses"), 0);
    device.firstPose = glGetUniformLocation(device.program, "FirstPose");
    device.bonesUsed = glGetUniformLocation(device.program, "BonesUsed");
}

// A vertex that blend shapes or bones have moved.
struct Vertex {
    Vector3 position, normal;
    Vector4 tangent{0, 0, 0, 1};
};
static_assert(sizeof(Vertex) == MeshDevice::SkinnedNumbers * sizeof(float));

void Blend(std::vector<Vertex>& vertices, const BlendFrame& frame, float weight) {
    const auto move = [&](const std::vector<Vector3>& moves, auto add) {
        for (size_t i = 0; i < std::min(moves.size(), vertices.size()); ++i) add(vertices[i], moves[i] * weight);
    };
    move(frame.positions, [](Vertex& vertex, Vector3 by) { vertex.position = vertex.position + by; });
    move(frame.normals, [](Vertex& vertex, Vector3 by) { vertex.normal = vertex.normal + by; });
    move(frame.tangents, [](Vertex& vertex, Vector3 by) {
        Vector4& t = vertex.tangent;
        // A tangent of zero stays zero, so a mesh without tangents doesn't gain any by blending.
        if (t.x != 0 || t.y != 0 || t.z != 0) t = {t.x + by.x, t.y + by.y, t.z + by.z, t.w};
    });
}

// If the weight lies between the weights of two frames, mixes these frames.
void Blend(std::vector<Vertex>& vertices, const BlendShape& shape, float weight) {
    const size_t count = shape.frames.size();
    if (!count || weight == 0) return;
    // A frame weight of 0 counts as 100, so the divisions by the first or last frame's weight
    // never divide by zero.
    const auto at = [&](size_t frame) { return shape.frames[frame].weight != 0 ? shape.frames[frame].weight : 100; };
    // Finds the first frame whose weight isn't below the given one. With frames at 50 and 100, a
    // weight of 25 gives half of the first, 75 gives half of each, and 150 gives the last one 1.5
    // times.
    size_t next = 0;
    while (next < count && at(next) < weight) ++next;
    if (next == 0) Blend(vertices, shape.frames[0], weight / at(0));
    else if (next == count) Blend(vertices, shape.frames[count - 1], weight / at(count - 1));
    else {
        const float part = (weight - at(next - 1)) / (at(next) - at(next - 1));
        Blend(vertices, shape.frames[next - 1], 1 - part);
        Blend(vertices, shape.frames[next], part);
    }
}

// Moves the vertices by the blend shapes, before the device moves them by the bones.
void SendBlended(const SkinnedShape& shape, uint32_t& buffer) {
    const Mesh& mesh = *shape.mesh;
    static std::vector<Vertex> vertices;
    vertices.assign(mesh.VertexCount(), {});
    const auto take = [&](const auto& from, auto Vertex::* part) {
        // An array shorter than the vertex count is left out as a whole, and the defaults of
        // Vertex stay.
        if (from.size() < vertices.size()) return;
        for (size_t i = 0; i < vertices.size(); ++i) vertices[i].*part = from[i];
    };
    take(mesh.Positions(), &Vertex::position);
    take(mesh.Normals(), &Vertex::normal);
    take(mesh.Tangents(), &Vertex::tangent);
    const auto& blendShapes = mesh.BlendShapes();
    for (size_t i = 0; i < blendShapes.size(); ++i) Blend(vertices, blendShapes[i], shape.BlendWeight(int(i)));
    Graphics::FillBuffer(buffer, vertices.data(), vertices.size() * sizeof(Vertex));
}

// Whether the error of the mesh's coarse form is less than a pixel in each view.
bool IsSmall(const SkinnedShape& shape, std::span<const View> views) {
    const float missed = shape.mesh ? shape.mesh->Coarse().missed : 0;
    if (missed <= 0) return false;
    const Box& box = Shapes::Bounds(shape);
    return std::ranges::all_of(views, [&](const View& view) {
        const Vector3& ahead = view.ahead;
        const float middle = Maths::Dot(box.centre - view.position, ahead);
        // Half the box's length along the view direction, so middle - reach is the depth of its
        // nearest point and middle + reach that of its farthest.
        const float reach = std::abs(ahead.x) * box.extents.x + std::abs(ahead.y) * box.extents.y + std::abs(ahead.z) * box.extents.z;
        if (middle + reach < view.near) return true;  // behind the camera
        const float distance = view.isOrthographic ? 1 : std::max(middle - reach, view.near);
        // Compares the error in pixels at distance 1 with the distance, instead of dividing by it.
        // An error of 0.01, a projection scale of 1 and a height of 1000 pixels give 5, so the
        // shape must be more than 5 units away.
        return missed * view.projection.m[5] * view.size.y / 2 * view.pixelsPerUnit < distance;
    });
}

}  // namespace

Skin::~Skin() {
    Graphics::Discard(Graphics::Kind::VertexArray, input);
    Graphics::Discard(Graphics::Kind::VertexArray, output);
    Graphics::Discard(Graphics::Kind::Buffer, buffer);
    Graphics::Discard(Graphics::Kind::Buffer, blended);
}

void Skinning::Add(SkinnedShape& shape) { shapes.push_back(&shape); }
void Skinning::Remove(SkinnedShape& shape) { std::erase(shapes, &shape); }

void Skinning::Begin() { ++turn; }

// Prepares a shape's buffers and stores its poses. False if there is nothing to move.
bool Skinning::Prepare(SkinnedShape& shape, bool isCoarse) {
    Skin& skin = *shape.skin_;
    Mesh* mesh = shape.mesh.Get();
    if (!mesh || !mesh->VertexCount()) return false;
    // Set before the vertices have moved, so a Run must follow before the shape is drawn.
    skin.turn = turn;
    MeshDevice& meshDevice = MeshDevice::Of(*mesh);
    skin.isCoarse = isCoarse && !meshDevice.coarseFirsts.empty();
    MeshSkin& meshSkin = mesh->Skin();
    meshSkin.Send();

    const uint64_t serial = Ref<Mesh>(mesh).Serial();
    const bool isBlended = !mesh->BlendShapes().empty();
    // The vertex arrays refer to the mesh's buffers, so they are rebuilt for another mesh, version
    // or vertex count, and when blend shapes appear or vanish. Otherwise they are kept from turn
    // to turn.
    if (skin.mesh != serial || skin.meshVersion != meshDevice.version || skin.vertices != mesh->VertexCount() || isBlended != (skin.blended != 0)) {
        Graphics::Discard(Graphics::Kind::VertexArray, skin.input);
        Graphics::Discard(Graphics::Kind::VertexArray, skin.output);
        Graphics::FillBuffer(skin.buffer, nullptr, mesh->VertexCount() * sizeof(Vertex));
        skin.output = meshDevice.MakeArray(skin.buffer);
        Graphics::Discard(Graphics::Kind::Buffer, std::exchange(skin.blended, 0));
        skin.blendedVersion = 0;
        if (isBlended) glGenBuffers(1, &skin.blended);
        // Made after output because the attribute calls below record into the vertex array that is
        // bound, which must be input.
        skin.input = meshDevice.MakeArray(skin.blended);
        glBindBuffer(GL_ARRAY_BUFFER, meshSkin.Vertices());
        const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
        glEnableVertexAttribArray(WeightsPlace);
        glVertexAttribPointer(WeightsPlace, 4, GL_FLOAT, false, sizeof(SkinVertex), at(offsetof(SkinVertex, weights)));
        glEnableVertexAttribArray(BonesPlace);
        glVertexAttribIPointer(BonesPlace, 4, GL_UNSIGNED_SHORT, sizeof(SkinVertex), at(offsetof(SkinVertex, bones)));
        skin.mesh = serial;
        skin.meshVersion = meshDevice.version;
        skin.vertices = mesh->VertexCount();
    }

    // Blending goes through the vertices on the processor, so it is repeated only when the mesh's
    // data or the weights have changed.
    if (isBlended && (skin.blendedVersion != meshSkin.Version() || skin.blendedBy != shape.blendWeights)) {
        SendBlended(shape, skin.blended);
        skin.blendedVersion = meshSkin.Version();
        skin.blendedBy = shape.blendWeights;
    }

    // Stores the rows of all poses. Bones that the shape lacks get the pose of its first bone.
    jobs.push_back({&shape, int(poses.size())});
    // Covers both the shape's bones and those of the mesh's skin, so that no bone index reaches
    // into the poses of the next job.
    const size_t bones = std::max(skin.poses.size(), meshSkin.Reaches().size());
    for (size_t i = 0; i < bones; ++i) {
        const Matrix& pose = skin.poses[i < skin.poses.size() ? i : 0];
        for (int row = 0; row < PoseTexels; ++row) poses.push_back({pose.At(row, 0), pose.At(row, 1), pose.At(row, 2), pose.At(row, 3)});
    }
    return true;
}

void Skinning::Run() {
    if (jobs.empty()) return;
    if (!device.program) Start();
    const int rows = int((poses.size() + Wide - 1) / Wide);
    // Storage made by glTexStorage2D can't be resized, so a larger texture replaces the old one.
    // At least doubling the height keeps this rare.
    if (rows > device.rows) {
        Graphics::Discard(Graphics::Kind::Texture, device.poses);
        glGenTextures(1, &device.poses);
        Graphics::EditTexture(device.poses);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32F, Wide, device.rows = std::max(rows, device.rows * 2));
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    }
    Graphics::EditTexture(device.poses);
    // Whole rows are uploaded, so the last one must be filled up, or the upload would read past
    // the end of the vector.
    poses.resize(size_t(rows) * Wide);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Wide, rows, GL_RGBA, GL_FLOAT, poses.data());
    Graphics::UseProgram(device.program);
    glEnable(GL_RASTERIZER_DISCARD);
    for (const Job& job : jobs) {
        const Skin& skin = *job.shape->skin_;
        glUniform1i(device.firstPose, job.firstPose);
        // Automatic has the value 0, which would leave each vertex on the first pose, so it is
        // sent as 4.
        glUniform1i(device.bonesUsed, job.shape->quality == BonesPerVertex::Automatic ? 4 : int(job.shape->quality));
        Graphics::BindArray(skin.input);
        glBindBufferBase(GL_TRANSFORM_FEEDBACK_BUFFER, 0, skin.buffer);
        glBeginTransformFeedback(GL_POINTS);
        // One point per vertex keeps their order, so the mesh's indices also fit the moved
        // vertices. In coarse form, as many vertices as standIns holds are left out at the end.
        glDrawArrays(GL_POINTS, 0, int(skin.vertices - (skin.isCoarse ? job.shape->mesh->Coarse().standIns.size() : 0)));
        glEndTransformFeedback();
    }
    glBindBufferBase(GL_TRANSFORM_FEEDBACK_BUFFER, 0, 0);
    glDisable(GL_RASTERIZER_DISCARD);
    jobs.clear();
    poses.clear();
}

void Skinning::SkinSeen(uint64_t frame, std::span<const View> views) {
    for (SkinnedShape* shape : shapes) {
        const Skin& skin = *shape->skin_;
        // A shape already moved in full this turn needs no more work. One moved in coarse form is
        // looked at again, since these views may need it in full.
        if ((skin.turn == turn && !skin.isCoarse) || !Shapes::IsSeenNow(*shape, frame)) continue;
        const bool isCoarse = IsSmall(*shape, views);
        if (skin.turn != turn || !isCoarse) Prepare(*shape, isCoarse);
    }
    if (jobs.empty()) return;
    // Vertices are moved without drawing, but the device still needs a complete target.
    const Graphics::Surface before = Graphics::CurrentSurface();
    Graphics::SetSurface(nullptr);
    Run();
    Graphics::SetSurface(before.color, before.depth);
}

// Skins one shape at once, and in full because no views are known here. A coarse result of this
// turn also counts as fresh; DrawPart then picks the coarse indices.
bool Skinning::Ensure(SkinnedShape& shape) {
    Skin& skin = *shape.skin_;
    // If a camera's hook has replaced or changed the mesh, it is skinned again.
    const bool isFresh = skin.turn == turn && skin.mesh == Ref<Mesh>(shape.mesh.Get()).Serial() && !shape.mesh->IsStale();
    if (isFresh) return true;
    shape.Pose();
    if (!Prepare(shape, false)) return false;
    Run();
    return true;
}
