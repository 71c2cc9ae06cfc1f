#pragma once
#include "engine/canvas/canvas.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/row.h"
#include "engine/canvas/scroll_view.h"
#include "engine/scene/scene.h"
#include "templates/widgets/buttons.h"

// For benchmarks: a full main menu.
namespace sample {
using namespace game;

inline void AddMission(RectTransform& list, std::string_view icon, std::string name, float done) {
    RectTransform& card = AddCard(AddRect(list, name).SetSizeDelta({0, 150}));
    AddIcon(card, icon, 106, {0, 0.5f}, {78, 0});
    RectTransform& title = AddRect(card, "Name").SetAnchors({0, 0.5f}, {1, 1}).SetPivot({0, 0.5f});
    AddPlainText(title.SetSizeDelta({-390, 0}).SetAnchoredPosition({156, -6}), std::move(name), kBodyText,
                 kWhite)
        .align = Align::Left;
    RectTransform& bar = AddRect(card, "Bar").SetAnchors({0, 0}, {1, 0}).SetPivot({0, 0});
    AddBar(bar.SetSizeDelta({-410, 34}).SetAnchoredPosition({156, 28}), kSunny, kOrangeKey.below).fillAmount =
        done;
    RectTransform& key = AddRect(card, "Claim").Attach({1, 0.5f}).SetSizeDelta({196, 100});
    AddButton(key.SetAnchoredPosition({-22, 0}),
              {.label = done >= 1 ? "CLAIM" : "GO", .look = kOrangeKey, .textSize = kBodyText});
}

inline void BuildMenu(Scene& scene) {
    SceneObject& root = scene.Create("Menu");
    root.AddComponent<Canvas>();
    AddRect(root, "Sky").Stretch().Object().AddComponent<Image>([](Image& sky) {
        sky.color = Color::Hex(0x2F7FE0);
        sky.style.below = Color::Hex(0x6FD0F5);
    });
    RectTransform& column = AddRect(root, "Column");
    column.Object().AddComponent<SafeColumn>();

    RectTransform& counters = AddRect(column, "Counters").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    counters.SetSizeDelta({-kEdge * 2, 100}).SetAnchoredPosition({0, -kEdge});
    counters.Object().AddComponent<Row>([](Row& row) {
        row.spacing = 40;
        row.padding = {10, 0, 0, 0};
        row.align = {0, 0.5f};
    });
    AddCounter(counters, "gem", "1,250");
    AddCounter(counters, "token", "86");
    AddCounter(counters, "coin", "12.4K");
    RectTransform& settings = AddRect(column, "Settings").Attach({1, 1}).SetSizeDelta(Vec2(104));
    AddButton(settings.SetAnchoredPosition({-kEdge, -kEdge}), {.icon = "gear", .look = kBlueKey});

    RectTransform& title = AddRect(column, "Title").Attach({0.5f, 1}).SetSizeDelta({1000, 280});
    AddLabel(title.SetAnchoredPosition({0, -190}),
             "CONTRACT <color=#FFD23F>12</color>\n<size=50%>THE OLD HARBOUR</size>", kTitleText);
    RectTransform& bar = AddRect(column, "Progress").Attach({0.5f, 1}).SetSizeDelta({760, 60});
    AddBar(bar.SetAnchoredPosition({0, -490})).fillAmount = 0.62f;
    AddLabel(AddRect(bar, "Count").Stretch(), "5/8", kSmallText);
    AddIcon(bar, "chest", 116, {1, 0.5f}, {0, 8});

    RectTransform& frame = AddRect(column, "Missions").SetAnchors({0, 0.5f}, {1, 0.5f});
    frame.SetSizeDelta({-kEdge * 3, 560}).SetAnchoredPosition({0, 20});
    frame.Object().AddComponent<Image>([](Image& image) {
        image.color = Color::Hex(0x36407A);
        image.style = {.radius = 44, .outline = 6, .outlineColor = kInk, .shadow = 30};
    });
    RectTransform& view = AddRect(frame, "View").Stretch(6, 6, 6, 6);
    view.Object().AddComponent<TouchArea>();
    view.Object().AddComponent<Mask>().radius = 38;
    RectTransform& list =
        AddRect(view, "List").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1}).SetSizeDelta({0, 100});
    list.SetAnchoredPosition({0, 0});
    AddMission(list, "skull", "Defeat 20 guards", 0.75f);
    AddMission(list, "key", "Find 3 keys", 0.33f);
    AddMission(list, "heart", "Finish unhurt", 1);
    AddMission(list, "bolt", "Use 5 gadgets", 0.2f);
    AddMission(list, "trophy", "Beat the boss", 0);
    list.Object().AddComponent<Row>([](Row& row) {
        row.vertical = row.fillBreadth = row.fitSize = true;
        row.spacing = 18;
        row.padding = Vec4(22);
    });
    view.Object().AddComponent<ScrollView>().content = &list;

    RectTransform& play = AddRect(column, "Play").Attach({0.5f, 0}).SetSizeDelta({560, 190});
    AddButton(play.SetAnchoredPosition({0, 330}), {.label = "PLAY", .textSize = kBigText});

    RectTransform& tabs = AddRect(column, "Tabs").SetAnchors({0, 0}, {1, 0}).SetPivot({0.5f, 0});
    tabs.SetSizeDelta({-kEdge * 2, 190}).SetAnchoredPosition({0, 70});
    RectTransform* places[4];
    for (RectTransform*& place : places) place = &AddRect(tabs, "Tab").SetSizeDelta({230, 190});
    AddButton(*places[0], {.label = "HEROES", .icon = "person", .textSize = kBodyText});
    AddBadge(*places[0]);
    AddButton(*places[1], {.label = "SHOP", .icon = "cart", .textSize = kBodyText});
    AddButton(*places[2], {.label = "MISSIONS", .icon = "mission", .textSize = kBodyText})
        .SetInteractable(false);
    AddIcon(*places[2], "lock", 76, {1, 1}, {-20, -16});
    AddButton(*places[3], {.label = "PASS", .icon = "crown", .textSize = kBodyText});
    tabs.Object().AddComponent<Row>([](Row& row) {
        row.spacing = kGap;
        row.fillLength = row.fillBreadth = true;
    });
}

}  // namespace sample
