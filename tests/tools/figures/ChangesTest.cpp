/*
 * Checks which steps MarkChanged marks after an edit of the figures' texts. The test works on a
 * copy of the real texts and notes for each step the entries that it used, in a ".used" file
 * beside the list of steps. Then it makes one edit at a time, lets MarkChanged compare, and reads
 * from the ".changed" files which steps were touched. Each edit is undone before the next, so the
 * cases don't depend on their order.
 */
#include "tools/figures/pictures/Changes.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/figures/pictures/CardTexts.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

TEST(ChangesTest, AChangedEntryMarksTheStepsThatUseIt) {
    namespace fs = std::filesystem;
    const fs::path content = fs::absolute("content"), folder = fs::path(Files::TemporaryFolder()) / "changes", figures = folder / "figures";
    fs::create_directories(folder);
    // Only the figures are edited and need a copy. The other two folders are links to the real
    // content, so nothing may be written through them.
    for (const char* used : {"Bundles", "server"}) fs::create_directory_symlink(content / used, folder / used);
    fs::copy(content / "figures", figures, fs::copy_options::recursive);

    const PictureTexts texts(figures);
    const auto body = [&](const char* name) { return BodyEntry(texts.costumes, texts.idols, name); };
    // Gathers the whole entries of one pose, one face and one prop, each found by its first line.
    // An entry includes its indented lines, as the last case below relies on.
    std::string poses;
    for (const char* text : {"motions/poses.txt", "cards/faces.txt", "things/props.txt"})
        for (const tools::TextLine& line : ReadEntries(figures / text))
            for (const char* used : {"pose wave:", "face smile ", "prop cup "})
                if (line.Text().starts_with(used)) poses += *line.entry + "\n";
    // The map is sorted by name, which sets the order of the names that marked returns, such as
    // "cards heads".
    const std::map<std::string, std::string> uses{
        {"mirea", texts.IdolOf("001mir").entry + "\n" + body("cb_ex001_001mir") + "\n" + body("cb_ss001_001mir")},
        {"tovane", texts.IdolOf("002tov").entry + "\n" + body("cb_sr101_002tov") + "\n" + body("cb_tr001_b1")},
        {"poses", poses},
        {"heads", Roster(texts.costumes, texts.idols)},
        {"cards", CardTexts(figures).EntryOf(0) + "\n" + CodesOf(texts.idols)}};
    for (const auto& [step, used] : uses) {
        // In the first round there is no list yet, so it starts from an empty text.
        WriteFile(folder / "steps.txt", Files::Read(folder / "steps.txt").value_or("") + step + "\n");
        WriteFile(folder / (step + ".used"), "\n" + used + "\n");
    }
    // The steps that are marked after a change of the text.
    const auto marked = [&](const std::string& name, const std::string& from, const std::string& to) {
        // Only the first place that matches is edited, so the cases depend on the order of entries
        // in the real texts. If nothing matches, the check below names the text that was sought,
        // and replace then throws.
        const std::string file = figures / name, before = Files::Read(file).value_or("");
        const size_t at = before.find(from);
        EXPECT_NE(at, before.npos) << from;
        WriteFile(file, std::string(before).replace(at, from.size(), to));
        // Every mark is reset to "old" first; a step counts as marked once its file holds anything
        // else.
        for (const auto& [step, used] : uses) WriteFile(folder / (step + ".changed"), "old");
        // The texts are read anew here, since those above were read before the edit.
        MarkChanged(PictureTexts(figures), folder / "steps.txt", folder);
        // The next case must start from the unedited text.
        WriteFile(file, before);
        std::string steps;
        for (const auto& [step, used] : uses)
            if (Files::Read(folder / (step + ".changed")) != "old") steps += step + " ";
        return Strings::Trim(steps);
    };
    // An added blank line changes the file but no entry, so no step has to run again.
    EXPECT_EQ(marked("idols.json", "\n", "\n\n"), "");
    EXPECT_EQ(marked("idols.json", "\"round\": 0.75", "\"round\": 0.7"), "mirea");
    // The manner also stands in the roster, so the heads are marked as well; the roundness above
    // is in the idol's own entry only.
    EXPECT_EQ(marked("idols.json", R"("manner": "cool")", R"("manner": "cute")"), "heads tovane");
    EXPECT_EQ(marked("idols.json", R"({"id": "052per_v2", "as": "052per"},)", ""), "cards heads");
    EXPECT_EQ(marked("costumes.json", "\"length\": 0.197", "\"length\": 0.198"), "mirea") << "ex001 for cute idols";
    EXPECT_EQ(marked("costumes.json", R"("princess": {)", R"("princess": {"palette": {"main": "#123456"}, )"), "mirea") << "the gown that she wears";
    EXPECT_EQ(marked("costumes.json", "#3A2C44", "#3A2C55"), "tovane") << "the second colour of sr001";
    EXPECT_EQ(marked("costumes.json", R"({"name": "a1")", R"({"name": "a0", "pieces": [{"piece": "legs"}]}, {"name": "a1")"), "heads tovane")
        << "moves the cuts that idols share";
    // The step "cards" has noted only the entry with index 0. This edit touches it, while the next
    // one changes another card and marks nothing.
    EXPECT_EQ(marked("cards/cards.txt", "card 001mir N   set=studio", "card 001mir N   set=stage"), "cards");
    EXPECT_EQ(marked("cards/cards.txt", "card 002tov N ", "card 002tov N  face=shy"), "");
    EXPECT_EQ(marked("motions/poses.txt", "pose wave:", "pose wave: l.elbow=5"), "poses");
    // A remark above a pose isn't part of its entry.
    EXPECT_EQ(marked("motions/poses.txt", "pose wave:", "# hello\npose wave:"), "");
    EXPECT_EQ(marked("cards/faces.txt", "brow_arch=40", "brow_arch=41"), "poses");
    EXPECT_EQ(marked("things/props.txt", "white 0.028,0/0.034", "white 0.028,0/0.035"), "poses") << "an indented line of the cup";
}

}  // namespace tools::figures
