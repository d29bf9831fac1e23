// The row of jackets in SongSelectView. The one nearest the middle is the chosen song. A jacket's size, opacity and brightness
// depend on its distance from the middle. Long lists wrap around, and reuse a fixed number of objects.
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
    static constexpr int loopThr_ = 7;            // with at least this many songs the row wraps around
    static constexpr int rightJacketNum_ = 4;     // jackets on each side of the middle; one less on the left if the row wraps around
    static constexpr float autoScrollX_ = 158, clickScrollX = autoScrollX_;
    static constexpr float centerJacketSize_ = 280;

    // The jacket in the middle, then alternately the next one to the right and to the left.
    std::vector<Ref<SceneObject>> irJacketRectTransforms_;
    Ref<SceneObject> irRightBtn_, irLeftBtn_;
    float irJacketTweenTime_ = 0.5f;
    // Curves over the distance from the middle, where 1 is loopPositionX_.
    Curve jacketXCurve, jacketScaleCurve, jacketAlphaCurve, jacketWhiteCurve;

    void SetSongList(Songs list, int iStartIndex);
    const Songs& GetSongList() const { return songStatusList_; }

    Jacket* GetCenterJacket() const;  // null without songs
    int GetCenterMstSongId() const;   // 0 without songs
    int GetEdgeMstSongId(Direction direction);
    int GetSideMstSongId(int songId, Direction direction) const;  // the neighbour in the list, which wraps around

    void PositionCentoring();  // moves the nearest jacket to the middle, and the others with it
    void TranslateJacketX(float x);
    void TranslateJacketXTween(float x);  // animated; stops the music
    bool IsTranslateOK(float x) const;    // false if a move by x would bring no song to the middle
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
    std::vector<SceneObject*> jacketRectTransforms_;  // the jackets in use
    Songs songStatusList_;
    bool isLoopOK_ = false;
    Shift left_{autoScrollX_}, right_{-autoScrollX_};
};

}  // namespace Ovra::Lumeth::SongSelect
