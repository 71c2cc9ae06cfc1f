#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/text/localized_constants.h"
#include "game/events/icebase/level_counter.h"
#include "game/ui/hud/boss_fight_label.h"
#include "game/ui/hud/count_down.h"
#include "game/ui/hud/elevator_opened_announcer.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/temperature_bar.h"
#include "game/ui/hud/text_announcer.h"
#include "templates/ui/hud/hud_parts.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/look.h"
#include "templates/widgets/overlays.h"
#include "templates/widgets/vignette.h"

namespace game {
namespace {
// Heights above the middle of the screen, where the hero is.
constexpr float kWords = 430;  // above the fight, the messages and the exit's sign
constexpr float kMessages = 230, kExit = 250, kTitles = 720, kNumbers = 360;
// Leaves room for the goal's counter; longer texts are written smaller, and may swing beyond this width.
constexpr float kWordsWidth = 560;
constexpr int kAnnouncerSlots = 4;
constexpr float kMessageRise = 80;

RectTransform& AddAbove(RectTransform& parent, std::string name, Vec2 size, float height) {
    return AddRect(parent, std::move(name)).SetSizeDelta(size).SetAnchoredPosition({0, height});
}

Text& AddTitle(RectTransform& parent, std::string name, Color color) {
    Text& title = AddLabel(AddRect(parent, std::move(name)).Stretch(), "", kTitleText, color);
    title.Object().SetActive(false);
    return title;
}

const Template& FlyingMessage() {
    static const Template message{"Message", [](SceneObject& object) {
                                      object.AddComponent<RectTransform>();
                                      RectTransform& face = AddRect(object, "Text").SetSizeDelta({960, 160});
                                      Text& text = AddLabel(face, "", kHeadText);
                                      face.Object().SetLocalScale(0.5f);
                                      tween::Scale(face.Object(), 1, 0.35f).SetEase(Ease::OutBack);
                                      tween::MoveAnchored(face, 1, kMessageRise, 3);
                                      tween::Fade(text, 0, 0.4f).SetDelay(2.6f);
                                  }};
    return message;
}
}  // namespace

UIGameMenu& AddGameMenu(RectTransform& screen) {
    RectTransform& panel = AddRect(screen, "Play").Stretch();
    CanvasGroup& group = panel.Object().AddComponent<CanvasGroup>([](CanvasGroup& part) {
        part.alpha = 0;
        part.blocksTouches = false;
    });
    Image& flash = AddRect(panel, "Flash").Stretch().Object().AddComponent<Image>();
    flash.SetEnabled(false);
    RectTransform& words = AddRect(panel, "Announcer").Stretch();
    UITextAnnouncer& announcer = words.Object().AddComponent<UITextAnnouncer>([&](UITextAnnouncer& part) {
        part.fontDefaultSize = kBigText;
        part.fontBigSize = kTitleText;
        for (int i = 0; i < kAnnouncerSlots; ++i) {
            RectTransform& place = AddRect(words, "Word").SetSizeDelta({kWordsWidth, 160});
            place.SetAnchoredPosition({0, kWords});
            part.texts.push_back(&AddLabel(place, "", kBigText));
        }
    });
    return panel.Object().AddComponent<UIGameMenu>([&](UIGameMenu& menu) {
        menu.canvasGroup = &group;
        menu.textAnnouncer = &announcer;
        menu.flash = &flash;
        menu.animationComingSoon = &FlyingMessage();
        menu.flyingParent = &AddRect(panel, "Messages");
        menu.soonShift = {0, kMessages, 0};
    });
}

UIBossFightLabel& AddBossFightLabel(RectTransform& column) {
    RectTransform& label = AddAbove(column, "Title", {1000, 340}, kTitles);
    return label.Object().AddComponent<UIBossFightLabel>([&](UIBossFightLabel& part) {
        part.textBoss = &AddTitle(label, "Boss", kRedKey.top);
        part.textToxic = &AddTitle(label, "Toxic", kGreenKey.top);
        part.textIce = &AddTitle(label, "Ice", Color::Hex(0x8FE6FF));
        part.textGemHoarder = &AddTitle(label, "Gems", kSunny);
    });
}

UIElevatorOpenedAnnouncer& AddElevatorOpenedAnnouncer(RectTransform& column) {
    RectTransform& place = AddAbove(column, "Exit", {700, 150}, kExit);
    place.Object().SetActive(false);
    RectTransform& sign = AddRect(place, "Sign").Stretch();
    DrawKey(sign, kGreenKey);
    AddKeyLabel(sign, LocalizedConstants::ExitOpened, kHeadText, "exit");
    return place.Object().AddComponent<UIElevatorOpenedAnnouncer>(
        [&](UIElevatorOpenedAnnouncer& part) { part.scaleRoot = &sign.Object(); });
}

void AddCountDown(RectTransform& column) {
    RectTransform& place = AddAbove(column, "Countdown", {400, 200}, kNumbers);
    place.Object().AddComponent<UICountDown>([&](UICountDown& part) {
        RectTransform& number = AddRect(place, "Number").Stretch();
        number.Object().SetLocalScale(2);
        part.text = &AddLabel(number, "", kTitleText);
    });
}

// --- warmth

namespace {
void DrawFlame(Drawing& d) {
    using C = Contour;
    const C flame = C().MoveTo(52, 94)
                        .CurveTo(56, 74, 88, 62, 84, 36)
                        .CurveTo(82, 16, 68, 8, 50, 8)
                        .CurveTo(32, 8, 18, 18, 16, 36)
                        .CurveTo(15, 48, 22, 56, 28, 64)
                        .CurveTo(32, 58, 34, 56, 36, 52)
                        .CurveTo(44, 62, 48, 76, 52, 94)
                        .Close();
    d.Fill(flame, kOrangeKey.top, kRedKey.below);
    d.Fill(flame.Scaled(0.55f, {50, 10}), Color::Hex(0xFFF08A), kOrangeKey.top);
    d.Rim(5, kInk);
}

}  // namespace

void AddTemperatureBar(RectTransform& screen) {
    RectTransform& place = AddRect(screen, "Warmth").Stretch();
    place.Object().SetActive(false);
    CanvasGroup& group =
        place.Object().AddComponent<CanvasGroup>([](CanvasGroup& part) { part.blocksTouches = false; });
    RectTransform& frost = AddRect(place, "Frost").Stretch();
    frost.Object().AddComponent<Image>([](Image& image) {
        image.sprite = Vignette();
        image.color = Color::Hex(0xD6F2FF);
    });
    RectTransform& bar = AddTopBar(AddSafeColumn(place), "Bar");
    Image& fill = AddBar(bar, kSunny, kOrangeKey.below);
    if (!Icons::Has("flame")) Icons::Register("flame", DrawFlame);
    AddIcon(bar, "flame", 110, {0, 0.5f}, {0, 8});
    place.Object().AddComponent<UITemperatureBar>([&](UITemperatureBar& part) {
        part.canvasGroup = &group;
        part.progressBar = &fill;
        part.vignette = &frost.Object().AddComponent<CanvasGroup>();
    });
}

void AddIceBaseLevelCounter(RectTransform& column) {
    RectTransform& place =
        AddRect(column, "Level of the chain").SetAnchors({0.5f, 0}).SetSizeDelta({700, 80});
    place.SetAnchoredPosition({0, 80});  // below the stick, where there are no announcements
    Text& label = AddLabel(place, "", kHeadText);
    place.Object().AddComponent<IceBaseLevelCounter>([&](IceBaseLevelCounter& part) { part.label = &label; });
}

}  // namespace game
