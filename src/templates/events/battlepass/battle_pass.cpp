#include "templates/events/battlepass/battle_pass.h"

#include "game/core/text/localized_string.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/currency_receiver.h"
#include "templates/events/battlepass/battle_pass_parts.h"
#include "templates/widgets/buttons.h"
#include "templates/widgets/overlays.h"
#include "templates/widgets/shared_screens.h"

namespace game {
namespace {

const LocalizedString kPass{"loc_mainmenu_battle_pass", "PASS"};

constexpr Vec2 kButton{232, 216};  // like the other buttons of the row
constexpr float kPi = 3.14159265f;

}  // namespace

UIBattlePassBar& AddBattlePassBar(RectTransform& place, float textSize) {
    const float height = place.Size().y;
    RectTransform& back = AddRect(place, "Back").Stretch();
    Image& fill = AddBar(back, kPassKey.top, kPassKey.below);
    Image& flash = AddRect(back, "Flash").Stretch(6, 6, 6, 6).Object().AddComponent<Image>([](Image& image) {
        image.style.radius = 999;
        image.fill = ImageFill::Horizontal;
        image.raycastTarget = false;
    });
    flash.Object().SetActive(false);
    Text& progress =
        AddLabel(AddRect(back, "Progress").Stretch(height, height * 0.6f, 0, 2), "", textSize * 0.8f);
    AddIcon(back, "star", height * 1.9f, {0, 0.5f}, {0, 2});
    RectTransform& number = AddRect(back, "Level").SetAnchors({0, 0.5f}).SetSizeDelta(Vec2(height * 1.1f));
    Text& level = AddLabel(number.SetAnchoredPosition({0, -2}), "", textSize);
    return place.Object().AddComponent<UIBattlePassBar>([&](UIBattlePassBar& bar) {
        bar.levelText = &level;
        bar.levelProgressText = &progress;
        bar.bar = &fill;
        bar.barFlash = &flash;
        bar.barBack = &back.Object();
    });
}

const Template& BattlePassButton() {
    static const Template made{
        "Battle pass", [](SceneObject& object) {
            RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(kButton);
            object.AddComponent<TouchArea>();
            RectTransform& key = AddRect(place, "Key").Stretch();
            DrawKey(key, kBlueKey);
            Image& ground = *key.Object().GetComponent<Image>();
            Image& light = AddIcon(key, "glow", 230, Vec2(0.5f), {0, 30}, kSunny);
            Image& icon = AddIcon(key, "tag", 104, Vec2(0.5f), {0, 62});
            RectTransform& track = AddRect(key, "Bar").SetSizeDelta({156, 40});
            UIBattlePassBar& bar = AddBattlePassBar(track.SetAnchoredPosition({14, -6}), kSmallText);
            RectTransform& name = AddRect(key, "Name").Attach({0.5f, 0}).SetSizeDelta({kButton.x - 20, 48});
            AddLabel(name.SetAnchoredPosition({0, 24}), kPass, kSmallText);
            RectTransform& badge = AddRect(key, "News").SetAnchors({1, 1}).SetSizeDelta(Vec2(64));
            badge.SetAnchoredPosition({-12, -12});
            AddDisc(badge, "Dot", 64, kRedKey.below, {.outline = 5, .outlineColor = kWhite});
            Text& count = AddPlainText(AddRect(badge, "Count").Stretch(10, 10, 2, 4), "", kBodyText, kWhite);
            UIButton& button = MakeButton(place, key);
            button.soundType = UIButton::SoundType::None;  // the button's own script plays the click
            button.disabledTint = kWhite;

            UIBattlePassReceiver& receiver =
                object.AddComponent<UIBattlePassReceiver>([&](UIBattlePassReceiver& part) {
                    part.type = RewardType::Tags;
                    part.currencyFlyInPosition = &icon.Rectangle();
                    part.iconImage = &icon;
                    part.addersPool = {&AddIconFlight(place, "tag")};
                });
            UIBattlePassButton& pass = object.AddComponent<UIBattlePassButton>([&](UIBattlePassButton& part) {
                part.button = &button;
                part.bar = &bar;
                part.battlePassIconImage = &icon;
                part.buttonImage = &ground;
                part.nonGlowIcon = part.glowIcon = icon.sprite;
                part.nonGlowButton = {ground.color, ground.style};
                part.glowButton = part.nonGlowButton;
                part.glowButton.color = kPassKey.top;
                part.glowButton.style.below = kPassKey.below;
                part.glowButton.style.lipColor = kPassKey.lip;
                part.notifications = &badge.Object();
                part.notificationsNumber = &count;
                part.receiver = &receiver;
                part.flashes = {&light};
                part.idleFlashCurve = [](float time) { return std::sin(2 * kPi * time); };
            });
            button.Clicked.Add<&UIBattlePassButton::OnClick>(&pass);
        }};
    return made;
}

void AddBattlePass(SharedScreens& screens) {
    screens.services.AddComponent<BattlePassController>();
    AddBattlePassScreen(screens);
    AddLevelConfirmPopup(screens);
}

}  // namespace game
