#include "engine/canvas/canvas_group.h"
#include "engine/canvas/icons.h"
#include "engine/tweens/object_tweens.h"
#include "game/character/steering.h"
#include "game/widgets/world/bubble_factory.h"
#include "game/widgets/world/level_timer.h"
#include "game/widgets/world/marker_factory.h"
#include "templates/ui/hud/hud_parts.h"
#include "templates/ui/icons/game_icons.h"
#include "templates/widgets/buttons.h"

namespace game {
namespace {

// --- markers

constexpr float kMarker = 124;
constexpr float kMarkerBorderY = 0.26f;  // fraction of half the height; keeps markers below the top row

// `between` adds what is drawn behind the marker's icon.
template <typename T>
T& BuildMarker(SceneObject& object, const std::function<void(RectTransform&, T&)>& between) {
    object.AddComponent<RectTransform>();
    RectTransform& seen = AddRect(object, "Seen").SetSizeDelta(Vec2(kMarker));
    return object.AddComponent<T>([&](T& marker) {
        marker.canvasGroup = &seen.Object().AddComponent<CanvasGroup>();
        RectTransform& face = AddRect(seen, "Face").Stretch();
        AddDisc(face, "Disc", kMarker, kSlate, {.outline = 8, .outlineColor = kWhite});
        between(face, marker);
        marker.borderY = kMarkerBorderY;
        marker.icon = &AddIcon(face, "exit", kMarker * 0.58f);
    });
}

const MarkersConfig& Markers() {
    static const MarkersConfig config = [] {
        RegisterGameIcons();
        MarkersConfig markers;
        markers.icons = {
            {UIMarkerIcon::Elevator, Icons::Get("exit")},    {UIMarkerIcon::Generator, Icons::Get("bolt")},
            {UIMarkerIcon::TeslaBoss, Icons::Get("skull")},  {UIMarkerIcon::Hostage, Icons::Get("person")},
            {UIMarkerIcon::IceBox, Icons::Get("snowflake")}, {UIMarkerIcon::Rifle, Icons::Get("mission")}};
        markers.prefabs.Add<UIMarker>("Marker", [](SceneObject& object) {
            BuildMarker<UIMarker>(object, [](RectTransform&, UIMarker&) {});
        });
        markers.prefabs.Add<UIMarkerHostageGroup>("Hostages", [](SceneObject& object) {
            BuildMarker<UIMarkerHostageGroup>(object, [](RectTransform& face, UIMarkerHostageGroup& marker) {
                marker.mask = &AddDisc(face, "Infected", kMarker - 16, kRedKey.below);
                marker.mask->fill = ImageFill::Vertical;
                marker.mask->fillAmount = 0;
                SceneObject& moving = face.Object();
                marker.eventBounce.Add(&moving,
                                       [&moving] { tween::PunchScale(moving, Vec3(0.35f), 0.8f, 4); });
                marker.eventShake.Add(&moving, [&moving] { tween::ShakeRotation(moving, 0.8f, {0, 0, 25}); });
            });
        });
        return markers;
    }();
    return config;
}

// --- timers

constexpr float kTimer = 92, kGroupTimer = 124;

template <typename T>
void BuildTimer(SceneObject& object, float size, const std::function<void(RectTransform&, T&)>& finish) {
    RectTransform& place = object.AddComponent<RectTransform>();
    object.AddComponent<T>([&](T& timer) {
        RectTransform& face = AddRect(place, "Face").SetSizeDelta(Vec2(size));
        timer.backImage = &AddDisc(face, "Back", size, kInk);
        timer.fillImage = &AddDisc(face, "Fill", size - 18, kRedKey.top);
        timer.fillImage->fill = ImageFill::Radial;
        finish(face, timer);
    });
}

const TimersCollection& Timers() {
    static const TimersCollection collection = [] {
        TimersCollection timers;
        timers.uiTimers.Add<UITimer>("Timer", [](SceneObject& object) {
            BuildTimer<UITimer>(object, kTimer, [](RectTransform&, UITimer&) {});
        });
        timers.uiTimers.Add<UITimerHostageGroup>("Hostages' timer", [](SceneObject& object) {
            BuildTimer<UITimerHostageGroup>(
                object, kGroupTimer, [](RectTransform& face, UITimerHostageGroup& timer) {
                    SceneObject& moving = face.Object();
                    timer.bounceEvent.Add(&moving,
                                          [&moving] { tween::PunchScale(moving, Vec3(0.35f), 0.8f, 4); });
                    Image& arrow = AddIcon(face, "arrow", 70, {0.5f, 0}, {0, -44}, kSunny);
                    arrow.Object().SetLocalRotation(FromEuler({0, 0, -90}));
                    arrow.Object().SetActive(false);
                    timer.arrow = &arrow.Object();
                });
        });
        return timers;
    }();
    return collection;
}

// --- bubbles

constexpr Vec2 kBubble{372, 186}, kBubbleButton{158, 88};

CanvasGroup& AddView(RectTransform& bubble, std::string name) {
    return AddRect(bubble, std::move(name)).Stretch(20, 20, 20, 20).Object().AddComponent<CanvasGroup>();
}

void BuildBubble(SceneObject& object) {
    RectTransform& bubble = object.AddComponent<RectTransform>().SetPivot({0.5f, 0}).SetSizeDelta(kBubble);
    Image& tip =
        AddRect(bubble, "Tip").SetAnchors({0.5f, 0}).SetSizeDelta(Vec2(50)).Object().AddComponent<Image>();
    tip.color = Color::Hex(0xD3DDF5);
    tip.style = {.radius = 8, .outline = 8, .outlineColor = kInk};
    tip.Object().SetLocalRotation(FromEuler({0, 0, 45}));
    AddPanel(AddRect(bubble, "Panel").Stretch());
    // Lets the player steer with touches that begin on the bubble, since the hero may fight near it.
    object.AddComponent<SteeringArea>();
    object.AddComponent<UIBubble>([&](UIBubble& part) {
        part.inGamePosition = kUp * 1.5f;
        part.rewardPrefix = "+";
        part.rewardGroup = &AddView(bubble, "Reward");
        RectTransform& reward = *part.rewardGroup->Object().Rectangle();
        part.rewardIconBig = &AddIcon(reward, "coin", 110, {0, 0.5f}, {62, 0});
        part.rewardTextBig = &AddLabel(AddRect(reward, "Amount").Stretch(124), "", kHeadText);

        part.buttonsGroup = &AddView(bubble, "Buttons");
        RectTransform& buttons = *part.buttonsGroup->Object().Rectangle();
        part.rewardIconSmall = &AddIcon(buttons, "coin", 52, {0.5f, 1}, {-50, -22});
        RectTransform& amount = AddRect(buttons, "Amount").SetAnchors({0.5f, 1}).SetSizeDelta({150, 50});
        part.rewardTextSmall = &AddLabel(amount.SetAnchoredPosition({55, -22}), "", kBodyText);
        RectTransform& pay = AddRect(buttons, "Gems").Attach({0, 0}).SetSizeDelta(kBubbleButton);
        RectTransform& watch = AddRect(buttons, "Advert").Attach({1, 0}).SetSizeDelta(kBubbleButton);
        part.buttons = {
            &AddButton(pay, {.label = "0", .icon = "gem", .look = kOrangeKey, .textSize = kBodyText}),
            &AddAdButton(watch, "ad_rewarded_heap", "")};
        for (const Ref<UIButton>& button : part.buttons) button->disabledTint = kWhite;
        part.buttons.front()->waitsForCalm = true;  // the bubble may appear under the thumb that steers
    });
}

const UIBubblesCollection& Bubbles() {
    static const UIBubblesCollection collection = [] {
        UIBubblesCollection bubbles;
        bubbles.icons = {{RewardType::Gems, Icons::Get("gem")}, {RewardType::Shards, Icons::Get("shard")}};
        bubbles.bubbles.Add<UIBubble>("Bubble", BuildBubble);
        return bubbles;
    }();
    return collection;
}

}  // namespace

void AddWorldWidgets(RectTransform& screen) {
    AddRect(screen, "Timers").Stretch().Object().AddComponent<UITimerManager>([](UITimerManager& timers) {
        timers.collection = &Timers();
    });
    AddRect(screen, "Bubbles").Stretch().Object().AddComponent<UIBubbleFactory>([](UIBubbleFactory& bubbles) {
        bubbles.collection = &Bubbles();
    });
    AddRect(screen, "Markers").Stretch().Object().AddComponent<UIMarkerFactory>([](UIMarkerFactory& markers) {
        markers.config = &Markers();
    });
}

}  // namespace game
