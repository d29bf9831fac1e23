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
constexpr size_t WatchedSticks = 3 - 1;  // the hand with three shows where all are

template <class List>
float Mean(const List& list) {
    return std::accumulate(list.begin(), list.end(), 0.0f) / float(list.size());
}

}  // namespace

// ---- what there is to watch ----

void AnimWatcher::OnWake() {
    cyagen = CyaGen::cyagen;
    const auto fps = float(Application::TargetFrameRate());
    deltas.fill(1 / fps);
    cyaVertss.resize(size_t(fps * 0.5f) + 1);
    for (auto& pattern : quis)
        for (auto& kind : pattern)
            for (Quiverer& shaker : kind) shaker.Init(), shaker.fmMag = 0.2f;
    t0 = float(FrameTime::RealTime());
    ShowRenderers();
    if (cyagen && cyagen->showMarker && cyagen->MarkerBlueprint) MakeMarkers();
    Host()->Walk(Search::All, [&](SceneObject& part) {
        if (&part != Host()) TakeQuads(part);
        return false;
    });
}

void AnimWatcher::TakeQuads(SceneObject& part) {
    static const Pattern sticks("_([LR])(\\d+)$");
    const auto* shape = part.Get<MeshShape>();
    const Mesh* mesh = shape ? shape->mesh.Get() : nullptr;
    if (!mesh || mesh->VertexCount() <= 3) return;
    const bool isPerson = part.Name().find("grid") != std::string::npos;
    std::span<Vector3> target = orgSilVerts;
    if (isPerson) {
        silTra = &part;
        orgPosition = part.place.Position();
    } else {
        const auto found = sticks.Find(part.Name());
        const int count = found ? Numbers::ParseInt(found->Group(2)).value_or(0) : 0;
        if (count < 1 || count > SticksInHand) return;
        const size_t hand = found->Group(1) == "R", index = size_t(count - 1);
        cyaTrass[hand][index] = part.Parent();
        orgCyaVertsss[hand][index].resize(size_t(count) * 4);
        target = orgCyaVertsss[hand][index];
    }
    struct IVV {
        Vector3 mv, gv;  // in the mesh, and as the watcher sees it
    };
    for (size_t first = 0; first + 4 <= std::min(target.size(), mesh->VertexCount()); first += 4) {
        std::array<IVV, 4> quad;
        for (size_t i = 0; i < quad.size(); ++i) {
            const Vector3 v = mesh->Positions()[first + i];
            quad[i] = {v, Place().PointToLocal(part.place.PointToWorld(v))};
        }
        std::ranges::sort(quad, {}, [](const IVV& corner) { return corner.gv.y; });
        if (quad[0].gv.x > quad[1].gv.x) std::swap(quad[0], quad[1]);
        if (quad[2].gv.x > quad[3].gv.x) std::swap(quad[2], quad[3]);
        for (size_t i = 0; i < quad.size(); ++i)
            target[first + i] = isPerson ? quad[i].mv : part.Parent()->place.PointToLocal(part.place.PointToWorld(quad[i].mv));
    }
}

void AnimWatcher::show_anim() {
    animVisible = !animVisible;
    ShowRenderers();
}

void AnimWatcher::ShowRenderers() {
    for (Shape* shape : Host()->GetAllBelow<Shape>()) shape->SetEnabled(animVisible);
}

void AnimWatcher::MakeMarkers() {
    constexpr Color cols[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {1, 1, 1}};
    constexpr size_t Count = 36;
    SceneObject* top = SceneObject::Create("Markers", Host()->Parent());
    for (size_t i = 0; i < Count; ++i) {
        SceneObject* marker = Clone(cyagen->MarkerBlueprint.Get(), top);
        marker->SetName("Marker" + (i < 4 ? std::string("s") : std::to_string(i / 4 - 1)) + std::to_string(i % 4));
        marker->place.SetLocalScale({0.05f, 0.05f, 0.05f});
        marker->SetActive(false);
        if (Shape* shape = marker->Get<Shape>()) shape->OwnMaterial()->SetMainColor(cols[i % 4]);
        Markers.emplace_back(marker);
    }
}

void AnimWatcher::ShowMarker(size_t index, const Vector3* at) {
    if (index >= Markers.size() || !Markers[index]) return;
    Markers[index]->SetActive(at != nullptr);
    if (at) Markers[index]->place.SetPosition(*at);
}

// ---- every frame ----

void AnimWatcher::setDelay() {
    const auto now = float(FrameTime::RealTime());
    deltas[pDelta] = now - std::exchange(t0, now);
    pDelta = (pDelta + 1) % deltas.size();
    const float fps = 1 / std::max(Mean(deltas), 0.0001f);
    const int last = int(cyaVertss.size()) - 1;
    for (size_t j = 0; j < cyaIdxs.size(); ++j) cyaIdxs[j] = -1 - std::clamp(int(float(j) * fps * cyagen->cyaDelay * 0.25f), 0, last);
}

void AnimWatcher::Sample() {
    for (size_t i = 0; i < silVerts.size(); ++i) {
        const Vector3 w = silTra->place.PointToWorld(orgSilVerts[i] * cyagen->silMag);
        silVerts[i] = (w - orgPosition) * cyagen->animMag;
        ShowMarker(i, &w);
    }
    Corners& sample = cyaVertss[size_t(iDelay)];
    iDelay = (iDelay + 1) % int(cyaVertss.size());
    for (size_t hand = 0; hand < Hands; ++hand) {
        const SceneObject* holder = cyaTrass[hand][WatchedSticks];
        Vector3 offset = cyagen->cyaOffset;
        if (hand == 1) offset.x = -offset.x;
        for (size_t corner = 0; corner < 3; ++corner) {
            const size_t slot = hand * 4 + corner;
            if (!holder) {
                sample[slot] = {};
                ShowMarker(4 + slot, nullptr);
                continue;
            }
            const Vector3 src = orgCyaVertsss[hand][WatchedSticks][corner];
            sample[slot] = (holder->place.PointToWorld(src * cyagen->cyaMag) - orgPosition) * cyagen->animMag + offset;
            if (Markers.empty()) continue;
            const Vector3 shown = holder->place.PointToWorld(src);
            ShowMarker(4 + slot, &shown);
        }
    }
}

void AnimWatcher::Shake(float dt) {
    const float speed = std::max(aveVelo, cyagen->quiverMinVelo) * 0.00001f * cyagen->quiverSpeedMag, amp = std::max(aveAmp, cyagen->quiverMinAmp);
    for (auto& pattern : quis)
        for (int kind = 0; kind < Kinds; ++kind)
            for (Quiverer& shaker : pattern[size_t(kind)]) {
                shaker.SetSpeedMag(speed);
                shaker.SetAmpMag(amp * (kind == Shift ? cyagen->quiverAmpMagT : cyagen->quiverAmpMagR));
                shaker.Exec(dt * quiverSpeed * 60);
            }
}

void AnimWatcher::Measure(float dt) {
    baraTimer += dt;
    if (baraTimer > baraKizami) {
        baraTimer = 0;
        const Corners& now = cyaVertss[size_t((iDelay + int(cyaVertss.size()) - 1) % int(cyaVertss.size()))];
        const Vector3 m = (now[0] + now[4]) * 0.5f, before = bara1st ? m : baraPosis[baraPtr];
        const size_t next = (baraPtr + 1) % Measurements;
        if (std::exchange(bara1st, false)) baraPosis.fill(m);
        else baraPosis[next] = m;
        const Vector3 mean = std::accumulate(baraPosis.begin(), baraPosis.end(), Vector3()) / float(Measurements);
        baraAmps[next] = UtilPelkin::SimpleDistance(m, mean);
        baraVelos[next] = UtilPelkin::SimpleDistance(m, before) / baraKizami;
        baraPtr = next;
        targAmp = Mean(baraAmps);
        targVelo = Mean(baraVelos);
    }
    aveAmp = Maths::SmoothDamp(aveAmp, targAmp, velAmp, SmoothSeconds, dt);
    aveVelo = Maths::SmoothDamp(aveVelo, targVelo, velVelo, SmoothSeconds, dt);
}

void AnimWatcher::late_update2() {
    setDelay();
    if (!silTra) return;
    const float dt = EarlyAdopter::deltaTime;
    Sample();
    if (cyagen->quiverOn) Shake(dt);
    Measure(dt);
}

const AnimWatcher::Corners& AnimWatcher::getDelayedVerts(int iPat) {
    const int count = int(cyaVertss.size());
    const Corners& sample = cyaVertss[size_t((iDelay + cyaIdxs[size_t(iPat)] + count) % count)];
    for (size_t hand = 0; hand < Hands; ++hand) {
        Quaternion rotation;
        Vector3 shift;
        if (cyagen->quiverOn) {
            const auto& shakers = quis[size_t(iPat)];
            rotation = Maths::Euler(shakers[Turn][hand].outv);
            shift = shakers[Shift][hand].outv;
        }
        const Vector3 root = sample[4 * hand];
        delayedVerts[4 * hand] = root + shift;
        for (size_t corner = 1; corner < 3; ++corner) delayedVerts[4 * hand + corner] = rotation * (sample[4 * hand + corner] - root) + root + shift;
    }
    return delayedVerts;
}

}  // namespace Ovra::Live
