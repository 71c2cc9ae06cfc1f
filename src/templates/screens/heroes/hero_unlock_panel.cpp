#include "game/screens/heroes/hero_unlock_panel.h"

#include "game/events/heroes/hero_unlock_ways.h"
#include "templates/screens/heroes/hero_menu_parts.h"
#include "templates/widgets/notificator.h"

namespace game {
namespace {

UIMissionsHeroUnlocker::ProgressBar AddProgressBar(RectTransform& panel, std::string_view icon) {
    RectTransform& place = AddRect(panel, std::string(icon) + " bar").SetSizeDelta({560, 76});
    Image& bar = AddBar(place.SetAnchoredPosition({0, -108}));
    Text& counter = AddLabel(AddRect(place, "Counter").Stretch(), "", kBodyText);
    return {&place.Object(), &bar, &counter, &AddIcon(place, icon, 110, {0, 0.5f})};
}

UIButton& AddWayButton(RectTransform& column, std::string name, const KeyLook& look) {
    RectTransform& place = AddRect(column, std::move(name)).SetAnchors({0.5f, 0}).SetSizeDelta({520, 170});
    UIButton& button = AddButton(place.SetAnchoredPosition({0, kKeyUp}),
                                 {.label = "-", .look = look, .textSize = kBodyText});
    button.soundType = UIButton::SoundType::None;  // UIMissionsHeroUnlocker plays the click
    return button;
}

}  // namespace

UIMissionsHeroUnlocker& AddUnlockPanel(RectTransform& column, SceneObject& usualContents,
                                       SceneObject& lockTitle) {
    RectTransform& panel = AddRect(column, "How to win him").SetAnchors({0.5f, 0}).SetSizeDelta(kStars);
    AddCard(panel.SetAnchoredPosition({0, kStarsUp}));
    RectTransform& words = AddRect(panel, "Text").SetSizeDelta({900, 150}).SetAnchoredPosition({0, 14});
    Text& text = AddLabel(words, "", kBodyText);

    UIButton& go = AddWayButton(column, "Way", kGreenKey);
    UIButton& closed = AddWayButton(column, "Way is closed", kBlueKey);
    UIMissionsHeroUnlocker& part =
        column.Object().AddComponent<UIMissionsHeroUnlocker>([&](UIMissionsHeroUnlocker& unlocker) {
            unlocker.unlockPanel = {&panel.Object(), &go.Object(), &closed.Object()};
            unlocker.normalContents = {&usualContents};
            unlocker.lockTitleForNormalHeroes = &lockTitle;
            unlocker.textToUnlock = &text;
            unlocker.buttonText = go.Object().GetComponentInChildren<Text>();
            unlocker.lockedButtonText = closed.Object().GetComponentInChildren<Text>();
            unlocker.missionsColor = kSunny;
            unlocker.missions = AddProgressBar(panel, "mission");
            unlocker.stars = AddProgressBar(panel, "star");
            unlocker.shards = AddProgressBar(panel, "shard");
            unlocker.normalButton = &go;
            unlocker.lockedButton = &closed;
            unlocker.notificator = &AddNotificator(column);
            unlocker.routes = HeroUnlockWays();
        });
    go.Clicked.Add<&UIMissionsHeroUnlocker::OnSpecialMissionsClick>(&part);
    closed.Clicked.Add<&UIMissionsHeroUnlocker::OnSpecialMissionsLockedClick>(&part);
    return part;
}

}  // namespace game
