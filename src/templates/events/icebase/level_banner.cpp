#include <span>

#include "engine/animation/skeleton.h"
#include "engine/core/enum_names.h"
#include "game/core/text/localized_string.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/widgets/figure_window.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/core/models.h"
#include "templates/enemies/enemy_kinds.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/robots/robots.h"
#include "templates/events/icebase/icebase_screen.h"
#include "templates/modes/mech/mech_parts.h"
#include "templates/widgets/figure_windows.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

constexpr Vec2 kCard{900, 700};

// --- the enemies who wait in the level

SceneObject& AddFigure(SceneObject& stage, Vec3 place, float turn, float scale,
                       const std::shared_ptr<const FigureLook>& look,
                       std::shared_ptr<const AnimatorGraph> moves) {
    SceneObject& figure = stage.AddChild("Figure");
    figure.SetLocalPosition(place);
    figure.SetLocalRotation(Yaw(180 + turn));
    figure.SetLocalScale(scale);
    BuildFigure(figure, *look, std::move(moves));
    return figure;
}

void AddGuards(SceneObject& stage) {
    const std::shared_ptr<const FigureLook>& look = LookOf(*FindEnemyKind("enemy_johnny_icebase"));
    const auto guard = [&](Vec3 place, float turn, float scale) {
        SceneObject& figure = AddFigure(stage, place, turn, scale, look, GuardGraph(GuardWeapon::Rifle));
        const Skeleton& skeleton = *figure.GetComponentInChildren<Skeleton>();
        AddModel(skeleton[Socket::WeaponRight].AddChild("Rifle"), arms::AssaultRifle().mesh);
    };
    guard({0, 0, 0}, 0, 1.15f);
    guard({-1.1f, 0, 0.8f}, -14, 1.05f);
    guard({1.1f, 0, 0.8f}, 14, 1.05f);
}
void AddMech(SceneObject& stage) { AddFigure(stage, {0, -0.05f, 0}, -22, 1.5f, MechLook(), MechGraph()); }
void AddRobots(SceneObject& stage) {
    const auto robot = [&](const char* name, Vec3 place, float turn, Color color) {
        AddFigure(stage, place, turn, 0.95f, RobotLook(name, color, Color::Hex(0x4a4f5e)),
                  GuardGraph(GuardWeapon::None));
    };
    robot("banner robot 1", {-0.8f, 0, 0.2f}, -16, Color::Hex(0xf5405e));
    robot("banner robot 2", {0.8f, 0, 0.2f}, 16, Color::Hex(0x2fb457));
}

struct ModeLook {
    GameModeType mode;
    const LocalizedString title;
    void (*people)(SceneObject& stage);
    Color top, below;
};
const std::array<ModeLook, 3> kModes{{
    {GameModeType::Default,
     {"loc_icebase_mode_guards", "CLEAR THE WAY!"},
     AddGuards,
     Color::Hex(0xFFD9A0),
     Color::Hex(0x4F86D8)},
    {GameModeType::MechHijack,
     {"loc_icebase_mode_mech", "CAPTURE THE MECH!"},
     AddMech,
     Color::Hex(0xC4F2FF),
     Color::Hex(0x2F6FD0)},
    {GameModeType::Frozen,
     {"loc_icebase_mode_frozen", "OPEN ALL LOCKS!"},
     AddRobots,
     Color::Hex(0xD6C8FF),
     Color::Hex(0x4A4FC0)},
}};

SceneObject& AddMode(RectTransform& card, const ModeLook& look) {
    RectTransform& root = AddRect(card, NameOf(look.mode)).Stretch();
    root.Object().AddComponent<Image>([&](Image& image) {
        image.color = look.top;
        image.style = {.radius = 50, .below = look.below};
        image.raycastTarget = false;
    });
    AddIcon(root, "rays", 900, Vec2(0.5f), {0, 40}, kWhite.WithAlpha(0.4f));
    RectTransform& picture = AddRect(root, "People").Stretch();
    SceneObject& stage =
        *AddFigureWindow(picture, {.eye = {0, 1.5f, -6.4f}, .target = {0, 0.95f, 0}, .fieldOfView = 24})
             .stage;
    look.people(stage);
    SetSeenOnStage(stage, true);
    RectTransform& words = AddRect(root, "Task").Attach({0.5f, 0}).SetSizeDelta({820, 90});
    AddLabel(words.SetAnchoredPosition({0, 24}), look.title, kHeadText, kSunny);
    return root.Object();
}

}  // namespace

UIIceBaseLevelView& AddLevelBanner(RectTransform& column) {
    RectTransform& card = AddRect(column, "Next level").SetSizeDelta(kCard).SetAnchoredPosition({0, 160});
    card.Object().AddComponent<Image>([](Image& image) {
        image.color = kWhite;
        image.style = {
            .radius = 60, .outline = 8, .outlineColor = kInk, .shadow = 40, .shadowOffset = {0, -16}};
        image.raycastTarget = false;
    });
    RectTransform& inside = AddRect(card, "Inside").Stretch(20, 20, 20, 20);
    std::vector<UIIceBaseLevelView::GameModeRootsBinding> bindings;
    for (const ModeLook& look : kModes) bindings.push_back({look.mode, {&AddMode(inside, look)}});

    RectTransform& head = AddRect(card, "Number").SetAnchors({0.5f, 1}).SetSizeDelta({560, 120});
    head.Object().AddComponent<Image>([](Image& image) {
        image.color = Color::Hex(0xA768FF);
        image.style = {.radius = 50, .below = kVioletKey.below, .outline = 8, .outlineColor = kInk};
        image.raycastTarget = false;
    });
    Image& icon = AddIcon(head, "snowflake", 110, {0, 0.5f}, {10, 4});
    Text& header = AddLabel(AddRect(head, "Words").Stretch(70, 20, 6, 12), "", kHeadText);
    return card.Object().AddComponent<UIIceBaseLevelView>([&](UIIceBaseLevelView& view) {
        view.bannerImage = &icon;
        view.header = &header;
        view.gameModeRootsBindings = std::move(bindings);
    });
}

}  // namespace game
