/*
 * Gives seven enums of the rhythm game their names; each list repeats the enumerators of
 * GameModes.h, so a change there has to be made here too.
 */
#include "session/GameModes.h"

namespace Ovra::Live {

DESCRIBE_ENUM(InputMode, Manual, Auto, Replay, Resume, AutoWithLog)
DESCRIBE_ENUM(NoteDesignType, Default, GoodVisibility, SongGroup, SongGroupTestPr, SongGroupTestAn, SongGroupTestFe)
DESCRIBE_ENUM(AppearMode, Point, Wide)
DESCRIBE_ENUM(TapSeType, Default, Test1, Test2, Test3)
DESCRIBE_ENUM(SpecialAppealResult, None, SuccessGorgeous, SuccessNormal, Failed)
DESCRIBE_ENUM(Evaluation, NONE, MISS, SLOW, FAST, GOOD, GREAT, PERFECT, BOMBED, NUM)
DESCRIBE_ENUM(ScoreRank, E, D, C, B, A, S, NUM)

}  // namespace Ovra::Live
