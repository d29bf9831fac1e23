// Definitions that all concerts use: shots of the camera, places of the dancers and moods of the light, by name.
// content/concerts/README.md tells how they are written.
#pragma once
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Maths.h"
#include "tools/shared/Lines.h"

namespace tools::concerts {

template <class T>
using ByName = std::map<std::string, T, std::less<>>;

constexpr int Dancers = 5;
// Reads a dancer's number; 0 is the first one.
inline int DancerAt(const TextLine& line, size_t word, const char* what) { return line.Whole(word, what, 1, Dancers) - 1; }
// Whether the word is `yes`. An error if it is neither `yes` nor `no`.
inline bool IsYes(const TextLine& line, size_t word, const std::string& yes, const std::string& no) {
    const std::string& state = line.Word(word, (yes + " or " + no).c_str());
    if (state != yes && state != no) line.Fail("\"" + state + "\" is neither " + yes + " nor " + no);
    return state == yes;
}

// The camera's position relative to what it shows.
struct Stand {
    float turn = 0;      // degrees to the right of the front, as the audience sees it
    float rise = 0;      // degrees upward
    float distance = 5;  // metres
};

// Where the program's camera (CameraCtrl) stands around a dancer's head, and where in mirrored shots: values of CameraCtrl::CameraUpMode.
struct Follow {
    int place, mirrored;
    int At(bool isMirrored) const { return isMirrored ? mirrored : place; }
};

struct Shot {
    Stand from, to;
    float lensFrom = 35, lensTo = 35;    // millimetres
    float aimFrom = 1.2f, aimTo = 1.2f;  // metres; height that the camera looks at, on a dancer of the usual size
    float right = 0;                     // metres by which the dancers are right of the picture's middle
    float roll = 0;                      // degrees by which the camera is tilted at the end
    float glide = 0.4f;                  // 0: constant speed, 1: starts and stops smoothly
    float upright = 1.35f;               // factor for the focal length in portrait
    int reach = 1;                       // distance class for the effects of the lens (CameraEffectParams): 0 near, 1 middle, 2 far
    int dancers = 0;                     // how many it shows; 0: all
    std::optional<Follow> follow;        // if set, the program's camera shows the shot in landscape, and `from` and `to` serve to check it
};

// Of all dancers; the first one is in the middle. x grows to the audience's left, z toward them.
using Places = std::array<Vector3, Dancers>;
struct Formation {
    std::string name;
    int number = 0;
    Places at;
};

// How one group of lamps shines: with a colour of the song, how brightly, and when it changes to the song's next colour.
struct Lamp {
    std::string target;  // GLOBAL_COLOR, LT_SPOT_01...
    int color = 0;       // 0: white; from 1 on: the song's colours
    float strength = 0;
    float every = 0;  // bars until the next colour; 0: it stays
    float hits = 0;   // beats between flashes, which fade; 0: steady light
    std::string trigger;
};
struct Light {
    std::vector<Lamp> lamps;
    float idols = 0.5f, rim = 0;  // brightness of the dancers (0.5: their own), and of the light on their outlines
    float tint = 0.07f;           // how far the lamps colour the dancers
};

class Stagecraft {
public:
    explicit Stagecraft(const std::string& path);  // an error names the file and the line

    // These raise an error if the name is unknown.
    const Shot& FindShot(const std::string& name) const { return FindNamed(shots_, "shot", name); }
    const Formation& FindFormation(const std::string& name) const { return FindNamed(formations_, "formation", name); }
    const Light& FindLight(const std::string& name) const { return FindNamed(lights_, "light", name); }

private:
    void ReadShot(const TextLine& line);
    void ReadFormation(const TextLine& line);
    void ReadLight(const TextLine& line);
    void ReadLamp(const TextLine& line);

    ByName<Shot> shots_;
    ByName<Formation> formations_;
    ByName<Light> lights_;
    Light* lastLight_ = nullptr;  // the one to which the next lamps belong
};

}  // namespace tools::concerts
