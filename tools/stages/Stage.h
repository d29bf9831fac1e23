// One stage, built from its text: surfaces, lamps, a screen and seats. content/stages/README.md tells how it is written.
#pragma once
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "tools/shared/Lines.h"
#include "tools/shared/Picture.h"
#include "tools/stages/Light.h"
#include "tools/stages/LitMesh.h"

namespace tools::stages {

class Stage {
public:
    explicit Stage(const std::string& path);  // errors name the file and, if a line is wrong, that line

    // Writes the scenes, their meshes and pictures into bundles below a folder.
    void Write(const std::string& folder) const;

private:
    using Line = TextLine;

    struct Beam {
        std::string group;  // back, sides, rise, search or gobo
        Vector3 at, aim;
        float length = 9, from = 0.2f, to = 2.2f, rays = 0;
        bool isMoving = false;
    };
    struct Seats {
        Vector3 at;  // the middle of the first row
        float width = 16, depth = 10, rise = 0;
        std::string across, along;
    };
    struct Placed {  // a template that the scene uses
        std::string group, name, use;
        Vector3 at, turn;
        float size = 1;
    };

    struct Piece {  // a part of the scenery that its controller moves
        std::string controller;
        Vector3 at;
        Faces faces;
    };

    void Read(const std::string& path);
    void ReadPiece(const Line& line);
    void ReadPaint(const Line& line);
    void ReadBeam(const Line& line);
    void ReadSeats(const Line& line);
    void AddStand(const Seats& seats, const Paint& paint);
    void ReadSky(const Line& line);
    void ReadLights(const Line& line);
    void ReadRidge(const Line& line);
    void ReadScreen(const Line& line);
    bool ReadShape(const Line& line, size_t from, Build& build, size_t& rest);
    std::vector<Matrix> PlacesOf(const Line& line, size_t from);
    const Paint& PaintOf(const Line& line, size_t word) const;
    float Chance();

    LitMesh Lit(const Faces& faces, const StageLight& stageLight, float grain, Vector3 origin = {}) const;
    LitMesh Mirrored() const;
    LitMesh Halos() const;
    LitMesh Panel(const std::string& picture, bool isMirrored) const;  // isMirrored: makes the panel's reflection in the deck
    static JsonPart Used(const Placed& one);
    JsonPart StageScene() const;
    JsonPart ControlScene(const std::string& folder) const;

    std::string number_;
    std::deque<Paint> paints_;
    std::map<std::string, const Paint*> paintOf_;
    std::map<std::string, Build> parts_;
    Build scenery_, deck_;
    Faces screen_;
    std::map<std::string, Faces> panels_;  // key: the picture that the panels show
    LitMesh far_;
    std::vector<Beam> beams_;
    std::vector<Seats> seats_;
    std::vector<Placed> placed_;
    std::vector<Piece> pieces_;
    Picture sheet_;  // the picture on the screen until a song shows its own
    Color air_{0.10f, 0.10f, 0.15f}, ground_{0.02f, 0.02f, 0.03f};
    float grain_ = 1.1f;  // the longest edge of lit faces near the middle, in metres; the deck has its own value
    uint32_t chance_ = 7;
};

}  // namespace tools::stages
