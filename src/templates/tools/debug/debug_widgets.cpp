#include "templates/tools/debug/debug_widgets.h"

#include "engine/canvas/row.h"
#include "game/tools/debug/debug_inputs.h"
#include "game/widgets/timer_widget.h"
#include "templates/widgets/buttons.h"

namespace game {
namespace {

// Heights, and the gap between two lines.
constexpr float kLine = 84, kLabelLine = 46, kSpacing = 10;
constexpr float kWidth = 1000;
constexpr float kInput = 150;  // width of the field for a number
constexpr Color kOn = kGreenKey.below, kOff = kDeepSlate;

RectTransform& Place(SceneObject& object, float height) {
    object.AddComponent<RectTransform>();
    return object.Rectangle()->SetSizeDelta({kWidth, height});
}

template <typename Group>
void BuildColumn(SceneObject& object) {
    Place(object, kLine);
    object.AddComponent<Row>([](Row& row) {
        row.vertical = row.fitSize = row.fillBreadth = true;
        row.spacing = kSpacing;
    });
    object.AddComponent<Group>();
}

void BuildPage(SceneObject& object) {
    object.AddComponent<RectTransform>();
    DarkenDebugPage(object.Rectangle()->Stretch());
    object.AddComponent<Row>([](Row& row) {
        row.vertical = row.fillBreadth = true;
        row.align = {0.5f, 1};
        row.padding = {kEdge, kEdge, kEdge * 4, kEdge * 4};
        row.spacing = kSpacing;
    });
    object.AddComponent<UIDebugVerticalGroup>();
}

template <typename Group>
void BuildRow(SceneObject& object) {
    Place(object, kLine);
    object.AddComponent<Row>([](Row& row) {
        row.fillLength = row.fillBreadth = true;
        row.spacing = kSpacing;
    });
    object.AddComponent<Group>();
}

// A button that can show a state, with its name and, in the corner, its keyboard key.
struct Key {
    UIButton& button;
    Image& face;
    Text &name, &hotkey;
};
Key AddKey(SceneObject& object, Color color) {
    RectTransform& place = Place(object, kLine);
    RectTransform& seen = AddSeenPart(place);
    Image& face = seen.Object().AddComponent<Image>();
    face.color = color;
    face.style = {.radius = 16, .outline = 3, .outlineColor = kInk};
    Text& name = AddPlainText(AddRect(seen, "Name").Stretch(8, 8, 4, 4), "", kSmallText, kWhite);
    RectTransform& corner = AddRect(seen, "Hotkey").Attach({1, 1}).SetSizeDelta({34, 34});
    Text& hotkey = AddPlainText(corner.SetAnchoredPosition({-4, -2}), "", kSmallText * 0.75f, kSunny);
    return {MakeButton(place, seen), face, name, hotkey};
}

void BuildLabel(SceneObject& object) {
    Text& text = AddPlainText(Place(object, kLabelLine), "", kSmallText, kSunny);
    object.AddComponent<UIDebugLabelWidget>([&](UIDebugLabelWidget& label) { label.label = &text; });
}

void BuildButton(SceneObject& object) {
    const Key key = AddKey(object, kBlueKey.top);
    object.AddComponent<UIDebugButtonWidget>([&](UIDebugButtonWidget& widget) {
        widget.buttonName = &key.name;
        widget.hotkeyLabelName = &key.hotkey;
        widget.buttonComponent = &key.button;
    });
}

void BuildChoice(SceneObject& object) {
    const Key key = AddKey(object, kOff);
    object.AddComponent<UIDebugEnumButtonWidget>([&](UIDebugEnumButtonWidget& widget) {
        widget.buttonName = &key.name;
        widget.buttonComponent = &key.button;
        widget.look = {&key.face, kOn, kOff};
    });
}

void BuildToggle(SceneObject& object) {
    const Key key = AddKey(object, kOff);
    object.AddComponent<UIDebugToggleWidget>([&](UIDebugToggleWidget& widget) {
        widget.buttonName = &key.name;
        widget.hotkeyLabelName = &key.hotkey;
        widget.buttonComponent = &key.button;
        widget.look = {&key.face, kOn, kOff};
    });
}

void BuildNumber(SceneObject& object) {
    RectTransform& place = Place(object, kLine);
    RectTransform& top = AddRect(place, "Name").SetAnchors({0, 0.5f}, {1, 1}).SetPivot({0, 0.5f});
    top.SetSizeDelta({-kInput - kGap, 0}).SetAnchoredPosition({0, 0});
    Text& name = AddPlainText(top, "", kSmallText, kWhite);
    RectTransform& track = AddRect(place, "Slider").SetAnchors({0, 0}, {1, 0.5f}).SetPivot({0, 0.5f});
    track.SetSizeDelta({-kInput - kGap, -6}).SetAnchoredPosition({0, 0});
    track.Object().AddComponent<TouchArea>();
    Image& fill = AddBar(track);
    UIDebugSlider& slider =
        track.Object().AddComponent<UIDebugSlider>([&](UIDebugSlider& part) { part.fill = &fill; });
    RectTransform& field = AddRect(place, "Number").SetAnchors({1, 0}, {1, 1}).SetPivot({1, 0.5f});
    field.SetSizeDelta({kInput, 0}).SetAnchoredPosition({0, 0});
    Image& frame = field.Object().AddComponent<Image>();
    frame.color = kNight;
    frame.style = {.radius = 16, .outlineColor = kSunny};
    Text& digits = AddPlainText(AddRect(field, "Digits").Stretch(8, 8, 8, 8), "", kBodyText, kWhite);
    UIDebugInputField& input = field.Object().AddComponent<UIDebugInputField>([&](UIDebugInputField& part) {
        part.text = &digits;
        part.frame = &frame;
    });
    object.AddComponent<UIDebugNumberWidget>([&](UIDebugNumberWidget& widget) {
        widget.labelText = &name;
        widget.slider = &slider;
        widget.input = &input;
    });
}

// Takes no room itself: UIDebugEnumWidget puts its buttons into a group of their own.
void BuildEnumeration(SceneObject& object) {
    Place(object, 0);
    object.AddComponent<UIDebugEnumWidget>();
}

void BuildTimer(SceneObject& object) {
    Text& text = AddPlainText(Place(object, kLabelLine), "-", kBodyText, kWhite);
    UITimerWidget& timer =
        object.AddComponent<UITimerWidget>([&](UITimerWidget& part) { part.timerText = &text; });
    object.AddComponent<UIDebugTimerWidget>([&](UIDebugTimerWidget& widget) { widget.timer = &timer; });
}

}  // namespace

void DarkenDebugPage(RectTransform& page) {
    page.Object().AddComponent<Image>().color = {0.05f, 0.06f, 0.16f, 0.8f};
}

UIDebugWidgetPrefabs DebugWidgetPrefabs() {
    static const Template kNumber{"Number", &BuildNumber}, kEnumeration{"Choices", &BuildEnumeration},
        kToggle{"Toggle", &BuildToggle}, kButton{"Button", &BuildButton}, kChoice{"Choice", &BuildChoice},
        kLabel{"Label", &BuildLabel}, kColumn{"Column", &BuildColumn<UIDebugVerticalGroup>},
        kRow{"Row", &BuildRow<UIDebugHorizontalGroup>}, kGrid{"Grid", &BuildRow<UIDebugGridGroup>},
        kPage{"Page", &BuildPage}, kTimer{"Timer", &BuildTimer};
    return {&kNumber, &kEnumeration, &kToggle, &kButton, &kChoice, &kLabel,
            &kColumn, &kRow,         &kGrid,   &kPage,   &kTimer};
}

}  // namespace game
