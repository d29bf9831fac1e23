/*
 * Samples an animated template person and its sticks so that seats can replay the movement later.
 * OnWake finds the meshes by name and stores their corners at rest; late_update2 turns these into
 * present positions and writes the sticks' corners to a ring buffer. getDelayedVerts reads that
 * ring at a pattern's delay and adds the shake. Measure derives amplitude and speed from the same
 * ring, and Shake uses them in the next frame. In each frame late_update2 has to run before
 * getDelayedVerts, since it sets the delays and the newest sample.
 */
#include "live/stage/AnimWatcher.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Application.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Numbers.h"
#include "engine/core/Pattern.h"
#include "engine/draw/MeshShape.h"
#include "live/direction/UtilPelkin.h"
#include "shell/boot/EarlyAdopter.h"

DESCRIBE(Ovra::Live::AnimWatcher)

namespace Ovra::Live {

namespace {

constexpr float quiverSpeed = 10, baraKizami = 0.1f, SmoothSeconds = 1;
constexpr size_t WatchedSticks = 3 - 1;  // index in cyaTras_ for hands with three sticks; only these hands are watched

template <class List>
float Mean(const List& list) {
    // The start value 0.0f keeps the sum a float. The list must not be empty; the callers pass
    // arrays of 8 or 9 values.
    return std::accumulate(list.begin(), list.end(), 0.0f) / float(list.size());
}

}  // namespace

// ---- set-up ----

void AnimWatcher::OnWake() {
    cyaGen_ = CyaGen::cyagen;
    const auto fps = float(Application::TargetFrameRate());
    // Filled with the target frame time so that the mean in setDelay is sensible from the first
    // frame.
    deltas_.fill(1 / fps);
    // Half a second has one sample more than it has frames: at 60 fps that is 31 slots, and the
    // longest delay is 30 frames.
    cyaVerts_.resize(size_t(fps * 0.5f) + 1);
    for (auto& pattern : quiverers_)
        for (auto& kind : pattern)
            for (Quiverer& shaker : kind) shaker.Init(), shaker.fmMag = 0.2f;
    t0_ = float(FrameTime::RealTime());
    ShowRenderers();
    if (cyaGen_ && cyaGen_->showMarker && cyaGen_->MarkerBlueprint) MakeMarkers();
    Host()->Walk(Search::All, [&](SceneObject& part) {
        if (&part != Host()) TakeQuads(part);
        return false;
    });
}

void AnimWatcher::TakeQuads(SceneObject& part) {
    // The name gives hand and number of sticks: "_R3" is hand 1, index 2, with 3 * 4 = 12 corners.
    static const Pattern sticks("_([LR])(\\d+)$");
    const auto shape = part.Get<MeshShape>();
    const Mesh* mesh = shape ? shape->mesh.Get() : nullptr;
    if (!mesh || mesh->VertexCount() <= 3) return;
    const bool isPerson = part.Name().find("grid") != std::string::npos;
    std::span<Vector3> target = orgSilVerts_;
    if (isPerson) {
        silTra_ = &part;
        orgPosition_ = part.place.Position();
    } else {
        const auto found = sticks.Find(part.Name());
        const int count = found ? Numbers::ParseInt(found->Group(2)).value_or(0) : 0;
        if (count < 1 || count > SticksInHand) return;
        const size_t hand = found->Group(1) == "R", index = size_t(count - 1);
        cyaTras_[hand][index] = part.Parent();
        orgCyaVerts_[hand][index].resize(size_t(count) * 4);
        target = orgCyaVerts_[hand][index];
    }
    struct IVV {
        Vector3 mv, gv;  // mv: in the mesh's space; gv: in the space of this component's object
    };
    for (size_t first = 0; first + 4 <= std::min(target.size(), mesh->VertexCount()); first += 4) {
        std::array<IVV, 4> quad;
        for (size_t i = 0; i < quad.size(); ++i) {
            const Vector3 v = mesh->Positions()[first + i];
            quad[i] = {v, Place().PointToLocal(part.place.PointToWorld(v))};
        }
        // Corners are ordered by where they appear, not by their order in the mesh: first the
        // lower two, then the upper two, each pair from left to right. Sample and getDelayedVerts
        // rely on this, as corner 0 is the root about which a stick turns.
        std::ranges::sort(quad, {}, [](const IVV& corner) { return corner.gv.y; });
        if (quad[0].gv.x > quad[1].gv.x) std::swap(quad[0], quad[1]);
        if (quad[2].gv.x > quad[3].gv.x) std::swap(quad[2], quad[3]);
        // The person's corners stay in the mesh's space because Sample transforms them with
        // silTra_. A stick's go to its parent's space because Sample uses that parent as the
        // holder.
        for (size_t i = 0; i < quad.size(); ++i)
            target[first + i] = isPerson ? quad[i].mv : part.Parent()->place.PointToLocal(part.place.PointToWorld(quad[i].mv));
    }
}

void AnimWatcher::show_anim() {
    animVisible_ = !animVisible_;
    ShowRenderers();
}

void AnimWatcher::ShowRenderers() {
    // Only the shapes are switched. The objects stay active, as Sample goes on reading their
    // places.
    for (Shape* shape : Host()->GetAllBelow<Shape>()) shape->SetEnabled(animVisible_);
}

void AnimWatcher::MakeMarkers() {
    constexpr Color cols[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {1, 1, 1}};
    constexpr size_t Count = 36;
    // The markers hang beside the template and not below it, so ShowRenderers doesn't touch them.
    SceneObject* top = SceneObject::Create("Markers", Host()->Parent());
    for (size_t i = 0; i < Count; ++i) {
        SceneObject* marker = Clone(cyaGen_->MarkerBlueprint.Get(), top);
        // Four markers form a group, one for each corner: index 2 is "Markers2", index 9 is
        // "Marker11".
        marker->SetName("Marker" + (i < 4 ? std::string("s") : std::to_string(i / 4 - 1)) + std::to_string(i % 4));
        marker->place.SetLocalScale({0.05f, 0.05f, 0.05f});
        marker->SetActive(false);
        if (Shape* shape = marker->Get<Shape>()) shape->OwnMaterial()->SetMainColor(cols[i % 4]);
        markers_.emplace_back(marker);
    }
}

void AnimWatcher::ShowMarker(size_t index, const Vector3* at) {
    // Without markers the list is empty, so callers needn't check whether they were made.
    if (index >= markers_.size() || !markers_[index]) return;
    markers_[index]->SetActive(at != nullptr);
    if (at) markers_[index]->place.SetPosition(*at);
}

// ---- every frame ----

void AnimWatcher::setDelay() {
    const auto now = float(FrameTime::RealTime());
    deltas_[pDelta_] = now - std::exchange(t0_, now);
    pDelta_ = (pDelta_ + 1) % deltas_.size();
    const float fps = 1 / std::max(Mean(deltas_), 0.0001f);
    const int last = int(cyaVerts_.size()) - 1;
    // Every fourth pattern adds cyaDelay seconds. At 60 fps and a cyaDelay of 0.2, pattern 2 lags
    // int(2 * 60 * 0.2 * 0.25) = 6 frames and gets -7, because -1 stands for the newest sample.
    // The clamp keeps the delay inside the ring.
    for (size_t j = 0; j < cyaIdxs_.size(); ++j) cyaIdxs_[j] = -1 - std::clamp(int(float(j) * fps * cyaGen_->cyaDelay * 0.25f), 0, last);
}

void AnimWatcher::Sample() {
    for (size_t i = 0; i < silVerts.size(); ++i) {
        const Vector3 w = silTra_->place.PointToWorld(orgSilVerts_[i] * cyaGen_->silMag);
        silVerts[i] = (w - orgPosition_) * cyaGen_->animMag;
        ShowMarker(i, &w);
    }
    Corners& sample = cyaVerts_[size_t(iDelay_)];
    // From here on iDelay_ is the slot to write next, which is also the oldest sample; the newest
    // is one before it.
    iDelay_ = (iDelay_ + 1) % int(cyaVerts_.size());
    for (size_t hand = 0; hand < Hands; ++hand) {
        const SceneObject* holder = cyaTras_[hand][WatchedSticks];
        Vector3 offset = cyaGen_->cyaOffset;
        // The offset is mirrored for the right hand, so a positive x moves the two hands in
        // opposite directions.
        if (hand == 1) offset.x = -offset.x;
        for (size_t corner = 0; corner < 3; ++corner) {
            const size_t slot = hand * 4 + corner;
            if (!holder) {
                sample[slot] = {};
                ShowMarker(4 + slot, nullptr);
                continue;
            }
            const Vector3 src = orgCyaVerts_[hand][WatchedSticks][corner];
            sample[slot] = (holder->place.PointToWorld(src * cyaGen_->cyaMag) - orgPosition_) * cyaGen_->animMag + offset;
            if (markers_.empty()) continue;
            // The marker shows the stick's real place, without cyaMag, animMag or the offset.
            const Vector3 shown = holder->place.PointToWorld(src);
            ShowMarker(4 + slot, &shown);
        }
    }
}

void AnimWatcher::Shake(float dt) {
    // The minimum values keep the sticks quivering while the template stands still.
    const float speed = std::max(aveVelo_, cyaGen_->quiverMinVelo) * 0.00001f * cyaGen_->quiverSpeedMag,
                amp = std::max(aveAmp_, cyaGen_->quiverMinAmp);
    for (auto& pattern : quiverers_)
        for (int kind = 0; kind < Kinds; ++kind)
            for (Quiverer& shaker : pattern[size_t(kind)]) {
                shaker.SetSpeedMag(speed);
                shaker.SetAmpMag(amp * (kind == Shift ? cyaGen_->quiverAmpMagT : cyaGen_->quiverAmpMagR));
                shaker.Exec(dt * quiverSpeed * 60);
            }
}

void AnimWatcher::Measure(float dt) {
    baraTimer_ += dt;
    if (baraTimer_ > baraKizami) {
        baraTimer_ = 0;
        const Corners& now = cyaVerts_[size_t((iDelay_ + int(cyaVerts_.size()) - 1) % int(cyaVerts_.size()))];
        // The point measured is midway between the roots of both sticks. At the first measurement
        // `before` is m itself, so the speed starts at 0 and not with a jump from the origin.
        const Vector3 m = (now[0] + now[4]) * 0.5f, before = bara1st_ ? m : baraPosis_[baraPtr_];
        const size_t next = (baraPtr_ + 1) % Measurements;
        // Filling all nine places with m makes the mean equal to m, so the first amplitude is 0
        // too.
        if (std::exchange(bara1st_, false)) baraPosis_.fill(m);
        else baraPosis_[next] = m;
        const Vector3 mean = std::accumulate(baraPosis_.begin(), baraPosis_.end(), Vector3()) / float(Measurements);
        baraAmps_[next] = UtilPelkin::SimpleDistance(m, mean);
        // A move of 0.05 since the last measurement gives 0.05 / 0.1 = 0.5 per second.
        baraVelos_[next] = UtilPelkin::SimpleDistance(m, before) / baraKizami;
        baraPtr_ = next;
        targAmp_ = Mean(baraAmps_);
        targVelo_ = Mean(baraVelos_);
    }
    // The targets change in steps, about every 0.1 s. Smoothing them in every frame keeps the
    // shake from jumping.
    aveAmp_ = Maths::SmoothDamp(aveAmp_, targAmp_, velAmp_, SmoothSeconds, dt);
    aveVelo_ = Maths::SmoothDamp(aveVelo_, targVelo_, velVelo_, SmoothSeconds, dt);
}

void AnimWatcher::late_update2() {
    setDelay();
    // The delays are already up to date here, so DelayOf works even if no person was found.
    if (!silTra_) return;
    const float dt = EarlyAdopter::deltaTime;
    Sample();
    if (cyaGen_->quiverOn) Shake(dt);
    Measure(dt);
}

const AnimWatcher::Corners& AnimWatcher::getDelayedVerts(int iPat) {
    const int count = int(cyaVerts_.size());
    // Adding count keeps the sum from going negative: at the lowest, 0 - 31 + 31 = 0 for a ring of
    // 31.
    const Corners& sample = cyaVerts_[size_t((iDelay_ + cyaIdxs_[size_t(iPat)] + count) % count)];
    for (size_t hand = 0; hand < Hands; ++hand) {
        Quaternion rotation;
        Vector3 shift;
        if (cyaGen_->quiverOn) {
            const auto& shakers = quiverers_[size_t(iPat)];
            rotation = Maths::Euler(shakers[Turn][hand].outv);
            shift = shakers[Shift][hand].outv;
        }
        const Vector3 root = sample[4 * hand];
        delayedVerts_[4 * hand] = root + shift;
        // The corners turn about the root and then move with it, so the stick keeps its shape.
        for (size_t corner = 1; corner < 3; ++corner) delayedVerts_[4 * hand + corner] = rotation * (sample[4 * hand + corner] - root) + root + shift;
    }
    return delayedVerts_;
}

}  // namespace Ovra::Live
