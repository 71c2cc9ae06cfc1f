#pragma once
#include <optional>

#include "engine/scene/component.h"
#include "game/weapons/attack/weapon_parts.h"
#include "game/weapons/visuals/shoot_position.h"
#include "game/weapons/visuals/visual_parts.h"
#include "game/weapons/visuals/weapon_placer.h"

namespace game {

class WeaponGameplayController;

// What is seen of a weapon of the hero: its model in his hand, and how he aims, strikes and reloads with it.
// It follows the weapon's attacker and reloader, and tells the attacker where a shot begins.
class WeaponVisual : public Component, public IShootPositionGiver, public IWornWeapon {
public:
    static constexpr float kMinTimeBetweenHitsToVisualize = 0.05f;  // seconds

    // One object of the weapon, such as one of two blades, with everything that shows it.
    struct Parts {
        WeaponPlacer placer;
        WeaponRendererBasic renderer;
        std::unique_ptr<IWeaponAimer> aimer = std::make_unique<WeaponAimerNoAim>();
        std::unique_ptr<IWeaponAttackVisualiser> attackVisualiser;
        std::unique_ptr<IWeaponReloadVisualiser> reloadVisualiser =
            std::make_unique<WeaponNoReloadVisualisation>();
        Vec3 shownTurn{0};  // degrees; an extra turn in the hand of a hero who is only shown, as in the menu
        ShootPositionGiver positionGiver;
        Ref<SceneObject> self;
    };

    bool hasCircle = false;  // the weapon's reach is shown on the ground
    Parts parts;

    // Puts the weapon on the hero. `gameplay` is null for a weapon that is only shown.
    void InitAndPlace(WeaponGameplayController* gameplay, CharacterAnimations& animations,
                      PlayerSkinHost& host);
    void DestroySelf();

    ShakeType AttackShakeType() const { return parts.attackVisualiser->GetShakeType(); }
    bool TwoHanded() const { return parts.placer.twoHanded; }
    bool Ranged() const { return parts.attackVisualiser->IsRanged(); }

    Vec3 GetShootStartPosition(Vec3 weaponPosition, Vec3 direction) const override;
    void Show(bool visible) override;
    void DisableShadows() override;
    void SetInSmoke(bool inSmoke) override;
    void SetAsUI();

    // --- for upgrades
    void SetAttackAnimationStyle(int style);
    void ChangeAttackStartedEffect(std::shared_ptr<IEffect> effect);
    void ChangeAttackEffect(std::shared_ptr<IEffect> effect);

    void OnFrame() override;
    void OnLateFrame() override;
    void OnAimed() override;
    void OnDestroyed() override { ReleaseHero(); }

protected:
    virtual void PlaceTwins() {}  // adds the parts of further objects, such as a second blade
    virtual void OnAttackOrder(IHittable* target);
    virtual void OnAimStart(IHittable* target);
    virtual void OnProjectileLaunch(PlayerProjectile* projectile);
    virtual void OnAttackInstant(IHittable* target, Vec3 startPos, Vec3 endPos);

    void SetUpParts(Parts& of, SceneObject& self);
    void AddParts(Parts& added) { allParts_.push_back(&added); }
    void ShowLaunch(Parts& with, PlayerProjectile* projectile);
    void ShowInstantAttack(Parts& with, IHittable* target, Vec3 startPos, Vec3 endPos);

private:
    void FollowGameplay();
    void PlaceAll();
    void LeaveBones();
    bool MayShowAttack();
    void HoldPose();
    void LetPoseGo();
    void ReleaseHero();  // undoes what the weapon has changed on the hero
    void OnAttackStart(IHittable*) { LetPoseGo(); }
    void OnAimEnd();
    void OnReloadStart();
    void OnReloadTimeBecomeKnown(float timeTillReload);

    Ref<WeaponGameplayController> gameplay_;
    Ref<CharacterAnimations> animations_;
    Ref<PlayerSkinHost> host_;
    std::vector<Parts*> allParts_;
    std::optional<float> speedBeforePose_;  // of the hero's animator, while he holds a pose
    float shootTimer_ = 0;                  // seconds since the last attack that was shown
};

}  // namespace game
