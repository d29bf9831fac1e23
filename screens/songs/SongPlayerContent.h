// Base of the popups that play one song: its picture and text, the time, and the download if needed.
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
    // Opens a popup with this class as content for the song; null if that fails.
    template <class Content>
    static Ref<Content> Show(std::string_view path, int songId, std::string_view resourceId, HiddenCallback onHidden, DestroyCallback onDestroyed) {
        const Ref<SongPlayerContent> content = Show(path, std::move(onHidden), std::move(onDestroyed));
        if (!content) return nullptr;
        content->songId_ = songId;
        content->resourceId_ = resourceId;
        return static_cast<Content*>(content.Get());
    }

    virtual std::string_view TimeKey() const { return ""; }
    bool IsReady(std::string_view sheet);  // whether the song can be played. If so, registers the sheet, else offers the download
    void ShowPlaying(bool isPlaying);      // restarts the time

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
