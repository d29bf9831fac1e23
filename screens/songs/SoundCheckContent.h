// The normal songs that the player has cleared, to listen to at home.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Lives.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class SoundCheckContent : public ViewPopupContentBase {
    COMPONENT(SoundCheckContent, ViewPopupContentBase)
public:
    struct SoundData {
        Connection::SongStatus song;
        bool isNew = false;  // first cleared after the player last opened the list
        std::string name, desc;
    };

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irEmpryMsg_;

    static Ref<SoundCheckContent> ShowPopup(HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});
    static bool IsNew();  // whether any song is new

    void Initialize() override;

private:
    static std::vector<SoundData> MakeList();
    void RefreshElementEvent(int iElementIndex, SceneObject* iElementObject);

    std::vector<SoundData> soundData_;
};

}  // namespace Ovra
