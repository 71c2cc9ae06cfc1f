#include "game/menu/pause_screen.h"

#include "engine/scene/scene.h"
#include "game/core/text/localized_constants.h"
#include "templates/menu/menu_parts.h"

namespace game {
namespace {
const LocalizedString kPause{"loc_pause", "PAUSE"};
}

void AddPause(SharedScreens& screens) {
    RectTransform& canvas = AddCanvas(screens.scene, "Pause", CanvasOrder::Pause);
    RectTransform& cover = AddRect(canvas, "Cover").Stretch();
    AddShade(cover);
    RectTransform& panel = AddPanel(AddRect(cover, "Panel").SetSizeDelta({760, 480}), kPause);
    RectTransform& place = AddRect(panel, "Go on").SetAnchors({0.5f, 0}).SetSizeDelta({480, 180});
    UIButton& goOn = AddButton(place.SetAnchoredPosition({0, 160}),
                               {.label = LocalizedConstants::Play, .icon = "play", .textSize = kHeadText});
    UIPauseScreen& screen = cover.Object().AddComponent<UIPauseScreen>();
    goOn.Clicked.Add<&UIPauseScreen::Return>(&screen);
    cover.Object().SetActive(false);
    screens.services.AddComponent<PauseKey>([&](PauseKey& key) { key.screen = &screen; });
}

}  // namespace game
