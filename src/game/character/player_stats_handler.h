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
    static constexpr float kLowHealth = 3;      // the bar stays up below it
    static constexpr float kLowestPlace = -30;  // metres; who falls below it dies

    Event<HitType, Component*, float&> EventPreDamage;  // handlers may change the damage; 0 cancels the hit
    Event<HitType, Component*, float> EventDamage;
    Event<> EventDeath;
    Event<> EventRevive;
    Event<> EventHealthChange;

    std::function<float()> heroHealth = [] { return 10.0f; };  // the most that he can have, by who he is

    float healthBarShowTime = 2;  // seconds the bar stays after a change
    Ref<HealthBarUI> healthBar;   // may be none
    Ref<OverheadText> overheadText;
    Ref<SceneObject> aboveHim;  // words and what he carries; hidden while he is dead
    bool showBlood = true;

    float HealthMax() const { return healthMax_; }
    float ArmorMax() const { return armorMax_; }
    float Health() const { return health_; }
    float Armor() const { return armor_; }
    float HealthPercentage() const { return health_ / healthMax_; }
    bool IsMaxArmor() const { return armorMax_ - armor_ < 0.01f; }
    bool Dead() const { return dead_; }

    // `impulse`: the push of the hit, in units a second.
    void GetHit(HitType hitType, Component* source, float damage, Vec3 impulse);
    void Death(Vec3 impulse, bool noBlood);
    void Revive();
    void SetAsAnimator();   // from a ragdoll back to a hero who stands, where his body lies
    void SetRevivePrefs();  // full health, and saved

    void AddHealthArmor(float health, float armor);
    void AddHealthArmorMax();
    void SetArmorMax(float armorMax) { armorMax_ = armorMax; }
    // What is left of the first deadly hit.
    float GetCheatDeathDamage(float damage) const;

    void SaveHealthArmor();
    // Full health and no armour from the next level on.
    static void ResetState();
    void ResetStateWithUpdate();       // and now
    void TransferHealthProportions();  // he became another or better hero: he keeps the part that he had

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
    double graceEnd_ = 0;    // seconds since the level was loaded
    bool dead_ = false;
    bool autoFade_ = true;
    bool exitEntered_ = false;  // a won level stays won
    Vec3 startPlace_{0};

    Ref<Rigidbody> body_;
    Ref<Collider> collider_;
    Ref<PlayerSkinHost> skinHost_;
};

}  // namespace game
