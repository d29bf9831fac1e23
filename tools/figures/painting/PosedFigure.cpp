#include "tools/figures/painting/PosedFigure.h"

#include <numeric>
#include <set>

#include "tools/figures/body/Body.h"
#include "tools/figures/painting/Rounding.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// Turns a direction by a matrix that may also scale it a little.
Vector3 Turned(const Matrix& by, Vector3 direction) { return Maths::Normalize(Maths::Direction(by, direction) * 10); }

// Bent cloth may come through what lies over it, so each layer hides those below it although it is a little deeper. Arms, feet and what is above
// the waist touch other things: they are where they are.
ClothLayers LayersOf(const Part& body) {
    constexpr float layer = 0.009f, most = 0.032f, lining = 0.002f;  // a lining lies close below its cloth, which follows
    const std::vector<Vertex>& vertices = body.solid.vertices;
    const int last = std::ranges::max(vertices, {}, &Vertex::layer).layer;
    ClothLayers layers;
    for (const Vertex& v : vertices) {
        const float share = IsTrunk(v) ? SmoothStep(Heights::Armpit - 0.01f, Heights::Waist + 0.05f, v.at.y)
                            : IsLeg(v) ? SmoothStep(0.12f, 0.25f, v.at.y)
                                       : 0;
        layers.sunk.push_back((std::min(layer * float(last - v.layer), most) + (v.isLining ? lining : 0)) * share);
        layers.isLining.push_back(v.isLining);
    }
    return layers;
}

// What a skirt hides on who sits: her hips and most of her thighs, which would come through it where they bulge.
std::vector<bool> BelowLap(const Part& body, float hem) {
    constexpr float longer = 0.10f;                 // so far the skirt reaches further down her thighs when she sits
    constexpr float lowest = 0.84f, waist = 0.95f;  // hems that end above `lowest`, such as those of open skirts, hide nothing
    std::vector<bool> below;
    for (const Vertex& v : body.solid.vertices) {
        const bool isOnBody = v.bare != Vector3() && (IsTrunk(v) || IsLeg(v));
        below.push_back(isOnBody && hem < lowest && v.at.y > hem - longer && v.at.y < waist);
    }
    return below;
}

// The side of her chest on which hair hangs. Wind doesn't blow it across the front: there it would hide her collar and her bow.
struct ChestSide {
    Vector3 middle, outward, ahead;  // of the chest

    void Keep(Vector3& at) const {
        constexpr float least = 0.070f;  // from the middle, in metres
        const Vector3 from = at - middle;
        const float aside = Maths::Dot(from, outward);
        if (aside < least && Maths::Dot(from, ahead) > 0) at += outward * (least - aside);
    }
};

}  // namespace

PosedFigure::PosedFigure(const Idol& idol, const Model& head, const Model& body)
    : idol_(idol), head_(head), body_(body), joined_(body.skeleton), skirt_(body.skeleton, body.swaying.skirt), layers_(LayersOf(body.parts[0])),
      belowLap_(BelowLap(body.parts[0], body.hem)) {
    const size_t shared = Skeleton::Standard().bones.size();
    for (size_t i = 0; i < head.skeleton.bones.size(); ++i) {
        headBones_.push_back(int(i < shared ? i : joined_.bones.size()));
        if (i < shared) continue;
        Bone& bone = joined_.bones.emplace_back(head.skeleton.bones[i]);
        bone.parent = headBones_[bone.parent];
    }
    sways_.resize(joined_.bones.size());
    const auto mark = [&](const std::vector<SwayChain>& chains, Sways kind) {
        for (const SwayChain& chain : chains)
            for (const int bone : chain.bones) sways_[kind == Sways::Hair ? headBones_[bone] : bone] = kind;
    };
    mark(head.swaying.hair, Sways::Hair);
    mark(body.swaying.skirt, Sways::Skirt);
    mark(body.swaying.ribbons, Sways::Ribbon);
    binds_ = joined_.Binds();
    SetPose(Standing(), 0);
}

void PosedFigure::SetPose(const Pose& pose, float seconds) {
    pose_ = joined_.Rest();
    std::copy_n(pose.moves.begin(), Bones::Helpers, pose_.moves.begin());
    for (int bone = 0; bone < Bones::Helpers; ++bone) pose_.turns[bone] = Maths::Normalize(pose.turns[bone]);
    joined_.Follow(pose_);
    worlds_ = joined_.ToWorld(pose_);
    if (seconds > 0) Hang(seconds);
}

// The end of a swaying bone: a weight, held by the bone's stiffness and kept out of the body.
struct PosedFigure::End {
    Vector3 at, before;
    Vector3 direction;  // from the bone to its end, in the bone's own space
    float length = 0;
    float thickness = 0.016f;  // of the hair or cloth around it: how far it stays away from the body
    int child = -1;
    std::optional<ChestSide> side;  // of long hair

    // In one step. rest: where the bone would be if it were stiff
    void Fall(const Matrix& rest, Sways kind, const std::vector<BodyBall>& balls) {
        const Vector3 root = Maths::Point(rest, {}), aim = UnitVector(Maths::Direction(rest, direction)), speed = (at - before) * 0.84f;
        const bool isSkirt = kind == Sways::Skirt;
        before = at;
        at += speed + aim * (isSkirt ? 0.0060f : 0.0016f) + Vector3(0, -0.0011f, 0);
        if (kind == Sways::Ribbon) {  // ribbons lie on the cloth, which is wider than the body
            const Vector3 outward = UnitVector(Maths::Direction(rest, {0, 1, 0}));
            at -= outward * std::min(0.0f, Maths::Dot(at - root, outward));
        } else KeepOutside(root, balls);
        if (side) side->Keep(at);
        if (kind == Sways::Hair) {  // it bends softly, and low tails don't cross the throat
            constexpr float most = 34;
            const Quaternion bend = Maths::Arc(aim, at - root);
            if (const float bent = Maths::Angle(Quaternion(), bend); bent > most) at = root + Maths::Slerp(Quaternion(), bend, most / bent) * aim;
        }
        at = root + UnitVector(at - root) * length;
    }
    // Its middle, too: a lock beside her face would cut through the chin.
    void KeepOutside(Vector3 root, const std::vector<BodyBall>& balls) {
        for (const float share : {0.5f, 1.0f})
            for (const BodyBall& ball : balls) {
                const Vector3 from = Maths::Lerp(root, at, share) - ball.at;
                const float distance = Maths::Length(from), least = ball.radius + thickness;
                if (distance < least && distance > 1e-5f) at += from * ((least / distance - 1) / share);
            }
    }
    Matrix Turned(const Matrix& rest) const {  // the bone, turned toward its end
        const Vector3 root = Maths::Point(rest, {}), aim = UnitVector(Maths::Direction(rest, direction));
        Matrix turned = Maths::Rotation(Maths::Arc(aim, at - root)) * rest;
        std::copy_n(&rest.m[12], 3, &turned.m[12]);
        return turned;
    }
};

// Lets hair and clothes fall for some seconds.
void PosedFigure::Hang(float seconds) {
    std::vector<BodyBall> balls = BodyBalls(joined_, head_.swaying.cheeks, body_.swaying.bow);
    for (BodyBall& ball : balls) ball.at = Maths::Point(worlds_[ball.bone], ball.at);
    const size_t first = Skeleton::Standard().bones.size();
    std::vector<End> ends(joined_.bones.size());
    for (size_t i = first; i < joined_.bones.size(); ++i)
        if (const int parent = joined_.bones[i].parent; parent >= int(first) && ends[parent].child < 0) ends[parent].child = int(i);
    for (End& end : ends) {
        if (end.child < 0) continue;
        end.direction = joined_.LocalAt(end.child);
        end.length = Maths::Length(end.direction);
        end.at = end.before = Maths::Point(worlds_[end.child], {});
    }
    for (const SwayChain& chain : body_.swaying.skirt)
        for (const int bone : chain.bones) ends[bone].thickness = 0.012f;
    const Matrix chest = worlds_[Bones::Chest] * binds_[Bones::Chest];
    for (const SwayChain& chain : head_.swaying.hair) {
        const Vector3 tip = joined_.bones[headBones_[chain.bones.back()]].at;
        std::optional<ChestSide> side;
        if (std::abs(tip.x) > 0.05f && tip.y < Heights::Shoulders)
            side = {Maths::Point(chest, {0, Heights::Chest, 0}), Maths::Direction(chest, {std::copysign(1.0f, tip.x), 0, 0}),
                    Maths::Direction(chest, {0, 0, 1})};
        for (const int bone : chain.bones) {
            ends[headBones_[bone]].thickness = std::max(0.016f, chain.radius - 0.002f);  // tails are thicker than locks
            ends[headBones_[bone]].side = side;
        }
    }
    for (int step = 0; step < int(seconds * 60); ++step)
        for (size_t i = first; i < joined_.bones.size(); ++i) {
            const Bone& bone = joined_.bones[i];
            if (bone.name.find("__") != std::string::npos) continue;  // it follows other bones: see Skeleton::Follow
            const Matrix rest = worlds_[bone.parent] * Maths::Transform(pose_.moves[i], joined_.LocalTurn(int(i)), {1, 1, 1});
            if (ends[i].child >= 0) ends[i].Fall(rest, sways_[i], balls);
            worlds_[i] = ends[i].child >= 0 ? ends[i].Turned(rest) : rest;
        }
    skirt_.Fall(worlds_, binds_);
}

float PosedFigure::CrownHeight() const {
    constexpr float thick = 0.97f;  // the share of vertices up to this height
    const float joint = Maths::Point(head_.skeleton.ToWorld(head_.skeleton.Rest())[Bones::Head], {}).y;
    std::vector<float> heights;
    for (const Part& part : head_.parts)
        if (part.name == "hair")
            for (const Vertex& vertex : part.solid.vertices) heights.push_back(vertex.at.y - joint);
    const auto highest = heights.begin() + int(float(heights.size()) * thick);
    std::nth_element(heights.begin(), highest, heights.end());
    return *highest;
}

void PosedFigure::SetFace(const FaceWeights& face) { face_ = Felt(idol_.temper, face); }

void PosedFigure::LookAt(Vector3 at) {
    const Matrix& head = worlds_[Bones::Head];
    const Quaternion upright = Maths::Inverse(joined_.bones[Bones::Head].turn);
    const Vector3 toPoint = Maths::Normalize(at - Maths::Point(head, {}));
    const auto along = [&](Vector3 axis) { return Maths::Dot(toPoint, Turned(head, upright * axis)); };
    const float ahead = std::max(along({0, 0, 1}), 0.3f);
    gaze_ = {std::clamp(along({-1, 0, 0}) / ahead * 0.12f, -0.075f, 0.075f), std::clamp(along({0, 1, 0}) / ahead * 0.12f, -0.05f, 0.05f)};
}

// The positions of a part's vertices in her shape and with her face, but not yet in her pose.
std::vector<Vector3> PosedFigure::ShapedPositions(const Part& part) const {
    std::vector<Vector3> positions;
    for (const Vertex& vertex : part.solid.vertices) positions.push_back(vertex.at);
    const auto shift = [&](const std::vector<Vector3>& moves, float weight) {
        if (weight == 0) return;
        for (size_t i = 0; i < positions.size(); ++i) positions[i] += moves[i] * weight;
    };
    for (const BlendMove& blend : part.blends)
        shift(blend.moves, 2 * std::max(0.0f, blend.name.ends_with("_sle") ? 0.5f - idol_.size : idol_.size - 0.5f));
    if (part.name == "face")
        for (const auto& [move, percent] : face_) shift(FaceShift(idol_, move), percent / 100);
    return positions;
}

// The materials of a part, and its triangles.
std::vector<Surface> PosedFigure::SurfacesOf(const Part& part) const {
    std::vector<Surface> surfaces;
    for (const std::string& material : part.materials) {
        Look& look = surfaces.emplace_back(LookOf(material, idol_)).look;
        if (look.glints) look.offset = -gaze_;
    }
    for (const auto& [corners, material] : part.solid.polygons) {
        const auto& [a, b, c, d] = corners;
        std::vector<uint32_t>& indices = surfaces[material].indices;
        for (const int corner : {a, b, c}) indices.push_back(uint32_t(corner));
        if (c == d) continue;
        for (const int corner : {a, c, d}) indices.push_back(uint32_t(corner));
    }
    return surfaces;
}

// A forearm's twist is shared by several bones. Where their moves are blended, the arm would be thin. This returns a move that keeps a vertex as far
// from the arm's middle line as it is at rest. at: its position at rest
static Matrix KeepingWidth(const Matrix& blended, Vector3 at) {
    const Bone& arm = Skeleton::Standard().bones[at.x > 0 ? Bones::UpperArmR : Bones::UpperArmL];  // at rest, arms are straight
    const Vector3 along = arm.turn * Vector3(1, 0, 0), across = arm.turn * Vector3(0, 1, 0), middle = arm.at + along * Maths::Dot(at - arm.at, along);
    const Quaternion turn = Frame(Maths::Direction(blended, along), Maths::Direction(blended, across)) * Maths::Inverse(Frame(along, across));
    return Maths::Translation(Maths::Point(blended, middle)) * Maths::Rotation(turn) * Maths::Translation(-middle);
}

static bool IsOfForearm(int bone) {
    static const std::set<int> bones = [](const Skeleton& s) {
        std::set<int> all;
        for (const char* name : {"UDE", "UDE_MD", "TEKUBI", "TE"})
            for (const int side : {0, 1}) all.insert(s.Find(name + Bones::SuffixOf(side)));
        return all;
    }(Skeleton::Standard());
    return bones.contains(bone);
}

// The thumb isn't one: it lies apart, and a line around its root would cut it off from the hand.
static bool IsOfFinger(int bone) {
    constexpr int perHand = Bones::FingersR - Bones::FingersL;
    const int inHand = (bone - Bones::FingersL) % perHand;
    return bone >= Bones::FingersL && bone < Bones::Helpers && inHand >= Bones::Index && inHand != Bones::InPalm;
}

// How its bones move a vertex. moveOf(bone): how one of those moves that its part knows
static Matrix Blended(const Weights& weights, const auto& moveOf) {
    Matrix sum{{}};
    const float total = std::accumulate(weights.shares.begin(), weights.shares.end(), 0.0f);
    for (size_t k = 0; k < weights.shares.size(); ++k)
        if (const float share = weights.shares[k]; share > 0) {
            const Matrix& move = moveOf(weights.bones[k]);
            for (int n = 0; n < 16; ++n) sum.m[n] += move.m[n] * share / total;
        }
    return sum;
}

// Joins a part's vertices with the bones. bones: the joined skeleton's numbers of those that the part knows
Triangles PosedFigure::Placed(const Part& part, const std::vector<int>& bones, float turn) const {
    constexpr float skirtFold = 0.10f;  // lines along the folds of a skirt would look like scratches
    const Matrix place = Maths::Rotation(Maths::AngleAxis(turn, {0, 1, 0}));
    std::vector<Matrix> moves;
    for (size_t i = 0; i < worlds_.size(); ++i) moves.push_back(place * worlds_[i] * binds_[i]);
    // Whether a bone that moves a vertex by more than this share is one of these
    const auto isMovedBy = [&](const Weights& weights, const auto& isOne, float least = 0) {
        for (size_t k = 0; k < weights.shares.size(); ++k)
            if (weights.shares[k] > least && isOne(bones[weights.bones[k]])) return true;
        return false;
    };
    const std::vector<Vector3> positions = ShapedPositions(part);
    const std::vector<Color>* const bare = part.name == "face" ? &BareFace(idol_) : nullptr;  // the hair casts its shadow itself
    Triangles t{.surfaces = SurfacesOf(part)};
    for (size_t i = 0; i < positions.size(); ++i) {
        const Vertex& vertex = part.solid.vertices[i];
        const auto isOfSkirt = [&](int bone) { return sways_[bone] == Sways::Skirt; };
        const bool isForearm = !isMovedBy(vertex.weights, [](int bone) { return !IsOfForearm(bone); });
        const bool isHung = skirt_.IsHung() && isMovedBy(vertex.weights, isOfSkirt);
        const Matrix hung = isHung ? place * skirt_.MoveOf(vertex.at - vertex.across) : Matrix();  // flowers keep their form
        Matrix move = Blended(vertex.weights, [&](int bone) -> const Matrix& {
            const int joined = bones[bone];
            return isHung && (joined == Bones::Hips || sways_[joined] == Sways::Skirt) ? hung : moves[joined];
        });
        if (isForearm) move = KeepingWidth(move, vertex.at);
        t.at.push_back(Maths::Point(move, positions[i]));
        t.normals.push_back(Turned(move, part.normals[i]));
        t.smooth.push_back(Turned(move, part.smooth[i]));
        t.colors.push_back(bare ? (*bare)[i] : vertex.color);
        t.uvs.push_back(vertex.uv);
        const bool isFinger = isMovedBy(vertex.weights, IsOfFinger);
        const bool isBelowBelt = isMovedBy(vertex.weights, isOfSkirt, 0.01f);  // at the belt, they move it less: see SkirtLayers::Swinging
        t.folds.push_back(isBelowBelt ? skirtFold : isFinger ? Triangles::FingerFold : Triangles::UsualFold);
    }
    return t;
}

// Removes the triangles of which all corners are in `what`, and returns them.
static std::vector<uint32_t> TakeOut(std::vector<uint32_t>& indices, const std::vector<bool>& what) {
    std::vector<uint32_t> kept, taken;
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        std::vector<uint32_t>& to = what[indices[i]] && what[indices[i + 1]] && what[indices[i + 2]] ? taken : kept;
        to.insert(to.end(), &indices[i], &indices[i] + 3);
    }
    indices = std::move(kept);
    return taken;
}

// Linings are seen from inside alone: else they would come through the cloth where it is folded.
static void ShowInside(std::vector<Surface>& surfaces, const std::vector<bool>& isLining) {
    for (size_t i = 0, count = surfaces.size(); i < count; ++i) {
        Surface lining{surfaces[i].look, TakeOut(surfaces[i].indices, isLining)};
        lining.look.isTwoSided = false;
        if (!lining.indices.empty()) surfaces.push_back(std::move(lining));
    }
}

void PosedFigure::Draw(Raster& raster, float turn) const {
    std::vector<int> bodyBones(body_.skeleton.bones.size());
    std::iota(bodyBones.begin(), bodyBones.end(), 0);
    for (const Part& part : body_.parts) {
        Triangles placed = Placed(part, bodyBones, turn);
        const bool isBody = &part == &body_.parts[0];  // the others are things around her
        for (Surface& surface : placed.surfaces) {
            surface.look.isTwoSided = true;
            if (!isBody) surface.look.stuff = Stuff::Thing;
        }
        if (isBody) {
            placed.sunk = layers_.sunk;
            ShowInside(placed.surfaces, layers_.isLining);
        }
        if (isBody && skirt_.IsOnLap())
            for (Surface& surface : placed.surfaces) TakeOut(surface.indices, belowLap_);
        MakeRound(placed, part.solid.Welds(), 0.3f * raster.PixelSize());
        raster.Draw(std::move(placed));
    }
    // Hair comes last: Raster lets eyes and brows that were drawn before it show through.
    for (const bool isHair : {false, true})
        for (const Part& part : head_.parts)
            if ((part.name == "hair") == isHair) raster.Draw(Placed(part, headBones_, turn));
}

std::vector<Vector3> PosedFigure::HeldPoints() const {
    std::vector<Vector3> points;
    for (size_t i = 1; i < body_.parts.size(); ++i)
        for (const Vertex& vertex : body_.parts[i].solid.vertices)
            if (const int bone = vertex.weights.bones[0]; bone != Bones::Root)
                points.push_back(Maths::Point(worlds_[bone] * binds_[bone], vertex.at));
    return points;
}

std::vector<Patch> PosedFigure::Patches() const {
    std::vector<int> bodyBones(body_.skeleton.bones.size());
    std::iota(bodyBones.begin(), bodyBones.end(), 0);
    std::vector<Patch> patches;
    const auto armOf = [&](int bone) {
        while (bone >= 0 && bone != Bones::UpperArmL && bone != Bones::UpperArmR) bone = joined_.bones[bone].parent;
        return bone == Bones::UpperArmL ? Patch::LeftArm : bone == Bones::UpperArmR ? Patch::RightArm : Patch::Trunk;
    };
    const auto add = [&](const Part& part, const std::vector<int>& bones, const auto& ownerOf, const std::vector<bool>& isLeftOut) {
        const Triangles placed = Placed(part, bones, 0);
        for (const Surface& surface : placed.surfaces)
            for (size_t i = 0; i + 2 < surface.indices.size(); i += 3) {
                const uint32_t* const c = &surface.indices[i];
                if (!isLeftOut.empty() && isLeftOut[c[0]]) continue;
                patches.push_back({{placed.at[c[0]], placed.at[c[1]], placed.at[c[2]]},
                                   UnitVector(placed.smooth[c[0]] + placed.smooth[c[1]] + placed.smooth[c[2]]),
                                   ownerOf(part.solid.vertices[c[0]])});
            }
    };
    add(body_.parts[0], bodyBones, [&](const Vertex& vertex) { return armOf(vertex.weights.bones[0]); }, layers_.isLining);
    for (size_t i = 1; i < body_.parts.size(); ++i)
        add(body_.parts[i], bodyBones, [](const Vertex& vertex) { return vertex.weights.bones[0] == Bones::Root ? Patch::Seat : Patch::Prop; }, {});
    for (const Part& part : head_.parts) add(part, headBones_, [&](const Vertex&) { return part.name == "hair" ? Patch::Hair : Patch::Face; }, {});
    return patches;
}

}  // namespace tools::figures
