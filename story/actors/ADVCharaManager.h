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
    bool Active = true;  // this is her current costume; before the first change all are active
    Ref<Ovra::Character> Character;  // the character manager's own

    static std::string GetSceneObjectName(std::string_view idle6id, int setId);
    void SetLayer(std::string_view name) const;  // "layer10": all are on "layer1", and those of higher numbers lie in front
};

class ADVCharaManager {
public:
    static void Clear() { characters_.clear(); }  // the models themselves stay
    static void AddCharacter(ADVCharacter character) { characters_.push_back(std::move(character)); }
    static const std::vector<ADVCharacter>& GetCharacterAll() { return characters_; }
    static bool IsError();  // an idol couldn't be created

    static void PauseAll(bool isPaused);  // only current models
    static void BreakAllActiveCharacter();

    // By idol; none for one who isn't in the story.
    static Character* GetCurrentCharacter(std::string_view idle6id);
    static CharacterActorCommu* GetCurrentActor(std::string_view idle6id);
    static std::vector<const ADVCharacter*> GetCharacters(std::string_view idle6id);  // in all costumes
    static int GetCurrentSetId(std::string_view idle6id);  // raises an error when she has none
    static void SwitchEnable(std::string_view idle6id, int nextSetId);

private:
    static const ADVCharacter* Current(std::string_view idle6id);
    static inline std::vector<ADVCharacter> characters_;
};

}  // namespace Ovra
