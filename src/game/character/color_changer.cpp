#include "game/character/color_changer.h"

#include "engine/core/time.h"
#include "engine/render/body_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/collection_ext.h"
#include "game/base/math_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/character/skin_host.h"

namespace game {
namespace {
constexpr const char* kShaderColorKey = "_AddColor";
constexpr float kPulseAmplitude = 0.25f, kPulseAverage = 0.5f, kPulseFrequency = 1.5f;
constexpr float kRedBelow = 0.3f;                        // part of the maximum
constexpr float kFlashDelay = 0.05f, kFlashTime = 0.2f;  // seconds
constexpr float kDeathDelay = 0.33f, kDeathTime = 0.5f;  // seconds

Tween ChangeColor(const std::shared_ptr<Material>& material, Color to, float seconds) {
    return tween::To(
        material.get(), [material] { return material->GetColor(kShaderColorKey); },
        [material](Color color) { material->SetColor(kShaderColorKey, color); }, to, seconds);
}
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
    const bool weak = PlayerStatsHandler::instance->Health() < PlayerStatsHandler::kLowHealth;
    if (!weak || type_ != PlayerSideColorType::Default || pulsatingBlocked_) return;
    pulseTimer_ += Time::Delta();
    RefreshColor(kPulseAmplitude * std::cos(kPulseFrequency * kPi * Fraction(pulseTimer_)) + kPulseAverage);
}

void PlayerColorChanger::ChangeSideColor(PlayerSideColorType type, float power) {
    type_ = type;
    power_ = power;
    RefreshColor();
}

Color PlayerColorChanger::GetPlayerColor(float pulse) const {
    if (type_ != PlayerSideColorType::Default) {
        const Color color = typeColors.at(static_cast<size_t>(type_));
        return color.WithAlpha(color.a * power_);
    }
    if (PlayerStatsHandler::instance->HealthPercentage() > kRedBelow) return kWhite.WithAlpha(0);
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

void PlayerColorChanger::RefreshColor(float pulse) {
    const Color color = GetPlayerColor(pulse);
    for (const auto& material : Materials()) material->SetColor(kShaderColorKey, color);
}

void PlayerColorChanger::ClearMaterial(const Renderer& renderer) {
    renderer.SharedMaterial()->SetColor(kShaderColorKey, kClear);
}

// Returns the flash of the body.
Tween PlayerColorChanger::FlashOnHit() {
    const Color after = GetPlayerColor(0);
    Tween ofBody;
    for (const auto& material : Materials()) {
        tween::Kill(material.get(), true);
        material->SetColor(kShaderColorKey, kWhite);
        Tween flash = ChangeColor(material, after, kFlashTime).SetDelay(kFlashDelay);
        if (!ofBody.Running()) ofBody = flash;
    }
    pulsatingBlocked_ = true;  // only now: a flash that this one ended has let the pulse go on
    return ofBody.OnComplete(this, [this] { pulsatingBlocked_ = false; });
}

void PlayerColorChanger::OnDamage(HitType hitType, Component*, float) {
    if (hitType != HitType::Indirect) FlashOnHit();
}

void PlayerColorChanger::OnDeath() {
    FlashOnHit();
    Tween ofBody;
    for (const auto& material : Materials()) {
        Tween fade = ChangeColor(material, kClear, kDeathTime).SetDelay(kDeathDelay);
        if (!ofBody.Running()) ofBody = fade;
    }
    ofBody.OnComplete(this, [this] { SetEnabled(false); });
}

void PlayerColorChanger::OnRevive() {
    for (const auto& material : Materials()) tween::Kill(material.get());
    pulsatingBlocked_ = false;
    SetEnabled(true);
    RefreshColor();
}

}  // namespace game
