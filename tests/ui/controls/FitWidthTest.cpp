/*
 * Compares three ways of fitting an area into screens of different widths. Each area is stretched
 * over the canvas with margins of 40 and 100 in all, and the window is then resized while the
 * areas exist, so they have to follow by themselves.
 */
#include "ui/controls/FitWidth.h"

#include "engine/toolkit/Canvas.h"
#include "tests/support/Pictures.h"

using FittedAreas = Pictured;

TEST_F(FittedAreas, FollowTheScreen) {
    SceneObject* root = SceneObject::Create("root");
    root->Add<Canvas>();
    Frames(1);
    const auto make = [&](void (*fit)(SceneObject&)) {
        SceneObject* area = SceneObject::Create("area", root);
        area->place.MakeRect().SetAnchors({0, 0}, {1, 1});
        area->place.Rect()->SetSizeDelta({-40, -100});
        fit(*area);
        return area;
    };
    SceneObject *list = make(Ovra::FitWidth), *middle = make(Ovra::FitScreen), *picture = make(Ovra::FitNarrow);
    const auto isShown = [](const SceneObject* area, Vector2 size) {
        // FitScreen may shrink an area by scaling it, so the visible size is the size times the
        // scale.
        const Vector2 shown = area->place.Rect()->Size() * area->place.LocalScale().x;
        return std::abs(shown.x - size.x) < 0.01f && std::abs(shown.y - size.y) < 0.01f;
    };
    // At 960, the middle area is scaled by 960 / 1280 = 0.75, so its height falls from 620 to 465
    // while it still fills the width. At 1440, the first two stay at 1280 - 40 = 1240, and only
    // the picture grows to 1400.
    const struct {
        int width;
        Vector2 list, middle, picture;
    } screens[] = {
        {960, {920, 620}, {920, 465}, {920, 620}}, {1440, {1240, 620}, {1240, 620}, {1400, 620}}, {1280, {1240, 620}, {1240, 620}, {1240, 620}}};
    for (const auto& screen : screens) {
        Window::Resize(screen.width, 720);
        Frames(1);
        EXPECT_TRUE(isShown(list, screen.list) && isShown(middle, screen.middle) && isShown(picture, screen.picture)) << screen.width;
    }
}
