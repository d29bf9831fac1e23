// Modes and results that the parts of the rhythm game share.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra::Live {

// Why a part of the live couldn't be loaded.
enum class LoadError { None, ConnectionTimeOut, NoStorageSpace };

enum class InputMode { Manual, Auto, Replay, Resume, AutoWithLog };
enum class NoteDesignType { Default, GoodVisibility, SongGroup, SongGroupTestPr, SongGroupTestAn, SongGroupTestFe };
enum class AppearMode { Point, Wide };  // how a hold that changes lanes appears: at one point, or in its full width
enum class TapSeType { Default, Test1, Test2, Test3 };

enum class DialogResult {
    Resume,
    Retire,
    Recover,
    Skip,
    TutrialRetry,
    CalibrationStartPopup,
    CalibrationStartMeasuring,
    CalibrationSkipMeasuring,
    CalibrationStartTest,
    CalibrationApplyAndEnd,
    CalibrationAbort,
};

enum class SpecialAppealType { Gorgeous, Normal };
enum class SpecialAppealResult { None, SuccessGorgeous, SuccessNormal, Failed };

// The judgement of a note. NONE: not judged yet.
enum class Evaluation { NONE = -1, MISS, SLOW, FAST, GOOD, GREAT, PERFECT, BOMBED, NUM };

enum class ScoreRank { E, D, C, B, A, S, NUM };

ENUM_NAMES(InputMode)
ENUM_NAMES(NoteDesignType)
ENUM_NAMES(AppearMode)
ENUM_NAMES(TapSeType)
ENUM_NAMES(SpecialAppealResult)
ENUM_NAMES(Evaluation)
ENUM_NAMES(ScoreRank)

}  // namespace Ovra::Live
