// First builds all objects of one file, then sets their fields: a field may refer to any of these objects. A template that the
// file uses is built completely, with its fields, before the file changes it.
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
    void PlaceRectangle(const JsonValue& node, Rectangle& rect);
    void SetAnchor(const JsonValue& anchor, Rectangle& rect);
    void SetMargin(const JsonValue& margin, Rectangle& rect);
    bool OneOrMore(const JsonValue& value, std::span<float> numbers);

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
