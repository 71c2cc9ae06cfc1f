#include "game/weapons/visuals/weapon_placer.h"

#include "engine/physics/layers.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/character/character_animations.h"

namespace game {

void WeaponPlacer::Place(SceneObject& weapon, const PlayerSkinHost& host) const {
    weapon.SetParent(&host.Place(part), false);
    weapon.SetLocalPosition(localPosition);
    weapon.SetLocalScale(localScale);
    weapon.SetLocalRotation(FromEuler(localAngle));
}

void WeaponPlacer::SetHands(CharacterAnimations& animations) const {
    if (twoHanded) {
        animations.SwitchTwoHanded();
    } else {
        animations.SwitchOneHanded();
    }
}

void WeaponRendererBasic::Init(SceneObject& self) {
    self_ = &self;
    if (!renderers.empty()) baseMaterial_ = renderers.front()->SharedMaterial();
}

void WeaponRendererBasic::Show(bool visible) {
    for (const Ref<MeshRenderer>& renderer : renderers)
        if (renderer) renderer->SetEnabled(visible);
    for (const Ref<ParticleSystem>& effect : constantEffects) {
        if (!effect || effect->IsPlaying() == visible) continue;
        effect->playsWhenEnabled = visible;
        if (visible) {
            effect->Play();
        } else {
            effect->StopAndClear();
        }
    }
}

void WeaponRendererBasic::SetAsUI() { self_->SetLayerOfAll(layers::kInterface); }

void WeaponRendererBasic::DisableShadows() {
    for (const Ref<MeshRenderer>& renderer : renderers)
        if (renderer) renderer->castsShadows = false;
}

void WeaponRendererBasic::SetInSmoke(bool inSmoke) {
    static const auto smoke = std::make_shared<Material>("transparent", Color::Hex(0x8a93a6, 0.45f));
    if (!renderers.empty() && renderers.front())
        renderers.front()->SetSharedMaterial(inSmoke ? smoke : baseMaterial_);
}

}  // namespace game
