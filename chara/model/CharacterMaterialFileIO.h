// Applies material settings to a figure. They are stored as text:
//
//   {"date": "", "scene_objects": [{"name": "hair", "materials": [{"name": "hair", "keywords": ["_SUBADD_ON"],
//       "properties": [{"name": "_Color", "type": "Color", "value": "1,0.5,0.5,1"}]}]}]}
//
// A material's full name with three or more underscores is stored without its first three parts. Unknown names and invalid values are skipped.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

class Material;
class SceneObject;
class Texture;

namespace Ovra {

class Character;

class CharacterMaterialFileIO {
public:
    enum class PropertyType { None = -1, Color, Float, Texture, Range, NotImplemented, Num };

    struct Property {
        RECORD(Property)
        std::string name, type, value;
    };
    struct Properties_Material {
        RECORD(Properties_Material)
        std::string name;
        std::vector<Property> properties;
        std::vector<std::string> keywords;  // all keywords that are on; others are switched off
    };
    struct Properties_SceneObject {
        RECORD(Properties_SceneObject)
        std::string name;  // path below obj_head_GP or obj_body_GP
        std::vector<Properties_Material> materials;
    };
    struct Properties {
        RECORD(Properties)
        std::string date;
        std::vector<Properties_SceneObject> scene_objects;
    };

    static void ImportMaterialFromJSON_CharacterHead(Character& chr, std::string_view json_text);
    static void ImportMaterialFromJSON_CharacterBody(Character& chr, std::string_view json_text);
    static void ImportMaterialFromJSON_Children(SceneObject& go, const Properties& properties);
    static void ImportMaterialFromJSON_Material(Material& material, const Properties_Material& prop_material);

    static std::string MaterialFullNameToShortName(std::string_view mat_name);

    static Property CreateColor(std::string name, const Color& color);
    static Property CreateFloat(std::string name, float value);
    static Property CreateRange(std::string name, float value);
    static Property CreateTexture(std::string name, const Texture* texture);
    static Property CreateNotImplemented(std::string name, std::string engine_prop_type);
};
ENUM_NAMES(CharacterMaterialFileIO::PropertyType)

}  // namespace Ovra
