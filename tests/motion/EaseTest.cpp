#include <gtest/gtest.h>

#include "engine/motion/Ease.h"

using namespace engine;

TEST(EaseTest, CurvesRunFromStartToEndWithoutAJump) {
    for (auto& [name, ease] : EnumNames(static_cast<Ease*>(nullptr))) {
        float last = 0;
        for (int i = 0; i <= 1000; ++i) {
            const float now = Eased(ease, float(i) / 1000);
            EXPECT_NEAR(now, last, 0.05f) << name << " at " << i;
            last = now;
        }
        EXPECT_EQ(last, 1) << name;
    }
}

TEST(EaseTest, Values) {
    const struct {
        Ease ease;
        float time, value;
    } cases[] = {
        {Ease::Spring, 0.5f, 1.0514f},    {Ease::OutQuad, 0.25f, 0.4375f},   {Ease::InOutQuart, 0.25f, 0.03125f},
        {Ease::InQuint, 0.5f, 0.03125f},  {Ease::InOutSine, 0.25f, 0.1464f}, {Ease::InExpo, 0.5f, 0.03125f},
        {Ease::InOutCirc, 0.25f, 0.067f}, {Ease::OutBounce, 0.5f, 0.7656f},  {Ease::InBack, 0.2f, -0.0465f},
        {Ease::InOutBack, 0.25f, -0.1f},  {Ease::OutElastic, 0.5f, 1.0156f}, {Ease::InOutElastic, 0.25f, 0.012f},
    };
    for (auto& [ease, time, value] : cases) EXPECT_NEAR(Eased(ease, time), value, 5e-4f) << int(ease);
}
