/*
 * Lists the names of the enum values, which Named and NameOf use to turn script text into values
 * and back. None is listed where an enum has it, so a script can spell it; the importer therefore
 * refuses None as a target. Num is left out and has no name here.
 */
#include "chara/acts/ActTypes.h"

namespace Ovra::CharaLumethActScript {

DESCRIBE_ENUM(TrackCommandType, None, Nop, Expression, Eye, Cheek, Lip, SetItem, HideItem, PlayItemAnim, PlaySound, PlayVoice, StopSound, ChangeBGM,
              LookAt, Touch, WalkMotion)
DESCRIBE_ENUM(TrackFrameSpace, None, InLoop, Absolute)
DESCRIBE_ENUM(TrackUsage, None, Start, Loop, End, BaseLoop, Action, ComeIn, RoomIn)
DESCRIBE_ENUM(ActType, None, Normal, Resident, ComeIn, Skit, WalkThrough, Login, LoginCenter, Gasha)
DESCRIBE_ENUM(Pose, None, Stand, Sit)
DESCRIBE_ENUM(ActTarget, None, Any, Category, Chara, Empty)
DESCRIBE_ENUM(TouchReactionPurpose, None, General, Act)
DESCRIBE_ENUM(EyeMode, None, Blink, Open, Close, BlinkNow)
DESCRIBE_ENUM(LipMode, None, Auto, Mumble, Open, Close, Corvault)
DESCRIBE_ENUM(SoundNaming, None, AsIs, Table)
DESCRIBE_ENUM(PlayChance, None, Every, Once, Room)
DESCRIBE_ENUM(TableType, None, Sound, DisableChara, EnableChara)
DESCRIBE_ENUM(ActCommand, type, pose, target, cam_anim, ng, ok, rin, ci, st, ed, bsl, acl, lp, touch, purpose)

}  // namespace Ovra::CharaLumethActScript
