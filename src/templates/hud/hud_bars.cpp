#include "engine/canvas/canvas_group.h"
#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/row.h"
#include "framework/core/text/localized_constants.h"
#include "framework/ui/hud/boss_hp_bar.h"
#include "framework/ui/hud/goal_counter.h"
#include "framework/ui/hud/level_progress_node.h"
#include "framework/ui/widgets/lock.h"
#include "templates/hud/hud_parts.h"
#include "templates/ui/overlays.h"
#include "templates/widgets/widgets.h"

namespace game {
namespace {
constexpr float kBarTop = -240, kGoalTop = -370;  // middles, from the upper edge

RectTransform& AddAtTop(RectTransform& column, std::string name, Vec2 size, float middle) {
    return AddRect(column, std::move(name))
        .SetAnchors({0.5f, 1})
        .SetSizeDelta(size)
        .SetAnchoredPosition({0, middle});
}

// --- the pack's levels

constexpr float kLevelIcon = 64, kPortrait = 104;
// The row of a finished level comes down to 300 units below this line, into free sight.
constexpr float kStripTop = 300;  // from the upper edge

// White, so that the state of the level can colour them.
void RegisterLevelIcons() {
    if (Icons::Has("level")) return;  // drawn for an earlier level
    using C = Contour;
    const auto icon = [](const char* name, auto draw) {
        Icons::Register(name, [draw](Drawing& d) {
            draw(d);
            d.Rim(9, kInk);
        });
    };
    icon("level", [](Drawing& d) { d.Fill(C::Circle(50, 50, 32), kWhite); });
    icon("level_shop", [](Drawing& d) {
        d.Stroke(C().MoveTo(36, 62).CurveTo(36, 96, 64, 96, 64, 62), 8, kWhite);
        d.Fill(C::Polygon({{18, 70}, {82, 70}, {88, 12}, {12, 12}}, 8), kWhite);
    });
    icon("level_gems", [](Drawing& d) {
        d.Fill(C::Polygon({{30, 82}, {70, 82}, {90, 58}, {50, 12}, {10, 58}}, 5), kWhite);
    });
    icon("level_mini_boss", [](Drawing& d) {
        for (const bool left : {true, false}) {
            const C horn =
                C().MoveTo(34, 70).CurveTo(14, 76, 12, 88, 20, 97).CurveTo(26, 86, 38, 86, 48, 78).Close();
            d.Fill(left ? horn : horn.Mirrored(), kWhite);
        }
        d.Fill(C::Circle(50, 52, 30).Add(C::RoundRect(36, 10, 28, 22, 6)), kWhite);
        d.Fill(C::Circle(38, 50, 8).Add(C::Circle(62, 50, 8)), kInk);
    });
}

const Template& LevelIcon() {
    static const Template icon{
        "Level", [](SceneObject& object) {
            RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(Vec2(kLevelIcon));
            object.AddComponent<UILevelProgessLevelIcon>([&](UILevelProgessLevelIcon& part) {
                part.defaultIcon = &AddIcon(place, "level", kLevelIcon);
                part.shopIcon = &AddIcon(place, "level_shop", kLevelIcon);
                part.gemIcon = &AddIcon(place, "level_gems", kLevelIcon);
                part.miniBossIcon = &AddIcon(place, "level_mini_boss", kLevelIcon);
                part.defaultColor = Color::Hex(0xC3CCEA);
                part.passedColor = kRedKey.below;
                part.blinkingColor = kSunny;
            });
        }};
    return icon;
}
}  // namespace

UILevelProgessNode& AddLevelProgressStrip(RectTransform& column) {
    RegisterLevelIcons();
    RectTransform& strip = AddRect(column, "Levels").Stretch(0, 0, kStripTop);
    strip.Object().SetActive(false);
    Text& title = AddLabel(AddAtTop(strip, "Contract", {900, 60}, kStripTop - 174), "", kBodyText);
    RectTransform& row = AddAtTop(strip, "Row", {900, kPortrait}, kStripTop - 262);
    row.Object().AddComponent<Row>().spacing = 10;
    RectTransform& frame = AddRect(row, "Boss").SetSizeDelta(Vec2(kPortrait));
    frame.Object().AddComponent<Image>([](Image& image) {
        image.color = kRedKey.top;
        image.style = {.radius = kPortrait, .below = kRedKey.lip, .outline = 6, .outlineColor = kInk};
    });
    CanvasGroup& group = strip.Object().AddComponent<CanvasGroup>([](CanvasGroup& part) { part.alpha = 0; });
    return strip.Object().AddComponent<UILevelProgessNode>([&](UILevelProgessNode& part) {
        part.iconTemplate = &LevelIcon();
        part.iconsLayout = &row;
        part.portraitIcon = &AddIcon(frame, "skull", kPortrait * 0.8f);
        part.canvasGroup = &group;
        part.contractN = &title;
    });
}

// --- the boss

namespace {
constexpr Vec2 kBossBar{720, 60};
constexpr float kBossPortrait = 132;
constexpr float kRim = 6;  // of a bar, around what fills

Image& AddFill(RectTransform& track, std::string name, Color top, Color below) {
    return AddRect(track, std::move(name))
        .Stretch(kRim, kRim, kRim, kRim)
        .Object()
        .AddComponent<Image>([&](Image& bar) {
            bar.color = top;
            bar.style = {.radius = kBossBar.y, .below = below};
            bar.fill = ImageFill::Horizontal;
        });
}

// Draws what all bosses' bars have and sets the component up with it.
RectTransform& DrawBossBar(RectTransform& column, std::string name) {
    RectTransform& bar = AddAtTop(column, std::move(name), kBossBar, kBarTop);
    bar.Object().SetActive(false);
    return bar;
}

void WireBossBar(RectTransform& bar, UIBossHpBar& part) {
    part.fadeImage = &AddBar(bar, kWhite, kSunny);
    part.barImage = &AddFill(bar, "Health", kRedKey.top, kRedKey.below);
}

void AddBossPortrait(RectTransform& bar, UIBossHpBar& part) {
    RectTransform& frame = AddRect(bar, "Boss").SetAnchors({0, 0.5f}).SetSizeDelta(Vec2(kBossPortrait));
    frame.Object().AddComponent<Image>([](Image& image) {
        image.color = kSlate;
        image.style = {.radius = kBossPortrait, .below = kNight, .outline = 8, .outlineColor = kInk};
    });
    part.bossImage = &AddIcon(frame, "skull", kBossPortrait * 0.76f);
}
}  // namespace

UIBossHpBar& AddBossBar(RectTransform& column) {
    RectTransform& bar = DrawBossBar(column, "Boss bar");
    return bar.Object().AddComponent<UIBossHpBar>([&](UIBossHpBar& part) {
        WireBossBar(bar, part);
        AddBossPortrait(bar, part);
    });
}

UIBossHpBarTesla& AddTeslaBossBar(RectTransform& column) {
    RectTransform& bar = DrawBossBar(column, "Shielded boss bar");
    return bar.Object().AddComponent<UIBossHpBarTesla>([&](UIBossHpBarTesla& part) {
        WireBossBar(bar, part);
        part.lockedBar = &AddFill(bar, "Shield", Color::Hex(0x9BE9FF), Color::Hex(0x2A8CF0));
        RectTransform& current = AddRect(bar, "Current").Stretch();
        part.foreGroundParticles = &current.Object().AddComponent<CanvasGroup>();
        for (const float place : {0.3f, 0.55f, 0.8f})
            AddIcon(current, "bolt", kBossBar.y * 1.2f, {place, 0.5f});
        AddBossPortrait(bar, part);
        part.startBar = &AddRect(bar, "Start").SetAnchors({0, 0.5f});
        part.endBar = &AddRect(bar, "End").SetAnchors({0, 0.5f}).SetAnchoredPosition({kBossBar.x, 0});
        part.lock = &AddLock(bar, 92);
        part.lock->Object().Rectangle()->SetAnchors({0, 0.5f});
        part.lock->SetWithSound(false);
        part.hintText = &AddLabel(
            AddRect(bar, "Hint").SetAnchors({0.5f, 0}).SetSizeDelta({900, 60}).SetAnchoredPosition({0, -48}),
            LocalizedConstants::DestroyGenerator, kBodyText);
    });
}

// --- the goal

namespace {
constexpr Vec2 kGoal{220, 88};

UIGoalCounter& AddGoalCounter(RectTransform& column, GameModeType mode, std::string_view icon) {
    RectTransform& place = AddRect(column, "Goal").Attach({0, 1}).SetSizeDelta(kGoal);
    place.SetAnchoredPosition({kEdge + 14, kGoalTop + kGoal.y / 2});
    place.Object().SetActive(false);
    Text& count = AddCounter(place, icon);
    count.fontSize = kHeadText;
    RectTransform& pill = *count.Object().Parent()->Rectangle();
    pill.SetSizeDelta(kGoal);
    Image& tick = AddIcon(pill, "check", 70, {0.5f, 0.5f}, {34, 0}, kGreenKey.top);
    tick.Object().SetActive(false);
    return place.Object().AddComponent<UIGoalCounter>([&](UIGoalCounter& counter) {
        counter.mode = mode;
        counter.blinkColor = kRedKey.top;
        counter.iconImage = pill.Object().Find(icon)->GetComponent<Image>();
        counter.tickImage = &tick;
        counter.counterText = &count;
        counter.skull = Icons::Get("skull");
    });
}
}  // namespace

std::vector<Ref<UIGoalCounter>> AddGoalCounters(RectTransform& column) {
    constexpr std::pair<GameModeType, std::string_view> kGoals[] = {
        {GameModeType::Default, "skull"},    {GameModeType::GemRush, "gem"},
        {GameModeType::Hostages, "person"},  {GameModeType::Stealth, "skull"},
        {GameModeType::Sniper, "mission"},   {GameModeType::MiniBoss, "skull"},
        {GameModeType::MechHijack, "skull"},
    };
    std::vector<Ref<UIGoalCounter>> counters;
    for (const auto& [mode, icon] : kGoals) counters.push_back(&AddGoalCounter(column, mode, icon));
    return counters;
}

}  // namespace game
