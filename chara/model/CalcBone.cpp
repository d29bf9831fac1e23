/*
 * Turns helper bones after the bones they follow, by rules written in the helpers' names. OnWake
 * reads the names through Read and records each helper with its reference bone and both local
 * rotations of that moment. ExplictUpdate then sets the helpers' rotations from this record and
 * the references' present state. The pose at waking thus serves as the rest pose, and waking in
 * another one changes the results.
 */
#include "chara/model/CalcBone.h"

#include <unordered_map>

#include "chara/model/FigureTime.h"
#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/core/Numbers.h"

DESCRIBE(Ovra::BoneLib::CalcBone)

namespace Ovra::BoneLib {

namespace {

// Reads a parameter such as "x50": an axis (i for none) and a number of hundredths.
bool ReadParameter(std::string_view text, char& axis, float& value) {
    const auto number = text.empty() ? std::nullopt : Numbers::ParseInt(text.substr(1));
    if (!number) return false;
    axis = text[0];
    value = float(*number) / 100;
    return true;
}

// Splits the text at a mark. If it lacks the mark, the second part is empty.
std::pair<std::string_view, std::string_view> SplitAt(std::string_view text, std::string_view mark) {
    const size_t at = text.find(mark);
    if (at == std::string_view::npos) return {text, {}};
    return {text.substr(0, at), text.substr(at + mark.size())};
}

// The rotation `now`, without its twist about its own x axis since `start`.
Quaternion Swing(const Quaternion& now, const Quaternion& start) {
    const Vector3 x{1, 0, 0};
    return Maths::Arc(start * x, now * x) * start;
}

}  // namespace

// "Arm__slerp_Elbow__x50_x25" gives the reference Elbow, t = 0.5 and tx = 0.25; without the second
// parameter, tx is 0. "Arm__twist_x50" leaves refer empty, and OnWake then takes the parent. OWN
// mustn't contain "__", as the name is split at the first one.
CalcBone::Reading CalcBone::Read(std::string_view name, Rule& rule) {
    using enum ALGO_TYPE;
    // If a name contains several of these, the last one in this list counts; but "__rot" doesn't replace "__const".
    constexpr std::pair<std::string_view, ALGO_TYPE> Marks[] = {{"__slerp", SLERP}, {"__twist", TWIST}, {"__const", CONST}, {"__rot", ROT}};
    bool isHelper = false;
    for (const auto& [mark, type] : Marks) {
        if (name.find(mark) == std::string_view::npos || (type == ROT && isHelper && rule.type == CONST)) continue;
        isHelper = true;
        rule = {.type = type};
    }
    if (!isHelper) return Reading::None;

    // The name has the form OWN__word_REFERENCE__parameters, or OWN__twist_parameters.
    const std::string_view behindOwn = SplitAt(name, "__").second;
    const std::string_view behindWord = SplitAt(behindOwn, "_").second;
    const bool namesReference = behindWord.find("__") != std::string_view::npos;
    if (rule.type != TWIST) {
        if (!namesReference) return Reading::Faulty;
        rule.refer = SplitAt(behindWord, "__").first;
    }
    // A CONST name needs its second "__", although nothing behind it is read.
    if (rule.type == CONST) return Reading::Good;

    const std::string_view parameters = namesReference ? SplitAt(behindWord, "__").second : behindWord;
    const auto [first, second] = SplitAt(parameters, "_");
    char axis = 0, secondAxis = 0;
    float value = 0, secondValue = 0;
    if (!ReadParameter(first, axis, value) || (!second.empty() && !ReadParameter(second, secondAxis, secondValue))) return Reading::Faulty;
    // A ROT about z becomes a SLERP with the whole turn: "z50" gives t = 0.5 and tx = 1.
    if (rule.type == SLERP) rule.t = value, rule.tx = secondValue;
    else if (rule.type == ROT && axis == 'z') rule.type = SLERP, rule.t = value, rule.tx = 1;
    else rule.tx = value;
    return Reading::Good;
}

void CalcBone::OnWake() {
    std::unordered_map<std::string_view, SceneObject*> nodes;
    // All names are collected first, because a helper may come before its reference in the walk.
    // Of nodes with the same name, the last one visited counts.
    Host()->Walk(Search::ActiveOnly, [&](SceneObject& node) { return nodes[node.Name()] = &node, false; });
    infoList_.clear();
    Host()->Walk(Search::ActiveOnly, [&](SceneObject& node) {
        Rule rule;
        const Reading reading = Read(node.Name(), rule);
        if (reading == Reading::None) return false;
        SceneObject* refer = nullptr;
        if (reading == Reading::Good) {
            const auto found = nodes.find(rule.refer);
            refer = rule.refer.empty() ? node.Parent() : found == nodes.end() ? nullptr : found->second;
        }
        if (!refer) {
            Log::Warning("helper bones of " + Host()->Name() + ": " + node.Name() + " has no bone to follow; it and the rest are ignored");
            return true;
        }
        SceneObject* own = nodes[node.Name()];
        infoList_.push_back({rule.type, own, refer, own->place.LocalRotation(), refer->place.LocalRotation(), rule.t, rule.tx});
        return false;
    });
}

void CalcBone::OnLateStep() {
    // The hold stops only this step; a direct call of ExplictUpdate still works during it.
    if (!FigureTime::isHeld) ExplictUpdate();
}

void CalcBone::ExplictUpdate() {
    // Goes in the order of the walk, so a helper that follows another helper sees that one's new
    // rotation only if it was listed earlier.
    for (const CALC_BONE_INFO& info : infoList_) {
        SceneObject *own = info.myTransform, *refer = info.referTransform;
        if (!own || !refer) continue;
        const Quaternion now = refer->place.LocalRotation(), &start = info.referInitRot;
        switch (info.type) {
            // If the reference has only twisted, by 80 degrees about its own x, tx = 0.5 keeps 40
            // of them and t = 0.5 goes half the way there, to 20.
            case ALGO_TYPE::SLERP: own->place.SetLocalRotation(Maths::Slerp(start, Maths::Slerp(Swing(now, start), now, info.tx), info.t)); break;
            // The reference is the helper's parent, so Inverse(now) cancels the rotation it
            // inherits. With a twist of 80 degrees and tx = 0.5, the helper turns back by 40.
            case ALGO_TYPE::TWIST: own->place.SetLocalRotation(Maths::Inverse(now) * Maths::Slerp(Swing(now, start), now, info.tx)); break;
            case ALGO_TYPE::ROT:
                own->place.SetLocalRotation(info.initMyRot * Maths::Slerp({}, Maths::Inverse(Swing(now, start)) * now, info.tx));
                break;
            case ALGO_TYPE::CONST: {
                // Starting from the initial rotation each time keeps the turns from adding up. The
                // turn below then points the helper's negative right axis at the reference.
                own->place.SetLocalRotation(info.initMyRot);
                const Vector3 way = refer->place.Position() - own->place.Position();
                own->place.SetRotation(Maths::Arc(-own->place.Right(), way) * own->place.Rotation());
                break;
            }
        }
    }
}

}  // namespace Ovra::BoneLib
