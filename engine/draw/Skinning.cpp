#include "engine/draw/Skinning.h"

#include <epoxy/gl.h>

#include <stdexcept>

#include "engine/draw/Graphics.h"
#include "engine/draw/MeshDevice.h"
#include "engine/draw/MeshSkin.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/SkinnedShape.h"

namespace {

constexpr int PoseTexels = 3;
constexpr uint32_t WeightsPlace = 7, BonesPlace = 8, BlendsPlace = 9;

constexpr const char* MoveVertices = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;
layout(location = 0) in vec3 Position;
layout(location = 1) in vec3 Normal;
layout(location = 2) in vec4 Tangent;
layout(location = 7) in vec4 Weights;
layout(location = 8) in uvec4 Bones;
layout(location = 9) in uvec2 Blends;
uniform sampler2D Numbers;    // poses, then the weight of each blend frame
uniform sampler2D BlendMoves;
uniform int FirstPose;
uniform int FirstWeight;      // below 0 without blend shapes
uniform int BonesUsed;
out vec3 MovedPosition;
out vec3 MovedNormal;
out vec4 MovedTangent;

vec4 at(sampler2D numbers, int place) { return texelFetch(numbers, ivec2(place & 1023, place >> 10), 0); }

void main() {
    vec3 position = Position, normal = Normal, tangent = Tangent.xyz;
    bool hasTangent = dot(tangent, tangent) > 0.0;
    if (FirstWeight >= 0) {
        for (uint i = 0u; i < Blends.y; ++i) {
            int place = int(Blends.x + i) * 3;
            vec4 move = at(BlendMoves, place);
            float weight = at(Numbers, FirstWeight + int(move.w)).x;
            if (weight == 0.0) continue;
            position += move.xyz * weight;
            normal += at(BlendMoves, place + 1).xyz * weight;
            if (hasTangent) tangent += at(BlendMoves, place + 2).xyz * weight;
        }
    }
    vec4 rows[3] = vec4[3](vec4(0.0), vec4(0.0), vec4(0.0));
    float total = 0.0;
    for (int i = 0; i < BonesUsed; ++i) {
        float weight = Weights[i];
        if (weight <= 0.0) break;
        int place = FirstPose + int(Bones[i]) * 3;
        for (int row = 0; row < 3; ++row) rows[row] += at(Numbers, place + row) * weight;
        total += weight;
    }
    for (int row = 0; row < 3; ++row) rows[row] = total > 0.0 ? rows[row] / total : at(Numbers, FirstPose + row);
    MovedPosition = vec3(dot(rows[0], vec4(position, 1.0)), dot(rows[1], vec4(position, 1.0)), dot(rows[2], vec4(position, 1.0)));
    MovedNormal = vec3(dot(rows[0].xyz, normal), dot(rows[1].xyz, normal), dot(rows[2].xyz, normal));
    MovedTangent = vec4(dot(rows[0].xyz, tangent), dot(rows[1].xyz, tangent), dot(rows[2].xyz, tangent), Tangent.w);
}
)";

struct Device {
    uint32_t program = 0, numbers = 0;
    int rows = 0;
    int firstPose = -1, firstWeight = -1, bonesUsed = -1;
};
Device device;

struct Job {
    SkinnedShape* shape;
    int firstPose, firstWeight;
};
std::vector<Job> jobs;
std::vector<Vector4> numbers;
std::vector<SkinnedShape*> shapes;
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
    glUniform1i(glGetUniformLocation(device.program, "Numbers"), 0);
    glUniform1i(glGetUniformLocation(device.program, "BlendMoves"), 1);
    device.firstPose = glGetUniformLocation(device.program, "FirstPose");
    device.firstWeight = glGetUniformLocation(device.program, "FirstWeight");
    device.bonesUsed = glGetUniformLocation(device.program, "BonesUsed");
}

// How much of each frame of a blend shape shows at a weight.
void AddFrameWeights(const BlendShape& shape, float weight) {
    const size_t first = numbers.size(), count = shape.frames.size();
    numbers.resize(first + count);
    if (!count || weight == 0) return;
    const auto at = [&](size_t frame) { return shape.frames[frame].weight != 0 ? shape.frames[frame].weight : 100; };
    size_t next = 0;
    while (next < count && at(next) < weight) ++next;
    if (next == 0) numbers[first].x = weight / at(0);
    else if (next == count) numbers[first + count - 1].x = weight / at(count - 1);
    else {
        const float part = (weight - at(next - 1)) / (at(next) - at(next - 1));
        numbers[first + next - 1].x = 1 - part;
        numbers[first + next].x = part;
    }
}

}  // namespace

Skin::~Skin() {
    Graphics::Discard(Graphics::Kind::VertexArray, input);
    Graphics::Discard(Graphics::Kind::VertexArray, output);
    Graphics::Discard(Graphics::Kind::Buffer, buffer);
}

void Skinning::Add(SkinnedShape& shape) { shapes.push_back(&shape); }
void Skinning::Remove(SkinnedShape& shape) { std::erase(shapes, &shape); }

void Skinning::Begin() { ++turn; }

// Gets a shape's buffers ready and notes its numbers. False when there is nothing to move.
bool Skinning::Prepare(SkinnedShape& shape) {
    Skin& skin = *shape.skin_;
    Mesh* mesh = shape.mesh.Get();
    if (!mesh || !mesh->VertexCount()) return false;
    skin.turn = turn;
    MeshDevice& meshDevice = MeshDevice::Of(*mesh);
    MeshSkin& meshSkin = mesh->Skin();
    meshSkin.Send();

    const uint64_t serial = Ref<Mesh>(mesh).Serial();
    if (skin.mesh != serial || skin.meshVersion != meshDevice.version || skin.vertices != mesh->VertexCount()) {
        Graphics::Discard(Graphics::Kind::VertexArray, skin.input);
        Graphics::Discard(Graphics::Kind::VertexArray, skin.output);
        if (!skin.buffer) glGenBuffers(1, &skin.buffer);
        glBindBuffer(GL_ARRAY_BUFFER, skin.buffer);
        glBufferData(GL_ARRAY_BUFFER, mesh->VertexCount() * MeshDevice::SkinnedNumbers * 4, nullptr, GL_DYNAMIC_COPY);
        skin.output = meshDevice.MakeArray(skin.buffer);
        skin.input = meshDevice.MakeArray();
        glBindBuffer(GL_ARRAY_BUFFER, meshSkin.Vertices());
        const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
        glEnableVertexAttribArray(WeightsPlace);
        glVertexAttribPointer(WeightsPlace, 4, GL_FLOAT, false, sizeof(SkinVertex), at(offsetof(SkinVertex, weights)));
        glEnableVertexAttribArray(BonesPlace);
        glVertexAttribIPointer(BonesPlace, 4, GL_UNSIGNED_SHORT, sizeof(SkinVertex), at(offsetof(SkinVertex, bones)));
        glEnableVertexAttribArray(BlendsPlace);
        glVertexAttribIPointer(BlendsPlace, 2, GL_UNSIGNED_INT, sizeof(SkinVertex), at(offsetof(SkinVertex, firstBlend)));
        skin.mesh = serial;
        skin.meshVersion = meshDevice.version;
        skin.vertices = mesh->VertexCount();
    }

    // Rows of the poses, then the blend weights. Bones that the weights name and the shape lacks follow the first.
    Job job{&shape, int(numbers.size()), -1};
    const size_t bones = std::max(skin.poses.size(), meshSkin.Reaches().size());
    for (size_t i = 0; i < bones; ++i) {
        const Matrix& pose = skin.poses[i < skin.poses.size() ? i : 0];
        for (int row = 0; row < PoseTexels; ++row) numbers.push_back({pose.At(row, 0), pose.At(row, 1), pose.At(row, 2), pose.At(row, 3)});
    }
    if (meshSkin.Moves()) {
        job.firstWeight = int(numbers.size());
        const auto& blendShapes = mesh->BlendShapes();
        for (size_t i = 0; i < blendShapes.size(); ++i) AddFrameWeights(blendShapes[i], shape.BlendWeight(int(i)));
    }
    jobs.push_back(job);
    return true;
}

void Skinning::Run() {
    if (jobs.empty()) return;
    if (!device.program) Start();
    const int rows = MeshSkin::RowsFor(numbers.size());
    if (rows > device.rows) {
        Graphics::Discard(Graphics::Kind::Texture, device.numbers);
        device.numbers = MeshSkin::MakeNumbers(device.rows = std::max(rows, device.rows * 2));
    }
    Graphics::EditTexture(device.numbers);
    MeshSkin::SendNumbers(numbers);
    Graphics::UseProgram(device.program);
    glEnable(GL_RASTERIZER_DISCARD);
    for (const Job& job : jobs) {
        const Skin& skin = *job.shape->skin_;
        const MeshSkin& meshSkin = job.shape->mesh->Skin();
        if (meshSkin.Moves()) Graphics::BindTexture(1, meshSkin.Moves());
        glUniform1i(device.firstPose, job.firstPose);
        glUniform1i(device.firstWeight, job.firstWeight);
        glUniform1i(device.bonesUsed, job.shape->quality == BonesPerVertex::Automatic ? 4 : int(job.shape->quality));
        Graphics::BindArray(skin.input);
        glBindBufferBase(GL_TRANSFORM_FEEDBACK_BUFFER, 0, skin.buffer);
        glBeginTransformFeedback(GL_POINTS);
        glDrawArrays(GL_POINTS, 0, int(skin.vertices));
        glEndTransformFeedback();
    }
    glBindBufferBase(GL_TRANSFORM_FEEDBACK_BUFFER, 0, 0);
    glDisable(GL_RASTERIZER_DISCARD);
    jobs.clear();
    numbers.clear();
}

void Skinning::SkinSeen(uint64_t frame) {
    for (SkinnedShape* shape : shapes)
        if (shape->skin_->turn != turn && Shapes::IsSeenNow(*shape, frame)) Prepare(*shape);
    if (jobs.empty()) return;
    // Vertices are moved without drawing anything, yet the device wants a whole target to be there.
    const Graphics::Surface before = Graphics::CurrentSurface();
    Graphics::SetSurface(nullptr);
    Run();
    Graphics::SetSurface(before.color, before.depth);
}

bool Skinning::Ensure(SkinnedShape& shape) {
    Skin& skin = *shape.skin_;
    // A mesh exchanged or written inside a hook is skinned anew.
    const bool isFresh = skin.turn == turn && skin.mesh == Ref<Mesh>(shape.mesh.Get()).Serial() && !shape.mesh->IsStale();
    if (isFresh) return true;
    shape.Pose();
    if (!Prepare(shape)) return false;
    Run();
    return true;
}
