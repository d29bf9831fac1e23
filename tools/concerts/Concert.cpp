/*
 * Turns the text of a concert into timed events and a list of camera cuts that fit the music of a
 * chart. The constructor does all the work: Read applies the lines for the whole song at once and
 * stores the others by section, then AddSections goes through the music's sections and hands their
 * lines to ReadLine. A SectionState carries the time of the next shot and the dancers' formations
 * from line to line. Lines that aren't about shots go to the helpers for light, effects, audience,
 * singers and faces, which share the chart. What depends on the whole text, such as the audience's
 * swings, is added at the end.
 */
#include "tools/concerts/Concert.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"

namespace tools::concerts {

namespace {

// A chart with just one of the two events is treated like one with neither: both give a default
// Appeal.
Appeal AppealOf(const charts::Chart& chart) {
    const auto begin = chart.FindEvent("APPEAL_START"), end = chart.FindEvent("APPEAL_END");
    return begin && end ? Appeal{*begin, *end} : Appeal();
}

// How many words a line can have, by its first one.
const std::map<std::string_view, size_t> WordsOfLines{
    {"section", 2}, {"stand", 2}, {"go", 2},    {"light", 2},   {"ripple", 2}, {"pieces", 2},   {"face", 3},
    {"eyes", 3},    {"film", 3},  {"floor", 3}, {"swing", 2},   {"shout", 2},  {"applause", 1}, {"wave", 2},
    {"special", 2}, {"seats", 2}, {"paper", 2}, {"bubbles", 2}, {"sparks", 2}, {"cannon", 2},   {"jets", 2},
};

}  // namespace

// Members are initialised in the sequence in which the class declares them, not in that of this
// list. appeal_ must therefore be declared before light_, effects_ and faces_, which are built
// from it.
Concert::Concert(const std::string& path, const charts::Chart& chart, const Stagecraft& craft)
    : chart_(chart), craft_(craft), appeal_(AppealOf(chart)), events_(chart), light_(chart, appeal_, colors_, cuts_, events_),
      effects_(chart, appeal_, colors_, events_), audience_(chart, events_), singers_(chart, events_), faces_(chart, appeal_) {
    AddSections(Read(path));
    // These calls must come after all lines are read: a swing, for example, lasts until the next
    // one begins, which may be in a later section.
    effects_.AddEvents();
    audience_.AddSwings();
    singers_.AddLips();
    singers_.Check(cuts_);
}

Concert::Text Concert::Read(const std::string& path) {
    Text text{.first = {path, 1}, .sections = {}};
    Section* open = nullptr;
    EachLine(path, [&](const Line& line) {
        if (text.first.words.empty()) text.first = line;
        // Indented lines are checked in ReadLine instead, once a bar such as "@2" is removed, as
        // it would count as a word here.
        if (!line.isIndented) CheckLength(line, WordsOfLines);
        if (line.words[0] == "section") {
            const auto [section, isNew] = text.sections.try_emplace(line.Word(1, "the section's name"), line);
            if (!isNew) line.Fail("there is already a section \"" + section->first + "\"");
            // Adding more sections to the map doesn't move this one, so the pointer stays valid.
            // An unindented line for the whole song doesn't close the section: indented lines
            // after it still belong here.
            open = &section->second;
        } else if (line.isIndented && open) {
            open->lines.push_back(line);
        } else if (line.words[0] == "colors") {
            colors_.Read(line);
        } else if (!audience_.Read(line, {}, 0) && !light_.ReadPicture(line, 0)) {
            line.Fail("\"" + line.words[0] + "\" is unknown here");
        }
    });
    // Checked at the end because the colours may be given after other lines.
    if (colors_.IsEmpty()) text.first.Fail("a concert needs a line \"colors\"");
    return text;
}

void Concert::AddSections(Text text) {
    // Taken out before matching, because the appeal's time comes from the chart's events and not
    // from a section of the score.
    const auto appeal = text.sections.extract("appeal");
    const std::vector<const Section*> matched = chart_.Score().Match(text.sections);
    for (size_t i = 0; i < matched.size(); ++i) {
        const synth::Score::Section& played = chart_.Score().sections[i];
        // Fail must not return, as the pointer is used right after it. The same holds for the
        // missing appeal below.
        if (!matched[i]) text.first.Fail("nothing is written for the section \"" + played.name + "\"");
        AddSection(*matched[i], {double(played.firstBar)}, played.firstBar + played.bars);
    }
    // Without an appeal in the chart, a written section "appeal" has no effect.
    if (!appeal_.Exists()) return;
    if (!appeal) text.first.Fail("the song has a special appeal: write a section \"appeal\"");
    AddSection(appeal.mapped(), {appeal_.begin, true}, appeal_.end);
}

void Concert::AddSection(const Section& section, Moment begin, double end) {
    // The appeal's shots have a list of their own because they cover bars that the song's shots
    // cover too.
    std::vector<Cut>& cuts = begin.isOfAppeal ? appealCuts_ : cuts_;
    SectionState state{.begin = begin.bar, .end = end, .next = begin, .cuts = cuts};
    // The dancers stay where the last shot left them, so a later section needs no "stand". The
    // first one does, and so does the appeal, whose list is empty.
    if (!cuts.empty()) state.from = state.to = cuts.back().to;
    for (const Line& line : section.lines) line.Run([&] { ReadLine(state, line); });
    // The next section starts from the last cut's formation, so a move without a shot after it
    // would be lost.
    if (!cuts.empty() && state.to != cuts.back().to) section.head.Fail("a line \"cam\" must come after the last \"stand\" or \"go\"");
    // The tolerance allows for rounding: ten shots of 0.1 bars don't add up to exactly 1.
    if (std::abs(state.next.bar - end) > 0.001)
        section.head.Fail("its shots last " + Short(state.next.bar - begin.bar) + " bars, its music " + Short(end - begin.bar));
    light_.EndSection(end);
}

void Concert::ReadLine(SectionState& section, const Line& written) {
    const bool hasBar = written.words[0].starts_with('@');
    const Line line = written.From(hasBar ? 1 : 0);
    Moment at = section.next;  // a line without a bar takes effect with the next shot
    // Bars count from 0 at the section's start: in a section from bar 8 to 12, "@2.5" is bar 10.5,
    // and "@4" fails because it is already the next section's.
    if (hasBar) at.bar = section.begin + ParseNumber(line, written.words[0].substr(1));
    if (hasBar && (at.bar < section.begin || at.bar >= section.end))
        line.Fail("the section has " + Numbers::ToText(section.end - section.begin) + " bars");
    const std::string& what = line.Word(0, "what happens");
    CheckLength(line, WordsOfLines);
    if (what == "stand" || what == "go") {
        section.to = &craft_.FindFormation(line.Word(1, "the formation"));
        // "go" leaves `from` alone, so the dancers move during the next shot. After "stand A",
        // "cam", "go B", "cam", "cam", the shots go from A to A, A to B and B to B.
        if (what == "stand") section.from = section.to;
    } else if (what == "cam") {
        // `from` is never set without `to`, so this check covers both. After a "go" alone, `from`
        // is still null.
        if (!section.from) line.Fail("a line \"stand\" must come before this");
        section.cuts.push_back(ReadCut(line, section.next, *section.from, *section.to));
        AddCut(section.cuts.back());
        // Shots follow one another without gaps: they begin at `next`, not at `at`.
        section.next = section.cuts.back().End();
        section.from = section.to;
    } else if (what == "light") {
        light_.Set(at, craft_.FindLight(line.Word(1, "the light")));
    } else if (what == "ripple") {
        events_.Add(at, {{"type", "LAG_CHANGE"}, {"param", int(IsYes(line, 1, "on", "off"))}});
    } else if (what == "pieces") {
        events_.Add(at, StageControl("ACT_OBJ").Add("switch", 1).Add("triger", IsYes(line, 1, "wild", "calm") ? "fever" : "normal"));
    } else if (!faces_.Read(line, at) && !singers_.Read(line, at) && !light_.ReadPicture(line, at.bar) && !effects_.Read(line, at) &&
               !audience_.Read(line, at, section.end)) {
        line.Fail("\"" + what + "\" is unknown here");
    }
}

// ---- shots ----

// Reads "cam 1 -bust 3 wink_left": for one bar, the shot "bust" from the other side shows dancer 3 with this face. A shot of two names both.
Cut Concert::ReadCut(const Line& line, Moment begin, const Formation& from, const Formation& to) const {
    Cut cut{.begin = begin, .bars = line.Number(1, "how many bars it lasts", 0.1), .from = &from, .to = &to, .line = line};
    std::string name = line.Word(2, "the shot");
    cut.isMirrored = name.starts_with('-');
    if (cut.isMirrored) name.erase(0, 1);
    cut.shot = &craft_.FindShot(name);
    // The index of the optional face. In "cam 1 -bust 3 wink_left", the shot has one dancer, so it
    // is 4. A shot of all has no dancers to name and accepts no face.
    const size_t face = 3 + size_t(cut.shot->dancers);
    for (size_t word = 3; word < face; ++word) {
        const int dancer = DancerAt(line, word, "whom it shows");
        if (std::ranges::count(cut.shown, dancer)) line.Fail("it names dancer " + line.words[word] + " twice");
        cut.shown.push_back(dancer);
    }
    line.MustEnd(cut.shown.empty() ? face : face + 1);
    if (line.words.size() > face) cut.face = line.words[face];
    // Path() needs the shot, the formations, the dancers and the side, so this comes after they
    // are all set. In an appeal, the dancers not shown are left out of the check.
    if (const std::string fault = cut.Path().Fault(begin.isOfAppeal); !fault.empty()) line.Fail("\"" + name + "\" in \"" + to.name + "\": " + fault);
    // Seconds(1) is the length of a bar, so this turns seconds into bars. With bars of 2 s, a
    // margin of 1 s would be 0.5 bars, and a shot that ends at bar 22 would be near an appeal at
    // 22.3.
    const double margin = AppealMargin / chart_.Seconds(1);
    const bool isNearAppeal = appeal_.Exists() && cut.End().bar > appeal_.begin - margin && begin.bar < appeal_.end + margin;
    if (cut.shot->follow && isNearAppeal) line.Fail("\"" + name + "\" can't be shown around an appeal");
    return cut;
}

void Concert::AddCut(const Cut& cut) {
    if (cut.shot->follow) {  // the program's camera shows this cut
        const auto addForLandscape = [&](Moment at, JsonPart event) { events_.Add(at, std::move(event), false); };
        addForLandscape(cut.begin, CameraChange(false));
        addForLandscape(cut.begin, {{"type", "UP_CAMERA_SET"},
                                    {"track", CameraTrack},
                                    {"idol", cut.shown.empty() ? 0 : cut.shown[0]},
                                    {"param", cut.shot->follow->At(cut.isMirrored)}});
        addForLandscape(cut.End(), CameraChange(true));
    }
    // Except in shots of all, dancers look into the camera.
    for (const int dancer : cut.shown) {
        faces_.Look(dancer, true, cut.begin);
        faces_.Look(dancer, false, cut.End());
        if (cut.face.empty()) continue;
        // Must be read before the new face is shown, which then becomes the last one. A "smile"
        // before a shot with "wink_left" returns at the shot's end; if there was no face before,
        // the shot's face stays.
        const std::string before = faces_.Last(dancer);
        faces_.Show(cut.line, dancer, cut.face, cut.begin);
        if (!before.empty()) faces_.Show(cut.line, dancer, before, cut.End());
    }
}

}  // namespace tools::concerts
