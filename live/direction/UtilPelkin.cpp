/*
 * Gives the stage code helpers for curves, random indexes, texts, scene searches, object and
 * material copies and small interface tasks. The searches by name below an object share one path:
 * GetTransformsInChildren lists the object and its descendants, Where drops those that don't fit,
 * and FirstOf takes the front one or null. The order of that list therefore decides which object a
 * single search returns. NewOnScene and QuadOnScene make another scene active for a moment through
 * SceneSwitch. The helpers keep no state of their own between calls.
 */
#include "live/direction/UtilPelkin.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Maths.h"
#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Dropdown.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"

namespace Ovra::UtilPelkin {

namespace {

// While this exists, new objects are created in the given scene.
class SceneSwitch {
public:
    explicit SceneSwitch(Scene& scene) : former_(Scenes::Active()) { Scenes::SetActive(scene); }
    // Restores the former scene on every way out of the function. If no scene was active before,
    // the given one stays active.
    ~SceneSwitch() {
        if (former_) Scenes::SetActive(*former_);
    }

private:
    Ref<Scene> former_;
};

// De Casteljau's method: neighbouring points are blended until one is left. With the values 0, 1,
// 0 and weight 0.5, the first round gives 0.5, 0.5 and the second 0.5. `points` must hold at least
// `count` entries, and `count` must be 1 to 4, the size of the buffer.
template <class Vector>
Vector Bezier(std::span<const Vector> points, size_t count, float weight) {
    Vector between[4];
    std::copy_n(points.begin(), count, between);
    for (; count > 1; --count)
        for (size_t i = 0; i + 1 < count; ++i) between[i] = Maths::Lerp(between[i], between[i + 1], weight);
    return between[0];
}

// Keeps the order of GetTransformsInChildren, and obj itself can be among the results. A null obj
// gives an empty list, so searches can be chained without a check in between.
template <class F>
std::vector<SceneObject*> Where(SceneObject* obj, bool includeInactive, F&& fits) {
    std::vector<SceneObject*> found;
    if (!obj) return found;
    found = GetTransformsInChildren(*obj, includeInactive);
    std::erase_if(found, [&](SceneObject* one) { return !fits(*one); });
    return found;
}

SceneObject* FirstOf(const std::vector<SceneObject*>& objects) { return objects.empty() ? nullptr : objects.front(); }

}  // namespace

// ---- numbers ----

int getMin(std::span<const int> ns) { return ns.empty() ? std::numeric_limits<int>::max() : *std::ranges::min_element(ns); }
int RandomInt(int mod) { return NormInt(Random::Value(), mod); }
// With mod 5, 0.5 gives int(2.5) = 2. An f of exactly 1 gives 5 % 5 = 0, so for f from 0 to 1 the
// result stays below mod. A mod below 1 returns 0 before the remainder could divide by zero.
int NormInt(float f, int mod) { return mod < 1 ? 0 : int(float(mod) * f) % mod; }

// Rule of Sarrus: the three falling diagonals minus the three rising ones. The result is 0 if one
// row is a combination of the others.
float det3(const float (&m)[3][3]) {
    return m[0][0] * m[1][1] * m[2][2] + m[0][1] * m[1][2] * m[2][0] + m[0][2] * m[1][0] * m[2][1] - m[0][2] * m[1][1] * m[2][0] -
           m[0][0] * m[1][2] * m[2][1] - m[0][1] * m[1][0] * m[2][2];
}

// Needs no square root, but is never shorter than the straight line: for a difference of (3, 4, 0)
// it gives 7, not 5.
float SimpleDistance(Vector3 v1, Vector3 v2) { return std::abs(v1.x - v2.x) + std::abs(v1.y - v2.y) + std::abs(v1.z - v2.z); }
Vector3 CubicBezier3(std::span<const Vector3> posis, float weight) { return Bezier(posis, 4, weight); }
Vector2 CubicBezier2(std::span<const Vector2> posis, float weight) { return Bezier(posis, 4, weight); }
// The curve is computed in two dimensions; just the finished point is converted to a Vector3.
Vector3 QuadraticBezier3(std::span<const Vector2> posis, float weight) { return QuadraticBezier2(posis, weight); }
Vector2 QuadraticBezier2(std::span<const Vector2> posis, float weight) { return Bezier(posis, 3, weight); }

// ---- texts ----

std::string obj2string(const Object* object) { return object ? std::string(object->Class().ShortName()) : std::string(); }
std::string QuaternionDetail(const Quaternion& r) { return Format("({0}, {1}, {2}: {3})", r.x, r.y, r.z, r.w); }
std::string v3str(Vector3 v, std::string_view delim) { return Format("({0:F4}{3}{1:F4}{3}{2:F4})", v.x, v.y, v.z, delim); }

// Upper and lower case count as different. An empty `name` is contained in every text, so it
// returns the whole list.
std::vector<std::string> findStrings(std::span<const std::string> strs, std::string_view name) {
    std::vector<std::string> found;
    std::ranges::copy_if(strs, std::back_inserter(found), [&](const std::string& text) { return text.find(name) != text.npos; });
    return found;
}

// ---- searches ----

std::vector<SceneObject*> FindTopSceneObjects() {
    const Scene* scene = Scenes::Active();
    return scene ? scene->Roots() : std::vector<SceneObject*>();
}

std::vector<SceneObject*> FindTopSceneObjectsWithName(std::string_view name, bool useRegex) {
    // Without useRegex the name is anchored but still read as a pattern, so special characters
    // keep their meaning: "Cam.1" also finds "Cam01". FindPartsByName compares plain names
    // literally instead.
    const Pattern pattern(useRegex ? std::string(name) : "^" + std::string(name) + "$");
    std::vector<SceneObject*> found = FindTopSceneObjects();
    std::erase_if(found, [&](const SceneObject* object) { return !pattern.IsIn(object->Name()); });
    return found;
}

SceneObject* FindTopSceneObjectWithName(std::string_view name, bool useRegex) { return FirstOf(FindTopSceneObjectsWithName(name, useRegex)); }

SceneObject* FindTopSceneObjectWithTag(std::string_view tag) {
    // Tagged objects that have a parent are passed over; the first one without a parent wins.
    for (SceneObject* object : Scenes::FindByTag(tag))
        if (!object->Parent()) return object;
    return nullptr;
}

std::vector<SceneObject*> GetTransformsInChildren(SceneObject& tra, bool includeInactive) {
    std::vector<SceneObject*> all;
    // If inactive objects are excluded, an inactive starting object ends the search with an empty
    // list, even if objects below it would fit.
    if (!tra.IsActive() && !includeInactive) return all;
    all.push_back(&tra);
    transform_in_children(all, tra, includeInactive);
    return all;
}

// Adds all direct children first and then descends into each. If A has the children B and C, B has
// D, D has F, and C has E, the order below A is B, C, D, F, E. An excluded inactive child takes
// its whole branch with it, because the descent uses the entries just added.
void transform_in_children(std::vector<SceneObject*>& tras, SceneObject& tra, bool includeInactive) {
    const size_t first = tras.size();
    for (SceneObject* child : tra.Children())
        if (includeInactive || child->IsActive()) tras.push_back(child);
    // The end is fixed before the descent, since each recursive call appends to the same vector.
    // Indexes are used because that growth can move the elements and would invalidate iterators.
    const size_t last = tras.size();
    for (size_t i = first; i < last; ++i) transform_in_children(tras, *tras[i], includeInactive);
}

std::vector<SceneObject*> FindPartsByName(SceneObject* obj, const Pattern& regex, bool includeInactive) {
    return Where(obj, includeInactive, [&](const SceneObject& one) { return regex.IsIn(one.Name()); });
}

std::vector<SceneObject*> FindPartsByName(SceneObject* obj, std::string_view name, bool includeInactive, bool useRegex, bool IgnoreCase) {
    if (useRegex) return FindPartsByName(obj, Pattern(name, IgnoreCase ? Pattern::Case::Ignored : Pattern::Case::Exact), includeInactive);
    return Where(obj, includeInactive, [&](const SceneObject& one) { return one.Name() == name; });
}

SceneObject* FindPartByName(SceneObject* obj, std::string_view name, bool includeInactive, bool useRegex, bool IgnoreCase) {
    return FirstOf(FindPartsByName(obj, name, includeInactive, useRegex, IgnoreCase));
}

SceneObject* FindPartByNameChain(SceneObject* obj, std::span<const std::string> names, bool includeInactive) {
    // Each search starts at the object found last and includes it, so the same name twice in a row
    // finds the same object again. Once a name is missing, obj is null and stays null to the end.
    // An empty list of names returns obj unchanged.
    for (const std::string& name : names) obj = FindPartByName(obj, name, includeInactive);
    return obj;
}

std::vector<SceneObject*> GetRoots(SceneObject& obj) {
    std::vector<SceneObject*> chain;
    for (SceneObject* one = &obj; one; one = one->Parent()) chain.insert(chain.begin(), one);
    return chain;
}

std::vector<SceneObject*> GetFineParts(SceneObject& topobj, bool includeInactive) {
    std::vector<SceneObject*> found;
    topobj.Walk(includeInactive ? Search::All : Search::ActiveOnly, [&](SceneObject& object) {
        const Shape* shape = object.Part<Shape>();
        // An object without a shape, a first material or a shader is left out. Further materials
        // of the shape aren't looked at.
        if (const Material* material = shape ? shape->FirstMaterial() : nullptr; material && material->Shader()) found.push_back(&object);
        return false;
    });
    return found;
}

// ---- objects ----

void resetTransform(SceneObject* obj) {
    if (!obj) return;
    obj->place.SetLocalPosition({});
    obj->place.SetLocalRotation({});
    obj->place.SetLocalScale({1, 1, 1});
}

// Copies values relative to the parent. The two objects coincide in the scene only if their
// parents are placed alike.
void copyTransform(const SceneObject& src, SceneObject& dst) {
    dst.place.SetLocalPosition(src.place.LocalPosition());
    dst.place.SetLocalRotation(src.place.LocalRotation());
    dst.place.SetLocalScale(src.place.LocalScale());
}

SceneObject* insertObject(SceneObject& childObj, std::string name) {
    // The parent must be read before SetParent below changes it. The new object takes over the
    // child's local position, but not its rotation or scale.
    SceneObject* between = SceneObject::Create(std::move(name), childObj.Parent());
    between->place.SetLocalPosition(childObj.place.LocalPosition());
    childObj.SetParent(between);
    return between;
}

SceneObject* NewOnScene(Scene& newScene) {
    // Must live until the object has been created; its destructor then makes the former scene
    // active again.
    const SceneSwitch there(newScene);
    return SceneObject::Create();
}

SceneObject* InstantiateOnScene(const SceneObject& org, Scene& newScene) { return CloneInto(&org, newScene); }
// An object that belongs to no scene has none to hand on, so it is cloned without a target scene.
SceneObject* InstantiateOnSameScene(const SceneObject& org) { return org.InScene() ? CloneInto(&org, *org.InScene()) : Clone(&org); }

// Builds a new mesh on each call: a square of side 1 around the origin, with normals towards
// negative z.
Asset<Mesh> GetQuadMesh() {
    Asset<Mesh> mesh = Mesh::Make("Quad");
    mesh->EditPositions() = {{-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}};
    mesh->EditCoordinates() = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    mesh->EditNormals().assign(4, {0, 0, -1});
    mesh->EditColors().assign(4, {1, 1, 1, 1});
    // The corners are numbered 0 lower left, 1 lower right, 2 upper left, 3 upper right. Both
    // triangles share the edge 1-2 and run clockwise with x to the right and y up; a changed order
    // would turn a face to the other side.
    mesh->SetTriangles({1, 0, 2, 1, 2, 3});
    mesh->RecomputeBounds();
    return mesh;
}

SceneObject* GetQuad(Asset<Material> mat) {
    SceneObject* object = SceneObject::Create("Quad");
    auto* shape = object->Add<MeshShape>();
    shape->SetMesh(GetQuadMesh());
    shape->SetMaterial(std::move(mat));
    return object;
}

SceneObject* QuadOnScene(Scene& newScene, Asset<Material> mat) {
    const SceneSwitch there(newScene);
    return GetQuad(std::move(mat));
}

// ---- materials ----

bool copyTexture(const Material& matSrc, Material& matDst, NameId prop) {
    if (!matSrc.Has(prop) || !matDst.Has(prop)) return false;
    // Writes only if the values differ. The result true means that both materials have the
    // property, not that something was changed.
    if (Texture* texture = matSrc.Texture(prop); texture != matDst.Texture(prop)) matDst.SetTexture(prop, Asset<Texture>(texture));
    return true;
}
bool copyColor(const Material& matSrc, Material& matDst, NameId prop) {
    if (!matSrc.Has(prop) || !matDst.Has(prop)) return false;
    if (const Color color = matSrc.Color(prop); color != matDst.Color(prop)) matDst.SetColor(prop, color);
    return true;
}
bool copyFloat(const Material& matSrc, Material& matDst, NameId prop) {
    if (!matSrc.Has(prop) || !matDst.Has(prop)) return false;
    if (const float number = matSrc.Float(prop); number != matDst.Float(prop)) matDst.SetFloat(prop, number);
    return true;
}
// The comma turns the call into true, and && skips it if the material lacks the property.
bool set_float(Material& mat, NameId pname, float value) { return mat.Has(pname) && (mat.SetFloat(pname, value), true); }
bool set_color(Material& mat, NameId pname, const Color& value) { return mat.Has(pname) && (mat.SetColor(pname, value), true); }
bool set_vector(Material& mat, NameId pname, Vector4 value) { return mat.Has(pname) && (mat.SetVector(pname, value), true); }
bool set_texture(Material& mat, NameId pname, Asset<Texture> value) { return mat.Has(pname) && (mat.SetTexture(pname, std::move(value)), true); }

// For "_Color" the field is "id_Color". The value is written through a raw pointer, so the test of
// kind and size keeps it from overwriting neighbouring memory. Names without a fitting field are
// skipped silently.
void SetShaderPropertyIDs(SceneBehaviour& obj, std::span<const std::string> propNames) {
    for (const std::string& name : propNames)
        if (const Field* field = obj.Class().FindField("id" + name); field && field->type->kind == Kind::Int && field->type->size == sizeof(int))
            *static_cast<int*>(field->In(&obj)) = NameId(name);
}

// ---- components ----

void copyDiffComponentFields(const SceneBehaviour& org, SceneBehaviour& copy) { Classes::Copy(org.Class(), &org, copy.Class(), &copy); }

// ---- controls ----

void SetUIText(SceneObject& uiobj, std::string_view str) { uiobj.Find("Text")->Get<Text>()->text = str; }
// Needs a child "Text" with a Text component, as SetUIText does; neither is checked.
std::string GetUIText(SceneObject& uiobj) { return uiobj.Find("Text")->Get<Text>()->text; }

bool isUIHit(const SceneObject* rtra, Vector2 mposi, Vector2* mposic) {
    const Vector2 middle{std::floor(Screen::Width() / 2), std::floor(Screen::Height() / 2)}, fromMiddle = mposi - middle;
    // Set before the tests below, so the caller gets the point even if there is no rectangle.
    if (mposic) *mposic = fromMiddle;
    const Rectangle* rect = rtra ? rtra->place.Rect() : nullptr;
    if (!rect) return false;
    // The pivot is a share of the size: a 200 by 100 rectangle at (0, 0) with pivot (0.5, 0.5) has
    // its corner at (-100, -50). The local position is compared with a point relative to the
    // screen's middle, so the parent's origin must lie there; rotation and scale are ignored.
    const Vector2 size = rect->Size(), corner = Vector2(rtra->place.LocalPosition()) - size * rect->Pivot();
    return Rect{corner.x, corner.y, size.x, size.y}.Contains(fromMiddle);
}

void PackDropdownVertical(Dropdown& dd) {
    const auto* view = dd.Host()->GetBelow<ScrollView>();
    const auto* item = view ? view->Host()->GetBelow<Toggle>() : nullptr;
    // The first Toggle below the ScrollView gives the height of one row: 5 options of height 40
    // make 200. Without a view or a toggle, nothing changes.
    if (item) view->Host()->place.Rect()->SetHeight(item->Host()->place.Rect()->Height() * float(dd.Options().size()));
}

}  // namespace Ovra::UtilPelkin
