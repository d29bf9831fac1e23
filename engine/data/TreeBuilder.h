// Builds the objects of one file. Its fields are set once all of them stand, since they lead to each other; so a used
// template is whole, and its own references are settled, before anything changes it.
#pragma once
#include "engine/data/FieldSetter.h"

class TreeBuilder {
public:
    TreeBuilder(AssetReader& reader, SceneObject& root, const TreeBuilder* user = nullptr)
        : reader_(reader), root_(root), user_(user), setter_(reader, &root) {}

    void BuildRoot(const JsonValue& node);
    void BuildRoots(const JsonValue& roots);

private:
    struct Fields {
        SceneObject* object;
        SceneBehaviour* component;
        JsonValue values;
    };

    void Build(const JsonValue& node, SceneObject& object, bool isChange);
    void AddChildren(const JsonValue& children, SceneObject& object);
    void Use(const JsonValue& path, SceneObject& object);
    void SetLayer(const JsonValue& layer, SceneObject& object);

    void Place(const JsonValue& node, SceneObject& object);

    const ClassInfo* ComponentClass(std::string_view name, const JsonValue& place);
    void AddComponents(const JsonValue& list, SceneObject& object);
    void ChangeComponent(const JsonValue& member, SceneObject& object);
    void SetFields();

    AssetReader& reader_;
    SceneObject& root_;
    const TreeBuilder* user_;
    FieldSetter setter_;
    std::vector<Fields> fields_;
};
