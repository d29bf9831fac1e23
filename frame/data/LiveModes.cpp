/*
 * Lists the enumerators of the live enums for the engine, in the order of their declaration. An
 * enumerator that is added to the header must be added here to be listed.
 */
#include "frame/data/LiveModes.h"

namespace Ovra::Live {

DESCRIBE_ENUM(GameMode, DevelopViewer, RhythmGame, LiveExperience, MVMode, MVExtra)
DESCRIBE_ENUM(PlayMode, Normal, TutorialExplain, TutorialSong, Calibration, Story, Rehearsal)
DESCRIBE_ENUM(VisualMode, None, Rich3D, Normal3D, Simple3D, UltraSimple3D, Simple2D)
DESCRIBE_ENUM(ScreenMode, Landscape, Portrait)
DESCRIBE_ENUM(LandscapeDirection, Normal, UpsideDown)
DESCRIBE_ENUM(PortraitCameraMode, Up, Loop, Mix, Up2)
DESCRIBE_ENUM(SpecialAppealTreatment, Game, ForceOff, ForceOnGorgeous, ForceOnNormal)
DESCRIBE_ENUM(SpecialDirection, None, Buzzer)

}  // namespace Ovra::Live
