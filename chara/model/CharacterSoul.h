// An idol's physique: size, colours, and how the breast sways. For unknown values, callers use defaults of their own.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vector.h"

namespace Ovra {

namespace CharaInternal {
struct SoulDataCharacter;
}

class CharacterSoul {
public:
    template <class T>
    struct Value {
        bool isValid = false;
        T _value{};

        const T& value() const { return _value; }
        T ValueOr(T other) const { return isValid ? _value : other; }
        Value& operator=(T value) {
            _value = std::move(value);
            isValid = true;
            return *this;
        }
        std::string ToString() const;  // "-----" when it isn't known
    };

    CharacterSoul() = default;
    explicit CharacterSoul(std::string_view characterId);
    CharacterSoul(std::string_view characterId, const CharaInternal::SoulDataCharacter& row, const std::vector<std::string>& means);

    void create_common();  // makes all values unknown

    Value<std::string> characterId;
    Value<float> bodyScale;
    Value<float> bodySize;  // 0 slender, 0.5 normal, 1 full
    Value<Color> cheekReddenColor;
    Value<float> cheekReddenIntensity;
    Value<Color> skinColor, inherentColor;
    Value<float> swayBreastStiffness, swayBreastDrag, swayBreastFollow, swayBreastGravity;
};

}  // namespace Ovra
