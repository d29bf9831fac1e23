/*
 * OnStart() prepares the particles' material, builds the ring as a child object and gives both the
 * same colours. setOrigin() works out the centre then and again whenever the screen changes.
 * OnStep() turns the ring as an object, but the particles' colours through a sine and cosine for
 * their shader, both from angle_, so that they stay in step.
 */
#include "live/stage/SpeakerParticleCtrl.h"

#include <cmath>

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Canvas.h"
#include "live/hud/TargetWaveRainbow.h"
#include "shell/boot/EarlyAdopter.h"

DESCRIBE(Ovra::Live::SpeakerParticleCtrl, FIELDS(particleObj, particleMaterial, ringMaterial, RotationSpeed, RotateParticle, RotateColor, bugYoke,
                                                 ColUU, ColUL, ColLL, ColDL, ColDD, ColDR, ColRR, ColUR))

namespace Ovra::Live {

namespace {

// Must keep the order of Colors(), because OnStart() pairs the two by index.
const NameId colorIds[] = {"_ColUU", "_ColUL", "_ColLL", "_ColDL", "_ColDD", "_ColDR", "_ColRR", "_ColUR"};

}  // namespace

Asset<Mesh> SpeakerParticleCtrl::MakeRing(const std::array<Color, 8>& colors) {
    Asset<Mesh> mesh = Mesh::Make("ring");
    std::vector<uint32_t> triangles;
    for (uint32_t v = 0; v < colors.size(); ++v) {
        // The minus sign makes the ring run counter-clockwise. Colour 2 has an angle of 90 degrees
        // and so lies at the left, with its inner vertex at (-45, 0) and its outer one at (-90,
        // 0).
        const float a = float(v) * Maths::Pi / 4, x = -std::sin(a), y = std::cos(a);
        for (const float share : {0.5f, 1.0f}) {
            mesh->EditPositions().push_back({x * RINGHALF * share, y * RINGHALF * share, 0});
            mesh->EditCoordinates().push_back({0.5f + 0.5f * x * share, 0.5f + 0.5f * y * share});
            mesh->EditColors().push_back(colors[v]);
        }
        // Closes the ring: for the last colour, at is 14 and n is 16 % 16, the first vertex again.
        const uint32_t at = 2 * v, n = (at + 2) % uint32_t(2 * colors.size());
        triangles.insert(triangles.end(), {at, at + 1, n + 1, n + 1, n, at});
    }
    mesh->SetTriangles(std::move(triangles));
    return mesh;
}

void SpeakerParticleCtrl::OnStart() {
    for (SceneObject* child : Host()->Children())
        if (child->Get<Particles>()) {
            particleObj = child;
            break;
        }
    const int top = Layers::FindSorting("Top");
    if (Shape* shape = particleObj ? particleObj->Get<Shape>() : nullptr) {
        shape->sortingLayer = top;
        shape->SetMaterial(particleMaterial);
        pmat_ = shape->OwnMaterial();
    }
    rmat_ = ringMaterial ? ringMaterial->Copy() : nullptr;
    ringObj_ = SceneObject::Create("ringObj", Host());
    auto* ring = ringObj_->Add<MeshShape>();
    ring->sortingLayer = top;
    ring->SetMaterial(rmat_);
    ring->SetMesh(MakeRing(Colors()));
    for (Material* material : {pmat_.Get(), rmat_.Get()})
        for (size_t i = 0; material && i < Colors().size(); ++i) material->SetColor(colorIds[i], Colors()[i]);
    // Comes after the particles and their material are chosen, since it needs both.
    setOrigin();
    Screen::Changed().Add(this, [this] { setOrigin(); });
    // Gives the shader a valid angle even if RotateColor is off and OnStep() never sets one.
    setSinCos(0);
}

void SpeakerParticleCtrl::setOrigin() {
    const Canvas* canvas = Host()->GetAbove<Canvas>();
    const Camera* own = canvas ? canvas->TouchCamera() : nullptr;  // Camera::Main() may be the stage's, which sees the canvas from elsewhere
    const Camera* maincam = own ? own : Camera::Main();
    if (!particleObj || !maincam) return;
    const Vector2 screen{Screen::Width(), Screen::Height()};
    Vector2 at(maincam->WorldToScreen(particleObj->place.Position()));
    if (const SceneObject* parent = Host()->Parent(); bugYoke && parent && canvas) {
        const Vector3 place = parent->place.Position();
        // A parent at or below zero on either axis is taken as the sign of such a canvas. A
        // position of (-40, 30) then becomes (600, 390).
        if (place.x <= 0 || place.y <= 0) at += {640, 360};
    }
    const float hw = std::floor(screen.x / 2), hh = std::floor(screen.y / 2);
    // On a screen of 1280 by 720, the point (960, 360) becomes (0.5, 0).
    origin = {(at.x - hw) / hw, (at.y - hh) / hh};
    TargetWaveRainbow::origin = origin;
    // TargetWaveRainbow has its centre by now, so it gets one even when there is no particle
    // material.
    if (!pmat_) return;
    pmat_->SetFloat("_Aspect", hh / hw);
    pmat_->SetFloat("_OriginX", origin.x);
    pmat_->SetFloat("_OriginY", origin.y);
}

void SpeakerParticleCtrl::setSinCos(float rad) {
    static const NameId sinId("_Sin"), cosId("_Cos");
    if (!pmat_) return;
    pmat_->SetFloat(sinId, std::sin(rad));
    pmat_->SetFloat(cosId, std::cos(rad));
}

void SpeakerParticleCtrl::OnStep() {
    // The remainder keeps the angle small, so it stays precise however long this runs: 350 plus 20
    // gives 10.
    angle_ = std::fmod(angle_ + RotationSpeed * EarlyAdopter::deltaTime, 360.0f);
    const Quaternion turn = Maths::AngleAxis(angle_, {0, 0, 1});
    if (RotateParticle && particleObj) particleObj->place.SetLocalRotation(turn);
    if (!RotateColor) return;
    setSinCos(angle_ * Maths::ToRadians);
    if (ringObj_) ringObj_->place.SetLocalRotation(turn);
}

void SpeakerParticleCtrl::OnDestroyed() {
    if (ringObj_) DestroyNow(ringObj_);
}

}  // namespace Ovra::Live
