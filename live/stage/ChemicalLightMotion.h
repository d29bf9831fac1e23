// The motions of the audience's glow sticks: a fixed table, which the song's direction refers to by number, and the code that
// plays them.
#pragma once
#include <array>
#include <string_view>

#include "engine/core/SceneObject.h"

class ClipPlayer;

namespace Ovra::Live {

struct MotionCell {
    std::string_view label;
    std::string_view mid;  // name of the clip; empty if there is none
    int len;               // a Length
    Color col;             // marks the kind of motion; not used yet

    constexpr MotionCell(std::string_view label0, std::string_view mid0, int len0, Color col0 = {1, 1, 1})
        : label(label0), mid(mid0), len(len0), col(col0) {}
};

class ChemicalLightMotion {
public:
    enum Length { GRID_01, GRID_02, GRID_04, GRID_08, GRID_16, GRID_05, GRID_06, GRID_11, GRID_03, GRID_12, Lengths };
    static constexpr std::array<int, Lengths> actionLength{1, 2, 4, 8, 16, 5, 6, 11, 3, 12};  // beats
    // Speed factors. tools/stages/Sticks.cpp makes the clips longer by the first factor, so that each ends when the next one begins.
    static constexpr std::array<float, Lengths> motion_adjust{1.065f, 1.065f, 1.065f, 1.065f, 1.065f, 1.065f, 1.065f, 1.065f, 1.065f, 1.065f};
    static const std::array<MotionCell, 75> motion;

    explicit ChemicalLightMotion(SceneObject* animObj = nullptr);  // null: the audience's template

    // Plays paramPend, or `param` if paramPend is negative. Does nothing if `param` has no clip, or if paramPend isn't negative and has none.
    void setChemicalLightEvent(int param, int paramPend);
    void setChemicalLightEventSub(int param);
    bool isPlaying() const;
    void pause();
    void resume();  // plays the paused motion from its beginning

private:
    Ref<ClipPlayer> anim_;
    bool resumef_ = false;
};

}  // namespace Ovra::Live
