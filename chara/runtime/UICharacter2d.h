// A 2D picture of an idol or the navigator, with her name and a line of speech.
//
//   co_await UICharacter2d::CreateNavi(place, UICharacter2d::enNAVI::NORMAL);
//   auto navi = UICharacter2d::Get(place);
//   navi->SetText(text);
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"
#include "engine/draw/Sprite.h"
#include "engine/toolkit/PointerEvents.h"

class Image;
class Text;

namespace Ovra {

class UICharacter2d : public SceneBehaviour, public IPointerDown {
    COMPONENT(UICharacter2d, SceneBehaviour)
public:
    static constexpr int naviCharacterId_ = 102;
    enum class enNAVI { NORMAL = 1, SMILE = 2, RECEIVING = 3 };

    static Asset<SceneObject> LoadBlueprint();
    // Creates the picture below iParent. Does nothing if iParent is null.
    static Routine Create(Ref<SceneObject> iParent, std::function<void(UICharacter2d&)> iCallback = {});
    static Routine LoadNavi(enNAVI iType);  // loads the navigator's picture in advance
    static Routine CreateNavi(Ref<SceneObject> iParent, enNAVI iType = enNAVI::NORMAL);
    static UICharacter2d* Get(SceneObject* iParent);  // the first active one below iParent

    void SetSprite(Asset<Sprite> iSprite);
    void AttachSprite(const std::string& bundle);  // shows the bundle's main picture as soon as it is loaded
    void ChangeNaviSprite(enNAVI iType);           // keeps the old picture if the new one isn't loaded yet
    void SetName(std::string_view iName);
    void SetText(std::string_view iText);
    void RegistTouchEvent(std::function<void()> iTouchEvent);

    void OnPointerDown(const PointerEvent& event) override;

private:
    void ShowSpeech();

    Ref<Image> irImage_;
    Ref<::Text> irName_, irText_;
    Ref<SceneObject> irNamePlate_, irSpeech_;  // hidden while she says nothing
    std::function<void()> touchEvent_;
};

}  // namespace Ovra
