// The row of jackets of the song select. The one nearest the middle is the chosen song; size, opacity and brightness depend on the
// distance from there. Long lists wrap around, and reuse a fixed number of objects.
#pragma once
#include <vector>

#include "engine/motion/Curve.h"
#include "ui/core/SceneBehaviourSingleton.h"
#include "wire/Common.h"

class Image;

namespace Ovra::Lumeth::SongSelect {

class Jacket;

class JacketManager : public Vyxo::SceneBehaviourSingleton<JacketManager> {
    COMPONENT(JacketManager, SceneBehaviour)
public:
    enum class Direction { Left, Right };
    using Songs = std::vector<Connection::SongStatus>;

    static constexpr float loopPositionX_ = 697;  // distance from the middle at which a jacket wraps around
    static constexpr int loopThr_ = 7;            // number of songs from which on the row wraps around
    static constexpr int rightJacketNum_ = 4;     // on one side, when it doesn't wrap
    static constexpr float autoScrollX_ = 158, clickScrollX = autoScrollX_;
    static constexpr float centerJacketSize_ = 280;

    // The middle one, then alternately the next to the right and to the left.
    std::vector<Ref<SceneObject>> irJacketRectTransforms_;
    Ref<SceneObject> irRightBtn_, irLeftBtn_;
    float irJacketTweenTime_ = 0.5f;
    // By the distance from the middle; 1 is where a jacket wraps around.
    Curve jacketXCurve, jacketScaleCurve, jacketAlphaCurve, jacketWhiteCurve;

    void SetSongList(Songs list, int iStartIndex);
    const Songs& GetSongList() const { return songStatusList_; }

    Jacket* GetCenterJacket() const;  // none without songs
    int GetCenterMstSongId() const;   // 0 without songs
    int GetEdgeMstSongId(Direction direction);
    int GetSideMstSongId(int songId, Direction direction) const;  // the neighbour in the list, which wraps around

    void PositionCentoring();  // moves the nearest jacket to the middle, and the others along
    void TranslateJacketX(float x);
    void TranslateJacketXTween(float x);  // animated; stops the music
    bool IsTranslateOK(float x) const;    // false at the end of the list
    bool IsOnDrag() const;

    void OnRightShiftBtn() { StartShift(right_); }
    void OnLeftShiftBtn() { StartShift(left_); }
    void OnRightShiftBtnRelease() { EndShift(right_); }
    void OnLeftShiftBtnRelease() { EndShift(left_); }

    void OnWake() override;
    void OnStep() override;
    void OnPause(bool isPaused) override;

private:
    // One arrow: while it is held, the row moves on step by step.
    struct Shift {
        float step;
        bool isRunning = false, isBreak = false;
        bool isEnd = false;  // there are no more songs on that side
        Ref<Image> image;
    };

    void PlaceJackets(int start);
    void Use(size_t slot, int song);
    int PlaceOf(int songId) const;
    void SortByX(bool ascending);
    void WrapAround();
    Routine Translate(float x);
    void StartShift(Shift& shift);
    void EndShift(Shift& shift);
    Routine RunShift(Shift* shift);

    std::vector<Vector2> jacketInitPosition_;
    std::vector<SceneObject*> jacketRectTransforms_;  // those in use
    Songs songStatusList_;
    bool isLoopOK_ = false;
    Shift left_{autoScrollX_}, right_{-autoScrollX_};
};

}  // namespace Ovra::Lumeth::SongSelect
