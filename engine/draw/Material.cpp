/*
 * Keeps a shader's settings by property name and turns them into a uniform buffer, textures and
 * keyword bits for drawing. Setters of values go through Writable, which checks them against the
 * shader's declaration, and Touch then marks the buffer as out of date. The drawing side calls
 * Place first, which maps the shader's property indices to entries of `values_`. Code that adds,
 * removes or replaces entries, or changes keywords, must reset `placedFor_`, or drawing goes on
 * with old indices and bits. `changes_` counts edits, so that Replaced knows when to copy again.
 */
#include "engine/draw/Material.h"

#include "engine/draw/Graphics.h"

DESCRIBE(Material)

namespace {
const NameId MainTex("_MainTex"), MainColorName("_Color");

bool IsArray(PropertyType type) { return type == PropertyType::Numbers || type == PropertyType::Vectors; }
}  // namespace

Asset<Material> Material::Make(::Shader* shader, const std::string& name) {
    Asset<Material> material(new Material);
    material->SetName(name.empty() && shader ? shader->Name() : name);
    material->SetShader(shader);
    return material;
}

Asset<Material> Material::Make(std::string_view shaderName, const std::string& name) { return Make(Shader::Find(shaderName), shaderName, name); }

Asset<Material> Material::Make(::Shader* shader, std::string_view shaderName, const std::string& name) {
    Asset<Material> material = Make(shader, name);
    // SetShader leaves `shaderName_` alone when the shader is null, so the wanted name must be
    // stored here for a failed lookup.
    material->shaderName_ = shaderName;
    return material;
}

Material::~Material() { Graphics::Discard(Graphics::Kind::Buffer, device_); }

// Assigns the fields directly, since SetShader would replace a queue from SetQueue with the
// shader's own. `device_` is not copied, as both destructors would discard the same buffer; the
// copy fills its own when it is first needed.
Asset<Material> Material::Copy() const {
    Asset<Material> copy(new Material);
    copy->SetName(Name());
    copy->shader_ = shader_;
    copy->shaderName_ = shaderName_;
    copy->queue_ = queue_;
    copy->values_ = values_;
    copy->keywords_ = keywords_;
    return copy;
}

void Material::CopyValues(const Material& other) {
    if (&other == this) return;
    values_ = other.values_;
    keywords_ = other.keywords_;
    // `places_` holds indices into the list that was just replaced.
    placedFor_ = nullptr;
    Touch();
}

// A null shader keeps the last name and queue. Values that the new shader doesn't declare stay
// stored and can be read again after a switch back.
void Material::SetShader(::Shader* shader) {
    shader_ = Asset<::Shader>(shader);
    if (shader) {
        shaderName_ = shader->Name();
        queue_ = shader->Queue();
    }
    placedFor_ = nullptr;
    Touch();
}

bool Material::Has(NameId property) const { return shader_ && shader_->Property(property); }

Material::Value* Material::FindValue(NameId property) {
    for (Value& value : values_)
        if (value.name == property) return &value;
    return nullptr;
}

// Finds or makes the entry for a value of this type. The pointer is valid until `values_` next
// gains or loses an entry, so callers use it at once and don't keep it.
Material::Value* Material::Writable(NameId property, PropertyType type) {
    if (property < 1) return nullptr;
    if (shader_) {
        const ShaderProperty* known = shader_->Property(property);
        // A vector property also takes a number, as its x. A number property takes the x of a vector.
        auto group = [](PropertyType t) { return t == PropertyType::Texture ? 0 : IsArray(t) ? 1 : 2; };
        // Types match by group: a single number or vector fits either kind of single property (2
        // and 2), but an array doesn't (1 and 2), nor does a texture (0 and 2).
        if (!known || group(known->type) != group(type)) return nullptr;
    }
    if (Value* value = FindValue(property); value && (value->type == PropertyType::Texture) == (type == PropertyType::Texture)) return value;
    // An entry of the other kind, such as a texture set under an earlier shader, is dropped here,
    // so a name never has two entries.
    std::erase_if(values_, [&](const Value& value) { return value.name == property; });
    Value& value = values_.emplace_back();
    value.name = property;
    value.type = type;
    if (shader_ && type == PropertyType::Vector) value.numbers.push_back(shader_->Property(property)->value);
    // The erasure may have shifted later entries, and the new one has no place yet.
    placedFor_ = nullptr;
    Touch();
    return &value;
}

// `stride` is the number of floats for each element. SetFloatArray with {2, 5} has stride 1, so
// entry 1 gets x = 5, and its y, z and w stay as Vector4's default constructor leaves them.
void Material::SetNumbers(NameId property, PropertyType type, const float* numbers, size_t count, size_t stride) {
    Value* value = Writable(property, type);
    if (!value) return;
    // A new length always counts as a change. With equal length and equal numbers nothing is
    // touched, so setting the same value in every frame causes no new upload.
    bool isSame = value->numbers.size() == count;
    if (!isSame) value->numbers.resize(count);
    for (size_t i = 0; i < count; ++i) {
        Vector4 next;
        std::memcpy(&next, numbers + i * stride, stride * sizeof(float));
        if (isSame && value->numbers[i] == next) continue;
        value->numbers[i] = next;
        isSame = false;
    }
    if (!isSame) Touch();
}

void Material::SetVector(NameId property, Vector4 value) { SetNumbers(property, PropertyType::Vector, &value.x, 1, 4); }
void Material::SetFloatArray(NameId property, std::span<const float> values) {
    SetNumbers(property, PropertyType::Numbers, values.data(), values.size(), 1);
}
void Material::SetVectorArray(NameId property, std::span<const Vector4> values) {
    SetNumbers(property, PropertyType::Vectors, &values.data()->x, values.size(), 4);
}
void Material::SetColorArray(NameId property, std::span<const ::Color> values) {
    SetNumbers(property, PropertyType::Vectors, &values.data()->r, values.size(), 4);
}

void Material::SetTexture(NameId property, Asset<::Texture> texture) {
    Value* value = Writable(property, PropertyType::Texture);
    if (!value || value->texture.Held() == texture.Held()) return;
    value->texture = std::move(texture);
    // The buffer holds a texture's tiling and offset but not the texture itself, so it stays
    // valid. The count must still grow, or Replaced would keep the old texture.
    ++changes_;
}

// Works before a texture is set: the new entry then has none, and TextureAt goes on returning the
// shader's default.
void Material::SetTiling(NameId property, Vector2 tiling) {
    Value* value = Writable(property, PropertyType::Texture);
    if (!value || (value->tilingOffset.x == tiling.x && value->tilingOffset.y == tiling.y)) return;
    value->tilingOffset.x = tiling.x;
    value->tilingOffset.y = tiling.y;
    Touch();
}

void Material::SetOffset(NameId property, Vector2 offset) {
    Value* value = Writable(property, PropertyType::Texture);
    if (!value || (value->tilingOffset.z == offset.x && value->tilingOffset.w == offset.y)) return;
    value->tilingOffset.z = offset.x;
    value->tilingOffset.w = offset.y;
    Touch();
}

Vector4 Material::Vector(NameId property) const {
    const ShaderProperty* known = shader_ ? shader_->Property(property) : nullptr;
    // Hides a value that was kept from an earlier shader. Without a shader there is nothing to
    // check against, and stored values are returned as they are.
    if (shader_ && !known) return {};
    const Value* value = FindValue(property);
    if (value && !value->numbers.empty()) return value->numbers[0];
    return known && known->type != PropertyType::Texture ? known->value : Vector4();
}

float Material::Float(NameId property) const { return Vector(property).x; }

::Color Material::Color(NameId property) const {
    const Vector4 v = Vector(property);
    return {v.x, v.y, v.z, v.w};
}

::Texture* Material::Texture(NameId property) const {
    if (shader_ && !shader_->Property(property)) return nullptr;
    // Gives null when no texture is set, while TextureAt falls back to the one that the shader
    // names.
    const Value* value = FindValue(property);
    return value ? value->texture.Get() : nullptr;
}

// Unlike Vector, this doesn't ask the shader, so tiling kept from an earlier shader is still
// returned.
Vector2 Material::Tiling(NameId property) const {
    const Value* value = FindValue(property);
    return value ? Vector2(value->tilingOffset.x, value->tilingOffset.y) : Vector2(1, 1);
}

Vector2 Material::Offset(NameId property) const {
    const Value* value = FindValue(property);
    return value ? Vector2(value->tilingOffset.z, value->tilingOffset.w) : Vector2();
}

std::vector<Vector4> Material::VectorArray(NameId property) const {
    const ShaderProperty* known = shader_ ? shader_->Property(property) : nullptr;
    if (shader_ && !known) return {};
    std::vector<Vector4> numbers;
    if (const Value* value = FindValue(property)) numbers = value->numbers;
    // Callers get the declared length whatever was set: with a count of 4 and 2 values set, two
    // default entries follow; with 6 set, the last two are cut off.
    if (known && IsArray(known->type)) numbers.resize(known->count);
    return numbers;
}

::Texture* Material::MainTexture() const { return Texture(MainTex); }
void Material::SetMainTexture(Asset<::Texture> texture) { SetTexture(MainTex, std::move(texture)); }
::Color Material::MainColor() const { return Color(MainColorName); }
void Material::SetMainColor(const ::Color& color) { SetColor(MainColorName, color); }

bool Material::IsKeywordOn(NameId keyword) const { return std::ranges::find(keywords_, keyword) != keywords_.end(); }

void Material::SetKeyword(NameId keyword, bool on) {
    // Stopping when the state is already right also keeps `keywords_` free of duplicates.
    if (keyword < 1 || IsKeywordOn(keyword) == on) return;
    if (on) keywords_.push_back(keyword);
    else std::erase(keywords_, keyword);
    // Place computes the keyword bits, so it must run again. The buffer holds no keywords and
    // needn't be sent again.
    placedFor_ = nullptr;
    ++changes_;
}

::Shader& Material::DrawingShader() const { return shader_ ? *shader_ : Shader::Plain(); }

// Links each property of the drawing shader to its entry in `values_`, so that drawing needs no
// search by name. It does nothing while the shader is the same and no one has reset `placedFor_`.
void Material::Place() {
    const ::Shader& shader = DrawingShader();
    if (placedFor_ == &shader) return;
    const auto& properties = shader.Properties();
    places_.assign(properties.size(), -1);
    for (size_t i = 0; i < properties.size(); ++i)
        for (size_t j = 0; j < values_.size(); ++j)
            if (values_[j].name == properties[i].name) places_[i] = int16_t(j);
    keywordBits_ = shader.KeywordBits(keywords_);
    placedFor_ = &shader;
}

uint32_t Material::KeywordBits() {
    Place();
    return keywordBits_;
}

::Texture& Material::TextureAt(int property) {
    Place();
    // `property` is an index into DrawingShader().Properties() and isn't checked. An entry without
    // a texture, made by SetTiling for example, falls through to the default.
    if (places_[property] >= 0)
        if (::Texture* texture = values_[places_[property]].texture.Get()) return *texture;
    return ::Texture::Find(DrawingShader().Properties()[property].texture);
}

uint32_t Material::ValuesBuffer() {
    Place();
    if (isSent_) return device_;
    const ::Shader& shader = DrawingShader();
    // One block serves all materials and keeps its memory between calls, so two threads must not
    // be in here at once.
    static std::vector<char> block;
    // The zeros matter: array elements that were never set, and gaps between properties, would
    // otherwise keep bytes of the material sent before.
    block.assign(shader.BlockSize(), 0);
    const auto& properties = shader.Properties();
    for (size_t i = 0; i < properties.size(); ++i) {
        const ShaderProperty& property = properties[i];
        const Value* value = places_[i] < 0 ? nullptr : &values_[places_[i]];
        char* to = block.data() + property.offset;
        if (property.type == PropertyType::Texture) {
            const Vector4 tilingOffset = value ? value->tilingOffset : Vector4{1, 1, 0, 0};
            std::memcpy(to, &tilingOffset, sizeof tilingOffset);
        } else if (IsArray(property.type)) {
            // Copies no more than the shader declares, as a longer list would run into the next
            // property. With a count of 4 and 6 values set, 4 are copied; with 2 set, the other 2
            // stay zero.
            if (value) std::memcpy(to, value->numbers.data(), sizeof(Vector4) * std::min<size_t>(property.count, value->numbers.size()));
        } else {
            const Vector4& numbers = value && !value->numbers.empty() ? value->numbers[0] : property.value;
            // A number takes only the x. Writing the whole vector would reach 12 bytes further,
            // where another property may begin.
            std::memcpy(to, &numbers, property.type == PropertyType::Number ? sizeof(float) : sizeof numbers);
        }
    }
    Graphics::FillBuffer(device_, block.data(), block.size());
    isSent_ = true;
    return device_;
}

// Keeps one replacement at a time, so alternating between two shaders makes a new material on each
// call. The result belongs to this material and may be gone after a call with another shader.
Material* Material::Replaced(::Shader& shader) {
    if (!replaced_ || replaced_->Shader() != &shader) {
        replaced_ = Make(&shader, Name());
        // Differs from `changes_` even when that is 0, because the unsigned number wraps round, so
        // a new replacement always gets its values below.
        replacedAt_ = changes_ - 1;
    }
    // Without changes the copy is skipped, which leaves the replacement's own buffer valid.
    if (replacedAt_ != changes_) replaced_->CopyValues(*this);
    replacedAt_ = changes_;
    return replaced_;
}
