// Base of the popups that play one song. They show its picture, text and time, and offer to download it if needed.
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
    // Opens the template `path`, whose class is Content, for the song. Null if that fails.
    template <class Content>
    static Ref<Content> Show(std::string_view path, int songId, std::string_view resourceId, HiddenCallback onHidden, DestroyCallback onDestroyed) {
        const Ref<SongPlayerContent> content = Show(path, std::move(onHidden), std::move(onDestroyed));
        if (!content) return nullptr;
        content->songId_ = songId;
        content->resourceId_ = resourceId;
        return static_cast<Content*>(content.Get());
    }

    virtual std::string_view TimeKey() const { return ""; }
    bool IsReady(std::string_view sheet);  // true: the song can be played, and its cue sheet is registered; else offers the download
    void ShowPlaying(bool isPlaying);      // also sets the shown time to 0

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
