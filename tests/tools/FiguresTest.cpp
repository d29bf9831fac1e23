// How texts become poses, and poses motions: hands are where they are told to be, feet don't slide.
#include "tools/figures/Walk.h"

using namespace Figures;

namespace {

Vector3 PlaceOf(const Dialed& dials, int bone) {
    const Skeleton& skeleton = Skeleton::Standard();
    return Maths::Point(skeleton.ToWorld(MakePose(skeleton, dials))[bone], {});
}

}  // namespace

TEST(FiguresTest, PalmsAreWhereTheyAreTold) {
    Dialed dials = Standing();
    const Vector3 shoulders = (PlaceOf(dials, Bones::KataL) + PlaceOf(dials, Bones::KataR)) / 2;
    for (int side : {int(Dials::Left), int(Dials::Right)}) {
        dials[side + Dials::HandOut] = 12, dials[side + Dials::HandUp] = 10, dials[side + Dials::HandAhead] = 20;
        dials[side + Dials::FingersUp] = 1, dials[side + Dials::PalmAhead] = 1, dials[side + Dials::Aim] = 1;
    }
    const Vector3 left = PlaceOf(dials, Bones::TeL), right = PlaceOf(dials, Bones::TeR);
    EXPECT_NEAR(right.x, -left.x, 1e-4f);
    EXPECT_NEAR(right.x, 0.12f, 0.01f);
    EXPECT_NEAR(right.z - shoulders.z, 0.20f, 0.02f);
    // The wrist is below the palm.
    EXPECT_NEAR(right.y - shoulders.y, 0.10f - 0.055f, 0.02f);
    // Mirrored, one hand does what the other did.
    dials[Dials::Right + Dials::HandUp] = 30;
    const Dialed other = Mirrored(dials);
    EXPECT_NEAR(PlaceOf(other, Bones::TeL).y, PlaceOf(dials, Bones::TeR).y, 1e-4f);
}

TEST(FiguresTest, FeetStandWhileTheBodyWalksOn) {
    Walk walk;
    walk.length = 2.4f;
    walk.way = [](float time) { return Vector3(0, 0, 80 * time); };
    walk.steps = {{0, 0.0f, 0.4f}, {1, 0.5f, 0.9f}, {0, 1.0f, 1.4f}, {1, 1.5f, 1.9f}};
    const std::vector<Dialed> frames = Walked(walk, Manner{"plain"});
    // From landing until its heel goes up, the left foot's ball stays.
    const Vector3 landed = PlaceOf(frames[size_t(0.52f * walk.framesPerSecond)], Bones::TsumasakiL), later = PlaceOf(frames[size_t(0.78f * walk.framesPerSecond)], Bones::TsumasakiL);
    EXPECT_LT(Maths::Distance(landed, later), 0.012f);
    EXPECT_LT(std::abs(landed.y - Skeleton::Standard().bones[Bones::TsumasakiL].at.y), 0.01f);
    EXPECT_GT(PlaceOf(frames.back(), Bones::Base).z, 1.85f);
}
