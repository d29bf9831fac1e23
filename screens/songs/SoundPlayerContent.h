// Plays a song as the home's music. The song goes on after the popup is closed.
#pragma once
#include "screens/songs/SongPlayerContent.h"

namespace Ovra {

class SoundPlayerContent : public SongPlayerContent {
    COMPONENT(SoundPlayerContent, SongPlayerContent)
public:
    static Ref<SoundPlayerContent> ShowPopup(int iSongId, std::string_view iResourceId, HiddenCallback iOnHiddenCallback = {},
                                             DestroyCallback iOnDestroyCallback = {}) {
        return Show<SoundPlayerContent>("Home/SoundPlayerContent", iSongId, iResourceId, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    }

    void Initialize() override;
    void OnPlay() override;
    void OnStop() override;
    void OnClickButton(PopupAnswer answer) override;

protected:
    std::string_view TimeKey() const override { return "home_soundcheck_00"; }
};

}  // namespace Ovra
