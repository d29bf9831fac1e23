// The best players of a song's course.
#pragma once
#include "assets/SpritePack.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class SongRankingContent : public ViewPopupContentBase {
    COMPONENT(SongRankingContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "SongSelect/SongRankingContent";

    // The data behind one row. ShowPopup counts rank from 0, while the row shows a place counted
    // from 1, taken from its index.
    struct RankingParamater {
        Connection::UserSummary user;
        int rank = 0, score = 0;
    };

    Ref<Text> irTitle_;
    Ref<Image> irCourse_;
    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irNothing_;

    static Ref<SongRankingContent> ShowPopup(int iSongId, Connection::LiveCourse iLiveCourse, const std::vector<Connection::UserSummary>& iRankerList,
                                             HiddenCallback iOnHiddenCallback = {}, DestroyCallback iOnDestroyCallback = {});

    void Initialize() override;
    void RefreshElementEvent(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    // In display order: the item index of the scroll list is the index here.
    std::vector<RankingParamater> rankingList_;
    // Loaded by Initialize before the callback for the rows is added, because RefreshElementEvent
    // takes the rank pictures from it.
    Asset<SpritePack> pRankSpritePack_;
};

}  // namespace Ovra
