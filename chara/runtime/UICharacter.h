// Shows up to five 3D idols in a picture of a 2D screen. Its template is "UI/UICharacter":
//
//   auto view = Clone(UICharacter::LoadBlueprint().Get(), Host())->Get<UICharacter>();
//   co_await view->Initialize(picture);                  // the toolkit's Picture that shows them
//   view->Create("001mir", 0, CharacterDescriptor::Mode::Etc);
//   co_await Until([=] { return view->IsReady(0); });
//   view->SetSceneObjectLayer(view->GetCharacter(0));
//   view->SetVisible(true, 0);
#pragma once
#include <array>
#include <string>

#include "chara/runtime/CharacterDescriptor.h"
#include "engine/core/SceneObject.h"

class Camera;
class Picture;
class Target;

namespace Ovra {

class Character;
class UICharacterAnimeCamera;

class UICharacter : public SceneBehaviour {
    COMPONENT(UICharacter, SceneBehaviour)
public:
    static constexpr int characterMax_ = 5;

    static Asset<SceneObject> LoadBlueprint();

    Routine Initialize(Ref<Picture> iTarget);
    bool IsInit() const { return isInit_; }
    Target* GetRenderTexture() const { return rt_; }
    Camera* GetCamera() const { return camera_; }
    UICharacterAnimeCamera* GetAnimeCamera() const { return animeCamera_; }  // null if the template has none

    // If there is a character with this index, delete her first.
    Character* Create(const std::string& iId, int iIndex, CharacterDescriptor::Mode iMode);
    Character* Create(const CharacterDescriptor& iDesc, int iIndex);
    bool IsEmpty(int iIndex) const { return !GetCharacter(iIndex); }
    Character* GetCharacter(int iIndex) const;
    bool IsReady(int iIndex) const;
    bool SetVisible(bool iVisible, int iIndex);  // false if she isn't ready
    bool Delete(int iIndex);

    // Puts an object on the layer that the picture shows. It shows no other layer.
    static void SetSceneObjectLayer(Character* iCharacter);
    static void SetSceneObjectLayer(SceneObject* iSceneObject);

    void OnWake() override;
    void OnDestroyed() override;

private:
    Ref<SceneObject> goCamera_, goAnimeCamera_;
    std::array<Ref<Character>, characterMax_> character_;
    Ref<Camera> camera_;
    Ref<UICharacterAnimeCamera> animeCamera_;
    bool isInit_ = false;
    Ref<Target> rt_;
};

}  // namespace Ovra
