/*
 * Measures lines by the pixels they colour: the screen is read back after a frame and the shares
 * of all pixels are added up, so that a gap would make the area too small and an overlap a pixel
 * too bright.
 */
#include <cmath>

#include "engine/ui/Polyline.h"
#include "tests/engine/ui/DrawnInterface.h"

namespace engine {
namespace {

using PolylineTest = DrawnInterface;

TEST_F(PolylineTest, ItsPiecesMeetWithoutGapOrOverlap) {
    auto line = SceneObject::Create("line", &canvas->Object())->Add<Polyline>();
    line->SetColor({1, 1, 1, 0.5f});
    line->SetThickness(120);
    // The area that it covers, in pixels.
    auto covered = [&](std::vector<Vector2> points) {
        line->SetPoints(std::move(points));
        run.Step();
        Picture picture = graphics->ReadScreen();
        float area = 0;
        for (int x = 0; x < picture.Width(); ++x) {
            for (int y = 0; y < picture.Height(); ++y) {
                // Half transparent white gives 0.5 where it is drawn once, a share of 1. Drawn
                // twice it would give 0.75, a share of 1.5.
                float share = Color(picture.At(x, y)).r / 0.5f;
                EXPECT_LT(share, 1.02f) << x << ", " << y;
                area += share;
            }
        }
        return area;
    };
    // Each edge fades over a third of its width.
    constexpr float Width = 8;
    // Ten units are a pixel, so the line is 12 pixels thick. Both edges fade over 4 and count
    // half: 4 + 2 + 2 = 8.
    EXPECT_NEAR(covered({{-500, 0}, {500, 0}}), 100 * Width, 10);
    EXPECT_NEAR(covered({{-500, -400}, {0, 400}, {500, -400}}), 2 * std::hypot(50.0f, 80.0f) * Width, 20);
    // A point that comes twice changes nothing.
    EXPECT_NEAR(covered({{-500, 0}, {-500, 0}, {0, 0}, {0, 0}, {0, 400}}), 90 * Width, 10);
    EXPECT_EQ(covered({{100, 100}}), 0);
    EXPECT_EQ(covered({}), 0);
}

}
}
