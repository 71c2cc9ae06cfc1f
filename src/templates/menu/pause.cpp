#include "game/menu/pause_screen.h"

#include "engine/canvas/icons.h"
#include "engine/scene/scene.h"
#include "game/core/text/localized_constants.h"
#include "templates/menu/menu_parts.h"

namespace game {
namespace {
const LocalizedString kPause{"loc_pause", "PAUSE"};
const LocalizedString kTryEnds{"loc_pause_try_ends", "CLOSING THE GAME ENDS THIS TRY"};
}  // namespace

void AddPause(SharedScreens& screens) {
    RectTransform& canvas = AddCanvas(screens.scene, "Pause", CanvasOrder::Pause);
    RectTransform& cover = AddRect(canvas, "Cover").Stretch();
    AddShade(cover);
    RectTransform& panel = AddPanel(AddRect(cover, "Panel").SetSizeDelta({800, 480}), kPause);
    RectTransform& soundPlace = AddRect(panel, "Sound").SetAnchors({0.5f, 0}).SetSizeDelta(Vec2(180));
    UIButton& sound =
        AddButton(soundPlace.SetAnchoredPosition({-250, 160}), {.icon = "sound", .look = kBlueKey});
    RectTransform& place = AddRect(panel, "Go on").SetAnchors({0.5f, 0}).SetSizeDelta({460, 180});
    UIButton& goOn = AddButton(place.SetAnchoredPosition({110, 160}),
                               {.label = LocalizedConstants::Play, .icon = "play", .textSize = kHeadText});
    goOn.leadsBack = true;
    RectTransform& warning =
        AddRect(cover, "Warning").SetSizeDelta({900, 120}).SetAnchoredPosition({0, -320});
    AddLabel(warning, kTryEnds);
    UIPauseScreen& screen = cover.Object().AddComponent<UIPauseScreen>([&](UIPauseScreen& pause) {
        pause.soundImg = soundPlace.Object().Find("Key")->Find("sound")->GetComponent<Image>();
        pause.warning = &warning.Object();
        pause.soundSpr = {Icons::Get("sound", 320), Icons::Get("sound_off", 320)};
    });
    sound.Clicked.Add<&UIPauseScreen::SwitchSound>(&screen);
    goOn.Clicked.Add<&UIPauseScreen::Return>(&screen);
    cover.Object().SetActive(false);
    screens.services.AddComponent<PauseKey>([&](PauseKey& key) { key.screen = &screen; });
}

}  // namespace game
