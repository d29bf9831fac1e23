// What idols do in a room, on the greeting screen or in the gasha: acts, made of tracks. A track is a clip with commands that run at
// given times of it. A script doesn't change after it has been read.
#pragma once
#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "chara/acts/ActTypes.h"
#include "engine/core/Vector.h"

namespace Ovra {

class Character;
enum class CharacterCommuMotionCategory : int;

namespace CharaLumethActScript {

struct Script;

struct TrackCommand {
    TrackCommandType type = TrackCommandType::None;
    TrackFrameSpace frame_space = TrackFrameSpace::InLoop;
    float time = 0;  // seconds
    std::array<std::string, 3> parameters;

    static TrackCommand CreateExpressionCommand(TrackFrameSpace frame_space, float time, int exp) {
        return {TrackCommandType::Expression, frame_space, time, {std::to_string(exp)}};
    }
};

struct Track {
    std::string name;
    std::string anim_name;  // the name of its clip; in the gasha, a story pose such as "@cp05"
    std::vector<TrackCommand> commands;

    std::string FindMoveAnimSetName() const;  // how the idol walks: the name of a MoveAnimSet; "": her usual walk
};
using TrackPtr = std::shared_ptr<const Track>;

struct ActTrack {
    TrackUsage usage = TrackUsage::None;
    TrackPtr track;
};

struct TouchReaction {
    std::string name;
    TouchReactionPurpose purpose = TouchReactionPurpose::Act;
    TrackPtr start, loop, end;
};
using TouchReactionPtr = std::shared_ptr<const TouchReaction>;

// A sound for each character, or a list of characters.
struct Table {
    TableType type = TableType::None;
    std::string name;
    std::vector<std::string> values, means;
    std::string GetValueByMean(std::string_view mean) const;
    bool Contains(std::string_view value) const;
};
using TablePtr = std::shared_ptr<const Table>;

struct ItemPlace {
    std::string place_name, attach_joint;
    Vector3 position, rotation;  // relative to the joint; the rotation in degrees
};

struct Act {
    const Script* script = nullptr;
    std::string name;
    ActType type = ActType::Normal;
    Pose pose = Pose::Stand;

    // Who may play it. enable_charas is checked before disable_charas, and both before the target.
    ActTarget target = ActTarget::Any;
    CharacterCommuMotionCategory target_category = CharacterCommuMotionCategory(-1);
    std::string target_chara;
    TablePtr disable_charas, enable_charas;
    bool IsCharacterPlayable(const std::string& chr_id) const;

    std::string camera_animation;
    TrackPtr room_in, come_in, start, end;
    std::vector<ActTrack> loops;
    std::vector<TouchReactionPtr> touches;  // none, one for all, or one for each category (cute, cool, passion)
    std::vector<std::pair<std::string, std::string>> attributes;

    bool HasComeIn() const { return bool(come_in); }
    bool HasStart() const { return bool(start); }
    std::string GetTouchReactionName() const { return touches.empty() || !touches[0] ? std::string() : touches[0]->name; }
    std::vector<TouchReactionPtr> GetPlayableTouchReactions(const Character& chr) const;
    std::vector<std::string> GetCharItemAll() const;
    std::vector<std::string> GetSoundCueSheetAll(const std::string& chr_id) const;
    const TrackPtr& GetRoomInTrack() const { return room_in; }
    std::string GetMoveAnimationSetName() const { return room_in ? room_in->FindMoveAnimSetName() : std::string(); }
    const std::string& GetCameraAnimationName() const { return camera_animation; }
    bool IsForV2() const;

private:
    std::vector<const Track*> Tracks() const;
};
using ActPtr = std::shared_ptr<const Act>;

struct Script {
    std::vector<TrackPtr> tracks;
    std::vector<ActPtr> acts;
    std::map<std::string, size_t, std::less<>> acts_idx;  // indices into `acts`; the keys are the acts' names
    std::vector<TouchReactionPtr> touch_reactions;
    std::vector<TablePtr> sound_tables, disable_chara_tables, enable_chara_tables;
    std::vector<ItemPlace> item_places;

    void Add(std::shared_ptr<Act> act);  // if a name is used twice, FindAct finds the act added last

    TrackPtr FindTrack(std::string_view track_name) const;
    ActPtr FindAct(std::string_view act_name) const;
    TouchReactionPtr FindTouchReaction(std::string_view name) const;
    std::vector<ActPtr> GetPlayableActs(const std::string& chr_id) const;
    std::vector<ActPtr> GetPlayableActs(const std::string& chr_id, const std::vector<std::string>& act_names) const;
    std::vector<std::string> GetPlayableCharacters(const std::vector<std::string>& act_names) const;
    TablePtr FindSoundTable(std::string_view name) const;
    TablePtr FindDisableCharaTable(std::string_view name) const;
    TablePtr FindEnableCharaTable(std::string_view name) const;
    const ItemPlace* FindItemPlace(std::string_view place_name) const;

    struct SoundName {
        std::string sheet, sound;  // `sheet` is empty unless the command names it: "sheet/sound"
    };
    SoundName ResolveSoundName(const TrackCommand& command, std::string_view chr_id) const;
};
using ScriptPtr = std::shared_ptr<const Script>;

}  // namespace CharaLumethActScript
}  // namespace Ovra
