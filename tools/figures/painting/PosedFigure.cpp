#include "tools/figures/painting/PosedFigure.h"

#include "tools/figures/body/Body.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

// Bent cloth may come through what lies over it, so each layer hides those below it although it is a little deeper. Pieces follow each other as they
// were put on. Arms, feet and what is above the waist touch other things: they are where they are.
static std::vector<float> SunkLayers(const Part& body) {
    constexpr float apart = 0.005f, most = 0.025f;
    const std::vector<Vertex>& vertices = body.solid.vertices;
    std::vector<int> first = body.solid.Places();  // a corner of the same piece that comes earlier
    const auto firstOf = [&](int corner) {
        while (first[corner] != corner) corner = first[corner] = first[first[corner]];
        return corner;
    };
    for (const Polygon& polygon : body.solid.polygons)
        for (const int corner : polygon.corners) {
            const auto [from, to] = std::minmax({firstOf(corner), firstOf(polygon.corners[0])});
            first[to] = from;
        }
    struct Piece {
        int size = 0;
        float low = 9, wide = 0, outward = 0, sunk = 0;  // outward: how many corners face away from her, less those that face her
    };
    std::vector<Piece> pieces(vertices.size());
    for (size_t i = 0; i < vertices.size(); ++i) {
        Piece& piece = pieces[firstOf(int(i))];
        const Vector3 at = vertices[i].at;
        ++piece.size, piece.low = std::min(piece.low, at.y);
        piece.wide = std::max(piece.wide, vertices[i].bare == Vector3() ? 1 : vertices[i].inside);
        piece.outward += Maths::Dot(body.normals[i], UnitVector(Vector3(at.x, 0, at.z)));
    }
    float above = 0, next = 0;
    for (size_t i = pieces.size(); i-- > 0;) {
        Piece& piece = pieces[i];
        const bool isLining = piece.outward < -0.3f * float(piece.size);  // it lies close below its cloth, which follows
        piece.sunk = std::min(above, most);
        if (isLining) piece.sunk = std::min(next, most) + 0.002f;
        const bool isTrim = piece.wide < 0.025f;  // it is as deep as its cloth
        if (piece.size < 60 || piece.low > 1.02f || !IsTrunk(vertices[i]) || isLining || isTrim) continue;
        next = above, above += apart;
    }
    std::vector<float> sunk;
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Vertex& v = vertices[i];
        const float share = IsTrunk(v) ? SmoothStep(1.12f, 1.05f, v.at.y) : IsLeg(v) ? SmoothStep(0.12f, 0.25f, v.at.y) : 0;
        sunk.push_back(pieces[firstOf(int(i))].sunk * share);
    }
    return sunk;
}

PosedFigure::PosedFigure(const Idol& idol, const Model& head, const Model& body)
    : idol_(idol), head_(head), body_(body), joined_(body.skeleton), skirt_(body.skeleton, body.swaying.skirt) {
    const size_t shared = Skeleton::Standard().bones.size();
    for (size_t i = 0; i < head.skeleton.bones.size(); ++i) {
        if (i < shared) {
            headBones_.push_back(int(i));
            continue;
        }
        Bone bone = head.skeleton.bones[i];
        bone.parent = headBones_[bone.parent];
        headBones_.push_back(int(joined_.bones.size()));
        joined_.bones.push_back(bone);
    }
    sways_.resize(joined_.bones.size());
    const auto mark = [&](const std::vector<SwayChain>& chains, Sways how, bool isOfHead = false) {
        for (const SwayChain& chain : chains)
            for (const int bone : chain.bones) sways_[isOfHead ? headBones_[bone] : bone] = how;
    };
    mark(head.swaying.hair, Sways::Hair, true), mark(body.swaying.skirt, Sways::Skirt), mark(body.swaying.ribbons, Sways::Ribbon);
    binds_ = joined_.Binds();
    sunk_ = SunkLayers(body.parts[0]);
    SetPose(Standing(), 0);
}

void PosedFigure::SetPose(const Pose& pose, float seconds) {
    pose_ = joined_.Rest();
    for (int bone = 0; bone < Bones::Helpers; ++bone) pose_.turns[bone] = Maths::Normalize(pose.turns[bone]), pose_.moves[bone] = pose.moves[bone];
    joined_.Follow(pose_);
    worlds_ = joined_.ToWorld(pose_);
    if (seconds > 0) Hang(seconds);
}

// The end of a swaying bone: a weight, held by the bone's stiffness and kept out of the body.
struct PosedFigure::End {
    Vector3 at, before, way;  // way: from the bone to its end, in the bone's own space
    float length = 0;
    int child = -1;

    // rest: where the bone would be if it were stiff
    void Fall(const Matrix& rest, Sways how, const std::vector<BodyBall>& balls) {
        const Vector3 root = Maths::Point(rest, {}), aim = UnitVector(Maths::Direction(rest, way)), speed = (at - before) * 0.84f;
        const bool isSkirt = how == Sways::Skirt;
        before = at;
        at += speed + aim * (isSkirt ? 0.0060f : 0.0016f) + Vector3(0, -0.0011f, 0);
        if (how == Sways::Ribbon) {  // ribbons lie on the cloth, which is wider than the body
            const Vector3 out = UnitVector(Maths::Direction(rest, {0, 1, 0}));
            at -= out * std::min(0.0f, Maths::Dot(at - root, out));
        } else {
            for (const BodyBall& ball : balls) {
                const Vector3 away = at - ball.at;
                const float distance = Maths::Distance(away, {}), reach = ball.radius + (isSkirt ? 0.012f : 0.016f);
                if (distance < reach && distance > 1e-5f) at = ball.at + away * (reach / distance);
            }
        }
        if (how == Sways::Hair) {  // it bends softly, and low tails don't cross the throat
            constexpr float most = 34;
            const Quaternion bend = Maths::Arc(aim, at - root);
            if (const float bent = Maths::Angle(Quaternion(), bend); bent > most) at = root + Maths::Slerp(Quaternion(), bend, most / bent) * aim;
        }
        at = root + UnitVector(at - root) * length;
    }
    Matrix Turned(const Matrix& rest) const {  // the bone, turned toward its end
        const Vector3 root = Maths::Point(rest, {}), aim = UnitVector(Maths::Direction(rest, way));
        Matrix turned = Maths::Rotation(Maths::Arc(aim, at - root)) * rest;
        turned.m[12] = root.x, turned.m[13] = root.y, turned.m[14] = root.z;
        return turned;
    }
};

// Lets hair and clothes fall for some seconds.
void PosedFigure::Hang(float seconds) {
    std::vector<BodyBall> balls = BodyBalls(joined_, body_.swaying.bow);
    for (BodyBall& ball : balls) ball.at = Maths::Point(worlds_[ball.bone], ball.at);
    const size_t first = Skeleton::Standard().bones.size();
    std::vector<End> ends(joined_.bones.size());
    for (size_t i = first; i < joined_.bones.size(); ++i)
        if (const int parent = joined_.bones[i].parent; parent >= int(first) && ends[parent].child < 0) ends[parent].child = int(i);
    for (End& end : ends) {
        if (end.child < 0) continue;
        end.way = joined_.LocalAt(end.child);
        end.length = Maths::Distance(end.way, {});
        end.at = end.before = Maths::Point(worlds_[end.child], {});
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

void PosedFigure::SetFace(const FaceWeights& face) { face_ = Felt(idol_.temper, face); }

void PosedFigure::LookAt(Vector3 at) {
    const Matrix& head = worlds_[Bones::Head];
    const Quaternion upright = Maths::Inverse(joined_.bones[Bones::Head].turn);
    const auto direction = [&](Vector3 way) { return Maths::Normalize(Maths::Direction(head, upright * way) * 10); };
    const Vector3 way = Maths::Normalize(at - Maths::Point(head, {}));
    const float ahead = std::max(Maths::Dot(way, direction({0, 0, 1})), 0.3f);
    gaze_ = {std::clamp(Maths::Dot(way, direction({-1, 0, 0})) / ahead * 0.12f, -0.075f, 0.075f),
             std::clamp(Maths::Dot(way, direction({0, 1, 0})) / ahead * 0.12f, -0.05f, 0.05f)};
}

// A part of the head or the body, in her shape, with her face and in her pose.
Triangles PosedFigure::Placed(const Part& part, bool isHead, float turn) const {
    const Matrix place = Maths::Rotation(Maths::AngleAxis(turn, {0, 1, 0}));
    std::vector<Matrix> moves;
    for (size_t i = 0; i < worlds_.size(); ++i) moves.push_back(place * worlds_[i] * binds_[i]);
    const std::vector<Vertex>& vertices = part.solid.vertices;
    std::vector<Vector3> positions;
    for (const Vertex& vertex : vertices) positions.push_back(vertex.at);
    const auto shift = [&](const std::vector<Vector3>& moves, float weight) {
        if (weight != 0)
            for (size_t i = 0; i < positions.size(); ++i) positions[i] += moves[i] * weight;
    };
    for (const BlendMove& blend : part.blends) shift(blend.moves, 2 * std::max(0.0f, blend.name.ends_with("_sle") ? 0.5f - idol_.size : idol_.size - 0.5f));
    const std::vector<Color>* const bare = part.name == "face" ? &BareFace(idol_) : nullptr;  // the hair casts its shadow itself
    if (bare)
        for (const auto& [move, percent] : face_) shift(FaceShift(idol_, move), percent / 100);
    Triangles t;
    for (size_t i = 0; i < vertices.size(); ++i) {
        const Weights& weights = vertices[i].weights;
        Matrix sum{{}};
        float total = 0;
        for (const float share : weights.shares) total += share;
        bool isSkirt = false;
        for (int k = 0; k < 8; ++k) {
            if (weights.shares[k] <= 0) continue;
            const int bone = isHead ? headBones_[weights.bones[k]] : weights.bones[k];
            isSkirt |= sways_[bone] == Sways::Skirt;
            for (int n = 0; n < 16; ++n) sum.m[n] += moves[bone].m[n] * weights.shares[k] / total;
        }
        if (isSkirt && skirt_.IsHung()) sum = place * skirt_.MoveOf(vertices[i].at);
        t.at.push_back(Maths::Point(sum, positions[i]));
        t.normals.push_back(Maths::Normalize(Maths::Direction(sum, part.normals[i]) * 10));
        t.smooth.push_back(Maths::Normalize(Maths::Direction(sum, part.smooth[i]) * 10));
        t.colors.push_back(bare ? (*bare)[i] : vertices[i].color);
        t.places.push_back(vertices[i].place);
    }
    for (const std::string& material : part.materials) {
        Look& look = t.surfaces.emplace_back(Surface{LookOf(material, idol_), {}}).look;
        look.isTwoSided = !isHead;
        if (look.glints) look.offset = -gaze_;
    }
    for (const Polygon& polygon : part.solid.polygons) {
        const auto& c = polygon.corners;
        std::vector<uint32_t>& indices = t.surfaces[polygon.material].indices;
        for (const int corner : {c[0], c[1], c[2]}) indices.push_back(uint32_t(corner));
        if (!polygon.IsTriangle())
            for (const int corner : {c[0], c[2], c[3]}) indices.push_back(uint32_t(corner));
    }
    return t;
}

void PosedFigure::Draw(Raster& raster, float turn) const {
    for (const Part& part : body_.parts) {
        Triangles placed = Placed(part, false, turn);
        if (&part == &body_.parts[0]) placed.sunk = sunk_;  // the others are things around her
        raster.Draw(std::move(placed));
    }
    // Hair comes last: Raster lets eyes and brows that were drawn before it show through.
    for (const bool isHair : {false, true})
        for (const Part& part : head_.parts)
            if ((part.name == "hair") == isHair) raster.Draw(Placed(part, true, turn));
}

}  // namespace tools::figures
