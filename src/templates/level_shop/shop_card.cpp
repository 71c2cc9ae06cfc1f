#include "templates/level_shop/shop_card.h"

#include "game/level_shop/proposal_card.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr float kPicture = 212, kPictureTop = 22;
constexpr int kStars = 3;

const RollingCardBackgrounds kBackgrounds{
    .byRarity = {{{Color::Hex(0x9BEF5A), Color::Hex(0x2FB457)},
                  {Color::Hex(0x6FC3FF), Color::Hex(0x2F78E0)},
                  {Color::Hex(0xD59BFF), Color::Hex(0x8440E8)},
                  {Color::Hex(0xFFE066), Color::Hex(0xFF9420)}}},
    .survivalByStars = {{{Color::Hex(0x6FC3FF), Color::Hex(0x2F78E0)},
                         {Color::Hex(0xD59BFF), Color::Hex(0x8440E8)},
                         {Color::Hex(0xFFE066), Color::Hex(0xFF9420)}}}};

UIStar& AddStar(RectTransform& row, int index) {
    constexpr float kSize = 52;
    RectTransform& place = AddRect(row, "Star").SetSizeDelta(Vec2(kSize));
    place.SetAnchoredPosition({(static_cast<float>(index) - 1) * kSize, 0});
    AddIcon(place, "star", kSize, Vec2(0.5f), Vec2(0), kInk.WithAlpha(0.5f));
    Image& fill = AddIcon(place, "star", kSize);
    return place.Object().AddComponent<UIStar>([&](UIStar& star) { star.fill = &fill; });
}

void Build(SceneObject& object) {
    RectTransform& card = object.AddComponent<RectTransform>();
    card.SetSizeDelta(kShopCard);
    Image& ground = object.AddComponent<Image>([](Image& image) {
        image.style = {.radius = 30};
        image.raycastTarget = false;
    });

    // Rays behind the item, which show on every colour that the card may have.
    AddIcon(card, "rays", kPicture * 1.35f, {0.5f, 1}, {0, -kPicture / 2 - kPictureTop},
            kWhite.WithAlpha(0.35f));
    Image& picture = AddIcon(card, "medkit", kPicture, {0.5f, 1}, {0, -kPicture / 2 - kPictureTop});

    RectTransform& words = AddRect(card, "Words").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    words.SetSizeDelta({-20, 222}).SetAnchoredPosition({0, 10});
    Text& name = AddLabel(AddRect(words, "Name").Stretch(0, 0, 0, 162), "", 50);
    Text& subtitle = AddLabel(AddRect(words, "Subtitle").Stretch(0, 0, 58, 118), "", kSmallText, kSunny);
    RectTransform& about = AddRect(words, "Description").Stretch(0, 0, 100, 0);
    Text& description = AddLabel(AddRect(about, "Text").Stretch(), "", kBodyText);
    Image& sign = AddIcon(about, "heart", 60, {0, 0.5f}, {30, 0});

    RectTransform& stars = AddRect(card, "Stars").SetAnchors({0.5f, 0});
    stars.SetAnchoredPosition({0, 257});
    RectTransform& hero = AddRect(card, "Hero").SetAnchors({0, 1}).SetSizeDelta(Vec2(96));
    hero.SetAnchoredPosition({56, -56});  // upper left, since pictures of weapons point to the upper right
    AddDisc(hero, "Ground", 96, kNight, {.outline = 5, .outlineColor = kSunny});
    Image& heroIcon = AddIcon(hero, "person", 76);

    object.AddComponent<UIProposalCardShop>([&](UIProposalCardShop& view) {
        view.backgrounds = &kBackgrounds;
        view.canvasGroup = &object.AddComponent<CanvasGroup>();
        view.cardImage = &ground;
        view.itemImage = &picture;
        view.nameField = &name;
        view.subtitleField = &subtitle;
        view.descriptionField = &description;
        view.descriptionImage = &sign;
        view.texts = &words.Object().AddComponent<CanvasGroup>();
        view.heroSpecificItemVisual = &hero.Object();
        view.heroSpecificIcon = &heroIcon;
        view.starsRoot = &stars.Object();
        for (int star = 0; star < kStars; ++star) view.stars.push_back(&AddStar(stars, star));
    });
}
}  // namespace

const Template kShopCardTemplate{"Shop card", Build};

}  // namespace game
