// A shader with its values. Unknown properties and ids below 1 change nothing and read as 0 or none.
#pragma once
#include <span>
#include <vector>

#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"

class Material : public DrawAsset {
    OBJECT(Material, void)
public:
    static Asset<Material> Make(::Shader* shader, std::string name = {});
    // A shader that doesn't exist: the material remembers the asked name and draws plainly.
    static Asset<Material> Make(std::string_view shaderName, std::string name = {});
    Asset<Material> Copy() const;  // keeps the name
    void CopyValues(const Material& other);  // those that the present shader knows, and the keywords

    ::Shader* Shader() const { return shader_.Get(); }
    const std::string& ShaderName() const { return shaderName_; }
    void SetShader(::Shader* shader);  // keeps values and keywords, takes the new one's queue

    int Queue() const { return queue_; }
    void SetQueue(int queue) { queue_ = queue; }

    bool Has(NameId property) const;  // asks the present shader

    float Float(NameId property) const;
    int Int(NameId property) const { return int(Float(property)); }
    Vector4 Vector(NameId property) const;
    ::Color Color(NameId property) const;
    ::Texture* Texture(NameId property) const;
    Vector2 Tiling(NameId property) const;
    Vector2 Offset(NameId property) const;
    std::vector<float> FloatArray(NameId property) const;
    std::vector<Vector4> VectorArray(NameId property) const;

    void SetFloat(NameId property, float value);
    void SetInt(NameId property, int value) { SetFloat(property, float(value)); }
    void SetVector(NameId property, Vector4 value);
    void SetColor(NameId property, const ::Color& value) { SetVector(property, {value.r, value.g, value.b, value.a}); }
    void SetTexture(NameId property, Asset<::Texture> texture);
    void SetTiling(NameId property, Vector2 tiling);
    void SetOffset(NameId property, Vector2 offset);
    void SetFloatArray(NameId property, std::span<const float> values);
    void SetVectorArray(NameId property, std::span<const Vector4> values);
    void SetColorArray(NameId property, std::span<const ::Color> values);

    // "_MainTex" and "_Color".
    ::Texture* MainTexture() const;
    void SetMainTexture(Asset<::Texture> texture);
    ::Color MainColor() const;
    void SetMainColor(const ::Color& color);

    bool IsKeywordOn(NameId keyword) const;
    void SetKeyword(NameId keyword, bool on);
    const std::vector<NameId>& Keywords() const { return keywords_; }

protected:
    Material() = default;
    ~Material() override;

private:
    friend class Graphics;
    struct Value {
        NameId name;
        PropertyType type;
        std::vector<Vector4> numbers;  // one, or those of an array
        Asset<::Texture> texture;
        Vector4 tilingOffset{1, 1, 0, 0};
    };
    Value* FindValue(NameId property);
    const Value* FindValue(NameId property) const;
    Value* Writable(NameId property, PropertyType type);

    Asset<::Shader> shader_;
    std::string shaderName_;
    int queue_ = 2000;
    std::vector<Value> values_;
    std::vector<NameId> keywords_;
    uint32_t keywordBits_ = 0;
    bool isStale_ = true;         // values newer than the device's block
    uint32_t device_ = 0;
};
