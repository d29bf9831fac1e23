// The animation of a coin draw: a box appears and waits for a touch, which opens it. An earlier touch shows the prizes at once.
#pragma once
#include "engine/draw/Texture.h"
#include "screens/growth/TouchedEffect.h"
#include "wire/Enums.h"

namespace Ovra {

class CoinGashaEffect : public TouchedEffect {
public:
    enum class GradeType { Gold, Silver, Normal };
    static GradeType GradeOf(Connection::EventBoxGrade box);

    static constexpr int Icons = 10;

    std::vector<Asset<Texture>> ItemTextures;  // pictures of the prizes; null: the animation's own picture stays
    GradeType Grade = GradeType::Normal;       // decides how the box looks

protected:
    Routine OnRun() override;

private:
    void Fill(FlipstageInstance& main) const;

    bool isSkipOK_ = false;  // set once the box waits for the touch that opens it
};

}  // namespace Ovra
