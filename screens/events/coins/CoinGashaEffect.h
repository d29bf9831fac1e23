// The box of a draw for coins: it comes in, a touch opens it, and out come the things. An early touch shows them at once.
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

    std::vector<Asset<Texture>> ItemTextures;  // of what is drawn; one that is none keeps the animation's own picture
    GradeType Grade = GradeType::Normal;       // of the box

protected:
    Routine OnRun() override;

private:
    void Fill(FlipstageInstance& main) const;

    bool isSkipOK_ = false;  // the box waits for its touch
};

}  // namespace Ovra
