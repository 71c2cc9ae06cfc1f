#include "game/core/text/localized_constants.h"
#include "game/menu/cloud_menu.h"
#include "game/menu/link_account_window.h"
#include "templates/menu/menu_parts.h"

namespace game {
namespace {

constexpr Vec2 kSide{380, 960};

// A name with its number below.
Text& AddNumber(RectTransform& column, const std::string& name) {
    AddPlainText(AddPlace(column, name, {0, 50}), name, kSmallText);
    return AddLabel(AddPlace(column, "Number", {0, 90}), "", kBigText, kSunny);
}

// A picture with its text beside it.
Text& AddAmount(RectTransform& column, std::string_view icon) {
    RectTransform& place = AddPlace(column, std::string(icon), {0, 72});
    AddIcon(place, icon, 76, {0, 0.5f}, {70, 0});
    return AddLabel(AddRect(place, "Amount").Stretch(116, 0), "", kBodyText);
}

UILinkAccountWindow::Side AddSide(RectTransform& row, const std::string& heading) {
    using Texts = LocalizedConstants;
    RectTransform& column = AddColumn(AddPlace(row, heading, kSide));
    AddLabel(AddPlace(column, "Heading", {0, 80}), heading, kHeadText);
    Text& played = AddAmount(column, "clock");
    Text& packIndex = AddNumber(column, Texts::LinkAccountContracts);
    Text& level = AddLabel(AddPlace(column, "Level", {0, 60}), "", kHeadText);
    Text& heroCount = AddNumber(column, Texts::LinkAccountHeroes);
    Text& gems = AddAmount(column, "gem");
    UIButton& choose = AddButton(AddPlace(column, "Choose", {0, 150}), {.label = Texts::LinkAccountChoose});
    return {&played, &packIndex, &level, &heroCount, &gems, &choose};
}

}  // namespace

void AddLinkAccountWindow(SharedScreens& screens) {
    const PopupFrame popup =
        AddPopup(screens.windows, "Link account", {920, 1220}, LocalizedConstants::LinkAccountTitle);
    RectTransform& sides = AddRow(popup.body);
    popup.Fill<UILinkAccountWindow>([&](UILinkAccountWindow& window) {
        window.local = AddSide(sides, LocalizedConstants::LinkAccountLocalHeading);
        window.cloud = AddSide(sides, LocalizedConstants::LinkAccountCloudHeading);
    });
    screens.services.AddComponent<CloudMenu>();
}

}  // namespace game
