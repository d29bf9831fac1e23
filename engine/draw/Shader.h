// How vertices and pixels are computed: a text with properties, keywords and passes, found by name.
// content/Shaders/README.txt shows the form of these texts.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/NameId.h"
#include "engine/core/Fields.h"

struct ShaderProgram;

enum class PropertyType : uint8_t { Number, Vector, Texture, Numbers, Vectors };

struct ShaderProperty {
    NameId name;
    PropertyType type = PropertyType::Number;
    Vector4 value;        // default
    std::string texture;  // name of the default picture
    int count = 1;        // entries of Numbers and Vectors
    int offset = 0;       // in the values' block, in bytes; of a texture, its tiling and offset
};

// A number fixed by the text, or one that a property gives; then the first is added to it.
struct BoundNumber {
    float value = 0;
    NameId property;
};

// The numbers behind the words of a pass are fixed: materials set some of them as properties.
enum class Comparison : uint8_t { Off, Never, Less, Equal, LessEqual, Greater, NotEqual, GreaterEqual, Always };
enum class StencilAction : uint8_t { Keep, Zero, Replace, Increase, Decrease, Invert, IncreaseWrap, DecreaseWrap };
enum class BlendFactor : uint8_t {
    Zero, One, TargetColor, SourceColor, OneMinusTargetColor, SourceAlpha, OneMinusSourceColor, TargetAlpha,
    OneMinusTargetAlpha, SourceAlphaSaturate, OneMinusSourceAlpha
};
enum class Cull : uint8_t { Off, Front, Back };

struct ShaderPass {
    std::string name;
    BoundNumber cull{float(Cull::Back)}, depthWrite{1}, depthTest{float(Comparison::LessEqual)}, colorMask{15};
    bool hasBlend = false, hasAlphaBlend = false;  // without the second, alpha accumulates apart from colour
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
    // Made from its text; what is wrong with it goes to the log with its line, and the answer is none.
    static Asset<Shader> Parse(std::string_view text, const std::string& place);
    // By exact name; none when there is none.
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

    // Values that every shader can read.
    static void SetGlobal(NameId name, Vector4 value);
    static void SetGlobal(NameId name, const Color& value) { SetGlobal(name, Vector4{value.r, value.g, value.b, value.a}); }
    static Vector4 Global(NameId name);

    // Made on first use; one that the device refuses is logged and draws nothing.
    ShaderProgram& Program(int pass, uint32_t keywords);
    static void DropPrograms();  // with the device

    ~Shader() override;

private:
    friend class ShaderReader;
    Shader();

    int queue_ = 2000;
    int blockSize_ = 0;
    std::vector<std::pair<std::string, std::string>> tags_;
    std::vector<ShaderProperty> properties_;
    std::vector<NameId> keywords_, globals_;
    std::string common_;  // code of all passes
    std::vector<ShaderPass> passes_;
    std::vector<std::unique_ptr<ShaderProgram>> programs_;
};
