#include "game/menu/settings.h"

#include "engine/canvas/icons.h"
#include "engine/canvas/row.h"
#include "game/core/text/localized_constants.h"
#include "templates/menu/menu_parts.h"
#include "templates/widgets/notificator.h"

namespace game {
namespace {

constexpr Vec2 kPanel{860, 620};
constexpr Vec2 kSwitch{300, 250};
constexpr float kLineGap = kGap * 1.5f;
constexpr float kLine = 130;  // height of the buttons below the switches
constexpr float kNameLine = 44;

struct Switch {
    UIButton& button;
    Image& icon;
};
Switch AddSwitch(RectTransform& row, std::string name, std::string_view icon) {
    RectTransform& place = AddPlace(row, std::move(name), kSwitch);
    UIButton& button = AddButton(place, {.icon = icon, .look = kBlueKey});
    return {button, *place.Object().Find("Key")->Find(icon)->GetComponent<Image>()};
}

std::array<std::shared_ptr<Sprite>, 2> OnAndMuted(const std::string& icon) {
    return {Icons::Get(icon, 320), Icons::Get(icon + "_off", 320)};
}

UILoginButton& AddLoginRow(RectTransform& lines) {
    RectTransform& row = AddPlace(lines, "Account", {0, kLine});
    RectTransform& signPlace = AddRect(row, "Sign in").Stretch(0, kLine + kGap);
    RectTransform& key = AddRect(signPlace, "Key").Stretch();
    signPlace.Object().AddComponent<TouchArea>();
    DrawKey(key, kGreenKey);
    Image& icon = AddIcon(key, "person", 72, {0, 0.5f}, {70, 4});
    Text& label = AddLabel(AddRect(key, "Label").Stretch(120, kGap, 0, 14), "", kBodyText);
    label.wrap = false;  // a long text shrinks instead
    Text& info = AddLabel(AddRect(key, "Info").Stretch(kGap, kGap, 0, 14), "", kSmallText);
    UIButton& sign = MakeButton(signPlace, key);
    RectTransform& infoPlace = AddRect(row, "About").Attach({1, 0.5f}).SetSizeDelta(Vec2(kLine));
    UIButton& about = AddButton(infoPlace, {.icon = "question", .look = kBlueKey});
    Text& id = AddPlainText(AddPlace(lines, "Name", {0, kNameLine}), "", kSmallText);
    return row.Object().AddComponent<UILoginButton>([&](UILoginButton& login) {
        login.signButton = &sign;
        login.infoButton = &about;
        login.buttonText = &label;
        login.infoText = &info;
        login.id = &id;
        login.icon = &icon;
        login.notificator = &AddNotificator(row);
    });
}

}  // namespace

void AddSettings(SharedScreens& screens) {
    const PopupFrame popup = AddPopup(screens.windows, "Settings", kPanel, LocalizedConstants::Settings);
    RectTransform& lines = AddColumn(AddPlace(popup.body, "Lines", {0, 0}), kLineGap);
    Row& order = *lines.Object().GetComponent<Row>();
    order.fitSize = true;
    order.padding = {0, 0, kGap, 0};
    RectTransform& switches = AddRow(AddPlace(lines, "Switches", {0, kSwitch.y}), kGap * 2);
    const Switch sound = AddSwitch(switches, "Sound", "sound");
    const Switch vibration = AddSwitch(switches, "Vibration", "vibration");
    UIButton& privacy =
        AddButton(AddPlace(lines, "Privacy", {0, kLine}),
                  {.label = LocalizedConstants::PrivacyPolicy, .look = kBlueKey, .textSize = kBodyText});
    UILoginButton& login = AddLoginRow(lines);
    popup.Fill<UISettings>([&](UISettings& settings) {
        settings.soundBtn = &sound.button;
        settings.soundImg = &sound.icon;
        settings.soundSpr = OnAndMuted("sound");
        settings.vibroBtn = &vibration.button;
        settings.vibroImg = &vibration.icon;
        settings.vibroSpr = OnAndMuted("vibration");
        settings.privacyBtn = &privacy;
        settings.privacyText = privacy.Object().GetComponentInChildren<Text>();
        settings.settingsText = popup.panel.Object().Find("Head/Title")->GetComponent<Text>();
        settings.loginButton = &login;
        settings.lines = &order;
    });
}

}  // namespace game
