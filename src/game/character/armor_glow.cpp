#include "game/character/armor_glow.h"

#include "engine/core/time.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"

namespace game {
namespace {
constexpr float kSpeed = 2;  // the band takes half a second to run over the hero
}

void ArmorGlowScript::Activate() {
    Character::instance->SkinHost().BodyRenderer().AddMaterial(armsilhuette);
    if (effect) effect->Play();
    shift_ = 0;
    appeared_ = true;
}

void ArmorGlowScript::OnFrame() {
    armsilhuette->SetVector("_Position", Vec4(HeroPlace(), 0));
    if (!appeared_) return;
    shift_ += kSpeed * Time::Delta();
    armsilhuette->SetFloat("_Shift", shift_);
    if (shift_ <= 1) return;
    // If the hero's look changed meanwhile, the material went with the old one, and this does nothing.
    Character::instance->SkinHost().BodyRenderer().RemoveMaterial(armsilhuette.get());
    if (!effect || !effect->IsPlaying()) Destroy(Object());
}

}  // namespace game
