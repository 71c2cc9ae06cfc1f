#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "engine/render/effects/particle_system.h"
#include "game/player/inventory/shown_hero.h"
#include "game/screens/heroes/hero_ability.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/heroes/hero_rotator.h"
#include "game/screens/heroes/hero_star.h"
#include "game/screens/heroes/hero_unlock_panel.h"
#include "game/widgets/figure_window.h"
#include "game/widgets/lock.h"
#include "game/widgets/onboarding_hand.h"
#include "templates/character/shown_hero.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/screens/heroes/hero_menu_parts.h"
#include "templates/widgets/figure_windows.h"
#include "templates/widgets/notificator.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {

const LocalizedString kUpgrade{"loc_upgrade", "UPGRADE"};
const LocalizedString kSelect{"loc_select", "SELECT"};
const LocalizedString kSelected{"loc_selected", "SELECTED"};
const LocalizedString kInChests{"loc_hero_in_chests", "FOUND IN THE CHESTS OF BOSSES"};

constexpr Vec2 kPicture{1170, 1425};                       // drawn large enough for a tall screen
constexpr float kAbovePicture = 190, kBelowPicture = 615;  // the hero's head may reach up to his name
constexpr float kTile = 100, kTileStep = 108;
constexpr float kWordsHeight = 64;  // height of an ability's description, above the stars

Image& AddPluck(RectTransform& parent, float size) {
    return AddIcon(parent, "star", size, Vec2(0.5f), Vec2(0), kWhite.WithAlpha(0));
}

// A beam of light that falls from above and widens.
void RegisterSpotlight() {
    if (Icons::Has("spotlight")) return;
    Icons::Register("spotlight", [](Drawing& d) {
        d.Shine([](Vec2 place) {
            const float down = 1 - place.y / 100;
            const float aside = std::abs(place.x - 50) / (16 + 28 * down);
            return glm::smoothstep(1.0f, 0.2f, aside) * glm::smoothstep(0.0f, 0.3f, down) *
                   glm::smoothstep(1.0f, 0.8f, down);
        });
    });
}

struct StarBar {
    RectTransform& bar;
    std::vector<Ref<UIHeroStar>> stars;
};
// Rows of stars, each with its ability's icon above it. The icon overlaps the star by `lap`.
StarBar AddStarBar(RectTransform& panel, int rows, int inRow, float step, float tile, float star, float lap) {
    RectTransform& bar = AddRect(panel, "Stars").Stretch(0, 0, kWordsHeight - 8);
    StarBar made{bar, {}};
    const float height = tile + star - lap;
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < inRow; ++i) {
            const float x = (static_cast<float>(i) - 0.5f * static_cast<float>(inRow - 1)) * step;
            const float y = (0.5f * static_cast<float>(rows - 1) - static_cast<float>(row)) * (height + 4);
            UIHeroAbility& ability = AddHeroAbility(bar, {x, y + (height - tile) / 2}, tile);
            made.stars.push_back(&AddHeroStar(bar, {x, y - (height - star) / 2}, star, &ability));
        }
    return made;
}

ParticleSystem& AddUpgradeEffect(SceneObject& stage) {
    SceneObject& object = stage.AddChild("Upgrade");
    object.SetLocalPosition({0, 0.3f, 0});
    ParticleSystem& stars = AddBurst(object, 36, [](ParticleSystem& burst) {
        MakeSparks(burst, {2, 5}, {0.06f, 0.14f}, {0.5f, 1}, Gradient(kWhite, kSunny));
        burst.playsWhenEnabled = false;
    });
    SetSeenOnStage(object, true);
    return stars;
}

UIOnboardingHand& AddHand(RectTransform& page) {
    RectTransform& place = AddRect(page, "Hand").SetSizeDelta(Vec2(0));
    Image& hand = AddIcon(place, "hand", 190);
    return place.Object().AddComponent<UIOnboardingHand>([&](UIOnboardingHand& part) {
        part.hand = &hand;
        part.movementDelta = {-30, 30};
    });
}

// Each function below adds a part of the page and stores it in `page`.

void AddFigure(RectTransform& column, UIHeroInfoMenu& page) {
    const auto fill = [](RectTransform& place) { place.Stretch(0, 0, kAbovePicture, kBelowPicture); };
    RegisterSpotlight();
    fill(AddIcon(column, "spotlight", 320, Vec2(0.5f), Vec2(0), Color::Hex(0xCFE4FF, 0.55f)).Rectangle());
    RectTransform& turn = AddRect(column, "Turn");
    fill(turn);
    turn.Object().AddComponent<TouchArea>();
    RectTransform& picture = AddRect(column, "Hero").SetSizeDelta(kPicture);
    UIFigureWindow& window =
        AddFigureWindow(picture, {.eye = {0, 2.2f, -6}, .target = {0, 0.86f, 0}, .fieldOfView = 23.4f});
    fill(picture);
    window.picture->preserveAspect = true;
    ShownHero& hero = AddShownHero(*window.stage);
    page.figure = &hero;
    page.heroPicture = &picture;
    page.heroRotator = &turn.Object().AddComponent<UIHeroRotator>(
        [&](UIHeroRotator& rotator) { rotator.hero = &hero.Object(); });
    page.upgradeEffect = &AddUpgradeEffect(*window.stage);
}

void AddName(RectTransform& column, UIHeroInfoMenu& page) {
    const auto line = [&](const char* name, float side, Vec2 place, Vec2 size, float textSize, Color color) {
        RectTransform& rect = AddRect(column, name).SetAnchors({side, 1}).SetSizeDelta(size);
        return &AddLabel(rect.SetAnchoredPosition(place), "", textSize, color);
    };
    page.iconImage = &AddIcon(column, "outfit_default", 110, {0, 1}, {104, -215});
    page.nameText = line("Name", 0.5f, {0, -215}, {760, 120}, kBigText, kWhite);
    page.levelText = line("Level", 0, {104, -306}, {176, 70}, kHeadText, kSunny);
    page.levelArrowImage = &AddIcon(column, "arrow", 70, {0, 1}, {222, -306}, kGreenKey.top.WithAlpha(0));
    page.levelArrowImage->Object().SetLocalRotation(AngleAxis(90, kForward));

    RectTransform& health = AddRect(column, "Health").Attach({1, 1}).SetSizeDelta({200, 170});
    health.SetAnchoredPosition({-8, -168});
    page.healthPanel = &health.Object();
    page.heartIcon = &AddIcon(health, "heart", 100, {0.5f, 1}, {0, -47});
    RectTransform& amount = AddRect(health, "Amount").SetAnchors({0.5f, 0}).SetSizeDelta({196, 70});
    page.healthAmountText = &AddLabel(amount.SetAnchoredPosition({0, 32}), "", kBodyText);
    RectTransform& gain = AddRect(health, "Gain").SetAnchors({0.5f, 0}).SetSizeDelta({160, 80});
    page.healthGainText =
        &AddLabel(gain.SetAnchoredPosition({0, -34}), "", kHeadText, kGreenKey.top.WithAlpha(0));
}

// Shows the hero's look as a master on the left, and the abilities that he has on the right.
void AddEarnings(RectTransform& column, UIHeroInfoMenu& page) {
    RectTransform& master = AddRect(column, "Master").SetAnchors({0, 0.5f}).SetSizeDelta({190, 250});
    AddCard(master.SetAnchoredPosition({125, 330}));
    page.masterSkinPanel = &master.Object();
    page.masterSkinImage = &AddIcon(master, "outfit_default_master", 170, Vec2(0.5f), {0, 26});
    UILock& lock = AddLock(master, 90);
    lock.Object().Rectangle()->SetAnchoredPosition({0, 26});
    page.masterSkinLock = &lock;
    RectTransform& when = AddRect(master, "When").SetAnchors({0.5f, 0}).SetSizeDelta({180, 56});
    page.masterSkinLockText = &AddLabel(when.SetAnchoredPosition({0, 34}), "", kBodyText);

    RectTransform& old = AddRect(column, "Earned").SetAnchors({1, 0.5f}).SetSizeDelta(Vec2(0));
    page.oldAbilitiesPanel = &old.SetAnchoredPosition({-80, 400}).Object();
    constexpr int kAboveTheArrow = 4;  // icons above the arrow button; the others form a second column
    for (int i = 0; i < 6; ++i) {
        const Vec2 place(static_cast<float>(i / kAboveTheArrow), static_cast<float>(i % kAboveTheArrow));
        page.oldAbilities.push_back(&AddHeroAbility(old, -kTileStep * place, kTile));
    }
}

// The panel with the upgrades, and the one that replaces it for a locked hero.
void AddUpgrades(RectTransform& column, UIHeroInfoMenu& page) {
    RectTransform& group = AddRect(column, "Upgrades").Stretch();
    page.upgradePanelCanvasGroup = &group.Object().AddComponent<CanvasGroup>();
    const auto place = [&](RectTransform& parent, const char* name, float above,
                           Vec2 size) -> RectTransform& {
        return AddRect(parent, name).SetAnchors({0.5f, 0}).SetSizeDelta(size).SetAnchoredPosition({0, above});
    };
    RectTransform& usual = AddRect(group, "Usual").Stretch();
    RectTransform& panel = AddCard(place(usual, "Panel", kStarsUp, kStars));
    page.upgradesPanel = &panel.Object();
    const StarBar normal = AddStarBar(panel, 1, 5, 190, 150, 84, 8),
                  mythical = AddStarBar(panel, 2, 10, 97, 88, 62, 12);
    page.starsForNormalParent = &normal.bar;
    page.starsForNormal = normal.stars;
    page.starsForMythicalParent = &mythical.bar;
    page.starsForMythical = mythical.stars;
    page.starEffectPluckNormal = &AddPluck(panel, 150);
    page.starEffectPluckMythic = &AddPluck(panel, 90);
    page.upgradesComingSoon = &AddLabel(place(group, "No more", kStarsUp, {900, 150}), "", kHeadText, kSunny);

    RectTransform& key = place(group, "Upgrade", kKeyUp, {560, 184});
    page.upgradeButton = &AddButton(key, {.label = "0", .icon = "token"});
    RectTransform& face = *page.upgradeButton->scaleObjects.front();
    page.upgradeBackgroundImage = face.Object().GetComponent<Image>();
    RectTransform& price = *face.Object().Find("Face")->Rectangle();
    price.Stretch(24, 24, 88, 20);  // the price takes the lower half of the button
    page.upgradeButtonCurrencyIcon = price.Object().GetComponentInChildren<Image>();
    page.upgradeCostText = price.Object().GetComponentInChildren<Text>();
    page.upgradeButtonBlick = &AddIcon(face, "glow", 300, Vec2(0.5f), Vec2(0), kWhite.WithAlpha(0.25f));
    page.upgradeButtonBlick->Object().SetSiblingIndex(0);
    RectTransform& label = AddRect(face, "Label").SetSizeDelta({500, 76}).SetAnchoredPosition({0, 44});
    page.upgradeText = &AddLabel(label, kUpgrade, kHeadText);
    page.upgradeLocked = {Color::Hex(0x8FA0D8), Color::Hex(0x5C6DAA), Color::Hex(0x3A4778)};
    page.upgradeAvailablePage1 = {kGreenKey.top, kGreenKey.below, kGreenKey.lip};
    page.upgradeAvailablePage2 = {Color::Hex(0xFF9BD8), Color::Hex(0xD22A8C), Color::Hex(0x7E1452)};
    page.upgradeAvailableTextColor = kWhite;
    page.upgradeLockedTextColor = Color::Hex(0xD5DCF5);

    RectTransform& locked = place(group, "Locked", kKeyUp, {900, 150});
    Text& inChests = AddLabel(AddRect(locked, "Where").Stretch(), kInChests, kBodyText);
    page.lockedInfoPanel = &locked.Object();
    page.missionsHeroUnlocker = &AddUnlockPanel(group, usual.Object(), inChests.Object());

    // The ability's description stands at the upper edge of either panel.
    RectTransform& does =
        place(group, "Ability", kStarsUp + (kStars.y - kWordsHeight) / 2 - 6, {940, kWordsHeight});
    page.abilityWords = &AddLabel(does, "", kBodyText, kSunny);
}

void AddKeys(RectTransform& column, UIHeroInfoMenu& page) {
    RectTransform& choice = AddRect(column, "Choice").Stretch();
    page.centralButtonsCanvasGroup = &choice.Object().AddComponent<CanvasGroup>();
    RectTransform& select = AddRect(choice, "Select").SetAnchors({0.5f, 0}).SetSizeDelta({400, 140});
    page.selectButton =
        &AddButton(select.SetAnchoredPosition({0, 112}), {.label = kSelect, .look = kOrangeKey});
    RectTransform& selected = AddRect(choice, "Selected").SetAnchors({0.5f, 0}).SetSizeDelta({400, 90});
    page.selectedText = &AddLabel(selected.SetAnchoredPosition({0, 112}), kSelected, kHeadText);

    RectTransform& others = AddRect(column, "Ways").Stretch();
    CanvasGroup& group = others.Object().AddComponent<CanvasGroup>();
    page.backButton = &AddBackButton(others);
    const auto arrow = [&](float side) {
        RectTransform& place = AddRect(others, "Neighbour").SetAnchors({side, 0.5f}).SetSizeDelta({120, 150});
        place.SetAnchoredPosition({side == 0 ? 84 : -84, -60});
        UIButton* button = &AddButton(place, {.icon = "arrow", .look = kBlueKey});
        if (side == 0)
            place.Object().GetComponentsInChildren<Image>().back()->Object().SetLocalRotation(
                AngleAxis(180, kForward));
        return button;
    };
    page.leftArrowBtn = arrow(0);
    page.rightArrowBtn = arrow(1);
    page.allOtherUICanvases = {&group, page.centralButtonsCanvasGroup};
    page.tutorialUICanvases = {page.upgradePanelCanvasGroup};
}

}  // namespace

UIHeroInfoMenu& AddHeroPage(RectTransform& window) {
    RectTransform& root = AddRect(window, "Page").Stretch();
    Image& mythical = AddIcon(root, "rays", 2200, Vec2(0.5f), Vec2(0), kVioletKey.top.WithAlpha(0.5f));
    RectTransform& column = AddSafeColumn(root);
    return root.Object().AddComponent<UIHeroInfoMenu>([&](UIHeroInfoMenu& page) {
        page.bgMythical = &mythical;
        AddFigure(column, page);
        AddName(column, page);
        AddEarnings(column, page);
        AddUpgrades(column, page);
        AddKeys(column, page);
        page.hand = &AddHand(column);
        page.popUpNotificator = &AddNotificator(column);
    });
}

}  // namespace game
