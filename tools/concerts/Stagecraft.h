// Definitions that all concerts use: shots of the camera, places of the dancers and moods of the light, by name.
// content/concerts/README.md tells how they are written.
#pragma once
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Maths.h"
#include "tools/Lines.h"

namespace concerts {

constexpr int Dancers = 5;

// The camera's position relative to what it shows.
struct Stand {
    float turn = 0;      // degrees to the right of the front, as the audience sees it
    float rise = 0;      // degrees above
    float distance = 5;  // metres
};

// A camera position that follows a dancer's head. The game knows these by number.
struct Follow {
    int place, mirrored;
    int At(bool isMirrored) const { return isMirrored ? mirrored : place; }
};

struct Shot {
    std::string name;
    Stand from, to;
    float lensFrom = 35, lensTo = 35;  // millimetres
    float aimFrom = 1.2f, aimTo = 1.2f;  // height that it looks at, on a figure of the usual size
    float right = 0;                     // by how much what it shows stands to the side, in metres
    float roll = 0;                      // degrees, at the end
    float glide = 0.4f;                  // 0: constant speed, 1: starts and stops smoothly
    float upright = 1.35f;               // factor for the focal length in portrait
    int reach = 1;                       // distance class of the lens' effects: 0 near, 1 middle, 2 far
    bool isOfOne = false;                // shows a dancer, not all
    std::optional<Follow> follow;        // in landscape; the shot's path is used to check what it would show
    tools::TextLine line;
};

// By place; the first one is in the middle. x grows to the audience's left, z toward them.
struct Formation {
    std::string name;
    int number = 0;
    std::array<Vector3, Dancers> at;
};

// One lamp group in a mood: a colour of the song, how bright, and when it takes the next one.
struct Lamp {
    std::string target;  // GLOBAL_COLOR, LT_SPOT_01...
    int color = 0;       // 0: white; others count from 1
    float strength = 0;
    float every = 0;     // bars; 0: it stays
    float hits = 0;      // beats between flashes, each of which fades; 0: constant
    std::string trigger;
};
struct Light {
    std::vector<Lamp> lamps;
    float idols = 0.5f, rim = 0;  // brightness of the dancers; 0.5 is their own
};

class Stagecraft {
public:
    explicit Stagecraft(const std::string& path);  // raises an error that names the place

    // Raise an error with that line if the name is unknown.
    const Shot& FindShot(const tools::TextLine& line, const std::string& name) const;
    const Formation& FindFormation(const tools::TextLine& line, const std::string& name) const;
    const Light& FindLight(const tools::TextLine& line, const std::string& name) const;
    const std::string& File() const { return file_; }

private:
    void ReadShot(const tools::TextLine& line);
    void ReadFormation(const tools::TextLine& line);
    void ReadLight(const tools::TextLine& line);
    void ReadLamp(const tools::TextLine& line);

    std::string file_;
    std::map<std::string, Shot> shots_;
    std::map<std::string, Formation> formations_;
    std::map<std::string, Light> lights_;
    std::string lastLight_;
};

}  // namespace concerts
