// How a live is played and shown.
#pragma once
#include "engine/core/Fields.h"

namespace Ovra::Live {

// DevelopViewer is -1, so RhythmGame is 0 and MVExtra 3. Check for the negative value before using
// a mode as an index.
enum class GameMode { DevelopViewer = -1, RhythmGame, LiveExperience, MVMode, MVExtra };
enum class PlayMode { Normal, TutorialExplain, TutorialSong, Calibration, Story, Rehearsal };
// None is -1 here, so a zero-initialized value means Rich3D, not None.
enum class VisualMode { None = -1, Rich3D, Normal3D, Simple3D, UltraSimple3D, Simple2D };
enum class ScreenMode { Landscape, Portrait };
enum class LandscapeDirection { Normal, UpsideDown };
// Up2 comes last and is 3, not next to Up, which is 0.
enum class PortraitCameraMode { Up, Loop, Mix, Up2 };
enum class SpecialAppealTreatment { Game, ForceOff, ForceOnGorgeous, ForceOnNormal };
enum class SpecialDirection { None, Buzzer };

ENUM_NAMES(GameMode)
ENUM_NAMES(PlayMode)
ENUM_NAMES(VisualMode)
ENUM_NAMES(ScreenMode)
ENUM_NAMES(LandscapeDirection)
ENUM_NAMES(PortraitCameraMode)
ENUM_NAMES(SpecialAppealTreatment)
ENUM_NAMES(SpecialDirection)

}  // namespace Ovra::Live
