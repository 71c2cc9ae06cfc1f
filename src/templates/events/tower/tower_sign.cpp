#include "engine/canvas/canvas.h"
#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "game/core/text/localized_constants.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_scroll.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/events/tower/tower_parts.h"
#include "templates/screens/rewards/reward_widget.h"
#include "templates/widgets/buttons.h"

// The sign over a floor. From left to right: the mode and the reward, the chest, and the button to enter.
namespace game::tower {
namespace {

constexpr Vec2 kSize{660, 160};  // canvas units
constexpr float kSignScale = kSignWidth / kSize.x;
constexpr int kOrder = 1;  // drawing order: above the surface that the player drags
constexpr float kIcon = 108, kChest = 134;
constexpr float kChestX = 384;
constexpr Vec2 kButton{206, 128};
constexpr Color kShadedText = Color::Hex(0xb9b4e6), kShadedCircle = Color::Hex(0x5a55a0);
constexpr Color kCircle = Color::Hex(0xff9a4d);

const Template& ChestArrives() {
    static const Template effect{"Chest arrives", [](SceneObject& object) {
                                     AddBurst(object, 26, [](ParticleSystem& stars) {
                                         MakeSparks(stars, {3, 7}, {0.2f, 0.4f}, {0.4f, 0.8f},
                                                    {kSunny, kWhite});
                                         stars.shape = ParticleSystem::Shape::Sphere;
                                         stars.drag = 2;
                                     });
                                 }};
    return effect;
}

std::shared_ptr<Sprite> ShadedTag() {
    if (!Icons::Has("tag_shaded"))
        Icons::Register("tag_shaded", [](Drawing& d) {
            d.Stroke(Contour().MoveTo(34, 72).CurveTo(30, 96, 62, 100, 62, 76), 5, Color::Hex(0x6a64a8));
            d.Fill(Contour::RoundRect(18, 10, 64, 66, 18), Color::Hex(0x8f8ac8), Color::Hex(0x6a64a8));
            d.Fill(Contour::Circle(50, 63, 6), kNight);
            d.Rim(5, kInk);
        });
    return Icons::Get("tag_shaded");
}

// Adds one of the two buttons that share a place: one enters the floor, the other offers a card to a player
// who has none.
UIButton& AddFloorButton(RectTransform& buttons, std::string name, const ButtonFace& face) {
    return AddButton(AddRect(buttons, std::move(name)).Stretch(), face);
}

}  // namespace

UICellOverhead& AddFloorSign(SceneObject& floor) {
    SceneObject& object = floor.AddChild("sign");
    object.SetLocalPosition({(kRoomLeft + kRoomRight) / 2, kSignHeight, -0.3f});
    object.SetLocalScale(kSignScale);
    RectTransform& sign = object.AddComponent<RectTransform>().SetSizeDelta(kSize);
    object.AddComponent<Canvas>([](Canvas& canvas) {
        canvas.kind = Canvas::Kind::World;
        canvas.order = kOrder;
    });
    object.AddComponent<DragsTower>();

    Image& circle = AddDisc(sign, "Circle", kIcon, kCircle, {.outline = 7, .outlineColor = kWhite});
    circle.Rectangle().SetAnchors({0, 0.5f}).SetAnchoredPosition({kIcon / 2 + 6, 0});
    Image& icon = AddIcon(sign, "mission", kIcon * 0.66f, {0, 0.5f}, {kIcon / 2 + 6, 0});

    RectTransform& titlePlace = AddRect(sign, "Title").Attach({0, 1}).SetSizeDelta({192, 66});
    Text& title = AddLabel(titlePlace.SetAnchoredPosition({kIcon + 18, -20}), "", kBodyText);

    RectTransform& rewards = AddRect(sign, "Rewards").Stretch();
    CanvasGroup& rewardsGroup = rewards.Object().AddComponent<CanvasGroup>();
    RectTransform& tagsPlace = AddRect(rewards, "Tags").Attach({0, 0}).SetSizeDelta({126, 66});
    RewardWidget& tags =
        AddRewardWidget(tagsPlace.SetAnchoredPosition({kIcon + 24, 10}), {.icon = 62, .text = kBodyText});
    Image& bed = AddIcon(rewards, "glow", kChest * 1.3f, {0, 0.5f}, {kChestX, 0}, kSunny.WithAlpha(0.6f));
    RectTransform& chestPlace = AddRect(rewards, "Chest").SetAnchors({0, 0.5f}).SetSizeDelta(Vec2(kChest));
    Image& chest = AddIcon(chestPlace.SetAnchoredPosition({kChestX, 0}), "chest", kChest);
    chestPlace.Object().AddComponent<TouchArea>();
    UIButton& chestButton = MakeButton(chestPlace, chest.Rectangle());

    RectTransform& buttons = AddRect(sign, "Buttons").Attach({1, 0.5f}).SetSizeDelta(kButton);
    buttons.SetAnchoredPosition({-4, 0});
    UIButton& play =
        AddFloorButton(buttons, "Play", {.label = LocalizedConstants::Play, .textSize = kHeadText});
    play.autoScale = true;
    UIButton& noCards =
        AddFloorButton(buttons, "No cards", {.label = "+", .icon = "ticket", .look = kOrangeKey});
    noCards.Object().SetActive(false);

    Image& done = AddDisc(sign, "Done", 128, kGreenKey.below, {.outline = 8, .outlineColor = kWhite});
    AddIcon(done.Rectangle(), "check", 84);

    return floor.AddComponent<UICellOverhead>([&](UICellOverhead& overhead) {
        overhead.shadedTextColor = kShadedText;
        overhead.shadedCircleColor = kShadedCircle;
        overhead.normalCircleColor = kCircle;
        overhead.canvas = &object;
        overhead.rewardsGroup = &rewardsGroup;
        overhead.playButton = &play;
        overhead.noCardsButton = &noCards;
        overhead.tagsWidget = &tags;
        overhead.chestIcon = &chest;
        overhead.completeMark = &done.Object();
        overhead.gameModeTitle = &title;
        overhead.gameModeIcon = &icon;
        overhead.chestBed = {&bed};
        overhead.circles = {&circle};
        overhead.chestParent = &chestPlace.Object();
        overhead.chestReceiveFX = &ChestArrives();
        overhead.textToShade = &title;
        overhead.lockedTagsSprite = ShadedTag();
        overhead.unlockedTagsSprite = Icons::Get("tag");
        overhead.toDisableLocked = {&buttons.Object(), &bed.Object()};
        chestButton.Clicked.Add<&UICellOverhead::OnClickChest>(&overhead);
    });
}

}  // namespace game::tower
