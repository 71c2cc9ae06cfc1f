#pragma once
#include <vector>

#include "game/character/skin_host.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class CharacterAnimations;

// Where on the hero a weapon is worn.
struct WeaponPlacer {
    bool twoHanded = false;
    BodyPart part = BodyPart::HandR;
    Vec3 localPosition{0};
    Vec3 localAngle{0};  // degrees
    Vec3 localScale{1};

    void Place(SceneObject& weapon, const PlayerSkinHost& host) const;
    void SetHands(CharacterAnimations& animations) const;
};

// What is seen of the weapon itself.
class WeaponRendererBasic {
public:
    std::vector<Ref<MeshRenderer>> renderers;
    std::vector<Ref<ParticleSystem>> constantEffects;  // run while the weapon is shown

    void Init(SceneObject& self);
    void Show(bool visible);
    void SetAsUI();  // lets the cameras of the menus see the weapon
    void DisableShadows();
    void SetInSmoke(bool inSmoke);

private:
    Ref<SceneObject> self_;
    std::shared_ptr<Material> baseMaterial_;
};

}  // namespace game
