// Plays a part of a song that is on sale.
#pragma once
#include "screens/songs/SongPlayerContent.h"

namespace Ovra {

class SoundBuyPlayerContent : public SongPlayerContent {
    COMPONENT(SoundBuyPlayerContent, SongPlayerContent)
public:
    static Ref<SoundBuyPlayerContent> ShowPopup(int iSongId, std::string_view iResourceId, HiddenCallback iOnHiddenCallback = {},
                                                DestroyCallback iOnDestroyCallback = {}) {
        return Show<SoundBuyPlayerContent>("Navi/SoundBuy/SoundBuyPlayerContent", iSongId, iResourceId, std::move(iOnHiddenCallback),
                                           std::move(iOnDestroyCallback));
    }

    void OnPlay() override;
    void OnStop() override;  // if the song is playing, stops it and restarts the home's theme
    void Terminate() override { OnStop(); }

protected:
    std::string_view TimeKey() const override { return "navi_shop_04_400"; }
};

}  // namespace Ovra
