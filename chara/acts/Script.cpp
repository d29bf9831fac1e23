/*
 * Answers questions about an imported script: which acts an idol may play, which items and sound
 * sheets an act uses, and what a name refers to. Script holds the lists and finds their entries by
 * name; an act asks its tables about idols and goes back to its script to resolve sounds, so it
 * must have been added with Script::Add. A name that isn't found gives null or an empty text.
 */
#include "chara/acts/Script.h"

#include <algorithm>

#include "chara/runtime/Character.h"
#include "chara/runtime/CharacterManager.h"
#include "sound/IdolCodes.h"

namespace Ovra::CharaLumethActScript {
namespace {

// The first entry wins if a name occurs twice, and the entries must not be null.
template <class List>
auto FindNamed(const List& list, std::string_view name) -> typename List::value_type {
    const auto found = std::ranges::find_if(list, [&](const auto& one) { return one->name == name; });
    return found == list.end() ? nullptr : *found;
}

}  // namespace

std::string Track::FindMoveAnimSetName() const {
    const auto found = std::ranges::find(commands, TrackCommandType::WalkMotion, &TrackCommand::type);
    return found == commands.end() ? std::string() : found->parameters[0];
}

std::string Table::GetValueByMean(std::string_view mean) const {
    // A missing mean gives the index means.size(), which the first test rejects; the second covers
    // a table with fewer values than means.
    const size_t place = std::ranges::find(means, mean) - means.begin();
    return place < means.size() && place < values.size() ? values[place] : std::string();
}
bool Table::Contains(std::string_view value) const { return std::ranges::count(values, value) > 0; }

// ---- acts ----

bool Act::IsCharacterPlayable(const std::string& chr_id) const {
    // Being enabled beats being disabled, and both beat the target. The idol with NaviIdolCode is
    // left out of Any and Category, so she needs an enable table or an act aimed at her.
    if (enable_charas && enable_charas->Contains(chr_id)) return true;
    if (disable_charas && disable_charas->Contains(chr_id)) return false;
    switch (target) {
        case ActTarget::Chara: return target_chara == chr_id;
        case ActTarget::Any: return chr_id != NaviIdolCode;
        case ActTarget::Category: return chr_id != NaviIdolCode && CharacterManager::Instance()->GetCommuMotionCategory(chr_id) == target_category;
        default: return false;
    }
}

// A single entry, which may be null, goes to every idol; three are chosen by category number. A
// negative category becomes a huge size_t and fails the range test, so the result is empty.
std::vector<TouchReactionPtr> Act::GetPlayableTouchReactions(const Character& chr) const {
    if (touches.size() == 1) return touches;
    const size_t category = size_t(chr.GetCommuMotionCategory());
    if (touches.size() == 3 && category < 3) return {touches[category]};
    return {};
}

// All tracks except come_in.
std::vector<const Track*> Act::Tracks() const {
    std::vector<const Track*> all{room_in.get(), start.get()};
    for (const ActTrack& loop : loops) all.push_back(loop.track.get());
    all.push_back(end.get());
    for (const TouchReactionPtr& touch : touches)
        if (touch) all.insert(all.end(), {touch->start.get(), touch->loop.get(), touch->end.get()});
    // Callers dereference each pointer, so parts the act doesn't have are removed.
    std::erase(all, nullptr);
    return all;
}

std::vector<std::string> Act::GetCharItemAll() const {
    std::vector<std::string> items;
    for (const Track* track : Tracks())
        for (const TrackCommand& command : track->commands)
            if (command.type == TrackCommandType::SetItem) items.push_back(command.parameters[0]);
    return items;
}

std::vector<std::string> Act::GetSoundCueSheetAll(const std::string& chr_id) const {
    std::vector<std::string> sheets;
    for (const Track* track : Tracks())
        for (const TrackCommand& command : track->commands) {
            if (command.type != TrackCommandType::PlaySound && command.type != TrackCommandType::PlayVoice) continue;
            std::string sheet = script->ResolveSoundName(command, chr_id).sheet;
            // Sounds from a table and names without a sheet part have an empty sheet and add
            // nothing.
            if (!sheet.empty() && !std::ranges::count(sheets, sheet)) sheets.push_back(std::move(sheet));
        }
    return sheets;
}

bool Act::IsForV2() const {
    // Only the first attribute named v2 is considered.
    const auto found = std::ranges::find(attributes, "v2", &std::pair<std::string, std::string>::first);
    return found != attributes.end() && found->second == "on";
}

// ---- scripts ----

void Script::Add(std::shared_ptr<Act> act) {
    act->script = this;
    // The index is taken before the act is appended. If a name is used again, FindAct returns the
    // later act.
    acts_idx[act->name] = acts.size();
    acts.push_back(std::move(act));
}

TrackPtr Script::FindTrack(std::string_view track_name) const { return FindNamed(tracks, track_name); }
TouchReactionPtr Script::FindTouchReaction(std::string_view name) const { return FindNamed(touch_reactions, name); }
TablePtr Script::FindSoundTable(std::string_view name) const { return FindNamed(sound_tables, name); }
TablePtr Script::FindDisableCharaTable(std::string_view name) const { return FindNamed(disable_chara_tables, name); }
TablePtr Script::FindEnableCharaTable(std::string_view name) const { return FindNamed(enable_chara_tables, name); }

ActPtr Script::FindAct(std::string_view act_name) const {
    const auto found = acts_idx.find(act_name);
    return found == acts_idx.end() ? nullptr : acts[found->second];
}

std::vector<ActPtr> Script::GetPlayableActs(const std::string& chr_id) const {
    std::vector<std::string> names;
    for (const ActPtr& act : acts) names.push_back(act->name);
    return GetPlayableActs(chr_id, names);
}

std::vector<ActPtr> Script::GetPlayableActs(const std::string& chr_id, const std::vector<std::string>& act_names) const {
    std::vector<ActPtr> playable;
    for (const std::string& name : act_names)
        if (ActPtr act = FindAct(name); act && act->IsCharacterPlayable(chr_id)) playable.push_back(std::move(act));
    return playable;
}

std::vector<std::string> Script::GetPlayableCharacters(const std::vector<std::string>& act_names) const {
    std::vector<std::string> playable;
    for (const std::string& id : CharacterManager::GetCharaIDs())
        if (!GetPlayableActs(id, act_names).empty()) playable.push_back(id);
    return playable;
}

const ItemPlace* Script::FindItemPlace(std::string_view place_name) const {
    const auto found = std::ranges::find(item_places, place_name, &ItemPlace::place_name);
    // An empty name finds nothing, even if a place has no name. The pointer leads into item_places
    // and is valid only while that list isn't changed.
    return place_name.empty() || found == item_places.end() ? nullptr : &*found;
}

Script::SoundName Script::ResolveSoundName(const TrackCommand& command, std::string_view chr_id) const {
    const auto& [naming, name, chance] = command.parameters;
    // This uses NumberOf rather than Named, so case is ignored and numbers work too; an unknown
    // naming ends in the default branch with an empty result.
    switch (SoundNaming(DescribeEnum(SoundNaming()).NumberOf(naming).value_or(-1))) {
        case SoundNaming::Table: {
            const TablePtr table = FindSoundTable(name);
            return {"", table ? table->GetValueByMean(chr_id) : std::string()};
        }
        case SoundNaming::AsIs: {
            const size_t split = name.find('/');
            // a/b splits into sheet a and name b, and a/b/c into a and b/c; ab, /b and a/ stay
            // whole without a sheet.
            if (split == 0 || split == name.npos || split + 1 == name.size()) return {"", name};
            return {name.substr(0, split), name.substr(split + 1)};
        }
        default: return {};
    }
}

}  // namespace Ovra::CharaLumethActScript
