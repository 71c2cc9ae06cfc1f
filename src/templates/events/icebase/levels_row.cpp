#include "engine/canvas/row.h"
#include "game/events/icebase/levels_progress_view.h"
#include "templates/events/icebase/icebase_screen.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

constexpr float kLevel = 50, kActiveLevel = 60, kChest = 92;

CanvasGroup& AddLook(RectTransform& place, const char* name, float size, Color top, Color below) {
    RectTransform& root = AddRect(place, name).Stretch();
    AddDisc(root, "Disc", size, top, {.below = below, .outline = 6, .outlineColor = kInk});
    return root.Object().AddComponent<CanvasGroup>();
}

const Template kLevelSegment{
    "Level", [](SceneObject& object) {
        RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(Vec2(kLevel));
        CanvasGroup& whole = object.AddComponent<CanvasGroup>();
        CanvasGroup& locked = AddLook(place, "Locked", kLevel, kSlate, kDeepSlate);
        CanvasGroup& active = AddLook(place, "Active", kActiveLevel, kSunny, Color::Hex(0xF59B16));
        AddIcon(*active.Object().Rectangle(), "mission", 38);
        CanvasGroup& completed = AddLook(place, "Completed", kLevel, kGreenKey.top, kGreenKey.below);
        AddIcon(*completed.Object().Rectangle(), "check", 32);
        object.AddComponent<UIIceBaseLevelSegmentView>([&](UIIceBaseLevelSegmentView& view) {
            view.MainCanvasGroup = &whole;
            view.lockedRoot = &locked;
            view.activeRoot = &active;
            view.completedRoot = &completed;
        });
    }};

void BuildChest(SceneObject& object, const char* icon) {
    RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta(Vec2(kChest));
    CanvasGroup& whole = object.AddComponent<CanvasGroup>();
    RectTransform& seen = AddSeenPart(place);
    AddIcon(seen, icon, kChest);
    RectTransform& mark = AddRect(seen, "Received").SetAnchors({1, 0}).SetSizeDelta(Vec2(44));
    AddDisc(mark.SetAnchoredPosition({-14, 14}), "Disc", 44, kGreenKey.top,
            {.below = kGreenKey.below, .outline = 5, .outlineColor = kInk});
    AddIcon(mark, "check", 28);
    UIButton& button = MakeButton(place, seen);
    object.AddComponent<UIIceBaseChestSegmentView>([&](UIIceBaseChestSegmentView& view) {
        view.MainCanvasGroup = &whole;
        view.receivedMark = &mark.Object();
        view.button = &button;
    });
}
const Template kSmallChest{"Small chest", [](SceneObject& object) { BuildChest(object, "ice_chest_small"); }};
const Template kBigChest{"Big chest", [](SceneObject& object) { BuildChest(object, "ice_chest_big"); }};

}  // namespace

UIIceBaseLevelsProgressView& AddLevelsRow(RectTransform& column) {
    RectTransform& place = AddRect(column, "Levels").SetAnchors({0.5f, 0}).SetSizeDelta({1040, 130});
    place.SetAnchoredPosition({0, 680});
    RectTransform& strip = AddRect(place, "Strip").Stretch();
    strip.Object().AddComponent<Image>([](Image& image) {
        image.color = kNight.WithAlpha(0.75f);
        image.style = {.radius = 60, .outline = 6, .outlineColor = kInk};
        image.raycastTarget = false;
    });
    RectTransform& row = AddRow(AddRect(place, "Row").Stretch(20, 20), 10);
    return place.Object().AddComponent<UIIceBaseLevelsProgressView>([&](UIIceBaseLevelsProgressView& view) {
        view.segmentsParent = &row.Object();
        view.levelSegment = &kLevelSegment;
        view.chestSegments = {&kSmallChest, &kBigChest};
    });
}

}  // namespace game
