#include "engine/canvas/canvas_group.h"
#include "engine/canvas/icons.h"
#include "game/core/text/localized_constants.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/hud/boss_hp_bar.h"
#include "game/ui/hud/goal_counter.h"
#include "game/widgets/lock.h"
#include "templates/ui/hud/hud_parts.h"
#include "templates/widgets/look.h"
#include "templates/widgets/overlays.h"

namespace game {
namespace {
constexpr float kGoalTop = -420;  // distance of the goal's middle from the upper edge

// --- the boss

constexpr float kBossPortrait = 112;
constexpr float kRim = 6;  // width of the rim around a bar's fill

Image& AddFill(RectTransform& track, std::string name, Color top, Color below) {
    return AddRect(track, std::move(name))
        .Stretch(kRim, kRim, kRim, kRim)
        .Object()
        .AddComponent<Image>([&](Image& bar) {
            bar.color = top;
            bar.style = {.radius = track.Size().y, .below = below};
            bar.fill = ImageFill::Horizontal;
        });
}

RectTransform& AddInactiveBar(RectTransform& column, std::string name) {
    RectTransform& bar = AddTopBar(column, std::move(name));
    bar.Object().SetActive(false);
    return bar;
}

void DrawHealth(RectTransform& bar, UIBossHpBar& part) {
    part.fadeImage = &AddBar(bar, kWhite, kSunny);
    part.barImage = &AddFill(bar, "Health", kRedKey.top, kRedKey.below);
}

void DrawPortrait(RectTransform& bar, UIBossHpBar& part) {
    RectTransform& frame = AddRect(bar, "Boss").SetAnchors({0, 0.5f}).SetSizeDelta(Vec2(kBossPortrait));
    frame.Object().AddComponent<Image>([](Image& image) {
        image.color = kSlate;
        image.style = {.radius = kBossPortrait, .below = kNight, .outline = 8, .outlineColor = kInk};
    });
    part.bossImage = &AddIcon(frame, "skull", kBossPortrait * 0.76f);
    part.findPortrait = [] {
        return LevelManager::instance ? LevelManager::instance->GetBossAvatar() : nullptr;
    };
}
}  // namespace

UIBossHpBar& AddBossBar(RectTransform& column) {
    RectTransform& bar = AddInactiveBar(column, "Boss bar");
    return bar.Object().AddComponent<UIBossHpBar>([&](UIBossHpBar& part) {
        DrawHealth(bar, part);
        DrawPortrait(bar, part);
    });
}

UIBossHpBarTesla& AddTeslaBossBar(RectTransform& column) {
    RectTransform& bar = AddInactiveBar(column, "Shielded boss bar");
    return bar.Object().AddComponent<UIBossHpBarTesla>([&](UIBossHpBarTesla& part) {
        DrawHealth(bar, part);
        part.lockedBar = &AddFill(bar, "Shield", Color::Hex(0x9BE9FF), Color::Hex(0x2A8CF0));
        RectTransform& current = AddRect(bar, "Current").Stretch();
        part.foreGroundParticles = &current.Object().AddComponent<CanvasGroup>();
        for (const float place : {0.3f, 0.55f, 0.8f})
            AddIcon(current, "bolt", bar.Size().y * 1.2f, {place, 0.5f});
        DrawPortrait(bar, part);
        part.findPortrait = [] { return Icons::Get("boss_tesla"); };
        part.startBar = &AddRect(bar, "Start").SetAnchors({0, 0.5f});
        part.endBar = &AddRect(bar, "End").SetAnchors({0, 0.5f}).SetAnchoredPosition({bar.Size().x, 0});
        part.lock = &AddLock(bar, 92);
        part.lock->Object().Rectangle()->SetAnchors({0, 0.5f});
        part.lock->SetWithSound(false);
        part.hintText = &AddLabel(
            AddRect(bar, "Hint").SetAnchors({0.5f, 0}).SetSizeDelta({700, 60}).SetAnchoredPosition({0, -56}),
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
    Image& image = *pill.Object().Find(icon)->GetComponent<Image>();
    // These icons are white without a rim. Outside the pill they would be invisible on a light floor.
    if (icon != "skull") image.Rectangle().SetSizeDelta(Vec2(64)).SetAnchoredPosition({52, 0});
    Image& tick = AddIcon(pill, "check", 70, {0.5f, 0.5f}, {34, 0}, kGreenKey.top);
    tick.Object().SetActive(false);
    return place.Object().AddComponent<UIGoalCounter>([&](UIGoalCounter& counter) {
        counter.mode = mode;
        counter.blinkColor = kRedKey.top;
        counter.iconImage = &image;
        counter.tickImage = &tick;
        counter.counterText = &count;
        counter.skull = Icons::Get("skull");
    });
}
}  // namespace

std::vector<Ref<UIGoalCounter>> AddGoalCounters(RectTransform& column) {
    constexpr std::pair<GameModeType, std::string_view> kGoals[] = {
        {GameModeType::Default, "skull"},    {GameModeType::GemRush, "skull"},
        {GameModeType::Hostages, "person"},  {GameModeType::Stealth, "skull"},
        {GameModeType::Sniper, "mission"},   {GameModeType::MiniBoss, "skull"},
        {GameModeType::MechHijack, "skull"},
    };
    std::vector<Ref<UIGoalCounter>> counters;
    for (const auto& [mode, icon] : kGoals) counters.push_back(&AddGoalCounter(column, mode, icon));
    return counters;
}

}  // namespace game
