#include "game/level_content/hazards/toxic.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/log.h"
#include "game/character/color_changer.h"
#include "game/character/player_stats_handler.h"
#include "game/core/effects/particles_sound.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
constexpr float kEffectFades = 3;  // seconds until the last particles are gone
}

// --- the puddle

void ToxicZone::OnStarted() {
    host_ = World::Current().FindFirst<CharacterBuffHost>();
    if (lifetime > 0) engine::Destroy(Object(), lifetime);
}

void ToxicZone::OnTriggerEnter(Collider& other) {
    if (other.GetComponent<CharacterBuffHost>()) playerInside_ = true;
}
void ToxicZone::OnTriggerExit(Collider& other) {
    if (other.GetComponent<CharacterBuffHost>()) playerInside_ = false;
}

void ToxicZone::OnFrame() {
    if (!playerInside_) return;
    timer -= Time::Delta();
    if (timer <= 0 && host_ && appliedModifier) host_->AddBuff(*appliedModifier);
}

// --- the poison

void ToxicCharacterBuff::Apply() {
    SceneObject& unit = Owner().Object();
    if (!unit.GetComponent<PlayerColorChanger>())
        DLog::Log("No color changer for toxic! Probably it's not a character!");
    if (!dynamic_cast<CharacterBuffHost*>(&Owner())) DLog::Log("Toxic buff is not on player!");
    stacks_ = maxStacks;
    if (vfxPrefab) {
        effect_ = &Instantiate(*vfxPrefab, &unit);
        effect_->SetRotation(FromEuler({-90, 0, 0}));  // its forward points up
        emitter_ = effect_->GetComponentInChildren<ParticlesSound>();
        if (emitter_) emitter_->EventPlaySound.Add<&ToxicCharacterBuff::PlaySound>(this);
    }
    UpdateColor();
}

void ToxicCharacterBuff::ReverseApply() {
    if (emitter_) emitter_->EventPlaySound.Remove<&ToxicCharacterBuff::PlaySound>(this);
    if (effect_) {
        if (auto* particles = effect_->GetComponentInChildren<ParticleSystem>()) particles->Stop();
        engine::Destroy(*effect_, kEffectFades);
    }
    if (auto* color = Owner().GetComponent<PlayerColorChanger>())
        color->ChangeSideColor(PlayerColorChanger::PlayerSideColorType::Default, 1);
}

void ToxicCharacterBuff::Tick(float) {
    if (IsTimerEnded() && stacks_ > 1) {
        --stacks_;
        ResetTimer();
        UpdateColor();
        if (PlayerStatsHandler* hero = PlayerStatsHandler::instance.Get())
            hero->GetHit(HitType::Indirect, nullptr, damage, kZero);
    }
    if (stacks_ == 0) PlaySound();
}

void ToxicCharacterBuff::UpdateColor() {
    const float full = static_cast<float>(std::max(maxStacks - 2, 1));
    if (auto* color = Owner().GetComponent<PlayerColorChanger>())
        color->ChangeSideColor(PlayerColorChanger::PlayerSideColorType::Poisoned,
                               Clamp01(static_cast<float>(stacks_) / full));
}

void ToxicCharacterBuff::PlaySound() {
    const float percent = static_cast<float>(stacks_) / static_cast<float>(std::max(maxStacks, 1));
    AudioManager::PlayAtPosition(GetAudioPlace(percent), Owner().Object().Position());
}

AudioPlace ToxicCharacterBuff::GetAudioPlace(float percent) const {
    if (audioPlaces.empty()) return AudioPlace::None;
    const float part = Clamp01(percent), smooth = part * part * (3 - 2 * part);
    const float place = smooth * static_cast<float>(audioPlaces.size() - 1);
    return audioPlaces[static_cast<size_t>(std::nearbyint(place))];  // rounds halves to the even number
}

}  // namespace game
