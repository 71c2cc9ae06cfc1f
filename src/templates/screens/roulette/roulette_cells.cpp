#include "templates/screens/roulette/roulette_cells.h"

#include "game/screens/rewards/hero_reward_items.h"
#include "game/screens/rewards/icon_reward_item.h"
#include "game/screens/roulette/roulette_reward_item.h"
#include "templates/screens/roulette/roulette_screen.h"
#include "templates/widgets/look.h"

namespace game {
namespace {

constexpr Color kCellTop = Color::Hex(0x8A6BEA), kCellBelow = Color::Hex(0x4A2FA8);

Image& AddGround(RectTransform& place, const char* name, float margin, Color color, const RectStyle& style) {
    RectTransform& ground = AddRect(place, name).Stretch(margin, margin, margin, margin);
    return ground.Object().AddComponent<Image>([&](Image& image) {
        image.color = color;
        image.style = style;
        image.raycastTarget = false;
    });
}

struct CellParts {
    RectTransform& place;
    Image& ground;
    SceneObject &chosen, &taken;
};

CellParts AddCell(SceneObject& object, Color top, Color below) {
    RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(Vec2(kRouletteCell));
    RectTransform& chosen = AddRect(place, "Light").Stretch();
    AddIcon(chosen, "glow", kRouletteCell * 1.9f, Vec2(0.5f), Vec2(0), kSunny);
    AddGround(chosen, "Rim", -14, kSunny, {.radius = 56});
    Image& ground = AddGround(place, "Ground", 0, top,
                              {.radius = 44, .below = below, .outline = 8, .outlineColor = kInk});
    return {place, ground, chosen.Object(), AddRect(place, "Won").Stretch().Object()};
}

void AddFrame(SceneObject& object, const CellParts& cell, SceneObject& shine) {
    cell.taken.SetAsLastSibling();
    AddIcon(*cell.taken.Rectangle(), "check", 130, {0.5f, 0}, {0, 54}, kGreenKey.top);
    cell.taken.SetActive(false);
    cell.chosen.SetActive(false);
    object.AddComponent<UIRouletteItemFrame>([&](UIRouletteItemFrame& frame) {
        frame.rootChosen = &cell.chosen;
        frame.rootTakenToHide = &shine;
        frame.rootTakenToShow = &cell.taken;
    });
}

template <typename Card>
void AddIconCell(SceneObject& object) {
    const CellParts cell = AddCell(object, kCellTop, kCellBelow);
    RectTransform& content = AddRect(cell.place, "Content").Stretch();
    Image& rays = AddIcon(content, "rays", 250, Vec2(0.5f), {0, 26}, kWhite.WithAlpha(0.25f));
    Image& icon = AddIcon(content, "coin", 150, Vec2(0.5f), {0, 30});
    RectTransform& foot = AddRect(content, "Amount").Attach({0.5f, 0}).SetSizeDelta({kRouletteCell - 20, 80});
    Text& amount = AddLabel(foot.SetAnchoredPosition({0, 12}), "0", 68);
    object.AddComponent<Card>([&](Card& card) {
        card.rectTransform = &cell.place;
        card.iconImage = &icon;
        card.amountText = &amount;
    });
    AddFrame(object, cell, rays.Object());
}

void AddHeroCell(SceneObject& object) {
    const CellParts cell = AddCell(object, Color::Hex(0xFF9BD8), Color::Hex(0xB0208C));
    RectTransform& content = AddRect(cell.place, "Content").Stretch();
    Image& rays = AddIcon(content, "rays", 300, Vec2(0.5f), Vec2(0), kSunny.WithAlpha(0.7f));
    Image& face = AddIcon(content, "person", 230, Vec2(0.5f), {0, 4});
    object.AddComponent<UIHeroPercentRewardItem>([&](UIHeroPercentRewardItem& card) {
        card.rectTransform = &cell.place;
        card.heroIconImage = &face;
        card.background = &AddGround(content, "Tint", 0, kWhite, {});
        card.background->SetEnabled(false);
    });
    AddFrame(object, cell, rays.Object());
}

const Template kIconCell{"Prize", AddIconCell<UIIconRewardItem>};
const Template kShardsCell{"Shards", AddIconCell<UIRewardItemShards>};
const Template kHeroCell{"Hero", AddHeroCell};

const Template kSpinCard{"Spin", [](SceneObject& object) {
                             RectTransform& place =
                                 object.AddComponent<RectTransform>().SetSizeDelta({400, 460});
                             AddIcon(place, "rays", 760, Vec2(0.5f), Vec2(0), kSunny);
                             RectTransform& wheel = AddRect(place, "Wheel").Stretch();
                             AddIcon(wheel, "wheel", 400);
                             object.AddComponent<UIRouletteRewardItem>(
                                 [&](UIRouletteRewardItem& card) { card.rotateRoot = &wheel.Object(); });
                         }};

}  // namespace

UIRewardItemBuilder RouletteCells() {
    UIRewardItemBuilder builder;
    for (const RewardType type : RewardTypeExtensions::All()) {
        const bool isHero = type == RewardType::Hero, isShards = type == RewardType::Shards;
        builder.prefabItems.push_back({type, isHero ? &kHeroCell : isShards ? &kShardsCell : &kIconCell});
    }
    return builder;
}

const Template& RouletteCard() { return kSpinCard; }

}  // namespace game
