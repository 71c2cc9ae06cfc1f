#include "engine/render/effects/particle_system.h"
#include "game/player/inventory/shown_hero.h"
#include "game/screens/rewards/hero_presentation_screen.h"
#include "game/widgets/figure_window.h"
#include "templates/character/shown_hero.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/screens/rewards/reward_screen_parts.h"
#include "templates/widgets/figure_windows.h"

namespace game {
namespace {

const LocalizedString kNewHero{"loc_new_hero", "NEW HERO!"};

struct RarityGround {
    HeroSO::RarityType rarity;
    Color top, below;
};
constexpr std::array<RarityGround, 4> kGrounds{{
    {HeroSO::RarityType::Normal, Color::Hex(0x5CC6FF), Color::Hex(0x2458B8)},
    {HeroSO::RarityType::Rare, Color::Hex(0x7BE38A), Color::Hex(0x14806A)},
    {HeroSO::RarityType::Legendary, Color::Hex(0xFFC34A), Color::Hex(0xD2541A)},
    {HeroSO::RarityType::Mythical, Color::Hex(0xD98CFF), Color::Hex(0x5A1FA8)},
}};

CanvasGroup& AddGround(RectTransform& window, const RarityGround& look) {
    RectTransform& ground = AddRect(window, "Ground").Stretch();
    ground.Object().AddComponent<Image>([&](Image& image) {
        image.color = look.top;
        image.style.below = look.below;
    });
    AddIcon(ground, "rays", 2200, Vec2(0.5f), Vec2(0), kWhite.WithAlpha(0.22f));
    return ground.Object().AddComponent<CanvasGroup>();
}

ParticleSystem& AddGlow(SceneObject& stage) {
    SceneObject& object = stage.AddChild("Glow");
    object.SetLocalPosition({0, 0.9f, 0.6f});
    ParticleSystem& stars = AddBurst(object, 40, [](ParticleSystem& burst) {
        MakeSparks(burst, {2, 4}, {0.08f, 0.16f}, {0.3f, 0.5f}, Gradient(kWhite, kSunny));
        burst.shape = ParticleSystem::Shape::Sphere;
        burst.radius = 0.4f;
        burst.playsWhenEnabled = false;
    });
    SetSeenOnStage(object, true);
    return stars;
}

}  // namespace

void AddHeroPresentationScreen(SharedScreens& screens) {
    const ScreenFrame frame = AddScreen(screens.windows, "New hero");
    std::vector<UIHeroPresentationScreen::HeroBG> grounds;
    for (const RarityGround& look : kGrounds)
        grounds.push_back({look.rarity, &AddGround(frame.window, look)});
    frame.column.Object().SetAsLastSibling();

    const Vec2 rest{0, -200};
    RectTransform& picture =
        AddRect(frame.column, "Hero").SetSizeDelta({1140, 1640}).SetAnchoredPosition(rest);
    UIFigureWindow& window =
        AddFigureWindow(picture, {.eye = {0, 2.2f, -6}, .target = {0, 0.81f, 0}, .fieldOfView = 25});
    ShownHero& hero = AddShownHero(*window.stage);
    ParticleSystem& glow = AddGlow(*window.stage);

    const auto line = [&](const char* name, float y, std::string words, float size, Color color) {
        RectTransform& place = AddRect(frame.column, name).SetAnchors({0.5f, 1}).SetSizeDelta({1000, 150});
        return &AddLabel(place.SetAnchoredPosition({0, y}), std::move(words), size, color);
    };
    Text* title = line("Title", -190, kNewHero, kHeadText, kWhite);
    Text* name = line("Name", -308, "", kTitleText, kSunny);
    frame.window.Object().AddComponent<UIHeroPresentationScreen>([&](UIHeroPresentationScreen& screen) {
        screen.heroRectInitialPosition = rest;
        screen.heroRectTransform = &picture;
        screen.figure = &hero;
        screen.screenGlowEffect = &glow;
        screen.newHeroTitle = title;
        screen.heroNameText = name;
        screen.backGrounds = std::move(grounds);
    });
}

}  // namespace game
