#include <numbers>

#include "engine/ui/Backdrop.h"
#include "tests/engine/ui/DrawnInterface.h"

namespace engine {
namespace {

// Half transparent, so that a gap or an overlap shows.
class BackdropTest : public DrawnInterface {
protected:
    void SetUp() override {
        DrawnInterface::SetUp();
        backdrop->Element().SetAnchor(Anchor::Fill);
        backdrop->SetColor({1, 1, 1, 0.5f});
    }

    // The size of what is not covered, in pixels; what is half covered counts half.
    float Open() {
        run.Step();
        Picture picture = graphics->ReadScreen();
        float open = 0;
        for (int x = 0; x < picture.Width(); ++x) {
            for (int y = 0; y < picture.Height(); ++y) {
                float covered = Color(picture.At(x, y)).r / 0.5f;
                EXPECT_LT(covered, 1.02f) << x << ", " << y;
                open += 1 - covered;
            }
        }
        return open;
    }

    Ref<Backdrop> backdrop = SceneObject::Create("backdrop", &canvas->Object())->Add<Backdrop>();
};

TEST_F(BackdropTest, ItCoversAllButItsHole) {
    EXPECT_NEAR(Open(), 0, 100);
    backdrop->SetHole({100, -200, 600, 400});
    // Its soft edge, of two pixels, lies within.
    EXPECT_NEAR(Open(), 58 * 38, 100);
    EXPECT_EQ(Seen({1360, 540}).r, 0);
    EXPECT_NEAR(Seen({1360, 770}).r, 0.5f, 0.01f);
    backdrop->SetHoleShape(HoleShape::Ellipse);
    EXPECT_NEAR(Open(), std::numbers::pi * 29 * 19, 100);
    EXPECT_EQ(Seen({1360, 540}).r, 0);
    EXPECT_NEAR(Seen({1100, 360}).r, 0.5f, 0.01f);
    // Half of it lies beyond the edge.
    backdrop->SetHole({660, -200, 600, 400});
    EXPECT_NEAR(Open(), std::numbers::pi * 29 * 19 / 2, 100);
    backdrop->SetHole({2000, 0, 600, 400});
    EXPECT_NEAR(Open(), 0, 100);
}

TEST_F(BackdropTest, ItIsOneDrawCallAndBuiltOnlyWhenItsHoleMoves) {
    auto uploads = [this](const Rect& hole) {
        backdrop->SetHole(hole);
        run.Step();
        EXPECT_EQ(graphics->Counts().drawCalls, 1);
        return graphics->Counts().uploads;
    };
    backdrop->SetHoleShape(HoleShape::Ellipse);
    uploads({0, 0, 200, 200});
    EXPECT_EQ(uploads({0, 0, 200, 200}), 0);
    EXPECT_GT(uploads({10, 0, 200, 200}), 0);
}

}
}
