/*
 * Keeps the story's idol models in one static list and finds the current one for an idol's code.
 * SwitchEnable moves the Active mark between her entries; the lookups of the current model and the
 * calls that pause or break actors go by that mark. An entry doesn't own its model, so the
 * reference is tested before most uses.
 */
#include "story/actors/ADVCharaManager.h"

#include <algorithm>
#include <stdexcept>

#include "chara/actors/CharacterActorCommu.h"
#include "chara/runtime/Character.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

// The code "001abc" with set 2 gives "001abc_2".
std::string ADVCharacter::GetSceneObjectName(std::string_view idle6id, int setId) { return Format("{0}_{1}", std::string(idle6id), setId); }

void ADVCharacter::SetLayer(std::string_view name) const {
    constexpr std::string_view layer = "layer1";
    Camera* camera = ADVManager::Instance()->FindCamera("layer1Camera");
    // Thrown before anything is changed, so a missing camera leaves the character as it was.
    if (!camera) throw std::runtime_error("Camera not found. layer1Camera");
    Layers::Set(*Character->Host(), layer, Layers::Reach::WithActiveDescendants);
    Character->SetDrawCamera(camera);
    constexpr size_t word = 5;  // the length of "layer"
    // "layer10" leaves "10" and gives 10. The min keeps substr from throwing on names shorter than
    // five characters; a rest that can't be parsed gives 1.
    Character->SetLayerId(Numbers::ParseInt(name.substr(std::min(word, name.size()))).value_or(1));
}

// A model that isn't ready yet doesn't count as an error, so false can also mean that the result
// is still open.
bool ADVCharaManager::IsError() {
    return std::ranges::any_of(characters_, [](const ADVCharacter& one) {
        return one.Character && one.Character->IsReady() && one.Character->GetCreationResult() != CharacterResult::ID::Success;
    });
}

template <class Call>
static void ForActors(const std::vector<ADVCharacter>& characters, Call call) {
    // Skips inactive entries, empty references and models without this actor, so call gets a valid
    // actor each time.
    for (const ADVCharacter& one : characters)
        if (CharacterActorCommu* actor = one.Active && one.Character ? one.Character->GetActor<CharacterActorCommu>() : nullptr) call(*actor);
}
void ADVCharaManager::PauseAll(bool isPaused) {
    ForActors(characters_, [isPaused](CharacterActorCommu& actor) { actor.SetPause(isPaused); });
}
void ADVCharaManager::BreakAllActiveCharacter() {
    ForActors(characters_, [](CharacterActorCommu& actor) { actor.Break(); });
}

const ADVCharacter* ADVCharaManager::Current(std::string_view idle6id) {
    // While several of her entries are active, the one added first wins.
    const auto found = std::ranges::find_if(characters_, [&](const ADVCharacter& one) { return one.Active && one.Idle6ID == idle6id; });
    return found == characters_.end() ? nullptr : &*found;
}

Character* ADVCharaManager::GetCurrentCharacter(std::string_view idle6id) {
    const ADVCharacter* current = Current(idle6id);
    // Also null if the entry is active but its model is gone; GetCurrentSetId still answers then.
    return current ? current->Character.Get() : nullptr;
}

CharacterActorCommu* ADVCharaManager::GetCurrentActor(std::string_view idle6id) {
    const Character* character = GetCurrentCharacter(idle6id);
    return character ? character->GetActor<CharacterActorCommu>() : nullptr;
}

// The pointers lead into characters_, so AddCharacter or Clear can make them invalid.
std::vector<const ADVCharacter*> ADVCharaManager::GetCharacters(std::string_view idle6id) {
    std::vector<const ADVCharacter*> hers;
    for (const ADVCharacter& one : characters_)
        if (one.Idle6ID == idle6id && one.Character) hers.push_back(&one);
    return hers;
}

int ADVCharaManager::GetCurrentSetId(std::string_view idle6id) {
    const ADVCharacter* current = Current(idle6id);
    if (!current) throw std::runtime_error("No Active Character.");
    return current->SetId;
}

void ADVCharaManager::SwitchEnable(std::string_view idle6id, int nextSetId) {
    // Other idols keep their marks. If she has no entry with nextSetId, all of hers become
    // inactive: GetCurrentCharacter then returns null and GetCurrentSetId throws.
    for (ADVCharacter& one : characters_)
        if (one.Idle6ID == idle6id) one.Active = one.SetId == nextSetId;
}

}  // namespace Ovra
