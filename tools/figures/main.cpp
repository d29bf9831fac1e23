// Makes what the idols are made of, into a folder of bundles as content/ has them:
//
//   figures common IDOLS BUNDLES                expressions, shadows, shared pictures
//   figures head IDOLS CODE BUNDLES             one idol's head
//   figures body COSTUMES NAME BUNDLES          one body in its clothes
//   figures look IDOLS CODE FILE.png            a picture to look at while writing the texts
#include <cstdio>
#include <fstream>
#include <stdexcept>

#include "tools/figures/Costume.h"
#include "tools/figures/Iris.h"
#include "tools/figures/Raster.h"
#include "tools/figures/Tables.h"

using namespace Figures;

static Triangles Show(const Solid& solid, const Color& color = {1, 1, 1}) {
    Triangles t;
    t.normals = solid.Normals();
    for (const Vertex& v : solid.vertices) t.at.push_back(v.at), t.colors.push_back(v.color), t.places.push_back(v.place);
    for (const Polygon& p : solid.polygons) {
        for (int c : {p.corners[0], p.corners[1], p.corners[2]}) t.indices.push_back(c);
        if (!p.IsTriangle()) for (int c : {p.corners[0], p.corners[2], p.corners[3]}) t.indices.push_back(c);
    }
    t.look.color = color;
    t.look.width = 0.0012f;
    return t;
}

static const Idol& Find(const std::vector<Idol>& idols, std::string_view id) {
    for (const Idol& idol : idols)
        if (idol.id == id) return idol;
    throw std::runtime_error("there is no idol " + std::string(id));
}

static void Draw(const Idol& idol, const std::string& file) {
    const Model head = MakeHead(idol), body = MakeCostume("cb_ex002_a");
    const Picture iris = PaintIris(idol.iris, 256);
    Picture all(1500, 1000, {235, 235, 245, 255});
    for (int i = 0; i < 4; ++i) {
        Raster raster(i < 2 ? 400 : 350, 1000);
        View view;
        const float angle = i * 0.8f;
        view.target = {0, i == 0 ? 1.3f : 0.8f, 0};
        view.eye = view.target + Vector3(std::sin(angle) * 4, 0.1f, std::cos(angle) * 4);
        view.height = i == 0 ? 0.9f : 1.75f;
        raster.SetView(view);
        Triangles skin = Show(body.parts[0].solid);
        raster.Draw(skin);
        for (const Part& part : head.parts) {
            Triangles t = Show(part.solid);
            if (part.name == "eyes") t.look.texture = &iris, t.look.isUnlit = true, t.look.width = 0;
            raster.Draw(t);
        }
        all.Cover(raster.Finish(), i < 2 ? i * 400 : 800 + (i - 2) * 350, 0);
    }
    std::ofstream(file) << all.Png();
}

int main(int count, char** arguments) try {
    const std::string_view what = count == 5 || (count == 4 && arguments[1] == std::string_view("common")) ? arguments[1] : "";
    if (what == "common") {
        WriteFaces(ReadIdols(arguments[2]), arguments[3]);
        WriteShadows(arguments[3]);
        WriteShared(arguments[3]);
    } else if (what == "head") {
        const std::vector<Idol> idols = ReadIdols(arguments[2]);
        WriteModel(MakeHead(Find(idols, arguments[3])), arguments[4]);
    } else if (what == "body") {
        WriteModel(MakeCostume(arguments[3]), arguments[4]);
    } else if (what == "look") {
        const std::vector<Idol> idols = ReadIdols(arguments[2]);
        Draw(Find(idols, arguments[3]), arguments[4]);
    } else {
        std::fprintf(stderr, "figures tables|head|body|look ...: see main.cpp\n");
        return 2;
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "figures: %s\n", error.what());
    return 1;
}
