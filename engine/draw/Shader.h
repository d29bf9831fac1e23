// How vertices and pixels are computed: a text with properties, keywords and passes, found by name.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/NameId.h"
#include "engine/draw/DrawAsset.h"

class Material;
struct ShaderProgram;

enum class PropertyType : uint8_t { Number, Vector, Texture, Array };

struct ShaderProperty {
    NameId name;
    PropertyType type = PropertyType::Number;
    Vector4 value;             // default
    std::string texture;       // name of the default picture
    int count = 1;             // entries of an array, four numbers each
    int offset = 0;            // into the values' block
    NameId keyword;            // of a toggle: name in capitals + "_ON"
};

// A number fixed by the text, or one that a property gives.
struct BoundNumber {
    float value = 0;
    NameId property;
};

struct ShaderPass {
    std::string name;
    BoundNumber cull, depthWrite, depthTest, colorMask;
    BoundNumber blendSource, blendTarget, blendSourceAlpha, blendTargetAlpha, blendOperation;
    bool blends = false;
    bool usesStencil = false;
    BoundNumber stencilRef, stencilReadMask, stencilWriteMask, stencilTest, stencilPass, stencilFail, stencilDepthFail;
    BoundNumber offsetFactor, offsetUnits;
    std::string vertex, fragment;
};

class Shader : public DrawAsset {
    OBJECT(Shader, void)
public:
    // Made from its text; what is wrong with it goes to the log with its line, and the answer is none.
    static Asset<Shader> Parse(std::string_view text, const std::string& place);
    // By exact name among the built-in ones and those parsed; none when there is none.
    static Shader* Find(std::string_view name);
    static Shader& Plain();  // what a material without shader draws with

    int Queue() const { return queue_; }
    const std::string& Tag(std::string_view name) const;  // empty when absent
    const std::vector<ShaderProperty>& Properties() const { return properties_; }
    const ShaderProperty* Find(NameId name) const;
    const std::vector<ShaderPass>& Passes() const { return passes_; }
    int KeywordBit(NameId keyword) const;  // -1 when the shader doesn't know it
    int BlockSize() const { return blockSize_; }

    // Values that every shader can read.
    static void SetGlobal(NameId name, Vector4 value);
    static void SetGlobal(NameId name, const Color& value) { SetGlobal(name, Vector4{value.r, value.g, value.b, value.a}); }
    static Vector4 Global(NameId name);

    // Where included pieces and built-in shaders are read from: name to text, none when missing.
    static void SetSource(std::string (*readText)(std::string_view path), std::vector<std::string> (*listPaths)());

    ShaderProgram* Program(int pass, uint32_t keywords);  // none when it doesn't compile

protected:
    Shader();
    ~Shader() override;

private:
    friend class ShaderReader;
    int queue_ = 2000;
    int blockSize_ = 0;
    std::vector<std::pair<std::string, std::string>> tags_;
    std::vector<ShaderProperty> properties_;
    std::vector<NameId> keywords_, globals_;
    std::string common_;  // code of all passes
    std::vector<ShaderPass> passes_;
    std::vector<std::unique_ptr<ShaderProgram>> programs_;
};
