// Small helper functions for the stage: search in the scene, placing, materials, copies of components, numbers and texts.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/draw/Material.h"

class Dropdown;
class Mesh;
class Pattern;
class Scene;

namespace Ovra::UtilPelkin {

// ---- numbers ----

constexpr float LT_ONE = 0.99999988f;  // just below 1: the limit for random numbers that must not be 1

constexpr float gyaku2ji(float a) { return 1 - (1 - a) * (1 - a); }  // quadratic ease-out
int getMin(std::span<const int> ns);                                 // the largest int for an empty list
int RandomInt(int mod);                                              // 0 to mod - 1
// Divides 0..1 into `mod` equal parts and returns the index of the one that contains f.
int NormInt(float f, int mod);
constexpr int div(int a, int b) { return b == 0 ? 0 : a / b; }
constexpr float div(float a, float b) { return b == 0 ? 0 : a / b; }
float det3(const float (&mtx)[3][3]);
float SimpleDistance(Vector3 v1, Vector3 v2);  // the sum of the distances along the three axes
// A point of a Bezier curve: at weight 0 the first point of `posis`, at 1 the last one.
Vector3 CubicBezier3(std::span<const Vector3> posis, float weight);
Vector2 CubicBezier2(std::span<const Vector2> posis, float weight);
Vector3 QuadraticBezier3(std::span<const Vector2> posis, float weight);
Vector2 QuadraticBezier2(std::span<const Vector2> posis, float weight);

// ---- texts ----

std::string obj2string(const Object* object);  // the name of its type
inline std::string obj2string(std::string_view text) { return std::string(text); }
std::string QuaternionDetail(const Quaternion& rotation);
std::string v3str(Vector3 v, std::string_view delim);
std::vector<std::string> findStrings(std::span<const std::string> strs, std::string_view name);  // the texts that contain `name`

// ---- searches ----

// Find objects without a parent: by tag in all scenes, otherwise in the active one. Without useRegex, the pattern `name` must match fully.
std::vector<SceneObject*> FindTopSceneObjects();
std::vector<SceneObject*> FindTopSceneObjectsWithName(std::string_view name, bool useRegex = false);
SceneObject* FindTopSceneObjectWithName(std::string_view name, bool useRegex = false);
SceneObject* FindTopSceneObjectWithTag(std::string_view tag);

// The object, then all below it; transform_in_children adds only those below it. Siblings come together, before their own children.
std::vector<SceneObject*> GetTransformsInChildren(SceneObject& tra, bool includeInactive);
void transform_in_children(std::vector<SceneObject*>& tras, SceneObject& tra, bool includeInactive);

// Search in the same order. Regular expressions match anywhere in a name, plain names exactly. IgnoreCase works only with useRegex.
std::vector<SceneObject*> FindPartsByName(SceneObject* obj, const Pattern& regex, bool includeInactive);
std::vector<SceneObject*> FindPartsByName(SceneObject* obj, std::string_view name, bool includeInactive, bool useRegex = false,
                                          bool IgnoreCase = false);
SceneObject* FindPartByName(SceneObject* obj, std::string_view name, bool includeInactive, bool useRegex = false, bool IgnoreCase = false);
SceneObject* FindPartByNameChain(SceneObject* obj, std::span<const std::string> names, bool includeInactive);
std::vector<SceneObject*> GetRoots(SceneObject& obj);                               // all its ancestors from the top down, then the object itself
std::vector<SceneObject*> GetFineParts(SceneObject& topobj, bool includeInactive);  // the objects that are drawn with a shader

// ---- objects ----

void resetTransform(SceneObject* obj);
void copyTransform(const SceneObject& src, SceneObject& dst);
SceneObject* insertObject(SceneObject& childObj, std::string name = {});  // inserts a new object between childObj and its parent
SceneObject* NewOnScene(Scene& newScene);
SceneObject* InstantiateOnScene(const SceneObject& org, Scene& newScene);
SceneObject* InstantiateOnSameScene(const SceneObject& org);
Asset<Mesh> GetQuadMesh();
SceneObject* GetQuad(Asset<Material> mat);
SceneObject* QuadOnScene(Scene& newScene, Asset<Material> mat);

// ---- materials; the functions return false if a material lacks the property ----

bool copyTexture(const Material& matSrc, Material& matDst, NameId prop);
bool copyColor(const Material& matSrc, Material& matDst, NameId prop);
bool copyFloat(const Material& matSrc, Material& matDst, NameId prop);
bool set_float(Material& mat, NameId pname, float value);
bool set_color(Material& mat, NameId pname, const Color& value);
bool set_vector(Material& mat, NameId pname, Vector4 value);
bool set_texture(Material& mat, NameId pname, Asset<Texture> value);
// Writes the id of each property into the component's field "id" + its name.
void SetShaderPropertyIDs(SceneBehaviour& obj, std::span<const std::string> propNames);

// ---- components ----

template <class T>
T* copyComponent(const T& org, SceneObject& obj) {
    SceneBehaviour* copy = obj.Add(org.Class());
    CopyFields(org, *copy);
    return static_cast<T*>(copy);
}
inline void copyComponentFields(const SceneBehaviour& org, SceneBehaviour& copy) { CopyFields(org, copy); }
void copyDiffComponentFields(const SceneBehaviour& org, SceneBehaviour& copy);  // copies the fields that have the same name and type in both

// ---- controls ----

void SetUIText(SceneObject& uiobj, std::string_view str);  // sets the text of its child "Text"
std::string GetUIText(SceneObject& uiobj);
// Whether a point of the screen lies in a rectangle; mposic gets the point relative to the screen's middle.
bool isUIHit(const SceneObject* rtra, Vector2 mposi, Vector2* mposic = nullptr);
void PackDropdownVertical(Dropdown& dd);  // makes its list as high as all options together

}  // namespace Ovra::UtilPelkin
