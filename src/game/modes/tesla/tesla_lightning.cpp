#include "game/modes/tesla/tesla_lightning.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/effects/line_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_manager.h"

namespace game {
namespace {
constexpr Vec3 kChest = kUp * 1.5f;  // metres
}

void TeslaLightning::Init(Component& routineObject) {
    routineObject_ = &routineObject;
    hitParticles->Object().SetParent(nullptr);
    hitParticles->Stop();
    Reset();
}

void TeslaLightning::Reset() {
    lineRenderer->SetEnabled(false);
    lineRenderer->textureShift = Random::Value();
    SetPoints(lightningStart->Position());
}

void TeslaLightning::SetPoints(Vec3 end) {
    const Vec3 start = lightningStart->Position();
    lineRenderer->points.clear();
    for (int i = 0; i < lightningPoints; ++i) {
        const bool isEnd = i == 0 || i == lightningPoints - 1;
        const float part = static_cast<float>(i) / static_cast<float>(std::max(lightningPoints - 1, 1));
        lineRenderer->points.push_back(Lerp(start, end, part) +
                                       (isEnd ? kZero : Random::InsideUnitSphere() * pointsOffset));
    }
}

void TeslaLightning::Attack(SceneObject& target) {
    targetTransform_ = &target;
    routineObject_->StartRoutine([this] { return AttackRoutine(); });
}

// The bolt is visible for the first half of each flicker.
Routine TeslaLightning::AttackRoutine() {
    hitParticles->Play();
    AudioManager::PlayAtPosition(AudioPlace::Tesla_Tower_Attack, lightningStart->Position());
    const float length = static_cast<float>(glowCount) * glowDelay;
    for (float time = 0; time < length && targetTransform_; time += Time::Delta()) {
        lineRenderer->SetEnabled(std::fmod(time, glowDelay) < glowDelay / 2);
        Follow();
        co_await NextTick();
    }
    hitParticles->Stop();
    Reset();
}

void TeslaLightning::Follow() {
    const Vec3 end = targetTransform_->Position() + kChest;
    hitParticles->Object().SetPosition(end);
    SetPoints(end);
    lineRenderer->textureShift += textureSpeed * Time::Delta();
}

void TeslaLightning::Disable() {
    Reset();
    hitParticles->Stop();
}

}  // namespace game
