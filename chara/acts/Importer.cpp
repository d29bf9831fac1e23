/*
 * Builds a Script from stored data in which rows hold texts and refer to each other by name. Item
 * places and tables come first, then tracks, touch reactions and acts, because reactions look up
 * tracks, and acts look up tables, tracks and reactions, in the script filled so far. An act is
 * built by applying its command rows one after another, so later rows can override earlier ones.
 * JSON text takes the same way once it has been parsed.
 */
#include "chara/acts/Importer.h"

#include "chara/acts/ScriptData.h"
#include "chara/model/CharacterCommuMotionCategory.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace Ovra::CharaLumethActScript::Internal {
namespace {

// Track times are stored in frames and kept in seconds: frame 90 becomes 1.5.
constexpr float FramesASecond = 60;

// Names must match exactly, including case; with another name the caller's value stays.
CharacterCommuMotionCategory CategoryNamed(std::string_view name, CharacterCommuMotionCategory otherwise) {
    using enum CharacterCommuMotionCategory;
    return name == "Cute" ? Cute : name == "Cool" ? Cool : name == "Passion" ? Passion : otherwise;
}

struct Command {
    Command(const Row& row, const Texts& means)
        : what(Named<ActCommand>(row.Get(means, ActCommandColumn::Command))), first(row.Get(means, ActCommandColumn::Param0)),
          second(row.Get(means, ActCommandColumn::Param1)), third(row.Get(means, ActCommandColumn::Param2)) {}
    std::optional<ActCommand> what;  // none for an unknown command, which is ignored
    std::string first, second, third;
};

TrackPtr ReadTrack(const DataTrack& data, const DataTracks& list) {
    auto track = std::make_shared<Track>();
    track->name = data.Get(list.means, TrackColumn::TrackName);
    track->anim_name = data.Get(list.means, TrackColumn::MotionName);
    for (const Row& row : data.cmds.cmds) {
        using enum TrackCommandColumn;
        const Texts& means = list.command_means;
        const auto [space, frame] = ScriptStringToFrame(row.Get(means, Frame));
        track->commands.push_back({ShortNameToTrackCommandType(row.Get(means, Command)),
                                   space,
                                   frame / FramesASecond,
                                   {row.Get(means, Param0), row.Get(means, Param1), row.Get(means, Param2)}});
    }
    return track;
}

// The tracks must already be in the script, as a name that isn't found leaves that part null. An
// unknown purpose keeps the previous one.
TouchReactionPtr ReadTouchReaction(const DataAct& data, const DataActs& list, const Script& script) {
    auto reaction = std::make_shared<TouchReaction>();
    reaction->name = data.Get(list.means, ActColumn::ActName);
    for (const Row& row : data.cmds.cmds) {
        const Command command(row, list.command_means);
        if (command.what == ActCommand::purpose) reaction->purpose = Named<TouchReactionPurpose>(command.first).value_or(reaction->purpose);
        else if (command.what == ActCommand::st) reaction->start = script.FindTrack(command.first);
        else if (command.what == ActCommand::lp) reaction->loop = script.FindTrack(command.first);
        else if (command.what == ActCommand::ed) reaction->end = script.FindTrack(command.first);
    }
    return reaction;
}

// Leaves one reaction for all idols or three, in the order of the category numbers by which
// Act::GetPlayableTouchReactions picks. If only one of the second and third is found, just the
// first is used. An unknown first name changes nothing, but an empty one is let through and can
// store a single null entry.
void ReadTouches(const Command& command, Act& act, const Script& script) {
    const TouchReactionPtr first = script.FindTouchReaction(command.first);
    if (!first && !command.first.empty()) return;
    const auto find = [&](const std::string& name) { return name.empty() ? nullptr : script.FindTouchReaction(name); };
    const TouchReactionPtr second = find(command.second), third = find(command.third);
    act.touches = {first};
    if (second && third) act.touches = {first, second, third};
}

void Apply(const Command& command, Act& act, const Script& script) {
    if (!command.what) return;
    // A loop is added even if its track isn't found, with a null track, so the loop indices follow
    // the rows of the script.
    const auto addLoop = [&](TrackUsage usage) { act.loops.push_back({usage, script.FindTrack(command.first)}); };
    switch (*command.what) {
        case ActCommand::type: act.type = Named<ActType>(command.first).value_or(act.type); break;
        case ActCommand::pose: act.pose = Named<Pose>(command.first).value_or(act.pose); break;
        case ActCommand::target:
            // An unknown name or None keeps the target set so far, and the second parameter is
            // then read for that target.
            if (const auto target = Named<ActTarget>(command.first); target && *target != ActTarget::None) act.target = *target;
            if (act.target == ActTarget::Chara) act.target_chara = command.second;
            if (act.target == ActTarget::Category) act.target_category = CategoryNamed(command.second, act.target_category);
            break;
        case ActCommand::ng:
            // An unknown table name doesn't remove a table set by an earlier row, unlike the track
            // commands below, which store null for an unknown name.
            if (const TablePtr table = script.FindDisableCharaTable(command.first)) act.disable_charas = table;
            break;
        case ActCommand::ok:
            if (const TablePtr table = script.FindEnableCharaTable(command.first)) act.enable_charas = table;
            break;
        case ActCommand::cam_anim: act.camera_animation = command.first; break;
        case ActCommand::rin: act.room_in = script.FindTrack(command.first); break;
        case ActCommand::ci: act.come_in = script.FindTrack(command.first); break;
        case ActCommand::st: act.start = script.FindTrack(command.first); break;
        case ActCommand::ed: act.end = script.FindTrack(command.first); break;
        case ActCommand::bsl: addLoop(TrackUsage::BaseLoop); break;
        case ActCommand::acl: addLoop(TrackUsage::Action); break;
        case ActCommand::lp:
            // Only base loops are counted: lp, lp, lp gives one base loop and two actions, acl, lp
            // still gives a base loop, and after bsl an lp is an action.
            addLoop(std::ranges::count(act.loops, TrackUsage::BaseLoop, &ActTrack::usage) ? TrackUsage::Action : TrackUsage::BaseLoop);
            break;
        case ActCommand::touch: ReadTouches(command, act, script); break;
        case ActCommand::purpose: break;  // only reactions have one
    }
}

void ReadTables(const DataTables& data, Script& script) {
    // Sound values are texts in the order of means, so that Table::GetValueByMean can pair them.
    for (const DataSoundTable& table : data.sounds.tables)
        script.sound_tables.push_back(std::make_shared<Table>(Table{TableType::Sound, table.name, table.vals, data.means}));
    const auto read = [&](const DataCharaTables& from, TableType type, std::vector<TablePtr>& to) {
        for (const DataCharaTable& table : from.tables) {
            Texts characters;
            // The stored numbers are indices into means. A bad index becomes an empty text: with
            // means a and b, 1 and 5 give b and an empty text.
            for (const int place : table.vals) characters.push_back(place >= 0 && size_t(place) < data.means.size() ? data.means[place] : "");
            to.push_back(std::make_shared<Table>(Table{type, table.name, std::move(characters), data.means}));
        }
    };
    read(data.disable_charas, TableType::DisableChara, script.disable_chara_tables);
    read(data.enable_charas, TableType::EnableChara, script.enable_chara_tables);
}

}  // namespace

ScriptPtr Importer::Import(const Data& data) {
    const auto script = std::make_shared<Script>();
    if (data.item_places)
        for (const Row& row : data.item_places->item_places) {
            using enum ItemPlaceColumn;
            const Texts& means = data.item_places->means;
            const auto number = [&](ItemPlaceColumn column) { return row.GetNumber(means, column); };
            script->item_places.push_back({row.Get(means, PlaceName),
                                           row.Get(means, AttachJoint),
                                           {number(PositionX), number(PositionY), number(PositionZ)},
                                           {number(RotationX), number(RotationY), number(RotationZ)}});
        }
    // Without means, a sound table can't be searched and a character index points at nothing, so
    // the tables are left out entirely.
    if (data.tables && !data.tables->means.empty()) ReadTables(*data.tables, *script);
    for (const DataTrack& track : data.tracks.tracks) script->tracks.push_back(ReadTrack(track, data.tracks));
    if (data.touch_reactions)
        for (const DataAct& reaction : data.touch_reactions->acts)
            script->touch_reactions.push_back(ReadTouchReaction(reaction, *data.touch_reactions, *script));

    for (const DataAct& from : data.acts.acts) {
        auto act = std::make_shared<Act>();
        act->name = from.Get(data.acts.means, ActColumn::ActName);
        for (const Row& row : from.cmds.cmds) Apply(Command(row, data.acts.command_means), *act, *script);
        for (const Row& attribute : from.attrs.vals) {
            // A row with a name alone gets an empty value.
            const auto text = [&](size_t place) { return place < attribute.vals.size() ? attribute.vals[place] : std::string(); };
            act->attributes.emplace_back(text(0), text(1));
        }
        // Also sets the act's link to the script, which it needs to resolve sound names.
        script->Add(std::move(act));
    }
    return script;
}

ScriptPtr Importer::Import(std::string_view json) {
    try {
        return Import(Json::Read<Data>(json));
    } catch (const JsonError& error) {
        // Only JSON errors end here, logged and turned into null; other exceptions reach the
        // caller.
        Log::Error(std::string("act script: ") + error.what());
        return nullptr;
    }
}

}  // namespace Ovra::CharaLumethActScript::Internal
