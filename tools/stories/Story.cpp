/*
 * Turns the text of a story into scenario rows, in one pass inside the constructor. Lines at the
 * margin are commands, actions or speech; indented ones belong to the line above, as answers if a
 * choice is open and as actions otherwise. A line is therefore finished only when the next margin
 * line, or the end of the text, arrives. The members describe the story at the present line, so
 * the order of calls matters: what is arranged before BeginCut belongs to the cut that it begins.
 * Jumps are noted under the index of their row and checked together at the end.
 */
#include "tools/stories/Story.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "tools/shared/NoSuch.h"
#include "tools/shared/ReadText.h"

namespace tools::stories {
namespace {

// Without a space, find returns npos: substr then takes the whole text as the word, and the rest
// is empty.
std::pair<std::string, std::string> FirstWord(const std::string& text) {
    const size_t space = text.find(' ');
    return {text.substr(0, space), space == text.npos ? "" : Strings::Trim(text.substr(space))};
}

}  // namespace

std::vector<std::string> WordsOf(const std::string& text) {
    std::vector<std::string> words = Strings::Split(text, " ");
    // Several spaces in a row would otherwise leave empty words, which would upset the counts that
    // commands check.
    std::erase(words, "");
    return words;
}

Idols ReadIdols(const JsonValue& list) {
    Idols idols;
    for (const JsonValue& idol : list["idol_list"]) idols[std::string(idol["name"].Text())] = idol["resource_id"].Text();
    idols["Rita"] = "908rit";  // the navigator, who can stand on the stage as idols do
    return idols;
}

// file_ is declared before name_, so it is already set when name_ is cut from it. Without a slash,
// rfind gives npos, and npos + 1 is 0, so all of file_ becomes the name.
Story::Story(std::string file, std::string_view text, Idols idols, Staging staging)
    : file_(std::move(file)), name_(file_.substr(file_.rfind('/') + 1)), idols_(std::move(idols)), staging_(std::move(staging)) {
    scenario.header.title = name_;
    // Searches the whole text in advance, because the loop below sees one line at a time and
    // couldn't tell early cuts about a later scene.
    hasSet_ = text.find("\nscene entrance") != text.npos || text.find("\nwipe entrance") != text.npos;
    // A cut exists before the first line is read. As it is open, actions at the margin that come
    // first join it instead of beginning a silent one.
    BeginCut(HiddenCut, "open");
    cut_.isOpen = true;
    for (const std::string& line : Strings::Split(text, "\n")) {
        // Blank lines and comments count too, so that errors give the line's number in the file.
        ++line_;
        const std::string content = Strings::Trim(line);
        // Skipped before the margin is looked at, so a blank line or a comment neither ends a
        // choice nor finishes the line above.
        if (content.empty() || content[0] == '#') continue;
        const bool isIndented = line[0] == ' ' || line[0] == '\t';
        if (!isIndented) {
            // Only now is it known that the previous margin line has got all its indented lines,
            // so it is finished here, and an open choice becomes a row.
            AccompanyLine();
            EndChoice();
            TakeLine(content);
        } else if (choice_) TakeOption(content);
        else ReadAction(content);
    }
    // No margin line follows the last one. Without these calls, a choice at the end of the text
    // would never become a row.
    AccompanyLine();
    EndChoice();
    CheckNewcomers();
    Add(name_.starts_with("others_tuto_") ? "end_lumeth" : "end");
    LoadCast();
    constexpr size_t most = 299;
    const size_t rows = scenario.datas.Scenario.size();
    if (rows > most) Fail("a story has at most " + std::to_string(most) + " lines and commands, this one has " + std::to_string(rows));
    CheckFlow(scenario.datas.Scenario, flow_, name_.starts_with("job_story_"), [this](const std::string& what, int line) { Fail(what, line); });
}

void Story::Fail(const std::string& what, int line) const {
    // After the loop, line_ stays at the last line, so the closing checks point there unless they
    // pass a line of their own.
    throw std::runtime_error(file_ + ".story:" + std::to_string(line ? line : line_) + ": " + what);
}

// ---- lines that begin at the margin ----

void Story::TakeLine(const std::string& text) {
    if (text.starts_with("- ")) return Say("", Strings::Trim(text.substr(2)));
    const auto [word, rest] = FirstWord(text);
    // The order decides: commands of the story come first, then actions, and only then speakers. A
    // speaker's name of one word can't be taken for a command, since its word still has the colon,
    // as in "Rita:".
    if (TakeOrder(word, rest)) return;
    if (IsAction(word)) {
        // The first action at the margin leaves the cut open, so those that follow it directly
        // share that cut.
        if (!cut_.isOpen) BeginCut(SilentCut);
        cut_.isOpen = true;
        return ReadAction(text);
    }
    // The first colon with a space ends the speaker's name, so "Rita: Look: rain" is said by
    // "Rita" and keeps its second colon.
    const size_t colon = text.find(": ");
    if (colon == text.npos) Fail("\"" + word + "\" is neither a command nor a speaker");
    Say(text.substr(0, colon), Strings::Trim(text.substr(colon + 2)));
}

// Returns false if the word is no command of the story itself.
bool Story::TakeOrder(const std::string& word, const std::string& rest) {
    static const std::map<std::string_view, size_t> counts{{"sound", 2}, {"label", 1}, {"jump", 1}, {"chance", 2}, {"wears", 3}, {"popup", 1}};
    const Words words = WordsOf(rest);
    // Branches below index into `words` without looking at its size, and rely on this count. A
    // command that is added there with a fixed number of words belongs in the table, too.
    if (const auto count = counts.find(word); count != counts.end() && words.size() != count->second)
        Fail("\"" + word + "\" takes " + std::to_string(count->second) + (count->second == 1 ? " word" : " words"));
    if (word == "title" || word == "synopsis" || word == "place" || word == "situation") titles.emplace_back(name_ + "_" + word, rest);
    else if (word == "others") AddOthers(rest);
    else if (word == "music" || word == "ambience" || word == "sound") PlaySound(word, words);
    else if (word == "label") SetLabel(words[0]);
    else if (word == "jump") Jump("jump", words);
    else if (word == "chance") Jump("goto", words);
    else if (word == "result") SetResult(rest);
    else if (word == "scene" || word == "wipe") SetScene(words, word == "wipe");
    else if (word == "cast") ChangeCast(words);
    else if (word == "shot") Shoot(words);
    else if (word == "wears") actors_[IdolOf(words[0])].costumes.emplace_back(words[1], words[2]);
    else if (word == "popup") Add("tpopup", words);
    else if (word == "choose") Ask(words);
    else if (word == "row") AddRow(rest);
    else return false;
    return true;
}

// "music commu_day", "music off", "sound se_system bell"
void Story::PlaySound(const std::string& word, Words words) {
    if (word != "sound" && words == Words{"off"}) return Add(word == "music" ? "stop_bgm_sonex" : "stop_ambient_sonex");
    // Only music has a default sheet: "commu_day" becomes "bgm_commu" and "commu_day", while
    // ambience with a single word other than "off" fails below.
    if (word == "music" && words.size() == 1) words.insert(words.begin(), "bgm_commu");
    if (words.size() != 2) Fail("\"" + word + "\" takes a cue sheet and a cue");
    BringSheet(words[0], word == "ambience" ? "ambi_bg2d" : "bgm_inst");
    Add(word == "music" ? "play_bgm_sonex" : word == "ambience" ? "play_ambient_sonex" : "play_se_sonex", words);
}

void Story::SetResult(const std::string& name) {
    static const std::map<std::string, std::string> results = {{"auto", "1"}, {"perfect", "2"}, {"good", "3"}, {"normal", "4"}, {"bad", "5"}};
    // Checked before at(), whose own exception would name neither the file nor the line.
    if (!results.contains(name)) Fail(NoSuch("result", name, results));
    Add("result_type", {results.at(name)});
}

// "tpopup | touch"
void Story::AddRow(const std::string& text) {
    Words arguments;
    // The first part is the row's command, the others are its arguments. As they are split at
    // bars, an argument can hold spaces.
    for (const std::string& part : Strings::Split(text, "|")) arguments.push_back(Strings::Trim(part));
    Add(arguments[0], {arguments.begin() + 1, arguments.end()});
}

// "Porter = odo_001, Old Lady": the first has a picture.
void Story::AddOthers(const std::string& text) {
    for (const std::string& speaker : Strings::Split(text, ",")) {
        const auto parts = Strings::Split(speaker, "=");
        const std::string name = Strings::Trim(parts[0]);
        // A picture needs an underscore, because SayAsOther splits its name there.
        if (name.empty() || parts.size() > 2 || (parts.size() == 2 && parts[1].find('_') == std::string::npos))
            Fail("write speakers like this: \"others Porter = odo_001, Old Lady\"");
        Other& other = others_[name];
        // "Old Lady" gets the key "old_lady", and her name is shown by way of
        // "display_character_old_lady".
        other.key = Strings::Replace(Strings::Lower(name), " ", "_");
        if (parts.size() == 2) other.symbol = Strings::Trim(parts[1]);
        lines.emplace_back("display_character_" + other.key, name);
    }
}

void Story::SetLabel(const std::string& name) {
    Add("*" + name);
    // A label can be reached from several places, so what is known about the stage may not hold
    // here. Rows that were waiting give way to those of Refresh.
    waiting_ = staging_.Refresh();
    nextResets_ = allResets_;  // it isn't known which cut comes before the label
    for (auto& [idol, actor] : actors_) {
        actor.isOut = false;
        // On some way to this label she may still be in a pose, so Relax gets a cut to count from,
        // unless it has one or her hands hold something.
        if (actor.mayPose && actor.holds.empty() && !actor.posed) actor.posed = cuts_;
        if (actor.facesSinceBlush) actor.facesSinceBlush = 0;
    }
}

void Story::Jump(const std::string& command, const Words& labels) {
    std::string targets;
    for (const std::string& label : labels) {
        // The row isn't added yet, so the present size is the index it will have. After Add, the
        // jump would be noted one row too late.
        flow_.jumps[scenario.datas.Scenario.size()].push_back({"*" + label});
        // All labels go into one argument: "chance a b" gives "*a,*b".
        targets += (targets.empty() ? "*" : ",*") + label;
    }
    Add(command, {targets});
}

void Story::ChangeCast(const Words& names) {
    // Unknown or repeated names fail here, before any actor has changed.
    const auto idols = IdolsOf(names);
    for (auto& [idol, actor] : actors_) {
        actor.isOut = false;
        if (!std::ranges::count(idols, idol)) actor.joined = 0;
    }
    // Cast() must still be the old cast here, so this loop stands before SetCast. An idol who is
    // already in it keeps the line that she joined with, if she is still to come in.
    for (const std::string& idol : idols)
        if (!std::ranges::count(staging_.Cast(), idol)) actors_[idol].joined = line_;
    Arrange(staging_.SetCast(idols));
    scene_.castCut = cuts_ + 1;
}

void Story::Say(const std::string& speaker, const std::string& text) {
    const auto idol = idols_.find(speaker);
    const std::string code = idol == idols_.end() ? "" : idol->second;
    // Both calls of Arrange must stand before BeginCut, as they fill the beginning of the next
    // cut. Clearing the flag makes the camera go back only once.
    if (std::exchange(scene_.isNear, false)) Arrange(staging_.ShowAll());
    Arrange(staging_.LookAt(code));
    BeginCut(SpokenCut);
    cut_.text = text;
    cut_.speaker = code;
    Relax();
    if (code.empty()) return SayAsOther(speaker);
    // The pair is compared as a whole, so each idol's name is added with her first line and not
    // again.
    const std::pair<std::string, std::string> plate("display_character_" + code, speaker);
    if (!std::ranges::count(lines, plate)) lines.push_back(plate);
    const std::string key = AddText(text);
    // A story "job_text_908rit_2" uses the sheet "job_text_908rit".
    const std::string sheet = name_.starts_with("job_text_") ? name_.substr(0, name_.rfind('_')) : name_;  // an idol's job texts share a cue sheet
    AddToCut({"actor_text", code, {code, key, sheet, key}, 0, 60});
    // Must come after AddText, which counts the idol's earlier voices to number the lines of
    // chats. The voice says "producer" where the text on the screen has a placeholder.
    voices.push_back({key, code, Strings::Replace(text, "{P}", "producer")});
}

// The present cut's text is narration, or said by the producer or another speaker who is no idol.
void Story::SayAsOther(const std::string& speaker) {
    // Narration, which has no speaker, keeps the key "null".
    Other other{"null", ""};
    if (speaker == "P") other.key = "p";
    else if (const auto known = others_.find(speaker); known != others_.end()) other = known->second;
    else if (!speaker.empty()) Fail(NoSuch("idol", speaker, idols_) + " (other speakers are listed in a line \"others\")");
    AddToCut({"actor_text", "", {other.key, AddText(cut_.text), "se_system", "telop_loop"}, 0, 60});
    // "odo_001" is split into "odo" and "001". Without a picture, rfind finds nothing, and the
    // result isn't used.
    const size_t line = other.symbol.rfind('_');
    if (!other.symbol.empty()) AddToCut({"actor_face_symbol", "", {"0", other.symbol.substr(0, line), other.symbol.substr(line + 1)}});
}

// A key from the caller goes first, then that of a chat, then the general one. In a chat, the
// second voiced line of 908rit ends in "_VOICE_2_908rit", so cut_.speaker must be set before the
// call.
std::string Story::AddText(const std::string& text, std::string key, int line) {
    // Idols in the home say the lines of chats, and the home builds a line's key in this way.
    if (key.empty() && name_.find("_chat") != name_.npos && !cut_.speaker.empty())
        key = name_ + "_VOICE_" + std::to_string(1 + std::ranges::count(voices, cut_.speaker, &SpokenLine::idol)) + "_" + cut_.speaker;
    // `lines` also holds the names of speakers, so these numbers can have gaps, but they only grow
    // and don't repeat.
    if (key.empty()) key = name_ + "_" + std::to_string(lines.size());
    lines.emplace_back(key, Strings::Replace(text, "{P}", "{$P$}"));
    if (HasOddBraces(lines.back().second)) Fail("braces can only hold {P}, the idol's word for the producer", line);
    return key;
}

std::string Story::IdolOf(const std::string& name) const {
    const auto idol = idols_.find(name);
    if (idol == idols_.end()) Fail(NoSuch("idol", name, idols_));
    return idol->second;
}

std::vector<std::string> Story::IdolsOf(const Words& names) const {
    std::vector<std::string> idols;
    for (const std::string& name : names) {
        idols.push_back(IdolOf(name));
        // Only the code just added is counted, so it is the second mention that fails. An empty
        // list passes.
        if (std::ranges::count(idols, idols.back()) > 1) Fail(name + " is named twice");
    }
    if (idols.size() > 3) Fail("the stage has room for three idols");
    return idols;
}

// ---- choices: "Take the umbrella -> red 10 right" ----

void Story::Ask(const Words& how) {
    // From near, the answers would cover her face.
    if (staging_.IsNear()) Shoot({});
    // Newcomers come in with the next line, so until then the picture stays as it is.
    if (!Newcomer() && std::ranges::count(waiting_, "actor_camera_set_position_preset", &StageRow::command)) BeginCut(SilentCut);
    // Answers are checked once they have all been read, so the choice keeps its own line for
    // errors.
    Choice& choice = choice_.emplace(Choice{.line = line_});
    choice.isOfType = how == Words{"type"};
    if (choice.isOfType) return;
    for (const std::string& word : how) {
        // Each word sets its own digit, in any order: "timed shuffled" gives "101".
        const size_t place = word == "shuffled" ? 0 : word == "shares" ? 1 : word == "timed" ? 2 : 3;
        if (place == 3) Fail("a choice can only be \"shuffled\", \"shares\" or \"timed\"");
        choice.flags[place] = '1';
    }
}

void Story::TakeOption(const std::string& text) {
    // The last arrow counts, so the answer itself may contain one.
    const size_t arrow = text.rfind("->");
    const Words words = arrow == text.npos ? Words() : WordsOf(text.substr(arrow + 2));
    if (words.empty()) Fail("an answer needs a label to jump to: \"Yes! -> happy\"");
    Option option{Strings::Trim(text.substr(0, arrow)), "*" + words[0], "", "0", line_};
    // "red 10 right" has 10 points and the effect "right"; "red right" has 0 points. A number
    // beyond 100 either way is taken for an effect, which EffectOf then refuses.
    const std::optional<int> points = words.size() > 1 ? Numbers::ParseInt(words[1]) : std::nullopt;
    const bool hasPoints = points && *points >= -100 && *points <= 100;
    if (hasPoints) option.points = words[1];
    const size_t effect = hasPoints ? 2 : 1;
    if (words.size() > effect) option.effect = words[effect];
    if (words.size() > effect + 1) Fail("\"" + words[effect + 1] + "\" is unknown here");
    choice_->options.push_back(option);
}

void Story::EndChoice() {
    if (!choice_) return;
    // Emptying choice_ makes later indented lines actions again, and later calls do nothing until
    // the next choice.
    const Choice choice = *std::exchange(choice_, std::nullopt);
    const size_t count = choice.options.size();
    if (choice.isOfType && count != 3) Fail("\"choose type\" needs three answers, one for each type", choice.line);
    if (count < 1 || count > 3) Fail("a choice needs one to three answers", choice.line);
    ++choices_;
    Words texts, labels, effects;
    // This is the index of the row that is added at the end. It stays right because the loop adds
    // texts, but no rows.
    auto& jumps = flow_.jumps[scenario.datas.Scenario.size()];
    for (const Option& option : choice.options) {
        jumps.push_back({option.label, Numbers::ParseInt(option.points).value_or(0), option.line, option.effect == "wrong"});
        // By this key, the server counts answers in jobs.
        const std::string key = name_ + "_choice" + std::to_string(choices_) + "_" + std::to_string(texts.size() + 1);
        // Two answers bypass AddText, which would replace {P}, so braces would reach the row as
        // they are.
        const bool hasBraces = option.text.find('{') != option.text.npos;
        if (count == 2 && hasBraces) Fail("with two answers, none can hold {P}", option.line);
        // A row with two answers holds their texts instead of keys.
        texts.push_back(count == 2 ? option.text : AddText(option.text, key, option.line));
        labels.push_back(option.label);
        effects.push_back(EffectOf(option, count));
    }
    // Texts come first, then labels in the same order, then the flags, the effects and a "0". Two
    // answers make eight arguments.
    Words arguments = texts;
    arguments.insert(arguments.end(), labels.begin(), labels.end());
    // The row of a type choice ends after the labels. Effects and points are still checked above,
    // but aren't written.
    if (choice.isOfType) return Add("tselect3", arguments);
    arguments.push_back(choice.flags);
    arguments.insert(arguments.end(), effects.begin(), effects.end());
    arguments.emplace_back("0");
    Add("select" + std::to_string(count), arguments);
}

// What the row of a choice holds for an answer: the number of its effect and, if there are several answers, its points.
std::string Story::EffectOf(const Option& option, size_t count) const {
    static const std::map<std::string, std::string> ofOne = {{"", "5"}, {"agree", "1"}, {"notice", "0"}},
                                                    ofSeveral = {{"", "5"}, {"right", "1"}, {"wrong", "0"}};
    // A single answer has words of its own for effects. Among several, "right" with 10 points
    // gives "1,10", and an answer with neither gives "5,0".
    const auto& known = count == 1 ? ofOne : ofSeveral;
    if (!known.contains(option.effect)) Fail("an answer can't be \"" + option.effect + "\"", option.line);
    if (count == 2 && (!option.effect.empty() || option.points != "0")) Fail("with two answers, none can have an effect or points", option.line);
    return known.at(option.effect) + (count == 1 ? "" : "," + option.points);
}

}  // namespace tools::stories
