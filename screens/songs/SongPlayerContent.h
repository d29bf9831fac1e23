// What the popups that play one song share: its picture and words, the time, and the download when it isn't there yet.
#pragma once
#include "engine/audio/Playback.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra {

class SongPlayerContent : public ViewPopupContentBase {
    COMPONENT(SongPlayerContent, ViewPopupContentBase)
public:
    void Initialize() override;
    void ContentUpdate() override;

    virtual void OnPlay() {}
    virtual void OnStop() {}
    void OnDownLoad();

protected:
    // Opens a popup for the song whose content is of the class; none when that can't be.
    template <class Content>
    static Ref<Content> Show(std::string_view path, int songId, std::string_view resourceId, HiddenCallback onHidden, DestroyCallback onDestroyed) {
        const Ref<SongPlayerContent> content = Show(path, std::move(onHidden), std::move(onDestroyed));
        if (!content) return nullptr;
        content->songId_ = songId;
        content->resourceId_ = resourceId;
        return static_cast<Content*>(content.Get());
    }

    virtual std::string_view TimeKey() const { return ""; }
    bool IsReady(std::string_view sheet);  // to be played; then the sheet is registered, else it can be downloaded
    void ShowPlaying(bool isPlaying);      // the time begins anew

    int songId_ = 0;
    std::string resourceId_;
    int64_t songLength_ = 0;  // milliseconds
    bool isPlay_ = false;
    Playback playBack_;

private:
    static Ref<SongPlayerContent> Show(std::string_view path, HiddenCallback onHidden, DestroyCallback onDestroyed);
    void SetPlayTime(int64_t iCur, int64_t length);
    Routine Download();

    Vyxo::VyxoGUI time_, playBtn_, stopBtn_, dlBtn_;
};

}  // namespace Ovra
