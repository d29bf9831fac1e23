// Any JSON text as a tree of values.
#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/Fields.h"

// The text isn't valid JSON.
class JsonError : public std::runtime_error {
public:
    JsonError(const std::string& fault, int line) : runtime_error("JSON, line " + std::to_string(line) + ": " + fault), fault_(fault), line_(line) {}
    std::string In(const std::string& file) const { return file + ":" + std::to_string(line_) + ": " + fault_; }

private:
    std::string fault_;
    int line_;  // from 1
};

namespace Json {
enum class Style { Compact, Indented };
}

// One value of a parsed text. All values share the text's tree, so they are cheap to copy, and each stays valid without the others.
// Looking up something that is missing gives a value of the kind Missing, which allows further look-ups.
class JsonValue {
public:
    enum class Kind : uint8_t { Missing, Null, Flag, Number, Text, List, Object };

    JsonValue() = default;
    static JsonValue Parse(std::string_view text);  // raises a JsonError if the text isn't valid

    Kind Type() const;
    bool Exists() const { return Type() != Kind::Missing; }
    explicit operator bool() const { return Type() > Kind::Null; }  // exists and isn't null
    bool IsList() const { return Type() == Kind::List; }
    bool IsObject() const { return Type() == Kind::Object; }
    bool IsText() const { return Type() == Kind::Text; }
    bool IsNumber() const { return Type() == Kind::Number; }

    // Each reads any scalar: "3" counts as the number 3, "True" as true. The fallback is returned for what can't be converted.
    std::string_view Text(std::string_view fallback = "") const;
    int64_t Int(int64_t fallback = 0) const;
    double Number(double fallback = 0) const;
    bool Flag(bool fallback = false) const;

    // Elements of a list, or members of an object in their order.
    size_t Size() const;
    JsonValue operator[](size_t index) const;
    JsonValue operator[](int index) const { return (*this)[size_t(index)]; }
    JsonValue operator[](std::string_view member) const;
    JsonValue operator[](const char* member) const { return (*this)[std::string_view(member)]; }
    std::string_view Key() const;  // its name in the object that contains it

    class Iterator;
    Iterator begin() const;
    Iterator end() const;

    // Numbers keep all their digits.
    std::string Write(Json::Style style = Json::Style::Compact) const;
    int Line() const;  // in the text, from 1; 0 for a missing value

    // Converts it to a record, without parsing again.
    template <class T>
    T Read() const {
        T value{};
        Read(fields::bareInfo<T>, &value);
        return value;
    }
    template <class T>
    void ReadOver(T& value) const {
        ReadOver(fields::bareInfo<T>, &value);
    }
    void Read(const TypeInfo& type, void* value) const;
    void ReadOver(const TypeInfo& type, void* value) const;

private:
    friend struct JsonTree;
    JsonValue(std::shared_ptr<const struct JsonTree> tree, uint32_t node) : tree_(std::move(tree)), node_(node) {}

    std::shared_ptr<const JsonTree> tree_;
    uint32_t node_ = 0;
};

class JsonValue::Iterator {
public:
    Iterator(JsonValue value, size_t left) : value_(std::move(value)), left_(left) {}
    const JsonValue& operator*() const { return value_; }
    Iterator& operator++();
    bool operator!=(const Iterator& other) const { return left_ != other.left_; }

private:
    JsonValue value_;
    size_t left_;
};
