// Sets fields from the values of a template or a record asset, and reports all that doesn't fit.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/data/AssetKinds.h"

class FieldSetter {
public:
    // References are paths below the root, from the object that holds the field; a record asset has neither.
    explicit FieldSetter(AssetReader& reader, SceneObject* root = nullptr) : reader_(reader), root_(root) {}

    void SetField(const ClassInfo& info, void* owner, const JsonValue& value, SceneObject* holder);  // named by its key
    void Set(const TypeInfo& type, void* field, const JsonValue& value, SceneObject* holder);

    // "$name" stands for a value of the shared file.
    JsonValue Resolve(const JsonValue& value);
    // Up to four numbers; false, and a fault, when it is no list of that many.
    bool Numbers(const JsonValue& value, float* numbers, size_t least, size_t most);
    bool Color(const JsonValue& value, ::Color& color);
    SceneObject* Find(std::string_view path, SceneObject* holder, int* which = nullptr);  // ":2" at its end is the second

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
