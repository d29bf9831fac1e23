// Names of idols' models. They are unknown until their tables are loaded; a 2D live doesn't need them.
#pragma once
#include <string>

namespace Ovra::Live {

// How an idol is dressed.
struct IdolLook {
    std::string id;  // the idol code
    std::string costumeName;
    int costumeNumber = 0;
};

class IdolModels {
public:
    static inline IdolModels* inst = nullptr;

    virtual ~IdolModels() = default;
    virtual std::string GetHeadAssetName(const IdolLook& look) = 0;
    virtual std::string GetBodyAssetName(const IdolLook& look) = 0;
    virtual std::string GetReducedDanceName(const std::string& bundle) = 0;  // empty when there is none
};

}  // namespace Ovra::Live
