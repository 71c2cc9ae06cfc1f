#include "game/widgets/world/health_bar_ui.h"

#include "engine/core/time.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/core/play/game_view.h"

namespace game {
namespace {
constexpr float kFadeTime = 0.3f;    // seconds
constexpr float kTrailEase = 0.1f;   // share of the gap that a trailing bar makes up in each tick
constexpr float kTrailSpeed = 0.2f;  // bar lengths a second, in addition
}  // namespace

template <typename Call>
void HealthBarUI::ForEachPart(Call call) {
    call(*barBack);
    for (const FillBar& bar : bars) call(*bar.bar);
}

void HealthBarUI::OnCreated() {
    barScale_ = barBack->Object().LocalScale();
    barLocalPosition_ = barBack->Object().LocalPosition();
    ForEachPart([](SpriteRenderer& part) { part.color.a = 1; });
}

void HealthBarUI::SetFill(FillBar& bar, float fill) {
    bar.fill = Clamp01(fill);
    bar.bar->Object().SetLocalScale(barScale_ * Vec3(bar.fill, 1, 1));
}

void HealthBarUI::UpdateHealth(float health, float armor, float extraArmor) {
    SetFill(bars.at(0), health);
    SetFill(bars.at(2), armor);
    SetFill(bars.at(4), extraArmor);
}

void HealthBarUI::OnWidgetFrame() {
    if (Time::Delta() == 0) return;
    for (size_t i = 0; i + 1 < bars.size(); i += 2) {
        const float main = bars[i].fill;
        const float trailing = Lerp(bars[i + 1].fill, main, kTrailEase);
        SetFill(bars[i + 1], trailing < main ? main : trailing - kTrailSpeed * Time::Delta());
    }
    // It keeps its place above the hero, but does not turn with him.
    const SceneObject* mount = GameView::mount.Get();
    const Pose pose{Object().Position() + barLocalPosition_ * Object().WorldScale(),
                    mount ? mount->Rotation() : Object().Rotation()};
    ForEachPart([&](SpriteRenderer& part) { part.Object().SetPose(pose); });
}

void HealthBarUI::FadeHealth() {
    if (std::exchange(faded_, true)) return;
    ForEachPart([](SpriteRenderer& part) {
        tween::To(
            &part, [&part] { return part.color.a; }, [&part](float alpha) { part.color.a = alpha; }, 0,
            kFadeTime);
    });
}

void HealthBarUI::AppearHealth() {
    if (!std::exchange(faded_, false)) return;
    ForEachPart([](SpriteRenderer& part) {
        tween::Kill(&part);
        part.color.a = 1;
    });
}

void HealthBarUI::HideForever(bool hide) { Object().SetActive(!hide); }

}  // namespace game
