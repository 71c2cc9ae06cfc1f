#include "engine/canvas/canvas_group.h"
#include "engine/scene/world.h"
#include "game/modes/infection/infection_progress_bar.h"
#include "templates/modes/infection/infection.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/look.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {
constexpr float kRim = 6;
constexpr float kIcon = 116, kCrown = 64, kFlare = 90;

// One side's progress: zombies fill the bar from the left, saved hostages from the right.
UIZombieInfectionProgressBar::FxData AddSide(RectTransform& bar, Image& progress, bool left,
                                             std::string_view icon, Color color) {
    UIZombieInfectionProgressBar::FxData side;
    progress.fillClockwise = left;
    progress.fillAmount = 0;
    side.progress = &progress;
    side.progressFx = &AddDisc(bar, "Flare", kFlare, color.WithAlpha(0));

    RectTransform& badge = AddRect(bar, std::string(icon));
    badge.SetAnchors({left ? 0 : 1, 0.5f}).SetSizeDelta(Vec2(kIcon));
    Image& glow = AddIcon(badge, "rays", kIcon * 2.4f, Vec2(0.5f), Vec2(0), kSunny.WithAlpha(0.8f));
    side.glow = &glow.Object();
    side.icon = &AddDisc(badge, "Disc", kIcon, color, {.outline = 8, .outlineColor = kInk});
    AddIcon(side.icon->Rectangle(), icon, kIcon * 0.7f);
    Image& crown = AddIcon(badge, "star", kCrown, {0.5f, 1}, {0, -12});
    side.crown = &crown.Object();
    side.glow->SetActive(false);
    side.crown->SetActive(false);
    return side;
}
}  // namespace

UIZombieInfectionProgressBar* AddInfectionBar() {
    RectTransform& canvas = AddCanvas(World::Current().ActiveScene(), "Infection HUD", CanvasOrder::Hud);
    canvas.Object().AddComponent<CanvasGroup>([](CanvasGroup& group) { group.blocksTouches = false; });
    RectTransform& place = AddTopBar(AddSafeColumn(canvas), "Infection");
    Image& turned = AddBar(place, kVioletKey.top, kVioletKey.below);
    RectTransform& savedPart = AddRect(place, "Saved").Stretch(kRim, kRim, kRim, kRim);
    Image& saved = savedPart.Object().AddComponent<Image>([&](Image& fill) {
        fill.color = kGreenKey.top;
        fill.style = {.radius = place.Size().y, .below = kGreenKey.below};
        fill.fill = ImageFill::Horizontal;
        fill.raycastTarget = false;
    });
    return &place.Object().AddComponent<UIZombieInfectionProgressBar>([&](UIZombieInfectionProgressBar& bar) {
        bar.zombie = AddSide(place, turned, true, "skull", kVioletKey.below);
        bar.hostage = AddSide(place, saved, false, "person", kGreenKey.below);
    });
}

}  // namespace game
