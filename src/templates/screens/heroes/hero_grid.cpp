#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/scroll_view.h"
#include "game/core/features/quests.h"
#include "game/core/text/localized_constants.h"
#include "game/screens/heroes/hero_ability.h"
#include "game/screens/heroes/hero_choose_element.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/screens/heroes/hero_star.h"
#include "game/widgets/lock.h"
#include "templates/screens/heroes/hero_menu_parts.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {

constexpr Vec2 kCard{492, 480};
constexpr float kStar = 62;

using Ground = UIHeroChooseElement::HeroRarityGround;
using Rarity = HeroSO::RarityType;
const std::vector<Ground> kUnselected{
    {Rarity::Normal, Color::Hex(0x5CC6FF), Color::Hex(0x2458B8)},
    {Rarity::Rare, Color::Hex(0x7BE38A), Color::Hex(0x14806A)},
    {Rarity::Legendary, Color::Hex(0xFFC34A), Color::Hex(0xD2541A)},
    {Rarity::Mythical, Color::Hex(0xD98CFF), Color::Hex(0x5A1FA8)},
};
constexpr float kSelectedLight = 0.45f;  // fraction of white in the background of the selected hero

std::vector<Ground> Selected() {
    std::vector<Ground> grounds = kUnselected;
    for (Ground& ground : grounds) ground.top = Lerp(ground.top, kWhite, kSelectedLight);
    return grounds;
}

void RegisterStars() {
    if (Icons::Has("hero_star_empty")) return;
    const auto star = [](const char* name, Color top, Color below) {
        Icons::Register(name, [=](Drawing& d) {
            d.Fill(Contour::Star(50, 48, 5, 46, 22, 5), top, below);
            d.Rim(6, kInk);
        });
    };
    star("hero_star_empty", kNight, kNight);
    star("hero_star_master", Color::Hex(0xFF9BD8), Color::Hex(0xD22A8C));
}

struct Bar {
    SceneObject& root;
    Image& fill;
    Text& counter;
};
Bar AddProgress(RectTransform& card) {
    RectTransform& place = AddRect(card, "Progress").SetAnchors({0.5f, 0}).SetSizeDelta({380, 60});
    Image& fill = AddBar(place.SetAnchoredPosition({0, 52}));
    return {place.Object(), fill, AddLabel(AddRect(place, "Counter").Stretch(), "", kBodyText)};
}

std::optional<UIHeroChooseElement::Progress> QuestProgress(HeroType hero) {
    if (!Quests::Get().IsHeroToUnlock(hero)) return {};
    return UIHeroChooseElement::Progress{Quests::Get().GetCurrentBarProgress(),
                                         Quests::Get().GetMaxBarProgress()};
}

const Template& HeroCard() {
    static const Template made{
        "Hero", [](SceneObject& object) {
            RectTransform& card = object.AddComponent<RectTransform>().SetSizeDelta(kCard);
            RectTransform& seen = AddSeenPart(card);
            AddCard(AddRect(seen, "Locked").Stretch());
            RectTransform& ground = AddRect(seen, "Ground").Stretch();
            Image& bg = ground.Object().AddComponent<Image>([](Image& image) {
                image.style = {.radius = 36, .outline = 8, .outlineColor = kWhite};
                image.raycastTarget = false;
            });
            const auto glow = [&](Color color) {
                return &AddIcon(seen, "glow", 460, Vec2(0.5f), {0, 40}, color);
            };
            Image* blick = glow(kSunny.WithAlpha(0.7f));
            Image* gradient = glow(kVioletKey.top);
            Image* glowLocked = glow(kVioletKey.below.WithAlpha(0.5f));
            Image* glowUnlocked = glow(kWhite.WithAlpha(0.5f));
            Image& hero = AddIcon(seen, "outfit_default", 290, Vec2(0.5f), {0, 56});
            RectTransform& line =
                AddRect(seen, "Name").SetAnchors({0.5f, 0}).SetSizeDelta({kCard.x - 30, 64});
            Text& name = AddLabel(line.SetAnchoredPosition({0, 112}), "", kBodyText);

            std::vector<Ref<UIHeroStar>> stars;
            for (int i = 0; i < 5; ++i) {
                UIHeroStar& star = AddHeroStar(seen, {(static_cast<float>(i) - 2) * (kStar + 8), 0}, kStar);
                star.Object().Rectangle()->SetAnchors({0.5f, 0});
                star.Object().Rectangle()->SetAnchoredPosition(
                    {(static_cast<float>(i) - 2) * (kStar + 8), 48});
                stars.push_back(&star);
            }
            const Bar missions = AddProgress(seen);
            RectTransform& event = AddRect(seen, "Event").Stretch();
            const Bar shards = AddProgress(event);
            Image& shard = AddIcon(event, "shard", 66, {0.5f, 0}, {-50, 50});
            RectTransform& amount = AddRect(event, "Shards").SetAnchors({0.5f, 0}).SetSizeDelta({140, 60});
            Text& held = AddLabel(amount.SetAnchoredPosition({40, 50}), "", kBodyText);
            UILock& lock = AddLock(seen, 140);
            SceneObject& badge = AddBadge(seen);
            // Inside the card, so that the edge of the list doesn't cut the badge.
            badge.Rectangle()->SetAnchoredPosition({-16, -28});

            UIButton& button = MakeButton(card, seen);
            button.soundType = UIButton::SoundType::None;  // the grid plays the click when it closes
            object.AddComponent<UIHeroChooseElement>([&](UIHeroChooseElement& part) {
                part.lockedColor = Color::Hex(0x3A4678);
                part.stars = std::move(stars);
                part.bgImage = &bg;
                part.heroImage = &hero;
                part.uiLock = &lock;
                part.notifyImage = &badge;
                part.blickImage = blick;
                part.nameText = &name;
                part.chooseButton = &button;
                part.unselectedBackground = kUnselected;
                part.selectedBackground = Selected();
                part.missionProgress = {&missions.root, &missions.fill, &missions.counter};
                part.eventProgress = {.eventParts = &event.Object(),
                                      .progressBar = &shards.fill,
                                      .progressBarRoot = &shards.root,
                                      .progressTextBar = &shards.counter,
                                      .cardGlowLocked = glowLocked,
                                      .cardGlowUnlocked = glowUnlocked,
                                      .backGradient = gradient,
                                      .shardsIcon = &shard,
                                      .progressTextShards = &held};
                part.questProgress = QuestProgress;
            });
        }};
    return made;
}

}  // namespace

UIHeroStar& AddHeroStar(RectTransform& parent, Vec2 position, float size, UIHeroAbility* ability) {
    RegisterStars();
    RectTransform& place = AddRect(parent, "Star").SetSizeDelta(Vec2(size)).SetAnchoredPosition(position);
    return place.Object().AddComponent<UIHeroStar>([&](UIHeroStar& star) {
        star.uiAbility = ability;
        star.starImage = &AddIcon(place, "hero_star_empty", size);
        star.empty = Icons::Get("hero_star_empty");
        star.full = Icons::Get("star");
        star.masterFull = Icons::Get("hero_star_master");
    });
}

UIHeroAbility& AddHeroAbility(RectTransform& parent, Vec2 position, float size) {
    RectTransform& tile = AddRect(parent, "Ability").SetSizeDelta(Vec2(size)).SetAnchoredPosition(position);
    Image& ground = tile.Object().AddComponent<Image>([=](Image& image) {
        image.style = {.radius = size / 5, .outline = size / 20, .outlineColor = kInk};
    });
    Image& icon = AddIcon(tile, "gift", size * 0.8f);
    RectTransform& dark = AddRect(tile, "Cover").Stretch();
    Image& cover = dark.Object().AddComponent<Image>([=](Image& image) {
        image.color = kNight.WithAlpha(0.4f);
        image.style.radius = size / 5;
        image.raycastTarget = false;
    });
    Image& tick = AddIcon(tile, "check", size * 0.36f, {1, 0}, {-size * 0.1f, size * 0.1f}, kGreenKey.top);
    return tile.Object().AddComponent<UIHeroAbility>([&](UIHeroAbility& ability) {
        ability.button = &MakeButton(tile, tile);
        ability.backgroundImage = &ground;
        ability.iconImage = &icon;
        ability.tickImage = &tick;
        ability.lockedDummyImage = &cover;
        ability.locked = {kSlate, kDeepSlate};
        ability.perk = {kVioletKey.top, kVioletKey.below};
        ability.weapon = {kOrangeKey.top, kOrangeKey.below};
    });
}

UIHeroChooseMenu& AddHeroGrid(RectTransform& window) {
    RectTransform& grid = AddRect(window, "Grid").Stretch();
    CanvasGroup& group = grid.Object().AddComponent<CanvasGroup>();
    RectTransform& column = AddSafeColumn(grid);
    RectTransform& head = AddRect(column, "Amount").SetAnchors({0.5f, 1}).SetSizeDelta({800, 110});
    Text& amount = AddLabel(head.SetAnchoredPosition({0, -200}), "", kHeadText);

    RectTransform& view = AddRect(column, "View").Stretch(0, 0, 270, 230);
    view.Object().AddComponent<TouchArea>();
    view.Object().AddComponent<Mask>();
    RectTransform& content = AddRect(view, "Heroes").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    content.SetSizeDelta(Vec2(0)).SetAnchoredPosition(Vec2(0));
    ScrollView& scroll =
        view.Object().AddComponent<ScrollView>([&](ScrollView& part) { part.content = &content; });
    UIButton& back = AddBackButton(column);
    back.soundType = UIButton::SoundType::None;
    return grid.Object().AddComponent<UIHeroChooseMenu>([&](UIHeroChooseMenu& menu) {
        menu.cardTemplate = &HeroCard();
        menu.contentTransform = &content;
        menu.heroesAmountText = &amount;
        menu.backButton = &back;
        menu.wholeCanvasGroup = &group;
        menu.scrollRect = &scroll;
        menu.cardGap = kGap;
    });
}

}  // namespace game
