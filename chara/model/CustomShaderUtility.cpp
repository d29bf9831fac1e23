/*
 * Swaps the shaders of materials for those that Find returns and keeps shader keywords in step
 * with material properties. Both functions for a whole object walk its shapes through
 * EachMaterial; the asynchronous one also knows a special eye shader and a list of name changes,
 * and pauses between shapes. Except for that eye shader, every swap goes through Exchange, which
 * preserves the render queue. A shader that can't be found leaves the material as it is.
 */
#include "chara/model/CustomShaderUtility.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Stopwatch.h"
#include "engine/draw/Shape.h"

namespace Ovra {
namespace {

constexpr std::string_view EyeShader = "Custom/BultIn/Bi_CharEye";
constexpr int64_t SliceTicks = Stopwatch::Frequency / 100;

// Calls `call` for each of the shape's materials, from the last to the first, except those without a shader or with a "Dummy" shader.
template <class F>
void EachMaterial(Shape& shape, F&& call) {
    const std::vector<Asset<Material>>& materials = shape.Materials();
    // The list is read by reference during the loop, so `call` may change a material but must not
    // replace the shape's list.
    for (size_t i = materials.size(); i-- > 0;)
        if (Material* material = materials[i];
            material && !material->ShaderName().empty() && material->ShaderName().find("Dummy") == std::string::npos)
            call(*material);
}

// Replaces the shader, but keeps the material's render queue.
void Exchange(Material& material, Shader& shader) {
    if (material.Shader() == &shader) return;
    // Read before the shader changes and written back afterwards, so that a queue set on the
    // material survives the swap.
    const int queue = material.Queue();
    material.SetShader(&shader);
    material.SetQueue(queue);
}

// The replacement for a material's shader, or null to keep it.
Shader* Wished(const std::string& name, const std::vector<std::string>& changes) {
    // This returns even when Find gives null, so `changes` is never consulted for these names.
    if (name.starts_with("Custom/") && !name.starts_with("Custom/Bg_Eff_A")) return CustomShaderUtility::Find(name);
    // Names are read in pairs and the first match wins. A last name without a partner is ignored:
    // of {A, B, C}, only A to B counts.
    for (size_t i = 0; i + 1 < changes.size(); i += 2)
        if (changes[i] == name) return CustomShaderUtility::Find(changes[i + 1]);
    return nullptr;
}

}  // namespace

Shader* CustomShaderUtility::Find(std::string_view shName) { return shName.starts_with("Hidden/") ? nullptr : Shader::Find(shName); }

int CustomShaderUtility::attachLocalShaders(SceneObject* topobj) {
    int count = 0;
    if (!topobj) return count;
    const std::vector<Shape*> shapes = topobj->GetAllBelow<Shape>();
    for (size_t i = shapes.size(); i-- > 0;)
        EachMaterial(*shapes[i], [&](Material& material) {
            Shader* own = material.ShaderName().starts_with("Custom/") ? Find(material.ShaderName()) : nullptr;
            if (!own) return;
            Exchange(material, *own);
            // Also counts materials that already had the right shader, and counts a material again
            // for each further shape that uses it.
            ++count;
        });
    return count;
}

Routine CustomShaderUtility::attachLocalShadersAsync(Ref<SceneObject> topobj, std::vector<std::string> chgList) {
    if (!topobj) co_return;
    Stopwatch slice;
    slice.Restart();
    // Shapes can be destroyed while the routine waits for a frame, so they are held as Refs and
    // tested again before use.
    std::vector<Ref<Shape>> shapes;
    for (Shape* shape : topobj->GetAllBelow<Shape>()) shapes.push_back(shape);
    for (size_t i = shapes.size(); i-- > 0;) {
        if (!shapes[i]) continue;
        EachMaterial(*shapes[i], [&](Material& material) {
            Shader* eye = material.ShaderName().ends_with("CharEye") ? Find(EyeShader) : nullptr;
            // Set directly, without Exchange, so the old render queue isn't written back here.
            if (eye) material.SetShader(eye);
            else if (Shader* wanted = Wished(material.ShaderName(), chgList)) Exchange(material, *wanted);
        });
        // The time is checked only after a whole shape, so a shape with many materials can take
        // longer than the slice.
        if (slice.ElapsedTicks() <= SliceTicks) continue;
        co_await NextFrame();
        slice.Restart();
    }
}

bool CustomShaderUtility::attachLocalShader(Material& mat, std::string_view newName) {
    if (mat.ShaderName().empty()) return false;
    Shader* shader = Find(newName.empty() ? std::string_view(mat.ShaderName()) : newName);
    if (!shader || shader == mat.Shader()) return false;
    Exchange(mat, *shader);
    return true;
}

void CustomShaderUtility::ModifyKeywords(Material& mat) {
    if (!mat.ShaderName().starts_with("Custom/Chr_")) return;
    static const std::pair<NameId, NameId> toggles[] = {
        {"_SubAdd", "_SUBADD_ON"}, {"_UseReflect", "_USEREFLECT_ON"}, {"_IsReddish", "_ISREDDISH_ON"}};
    // A property of 0.5 or more switches its keyword on, a lower one off. Without the property,
    // the keyword stays as it was.
    for (const auto& [property, keyword] : toggles)
        if (mat.Has(property)) mat.SetKeyword(keyword, mat.Float(property) >= 0.5f);
}

void CustomShaderUtility::SetMaterialToggle(Material& mat, std::string_view prop, bool flag) {
    std::string keyword(prop);
    // Derives the keyword from the property: "_IsReddish" becomes "_ISREDDISH_ON". The cast is
    // needed because toupper isn't defined for negative chars.
    for (char& c : keyword) c = char(std::toupper((unsigned char)c));
    SetMaterialToggle(mat, prop, keyword + "_ON", flag);
}
void CustomShaderUtility::SetMaterialToggle(Material& mat, NameId prop, NameId keyword, bool flag) {
    mat.SetFloat(prop, flag ? 1 : 0);
    mat.SetKeyword(keyword, flag);
}

}  // namespace Ovra
