// Makes tops: shirts, vests, jackets and the upper parts of dresses.
#include "tools/figures/clothes/Pieces.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// How far the chest reaches, at each angle from the front.
float ChestRadius(float angle) {
    constexpr int sectors = 36;
    static const std::vector<float> reaches = [] {
        std::vector<float> far(sectors);
        for (const Vertex& v : FineBody().vertices) {
            if (!IsTrunk(v) || v.at.y < 1.08f || v.at.y > 1.15f) continue;
            const float turn = std::atan2(v.at.x, v.at.z) / (2 * Maths::Pi) + 1;
            float& most = far[size_t(turn * sectors) % sectors];
            most = std::max(most, Maths::Length(Vector2(v.at.x, v.at.z)));
        }
        for (int round = 0; round < 3; ++round) {  // cloth is smooth
            const std::vector<float> last = far;
            for (int i = 0; i < sectors; ++i) far[i] = (last[(i + sectors - 1) % sectors] + 2 * last[i] + last[(i + 1) % sectors]) / 4;
        }
        return far;
    }();
    const float turn = (angle / (2 * Maths::Pi) + 1) * sectors - 0.5f, share = turn - std::floor(turn);
    return reaches[size_t(turn) % sectors] * (1 - share) + reaches[(size_t(turn) + 1) % sectors] * share;
}

struct TopShape {
    std::string_view neck;
    float wider;           // by how much its neckline is wider than that of other tops
    float open, low;       // half the width of the gap in front; the height of its lower end
    float thick, hangs, blouse, hem, sleeves, cuff;

    float InFront(const Vertex& v) const { return std::min(Neckline(v, neck) - wider, Gap(v, open)); }
    float AboveHem(const Vertex& v) const { return v.at.y - low; }
    // How far it is from the skin.
    float Above(const Vertex& v) const {
        if (IsArm(v)) {
            const float t = sleeves > 0 ? Maths::Clamp01(DownArm(v) / sleeves) : 0;
            return thick + cuff * t * t;
        }
        const float inside = hangs > 0 ? ChestRadius(std::atan2(v.at.x, v.at.z)) - Maths::Length(Vector2(v.at.x, v.at.z)) : 0;
        // At the waist, it hangs closer to her sides.
        const float drawn = 1 - 0.8f * SmoothStep(0.02f, 0.07f, std::abs(v.at.x)) * SmoothStep(1.09f, 1.03f, v.at.y);
        const float up = AboveHem(v), waves = 1 + 0.45f * std::sin(4 * std::atan2(v.at.x, v.at.z) + 1) * SmoothStep(0.12f, 0.04f, up);
        const float full = blouse * waves * SmoothStep(hem, hem + 0.030f, up) * SmoothStep(0.13f, 0.05f, up);
        const float gathered = blouse > 0 ? Maths::Lerp(0.25f, 1.0f, SmoothStep(0.5f * hem, hem + 0.040f, up)) : 1;  // its hem is tight
        const float free = SmoothStep(0, 0.025f, InFront(v));  // around the neck, it lies on what is below
        const float loose = hangs * std::max(inside, 0.0f) * SmoothStep(1.12f, 1.07f, v.at.y) * drawn * gathered;
        return Maths::Lerp(std::min(thick, 0.003f), thick, free) + full + loose;
    }
};

}  // namespace

// neck (round high v square sweet bare wide collar), low (height of its lower end), thick, trim, trimAt (all, hem, neck, front: all but the armholes,
// gap), hangs (1: below the chest it falls straight down), blouse (how far it bulges above its hem), open (half the width of a gap in front); sleeves
// (their length: 0..1 of the arm), cuff (how much they widen)
void AddTop(Outfit& outfit, const Details& piece) {
    const std::string_view neck = piece.Choice("neck", {"round", "high", "v", "square", "sweet", "bare", "wide", "collar"});
    const float sleeves = piece.Number("sleeves", 0) * Wrist;
    const bool isBare = neck == "sweet" || neck == "bare", hasSleeves = sleeves > 0;
    // A vest ends where the sleeves below it are sewn on, and outside of the collar.
    const float inward = outfit.hasSleeves && !hasSleeves ? 0.013f : 0;
    const TopShape top{.neck = neck, .wider = neck == "v" || neck == "round" ? 0.8f * inward : 0, .open = piece.Number("open", 0),
                       .low = piece.Number("low", 0.985f), .thick = piece.Number("thick", 0.0035f), .hangs = piece.Number("hangs", 0),
                       .blouse = piece.Number("blouse", 0), .hem = piece.Number("trimWidth", 0.008f), .sleeves = sleeves, .cuff = piece.Number("cuff", 0)};
    const Field front = [=](const Vertex& v) { return std::min(top.InFront(v), top.AboveHem(v)); };
    Trim trim = outfit.TrimOf(piece, 0.008f);
    const std::string_view trimmed = piece.Choice("trimAt", {"all", "hem", "neck", "front", "gap"});
    if (trimmed == "hem") trim.edge = [=](const Vertex& v) { return top.AboveHem(v); };
    if (trimmed == "neck") trim.edge = [=](const Vertex& v) { return top.InFront(v); };
    if (trimmed == "front") trim.edge = front;
    if (trimmed == "gap") trim.edge = [=](const Vertex& v) { return std::min(Gap(v, top.open), top.AboveHem(v)); };
    const auto inside = [=](const Vertex& v) {
        return IsLeg(v) ? front(v) : std::min(front(v), hasSleeves && !isBare ? top.sleeves - DownArm(v) : Armhole(v) - inward);
    };
    Field mitre;
    if (top.open > 0) mitre = [=](const Vertex& v) { return top.AboveHem(v) - std::abs(v.at.x) + top.open; };
    const auto above = [=](const Vertex& v) { return top.Above(v); };
    outfit.Cover({inside, above, outfit.DyeOf(piece["color"]), trim, isBare ? Panel::Bodice : Panel::Shirt, true, mitre});
}

}  // namespace tools::figures
