// A shader with its values. Setting a property that the shader doesn't declare does nothing, and reading one is no error.
#pragma once
#include <span>
#include <vector>

#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"

class Material : public Object {
    OBJECT(Material, void)
public:
    static Asset<Material> Make(::Shader* shader, const std::string& name = {});
    // If no shader has the name `shaderName`, the material draws with Shader::Plain(), and ShaderName() still returns the given name.
    static Asset<Material> Make(std::string_view shaderName, const std::string& name = {});
    static Asset<Material> Make(::Shader* shader, std::string_view shaderName, const std::string& name);
    Asset<Material> Copy() const;            // keeps the name
    void CopyValues(const Material& other);  // copies the keywords, too

    ::Shader* Shader() const { return shader_.Get(); }
    const std::string& ShaderName() const { return shaderName_; }
    void SetShader(::Shader* shader);  // keeps values and keywords, takes the new shader's queue

    int Queue() const { return queue_; }
    void SetQueue(int queue) { queue_ = queue; }

    bool Has(NameId property) const;  // whether the present shader declares it

    float Float(NameId property) const;
    int Int(NameId property) const { return int(Float(property)); }
    Vector4 Vector(NameId property) const;
    ::Color Color(NameId property) const;
    ::Texture* Texture(NameId property) const;
    Vector2 Tiling(NameId property) const;
    Vector2 Offset(NameId property) const;
    std::vector<Vector4> VectorArray(NameId property) const;

    void SetFloat(NameId property, float value) { SetVector(property, {value, 0, 0, 0}); }
    void SetInt(NameId property, int value) { SetFloat(property, float(value)); }
    void SetVector(NameId property, Vector4 value);
    void SetColor(NameId property, const ::Color& value) { SetVector(property, {value.r, value.g, value.b, value.a}); }
    void SetTexture(NameId property, Asset<::Texture> texture);
    void SetTiling(NameId property, Vector2 tiling);
    void SetOffset(NameId property, Vector2 offset);
    void SetFloatArray(NameId property, std::span<const float> values);
    void SetVectorArray(NameId property, std::span<const Vector4> values);
    void SetColorArray(NameId property, std::span<const ::Color> values);

    // The properties "_MainTex" and "_Color".
    ::Texture* MainTexture() const;
    void SetMainTexture(Asset<::Texture> texture);
    ::Color MainColor() const;
    void SetMainColor(const ::Color& color);

    bool IsKeywordOn(NameId keyword) const;
    void SetKeyword(NameId keyword, bool on);
    const std::vector<NameId>& Keywords() const { return keywords_; }

    ~Material() override;

    // ---- for Graphics ----
    ::Shader& DrawingShader() const;  // Shader::Plain() if the material's own shader is missing
    uint32_t KeywordBits();
    uint32_t ValuesBuffer();  // the uniform buffer with the values, brought up to date
    ::Texture& TextureAt(int property);
    // A copy with another shader. Each call brings its values up to date.
    Material* Replaced(::Shader& shader);
    float Resolve(const BoundNumber& number) const { return number.property ? Float(number.property) + number.value : number.value; }

private:
    struct Value {
        NameId name;
        PropertyType type;
        std::vector<Vector4> numbers;  // one entry, or one for each element of an array; empty for textures
        Asset<::Texture> texture;
        Vector4 tilingOffset{1, 1, 0, 0};
    };

    Material() = default;
    Value* FindValue(NameId property);
    const Value* FindValue(NameId property) const { return const_cast<Material*>(this)->FindValue(property); }
    Value* Writable(NameId property, PropertyType type);  // null if the present shader can't take such a value
    void SetNumbers(NameId property, PropertyType type, const float* numbers, size_t count, size_t stride);
    void Place();
    void Touch() { isSent_ = false, ++changes_; }

    Asset<::Shader> shader_;
    std::string shaderName_;
    int queue_ = 2000;
    std::vector<Value> values_;
    std::vector<NameId> keywords_;
    std::vector<int16_t> places_;  // for each of the shader's properties, the index of its value or -1
    uint32_t keywordBits_ = 0;
    const ::Shader* placedFor_ = nullptr;
    bool isSent_ = false;
    uint32_t changes_ = 0, replacedAt_ = 0;
    Asset<Material> replaced_;
    uint32_t device_ = 0;
};
