// Posters: a backdrop, mostly with idols in front of it. content/figures/posters.txt lists the posters.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"
#include "tools/figures/idols/Idol.h"
#include "tools/figures/painting/Raster.h"
#include "tools/figures/painting/Scene.h"
#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

class PosterPainter {
public:
    PosterPainter(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes);

    void WritePosters(const std::string& bundles, const std::string& pictures);

private:
    struct Figure {
        std::string idol, wear, pose, face;
        NamedLine line;
    };
    struct Poster {
        std::string path;
        int width, height;
        NamedLine line;
        std::vector<Figure> figures;
    };
    void Read(const std::string& file);
    Portrait Draw(const Figure& figure, const Setting& set, int width, int height);
    Picture Paint(const Poster& poster);

    std::string folder_;
    const std::vector<Idol>& idols_;
    const JsonValue& costumes_;
    MotionBook poses_;
    std::map<std::string, NamedLine, std::less<>> faces_;
    std::vector<Poster> posters_;
    Settings settings_;
    Raster raster_;
};

}  // namespace tools::figures
