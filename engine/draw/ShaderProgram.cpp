/*
 * Builds the GLSL ES text for one pass of a shader with one set of keywords, compiles and links
 * it, and records where its values go. The constructor puts the version, keywords and generated
 * declarations before the shader's own code, in which ShaderReader::Complete has replaced the
 * includes. If a stage or the link fails, the message is logged and `name` stays 0, so the lookups
 * are skipped. Otherwise it binds the uniform blocks, assigns texture units and keeps slots for
 * the textures and globals that the linked program reads.
 */
#include "engine/draw/ShaderProgram.h"

#include <epoxy/gl.h>

#include "engine/core/Log.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shader.h"
#include "engine/draw/ShaderReader.h"

namespace {

// Declarations for all shaders, described in content/Shaders/README.md.
constexpr const char* Preamble = R"(precision highp float;
precision highp int;
precision highp sampler2D;
layout(std140) uniform ViewValues {
    mat4 ViewProjection;
    mat4 ToView;
    mat4 Projection;
    vec4 Eye;
    vec4 EyeAhead;
    vec4 PictureSize;
    vec4 Time;
    vec4 FogColor;
    vec4 FogRange;
};
uniform mat4 ToWorld;
uniform vec4 Tint;
)";

// Only the vertex stage gets these. The fixed locations give an attribute the same number in each
// program, without a query after linking.
constexpr const char* VertexPreamble = R"(layout(location = 0) in vec3 Position;
layout(location = 1) in vec3 Normal;
layout(location = 2) in vec4 Tangent;
layout(location = 3) in vec4 VertexColor;
layout(location = 4) in vec2 Coordinate;
layout(location = 5) in vec2 Coordinate2;
layout(location = 6) in vec2 Coordinate3;
)";

// Returns 0 on failure, after logging the message under `what` and deleting the shader, so the
// caller has nothing to free.
uint32_t Compile(GLenum stage, const std::string& code, const std::string& what) {
    uint32_t shader = glCreateShader(stage);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (isFine) return shader;
    char log[2048] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    Log::Error("Shader " + what + ": " + log);
    glDeleteShader(shader);
    return 0;
}

// Expects two compiled shaders, which stay the caller's to delete. A program that fails to link is
// deleted here.
uint32_t Link(uint32_t vertex, uint32_t fragment, const std::string& what) {
    const uint32_t program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    int isFine = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isFine);
    if (isFine) return program;
    char log[2048] = "";
    glGetProgramInfoLog(program, sizeof log, nullptr, log);
    Log::Error("Shader " + what + ": " + log);
    glDeleteProgram(program);
    return 0;
}

// Declares the values that the engine passes to the shader's code, and helper functions for its textures.
std::string DeclarationsOf(const Shader& shader) {
    // The members of `block` must follow the order of Properties(), because ShaderReader::Place
    // computes their offsets in that order.
    std::string declarations = Preamble, block, helpers;
    for (const ShaderProperty& property : shader.Properties()) {
        const std::string& name = property.name.Name();
        const std::string count = "[" + std::to_string(property.count) + "]";
        switch (property.type) {
            case PropertyType::Number: block += "    float " + name + ";\n"; break;
            case PropertyType::Vector: block += "    vec4 " + name + ";\n"; break;
            case PropertyType::Numbers: block += "    float " + name + count + ";\n"; break;
            case PropertyType::Vectors: block += "    vec4 " + name + count + ";\n"; break;
            case PropertyType::Texture:
                // The tiling can lie in the block, but a sampler can't, so it is a plain uniform
                // next to _Info.
                block += "    vec4 " + name + "_Tiling;\n";
                declarations += "uniform sampler2D " + name + ";\nuniform vec4 " + name + "_Info;\n";
                helpers += "vec2 " + name + "_Place(vec2 at) { return at * " + name + "_Tiling.xy + " + name + "_Tiling.zw; }\n";
                // With 1 in _Info.z the colours are already multiplied and stay as they are. With
                // 0, mix gives alpha: (1, 0.5, 0, 0.5) becomes (0.5, 0.25, 0, 0.5).
                helpers += "vec4 " + name + "_Multiplied(vec2 at) { vec4 c = texture(" + name + ", at); return vec4(c.rgb * mix(c.a, 1.0, " + name +
                           "_Info.z), c.a); }\n";
        }
    }
    // GLSL allows no block without members. The helpers come after it because they use _Tiling,
    // which must be declared first.
    if (!block.empty()) declarations += "layout(std140) uniform Values {\n" + block + "};\n";
    declarations += helpers;
    for (NameId global : shader.Globals()) declarations += "uniform vec4 " + global.Name() + ";\n";
    return declarations;
}

}  // namespace

ShaderProgram::ShaderProgram(const Shader& shader, int pass, uint32_t keywords) : pass(pass), keywords(keywords) {
    // GLSL ES accepts the version only on the first line, so the keywords follow it.
    std::string head = "#version 300 es\n";
    for (const std::string& keyword : shader.KeywordNames(keywords)) head += "#define " + keyword + " 1\n";
    const std::string declarations = DeclarationsOf(shader);
    const ShaderPass& source = shader.Passes()[pass];
    const std::string common = ShaderReader::Complete(shader.CommonCode());
    const std::string vertexCode = common + ShaderReader::Complete(source.vertex), fragmentCode = common + ShaderReader::Complete(source.fragment);
    // Searches the code before the preamble is added, since that contains the word itself. Longer
    // names that contain it count too.
    readsTime = (vertexCode + fragmentCode).find("Time") != std::string::npos;
    const std::string what = shader.Name() + ", pass " + std::to_string(pass);
    uint32_t vertex = Compile(GL_VERTEX_SHADER, head + "#define VERTEX 1\n" + declarations + VertexPreamble + vertexCode, what + ", vertices");
    uint32_t fragment =
        Compile(GL_FRAGMENT_SHADER, head + "#define FRAGMENT 1\n" + declarations + "out vec4 Result;\n" + fragmentCode, what + ", pixels");
    if (vertex && fragment) name = Link(vertex, fragment, what);
    // The linked program keeps its attached shaders alive until it is deleted itself.
    if (vertex) glDeleteShader(vertex);
    if (fragment) glDeleteShader(fragment);
    if (!name) return;

    toWorld = glGetUniformLocation(name, "ToWorld");
    tint = glGetUniformLocation(name, "Tint");
    uint32_t index = glGetUniformBlockIndex(name, "ViewValues");
    if (index != GL_INVALID_INDEX) glUniformBlockBinding(name, index, ViewBlock);
    index = glGetUniformBlockIndex(name, "Values");
    if (index != GL_INVALID_INDEX) glUniformBlockBinding(name, index, ValuesBlock);
    // `index` is that of Values here; a shader without properties has no such block.
    hasValues = index != GL_INVALID_INDEX;

    // glUniform1i writes to the program in use, so this must come before the loop.
    Graphics::UseProgram(name);
    for (size_t i = 0; i < shader.Properties().size(); ++i) {
        if (shader.Properties()[i].type != PropertyType::Texture) continue;
        const std::string& texture = shader.Properties()[i].name.Name();
        int location = glGetUniformLocation(name, texture.c_str());
        if (location < 0) continue;  // the code doesn't read it with these keywords
        // Units count only textures that are read: if the second of three is unused, the third
        // gets unit 1.
        glUniform1i(location, int(textures.size()));
        textures.push_back({int(i), glGetUniformLocation(name, (texture + "_Info").c_str()), {-1, 0, 0, 0}});
    }
    for (NameId global : shader.Globals()) {
        int location = glGetUniformLocation(name, global.Name().c_str());
        if (location >= 0) globals.push_back({global, location, 0});
    }
}

// Also runs with name 0 after a failure. Copying is deleted, so two objects never discard the same
// program.
ShaderProgram::~ShaderProgram() { Graphics::Discard(Graphics::Kind::Program, name); }
