#include "game/modes/sniper/sniper_screen.h"

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/row.h"
#include "engine/scene/scene.h"
#include "game/core/text/localized_string.h"
#include "game/modes/sniper/sniper_controls.h"
#include "templates/modes/sniper/sniper.h"
#include "templates/widgets/buttons.h"
#include "templates/widgets/canvases.h"
#include "templates/widgets/notificator.h"

namespace game {
namespace {
constexpr float kScope = 930;                      // diameter of the scope's view, in canvas units
constexpr float kButton = 300, kButtonSide = 270;  // under the right thumb; the hero stands on the left
constexpr int kRounds = 4;                         // rounds for which the row has room
constexpr Vec2 kRound{34, 84};
constexpr Color kScopeBlack = Color::Hex(0x0b0d16);
constexpr Color kCrosshair = Color::Hex(0xff3b3b);
const LocalizedString kHint{"loc_sniper_hint", "HOLD AND AIM, LET GO TO SHOOT!"};

// --- the targets

SniperTargetCard AddTargetCard(RectTransform& row, float size, bool big) {
    RectTransform& card = AddRect(row, "Target").SetSizeDelta(Vec2(size));
    AddCard(card);
    SniperTargetCard target;
    target.big = big;
    target.gameObject = &card.Object();
    target.targetIcon = &AddIcon(card, "enemy", size * 0.78f);
    target.countText = &AddLabel(AddRect(card, "Count").SetAnchors({0.5f, 0}).SetSizeDelta({size, 60}), "",
                                 big ? kHeadText : kBodyText);
    target.checkMark = &AddIcon(card, "check", size * 0.7f, Vec2(0.5f), Vec2(0), kGreenKey.top);
    return target;
}

void AddTargetCards(RectTransform& parent, float size, bool big, UISniperMode& screen) {
    RectTransform& row = AddRect(parent, "Targets").Stretch();
    row.Object().AddComponent<Row>([=](Row& cards) { cards.spacing = size * 0.2f; });
    screen.bossCards.push_back(AddTargetCard(row, size, big));
    screen.enemiesCards.push_back(AddTargetCard(row, size, big));
}

// --- bars

SniperBar AddFillingBar(RectTransform& parent, Vec2 anchor, Vec2 place, Vec2 size, const KeyLook& look) {
    RectTransform& track = AddRect(parent, "Bar").SetAnchors(anchor).SetSizeDelta(size);
    track.SetAnchoredPosition(place);
    SniperBar bar;
    bar.bar = &AddBar(track, look.top, look.below);
    return bar;
}

// --- the scope

void AddLine(RectTransform& scope, Vec2 size, Vec2 place) {
    Image& line =
        AddRect(scope, "Line").SetSizeDelta(size).SetAnchoredPosition(place).Object().AddComponent<Image>();
    line.color = kCrosshair;
    line.raycastTarget = false;
}

// The black around the scope's round view. It is a single image with a hole, since the edges between several
// images would show while it fades.
void AddTube(RectTransform& scope) {
    constexpr float kBeyond = 9000;  // large enough for a screen of any shape
    RectTransform& hole = AddRect(scope, "Hole").SetSizeDelta(Vec2(kScope));
    hole.Object().AddComponent<Mask>([](Mask& mask) {
        mask.radius = kScope;
        mask.inverse = true;
    });
    Image& dark = AddRect(hole, "Dark").SetSizeDelta(Vec2(kBeyond)).Object().AddComponent<Image>();
    dark.color = kScopeBlack;
    dark.raycastTarget = false;
}

CanvasGroup& AddScope(RectTransform& screen) {
    RectTransform& scope = AddRect(screen, "Scope").Stretch();
    AddTube(scope);
    constexpr float kGapInside = 30, kArm = kScope / 2 - 45;
    for (const float side : {-1.0f, 1.0f}) {
        const float middle = side * (kGapInside + kArm / 2);
        AddLine(scope, {kArm, 5}, {middle, 0});
        AddLine(scope, {5, kArm}, {0, middle});
    }
    AddDisc(scope, "Point", 12, kCrosshair);
    CanvasGroup& group = scope.Object().AddComponent<CanvasGroup>();
    group.blocksTouches = false;
    return group;
}

SniperAmmoCounter AddMagazine(RectTransform& column) {
    SniperAmmoCounter magazine;
    for (int i = 0; i < kRounds; ++i) {
        RectTransform& place = AddRect(column, "Round").Attach({0, 0}).SetSizeDelta(kRound);
        place.SetAnchoredPosition({kEdge + static_cast<float>(i) * (kRound.x + 14), 120});
        Image& round = place.Object().AddComponent<Image>();
        round.style = {.radius = kRound.x / 2, .outline = 5, .outlineColor = kInk};
        round.raycastTarget = false;
        magazine.bullets.push_back(&round);
    }
    return magazine;
}

SniperButton& AddSniperButton(RectTransform& column) {
    RectTransform& place = AddRect(column, "Snipe").Attach({0.5f, 0}).SetSizeDelta(Vec2(kButton));
    place.SetAnchoredPosition({kButtonSide, 220});
    return AddButton<SniperButton>(place, {.icon = "mission", .look = kRedKey});
}

}  // namespace

void AddSniperScreen(Scene& scene) {
    const std::vector<SniperControls*> controls = scene.FindAll<SniperControls>();
    if (controls.empty()) return;
    RectTransform& canvas = AddCanvas(scene, "HUD", CanvasOrder::Hud);
    RectTransform& screen = AddRect(canvas, "Sniper").Stretch();
    screen.Object().AddComponent<UISniperMode>([&](UISniperMode& mode) {
        mode.sniperView = &AddScope(screen);
        RectTransform& column = AddSafeColumn(screen);
        RectTransform& top = AddRect(column, "Top").SetAnchors({0.5f, 1}).SetSizeDelta({700, 200});
        top.SetAnchoredPosition({0, -190});
        mode.topEnemiesAndHealth = &top.Object().AddComponent<CanvasGroup>();
        AddTargetCards(top, 150, false, mode);
        mode.healthBar = AddFillingBar(top, {0.5f, 0}, {0, -20}, {460, 44}, kGreenKey);

        RectTransform& contract = AddRect(column, "Contract").SetAnchors({0.5f, 1}).SetSizeDelta({800, 300});
        contract.SetAnchoredPosition({0, -550});
        mode.cardsContract = &contract.Object();
        AddTargetCards(contract, 230, true, mode);
        AddLabel(AddRect(contract, "Hint")
                     .SetAnchors({0.5f, 0})
                     .SetSizeDelta({900, 70})
                     .SetAnchoredPosition({0, -60}),
                 kHint, kBodyText);

        mode.ammoCounter = AddMagazine(column);
        mode.reloadBar = AddFillingBar(column, {0.5f, 0}, {kButtonSide, 570}, {300, 44}, kOrangeKey);
        mode.sniperButtonTrigger = &AddSniperButton(column);
        mode.popUpNotificator = &AddNotificator(column);
        mode.popUpNotificator->delay = 0.5f;  // short, since the message covers the next target
        controls.front()->SetButton(*mode.sniperButtonTrigger);
    });
}

}  // namespace game
