#include "game/core/text/localized_constants.h"
#include "game/menu/feature_buttons.h"
#include "game/menu/menu_buttons_data.h"
#include "game/menu/shop_button.h"
#include "game/widgets/lock.h"
#include "templates/events/battlepass/battle_pass.h"
#include "templates/menu/menu_parts.h"
#include "templates/widgets/notificator.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {

constexpr Vec2 kSize{232, 216};
// A message starts above the row, whose other buttons would cover it, and rises to just below the drag hint.
constexpr float kMessagePlace = 140, kMessageRise = 26;
constexpr KeyLook kLockedKey{Color::Hex(0x8A94B8), Color::Hex(0x6A7499), Color::Hex(0x454D6E)};

const LocalizedString kHeroes{"loc_mainmenu_heroes", "HEROES"};
const LocalizedString kMissions{"loc_mainmenu_missions", "MISSIONS"};

struct MenuButtonParts {
    RectTransform& key;
    UIButton& button;
};

// An icon above its name, with a lock and a badge.
MenuButtonParts AddMenuButton(SceneObject& object, std::string_view icon, std::string label) {
    RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(kSize);
    object.AddComponent<TouchArea>();
    RectTransform& key = AddRect(place, "Key").Stretch();
    DrawKey(key, kBlueKey);
    RectTransform& content = AddRect(key, "Content").Stretch();
    AddIcon(content, icon, 116, Vec2(0.5f), {0, 30});
    RectTransform& name = AddRect(content, "Name").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    AddLabel(name.SetSizeDelta({-20, 48}).SetAnchoredPosition({0, 24}), std::move(label), kSmallText);
    Image& lock = AddIcon(key, "lock", 96, Vec2(0.5f), {0, 14});
    SceneObject& news = AddBadge(key);
    UIButton& button = MakeButton(place, key);
    button.soundType = UIButton::SoundType::None;  // the component that handles the tap plays the click
    button.disabledTint = kWhite;

    object.AddComponent<UIButtonStates>([&](UIButtonStates& states) {
        states.button = &button;
        states.buttonBG = key.Object().GetComponent<Image>();
        states.lockImage = &lock;
        states.notification = &news;
        states.content = &content.Object().AddComponent<CanvasGroup>();
        states.unlockedButton = {states.buttonBG->color, states.buttonBG->style};
        states.lockedButton = states.unlockedButton;
        states.lockedButton.color = kLockedKey.top;
        states.lockedButton.style.below = kLockedKey.below;
        states.lockedButton.style.lipColor = kLockedKey.lip;
    });
    return {key, button};
}

const Template& HeroesButton() {
    static const Template made{"Heroes", [](SceneObject& object) {
                                   const MenuButtonParts parts = AddMenuButton(object, "person", kHeroes);
                                   UIHeroesButton& heroes = object.AddComponent<UIHeroesButton>(
                                       [&](UIHeroesButton& part) { part.button = &parts.button; });
                                   parts.button.Clicked.Add<&UIHeroesButton::OpenHeroesWindow>(&heroes);
                               }};
    return made;
}

const Template& MissionsButton() {
    static const Template made{
        "Missions", [](SceneObject& object) {
            const MenuButtonParts parts = AddMenuButton(object, "mission", kMissions);
            UIMissionsButton& missions = object.AddComponent<UIMissionsButton>([&](UIMissionsButton& part) {
                part.button = &parts.button;
                part.uiLock = &AddLock(parts.key);
                part.uiLock->Object().SetActive(false);
                part.popUpNotificator = &AddNotificator(*object.Rectangle());
                part.popUpNotificator->Object().Rectangle()->SetAnchoredPosition({0, kMessagePlace});
                part.popUpNotificator->offsetY = kMessageRise;
            });
            parts.button.Clicked.Add<&UIMissionsButton::OnClick>(&missions);
        }};
    return made;
}

const Template& ShopButton() {
    static const Template made{"Shop", [](SceneObject& object) {
                                   const MenuButtonParts parts =
                                       AddMenuButton(object, "cart", LocalizedConstants::Shop);
                                   UIPurchasesShopButton& shop = object.AddComponent<UIPurchasesShopButton>(
                                       [&](UIPurchasesShopButton& part) { part.button = &parts.button; });
                                   parts.button.Clicked.Add<&UIPurchasesShopButton::OnClick>(&shop);
                               }};
    return made;
}

constexpr Color kRow{0.11f, 0.13f, 0.27f, 0.55f}, kEventRow{0.25f, 0.1f, 0.36f, 0.55f};

}  // namespace

const UIMenuButtonsData& CoreMenuButtons() {
    static const UIMenuButtonsData buttons(kRow, {&HeroesButton(), &MissionsButton(), &ShopButton()});
    return buttons;
}

const UIMenuButtonsData& EventMenuButtons() {
    static const UIMenuButtonsData buttons(kEventRow, {&HeroesButton(), &BattlePassButton(), &ShopButton()});
    return buttons;
}

}  // namespace game
