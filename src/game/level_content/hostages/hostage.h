#pragma once
#include <memory>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/shared_values.h"
#include "game/base/timer_service.h"
#include "game/core/play/enter_end_node.h"
#include "game/core/sound/audio_places.h"
#include "game/core/units/targets.h"

namespace engine {
class Animator;
class NavigationAgent;
class ParticleSystem;
}  // namespace engine

namespace game {

class CageBreaker;
class CharacterSkinHost;
class Damageable;
class PatrolModFSM;
class SkinChange;

// A hostage, whom the hero can save. He waits in a cage or runs about in panic. Once free, he follows the
// hero in a queue and leaves the level with him.
class HostageAI final : public Component, public Unit, public IEnterEndNode {
public:
    enum class HostageState {
        Locked = 0,
        Free = 1,       // follows the hero
        Arrived = 2,    // came with the hero from the previous level, and follows when he has gone ahead
        Panic = 3,      // runs about until the hero is near
        Terrified = 4,  // held together with other hostages
    };
    enum class Sex { Male = 0, Female = 1, Unassigned = 2 };

    Event<ITarget&> EventTake;  // raised by FreeUp(), once the hostage is free

    // --- set by templates
    float lookRadius = 7;             // metres at which the hostage turns his head to the hero
    float lookTransitionTime = 0.4f;  // seconds
    float freeRadius = 1.6f;          // metres at which the hero frees the hostage
    float freeDelay = 0.45f;          // seconds until the freed hostage follows
    float runDistance = 0.1f;         // metres from the hostage's place in the queue at which he runs
    // Metres from his place in the queue at which the hostage comes straight to it, whatever is in the way.
    float distanceToIgnoreObstacles = 4;
    float helicopterEnterDelay = 0.4f, elevatorEnterDelay = 0.4f;  // seconds after the hostage before him
    AudioPlace onUnlock = AudioPlace::Unlock_Door;
    HostageState initialState = HostageState::Locked;
    UnitRole role = UnitRole::None;  // the hostage's role while he is Locked or Arrived
    FloatReference playerSpeedK = SharedValues::stickSpeed;
    Ref<ParticleSystem> releaseEffect;
    Ref<CageBreaker> cageBreaker;
    std::shared_ptr<SkinChange> maleSkin, femaleSkin;
    Ref<PatrolModFSM> patrolMod;

    bool Died() const;
    bool Freed() const { return state_ == HostageState::Free || state_ == HostageState::Arrived; }
    HostageState State() const { return state_; }
    void SetIndex(int index) { myQueueIndex_ = index; }
    Sex GetSex() const { return mySex_; }
    void SetSex(Sex sex);
    void SetRandomSex();

    void FreeUp();
    void SetState(HostageState newState);
    void SetTerrified() { SetState(HostageState::Terrified); }
    void SetNormalState();
    // Other code then decides when the hostage is free.
    void DisableSelfFreeUp() { selfFreeUpEnabled_ = false; }
    // Once free, the hostage runs back to where the hero came from, instead of following him.
    void SetupRunToStartElevator(SceneObject& startElevator);
    void Disable();

    // --- as a unit
    Vec3 Position() const override;
    UnitRole Role() const override { return heroIsDead_ ? UnitRole::None : role_; }
    float VisionReduction() const override { return 0.85f; }
    float GetTargetingDelay() const override { return 0.85f; }
    SceneObject& HitBone() const override;
    void TakeHit(const Hit& hit) override;
    void SetInSmoke(bool inSmoke) override;
    void ShowInSmoke(bool isVisible) override { SetInSmoke(isVisible); }

    // --- on the way into the exit
    SceneObject& Transform() const override { return Object(); }
    void SetAnimationRunSpeed(float speed) override;
    void Disappear() override;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    bool SeesHero() const;
    void LookUpdate(float delta);
    void CheckProximity();
    void JoinWhenPossible();
    void PanicUpdate(float delta);
    void SetAnimationRunSpeedWithoutStop(float speed);
    Routine Follow();
    void FollowStep();
    Routine RunToStartElevator();
    void SetMoversEnabled(bool enabled);
    void GoInsideElevator();
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void OnHeroDeath() { heroIsDead_ = true; }
    void OnHeroRevive() { heroIsDead_ = false; }

    Ref<NavigationAgent> agent_;
    Ref<Animator> animator_;
    Ref<Damageable> damageable_;
    Ref<Collider> myCollider_;
    Ref<CharacterSkinHost> skinHost_;
    Ref<SceneObject> startElevator_;  // where the hostage runs to when he is free; null: he follows the hero

    HostageState state_ = HostageState::Locked;
    UnitRole role_ = UnitRole::None;
    Sex mySex_ = Sex::Unassigned;
    bool looking_ = false;
    float lookTimer_ = 0;
    bool heroIsDead_ = false;
    TimerHandle freeTimer_;
    int myQueueIndex_ = 0;
    Vec3 targetPosition_{0};
    bool pullMotionActivated_ = false;
    bool isFar_ = false;
    bool selfFreeUpEnabled_ = true;
};

}  // namespace game
