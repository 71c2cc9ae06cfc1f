#include "templates/screens/rewards/reward_screen_parts.h"

#include <cmath>

#include "engine/scene/world.h"
#include "game/economy/economy_assets.h"
#include "game/screens/rewards/best_prize_preview.h"
#include "game/screens/rewards/chest_visual.h"
#include "game/widgets/figure_window.h"
#include "templates/screens/rewards/chest_models.h"
#include "templates/screens/rewards/reward_widget.h"
#include "templates/widgets/figure_windows.h"

namespace game {
namespace {
const LocalizedString kBetterThan{"loc_better_than_upper", "YOU DID BETTER THAN"};
const LocalizedString kOfPlayers{"loc_better_than_lower", "OF ALL PLAYERS"};
const LocalizedString kChance{"loc_best_prize_chance", "CHANCE"};

int Percents(float chance) { return static_cast<int>(std::lround(100 * chance)); }
}  // namespace

// The chance of a hero grows with each page, given that there was no hero on the pages before.
ChestChances PageChances(const RewardPack& pack) {
    constexpr size_t kChests = 3;
    const auto [lowest, highest] = pack.bestPrize.probabilityGrowthRange;
    float all = 0, before = 0;
    for (const RewardOffer& page : pack.offers) all += page.heroProbabilityWeight;
    ChestChances chances(kChests);
    for (size_t i = 0; i < std::min(kChests, pack.offers.size()) && all > 0; ++i) {
        const float part = pack.offers[i].heroProbabilityWeight / all;
        const auto chance = [&](float hero) { return Percents(hero * part / (1 - hero * before)); };
        chances[i] = {chance(lowest), chance(highest)};
        before += part;
    }
    return chances;
}

ChestChances MissionChances() {
    ChestChances chances;
    for (const RewardPack& pack : EconomyAssets::Shared().missionRewardGenerator.firstRewardPacks)
        chances.push_back(
            {Percents(pack.bestPrize.probabilityLow), Percents(pack.bestPrize.probabilityHigh)});
    return chances;
}

std::vector<Ref<UIRewardChestVisual>> AddChests(RectTransform& place, int count) {
    UIFigureWindow& window = AddFigureWindow(place, {.eye = {0, 2.6f, -6.6f}, .target = {0, 0.95f, 0}});
    std::vector<Ref<UIRewardChestVisual>> chests;
    for (const Template& model : ChestModels().first(static_cast<size_t>(count))) {
        auto* chest = Instantiate(model, window.stage.Get()).GetComponent<UIRewardChestVisual>();
        chest->window = &window;
        chests.push_back(chest);
    }
    return chests;
}

template <typename Preview>
Preview& AddBestPrizePreview(RectTransform& parent, int minPercents, Color color) {
    RectTransform& place = AddRect(parent, "Best prize").SetSizeDelta({250, 330});
    place.SetAnchoredPosition({330, 400});
    Image& shadow = AddIcon(place, "glow", 460, Vec2(0.5f), {0, -10}, color.WithAlpha(0.7f));
    RectTransform& card = AddRect(place, "Card").Stretch();
    card.Object().AddComponent<Image>([&](Image& image) {
        image.color = color;
        image.style = {.radius = 40, .below = kNight, .outline = 8, .outlineColor = kWhite};
        image.raycastTarget = false;
    });
    Image& icon = AddIcon(card, "token", 190, Vec2(0.5f), {0, 40});
    RectTransform& anyHero = AddRect(card, "Any hero").SetSizeDelta(Vec2(190)).SetAnchoredPosition({0, 40});
    AddUnknownHero(anyHero, 190);
    AddLabel(AddRect(card, "Word").Attach({0.5f, 0}).SetSizeDelta({206, 44}).SetAnchoredPosition({0, 14}),
             kChance, kSmallText);
    RectTransform& foot = AddRect(card, "Chance").Attach({0.5f, 0}).SetSizeDelta({230, 70});
    Text& chance = AddLabel(foot.SetAnchoredPosition({0, 48}), "0%", kHeadText, kSunny);
    // The arrow stands below the card and points up at it.
    Image& arrow = AddIcon(place, "arrow", 110, {0.5f, 0}, {0, -90}, kSunny);
    arrow.Object().SetLocalRotation(AngleAxis(90, kForward));
    return place.Object().AddComponent<Preview>([&](Preview& preview) {
        preview.minProbabilityPercents = minPercents;
        preview.chanceText = &chance;
        preview.bestPrizeIcon = &icon;
        preview.anyHero = &anyHero.Object();
        preview.cardRectTransform = &card;
        preview.cardShadow = &shadow;
        preview.arrow = &arrow;
    });
}
template UIBestPrizePreview& AddBestPrizePreview(RectTransform&, int, Color);
template UIBestPrizeAdChestPreview& AddBestPrizePreview(RectTransform&, int, Color);

UIBetterThanText& AddBetterThanText(RectTransform& parent) {
    RectTransform& place = AddRect(parent, "Better than").SetSizeDelta({1000, 600});
    const auto line = [&](const char* name, float y, float height, std::string words, float size,
                          Color color) {
        RectTransform& rect = AddRect(place, name).SetSizeDelta({1000, height});
        return &AddLabel(rect.SetAnchoredPosition({0, y}), std::move(words), size, color);
    };
    Text* upper = line("Upper", 190, 90, kBetterThan, kHeadText, kWhite);
    Text* percentage = line("Percentage", 20, 280, "", 2.2f * kTitleText, kSunny);
    Text* lower = line("Lower", -150, 90, kOfPlayers, kHeadText, kWhite);
    return place.Object().AddComponent<UIBetterThanText>([&](UIBetterThanText& text) {
        text.motivationTextUpper = upper;
        text.motivationTextLower = lower;
        text.motivationTextPercentage = percentage;
    });
}

}  // namespace game
