#include "game/modes/frozen/freeze_character_buff.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/log.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/color_changer.h"

namespace game {

void FreezeCharacterBuff::Apply() {
    if (!Owner().GetComponent<PlayerColorChanger>())
        DLog::Log("No color changer for freezes! Probably it's not a character!");
    Character& hero = *Character::instance;
    if (&Owner().Object() != &hero.Object()) DLog::Log("Toxic buff is not on player!");
    slowDownBefore_ = hero.SlowDownSpeedMultiplier;
    if (vfxPrefab) {
        SceneObject& vfx = Instantiate(*vfxPrefab, &hero.Object());
        vfx.SetRotation(FromEuler({-90, 0, 0}));  // the effect's forward axis points up
        vfxInstance_ = vfx.GetComponentInChildren<ParticleSystem>();
        if (vfxInstance_) vfxInstance_->Play();
    }
    UpdateColor();  // with no stacks yet, so that the first one doesn't change the colour
    stacks_ = 1;
    UpdateCharacterSpeed();
}

void FreezeCharacterBuff::ReverseApply() {
    constexpr float kEffectFades = 3;  // seconds; the last particle is gone by then
    if (vfxInstance_) {
        vfxInstance_->Stop();
        engine::Destroy(vfxInstance_->Object(), kEffectFades);
    }
    if (Character* hero = Character::instance.Get()) {
        // Play may end while the hero is still cold, so he gets his speed back here.
        hero->SlowDownSpeedMultiplier = slowDownBefore_;
        hero->Animations().SetMaxRunSpeed(1);
    }
    if (auto* color = Owner().GetComponent<PlayerColorChanger>())
        color->ChangeSideColor(PlayerColorChanger::PlayerSideColorType::Default, 1);
}

void FreezeCharacterBuff::CombineBuff(const Buff&) {
    if (stacks_ >= maxStacks) return;
    ++stacks_;
    ResetTimer();
    UpdateColor();
    UpdateCharacterSpeed();
}

void FreezeCharacterBuff::Tick(float) {
    if (!IsTimerEnded()) return;
    stacks_ = stacks_ == maxStacks ? maxStacks / 2 - 1 : stacks_ - 1;
    UpdateColor();
    UpdateCharacterSpeed();
    ResetTimer();
}

void FreezeCharacterBuff::UpdateColor() {
    if (auto* color = Owner().GetComponent<PlayerColorChanger>())
        color->ChangeSideColor(PlayerColorChanger::PlayerSideColorType::Freezed,
                               static_cast<float>(std::max(stacks_, 0)) / static_cast<float>(maxStacks));
}

void FreezeCharacterBuff::UpdateCharacterSpeed() {
    const float left = stacks_ >= maxStacks ? 0 : Clamp01(1 - slowPerStack * static_cast<float>(stacks_));
    Character& hero = *Character::instance;
    hero.SlowDownSpeedMultiplier = left * slowDownBefore_;
    hero.Animations().SetMaxRunSpeed(hero.SlowDownSpeedMultiplier);
}

}  // namespace game
