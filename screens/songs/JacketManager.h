// The row of jackets of the song select. The one nearest the middle is the chosen song; size, opacity and brightness
// follow the distance from there. Long lists go round, on as many objects as there is room for.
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

    static constexpr float loopPositionX_ = 697;  // from the middle to where a jacket goes round
    static constexpr int loopThr_ = 7;            // songs that make the row go round
    static constexpr int rightJacketNum_ = 4;     // on one side, when it doesn't
    static constexpr float autoScrollX_ = 158, clickScrollX = autoScrollX_;
    static constexpr float centerJacketSize_ = 280;

    // The middle, then by turns the next one to the right and to the left.
    std::vector<Ref<SceneObject>> irJacketRectTransforms_;
    Ref<SceneObject> irRightBtn_, irLeftBtn_;
    float irJacketTweenTime_ = 0.5f;
    // Over the distance from the middle, 1 where a jacket goes round.
    Curve jacketXCurve, jacketScaleCurve, jacketAlphaCurve, jacketWhiteCurve;

    void SetSongList(Songs list, int iStartIndex);
    const Songs& GetSongList() const { return songStatusList_; }

    Jacket* GetCenterJacket() const;  // none without songs
    int GetCenterMstSongId() const;   // 0 without songs
    int GetEdgeMstSongId(Direction direction);
    int GetSideMstSongId(int songId, Direction direction) const;  // in the list, round its ends

    void PositionCentoring();  // brings the nearest jacket to the middle, and all others into their places
    void TranslateJacketX(float x);
    void TranslateJacketXTween(float x);  // over time; the music falls silent
    bool IsTranslateOK(float x) const;    // an end isn't in the way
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
        bool isEnd = false;  // no song beyond the middle on that side
        Ref<Image> image;
    };

    void Lay(int start);
    void Use(size_t slot, int song);
    int PlaceOf(int songId) const;
    void SortByX(bool ascending);
    void GoRound();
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
