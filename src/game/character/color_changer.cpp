#include "game/character/color_changer.h"

#include "engine/core/time.h"
#include "engine/render/body_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/collection_ext.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/character/skin_host.h"

namespace game {
namespace {
constexpr const char* kShaderColorKey = "_AddColor";
constexpr float kPulseAmplitude = 0.25f, kPulseAverage = 0.5f, kPulseFrequency = 1.5f;
constexpr float kRedBelow = 0.3f;                        // fraction of the full health
constexpr float kFlashDelay = 0.05f, kFlashTime = 0.2f;  // seconds
constexpr float kDeathDelay = 0.33f, kDeathTime = 0.5f;  // seconds
}  // namespace

void PlayerColorChanger::OnStarted() {
    PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    stats.EventDamage.Add<&PlayerColorChanger::OnDamage>(this);
    stats.EventDeath.Add<&PlayerColorChanger::OnDeath>(this);
    stats.EventRevive.Add<&PlayerColorChanger::OnRevive>(this);
    stats.EventHealthChange.Add(this, [this] { RefreshColor(); });
    GetComponent<SkinHost>()->EventSkinChanged.Add(this, [this] { RefreshColor(); });
    RefreshColor();
}

void PlayerColorChanger::OnFrame() {
    if (PlayerStatsHandler::instance->Health() >= PlayerStatsHandler::kLowHealth) return;
    pulseTimer_ += Time::Delta();
    RefreshColor();
}

void PlayerColorChanger::ChangeSideColor(PlayerSideColorType type, float power) {
    type_ = type;
    power_ = power;
    RefreshColor();
}

Color PlayerColorChanger::GetPlayerColor() const {
    if (type_ != PlayerSideColorType::Default) {
        const Color color = typeColors.at(static_cast<size_t>(type_));
        return color.WithAlpha(color.a * power_);
    }
    const PlayerStatsHandler& stats = *PlayerStatsHandler::instance;
    if (stats.HealthPercentage() > kRedBelow) return kWhite.WithAlpha(0);
    if (stats.Health() >= PlayerStatsHandler::kLowHealth) return healthColors[0];
    const float pulse =
        kPulseAmplitude * std::cos(kPulseFrequency * kPi * Fraction(pulseTimer_)) + kPulseAverage;
    return Lerp(healthColors[0], healthColors[1], pulse);
}

std::vector<std::shared_ptr<Material>> PlayerColorChanger::Materials() const {
    const SkinHost& host = *GetComponent<SkinHost>();
    const auto ofBody = host.BodyMaterials();
    std::vector<std::shared_ptr<Material>> materials(ofBody.begin(), ofBody.end());
    for (const Ref<Renderer>& renderer : host.additionalRenderers)
        if (renderer && renderer->SharedMaterial() && !Contains(materials, renderer->SharedMaterial()))
            materials.push_back(renderer->SharedMaterial());
    return materials;
}

void PlayerColorChanger::RefreshColor() {
    const Color own = GetPlayerColor();
    const Color color = Lerp(own.WithAlpha(own.a * life_), kWhite, flash_);
    for (const auto& material : Materials()) material->SetColor(kShaderColorKey, color);
}

void PlayerColorChanger::ClearMaterial(const Renderer& renderer) {
    renderer.SharedMaterial()->SetColor(kShaderColorKey, kClear);
}

void PlayerColorChanger::FlashOnHit() {
    tween::Kill(this);
    const auto shine = [this](float flash) {
        flash_ = flash;
        RefreshColor();
    };
    shine(1);
    tween::Value(this, 1, 0, kFlashTime, shine).SetDelay(kFlashDelay);
}

void PlayerColorChanger::OnDamage(HitType hitType, Component*, float) {
    if (hitType != HitType::Indirect) FlashOnHit();
}

void PlayerColorChanger::OnDeath() {
    FlashOnHit();
    const auto fade = [this](float life) {
        life_ = life;
        RefreshColor();
    };
    tween::Value(this, 1, 0, kDeathTime, fade).SetDelay(kDeathDelay);
}

void PlayerColorChanger::OnRevive() {
    tween::Kill(this);
    flash_ = 0;
    life_ = 1;
    RefreshColor();
}

}  // namespace game
