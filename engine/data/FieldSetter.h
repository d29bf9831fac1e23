// Sets fields from the values of a template or a record asset, and reports all that doesn't fit.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/data/AssetKinds.h"

class FieldSetter {
public:
    // `root` is the template's root; the template's paths can't lead above it. A record asset has no root or references to objects.
    explicit FieldSetter(AssetReader& reader, SceneObject* root = nullptr) : reader_(reader), root_(root) {}

    void SetField(const ClassInfo& info, void* owner, const JsonValue& value, SceneObject* holder);  // the value's key names the field
    void Set(const TypeInfo& type, void* field, const JsonValue& value, SceneObject* holder);

    // The value itself, or for "$name" the value of that name in UI/Kit.values.json.
    JsonValue Resolve(const JsonValue& value);
    // Reads a list of `least` to `most` numbers. False, and a fault, when it is anything else.
    bool Numbers(const JsonValue& value, float* numbers, size_t least, size_t most);
    bool Color(const JsonValue& value, ::Color& color);
    // The object at a path from `holder`; "A:2" is the second child named A. With `which`, a number at the path's end is only stored there.
    SceneObject* Find(std::string_view path, SceneObject* holder, int* which = nullptr);

private:
    bool SetPlain(const TypeInfo& type, void* field, const JsonValue& value);
    void SetRecord(const ClassInfo& info, void* record, const JsonValue& value, SceneObject* holder);
    void SetShared(const TypeInfo& type, void* field, const JsonValue& value, SceneObject* holder);
    void SetHandle(const TypeInfo& type, void* field, const JsonValue& value, SceneObject* holder);
    void SetEvent(void* field, const JsonValue& value, SceneObject* holder);
    void SetConstant(const TypeInfo& type, void* constant, const JsonValue& value, SceneObject* holder);

    AssetReader& reader_;
    SceneObject* root_;
};
