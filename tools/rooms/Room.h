// A room of the home, read from its text. content/rooms/README.md tells how it is written.
#pragma once
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "tools/rooms/Forms.h"
#include "tools/rooms/Light.h"
#include "tools/rooms/Still.h"
#include "tools/shared/Lines.h"
#include "tools/shared/WriteJson.h"

namespace tools::rooms {

class Room {
public:
    explicit Room(const std::string& path);  // errors name the file and, if a line is wrong, its number

    // Writes bundles below output/Bundles: one for each time of day, one with the places and ways, and one for each "thing" of the text. A
    // text with items gives only a bundle for each item, and their list. Stills are written to output/UI/Places; a text without places
    // for idols gives only these. Backdrops of stories are written to the folder `backdrops`.
    void Write(const std::string& output, const std::string& backdrops) const;

private:
    using Line = TextLine;
    using Names = std::map<std::string, std::string>;  // from the name of a part's paint to that of the paint to use instead

    struct Wall {
        std::string side;
        Plane plane;
    };
    struct Mix {  // the light at one time of day
        Line line;
        std::string name;
        std::array<Vector3, Sources> lights;
        std::string sky;  // the picture of what is outside
        Color idols{0.5f, 0.5f, 0.5f};
    };
    struct Piece {  // furniture that is an object of its own in the scene
        std::string name, tag;
        Matrix place;
        Form form;
        bool isApart = false;  // it gets a bundle of its own instead
    };
    struct Item {  // what idols hold in their hands or wear on their faces
        Vector3 tips;  // degrees by which its motion "tip" turns it; 0,0,0: it has no motion
        std::string name, joint;
        Vector3 at, up, front;  // in the joint's space
        Form form;
    };
    struct Point {
        Line line;
        std::string name, type, entry;
        Vector3 at;
        float turn = 0;
        int group = 0;
    };
    struct Way {
        Line line;
        std::string name, from, to;
        std::vector<Vector3> nodes;
    };

    void Read(const std::string& path);
    void ReadRoom(const Line& line);
    void ReadPaint(const Line& line);
    void ReadWindow(const Line& line);
    void ReadMix(const Line& line);
    void ReadPoint(const Line& line);
    void ReadWay(const Line& line);
    void ReadPiece(const Line& line);
    void ReadItem(const Line& line);
    void WriteItems(const std::string& folder, const Light& light) const;
    void AddLine(Form& form, const Line& line, const Names& names);
    Form Build(const Line& line, const std::string& part, const Names& names);
    bool AddShape(Form& form, const Line& line, size_t& rest, const Names& names);
    std::vector<Matrix> PlacesOf(const Line& line, size_t from);
    const Paint& PaintOf(const Line& line, const std::string& name, const Names& names) const;
    Vector3 EntryOf(const Point& point) const;
    void CheckWays() const;

    struct Fineness;
    static const Fineness OfRooms, OfPlaces;
    struct Meshed;
    static Meshed MeshOf(const Form& form, const Matrix& place, const Fineness& fineness);  // not lit yet
    static Meshed LitMesh(const Form& form, const Light& light, const Matrix& place);
    struct Look {
        Asset<Mesh> mesh;
        Picture light;
    };
    static Look LookOf(const Meshed& meshed, const Mix& mix, const std::string& mesh);
    void WriteLook(const std::string& folder, const Meshed& meshed, const Mix& mix, const Look& look) const;
    struct Named;
    Still StillOf(const std::vector<Named>& looks, const std::vector<Look>& drawn, const Mix& mix, const std::string& output) const;
    void TakeStills(const Still& room, const Mix& mix, const std::string& output, std::deque<Still::View>& known) const;
    void WriteBackdrops(const Form& all, const Light& light, const std::string& output, const std::string& folder) const;
    const Picture* PictureOf(const std::string& pattern, const Mix& mix, const std::string& output) const;
    JsonPart DataScene() const;

    std::string file_, name_;
    std::deque<Paint> paints_;
    std::map<std::string, const Paint*> paintOf_;
    std::map<std::string, std::vector<Line>> parts_;
    std::vector<Wall> walls_;
    Form room_, unseen_;  // unseen: affects the light, but isn't drawn
    std::vector<Opening> openings_;
    std::vector<Bulb> bulbs_;
    Vector3 toSun_{0, 1, 0};
    float dome_ = 0;
    std::vector<Mix> mixes_;
    std::vector<Piece> pieces_;
    std::vector<Item> items_;
    std::vector<Point> points_;
    std::vector<Way> ways_;
    Vector3 size_{7, 3, 6};
    Camera camera_;
    std::vector<std::pair<std::string, Camera>> stills_;
    struct Backdrop {
        Line line;
        std::string name, light;
        Camera camera;
        bool isSharp = false;  // nobody stands before it
    };
    std::vector<Backdrop> backdrops_;
    std::string animator_;
    float mirror_ = 0;  // the z of a wall of mirror; 0: there is none
    Chance chance_{1};
};

}  // namespace tools::rooms
