// The faces of all dancers during a song: expressions, eyes, and blinking. Times are seconds.
#pragma once
#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "tools/concerts/Stagecraft.h"
#include "tools/shared/WriteJson.h"

namespace tools::concerts {

class Faces {
public:
    struct Appeal {
        double begin = 0, end = 0;  // when the special appeal begins and ends; equal if there is none
    };

    // dancer: 0 is the first one.
    void Show(const TextLine& line, int dancer, const std::string& face, double time, bool isOfAppeal);
    void Close(int dancer, bool isClosed, double time, bool isOfAppeal);
    void Look(int dancer, bool atCamera, double time, bool isOfAppeal);
    const std::string& Last(int dancer) const { return last_[size_t(dancer)]; }  // the last expression set; "" at first

    using Add = std::function<void(double time, JsonPart members, bool isOfAppeal)>;
    void Write(double end, const Appeal& appeal, bool isPortrait, const Add& add) const;

private:
    struct Change {
        double time;
        int dancer;
        bool isOfAppeal;
        std::string face;  // "": unchanged
        std::optional<bool> isClosed, atCamera;
    };
    struct Moment {  // what applies from `time` on
        double time = 0;
        std::string face = "plain";
        bool isClosed = false;
    };
    std::vector<Moment> MomentsOf(int dancer, bool isOfAppeal) const;
    void WriteBlinks(int dancer, const std::vector<Moment>& moments, double begin, double end, const Appeal& without, bool isOfAppeal, const Add& add) const;
    void WriteLooks(int dancer, const Appeal& appeal, const Add& add) const;
    static void WriteUprightLooks(double end, const Appeal& appeal, const Add& add);

    std::vector<Change> changes_;
    std::array<std::string, Dancers> last_;
};

}  // namespace tools::concerts
