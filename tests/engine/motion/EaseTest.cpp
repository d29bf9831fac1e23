#include "engine/motion/Ease.h"

#include <cmath>

// The loop checks the curves' ends and symmetries. The table has values computed by hand from the usual easing equations.
TEST(Eases, FollowTheirEquations) {
    for (int i = 0; i <= int(EaseType::InOutBounce); ++i) {
        const Ease ease = EaseType(i);
        EXPECT_NEAR(ease(0), 0, 1e-5) << i;
        EXPECT_NEAR(ease(1), 1, 1e-5) << i;
        if (i == 0) continue;
        // An out curve is the in curve turned by 180 degrees. An in-out curve is the in curve, then the out curve, each at half size,
        // except that back and elastic use other constants in it. An expo curve jumps by a thousandth at its flat end, hence the tolerance.
        const Ease in = EaseType(i - (i - 1) % 3), out = EaseType(int(in.type) + 1), both = EaseType(int(in.type) + 2);
        for (float t : {0.1f, 0.3f, 0.45f}) {
            EXPECT_NEAR(out(t), 1 - in(1 - t), 2e-3) << i;
            EXPECT_NEAR(both(1 - t), 1 - both(t), 2e-3) << i;
            if (in.type < EaseType::InBack || in.type == EaseType::InBounce) {
                EXPECT_NEAR(both(t), in(2 * t) / 2, 2e-3) << i;
            }
        }
    }
    const struct {
        Ease ease;
        float t, value;
    } cases[] = {
        {EaseType::InSine, 0.5f, 0.2928932f},
        {EaseType::InQuad, 0.3f, 0.09f},
        {EaseType::InCubic, 0.3f, 0.027f},
        {EaseType::InQuart, 0.3f, 0.0081f},
        {EaseType::InQuint, 0.3f, 0.00243f},
        {EaseType::InExpo, 0.5f, 0.03125f},
        {EaseType::InCircle, 0.6f, 0.2f},
        {EaseType::InBack, 0.42f, -0.1000f},
        {EaseType::InOutBack, 0.25f, -0.0999f},
        {{EaseType::InBack, 0}, 0.5f, 0.125f},
        {EaseType::OutBounce, 0.5f, 0.765625f},
        // With amplitude 1 and period 0.3, the phase is 0.075, a quarter of the period. At this time, the curve crosses 1.
        {EaseType::OutElastic, 0.075f, 1},
        {EaseType::OutElastic, 0.15f, 1 + 0.35355339f},
        {{EaseType::OutElastic, 2, 0}, 0.025f, 1},  // with amplitude 2, the phase is a twelfth of the period
        {EaseType::InOutElastic, 0.25f, -0.5f * 0.03125f * -0.7660444f},
    };
    for (const auto& c : cases) {
        EXPECT_NEAR(c.ease(c.t), c.value, 1e-3) << int(c.ease.type);
    }
}

TEST(Eases, AreKnownByTheirPublishedNames) {
    EXPECT_EQ(EaseNamed("easeInOutCirc"), EaseType::InOutCircle);
    EXPECT_EQ(EaseNamed("easeInOutBounce"), EaseType::InOutBounce);
    EXPECT_EQ(EaseNamed("EaseInSine"), EaseType::Linear);
    EXPECT_EQ(EaseNamed(""), EaseType::Linear);
}
