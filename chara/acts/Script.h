// What idols do in a room, at the greeting or in the gasha: acts, made of tracks. A track is one clip, and what happens at which
// of its moments. It doesn't change after it has been read.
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
    std::string anim_name;  // of its clip
    std::vector<TrackCommand> commands;

    std::string FindMoveAnimSetName() const;  // name of her way of walking; "": the idol's own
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

// Texts by character, or a list of characters.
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
    Vector3 position, rotation;  // degrees
};

struct Act {
    const Script* script = nullptr;
    std::string name;
    ActType type = ActType::Normal;
    Pose pose = Pose::Stand;

    // Who may play it: all, or some idols.
    ActTarget target = ActTarget::Any;
    CharacterCommuMotionCategory target_category = CharacterCommuMotionCategory(-1);
    std::string target_chara;
    TablePtr disable_charas, enable_charas;
    bool IsCharacterPlayable(const std::string& chr_id) const;

    std::string camera_animation;
    TrackPtr room_in, come_in, start, end;
    std::vector<ActTrack> loops;
    std::vector<TouchReactionPtr> touches;  // none, one for all, or one for each temper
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
    std::map<std::string, size_t, std::less<>> acts_idx;  // by name
    std::vector<TouchReactionPtr> touch_reactions;
    std::vector<TablePtr> sound_tables, disable_chara_tables, enable_chara_tables;
    std::vector<ItemPlace> item_places;

    void Add(std::shared_ptr<Act> act);  // replaces an older one of the same name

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
        std::string sheet, sound;  // if they come from a table, `sheet` stays empty
    };
    SoundName ResolveSoundName(const TrackCommand& command, std::string_view chr_id) const;
};
using ScriptPtr = std::shared_ptr<const Script>;

}  // namespace CharaLumethActScript
}  // namespace Ovra
