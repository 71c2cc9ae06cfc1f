#include "engine/canvas/canvas_group.h"
#include "engine/scene/world.h"
#include "game/core/text/localized_string.h"
#include "game/modes/survival/experience_bar.h"
#include "game/modes/survival/wave_widget.h"
#include "templates/modes/survival/survival.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/look.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {
const LocalizedString kLevelUp{"loc_survival_level_up", "LEVEL UP!"};

constexpr Vec2 kCounter{230, 84}, kCounterPlace{kEdge + 14, -170};  // below the coins
constexpr float kLevelDisc = 116;
constexpr float kLevelUpTop = -230;   // from the upper edge
constexpr float kBannerHeight = 400;  // above the hero
constexpr float kBannerWidth = 590;  // the banner grows to 1.75 times this width, and must stay on the screen

UIExperienceBar& AddExperienceBar(RectTransform& column) {
    RectTransform& place = AddRect(column, "Experience").Stretch();
    RectTransform& burst = AddRect(place, "Level up").SetAnchors({0.5f, 1}).SetSizeDelta(Vec2(360));
    burst.SetAnchoredPosition({0, kLevelUpTop});
    Image& rays = AddIcon(burst, "rays", 520, Vec2(0.5f), Vec2(0), kSunny.WithAlpha(0.8f));
    Image& glow = AddDisc(burst, "Glow", 250, kGreenKey.top.WithAlpha(0.5f));
    Text& words = AddLabel(AddRect(burst, "Words").SetSizeDelta({900, 160}), kLevelUp, kTitleText, kSunny);

    RectTransform& bar = AddTopBar(place, "Bar");
    Image& fill = AddBar(bar);
    RectTransform& badge = AddRect(bar, "Level").SetAnchors({0, 0.5f}).SetSizeDelta(Vec2(kLevelDisc));
    AddDisc(badge, "Disc", kLevelDisc, kGreenKey.top,
            {.below = kGreenKey.below, .outline = 8, .outlineColor = kInk});
    Text& level = AddLabel(AddRect(badge, "Number").Stretch(), "1", kHeadText);
    return place.Object().AddComponent<UIExperienceBar>([&](UIExperienceBar& part) {
        part.fill = &fill;
        part.fillScaleRoot = &bar.Object();
        part.levelText = &level;
        part.levelUpRoot = &burst.Object();
        part.levelUpRaysImage = &rays;
        part.levelUpGlowImage = &glow;
        part.levelUpText = &words;
    });
}

UIWaveWidget& AddWaveWidget(RectTransform& column) {
    RectTransform& place = AddRect(column, "Waves").Stretch();
    RectTransform& counter = AddRect(place, "Counter").Attach({0, 1}).SetSizeDelta(kCounter);
    counter.SetAnchoredPosition(kCounterPlace);
    Text& count = AddCounter(counter, "skull");
    count.fontSize = kHeadText;
    count.Object().Parent()->Rectangle()->SetSizeDelta(kCounter);

    RectTransform& banner = AddRect(place, "Banner").SetSizeDelta({kBannerWidth, 300});
    banner.SetAnchoredPosition({0, kBannerHeight});
    Text& words = AddLabel(AddRect(banner, "Words").Stretch(), "", kBigText, kSunny);
    Text& heading = AddLabel(AddRect(banner, "Heading").Stretch(0, 0, 0, 170), "", kHeadText);
    Text& number = AddLabel(AddRect(banner, "Number").Stretch(0, 0, 110, 0), "", kTitleText, kRedKey.top);
    return place.Object().AddComponent<UIWaveWidget>([&](UIWaveWidget& part) {
        part.waveCounter = &counter.Object();
        part.text = &count;
        part.popup = &banner.Object();
        part.popupCanvasGroup = &banner.Object().AddComponent<CanvasGroup>();
        part.popupText = &words;
        part.waveInText = &heading;
        part.secondsText = &number;
    });
}
}  // namespace

GameModeZombieSurvival::Screens AddSurvivalScreens() {
    RectTransform& canvas = AddCanvas(World::Current().ActiveScene(), "Waves HUD", CanvasOrder::Hud);
    canvas.Object().AddComponent<CanvasGroup>([](CanvasGroup& group) { group.blocksTouches = false; });
    RectTransform& column = AddSafeColumn(canvas);
    return {&AddExperienceBar(column), &AddWaveWidget(column)};
}

}  // namespace game
