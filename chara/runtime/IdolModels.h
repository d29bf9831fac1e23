// Looks up names of idols' models. `inst` is null until CharacterManager has loaded its tables; a 2D live needs no such names.
#pragma once
#include <string>

namespace Ovra::Live {

struct IdolLook {
    std::string id;  // the model's code: see ModelCodeFor
    std::string costumeName;
    int costumeNumber = 0;
};

class IdolModels {
public:
    static inline IdolModels* inst = nullptr;

    virtual ~IdolModels() = default;
    virtual std::string GetHeadAssetName(const IdolLook& look) = 0;
    virtual std::string GetBodyAssetName(const IdolLook& look) = 0;
    virtual std::string GetReducedDanceName(const std::string& bundle) = 0;  // "" if the dance has no smaller version
};

}  // namespace Ovra::Live
