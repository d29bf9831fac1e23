// The details of the chosen song, shown over its jacket in SongSelectView.
#pragma once
#include "assets/SpritePack.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Enums.h"

class Group;
class Image;
class Text;

namespace Ovra::Lumeth::SongSelect {

class CenterSongFrame : public Vyxo::SceneBehaviourSingleton<CenterSongFrame> {
    COMPONENT(CenterSongFrame, SceneBehaviour)
public:
    enum class DisplayType { Default, MV };  // a video has neither points nor ranks

    struct Data {
        Connection::IdolType type = Connection::IdolType::None;
        int songLP = 0;
        bool isNew = false, isDownload = false;
        int scoreRank = 0, comboRank = 0, clearRank = 0;  // 0: none
        Asset<Sprite> bonusSprite;                        // the mark for an event's bonus; null if songs of this idol type have none today
        Connection::SongType songType = Connection::SongType::None;
    };

    float fadeTime = 0.2f;
    Ref<SceneObject> new_, download_, irSongTarget_, irEventSong_;
    Ref<Image> irScoreRank_, irComboRank_, irClearRank_, irLpBg_, irRankBg_, irEventSchedule_;
    Ref<Text> irSongLP_;
    std::vector<Ref<SceneObject>> irTypeBg_;  // indexed by idol type
    std::vector<Color> irType2BgColor_;

    void SetData(const Data& data);
    void SetDisplayType(DisplayType type) { displayType_ = type; }  // takes effect at the next Refresh
    void Refresh();
    void Show();
    void Hide() { Fade(0); }

    void OnWake() override;

private:
    void Fade(float alpha);

    DisplayType displayType_ = DisplayType::Default;
    Ref<Group> canvasGroup_;
    Asset<SpritePack> scoreRanks_, comboRanks_, clearRanks_;
};

}  // namespace Ovra::Lumeth::SongSelect
