/*
 * Holds the shaders by name, their compiled variants and the values that all shaders share. The
 * first Find or All reads every stored shader into Known, which owns them from then on, so the
 * returned pointers need no owner. Programs are made one by one as Program asks for them, and they
 * stay until DropPrograms or the end of their shader. Global values carry a version that tells
 * when one has changed.
 */
#include "engine/draw/Shader.h"

#include <unordered_map>

#include "engine/data/Resources.h"
#include "engine/draw/ShaderProgram.h"
#include "engine/draw/ShaderReader.h"

DESCRIBE(Shader)

namespace {

struct Known {
    std::vector<Asset<Shader>> shaders;
    // The keys are views that own no text, so each name must stay unchanged as long as its shader
    // is listed.
    std::unordered_map<std::string_view, Shader*> byName;
    bool isRead = false;

    static Known& Get() {
        static Known known;
        return known;
    }

    void Add(Asset<Shader> shader) {
        // The first shader of a name wins, and a later one is released. The name is read before
        // the move empties `shader`.
        if (byName.emplace(shader->Name(), shader.Get()).second) shaders.push_back(std::move(shader));
    }

    void Read() {
        if (isRead) return;
        // Set before the reading, so an empty result isn't looked up again at each call.
        isRead = true;
        for (Asset<Shader>& shader : Resources::GetAll<Shader>("Shaders")) Add(std::move(shader));
        // The source tree is only a fallback for when the resources hold no shaders.
        if (!shaders.empty()) return;
        for (const auto& [path, text] : ShaderReader::AllInSourceTree())
            if (Asset<Shader> shader = Shader::Parse(text, path)) Add(std::move(shader));
    }
};

// For materials whose own shader is missing: shows the texture in the material's colour.
constexpr const char* PlainText = R"(shader "Hidden/Plain"
color _Color 1 1 1 1
texture _MainTex white
pass
  cull off
vertex
  out vec2 place;
  out vec4 color;
  void main() {
      place = Coordinate * _MainTex_Tiling.xy + _MainTex_Tiling.zw;
      color = VertexColor * _Color * Tint;
      gl_Position = ViewProjection * (ToWorld * vec4(Position, 1.0));
  }
fragment
  in vec2 place;
  in vec4 color;
  void main() { Result = vec4((texture(_MainTex, place) * color).rgb, 1.0); }
)";

std::unordered_map<int, Vector4>& GlobalValues() {
    static std::unordered_map<int, Vector4> globals;
    return globals;
}
uint32_t globalsVersion = 1;

}  // namespace

uint32_t ShaderGlobals::Version() { return globalsVersion; }

// Defined here because the header only declares ShaderProgram, and destroying the unique pointers
// needs its full type.
Shader::Shader() = default;
Shader::~Shader() = default;

Asset<Shader> Shader::Parse(std::string_view text, const std::string& place) { return ShaderReader(text, place).Read(); }

Shader* Shader::Find(std::string_view name) {
    Known& known = Known::Get();
    known.Read();
    auto found = known.byName.find(name);
    return found == known.byName.end() ? nullptr : found->second;
}

std::vector<Shader*> Shader::All() {
    Known& known = Known::Get();
    known.Read();
    return {known.shaders.begin(), known.shaders.end()};
}

Shader& Shader::Plain() {
    // Not listed in Known, so Find and All don't return it. PlainText must stay free of mistakes,
    // since Parse gives null otherwise.
    static Asset<Shader> plain = Parse(PlainText, "plain shader");
    return *plain;
}

void Shader::DropPrograms() {
    // Doesn't call Read, so closing loads no shaders. References from Program are invalid
    // afterwards.
    for (const Asset<Shader>& shader : Known::Get().shaders) shader->programs_.clear();
    Plain().programs_.clear();
}

const std::string& Shader::Tag(std::string_view name) const {
    static const std::string none;
    for (const auto& [tag, value] : tags_)
        if (tag == name) return value;
    return none;
}

const ShaderProperty* Shader::Property(NameId name) const {
    // Numbers below 1 stand for no name.
    if (name < 1) return nullptr;
    for (const ShaderProperty& property : properties_)
        if (property.name == name) return &property;
    return nullptr;
}

// Bit i stands for the shader's keyword i: of A, B and C, the keywords C and A give 4 + 1 = 5.
// Keywords unknown to the shader add nothing, and the 32 bits limit a shader to 32 keywords.
uint32_t Shader::KeywordBits(const std::vector<NameId>& keywords) const {
    uint32_t bits = 0;
    for (size_t i = 0; i < keywords_.size(); ++i)
        for (NameId keyword : keywords)
            if (keyword == keywords_[i]) bits |= 1u << i;
    return bits;
}

std::vector<std::string> Shader::KeywordNames(uint32_t bits) const {
    std::vector<std::string> names;
    for (size_t i = 0; i < keywords_.size(); ++i)
        if (bits >> i & 1) names.push_back(keywords_[i].Name());
    return names;
}

ShaderProgram& Shader::Program(int pass, uint32_t keywords) {
    for (const auto& program : programs_)
        if (program->pass == pass && program->keywords == keywords) return *program;
    // The programs are held by pointer, so references given out earlier stay valid when the list
    // grows.
    return *programs_.emplace_back(std::make_unique<ShaderProgram>(*this, pass, keywords));
}

void Shader::SetGlobal(NameId name, Vector4 value) {
    if (name < 1) return;
    auto [place, isNew] = GlobalValues().try_emplace(name, value);
    // An equal value leaves the version alone. A new name raises it, whatever its value.
    if (!isNew && place->second == value) return;
    place->second = value;
    ++globalsVersion;
}

// A name that was never set gives a default Vector4 and isn't added to the map.
Vector4 Shader::Global(NameId name) {
    auto found = GlobalValues().find(name);
    return found == GlobalValues().end() ? Vector4() : found->second;
}
