#pragma once
#include "engine/core/Fields.h"

namespace Ovra::CharaLumethActScript {

enum class TrackCommandType {
    None = -1,
    Nop,
    Expression,
    Eye,
    Cheek,
    Lip,
    SetItem,
    HideItem,
    PlayItemAnim,
    PlaySound,
    PlayVoice,
    StopSound,
    ChangeBGM,
    LookAt,
    Touch,
    WalkMotion,
    Num,
};
enum class TrackFrameSpace {
    None = -1,
    InLoop,    // the command's time counts from the start of each pass of the clip
    Absolute,  // the command runs once; its time counts from the start of the clip's first pass
    Num,
};
enum class TrackUsage { None = -1, Start, Loop, End, BaseLoop, Action, ComeIn, RoomIn };
enum class ActType { None = -1, Normal, Resident, ComeIn, Skit, WalkThrough, Login, LoginCenter, Gasha, Num };
enum class Pose { None = -1, Stand, Sit, Num };
enum class ActTarget { None = -1, Any, Category, Chara, Empty, Num };
enum class TouchReactionPurpose { None = -1, General, Act, Num };
enum class EyeMode { None = -1, Blink, Open, Close, BlinkNow, Num };
enum class LipMode { None = -1, Auto, Mumble, Open, Close, Corvault, Num };
enum class SoundNaming { None = -1, AsIs, Table, Num };
enum class PlayChance { None = -1, Every, Once, Room, Num };
enum class TableType { None = -1, Sound, DisableChara, EnableChara, Num };
// What a command of an act or a touch reaction sets. Stored scripts contain these names.
// clang-format off
enum class ActCommand {
    type, pose, target, cam_anim,
    ng, ok,           // tables of idols who may not play the act, and of others who may
    rin, ci, st, ed,  // tracks: she enters the room, comes before the camera, begins, ends
    bsl, acl, lp,     // loops: a base loop, an action between base loops; lp is a base loop if it is the first, otherwise an action
    touch, purpose,
};
// clang-format on

ENUM_NAMES(TrackCommandType)
ENUM_NAMES(TrackFrameSpace)
ENUM_NAMES(TrackUsage)
ENUM_NAMES(ActType)
ENUM_NAMES(Pose)
ENUM_NAMES(ActTarget)
ENUM_NAMES(TouchReactionPurpose)
ENUM_NAMES(EyeMode)
ENUM_NAMES(LipMode)
ENUM_NAMES(SoundNaming)
ENUM_NAMES(PlayChance)
ENUM_NAMES(TableType)
ENUM_NAMES(ActCommand)

// The value with exactly this name. EnumInfo::NumberOf would ignore case and also accept numbers.
template <class E>
std::optional<E> Named(std::string_view name) {
    for (const EnumInfo::Value& value : DescribeEnum(E()).values)
        if (name == value.name) return E(value.number);
    return std::nullopt;
}
template <class E>
const char* NameOf(E value) {
    return DescribeEnum(value).NameOf(int64_t(value));
}

}  // namespace Ovra::CharaLumethActScript
