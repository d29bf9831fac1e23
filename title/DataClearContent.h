// Lets the player choose what to delete: the sound files of some songs, or all downloaded files. NaviView deletes them.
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
    static constexpr PopupAnswer AllSelect{1}, Apply{2};        // the buttons, as in the template
    static constexpr PopupAnswer SoundClear{3}, CacheClear{4};  // what the popup returns, unless the player cancels

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irNoData_;

    std::vector<SoundData> GetClearList() const;

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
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
