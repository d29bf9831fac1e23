/*
 * Turns stored text into material settings and single settings back into text. An import finds the
 * head or body group, reads the JSON into Properties, looks up each named shape and passes each
 * matching material on, where properties are written first and the keywords replaced last. The
 * Create functions work the other way: each pairs a value's text with a type name that TypeOf can
 * look up again.
 */
#include "chara/model/CharacterMaterialFileIO.h"

#include "chara/runtime/Character.h"
#include "engine/core/Numbers.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Strings.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "engine/draw/Shape.h"

namespace Ovra {
namespace {

using PropertyType = CharacterMaterialFileIO::PropertyType;

// Compares with the names listed in DESCRIBE_ENUM below. Unknown text gives None, which the
// importer's switch passes over.
PropertyType TypeOf(std::string_view name) {
    for (const EnumInfo::Value& value : DescribeEnum(PropertyType()).values)
        if (value.name == name) return PropertyType(value.number);
    return PropertyType::None;
}

std::optional<Color> ParseColor(std::string_view text) {
    std::vector<float> parts;
    for (const std::string& part : Strings::Split(text, ",")) {
        // Empty pieces do not count: "1,,0.5,0.5,1" still gives four numbers and is accepted,
        // while "1,0.5,0.5" has only three and is refused.
        if (part.empty()) continue;
        const auto number = Numbers::ParseFloat(part);
        if (!number) return std::nullopt;
        parts.push_back(*number);
    }
    if (parts.size() != 4) return std::nullopt;
    return Color(parts[0], parts[1], parts[2], parts[3]);
}

void Import(Character& chr, const char* group, std::string_view json_text) {
    // If the figure has no such group, the text is not even parsed.
    if (SceneObject* node = chr.Host()->FindBelow(group))
        CharacterMaterialFileIO::ImportMaterialFromJSON_Children(*node, Json::Read<CharacterMaterialFileIO::Properties>(json_text));
}

}  // namespace

DESCRIBE_ENUM(CharacterMaterialFileIO::PropertyType, None, Color, Float, Texture, Range, NotImplemented, Num)

void CharacterMaterialFileIO::ImportMaterialFromJSON_CharacterHead(Character& chr, std::string_view json_text) {
    Import(chr, "obj_head_GP", json_text);
}
void CharacterMaterialFileIO::ImportMaterialFromJSON_CharacterBody(Character& chr, std::string_view json_text) {
    Import(chr, "obj_body_GP", json_text);
}

void CharacterMaterialFileIO::ImportMaterialFromJSON_Children(SceneObject& go, const Properties& properties) {
    for (const Properties_SceneObject& entry : properties.scene_objects) {
        const SceneObject* node = go.Find(entry.name);
        const Shape* shape = node ? node->Get<Shape>() : nullptr;
        if (!shape) continue;
        for (const Properties_Material& wanted : entry.materials)
            for (const Asset<Material>& material : shape->Materials())
                if (material && MaterialFullNameToShortName(material->Name()) == wanted.name) {
                    ImportMaterialFromJSON_Material(*material, wanted);
                    // Leaves only the innermost loop: the settings go to the first material with
                    // this short name, and later ones on the same shape that share the name stay
                    // as they are.
                    break;
                }
    }
}

void CharacterMaterialFileIO::ImportMaterialFromJSON_Material(Material& material, const Properties_Material& prop_material) {
    for (const Property& property : prop_material.properties) {
        if (!material.Has(property.name)) continue;
        switch (TypeOf(property.type)) {
            case PropertyType::Color:
                if (const auto color = ParseColor(property.value)) material.SetColor(property.name, *color);
                break;
            case PropertyType::Float:
            case PropertyType::Range:
                if (const auto number = Numbers::ParseFloat(property.value)) material.SetFloat(property.name, *number);
                break;
            case PropertyType::Texture:
                // CreateTexture stores an empty value for a null texture. Importing it keeps the
                // material's present texture instead of clearing it.
                if (property.value.empty()) break;
                if (Asset<::Texture> texture = Resources::Get<::Texture>(property.value)) material.SetTexture(property.name, texture);
                break;
            default: break;
        }
    }
    // Walks a copy, because SetKeyword changes the material's own list. An entry without keywords
    // therefore leaves the material with all of them off.
    for (const NameId keyword : std::vector<NameId>(material.Keywords())) material.SetKeyword(keyword, false);
    for (const std::string& keyword : prop_material.keywords) material.SetKeyword(keyword, true);
}

// Moves past three underscores and returns the rest: "a_b_c_hair_tip" becomes "hair_tip".
// "a_b_hair" has only two, so the search fails in the third round and the whole name comes back.
std::string CharacterMaterialFileIO::MaterialFullNameToShortName(std::string_view mat_name) {
    size_t at = 0;
    for (int i = 0; i < 3; ++i) {
        at = mat_name.find('_', at);
        if (at == mat_name.npos) return std::string(mat_name);
        ++at;
    }
    return std::string(mat_name.substr(at));
}

CharacterMaterialFileIO::Property CharacterMaterialFileIO::CreateColor(std::string name, const Color& color) {
    std::string value;
    // Writes r, g, b, a in the order that ParseColor expects, with a comma before each part except
    // the first.
    for (float part : {color.r, color.g, color.b, color.a}) value += (value.empty() ? "" : ",") + Numbers::General(part);
    return {std::move(name), "Color", value};
}
CharacterMaterialFileIO::Property CharacterMaterialFileIO::CreateFloat(std::string name, float value) {
    return {std::move(name), "Float", Numbers::General(value)};
}
CharacterMaterialFileIO::Property CharacterMaterialFileIO::CreateRange(std::string name, float value) {
    return {std::move(name), "Range", Numbers::General(value)};
}
CharacterMaterialFileIO::Property CharacterMaterialFileIO::CreateTexture(std::string name, const ::Texture* texture) {
    return {std::move(name), "Texture", texture ? texture->Name() : ""};
}
// Keeps the engine's type name in place of a value. An import ignores such a property.
CharacterMaterialFileIO::Property CharacterMaterialFileIO::CreateNotImplemented(std::string name, std::string engine_prop_type) {
    return {std::move(name), "NotImplemented", std::move(engine_prop_type)};
}

}  // namespace Ovra

DESCRIBE(Ovra::CharacterMaterialFileIO::Property, FIELDS(name, type, value))
DESCRIBE(Ovra::CharacterMaterialFileIO::Properties_Material, FIELDS(name, properties, keywords))
DESCRIBE(Ovra::CharacterMaterialFileIO::Properties_SceneObject, FIELDS(name, materials))
DESCRIBE(Ovra::CharacterMaterialFileIO::Properties, FIELDS(date, scene_objects))
