/*
 * Describes the fields of the start record, its rhythm game part and the component that carries
 * it, and puts part of the game record back to its defaults. Reset builds a fresh record and
 * copies from it, so the defaults are kept in one place, the initialisers of the struct.
 */
#include "live/core/LiveSceneParameter.h"

DESCRIBE(Ovra::Live::RhythmGameParameterData,
         FIELDS(course, lane, difficulty, rankThreshold, speedMul, noteDesign, noteDelay, seType, touchSe, timingLine,
                expandTarget6, inputMode, exRetuenView, appeal, life, unitCardIds, guestUserId, guestCardId,
                guestCenterEffectAttribute, guestCenterEffectIdolType, guestCenterEffectValue, boundEffect, invincible, evalSe,
                first, returnToDebugMenu, dispTapDiff))
DESCRIBE(Ovra::Live::LiveSceneParameterData,
         FIELDS(gameMode, screenMode, landscapeDirection, liveVisualMode, mvVisualMode, portraitCameraMode, playMode,
                specialDirection, songId, bgmVolume, seVolume, tapVolume, soundDelay, bg2dBright, bg2dBlendColor, bg3dBright,
                bg3dAlwaysFiltered, numIdol, idolIds, costumeName, costumeNumber, specialAppealTreatment, use, rhythmGameData,
                httpsLoad, MVLyricOFF, MVTitleOFF))
DESCRIBE(Ovra::Live::LiveSceneParameter, FIELDS(data))

namespace Ovra::Live {

// Copies field by field because the rest must survive: course, for one, keeps its value. A new
// field therefore stays as it was after Reset until a line for it is added here.
void RhythmGameParameterData::Reset() {
    const RhythmGameParameterData initial;
    lane = initial.lane;
    difficulty = initial.difficulty;
    speedMul = initial.speedMul;
    noteDesign = initial.noteDesign;
    noteDelay = initial.noteDelay;
    seType = initial.seType;
    touchSe = initial.touchSe;
    timingLine = initial.timingLine;
    expandTarget6 = initial.expandTarget6;
    inputMode = initial.inputMode;
    exRetuenView = initial.exRetuenView;
    appeal = initial.appeal;
    life = initial.life;
    unitCardIds = initial.unitCardIds;
    guestCardId = initial.guestCardId;
    boundEffect = initial.boundEffect;
    invincible = initial.invincible;
    evalSe = initial.evalSe;
}

}  // namespace Ovra::Live
