// Makes what the idols are made of, into a folder of bundles as content/ has them:
//
//   figures common IDOLS BUNDLES                expressions, shadows, shared pictures
//   figures head IDOLS CODE BUNDLES             one idol's head
//   figures body COSTUMES NAME BUNDLES          one body in its clothes
//   figures motions MOTIONS KIND BUNDLES        cute, cool, passion: stories; home: all else; an idols' file: private ones
//   figures look IDOLS CODE FILE.png            a picture to look at while writing the texts
//   figures all IDOLS FILE.png [whole]         everybody
//   figures clip IDOLS CODE FILE.clip FILE.png      the same of a motion, and of the poses of a text:
//   figures poses IDOLS CODE MOTIONS FILE.png [BEGINNING OF THEIR NAMES]
#include <cstdio>
#include <fstream>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/motion/ClipFile.h"
#include "tools/figures/Costume.h"
#include "tools/figures/MotionBundles.h"
#include "tools/figures/Shown.h"
#include "tools/figures/Tables.h"

using namespace Figures;

static const Idol& Find(const std::vector<Idol>& idols, std::string_view id) {
    for (const Idol& idol : idols)
        if (idol.id == id) return idol;
    throw std::runtime_error("there is no idol " + std::string(id));
}

// Four sides, the face, and a few expressions.
static void Draw(const Idol& idol, const std::string& costume, const std::string& file) {
    const Model head = MakeHead(idol), body = MakeCostume(costume);
    Shown shown(idol, head, body);
    shown.SetPose(Standing());
    Picture all(1500, 1000, {238, 238, 247, 255});
    const auto draw = [&](int x, int y, int width, int height, float turn, float middle, float high) {
        Raster raster(width, height);
        View view;
        view.target = {0, middle, 0};
        view.eye = {0, middle + 0.05f, 5};
        view.height = high;
        raster.SetView(view);
        shown.Draw(raster, turn);
        all.Cover(raster.Finish(), x, y);
    };
    draw(0, 0, 500, 500, 0, 1.42f, 0.42f);
    draw(0, 500, 500, 500, 35, 1.42f, 0.42f);
    for (int i = 0; i < 3; ++i) draw(500 + i * 333, 0, 333, 660, -25.0f + i * 75, 0.8f, 1.72f);
    const std::vector<std::map<std::string, float>> faces = {{{"mouth_laugh", 80}, {"eye_happy_r", 100}, {"eye_happy_l", 100}}, {{"mouth_smile", 100}, {"brow_arch", 60}},
                                                             {{"mouth_down", 100}, {"brow_sad", 100}, {"eye_half", 30}}};
    for (int i = 0; i < 3; ++i) {
        shown.SetFace({faces[i], {}, 1, 0});
        draw(500 + i * 333, 660, 333, 340, i * -15.0f, 1.42f, 0.36f);
    }
    std::ofstream(file) << all.Png();
}

// All heads side by side.
static void DrawAll(const std::vector<Idol>& idols, const std::string& costume, float middle, float height, const std::string& file) {
    constexpr int columns = 12, width = 160, rowHeight = 190;
    const int rows = (int(idols.size()) + columns - 1) / columns;
    Picture all(width * columns, rowHeight * rows, {238, 238, 247, 255});
    const Model body = MakeCostume(costume);
    for (size_t i = 0; i < idols.size(); ++i) {
        const Model head = MakeHead(idols[i]);
        Shown shown(idols[i], head, body);
        shown.SetPose(Standing(), 0.7f);
        Raster raster(width, rowHeight);
        View view;
        view.target = {0, middle, 0};
        view.eye = {0, middle + 0.05f, 5};
        view.height = height;
        raster.SetView(view);
        shown.Draw(raster, i % 2 ? 28.0f : -22.0f);
        all.Cover(raster.Finish(), int(i) % columns * width, int(i) / columns * rowHeight);
    }
    std::ofstream(file) << all.Png();
}

// A clip as the program plays it, in sixteen pictures.
static void DrawClip(const Idol& idol, const std::string& clipFile, const std::string& file) {
    const Asset<Clip> clip = ClipFile::Read(Files::Read(clipFile).value_or(""), "clip", [](std::string_view what, const JsonValue&) { throw std::runtime_error(std::string(what)); });
    const Model head = MakeHead(idol), body = MakeCostume("cb_ex002_a");
    Shown shown(idol, head, body);
    constexpr int columns = 8, rows = 2, width = 200, height = 400;
    Picture all(width * columns, height * rows, {238, 238, 247, 255});
    for (int i = 0; i < columns * rows; ++i) {
        shown.SetPose(*clip, clip->Length() * i / (columns * rows - !clip->Loops()), 0.5f);
        Raster raster(width, height);
        View view;
        view.target = {0, 0.85f, 0};
        view.eye = {3.4f, 1.1f, 4};
        view.height = 1.95f;
        raster.SetView(view);
        shown.Draw(raster);
        all.Cover(raster.Finish(), i % columns * width, i / columns * height);
    }
    std::ofstream(file) << all.Png();
}

// All poses of a text, in its own order by name.
static void DrawPoses(const Idol& idol, const MotionBook& book, std::string_view prefix, const std::string& file) {
    const Model head = MakeHead(idol), body = MakeCostume("cb_ex002_a");
    Shown shown(idol, head, body);
    constexpr int columns = 10, width = 160, height = 300;
    std::vector<std::string> names;
    for (const auto& [name, ignored] : book.Poses())
        if (name.starts_with(prefix)) names.push_back(name);
    const int rows = (int(names.size()) + columns - 1) / columns;
    Picture all(width * columns, height * rows, {238, 238, 247, 255});
    for (size_t i = 0; i < names.size(); ++i) {
        std::printf("%s%s", names[i].c_str(), (i + 1) % columns ? " " : "\n");
        shown.SetPose(*book.FindPose(names[i]), 0.5f);
        Raster raster(width, height);
        View view;
        view.target = {0, 0.85f, 0};
        view.eye = {1.6f, 1.1f, 5};
        view.height = 1.8f;
        raster.SetView(view);
        shown.Draw(raster);
        all.Cover(raster.Finish(), int(i) % columns * width, int(i) / columns * height);
    }
    std::printf("\n");
    std::ofstream(file) << all.Png();
}

int main(int count, char** arguments) try {
    const std::string_view what = count >= 4 ? arguments[1] : "";
    if (what == "common") {
        WriteFaces(ReadIdols(arguments[2]), arguments[3]);
        WriteShadows(arguments[3]);
        WriteShared(arguments[3]);
    } else if (what == "head") {
        const std::vector<Idol> idols = ReadIdols(arguments[2]);
        WriteModel(MakeHead(Find(idols, arguments[3])), arguments[4]);
    } else if (what == "body") {
        WriteModel(MakeCostume(arguments[3]), arguments[4]);
    } else if (what == "motions") {
        MotionBook book;
        ReadMotions(book, arguments[2]);
        const std::string kind = arguments[3];
        if (kind.ends_with(".json")) WritePrivateMotions(book, kind, arguments[4]);
        else if (kind != "home") WriteStoryMotions(book, kind, arguments[4]);
        else WriteHomeMotions(book, arguments[4]), WriteOtherMotions(book, arguments[4]), WriteControllers(arguments[4]);
    } else if (what == "look") {
        const std::vector<Idol> idols = ReadIdols(arguments[2]);
        Draw(Find(idols, arguments[3]), "cb_ex002_a", arguments[4]);
    } else if (what == "poses") {
        const std::vector<Idol> idols = ReadIdols(arguments[2]);
        MotionBook book;
        ReadMotions(book, arguments[4]);
        DrawPoses(Find(idols, arguments[3]), book, count > 6 ? arguments[6] : "", arguments[5]);
    } else if (what == "all") {
        DrawAll(ReadIdols(arguments[2]), "cb_ex002_a", count > 4 ? 0.9f : 1.40f, count > 4 ? 1.9f : 0.50f, arguments[3]);
    } else if (what == "clip") {
        const std::vector<Idol> idols = ReadIdols(arguments[2]);
        DrawClip(Find(idols, arguments[3]), arguments[4], arguments[5]);
    } else {
        std::fprintf(stderr, "figures tables|head|body|look ...: see main.cpp\n");
        return 2;
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "figures: %s\n", error.what());
    return 1;
}
