// Makes models, motions and pictures of the idols. TEXTS is content/figures, BUNDLES the folder to which it writes bundles:
//
//   figures common TEXTS BUNDLES             expressions, shadows, shared pictures
//   figures heads TEXTS N OF BUNDLES         the heads of every OFth idol, starting with index N
//   figures bodies TEXTS N OF BUNDLES        every OFth body in its clothes, starting with index N
//   figures release TEXTS BUNDLES            which body and head each idol has in each costume, and placeholders for heads that are shared
//   figures dance TEXTS SONG BUNDLES         the dance of a song
//   figures cards TEXTS N OF BUNDLES         the cards of every OFth idol, starting with index N, and pictures of her standing, for
//                                            screens and stories
//   figures posters TEXTS PICTURES BUNDLES   posters, mostly with idols; some go to the game server's folder PICTURES
//   figures plates TEXTS BUNDLES             names and autographs of idols, which are shown with opened cards
//   figures profiles TEXTS BUNDLES           pictures of the three idols whom a new player meets first
//   figures icons TEXTS BUNDLES              round pictures of all faces, for story logs and other lists; in a folder beside the bundles
//   figures photos TEXTS PICTURES BUNDLES    pictures for blogs and news; and banners, which go to the game server's folder PICTURES
//   figures slides TEXTS BUNDLES             pictures for the help pages
//   figures stills TEXTS N OF BUNDLES        pictures of idols, for lives in 2D and for the results of lives
//   figures wardrobe TEXTS N OF BUNDLES      pictures of idols in their costumes, for lists and gashas
//   figures troupe TEXTS BUNDLES             the five idols on the title's stage; in a folder beside the bundles
//   figures motions TEXTS KIND BUNDLES       KIND: cute, cool or passion (for stories), own (idols' private poses), home (all others but dances)
//
// And pictures to look at while writing the texts:
//
//   figures look TEXTS CODE FILE.png [COSTUME [TURN MIDDLE HEIGHT]]     several views; with TURN (degrees), MIDDLE and HEIGHT (metres) only one
//   figures faces TEXTS CODE FILE.png [TURN [UP]]          all expressions; TURN and UP: degrees to her left and upward
//   figures all TEXTS FILE.png [COSTUME [whole [TURN]]]    all idols: their heads, or whole figures; TURN in degrees
//   figures clip TEXTS CODE FILE.clip FILE.png [COSTUME [FROM TO]]     FROM and TO in seconds
//   figures acts TEXTS CODE FILE.png COSTUME MOTION...     a row of pictures for each motion; three rows if there is only one motion
//   figures art TEXTS FILE.png CARD...       CARD is a resource id; a plus after it means the awakened card
//   figures poses TEXTS CODE FILE.png [BEGINNING]     all poses whose names begin with BEGINNING, also those of cards
#include <cstdio>
#include <functional>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/motion/ClipFile.h"
#include "tools/charts/Chart.h"
#include "tools/figures/clothes/Prints.h"
#include "tools/figures/idols/Costume.h"
#include "tools/figures/idols/Tables.h"
#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/Dance.h"
#include "tools/figures/motions/MotionBundles.h"
#include "tools/figures/motions/Playing.h"
#include "tools/figures/painting/PosedFigure.h"
#include "tools/figures/pictures/Cards.h"
#include "tools/figures/pictures/Photos.h"
#include "tools/figures/pictures/Plates.h"
#include "tools/figures/pictures/Posters.h"
#include "tools/figures/pictures/Stills.h"
#include "tools/figures/pictures/Wardrobe.h"

using namespace tools;
using namespace tools::figures;

static const Idol& Find(const std::vector<Idol>& idols, std::string_view id) {
    for (const Idol& idol : idols)
        if (idol.id == id) return idol;
    throw std::runtime_error("there is no idol " + std::string(id));
}

static AppealTimes AppealOf(const std::string& file) {
    const charts::Chart chart(file);
    const auto begin = chart.FindOrder("APPEAL_START"), pose = chart.FindOrder("APPEAL_POSE"), end = chart.FindOrder("APPEAL_END");
    if (!begin || !pose || !end) return {};
    return {float(chart.Seconds(*pose - *begin)), float(chart.Seconds(*end - *begin))};
}

constexpr Color32 Paper{238, 238, 247, 255};  // lies behind the figures

// What a camera at `eye` sees, whose line of sight meets the figure's axis at the height `middle`. So many metres fit into the picture.
static Picture Seen(const PosedFigure& figure, int width, int height, Vector3 eye, float middle, float metres, float turn = 0) {
    View view;
    view.target = {0, middle, 0};
    view.eye = eye;
    view.height = metres;
    Raster raster;
    raster.Begin(width, height, view);
    figure.Draw(raster, turn);
    return raster.Finish();
}
static Vector3 Before(float middle) { return {0, middle + 0.05f, 5}; }  // a camera in front of a figure

// Two views of the head, three of the figure, and three expressions.
static void Draw(const Idol& idol, const Model& body, const std::string& costume, const std::string& file) {
    PosedFigure shown(idol, HeadOf(idol, costume), body);
    shown.SetPose(Standing());
    Picture all(1500, 1000, Paper);
    const auto draw = [&](int x, int y, int width, int height, float turn, float middle, float metres) {
        all.Cover(Seen(shown, width, height, Before(middle), middle, metres, turn), x, y);
    };
    draw(0, 0, 500, 500, 0, 1.42f, 0.42f);
    draw(0, 500, 500, 500, 35, 1.42f, 0.42f);
    for (int i = 0; i < 3; ++i) draw(500 + i * 333, 0, 333, 660, -25.0f + i * 75, 0.8f, 1.72f);
    const std::vector<std::map<std::string, float>> faces = {{{"mouth_laugh", 80}, {"eye_happy_r", 100}, {"eye_happy_l", 100}},
                                                             {{"mouth_smile", 100}, {"brow_arch", 60}},
                                                             {{"mouth_down", 100}, {"brow_sad", 100}, {"eye_half", 30}}};
    for (int i = 0; i < 3; ++i) {
        shown.SetFace({faces[i], {}});
        draw(500 + i * 333, 660, 333, 340, i * -15.0f, 1.42f, 0.36f);
    }
    WriteFile(file, all.Png());
}

// One large view of a chosen part.
static void DrawNear(const Idol& idol, const Model& body, const std::string& costume, float turn, float middle, float height, const std::string& file) {
    PosedFigure shown(idol, HeadOf(idol, costume), body);
    shown.SetPose(Standing());
    constexpr int size = 900;
    Picture all(size, size, Paper);
    all.Cover(Seen(shown, size, size, Before(middle), middle, height, turn));
    WriteFile(file, all.Png());
}

// All expressions, with open and with closed eyes and mouth, from one side: degrees to her left and upward.
static void DrawFaces(const Idol& idol, const Model& body, float turn, float up, const std::string& file) {
    PosedFigure shown(idol, HeadOf(idol), body);
    shown.SetPose(Standing());
    constexpr int columns = 8, size = 200;
    constexpr float middle = 1.40f;
    Picture all(size * columns, size * int(CountFaces()) * 2 / columns, Paper);
    const Vector3 eye = Maths::AngleAxis(turn, {0, 1, 0}) * (Maths::AngleAxis(-up, {1, 0, 0}) * Vector3(0, 0, 5));
    for (size_t i = 0; i < CountFaces() * 2; ++i) {
        shown.SetFace({Shown(i / 2, i % 2 == 0), {}});
        all.Cover(Seen(shown, size, size, Vector3(0, middle, 0) + eye, middle, 0.25f), int(i) % columns * size, int(i) / columns * size);
    }
    WriteFile(file, all.Png());
}

static void DrawAll(const std::vector<Idol>& idols, const JsonValue& costumes, const std::string& costume, float middle, float height,
                    std::optional<float> turn, const std::string& file) {
    constexpr int columns = 12, width = 160, rowHeight = 190;
    const int rows = (int(idols.size()) + columns - 1) / columns;
    Picture all(width * columns, rowHeight * rows, Paper);
    for (size_t i = 0; i < idols.size(); ++i) {
        PosedFigure shown(idols[i], HeadOf(idols[i], costume), BodyOf(idols[i], costume, costumes, idols));
        shown.SetPose(Standing(), 0.7f);
        const Picture her = Seen(shown, width, rowHeight, Before(middle), middle, height, turn.value_or(i % 2 ? 28.0f : -22.0f));
        all.Cover(her, int(i) % columns * width, int(i) / columns * rowHeight);
    }
    WriteFile(file, all.Png());
}

// A stored clip (.clip) in sixteen pictures.
static void DrawClip(const Idol& idol, const Model& body, const std::string& clipFile, const std::string& file, float from, float to) {
    const auto fail = [](std::string_view what, const JsonValue&) { throw std::runtime_error(std::string(what)); };
    const Asset<Clip> clip = ClipFile::Read(Files::Read(clipFile).value_or(""), "clip", fail);
    PosedFigure shown(idol, HeadOf(idol), body);
    to = std::min(to, clip->Length());
    constexpr int columns = 8, rows = 2, width = 200, height = 400;
    Picture all(width * columns, height * rows, Paper);
    for (int i = 0; i < columns * rows; ++i) {
        shown.SetPose(*clip, from + (to - from) * i / (columns * rows - !clip->Loops()), 0.5f);
        all.Cover(Seen(shown, width, height, {3.4f, 1.1f, 4}, 0.85f, 1.95f), i % columns * width, i / columns * height);
    }
    WriteFile(file, all.Png());
}

static void DrawActs(const Idol& idol, const Model& body, const std::string& texts, const std::vector<std::string>& names, const std::string& file) {
    MotionBook book;
    ReadMotions(book, texts + "/motions", StanceOf(texts, idol.id));
    PosedFigure shown(idol, HeadOf(idol), body);
    const bool isLarge = names.size() == 1;  // a single motion is drawn larger, without the legs
    const int columns = isLarge ? 7 : 12, width = isLarge ? 280 : 170, height = 300, count = isLarge ? 21 : 12;
    Picture all(width * columns, height * (isLarge ? count / columns : int(names.size())), Paper);
    for (size_t row = 0; row < names.size(); ++row) {
        const Motion* motion = book.Find(names[row]);
        if (!motion) throw std::runtime_error("there is no motion " + names[row]);
        const std::vector<PoseValues> frames = Played(*motion, MannerOf(idol.manner));
        const Asset<Clip> clip = MakeClip(names[row], frames, FramesPerSecond, motion->loops);
        for (int i = 0; i < count; ++i) {
            shown.SetPose(*clip, clip->Length() * (i + 1) / count, 0.5f);
            const Picture her = isLarge ? Seen(shown, width, height, {0.5f, 1.35f, 5}, 1.32f, 0.95f)
                                        : Seen(shown, width, height, {1.2f, 1.1f, 5}, 0.92f, 2.05f);
            all.Cover(her, i % columns * width, (int(row) + i / columns) * height);
        }
    }
    WriteFile(file, all.Png());
}

// All poses whose names begin with the prefix, sorted by name.
static void DrawPoses(const Idol& idol, const Model& body, const MotionBook& book, std::string_view prefix, const std::string& file) {
    PosedFigure shown(idol, HeadOf(idol), body);
    std::vector<std::string> names;
    for (const auto& [name, ignored] : book.Poses())
        if (name.starts_with(prefix)) names.push_back(name);
    if (names.empty()) throw std::runtime_error("there is no pose \"" + std::string(prefix) + "\"");
    const bool isLarge = names.size() <= 10;  // up to ten poses are drawn larger, without the legs
    const int columns = isLarge ? 5 : 10, width = isLarge ? 320 : 160, height = isLarge ? 400 : 300;
    const int rows = (int(names.size()) + columns - 1) / columns;
    Picture all(width * columns, height * rows, Paper);
    for (size_t i = 0; i < names.size(); ++i) {
        std::printf("%s%s", names[i].c_str(), (i + 1) % columns ? " " : "\n");
        shown.SetPose(*book.FindPose(names[i]), 0.5f);
        const Picture her = isLarge ? Seen(shown, width, height, {0.5f, 1.3f, 5}, 1.28f, 0.8f) : Seen(shown, width, height, {1.6f, 1.3f, 5}, 0.85f, 1.8f);
        all.Cover(her, int(i) % columns * width, int(i) / columns * height);
    }
    std::printf("\n");
    WriteFile(file, all.Png());
}

static void DrawCards(CardPainter& painter, const std::vector<std::string>& names, const std::string& file) {
    constexpr int width = 320, height = 400;
    const int columns = std::min(int(names.size()), 6), rows = (int(names.size()) + columns - 1) / columns;
    Picture all(width * columns, height * rows);
    for (size_t i = 0; i < names.size(); ++i) {
        const bool isAwakened = names[i].ends_with('+');
        const auto card = std::ranges::find(painter.All(), names[i].substr(0, names[i].size() - isAwakened), &CardPainter::Card::id);
        if (card == painter.All().end()) throw std::runtime_error("there is no card " + names[i]);
        const Picture& art = painter.Paint(*card, isAwakened);
        if (names.size() == 1) return WriteFile(file, art.Png());  // a single card is drawn in its full size
        const int x = int(i) % columns * width, y = int(i) / columns * height;
        all.Cover(art.Cropped((art.width - CardPainter::Width) / 2, 0, CardPainter::Width, CardPainter::Height).Scaled(width, height), x, y);
        all.Cover(painter.Face(64), x, y);
    }
    WriteFile(file, all.Png());
}

int main(int count, char** arguments) try {
    const std::vector<std::string> told(arguments + 1, arguments + count);
    if (told.size() < 3) return std::fprintf(stderr, "usage: figures COMMAND ARGUMENTS...; see tools/figures/main.cpp\n"), 2;
    const std::string& texts = told[1];
    const auto at = [&](size_t i, const char* usual) { return i < told.size() ? told[i] : std::string(usual); };
    const std::vector<Idol> idols = ReadIdols(texts + "/idols.json");
    const JsonValue costumes = ReadJson(texts + "/costumes.json");
    const auto body = [&](const Idol& idol, const std::string& costume) -> const Model& { return BodyOf(idol, costume, costumes, idols); };
    MotionBook motions;
    ReadMotions(motions, texts + "/motions");
    const auto writePhotos = [&] {
        CardPainter painter(texts, idols, costumes);
        WritePhotos(painter, texts + "/cards/" + told[0] + ".txt", told.back(), told[2]);
    };

    const struct {
        std::string_view what;
        size_t words;  // the least number of arguments, including the command itself
        std::function<void()> make;
    } orders[] = {
        {"common", 3, [&] { WriteFaces(idols, told[2]), WriteShadows(told[2]), WriteShared(told[2]), WritePrints(told[2]); }},
        {"heads", 5, [&] {
             for (size_t i = std::stoul(told[2]); i < idols.size(); i += std::stoul(told[3])) WriteHeads(idols[i], told[4]);
         }},
        {"release", 3, [&] { WriteRelease(costumes, idols, told[2]); }},
        {"bodies", 5, [&] {
             const std::vector<std::string> bodies = BodyNames(costumes, idols);
             for (size_t i = std::stoul(told[2]); i < bodies.size(); i += std::stoul(told[3])) WriteModel(MakeBodyModel(costumes, idols, bodies[i]), told[4]);
         }},
        {"stills", 5, [&] { WriteStills(texts, idols, std::stoul(told[2]), std::stoul(told[3]), costumes, told[4]); }},
        {"troupe", 3, [&] { WriteTroupe(texts, idols, costumes, told[2] + "/../Title"); }},
        {"wardrobe", 5, [&] { WriteWardrobe(texts, idols, costumes, std::stoul(told[2]), std::stoul(told[3]), told[4]); }},
        {"cards", 5, [&] {
             CardPainter painter(texts, idols, costumes);
             for (const CardPainter::Card& card : painter.All())
                 if (card.idol % std::stoi(told[3]) == std::stoi(told[2])) painter.Write(card, told[4]);
             for (int i = std::stoi(told[2]); i < int(idols.size()); i += std::stoi(told[3])) painter.WriteStanding(i, told[4]);
         }},
        {"posters", 4, [&] { PosterPainter(texts, idols, costumes).WritePosters(told[3], told[2]); }},
        {"profiles", 3, [&] { CardPainter(texts, idols, costumes).WriteProfiles(told[2]); }},
        {"plates", 3, [&] { WritePlates(texts, idols, told[2]); }},
        {"icons", 3, [&] { CardPainter(texts, idols, costumes).WriteIcons(told[2] + "/../UI/SpritePack"); }},
        {"photos", 4, writePhotos},
        {"slides", 3, writePhotos},
        {"motions", 4, [&] {
             if (told[2] == "own") return WritePrivateMotions(texts, idols, told[3]);
             if (told[2] == "home") {
                 MotionBook home;
                 ReadMotions(home, texts + "/motions", "Home");
                 return WriteHomeMotions(home, told[3]), WriteOtherMotions(home, told[3]), WriteControllers(home, told[3]);
             }
             WriteStoryMotions(texts, told[2], told[3]);
         }},
        {"dance", 4, [&] { WriteDance(motions, texts + "/dances/" + told[2] + ".txt", AppealOf(texts + "/../charts/" + told[2] + ".chart"), told[3]); }},

        {"look", 4, [&] {
             const Idol& idol = Find(idols, told[2]);
             const std::string costume = at(4, "ex002");
             if (told.size() > 7) DrawNear(idol, body(idol, costume), costume, std::stof(told[5]), std::stof(told[6]), std::stof(told[7]), told[3]);
             else Draw(idol, body(idol, costume), costume, told[3]);
         }},
        {"faces", 4, [&] { DrawFaces(Find(idols, told[2]), body(Find(idols, told[2]), "tr001"), std::stof(at(4, "0")), std::stof(at(5, "0")), told[3]); }},
        {"all", 3, [&] {
             const bool isWhole = told.size() > 4;
             const std::optional<float> turn = told.size() > 5 ? std::optional(std::stof(told[5])) : std::nullopt;
             DrawAll(idols, costumes, at(3, "ex002"), isWhole ? 0.82f : 1.40f, isWhole ? 1.75f : 0.50f, turn, told[2]);
         }},
        {"clip", 5, [&] {
             const Idol& idol = Find(idols, told[2]);
             DrawClip(idol, body(idol, at(5, "ex002")), told[3], told[4], std::stof(at(6, "0")), std::stof(at(7, "1000")));
         }},
        {"acts", 6, [&] { DrawActs(Find(idols, told[2]), body(Find(idols, told[2]), told[4]), texts, {told.begin() + 5, told.end()}, told[3]); }},
        {"art", 4, [&] {
             CardPainter painter(texts, idols, costumes);
             DrawCards(painter, {told.begin() + 3, told.end()}, told[2]);
         }},
        {"poses", 4, [&] { motions.Read(texts + "/cards/poses.txt"), DrawPoses(Find(idols, told[2]), body(Find(idols, told[2]), "ex002"), motions, at(4, ""), told[3]); }},
    };
    const auto* order = std::ranges::find(orders, told[0], [](const auto& each) { return each.what; });
    if (order == std::end(orders) || told.size() < order->words)
        throw std::runtime_error("there is no \"" + told[0] + "\", or an argument is missing: see tools/figures/main.cpp");
    order->make();
} catch (const std::exception& error) {
    std::fprintf(stderr, "figures: %s\n", error.what());
    return 1;
}
