// Lets the player choose songs whose sound files go, or all that has been downloaded. The system menu does the work once
// the popup has closed.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Lives.h"

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class SpritePack;

class DataClearContent : public ViewPopupContentBase {
    COMPONENT(DataClearContent, ViewPopupContentBase)
public:
    struct SoundData {
        Connection::SongStatus song;
        bool isCheck = false;
    };
    enum TabType { Cache, Sound };
    enum BtnType { Cancel, AllSelect, Apply, SoundClear, CacheClear };  // buttons by their places; what it closes with

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irNoData_;

    std::vector<SoundData> GetClearList() const;

    void Initialize() override;
    void OnClickButton(int iButtonID) override;
    void OnChangeContentTab(int iTabIndex) override;

private:
    void RefreshElementEvent(int iElementIndex, Ref<SceneObject> element);
    void SelectAll();
    void AskSoundClear();
    void RefreshButtons();
    int CheckNum() const;

    std::vector<SoundData> soundData_;
    Asset<SpritePack> idolTypeSpritePack_;
};

}  // namespace Ovra
