#include "engine/canvas/canvas_group.h"
#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/row.h"
#include "game/events/missions/missions_manager.h"
#include "game/ui/hud/level_progress_node.h"
#include "templates/ui/hud/hud_parts.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr float kLevelIcon = 64, kPortrait = 104, kTitle = 64;
// Canvas units from the column's upper edge to that of the strip's rectangle. After a level, the icons stand
// for a moment 300 units below the rectangle's upper edge, where they are seen well.
constexpr float kStripTop = 300;

RectTransform& AddAtLine(RectTransform& strip, std::string name, Vec2 size, float middle) {
    return AddRect(strip, std::move(name))
        .SetAnchors({0.5f, 1})
        .SetSizeDelta(size)
        .SetAnchoredPosition({0, middle});
}

// A dark background like that of the counters beside it, so that the level's floor doesn't show between the
// icons.
RectTransform& AddGround(RectTransform& strip, const char* name, float height, float middle, Vec4 padding) {
    RectTransform& ground = AddAtLine(strip, name, {100, height}, middle);
    ground.Object().AddComponent<Image>([=](Image& image) {
        image.color = kNight;
        image.style = {.radius = height, .outline = 6, .outlineColor = kInk};
        image.raycastTarget = false;
    });
    ground.Object().AddComponent<Row>([=](Row& row) {
        row.spacing = 10;
        row.padding = padding;
        row.fitSize = true;
    });
    return ground;
}

// The icons are white, so that they can be tinted by the state of their level.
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
        d.Shrink(0.95f);
        d.Stroke(C().MoveTo(36, 62).CurveTo(36, 96, 64, 96, 64, 62), 8, kWhite);
        d.Fill(C::Polygon({{18, 70}, {82, 70}, {88, 12}, {12, 12}}, 8), kWhite);
    });
    icon("level_gems", [](Drawing& d) {
        d.Fill(C::Polygon({{30, 82}, {70, 82}, {90, 58}, {50, 12}, {10, 58}}, 5), kWhite);
    });
    icon("level_mini_boss", [](Drawing& d) {
        d.Shrink(0.88f);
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
    RectTransform& head = AddGround(strip, "Contract", kTitle, 124, {34, 34, 0, 0});
    Text& title = AddLabel(AddRect(head, "Title").SetSizeDelta({100, kTitle}), "", kBodyText);
    title.Object().AddComponent<FitText>().mostWide = 800;
    RectTransform& row = AddGround(strip, "Row", kPortrait, 38, {30, 0, 0, 0});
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
        part.missionDifficulty = &MissionsManager::GetCurrentMissionDifficulty;
    });
}

}  // namespace game
