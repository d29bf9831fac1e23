// The 3D idol who appears while an SSR card is opened. She plays an act in front of a moving camera, and says a line.
//
//   co_await character->CreateCharacter(idol, "ss", 1, "SSR");
//   if (character->IsCreateSuccess()) character->SetActiveUICharacter(true), character->Play();
//   ... until IsEndLoop();
//   character->Stop();               fades her out; then IsActive() becomes false
#pragma once
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

class Picture;
class Texture;
class TextAsset;

namespace Ovra {

class Character;
class CharacterActorGasha;
class UICharacter;
namespace CharaLumethActScript {
struct TrackEvent;
}

namespace Lumeth::Gasha {

class GashaTextWindow;

class GashaCharacter : public SceneBehaviour {
    COMPONENT(GashaCharacter, SceneBehaviour)
public:
    static constexpr float characterFadeInTime_ = 0.2f, characterFadeOutTime_ = 0.35f;

    Ref<Picture> goRenderImage_;  // shows what her camera sees
    Ref<Picture> setting_;        // behind her: the place on her card

    Routine Initialize(std::shared_ptr<GashaTextWindow> iTextWindow);
    Routine Terminate();

    Routine CreateCharacter(int iIdolID, std::string iCostumeName, int iCostumeNumber, std::string iActNameHead);
    void RunCreateCharacter(int iIdolID, std::string iCostumeName, int iCostumeNumber, std::string iActNameHead);
    bool IsCreating() const { return createState_ == CreateState::Creating; }
    bool IsCreateSuccess() const { return createState_ == CreateState::Created; }
    void DeleteCharacter();
    static std::string ActName(std::string_view head, std::string_view idol, int costumeNumber);
    // Adds the names of the bundles with the idol's head and body, without extension, so that they can be downloaded in advance.
    static void AddCacheCardCharecter(std::vector<std::string>& rList, int iIdolID, const std::string& iCostumeName, int iCostumeNumber);

    void Play();
    void Skip();  // jumps to the end of her act
    void CancelVoice() { isCancelVoice_ = true; }
    void Stop();
    bool IsStartVoice() const { return isStartVoice_; }
    bool IsEndLoop() const;  // whether her act and her line are over
    bool IsActive() const;

    void SetSetting(Asset<Texture> picture);  // null: the wall of the card's effect is seen behind her
    void SetActiveUICharacter(bool isActive);
    void SetActiveCharacter(bool isActive);
    void SetActiveRawImage(bool isActive);

    void OnStep() override;
    void OnDestroyed() override;

private:
    enum class CreateState { Null, Creating, Created };
    enum class PlayState { Idle, Playing, EndLoopBusy, EndLoopNow };

    Routine Make(int idol, std::string costumeName, int costumeNumber, std::string actNameHead);
    Character* Idol() const;  // null unless she was created without an error
    CharacterActorGasha* Actor() const;
    void StartAct();
    Routine EndLoop();
    void TrackEventReceiver(const CharaLumethActScript::TrackEvent& tev);
    void StartVoice(const std::string& sheet_name, const std::string& cue_name);
    void SetAlpha(float alpha);
    void Fade();
    void MoveLips();

    int idolID_ = 0;
    Ref<UICharacter> uiCharacter_;
    std::shared_ptr<GashaTextWindow> textWindow_;
    Asset<TextAsset> scriptText_;
    bool isActive_ = false, isCancelVoice_ = false, isPlayingVoice_ = false, isStartVoice_ = false;
    float alpha_ = 0, fadeSpeed_ = 0;  // fadeSpeed_: how much alpha_ changes in a second
    CreateState createState_ = CreateState::Null;
    PlayState playState_ = PlayState::Idle;
};

}  // namespace Lumeth::Gasha
}  // namespace Ovra
