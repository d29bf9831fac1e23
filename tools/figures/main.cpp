// Makes models, motions and pictures of the idols.
#include "tools/figures/Previews.h"
#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/motions/MotionBundles.h"
#include "tools/figures/pictures/Changes.h"
#include "tools/figures/pictures/Pictures.h"
#include "tools/shared/BuildRecord.h"

using namespace tools;
using namespace tools::figures;

namespace {

std::vector<Idol> IdolsOf(const std::string& texts) { return ReadIdols(texts + "/idols.json"); }
// Words 1 and 2 are N and OF, after TEXTS, so only steps whose words begin with "TEXTS N OF" may
// call this. std::stoul throws if a word doesn't begin with a number. OF must be at least 1,
// because the loops below add it to their index and would otherwise never end.
figures::Batch BatchOf(const Words& words) { return {std::stoul(words[1]), std::stoul(words[2])}; }  // "N OF"

// Each process reads all the texts but writes only the heads of its own batch. Processes with N
// from 0 to OF - 1 together cover each idol exactly once.
void MakeHeads(const Words& words) {
    const PictureTexts texts(words[0]);
    // The roster is recorded before the loop, whatever the batch holds, so even a process without
    // a head to write has recorded it.
    BuildRecord::AddUsed(Roster(texts.costumes, texts.idols));
    // With "1 4" and ten idols this writes the idols at 1, 5 and 9. If N is not below the number
    // of idols, nothing is written.
    for (size_t i = BatchOf(words).first; i < texts.idols.size(); i += BatchOf(words).of) WriteHeads(texts.idols[i], words[3]);
}

void MakeBodies(const Words& words) {
    const PictureTexts texts(words[0]);
    BuildRecord::AddUsed(Roster(texts.costumes, texts.idols));
    // The processes don't talk to each other: each makes this list anew and takes its share by
    // position. The list must therefore have the same order in all of them, or some bodies would
    // be made twice and others not at all.
    const Words bodies = BodyNames(texts.costumes, texts.idols);
    for (size_t i = BatchOf(words).first; i < bodies.size(); i += BatchOf(words).of)
        WriteModel(MakeBodyModel(texts.costumes, texts.idols, bodies[i]), words[3]);
}

// The batch shares out idols, not cards, so all cards of one idol come from the same process, and
// a process may have far more cards to draw than another.
void MakeCards(const Words& words) {
    const CardTexts texts(words[0]);
    for (size_t i = BatchOf(words).first; i < texts.pictures.idols.size(); i += BatchOf(words).of) {
        // Recorded idol by idol, inside the loop, so that this process names only the idols of its
        // own batch. Heads and bodies record one roster instead.
        BuildRecord::AddUsed(texts.EntryOf(int(i)));
        for (const Card& card : texts.cards)
            if (card.idol == int(i)) WriteCard(texts, card, words[3]);
        // This stands outside the loop over the cards: an idol without any card still gets her
        // standing pictures.
        WriteStanding(texts, int(i), words[3]);
    }
}

// The words are TEXTS KIND BUNDLES, so the folder is word 2 here, not word 3 as in the steps with
// batches. Only "own" and "home" are picked out; any other KIND is handed on as the manner of
// story motions, such as "cool".
void MakeMotions(const Words& words) {
    if (words[1] == "own") WritePrivateMotions(words[0], words[2]);
    else if (words[1] == "home") WriteHomeMotions(words[0], words[2]);
    else WriteStoryMotions(words[0], words[1], words[2]);
}

// The steps of the build. TEXTS is content/figures, BUNDLES the folder for the program's bundles, PICTURES the game server's for pictures.
// With "N OF", several processes share the work: each makes every OFth thing, beginning with index N.
const std::vector<Command> Steps{
    {"common", "TEXTS BUNDLES", "expressions, shadows, shared pictures",
     [](const Words& words) {
         WriteFaceTable(IdolsOf(words[0]), words[1]);
         WriteSharedFiles(words[1]);
     }},
    {"heads", "TEXTS N OF BUNDLES", "the idols' heads", MakeHeads},
    {"bodies", "TEXTS N OF BUNDLES", "bodies in their clothes", MakeBodies},
    {"release", "TEXTS BUNDLES", "which body and head each idol has in each costume, and placeholders for heads that are shared",
     [](const Words& words) { WriteRelease(ReadCostumes(words[0] + "/costumes.json"), IdolsOf(words[0]), words[1]); }},
    {"motions", "TEXTS KIND BUNDLES", "motions; KIND: cute, cool or passion (for stories), own (idols' private poses), home (all others but dances)",
     MakeMotions},
    {"dance", "TEXTS SONG BUNDLES", "the dance of a song; its concert must be in BUNDLES",
     [](const Words& words) { WriteDance(words[0], words[1], words[2]); }},
    {"changes", "TEXTS STEPS.txt RECORDS", "marks those of the other steps that must run again, because a text has changed",
     [](const Words& words) { MarkChanged(PictureTexts(words[0]), words[1], words[2]); }},
    {"cards", "TEXTS N OF BUNDLES", "the idols' cards, and pictures of them standing, for screens and stories", MakeCards},
    {"icons", "TEXTS BUNDLES", "round pictures of all faces, for story logs and other lists; in a folder beside the bundles",
     [](const Words& words) { WriteFaceIcons(CardTexts(words[0]), words[1] + "/../UI/SpritePack"); }},
    {"photos", "TEXTS LIST PICTURES BUNDLES", "what photos/LIST.txt lists: pictures for blogs, news and help pages, and banners for the game server",
     [](const Words& words) { WritePhotos(CardTexts(words[0]), words[1], words[2], words[3]); }},
    {"posters", "TEXTS PICTURES BUNDLES", "posters, mostly with idols; some go to the game server",
     [](const Words& words) { WritePosters(PictureTexts(words[0]), words[1], words[2]); }},
    {"stills", "TEXTS N OF BUNDLES", "pictures of idols, for lives in 2D and for the results of lives",
     [](const Words& words) { WriteStills(PictureTexts(words[0]), BatchOf(words), words[3]); }},
    {"wardrobe", "TEXTS N OF BUNDLES", "pictures of idols in their costumes, for lists and gashas",
     [](const Words& words) { WriteWardrobe(PictureTexts(words[0]), BatchOf(words), words[3]); }},
    {"troupe", "TEXTS BUNDLES", "the five idols on the title's stage; in a folder beside the bundles",
     [](const Words& words) { WriteTroupe(PictureTexts(words[0]), words[1] + "/../Title"); }},
    {"plates", "TEXTS BUNDLES", "names and autographs of idols, which are shown with opened cards",
     [](const Words& words) { WritePlates(words[0], IdolsOf(words[0]), words[1]); }},
};

}  // namespace

int main(int count, char** arguments) {
    // Steps is const, so the preview commands are appended to a copy. What RunCommand returns
    // becomes the exit code of the process.
    std::vector<Command> commands = Steps;
    std::ranges::copy(PreviewCommands(), std::back_inserter(commands));
    return RunCommand(commands, count, arguments);
}
