// figures TEXTS OUTPUT ... makes the idols.
#include <cstdio>
#include <fstream>

#include "tools/figures/Body.h"
#include "tools/figures/Face.h"
#include "tools/figures/Hair.h"
#include "tools/figures/Iris.h"
#include "tools/figures/Raster.h"

using namespace Figures;

static Triangles Show(const Solid& solid, Color color) {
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

int main(int count, char** arguments) {
    const Solid body = MakeBody(1);
    const Triangles shown = Show(body, FromHex("#FFE7DF"));
    FaceCut cut;
    cut.skin = FromHex("#FFE7DF");
    cut.lashColor = FromHex("#3A2226");
    cut.browColor = FromHex("#6A4038");
    const Picture irisPicture = PaintIris({FromHex("#C04070"), FromHex("#FFC0D0")});
    HairStyle style;
    style.color = FromHex("#E88AA0");
    style.tip = FromHex("#F8B8C4");
    style.light = FromHex("#FFE0E8");
    style.tails = "twin";
    style.ribbon = FromHex("#F04878");
    style.strays = 1;
    Skeleton skeleton = Skeleton::Standard();
    const Hair hair = MakeHair(style, cut, skeleton);
    Triangles locks = Show(hair.solid, style.color);
    std::printf("hair %zu vertices %zu triangles\n", locks.at.size(), locks.indices.size() / 3);
    Picture all(1500, 1000, {235, 235, 245, 255});
    for (int i = 0; i < 6; ++i) {
        Expression e;
        if (i == 3) e = FaceMoves()[7].expression, e.eyes[0] = e.eyes[1] = FaceMoves()[16].expression.eyes[1];
        if (i == 4) e = FaceMoves()[0].expression, e.eyes[0] = FaceMoves()[14].expression.eyes[1];
        if (i == 5) e = FaceMoves()[8].expression, e.eyes[0] = e.eyes[1] = FaceMoves()[26].expression.eyes[1];
        const Solid face = MakeFace(cut, e), eyes = MakeEyes(cut);
        Triangles skin = Show(face, {1, 1, 1}), iris = Show(eyes, {1, 1, 1});
        skin.look.isTwoSided = false;
        iris.look.isUnlit = true;
        iris.look.texture = &irisPicture;
        iris.look.offset = {0.5f, 0.5f};
        iris.look.width = 0;
        Raster raster(500, 500);
        View view;
        const float angle = i % 3 * 0.7f + (i == 4 ? 1.9f : i == 5 ? 0.4f : 0);
        view.target = {0, 1.42f, 0};
        view.eye = {std::sin(angle) * 3, 1.42f, std::cos(angle) * 3};
        view.height = 0.42f;
        raster.SetView(view);
        raster.Draw(shown);
        raster.Draw(skin);
        raster.Draw(iris);
        raster.Draw(locks);
        all.Cover(raster.Finish(), i % 3 * 500, i / 3 * 500);
    }
    std::ofstream(arguments[1]) << all.Png();
}
