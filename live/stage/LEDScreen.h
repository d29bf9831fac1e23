// Moves the pictures of a stage's screens: sheets of equal cells shown one by one, and strips that scroll. The LED screen
// follows the song's direction, and can show the stage itself; other materials have a speed of their own.
#pragma once
#include <span>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

class Shape;

namespace Ovra::Live {

struct VjParam;

class LEDScreen : public SceneBehaviour {
    COMPONENT(LEDScreen, SceneBehaviour)
public:
    static inline Ref<LEDScreen> ledScreen;

    bool alone = false;  // used outside a live: moves the pictures of its own object
    Color vj_color{0, 0, 0, 0};

    void start(std::span<SceneObject* const> objs);                                   // finds the moving pictures on these objects and below them
    void SetVJParam(const VjParam& vj, const Asset<Texture>& tex, float passed = 0);  // passed: how many seconds ago the first cell was due

    void OnWake() override { ledScreen = this; }
    void OnStart() override;
    void OnStep() override;

private:
    struct Sheet {  // cells run left to right, then down
        int row = 1, col = 1;
        Vector2 Scale() const { return {1 / float(col), 1 / float(row)}; }
        Vector2 OffsetOf(int cell) const;
    };
    struct MatAnim {
        Ref<Material> mat;
        Sheet sheet;
        int cell = 0;
        NameId id_Tex;
        int animMethod = 0;
    };

    void TakeMaterial(Shape& ren);
    void MoveScreen(double now);
    void Move(MatAnim& anim, double now) const;
    void ShowStage(Texture& picture);

    bool ready_ = false, vjRenderTex_ = false;
    Ref<Material> ledScreenMat_;
    std::vector<MatAnim> matAnims_;
    Sheet vjSheet_{0, 0};
    int vjCell_ = -1, vjOffInx_ = 0, vjSpeed_ = 0;
    double vjStart_ = 0;
    Asset<Texture> lastTex_;
};

}  // namespace Ovra::Live
