#include "templates/events/wheel/wheel_screen.h"

#include <cmath>

#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "engine/render/effects/particle_system.h"
#include "game/core/text/localized_string.h"
#include "game/events/wheel/wheel_screen.h"
#include "game/events/wheel/wheel_screen_controller.h"
#include "game/widgets/figure_window.h"
#include "templates/core/effects/particle_kinds.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/ui/event_bar.h"
#include "templates/widgets/figure_windows.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kTitle{"loc_wheel_title", "SPIN THE WHEEL!"};
const LocalizedString kRoll{"loc_wheel_roll", "SPIN"};
const LocalizedString kAgain{"loc_wheel_reroll", "SPIN AGAIN"};
const LocalizedString kExit{"loc_wheel_exit", "NO THANKS"};

constexpr float kWheel = 860, kRim = 60;  // diameter and rim, in canvas units
constexpr float kPrize = 128;
constexpr Vec2 kKey{480, 170};
constexpr std::array kSectors{Color::Hex(0x35A7F2), Color::Hex(0xE4F6FF), Color::Hex(0x6B5BF0),
                              Color::Hex(0xA9E4FF)};

void BuildSlot(SceneObject& object) {
    RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(Vec2(kWheel));
    RectTransform& sector = AddRect(place, "Sector").Stretch();
    Image& back = sector.Object().AddComponent<Image>([](Image& image) {
        image.style = {.radius = kWheel};
        image.fill = ImageFill::Radial;
        image.raycastTarget = false;
    });
    // The line along the sector's edge, where its fill begins.
    RectTransform& edge = AddRect(sector, "Edge").SetAnchors({0.5f, 0.5f}, {0.5f, 1}).SetPivot({0.5f, 0});
    edge.SetSizeDelta({7, 0}).Object().AddComponent<Image>([](Image& image) {
        image.color = kWhite;
        image.raycastTarget = false;
    });
    Image& icon = AddIcon(place, "coin", kPrize, {0.5f, 1}, {0, -116});
    RectTransform& words = AddRect(place, "Amount").SetAnchors({0.5f, 1}).SetSizeDelta({200, 60});
    Text& amount = AddLabel(words.SetAnchoredPosition({0, -208}), "", 48);
    object.AddComponent<UIWheelRouletteSlot>([&](UIWheelRouletteSlot& slot) {
        slot.icon = &icon;
        slot.backFill = &back;
        slot.amountText = &amount;
        slot.backFillColors = {kSectors.begin(), kSectors.end()};
    });
}
const Template kSlot{"Slot", BuildSlot};

// The drop-shaped pointer above the wheel.
void DrawPointer(Drawing& d) {
    const Contour drop = Contour()
                             .MoveTo(50, 6)
                             .CurveTo(40, 30, 20, 44, 20, 64)
                             .CurveTo(20, 84, 34, 94, 50, 94)
                             .CurveTo(66, 94, 80, 84, 80, 64)
                             .CurveTo(80, 44, 60, 30, 50, 6)
                             .Close();
    d.Fill(drop, kRedKey.top, kRedKey.lip);
    d.Fill(Contour::Circle(50, 64, 14), kWhite, Color::Hex(0xFFD0D8));
    d.Rim(6, kInk);
}

void DrawWon(Drawing& d) {
    d.Fill(Contour::Circle(50, 50, 42), kGreenKey.top, kGreenKey.below);
    d.Stroke(Contour().MoveTo(28, 50).LineTo(44, 34).LineTo(72, 66), 13, kWhite);
    d.Rim(6, kInk);
}

// The wheel speeds up for a moment, then slows down gently.
float RollEase(float time) {
    constexpr float kStart = 0.08f;  // fraction of the time in which the wheel speeds up
    const auto runOut = [](float t) { return 1 - std::pow(1 - t, 3.2f); };
    const float slow = time < kStart ? time / kStart : 1;
    return runOut(time) * slow;
}

void AddBulbs(RectTransform& rim) {
    constexpr int kBulbs = 24;
    const float radius = (kWheel + kRim) / 2;
    for (int i = 0; i < kBulbs; ++i) {
        const Vec3 way = AngleAxis(360.0f / kBulbs * static_cast<float>(i), kForward) * kUp * radius;
        const Color color = i % 2 ? kSunny : kWhite;
        AddDisc(rim, "Bulb", 26, color, {.shadow = 12, .shadowOffset = {0, 0}, .shadowColor = color})
            .Rectangle()
            .SetAnchoredPosition({way.x, way.y});
    }
}

UIWheelRouletteSlotContainer& AddWheel(RectTransform& place) {
    AddDisc(place, "Rim", kWheel + kRim * 2, Color::Hex(0x3D5BE8),
            {.below = Color::Hex(0x1D2C86), .outline = 10, .outlineColor = kInk, .shadow = 60});
    RectTransform& wheel = AddRect(place, "Slots").SetSizeDelta(Vec2(kWheel));
    AddBulbs(place);
    // The hub casts its shadow on the sectors below.
    AddDisc(place, "Hub", 190, kWhite,
            {.below = Color::Hex(0xB4D6F5), .outline = 10, .outlineColor = kInk, .shadow = 36});
    AddIcon(place, "snowflake", 140);
    if (!Icons::Has("wheel_pointer")) {
        Icons::Register("wheel_pointer", DrawPointer);
        Icons::Register("wheel_won", DrawWon);
    }
    AddIcon(place, "wheel_pointer", 170, {0.5f, 1}, {0, -10});
    return place.Object().AddComponent<UIWheelRouletteSlotContainer>([&](UIWheelRouletteSlotContainer& part) {
        part.slotsParent = &wheel.Object();
        part.slot = &kSlot;
        part.RollDuration = 4.5f;
        part.fullTurns = 5;
        part.rollEase = RollEase;
    });
}

// --- stars around the wheel

ParticleSystem& AddStars(SceneObject& stage, const char* name, float rate, FloatRange speed,
                         FloatRange size) {
    SceneObject& object = stage.AddChild(name);
    object.SetLocalRotation(FromEuler({-90, 0, 0}));  // the circle from which the stars come faces the player
    ParticleSystem& stars = AddStream(object, rate, [&](ParticleSystem& part) {
        part.playsWhenEnabled = false;
        part.shape = ParticleSystem::Shape::Circle;
        part.radius = 1.42f;
        part.startSpeed = speed;
        part.startSize = size;
        part.startLifetime = {0.6f, 1.1f};
        part.startRotation = {0, 360};
        part.spin = {-160, 160};
        part.startColor = Gradient(kWhite, Color::Hex(0x8FE4FF));
        part.colorOverLife = FadesAfter(0.4f);
        part.SetSharedMaterial(StarPaint());
    });
    SetSeenOnStage(object, true);
    return stars;
}

UIWheelRouletteFx& AddFx(RectTransform& place) {
    RectTransform& picture = AddRect(place, "Stars").SetSizeDelta(Vec2(1300));
    SceneObject& stage = *AddFigureWindow(picture, {.eye = {0, 0, -6}, .target = {0, 0, 0}}).stage;
    ParticleSystem& idle = AddStars(stage, "Idle", 10, {0.05f, 0.25f}, {0.07f, 0.18f});
    ParticleSystem& spin = AddStars(stage, "Spin", 110, {0.5f, 1.6f}, {0.06f, 0.2f});
    return picture.Object().AddComponent<UIWheelRouletteFx>([&](UIWheelRouletteFx& fx) {
        fx.idle = &idle;
        fx.spin = &spin;
        fx.SpinStopDuration = 1.4f;
    });
}

// --- keys

UIWheelRouletteButtons& AddKeys(RectTransform& column) {
    RectTransform& bar = AddRect(column, "Keys").Attach({0.5f, 0}).SetSizeDelta({1080, 400});
    CanvasGroup& group = bar.Object().AddComponent<CanvasGroup>();
    const auto place = [&](const char* name, float x) -> RectTransform& {
        return AddRect(bar, name).SetAnchors({0.5f, 1}).SetSizeDelta(kKey).SetAnchoredPosition({x, -110});
    };
    UIButton& roll = AddButton(place("Roll", 0), {.label = kRoll, .textSize = kBigText});
    const float side = kKey.x / 2 + kGap / 2;
    RectTransform& gems = place("Again for gems", -side);
    UIButton& forGems = AddButton(gems, {.label = "0", .icon = "gem", .look = kOrangeKey});
    AddWordsAbove(forGems, kAgain, kBodyText);  // without them, the price looks like a prize
    UIAdButton& forAdvert =
        AddAdButton(place("Again for an advert", side), "ad_rewarded_wheel_reroll", kAgain, kBodyText);
    forGems.waitsForCalm = true;  // this button appears where the player has just pressed the first one
    RectTransform& exit = AddRect(bar, "Exit").Attach({0.5f, 0}).SetSizeDelta({380, 110});
    CanvasGroup& exitGroup = exit.SetAnchoredPosition({0, 60}).Object().AddComponent<CanvasGroup>();
    UIButton& leave = AddButton(exit, {.label = kExit, .look = kBlueKey, .textSize = kBodyText});
    leave.leadsBack = true;
    return bar.Object().AddComponent<UIWheelRouletteButtons>([&](UIWheelRouletteButtons& buttons) {
        buttons.mainCanvasGroup = &group;
        buttons.exitCanvasGroup = &exitGroup;
        buttons.rollButton = &roll;
        buttons.rerollGemsButton = &forGems;
        buttons.rerollAdButton = &forAdvert;
        buttons.rerollPriceText = gems.Object().GetComponentInChildren<Text>();
        buttons.exitButton = &leave;
    });
}

}  // namespace

void AddWheelScreen(SharedScreens& screens) {
    screens.services.AddComponent<WheelRouletteScreenController>();
    const ScreenFrame frame = AddScreen(screens.windows, "Prize wheel");
    Image& ground = AddBackdrop(frame.window);
    ground.color = Color::Hex(0x3E8FE0);
    ground.style.below = Color::Hex(0x14256B);
    AddIcon(ground.Rectangle(), "rays", 2400, Vec2(0.5f), {0, 60}, {1, 1, 1, 0.13f});
    CanvasGroup& group = frame.window.Object().GetOrAddComponent<CanvasGroup>();

    RectTransform& title = AddRect(frame.column, "Title").SetAnchors({0.5f, 1}).SetSizeDelta({1000, 130});
    AddLabel(title.SetAnchoredPosition({0, -220}), kTitle, kBigText, kSunny);
    RectTransform& place = AddRect(frame.column, "Wheel").SetSizeDelta(Vec2(kWheel + kRim * 2));
    UIWheelRouletteSlotContainer& wheel = AddWheel(place.SetAnchoredPosition({0, 70}));
    UIWheelRouletteFx& fx = AddFx(AddRect(frame.column, "Effects").SetAnchoredPosition({0, 70}));
    UIEventProgressBar& bar = AddEventProgressBar(frame.column, {0, -540});
    UIWheelRouletteButtons& keys = AddKeys(frame.column);
    frame.window.Object().AddComponent<UIWheelRouletteScreen>([&](UIWheelRouletteScreen& screen) {
        screen.mainCanvasGroup = &group;
        screen.SlotContainer = &wheel;
        screen.Buttons = &keys;
        screen.Fx = &fx;
        screen.eventProgressBar = &bar;
    });
}

}  // namespace game
