#pragma once
#include <functional>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/units/targets.h"

namespace engine {
class Collider;
class Rigidbody;
}  // namespace engine

namespace game {

class HealthBarUI;
class OverheadText;
class PlayerSkinHost;

// The hero's health and armour in a level, and what becomes of him when they are gone. Disabled while he is
// dead.
class PlayerStatsHandler final : public SingletonMono<PlayerStatsHandler> {
public:
    static constexpr float kLowHealth = 3;      // below this the health bar stays visible
    static constexpr float kLowestPlace = -30;  // metres; a hero who falls below it dies

    Event<HitType, Component*, float&> EventPreDamage;  // handlers may change the damage; 0 cancels the hit
    Event<HitType, Component*, float> EventDamage;
    Event<> EventDeath;
    Event<> EventRevive;
    Event<> EventHealthChange;

    std::function<float()> heroHealth = [] { return 10.0f; };  // full health of the current hero

    float healthBarShowTime = 2;  // seconds that the bar stays after a change
    Ref<HealthBarUI> healthBar;   // may be none
    Ref<OverheadText> overheadText;
    Ref<SceneObject> aboveHim;  // texts and carried things over the hero; hidden while he is dead
    bool showBlood = true;

    float HealthMax() const { return healthMax_; }
    float ArmorMax() const { return armorMax_; }
    float Health() const { return health_; }
    float Armor() const { return armor_; }
    float HealthPercentage() const { return health_ / healthMax_; }
    bool IsMaxArmor() const { return armorMax_ - armor_ < 0.01f; }
    bool Dead() const { return dead_; }

    // `impulse`: the push of the hit, in metres a second.
    void GetHit(HitType hitType, Component* source, float damage, Vec3 impulse);
    void Death(Vec3 impulse, bool noBlood);
    void Revive();
    void SetAsAnimator();   // turns the ragdoll back into a standing hero, where his body lies
    void SetRevivePrefs();  // gives full health, and saves it

    void AddHealthArmor(float health, float armor);
    void AddHealthArmorMax();
    void SetArmorMax(float armorMax) { armorMax_ = armorMax; }
    // The first deadly hit of a run does only this much damage, so that the hero may survive it.
    float GetCheatDeathDamage(float damage) const;

    void SaveHealthArmor();
    // Full health and no armour from the next level on.
    static void ResetState();
    void ResetStateWithUpdate();  // also changes the hero's health and armour now
    // Call it after a change or an upgrade of the hero: he keeps the same fraction of his full health.
    void TransferHealthProportions();

    void UpdateHealthBar();
    void ShowHealthBar();
    void DisableAutoFade() { autoFade_ = false; }
    void HideBarAndFeedbackOnLevel(bool show);

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    void DoDamage(float damage, Vec3 impulse);
    void DamageThroughArmor(float& damage);
    void CheatDamage(float& damage);
    Routine Die(Vec3 impulse, bool noBlood);
    void ShowBloodAlong(Vec3 direction);
    Vec3 FindPlaceToRise() const;
    void LoadSaved();
    void SetSavedDefaults();
    void TakeSaved();
    void FadeBar();

    void OnContractGameplayStart();
    void IgnoreHits() { exitEntered_ = true; }

    float healthMax_ = 10;
    float startArmorMax_ = 3;
    float armorMax_ = 3;
    float health_ = 10, armor_ = 0;
    float barTimer_ = 1.5f;  // seconds until the bar fades
    double graceEnd_ = 0;    // until then a weak hero takes no damage; seconds since the level was loaded
    bool dead_ = false;
    bool autoFade_ = true;
    bool exitEntered_ = false;  // hits are ignored, so that a won level stays won
    Vec3 startPlace_{0};

    Ref<Rigidbody> body_;
    Ref<Collider> collider_;
    Ref<PlayerSkinHost> skinHost_;
};

}  // namespace game
