// Writes single tracks of a live's direction as text, for editors. ScenarioMgr can load these texts.
#include <type_traits>

#include "chara/runtime/FaceCtrl.h"
#include "engine/core/DateTime.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "live/direction/ScenarioMgr.h"

namespace Ovra::Live {

namespace {

using Ev = EventScenarioData;

// Backslashes are doubled first. In the other order, those put before the quotes would be doubled
// too, and the quotes would end the text early. For example, a"b becomes "a\"b".
std::string Quoted(std::string_view text) { return "\"" + Strings::Replace(Strings::Replace(text, "\\", "\\\\"), "\"", "\\\"") + "\""; }

// The text of one event, with a line for each member.
class Element {
public:
    // NONE is -1 and has no place in the names, so such an event gets no type line.
    Element(int track, int64_t tick, int type) {
        Add("track", track).Add("tick", tick);
        if (type != Ev::NONE) Add("type", Ev::names[size_t(type)]);
    }
    // bool is tested first because it also counts as an integral type and would otherwise be
    // written as 1 or 0. What is neither a bool nor a number is written as quoted text. Each line
    // ends with a comma, even the last of an element, so a reader must accept trailing commas.
    template <class T> Element& Add(std::string_view name, const T& value) {
        if constexpr (std::is_same_v<T, bool>) return Line(name, value ? "\"True\"," : "\"False\",");
        else if constexpr (std::is_floating_point_v<T>) return Line(name, Numbers::ToText(value) + ",");
        else if constexpr (std::is_integral_v<T>) return Line(name, std::to_string(value) + ",");
        else return Line(name, Quoted(value) + ",");
    }
    // Writes `rest` as it is, so the caller supplies its quotes, brackets and final comma. Lists
    // go through here, since Add would quote them as one text.
    Element& Line(std::string_view name, std::string_view rest) {
        text_ += "\t\t\t" + Quoted(name) + " : " + std::string(rest) + "\n";
        return *this;
    }
    std::string Text() const { return "\t\t{\n" + text_ + "\t\t},\n"; }

private:
    std::string text_;
};

// `write` turns one event into its element, or into an empty string to leave the event out. The
// elements thus keep the order of the scenario, which is sorted by time.
template <class Write>
std::string WholeText(const ScenarioMgr& scenario, Write write) {
    std::string text = "{\n\t\"version\" : " + Quoted("Engine " + DateTime::Now().Text()) + ",\n\t\"scenario\" :\n\t[\n";
    for (const ScenarioEvent& ev : scenario.Events()) text += write(*ev);
    return text + "\t]\n}\n";
}

// A number outside the table gives an empty name instead of reading beyond its end.
std::string_view NameAt(const auto& names, int place) {
    return place >= 0 && size_t(place) < names.size() ? names[size_t(place)] : std::string_view();
}

// The tick is passed separately because in the text it may count from the start of the appeal,
// unlike ev.tick.
std::string CameraElement(const Ev& ev, int64_t tick) {
    Element element(Ev::CAMERA_TRACK, tick, ev.type);
    element.Add("param", ev.param);
    switch (ev.type) {
        case Ev::SET_FORMATION: {
            element.Add("camCut", ev.camCut).Add("info", ev.info);
            std::string entries = "[\n";
            for (const Vector4& at : ev.formation)
                entries += "\t\t\t\t\"" + Numbers::ToText(at.x) + "," + Numbers::ToText(at.y) + "," + Numbers::ToText(at.z) + "," +
                           Numbers::ToText(at.w) + "\",\n";
            element.Line("formation", entries + "\t\t\t],");
            break;
        }
        case Ev::CAMERA_RANGE: element.Add("idol", ev.idol).Add("switch", ev.on).Add("camCut", ev.camCut); break;
        case Ev::UP_CAMERA_SET: element.Add("idol", ev.idol); break;
        default: break;
    }
    return element.Add("appeal", ev.appeal).Text();
}

}  // namespace

// With `tate`, this may add an event to the scenario itself, not just to the text, so sobj must
// exist.
std::string ScenarioMgr::MakeCameraJson(int mode, bool tate) {
    if (tate) {
        const EventScenarioData* first = GetEventByType(Ev::CAMERA_CHANGE);
        // The list is sorted by time, so `first` is the earliest switch, and a later one doesn't
        // count as a beginning. The new event's param stays 0, which stands for the program's
        // camera.
        if (!first || first->absTime != 0) {  // a live in portrait begins with the program's camera
            const auto ev = std::make_shared<Ev>();
            ev->type = Ev::CAMERA_CHANGE;
            ev->track = Ev::CAMERA_TRACK;
            ev->camCut = 0;
            AddEvent(ev);
        }
    }
    // Ticks of an appeal's cuts count from its start, because ReadTimes adds the start again on
    // loading. With a start at tick 9600, a cut at 9840 is written as 240.
    const int64_t appealStart = mode == 2 && sobj && sobj->ap_st ? sobj->ap_st->tick : 0;
    return WholeText(*this, [&](const Ev& ev) {
        const bool isSwitch = ev.type == Ev::CAMERA_CHANGE || ev.type == Ev::UP_CAMERA_SET;
        const bool isCut = ev.type == Ev::SET_FORMATION || ev.type == Ev::CAMERA_RANGE;
        // Mode 0 takes the switches between cameras, 1 the cuts and formations of the normal live,
        // 2 those of the appeal. Another mode gives an empty list.
        const bool isWanted = mode == 0 ? isSwitch : (mode == 1 || mode == 2) && isCut && ev.appeal == (mode == 2);
        return isWanted ? CameraElement(ev, ev.tick - appealStart) : std::string();
    });
}

std::string ScenarioMgr::MakeLagJson() const {
    return WholeText(*this, [](const Ev& ev) {
        // The number is turned into text first, so it is written in quotes, unlike the param of
        // the camera's events.
        return ev.type == Ev::LAG_CHANGE ? Element(Ev::EVENT_TRACK, ev.tick, ev.type).Add("param", std::to_string(ev.param)).Text() : std::string();
    });
}

std::string ScenarioMgr::MakeLipJson() const {
    return WholeText(*this, [](const Ev& ev) {
        if (ev.type != Ev::LIP_CHANGE) return std::string();
        Element element(Ev::LIP_TRACK, ev.tick, ev.type);
        element.Add("str", NameAt(FaceCtrl::lipChar, ev.param));
        if (!ev.info.empty()) element.Add("info", ev.info);
        return element.Text();
    });
}

// The elements don't say whose face they change, so the dancer must be given again when the text
// is loaded.
std::string ScenarioMgr::MakeFacialJson(int idol) const {
    return WholeText(*this, [&](const Ev& ev) {
        if (ev.type != Ev::FACE_CHANGE || ev.idol != idol) return std::string();
        return Element(Ev::FACE_TRACK, ev.tick, ev.type)
            .Add("appeal", ev.appeal)
            .Add("str", NameAt(FaceCtrl::facialMenu, ev.param))
            .Add("cheeklv", ev.cheeklv)
            .Add("eyeclose", ev.eyeclose)
            .Add("talking", ev.talking)
            .Text();
    });
}

std::string ScenarioMgr::MakeEyeDirJson(int idol) const {
    return WholeText(*this, [&](const Ev& ev) {
        if (ev.type != Ev::EYE_DIR_CHANGE || ev.idol != idol) return std::string();
        return Element(Ev::EYE_TRACK, ev.tick, ev.type)
            .Add("appeal", ev.appeal)
            .Add("str", NameAt(Ev::eyeTypes, ev.param))
            .Add("eye_x", ev.eye_x)
            .Add("eye_y", ev.eye_y)
            .Text();
    });
}

std::string ScenarioMgr::MakeSongMuteJson() const {
    return WholeText(*this, [](const Ev& ev) {
        if (ev.type != Ev::SONG_SWITCH) return std::string();
        std::string flags = "[ ";
        // An event without `mute` is written as five times "False", as if nobody sang.
        for (const bool sings : ev.mute.value_or(std::array<bool, 5>{})) flags += sings ? "\"True\", " : "\"False\", ";
        return Element(Ev::MUTE_TRACK, ev.tick, ev.type).Line("mute", flags + "]").Text();
    });
}

}  // namespace Ovra::Live
