/*
 * Finds out which build steps have to run again after the texts were edited. Each step leaves a
 * list of the entries it used; MarkChanged() compares it with all entries that exist now and
 * renews the step's mark if one of them is gone. An edited entry counts as gone because its old
 * text no longer occurs, so both sides must write entries in exactly the same way, each on a
 * single line.
 */
#include "tools/figures/pictures/Changes.h"

#include <filesystem>
#include <stdexcept>
#include <unordered_set>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/figures/pictures/CardTexts.h"
#include "tools/shared/BuildRecord.h"

namespace tools::figures {

namespace {

// All entries that steps can use now, in the form in which steps record them. This step itself depends on the whole texts.
std::unordered_set<std::string> AllEntries(const PictureTexts& texts) {
    std::unordered_set<std::string> all{"", Roster(texts.costumes, texts.idols)};  // the last line of a record is empty
    // Every text that is read with ReadEntries() must be listed here.
    for (const char* text : {"cards/cards.txt", "cards/poses.txt", "cards/faces.txt", "motions/poses.txt", "things/props.txt", "things/seats.txt"}) {
        // Makes this step itself depend on the file.
        BuildRecord::AddRead(texts.folder + "/" + text);
        for (const TextLine& line : ReadEntries(texts.folder + "/" + text)) all.insert(*line.entry);
    }
    for (const Idol& idol : ReadIdols(texts.folder + "/idols.json")) all.insert(idol.entry);
    for (const char* list : {"idols", "costumes", "gasha"}) {
        BuildRecord::AddRead(texts.folder + "/../server/" + list + ".json");
        all.insert(texts.EntryOnServer(list));
    }
    const CardTexts cards(texts.folder);
    all.insert(CodesOf(texts.idols));
    for (int idol = 0; idol < int(texts.idols.size()); ++idol) {
        all.insert(cards.EntryOf(idol));
        // CardTexts::EntryOf(int) leaves out the face picture, which is entered only in its plain
        // form.
        all.insert(cards.EntryOf({"", idol, Card::Face}, false));
    }
    const JsonValue costumes = ReadCostumes(texts.folder + "/costumes.json");
    for (const std::string& body : BodyNames(costumes, texts.idols)) all.insert(BodyEntry(costumes, texts.idols, body));
    // Records that a drawing is absent. Once it is added, this entry disappears, and the steps
    // that did without the drawing are marked.
    for (const std::string& place : ListFolder(texts.settings))
        if (const std::string name = std::filesystem::path(place).stem(); !texts.HasDrawing(name)) all.insert(NoDrawing(name));
    return all;
}

}  // namespace

std::string CodesOf(const std::vector<Idol>& idols) {
    std::string codes = "idols";
    // The order counts, since an idol's index decides which choices she gets: moving one changes
    // this text.
    for (const Idol& idol : idols) codes += " " + idol.id;
    return codes;
}

std::string Roster(const JsonValue& costumes, const std::vector<Idol>& idols) {
    std::string roster = "all";
    // Holds only what is listed here; a change to something else about an idol leaves the roster
    // the same.
    for (const Idol& idol : idols) roster += " " + idol.id + " " + idol.manner + " " + ToHex(idol.skin) + " " + ToHex(idol.color);
    for (const std::string& body : BodyNames(costumes, idols)) roster += " " + body;
    return roster;
}

void MarkChanged(const PictureTexts& texts, const std::string& steps, const std::string& folder) {
    const std::unordered_set<std::string> entries = AllEntries(texts);
    for (const TextLine& line : ReadLines(steps)) {
        const std::string step = folder + "/" + line.words[0], mark = step + ".changed";
        BuildRecord::AddWritten(mark);
        // Without a list of used entries, nothing can be missing, so the step is marked only if it
        // has no mark yet.
        const std::vector<std::string> used = Strings::Split(Files::Read(step + ".used").value_or(""), "\n");
        // Entries that are new but weren't used by the step don't matter. A mark that is still
        // right isn't written again, as its new date alone would make the step run.
        const bool isSame = std::ranges::all_of(used, [&](const std::string& entry) { return entries.contains(entry); });
        // The build looks only at the date of this file.
        if ((!isSame || !Files::Exists(mark)) && !Files::ReplaceQuickly(mark, "changed\n")) throw std::runtime_error(mark + ": cannot be written");
    }
}

}  // namespace tools::figures
