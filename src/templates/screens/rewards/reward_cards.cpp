#include "templates/screens/rewards/reward_cards.h"

#include "game/screens/chests/reward_item_shaker.h"
#include "game/screens/rewards/hero_reward_items.h"
#include "game/screens/rewards/icon_reward_item.h"
#include "templates/screens/roulette/roulette_screen.h"
#include "templates/widgets/look.h"

namespace game {
namespace {

constexpr float kIcon = 210, kBigIcon = 300;
constexpr Vec2 kSize{260, 300}, kBigSize{400, 460};

struct IconCardLook {
    Vec2 size = kSize;
    float icon = kIcon;
    float textSize = kBigText;
    Color glow = Color::Hex(0xFFE08A, 0.8f);
};

// A card with the reward's icon over a soft light, and the amount at its foot.
template <typename Card>
Card& AddIconCard(SceneObject& object, const IconCardLook& look) {
    RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(look.size);
    Image& ground = AddRect(place, "Ground").Stretch().Object().AddComponent<Image>([](Image& image) {
        image.style = {.radius = 44};
        image.raycastTarget = false;
    });
    const Vec2 middle{0, look.size.y * 0.1f};
    Image& light = AddIcon(place, "glow", look.icon * 1.8f, Vec2(0.5f), middle, look.glow);
    Image& rays = AddIcon(place, "rays", look.icon * 1.7f, Vec2(0.5f), middle, look.glow);
    Image& icon = AddIcon(place, "coin", look.icon, Vec2(0.5f), middle);
    RectTransform& foot = AddRect(place, "Amount").Attach({0.5f, 0}).SetSizeDelta({look.size.x * 1.2f, 110});
    Text& amount = AddLabel(foot, "0", look.textSize);
    object.AddComponent<UIRewardItemShaker>([&](UIRewardItemShaker& shaker) { shaker.numberText = &amount; });
    return object.AddComponent<Card>([&](Card& card) {
        card.rectTransform = &place;
        card.background = &ground;
        card.iconImage = &icon;
        card.amountText = &amount;
        card.epicParts = {&rays.Object()};
        card.fadeScaleParts = {&light.Object()};
    });
}

const Template kIconCard{"Reward", [](SceneObject& object) { AddIconCard<UIIconRewardItem>(object, {}); }};
const Template kShardsCard{"Shards", [](SceneObject& object) {
                               auto& card = AddIconCard<UIRewardItemShards>(object, {});
                               // The card stays until the bar with the shards has closed. Its icon must not.
                               card.shouldHideIconOnAmountReduce = true;
                           }};

const Template kBonusTokens{"Bonus tokens", [](SceneObject& object) {
                                auto& card = AddIconCard<UIRewardItemTokens>(
                                    object, {kBigSize, kBigIcon, kTitleText, Color::Hex(0xC79BFF)});
                                card.shouldUseBigItemIcon = true;
                            }};

const Template kHeroCard{
    "Hero", [](SceneObject& object) {
        RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(kBigSize);
        AddIcon(place, "rays", kBigSize.y * 1.7f, Vec2(0.5f), Vec2(0), kSunny);
        RectTransform& card = AddRect(place, "Card").Stretch();
        card.Object().AddComponent<Image>([](Image& image) {
            image.color = kVioletKey.top;
            image.style = {
                .radius = 56, .below = kVioletKey.below, .outline = 12, .outlineColor = kSunny, .shadow = 30};
            image.raycastTarget = false;
        });
        Image& face = AddIcon(card, "person", kBigSize.x * 0.86f, Vec2(0.5f), {0, 10});
        object.AddComponent<UIHeroRewardItem>([&](UIHeroRewardItem& part) {
            part.rectTransform = &place;
            part.heroIconImage = &face;
        });
    }};

}  // namespace

UIRewardItemBuilder RewardCards() {
    UIRewardItemBuilder builder;
    for (const RewardType type : RewardTypeExtensions::All()) {
        const bool isHero = type == RewardType::Hero, isShards = type == RewardType::Shards;
        const Template& card = type == RewardType::Roulette ? RouletteCard()
                               : isHero                     ? kHeroCard
                               : isShards                   ? kShardsCard
                                                            : kIconCard;
        builder.prefabItems.push_back({type, &card});
    }
    return builder;
}

const Template& BonusTokensCard() { return kBonusTokens; }

}  // namespace game
