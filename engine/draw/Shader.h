// Code that computes vertices and pixels on the graphics device. It is a text with properties, keywords and passes.
// content/Shaders/README.md shows the form of these texts.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/NameId.h"

struct ShaderProgram;

enum class PropertyType : uint8_t { Number, Vector, Texture, Numbers, Vectors };

struct ShaderProperty {
    NameId name;
    PropertyType type = PropertyType::Number;
    Vector4 value;        // default
    std::string texture;  // name of the default picture
    int count = 1;        // number of entries, for the types Numbers and Vectors
    int offset = 0;       // in bytes, in the uniform block Values; for textures, the place of their tiling and offset
};

// A fixed number or, if `property` is set, that property's value plus `value`.
struct BoundNumber {
    float value = 0;
    NameId property;
};

// The order of these names must not change: materials store some of them as numbers, in properties.
enum class Comparison : uint8_t { Off, Never, Less, Equal, LessEqual, Greater, NotEqual, GreaterEqual, Always };
enum class StencilAction : uint8_t { Keep, Zero, Replace, Increase, Decrease, Invert, IncreaseWrap, DecreaseWrap };
enum class BlendFactor : uint8_t {
    Zero,
    One,
    TargetColor,
    SourceColor,
    OneMinusTargetColor,
    SourceAlpha,
    OneMinusSourceColor,
    TargetAlpha,
    OneMinusTargetAlpha,
    SourceAlphaSaturate,
    OneMinusSourceAlpha
};
enum class Cull : uint8_t { Off, Front, Back };

struct ShaderPass {
    std::string name;
    BoundNumber cull{float(Cull::Back)}, depthWrite{1}, depthTest{float(Comparison::LessEqual)}, colorMask{15};
    bool hasBlend = false, hasAlphaBlend = false;  // without hasAlphaBlend, Graphics chooses the factors of alpha
    BoundNumber blendSource{1}, blendTarget{0}, alphaSource{1}, alphaTarget{0};
    bool hasStencil = false;
    BoundNumber stencilRef, stencilRead{255}, stencilWrite{255}, stencilTest{float(Comparison::Always)};
    BoundNumber stencilPass, stencilFail, stencilDepthFail;
    BoundNumber offsetFactor, offsetUnits;
    std::string vertex, fragment;
};

class Shader : public Object {
    OBJECT(Shader, void)
public:
    // Null if the text has a mistake outside its GLSL code. The mistake is logged with its line.
    static Asset<Shader> Parse(std::string_view text, const std::string& place);
    // Finds a shader by its exact name; null if there is none.
    static Shader* Find(std::string_view name);
    static std::vector<Shader*> All();
    static Shader& Plain();  // what a material without shader draws with

    int Queue() const { return queue_; }
    const std::string& Tag(std::string_view name) const;  // empty when absent
    const std::vector<ShaderProperty>& Properties() const { return properties_; }
    const ShaderProperty* Property(NameId name) const;
    const std::vector<ShaderPass>& Passes() const { return passes_; }
    uint32_t KeywordBits(const std::vector<NameId>& keywords) const;
    std::vector<std::string> KeywordNames(uint32_t bits) const;
    const std::vector<NameId>& Globals() const { return globals_; }
    const std::string& CommonCode() const { return common_; }
    int BlockSize() const { return blockSize_; }

    // Values that all shaders share.
    static void SetGlobal(NameId name, Vector4 value);
    static void SetGlobal(NameId name, const Color& value) { SetGlobal(name, Vector4{value.r, value.g, value.b, value.a}); }
    static Vector4 Global(NameId name);

    // Compiled at the first use. If that fails, the error is logged, and the program draws nothing.
    ShaderProgram& Program(int pass, uint32_t keywords);
    static void DropPrograms();  // call this before the OpenGL context is closed

    ~Shader() override;

private:
    friend class ShaderReader;
    Shader();

    int queue_ = 2000;
    int blockSize_ = 0;
    std::vector<std::pair<std::string, std::string>> tags_;
    std::vector<ShaderProperty> properties_;
    std::vector<NameId> keywords_, globals_;
    std::string common_;  // code that all passes share
    std::vector<ShaderPass> passes_;
    std::vector<std::unique_ptr<ShaderProgram>> programs_;
};
