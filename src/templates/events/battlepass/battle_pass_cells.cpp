#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "game/events/battlepass/battle_pass_cell.h"
#include "game/events/battlepass/battle_pass_level.h"
#include "game/screens/chests/chest_model.h"
#include "game/widgets/lock.h"
#include "templates/events/battlepass/battle_pass_parts.h"
#include "templates/widgets/buttons.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {

constexpr Vec2 kCell{372, 236}, kLastCell{1008, 300};
constexpr float kRowHeight = 264, kStar = 148;
constexpr float kMiddle = 318;  // from the line of stars to the middle of a cell

struct CellLook {
    Color top, below;  // colours while the reward can't be taken, or was taken
    Color glowTop, glowBelow;
    Color rim;
};
constexpr CellLook kFree{Color::Hex(0x7F6BD8), Color::Hex(0x5240A8), Color::Hex(0x8BF0FF),
                         Color::Hex(0x2A8CF0), Color::Hex(0xD8FBFF)};
constexpr CellLook kPremium{Color::Hex(0xA85CD0), Color::Hex(0x6E2FA0), Color::Hex(0xFFE36B),
                            Color::Hex(0xF58A1E), Color::Hex(0xFFF6C8)};
constexpr CellLook kHero{Color::Hex(0xE85CC0), Color::Hex(0x8A1F96), Color::Hex(0xFF9BE8),
                         Color::Hex(0xD22A8C), kSunny};

constexpr const char* kDarkStar = "pass_star_ahead";
void RegisterStar() {
    if (Icons::Has(kDarkStar)) return;
    Icons::Register(kDarkStar, [](Drawing& d) {
        d.Fill(Contour::Star(50, 48, 5, 46, 24, 5), Color::Hex(0x7A68C8), Color::Hex(0x43308C));
        d.Rim(6, kInk);
    });
}

UIBattlePassCell& AddCell(SceneObject& object, Vec2 size, const CellLook& look, bool isHero, float shift) {
    RectTransform& place = *object.Rectangle();
    place.SetSizeDelta(size);
    RectTransform& seen = AddSeenPart(place);
    Image& halo = AddIcon(seen, "glow", size.y * 1.75f, Vec2(0.5f), Vec2(0), look.glowTop.WithAlpha(0.55f));
    halo.Rectangle().SetSizeDelta({size.x * 1.35f, size.y * 1.6f});
    Image& ground = AddRect(seen, "Ground").Stretch().Object().AddComponent<Image>([](Image& image) {
        image.raycastTarget = false;
    });
    RectTransform& content = AddRect(seen, "Content").Stretch();
    CanvasGroup& group = content.Object().AddComponent<CanvasGroup>();
    Image& rays = AddIcon(content, "rays", size.y * 1.05f, Vec2(0.5f), {shift, 0}, kWhite.WithAlpha(0.4f));
    Image& icon =
        AddIcon(content, "coin", isHero ? 216.0f : 136.0f, Vec2(0.5f), {shift, isHero ? 6.0f : 26.0f});
    RectTransform& foot = AddRect(content, "Amount").Attach({0.5f, 0}).SetSizeDelta({size.x - 60, 68});
    Text& amount = AddLabel(foot.SetAnchoredPosition({shift, 10}), "", kHeadText);
    const auto addChest = [&](int index, float height) -> SceneObject& {
        Image& chest = AddIcon(content, "chest", height, Vec2(0.5f), {shift, 4});
        chest.sprite = ChestSettings::Of(EventType::Tesla, index).ChestIconLocked;
        return chest.Object();
    };
    SceneObject &small = addChest(0, 156), &big = addChest(1, 212);
    Image& tick = AddIcon(seen, "check", 124, Vec2(0.5f), {shift, 0}, kGreenKey.top);
    RectTransform& corner = AddRect(seen, "Corner").SetAnchors({1, 1}).SetSizeDelta(Vec2(70));
    UILock& lock = AddLock(corner.SetAnchoredPosition({-30, -26}), 76);

    UIButton& button = MakeButton(place, seen);
    button.soundType = UIButton::SoundType::None;  // the cell's own script plays the click
    UIBattlePassCell& cell = object.AddComponent<UIBattlePassCell>([&](UIBattlePassCell& part) {
        part.normalBackground = {look.top,
                                 {.radius = 40, .below = look.below, .outline = 6, .outlineColor = kInk}};
        part.glowingBackground = {
            look.glowTop,
            {.radius = 40, .below = look.glowBelow, .outline = 9, .outlineColor = look.rim, .shadow = 20}};
        part.lockedGlow = isHero;
        part.button = &button;
        part.background = &ground;
        part.rewardIcon = &icon;
        part.tickImage = &tick;
        part.rewardAmount = &amount;
        part.contentGroup = &group;
        part.chestIconSmall = &small;
        part.chestIconBig = &big;
        part.rewardCenter = &icon.Object();
        part.lock = &lock;
        part.glow = {{&halo, halo.color.a}, {&rays, rays.color.a}};
    });
    button.Clicked.Add<&UIBattlePassCell::OnClick>(&cell);
    return cell;
}

Template CellTemplate(const char* name, const CellLook& look, bool isHero = false) {
    return {name, [=](SceneObject& object) {
                object.AddComponent<RectTransform>();
                AddCell(object, kCell, look, isHero, 0);
            }};
}

}  // namespace

const Template& BattlePassCell(PassCellKind kind) {
    static const Template free = CellTemplate("Free", kFree), premium = CellTemplate("Premium", kPremium),
                          hero = CellTemplate("Hero", kHero, true);
    return kind == PassCellKind::Free ? free : kind == PassCellKind::Premium ? premium : hero;
}

UIBattlePassCell& AddLastBattlePassCell(SceneObject& parent) {
    RectTransform& place = AddRect(parent, "Last");
    UIBattlePassCell& cell = AddCell(place.Object(), kLastCell, kPremium, false, -310);
    RectTransform& words = AddRect(*cell.contentGroup, "Words").SetSizeDelta({560, 240});
    cell.lastText = &AddLabel(words.SetAnchoredPosition({140, 0}), "", kBodyText);
    return cell;
}

const Template& BattlePassLevel() {
    static const Template made{
        "Level", [](SceneObject& object) {
            RegisterStar();
            RectTransform& row = object.AddComponent<RectTransform>().SetSizeDelta({1040, kRowHeight});
            const auto marker = [&](const char* name, float x) {
                return &AddRect(row, name).SetSizeDelta(kCell).SetAnchoredPosition({x, 0});
            };
            object.AddComponent<UIBattlePassLevel>([&](UIBattlePassLevel& level) {
                level.freeCellParent = marker("Free cell", -kMiddle);
                level.premiumCellParent = marker("Premium cell", kMiddle);
                AddIcon(row, kDarkStar, kStar);
                level.starFront = &AddIcon(row, "star", kStar);
                RectTransform& number = AddRect(row, "Number").SetSizeDelta({90, 80});
                level.levelNumber = &AddLabel(number.SetAnchoredPosition({0, -4}), "", kHeadText);
            });
        }};
    return made;
}

}  // namespace game
