// Makes models, motions and pictures of the idols. cmake/figures.cmake runs it; without arguments it lists its commands.
#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "tools/charts/Chart.h"
#include "tools/figures/Look.h"
#include "tools/figures/clothes/Prints.h"
#include "tools/figures/idols/Costume.h"
#include "tools/figures/idols/Expressions.h"
#include "tools/figures/idols/Heads.h"
#include "tools/figures/idols/SharedFiles.h"
#include "tools/figures/motions/Dance.h"
#include "tools/figures/motions/MotionBundles.h"
#include "tools/figures/pictures/Cards.h"
#include "tools/figures/pictures/FaceIcons.h"
#include "tools/figures/pictures/Photos.h"
#include "tools/figures/pictures/Plates.h"
#include "tools/figures/pictures/Posters.h"
#include "tools/figures/pictures/Stills.h"
#include "tools/figures/pictures/Wardrobe.h"

using namespace tools;
using namespace tools::figures;

namespace {

using Words = std::vector<std::string>;

std::vector<Idol> IdolsOf(const std::string& texts) { return ReadIdols(texts + "/idols.json"); }
JsonValue CostumesOf(const std::string& texts) { return ReadJson(texts + "/costumes.json"); }
Share ShareOf(const Words& told) { return {std::stoul(told[0]), std::stoul(told[1])}; }  // "N OF"

void MakeCommon(const std::string& texts, const Words& told) {
    const std::vector<Idol> idols = IdolsOf(texts);
    WriteFaces(idols, told[0]), WriteShadows(told[0]), WriteShared(told[0]), WritePrints(told[0]);
}

void MakeHeads(const std::string& texts, const Words& told) {
    const std::vector<Idol> idols = IdolsOf(texts);
    for (size_t i = ShareOf(told).first; i < idols.size(); i += ShareOf(told).of) WriteHeads(idols[i], told[2]);
}

void MakeBodies(const std::string& texts, const Words& told) {
    const std::vector<Idol> idols = IdolsOf(texts);
    const JsonValue costumes = CostumesOf(texts);
    const Words bodies = BodyNames(costumes, idols);
    for (size_t i = ShareOf(told).first; i < bodies.size(); i += ShareOf(told).of) WriteModel(MakeBodyModel(costumes, idols, bodies[i]), told[2]);
}

void MakeCards(const std::string& folder, const Words& told) {
    const CardTexts texts(folder);
    for (size_t i = ShareOf(told).first; i < texts.pictures.idols.size(); i += ShareOf(told).of) {
        for (const Card& card : texts.cards)
            if (card.idol == int(i)) WriteCard(texts, card, told[2]);
        WriteStanding(texts, int(i), told[2]);
    }
}

void MakeMotions(const std::string& texts, const Words& told) {
    const std::string &kind = told[0], &bundles = told[1];
    if (kind == "own") return WritePrivateMotions(texts, IdolsOf(texts), bundles);
    if (kind != "home") return WriteStoryMotions(texts, kind, bundles);
    MotionBook home;
    ReadMotions(home, texts + "/motions", "Home");
    WriteHomeMotions(home, bundles), WriteOtherMotions(home, bundles), WriteControllers(home, bundles);
}

AppealTimes AppealOf(const charts::Chart& chart) {
    const auto begin = chart.FindOrder("APPEAL_START"), pose = chart.FindOrder("APPEAL_POSE"), end = chart.FindOrder("APPEAL_END");
    if (!begin || !pose || !end) return {};
    return {float(chart.Seconds(*pose - *begin)), float(chart.Seconds(*end - *begin))};
}

void MakeDance(const std::string& texts, const Words& told) {
    MotionBook motions;
    ReadMotions(motions, texts + "/motions");
    WriteDance(motions, texts + "/dances/" + told[0] + ".txt", AppealOf(charts::Chart(texts + "/../charts/" + told[0] + ".chart")), told[1]);
}

// The steps of the build. TEXTS is content/figures, BUNDLES the folder for the program's bundles, PICTURES the game server's for pictures.
// With "N OF", several processes share the work: each makes every OFth thing, beginning with index N.
const std::vector<Command> Steps{
    {"common", "BUNDLES", "expressions, shadows, shared pictures", MakeCommon},
    {"heads", "N OF BUNDLES", "the idols' heads", MakeHeads},
    {"bodies", "N OF BUNDLES", "bodies in their clothes", MakeBodies},
    {"release", "BUNDLES", "which body and head each idol has in each costume, and placeholders for heads that are shared",
     [](auto& texts, auto& told) { WriteRelease(CostumesOf(texts), IdolsOf(texts), told[0]); }},
    {"motions", "KIND BUNDLES", "motions; KIND: cute, cool or passion (for stories), own (idols' private poses), home (all others but dances)", MakeMotions},
    {"dance", "SONG BUNDLES", "the dance of a song", MakeDance},
    {"cards", "N OF BUNDLES", "the idols' cards, and pictures of them standing, for screens and stories", MakeCards},
    {"profiles", "BUNDLES", "pictures of the three idols whom a new player meets first",
     [](auto& texts, auto& told) { WriteProfiles(CardTexts(texts), told[0]); }},
    {"icons", "BUNDLES", "round pictures of all faces, for story logs and other lists; in a folder beside the bundles",
     [](auto& texts, auto& told) { WriteFaceIcons(CardTexts(texts), told[0] + "/../UI/SpritePack"); }},
    {"photos", "PICTURES BUNDLES", "pictures for blogs and news, and banners for the game server",
     [](auto& texts, auto& told) { WritePhotos(CardTexts(texts), texts + "/cards/photos.txt", told[1], told[0]); }},
    {"slides", "BUNDLES", "pictures for the help pages",
     [](auto& texts, auto& told) { WritePhotos(CardTexts(texts), texts + "/cards/slides.txt", told[0], ""); }},
    {"posters", "PICTURES BUNDLES", "posters, mostly with idols; some go to the game server",
     [](auto& texts, auto& told) { WritePosters(PictureTexts(texts), told[0], told[1]); }},
    {"stills", "N OF BUNDLES", "pictures of idols, for lives in 2D and for the results of lives",
     [](auto& texts, auto& told) { WriteStills(PictureTexts(texts), ShareOf(told), told[2]); }},
    {"wardrobe", "N OF BUNDLES", "pictures of idols in their costumes, for lists and gashas",
     [](auto& texts, auto& told) { WriteWardrobe(PictureTexts(texts), ShareOf(told), told[2]); }},
    {"troupe", "BUNDLES", "the five idols on the title's stage; in a folder beside the bundles",
     [](auto& texts, auto& told) { WriteTroupe(PictureTexts(texts), told[0] + "/../Title"); }},
    {"plates", "BUNDLES", "names and autographs of idols, which are shown with opened cards",
     [](auto& texts, auto& told) { WritePlates(texts, IdolsOf(texts), told[0]); }},
};

// How many words must follow the folder of the texts.
int Needed(const Command& command) {
    const std::string_view always = command.arguments.substr(0, command.arguments.find(" ["));
    return 1 + int(std::ranges::count(always, ' '));
}

}  // namespace

int main(int count, char** arguments) try {
    std::vector<Command> commands = Steps;
    std::ranges::copy(LookCommands(), std::back_inserter(commands));
    const auto wanted = std::ranges::find(commands, count > 1 ? arguments[1] : "", &Command::name);
    if (wanted != commands.end() && count - 3 >= Needed(*wanted)) return wanted->run(arguments[2], {arguments + 3, arguments + count}), 0;
    for (const Command& each : commands)
        if (wanted == commands.end() || &each == &*wanted)
            std::fprintf(stderr, "figures %s TEXTS %s\n    %s\n", each.name.data(), each.arguments.data(), each.makes.data());
    return 2;
} catch (const std::exception& error) {
    std::fprintf(stderr, "figures: %s\n", error.what());
    return 1;
}
