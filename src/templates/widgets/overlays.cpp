#include "templates/widgets/overlays.h"

#include "engine/canvas/mask.h"
#include "engine/canvas/row.h"
#include "engine/tweens/tween.h"
#include "game/core/types/reward_type.h"
#include "game/screens/counters/currency_adder.h"
#include "game/screens/counters/currency_counter.h"
#include "game/screens/counters/currency_counter_animator.h"
#include "game/ui/transition/transition.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/blocker.h"
#include "game/widgets/lock.h"
#include "game/widgets/warning_fx.h"
#include "templates/widgets/buttons.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/vignette.h"

namespace game {
namespace {

Image& AddCover(RectTransform& parent, std::string name, Color color) {
    return AddRect(parent, std::move(name)).Stretch().Object().AddComponent<Image>([&](Image& image) {
        image.color = color;
    });
}

// --- the transition

constexpr Color kDark = Color::Hex(0x12152B);
constexpr float kHole = 140;           // width of the hole; at its largest scale it is wider than any screen
constexpr float kClosedHole = 0.001f;  // scale at which the hole is invisible
// Width of the dark image that the hole is cut out of; it covers the screen even at the smallest scale.
constexpr float kAroundHole = 6e6f;

}  // namespace

UITransition& AddTransition(Scene& scene) {
    RectTransform& canvas = AddCanvas(scene, "Transition", CanvasOrder::Transition);
    RectTransform& shield = AddRect(canvas, "Shield").Stretch();
    shield.Object().AddComponent<TouchArea>();
    shield.Object().SetActive(false);
    RectTransform& hole = AddRect(canvas, "Hole").SetSizeDelta(Vec2(kHole));
    hole.Object().AddComponent<Mask>([](Mask& mask) {
        mask.radius = kHole;
        mask.inverse = true;
    });
    Image& ring = AddRect(hole, "Ring").SetSizeDelta(Vec2(kAroundHole)).Object().AddComponent<Image>();
    ring.color = kDark;
    Image& cover = AddCover(canvas, "Cover", kDark);
    // Only the shield takes touches, so that the player can steer while a level opens.
    ring.raycastTarget = cover.raycastTarget = false;
    return hole.Object().AddComponent<UITransition>([&](UITransition& transition) {
        transition.scMin = kClosedHole;
        transition.outEase = Ease::InQuad;  // the hole stays small for a moment
        transition.visuals = {&ring};
        transition.blackness = &cover;
        transition.touchShield = &shield.Object();
    });
}

void AddBlocker(Scene& scene) {
    RectTransform& canvas = AddCanvas(scene, "Blocker", CanvasOrder::Blocker);
    canvas.Object().AddComponent<TouchArea>();
    canvas.Object().AddComponent<UIBlocker>();
}

void AddWarning(Scene& scene) {
    RectTransform& canvas = AddCanvas(scene, "Warning", CanvasOrder::Warning);
    Image& tint = AddCover(canvas, "Tint", {1, 0.1f, 0.15f, 0});
    tint.sprite = Vignette();
    tint.raycastTarget = false;
    canvas.Object().AddComponent<UIWarningFX>([&](UIWarningFX& warning) { warning.image = &tint; });
}

// --- locks

namespace {
// The lock's icon is cut in two where the shackle meets the body.
constexpr float kBodyPart = 0.53f;

Image& AddLockPart(RectTransform& halves, float from, float to) {
    const float size = halves.Size().y;
    Image& image = AddIcon(halves, "lock", size);
    const Rect whole = image.sprite->area;  // measured from the upper edge
    image.sprite = std::make_shared<Sprite>(*image.sprite);
    image.sprite->area = {whole.x, whole.y + whole.height * (1 - to), whole.width,
                          whole.height * (to - from)};
    image.Rectangle().SetSizeDelta({size, size * (to - from)});
    image.Rectangle().SetAnchoredPosition({0, size * ((from + to) / 2 - 0.5f)});
    return image;
}
}  // namespace

UILock& AddLock(RectTransform& place, float size) {
    RectTransform& lock = AddRect(place, "Lock").SetSizeDelta(Vec2(size));
    Image& whole = AddIcon(lock, "lock", size);
    RectTransform& halves = AddRect(lock, "Halves").SetSizeDelta(Vec2(size));
    Image& top = AddLockPart(halves, kBodyPart, 1);
    Image& bottom = AddLockPart(halves, 0, kBodyPart);
    halves.Object().SetActive(false);
    return lock.Object().AddComponent<UILock>([&](UILock& part) {
        part.lockImage = &whole;
        part.lockSplited = &halves;
        part.lockTop = &top;
        part.lockBottom = &bottom;
    });
}

// --- the currencies at the top

namespace {
constexpr Vec2 kCounterSize{230, 76};
constexpr float kFlyingIcon = 76;
constexpr int kFlightsAtOnce = 5;
constexpr float kRowHeight = 100;
constexpr float kLeaveTime = 0.65f;  // seconds until a counter has left the screen

constexpr Vec2 kTopBar{570, 56};
// Leaves room for the coins on the left, even when a hit makes the bar swell.
constexpr float kTopBarLeft = 420;

}  // namespace

RectTransform& AddTopBar(RectTransform& column, std::string name) {
    return AddRect(column, std::move(name))
        .SetAnchors({0, 1})
        .SetSizeDelta(kTopBar)
        .SetAnchoredPosition({kTopBarLeft + kTopBar.x / 2, -kEdge - kRowHeight / 2});
}

UICurrencyAdder& AddIconFlight(RectTransform& parent, std::string_view icon) {
    RectTransform& flight = AddRect(parent, "Flight").SetSizeDelta(Vec2(0));
    return flight.Object().AddComponent<UICurrencyAdder>([&](UICurrencyAdder& adder) {
        for (int i = 0; i < UICurrencyAdder::PoolCapacity; ++i) {
            SceneObject& flying = AddIcon(flight, icon, kFlyingIcon).Object();
            flying.SetActive(false);
            adder.iconPool.push_back(&flying);
        }
    });
}

namespace {
void AddTopCounter(RectTransform& bar, RectTransform& flights, RewardType type, std::string_view icon) {
    RectTransform& place = AddRect(bar, std::string(icon)).SetSizeDelta(kCounterSize);
    RectTransform& panel = AddRect(place, "Panel").Stretch();
    Text& amount = AddCounter(panel, icon);
    RectTransform& pill = *amount.Object().Parent()->Rectangle();
    pill.SetSizeDelta(kCounterSize);
    Image& picture = *pill.Object().Find(icon)->GetComponent<Image>();

    RectTransform& plus = AddRect(pill, "More").SetAnchors({1, 0.5f}).SetSizeDelta(Vec2(64));
    UIButton& more = AddButton(plus, {.icon = "plus"});
    more.Object().SetActive(false);

    UICurrencyCounter& counter = place.Object().AddComponent<UICurrencyCounter>([&](UICurrencyCounter& part) {
        part.type = type;
        part.currencyFlyInPosition = &picture.Rectangle();
        part.iconImage = &picture;
        part.counterText = &amount;
        for (int i = 0; i < kFlightsAtOnce; ++i) part.addersPool.push_back(&AddIconFlight(flights, icon));
    });
    counter.animator =
        &place.Object().AddComponent<UICurrencyCounterAnimator>([&](UICurrencyCounterAnimator& part) {
            part.counter = &panel;
            part.button = &more;
            part.hidePositionY = 330;  // far enough up to leave the screen, even from the third row
            panel.SetAnchoredPosition({0, part.hidePositionY});
        });
}
}  // namespace

void AddTopCounters(Scene& scene) {
    RectTransform& canvas = AddCanvas(scene, "Counters", CanvasOrder::Counters);
    RectTransform& column = AddSafeColumn(canvas);
    RectTransform& bar = AddRect(column, "Bar").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    bar.SetSizeDelta({-kEdge * 2, kRowHeight}).SetAnchoredPosition({0, -kEdge});
    Row& row = bar.Object().AddComponent<Row>();
    // Several counters stand side by side in the middle. A single one stands at the side, to leave the middle
    // to the level, and others that appear come below it.
    const auto arrange = [&row](bool alone) {
        row.vertical = alone;
        row.align = alone ? Vec2(0, 1) : Vec2(0.5f);
        row.padding = {14, 0, alone ? (kRowHeight - kCounterSize.y) / 2 : 0, 0};
        row.spacing = alone ? kGap : 66;  // room for the plus button of one counter and the icon of the next
    };
    arrange(true);
    UISystem::UpdateCounters.Add(&row, [&row, arrange](const UIWindow::CounterStates& states) {
        const auto shown = std::ranges::count_if(states, &UIWindow::CounterState::IsShowed);
        if (shown == 0) return;
        const bool othersLeave = shown == 1 && !row.vertical;
        arrange(shown == 1);
        if (othersLeave) {
            // The leaving counters first move up from where they are; only then the remaining one moves to
            // the side.
            row.SetEnabled(false);
            Sequence(&row).AppendInterval(kLeaveTime).AppendCallback([&row] { row.SetEnabled(true); });
        } else if (shown > 1) {
            row.SetEnabled(true);
        }
    });
    RectTransform& flights = AddRect(canvas, "Flights").SetSizeDelta(Vec2(0));
    AddTopCounter(bar, flights, RewardType::Gems, "gem");
    AddTopCounter(bar, flights, RewardType::Tokens, "token");
    AddTopCounter(bar, flights, RewardType::Money, "coin");
}

}  // namespace game
