/*
 * Converts single component fields from and to text, choosing the format by the kind of the
 * field's described type. Both functions reach the value through an untyped pointer that the field
 * supplies, so the cast in each case must match the C++ type behind that kind. Other kinds are
 * refused on reading and give an empty text on writing.
 */
#include "chara/model/SwayText.h"

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"

namespace Ovra::BoneLib {

bool ReadSwayValue(const Field& field, Object& component, std::string_view text) {
    void* value = field.In(&component);
    switch (field.type->kind) {
        case Kind::Float:
            if (const auto number = Numbers::ParseFloat(text)) return *static_cast<float*>(value) = *number, true;
            return false;
        case Kind::Flag: {
            // Upper and lower case don't matter, but other spellings such as "1" are refused.
            const bool isTrue = Strings::EqualIgnoringCase(text, "true");
            if (!isTrue && !Strings::EqualIgnoringCase(text, "false")) return false;
            *static_cast<bool*>(value) = isTrue;
            return true;
        }
        case Kind::Text: *static_cast<std::string*>(value) = text; return true;
        case Kind::Enum:
            // Enums are accessed as int here and when writing, so a described enum needs int as
            // its underlying type.
            if (const auto number = field.type->names().NumberOf(text)) return *static_cast<int*>(value) = int(*number), true;
            return false;
        case Kind::Vector3: {
            // The numbers are gathered here first, so that a bad one doesn't leave the vector half
            // changed. "1,2" ends with a count of 2 and fails; "1,2,3,4" fails at its fourth
            // number, before that is stored past the end.
            float numbers[3];
            size_t count = 0;
            for (const std::string& part : Strings::Split(text, ",")) {
                const auto number = Numbers::ParseFloat(part);
                if (!number || count == 3) return false;
                numbers[count++] = *number;
            }
            if (count == 3) *static_cast<Vector3*>(value) = {numbers[0], numbers[1], numbers[2]};
            return count == 3;
        }
        default: return false;
    }
}

std::string WriteSwayValue(const Field& field, const Object& component) {
    const void* value = field.In(&component);
    switch (field.type->kind) {
        case Kind::Float: return Numbers::General(*static_cast<const float*>(value));
        case Kind::Flag: return *static_cast<const bool*>(value) ? "True" : "False";
        case Kind::Text: return *static_cast<const std::string*>(value);
        case Kind::Enum: return field.type->names().NameOf(*static_cast<const int*>(value));
        case Kind::Vector3: {
            const Vector3& v = *static_cast<const Vector3*>(value);
            return Numbers::General(v.x) + "," + Numbers::General(v.y) + "," + Numbers::General(v.z);
        }
        default: return {};
    }
}

}  // namespace Ovra::BoneLib
