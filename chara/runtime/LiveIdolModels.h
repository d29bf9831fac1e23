// Gives lives the names of their dancers' models. It exists while CharacterManager's tables are loaded.
#pragma once
#include "chara/runtime/IdolModels.h"

namespace Ovra {

class CharacterDescriptor;
class CharacterManager;

class LiveIdolModels : public Live::IdolModels {
public:
    explicit LiveIdolModels(const CharacterManager& manager) : manager_(manager) { inst = this; }
    ~LiveIdolModels() override {
        if (inst == this) inst = nullptr;
    }

    std::string GetHeadAssetName(const Live::IdolLook& look) override;
    std::string GetBodyAssetName(const Live::IdolLook& look) override;
    std::string GetReducedDanceName(const std::string& bundle) override;

private:
    const CharacterManager& manager_;
};

}  // namespace Ovra
