#include "live/core/LiveSceneParameter.h"

DESCRIBE(Ovra::Live::RhythmGameParameterData,
         FIELDS(course, lane, difficulty, speedMul, noteDesign, noteDelay, seType, touchSe, timingLine, expandTarget6))
DESCRIBE(Ovra::Live::LiveSceneParameterData,
         FIELDS(gameMode, screenMode, landscapeDirection, liveVisualMode, mvVisualMode, portraitCameraMode, playMode,
                specialDirection, songId, bgmVolume, seVolume, tapVolume, soundDelay, bg2dBright, bg2dBlendColor, bg3dBright,
                numIdol, idolIds, costumeName, costumeNumber, use, rhythmGameData, MVLyricOFF, MVTitleOFF))
DESCRIBE(Ovra::Live::LiveSceneParameter, FIELDS(data))
