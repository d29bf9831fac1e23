// The 3D idols of the story that is played. Each has one model for every costume that she wears; one is current.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"

namespace Ovra {

class Character;
class CharacterActorCommu;

struct ADVCharacter {
    std::string Idle6ID;
    int SetId = 1;
    bool Active = true;              // true for her current costume; until she first changes it, true for all
    Ref<Ovra::Character> Character;  // owned by CharacterManager

    static std::string GetSceneObjectName(std::string_view idle6id, int setId);
    // name: such as "layer10". Idols with higher numbers are drawn in front; the render layer is "layer1" for all
    void SetLayer(std::string_view name) const;
};

class ADVCharaManager {
public:
    static void Clear() { characters_.clear(); }  // the models themselves stay
    static void AddCharacter(ADVCharacter character) { characters_.push_back(std::move(character)); }
    static const std::vector<ADVCharacter>& GetCharacterAll() { return characters_; }
    static bool IsError();  // an idol couldn't be created

    static void PauseAll(bool isPaused);  // only active models
    static void BreakAllActiveCharacter();

    // idle6id: the idol's code. These two return null if she has no active model.
    static Character* GetCurrentCharacter(std::string_view idle6id);
    static CharacterActorCommu* GetCurrentActor(std::string_view idle6id);
    static std::vector<const ADVCharacter*> GetCharacters(std::string_view idle6id);  // her models in all costumes
    static int GetCurrentSetId(std::string_view idle6id);                             // raises an error if she has no current costume
    static void SwitchEnable(std::string_view idle6id, int nextSetId);

private:
    static const ADVCharacter* Current(std::string_view idle6id);
    static inline std::vector<ADVCharacter> characters_;
};

}  // namespace Ovra
