/*
 * Carries out the script rows that show, place, turn and dress the idols. The actors look up their
 * models when they are entered, not when they are built, because a costume row may have changed
 * the current model in between. Rows for position and layer go through all the models that
 * ADVCharaManager lists for an idol, while those for visibility and turning use the current one.
 * SetSeen and PutAt hold a rule that several actors share: the sway is reset when a model appears
 * or jumps.
 */
#include "story/actors/CharacterActors.h"

#include <stdexcept>

#include "chara/actors/CharacterActorCommu.h"
#include "chara/runtime/Character.h"
#include "engine/core/Maths.h"
#include "engine/motion/StateController.h"
#include "session/CommuSettings.h"
#include "story/actors/ADVCharaManager.h"
#include "story/actors/CommuParams.h"
#include "story/engine/CommuUtility.h"
#include "story/engine/Cut.h"
#include "story/flow/ADVManager.h"

namespace Ovra {

// Turns skipping off for the whole cut, not just for this row's actor.
template <class T>
static void AddMaker(const Sequences& row, Cut& cut) {
    cut.enableSkip = false;
    AddActor<T>(row, cut);
}
static const CutRow createCharacter({"actor_create_character"}, AddMaker<CreateCharacterActor>);
static const CutRow loadCharacter({"actor_load_character"}, AddMaker<LoadCharacterActor>);
static const CutRow visibleCharacter({"actor_visible_character"}, AddActor<VisibleCharacterActor>);
static const CutRow setPosition({"actor_set_position"}, AddActor<SetPositionActor>);
static const CutRow setRotation({"actor_set_rotation"}, AddActor<SetRotationActor>);
static const CutRow charaDorotate({"actor_chara_dorotate"}, AddActor<CharaDoRotateActor>);
static const CutRow characterSetPositionPreset({"actor_character_set_position_preset"}, AddActor<CharacterSetPositionPresetActor>);
static const CutRow changeCostume({"actor_change_costume"}, AddActor<ChangeCostumeActor>);
static const CutRow idolLayer({"actor_idol_layer"}, AddActor<IdolLayerActor>);
static const CutRow resetSway({"actor_reset_sway"}, AddActor<ResetSwayActor>);
static const CutRow animrig({"actor_animrig", "animrig_trig"}, AddActor<AnimrigTriggerActor>);

void CreateCharacterActor::onEnter() {
    constexpr int stay = 30;
    if (SceneObject* made = ADVManager::Instance()->advRoot()->Find("Character/" + sceneObjectName_)) {
        made->place.SetPosition({});
        made->place.SetRotation({});
        made->Get<Character>()->SetVisible(true);
    }
    // The end is counted from the cut's frame at entry: entered at frame 100, the actor lasts
    // until 130. This is set even if no such object was found.
    to = CutManager::FindCut(cutId)->frameCount + stay;
}

static void SetSeen(Character& character, bool isVisible) {
    // Has to come before SetVisible, which would hide the fact that she is only now appearing. A
    // model that is already visible keeps its sway.
    if (isVisible && !character.IsVisible()) character.ResetSway();
    character.SetVisible(isVisible);
    if (const auto* actor = character.GetActor<CharacterActorCommu>())
        for (SceneObject* held : actor->GetAllItems()) held->SetActive(isVisible);
}

void VisibleCharacterActor::onEnter() {
    Character* character = ADVCharaManager::GetCurrentCharacter(idle6id_);
    // A missing idol, or any text but "on" and "off", changes nothing.
    if (character && (visible_ == "on" || visible_ == "off")) SetSeen(*character, visible_ == "on");
}

// Resets the simulation of hair and clothes, which would otherwise swing after the sudden move.
static void PutAt(Character& character, Vector3 position) {
    constexpr float step = 0.05f;
    // Compared with the old position, so it has to precede SetPosition. A shift of 0.04 lets hair
    // and clothes swing on; one of 0.3 resets them.
    if (Maths::Length(position - character.GetPosition()) > step) character.ResetSway();
    character.SetPosition(position);
}

void SetPositionActor::onEnter() {
    // Costumes that aren't worn now are moved too, because ChangeCostumeActor itself copies no
    // position to the new model.
    for (const ADVCharacter* one : ADVCharaManager::GetCharacters(sceneObjectName_)) PutAt(*one->Character, localPosition_);
}

void SetRotationActor::onEnter() {
    if (Character* character = ADVCharaManager::GetCurrentCharacter(idle6id_)) character->Place().SetLocalEuler(localEuler_);
}

void CharaDoRotateActor::onEnter() {
    Character* character = ADVCharaManager::GetCurrentCharacter(sceneObjectName_);
    if (!character) return;
    const float seconds = float(to - from_cut) / float(CommuSettings::TARGET_FRAME_RATE);
    // The goal is fixed at entry: a turn by 180 from an angle of 90 aims at 270. With "abs" the
    // script's angles are the goal.
    if (moveWay_ == "relative") endVector_ = character->Place().Euler() + rotateVector_;
    else if (moveWay_ == "abs") endVector_ = rotateVector_;
    tweener_ = Tween::LocalRotation(character->Host(), endVector_, seconds, CommuUtility::GetEase(easingType_));
}

void CharacterSetPositionPresetActor::onEnter() {
    using Settings = CommuSettings;
    struct Preset {
        const char* id;
        int location;  // 0: any
        const Vector3 &position, &rotation;
        bool isLevelled = false;  // moves faces to the same height, whatever the idol's height
    };
    // An id has one entry for each of its places. The entries refer to the settings, so these are
    // read when she is placed.
    static const Preset presets[] = {
        {"solo", 0, Settings::VEC3_CHARACTER_POSITON_SOLO, Settings::VEC3_CHARACTER_ROTATION_SOLO, true},
        {"duo", 1, Settings::VEC3_CHARACTER_POSITON_DUO_1, Settings::VEC3_CHARACTER_ROTATION_DUO_1},
        {"duo", 2, Settings::VEC3_CHARACTER_POSITON_DUO_2, Settings::VEC3_CHARACTER_ROTATION_DUO_2},
        {"trio", 1, Settings::VEC3_CHARACTER_POSITON_TRIO_1, Settings::VEC3_CHARACTER_ROTATION_TRIO_1},
        {"trio", 2, Settings::VEC3_CHARACTER_POSITON_TRIO_2, Settings::VEC3_CHARACTER_ROTATION_TRIO_2},
        {"trio", 3, Settings::VEC3_CHARACTER_POSITON_TRIO_3, Settings::VEC3_CHARACTER_ROTATION_TRIO_3},
        {"solo_sit", 0, Settings::VEC3_CHARACTER_POSITON_SOLO_SIT, Settings::VEC3_CHARACTER_ROTATION_SOLO_SIT, true},
    };
    for (const Preset& preset : presets) {
        // Both the id and the place have to match: "trio" with 2 takes the fifth entry. Where the
        // entry's place is 0, the row's number is ignored. If nothing matches, she stays where she
        // is.
        if (presetId_ != preset.id || (preset.location && preset.location != locationId_)) continue;
        for (const ADVCharacter* one : ADVCharaManager::GetCharacters(idle6id_)) {
            Vector3 position = preset.position;
            if (preset.isLevelled) {
                const CommuCharaYCorrection* height = CommuCharaYCorrectionList::Instance()->GetCharaYCorrection(idle6id_);
                // Only levelled presets need a correction. If it is missing, the error comes
                // before the model is moved.
                if (!height) throw std::runtime_error("character y correction none:" + idle6id_);
                // A preset height of 0 with a correction of 0.04 puts her at 0.04. The sum goes
                // into a copy, so the shared setting stays unchanged.
                position.y += height->correction_value;
            }
            PutAt(*one->Character, position);
            // Only the turn about the vertical axis is taken from the preset's rotation.
            one->Character->SetAngle(preset.rotation.y);
        }
    }
}

// The new model takes over the old one's visibility, so a skip may run this before or after a row that shows or hides her.
void ChangeCostumeActor::onEnter() {
    // Fetched before SwitchEnable, after which the same call may return the new model.
    Character* before = ADVCharaManager::GetCurrentCharacter(idleId_);
    ADVCharaManager::SwitchEnable(idleId_, setId_);
    Character* now = ADVCharaManager::GetCurrentCharacter(idleId_);
    // If she already wears this costume, both pointers are the same model, and the last line would
    // hide her.
    if (!before || !now || before == now) return;
    // Goes through SetSeen so that a new model that becomes visible starts with its sway reset.
    SetSeen(*now, before->IsVisible());
    before->SetVisible(false);
}

void IdolLayerActor::onEnter() {
    // All her models get the layer, so it still holds after a change of costume.
    for (const ADVCharacter* one : ADVCharaManager::GetCharacters(sceneObjectName_)) one->SetLayer(layerName_);
}

void ResetSwayActor::onEnter() {
    if (Character* character = ADVCharaManager::GetCurrentCharacter(idle6id_)) character->ResetSway();
}

void AnimrigTriggerActor::onEnter() {
    SceneObject* object = ADVManager::Instance()->advRoot()->Find("Character/" + blueprintName_);
    // An object that is missing, inactive or without a controller is passed over without an error.
    if (auto* animation = object && object->IsActiveInTree() ? object->GetBelow<StateController>() : nullptr) animation->SetTrigger(triggerName_);
}

}  // namespace Ovra
