/*
 * Picks the idol that a camera should focus on and turns the choice into the four depths that the
 * blend material reads. FindIdols and MakeMarker prepare the models and the marker; demoProc then
 * scores the visible idols, sets the centre and width of the sharp band and calls setDepth.
 * setDepth acts just on a pending reqSetDepth_, so depths stored by a camera effect take the same
 * way. Both methods need cam_.
 */
#include <algorithm>
#include <cmath>

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Shape.h"
#include "live/direction/UtilPelkin.h"
#include "live/stage/DofLx.h"

namespace Ovra::Live {

namespace {

constexpr float IdolHeight = 1;       // metres; the focus is measured at this height
constexpr float LoyaltyDegrees = 30;  // avoids frequent changes of the idol in focus: the others count as this much farther from the middle
constexpr float MarkerSize = 0.5f;

}  // namespace

void DofLx::FindIdols() {
    for (SceneObject* idol : UtilPelkin::FindTopSceneObjectsWithName("Idol\\d", true)) {
        SceneObject* model = nullptr;
        idol->Walk(Search::All, [&](SceneObject& part) {
            if (part.Name().starts_with("MODEL_")) model = &part;
            return model != nullptr;
        });
        // The entry is null if no part matched; demoProc skips those.
        idolTras_.emplace_back(model);
    }
}

void DofLx::MakeMarker() {
    if (!demoMarkerBlueprint) return;
    marker_ = Clone(demoMarkerBlueprint.Get());
    marker_->SetName(demoMarkerBlueprint->Name() + "(" + Host()->Name() + ")");
    marker_->place.SetLocalScale({MarkerSize, MarkerSize, MarkerSize});
    if (Shape* shape = marker_->Get<Shape>()) shape->OwnMaterial()->SetMainColor(cam_ == Camera::Main() ? Color(1, 1, 1) : Color(1, 0.9f, 0.9f));
    marker_SetActive(false);
}

void DofLx::marker_SetActive(bool active) {
    markerActive_ = active;
    if (marker_) marker_->SetActive(active);
}

void DofLx::setDepth() {
    // Takes the request, so the same depths aren't sent twice.
    if (!std::exchange(reqSetDepth_, false)) return;
    const float near = cam_->nearDistance;
    if (prevEnablePostEff_ && enableDof_ && demo) {
        autoDepthCenter = std::max(autoDepthCenter, near);
        const float w = autoDepthWidth;
        // With near 1, centre 11, width 4 and autoDepthNear 0.5, the depths become 2, 5, 13 and
        // 17. The maximum keeps depths[1] from falling in front of the near plane.
        depths[1] = near + std::max(autoDepthCenter - near - w / 2, 0.0f) * autoDepthNear;
        depths[2] = autoDepthCenter + w / 2;
        depths[3] = depths[2] + w;
        depths[0] = near + (depths[1] - near) / 2 * autoDepthNear;
    }
    if (!prevEnablePostEff_ || !enableDof_) marker_SetActive(false);
    if (!blendMatCopy_) return;
    static const NameId ids[nDepth]{"_Depth0", "_Depth1", "_Depth2", "_Depth3"};
    // Sends 0 at the near plane, tending to 1 far away: near 1 and depth 5 give 0.8. Zero is
    // passed on as it is, which avoids dividing by it.
    for (size_t i = 0; i < depths.size(); ++i) blendMatCopy_->SetFloat(ids[i], depths[i] == 0 ? 0 : 1 - near / depths[i]);
}

void DofLx::demoProc() {
    if (!prevEnablePostEff_ || !enableDof_ || !demo || idolTras_.empty()) return;
    // The vertical angle times the aspect approximates the horizontal one: 30 degrees at 16:9 give
    // about 26.7 to each side.
    const float halfView = cam_->fieldOfView * widthOverHeight_ * 0.5f;
    struct Seen {
        int idol;
        float distance, angle;
    };
    std::array<Seen, 16> seen;
    size_t count = 0;
    float nearest = std::numeric_limits<float>::max(), farthest = 0;
    for (int i = int(idolTras_.size()); i-- > 0 && count < seen.size();) {
        if (!idolTras_[size_t(i)]) continue;
        Vector3 p = idolTras_[size_t(i)]->place.Position();
        p.y = IdolHeight;
        const Vector3 q = cam_->Place().PointToLocal(p);
        if (q.z <= cam_->nearDistance) continue;
        const float angle = std::atan(std::abs(q.x) / q.z) * Maths::ToDegrees;
        if (angle > halfView) continue;
        seen[count++] = {i, q.z, angle};
        nearest = std::min(nearest, q.z), farthest = std::max(farthest, q.z);
    }
    if (!count) {
        // Forgets the last choice, so nobody is favoured when idols come back into view.
        selected_ = -1;
        return marker_SetActive(false);
    }
    const float target = Maths::Lerp(nearest, (nearest + farthest) / 2, autoDepthNear);
    float best = std::numeric_limits<float>::max();
    const int before = selected_;
    for (size_t i = 0; i < count; ++i) {
        // At 1 m from the target distance, the idol in focus at 20 degrees scores 20 and another
        // at 5 degrees scores 35, so the focus stays.
        const float score = std::abs(seen[i].distance - target) * (seen[i].angle + (seen[i].idol == before ? 0 : LoyaltyDegrees));
        if (score >= best) continue;
        best = score;
        selected_ = seen[i].idol;
        autoDepthCenter = seen[i].distance;
    }
    autoDepthWidth = autoDepthCenter * autoDepthWidth0_ * (2 - autoDepthNear) / 5;
    if (marker_) {
        const Vector3 at = idolTras_[size_t(selected_)]->place.Position();
        marker_->place.SetPosition({at.x, IdolHeight, at.z});
        marker_SetActive(dispBand);
    }
    reqSetDepth_ = true;
    setDepth();
}

}  // namespace Ovra::Live
