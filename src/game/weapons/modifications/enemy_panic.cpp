#include "game/weapons/modifications/enemy_panic.h"

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/modules/wandering.h"

namespace game {
namespace {
constexpr float kPanicRad = 12;  // metres in which the enemy looks for another one
constexpr AnimatorName kAnimatorPanic = "InPanic";
}  // namespace

EnemyPanic& EnemyPanic::Of(EnemyFSM& enemy) { return enemy.Object().GetOrAddComponent<EnemyPanic>(); }

void EnemyPanic::OnCreated() {
    if (!GetComponent<ZombieBaseFSM>()) animator_ = GetComponent<Animator>();  // zombies show no panic
    wandering_ = GetComponent<WanderingModFSM>();
    enemy_ = GetComponent<EnemyFSM>();
}

void EnemyPanic::SetPanic(bool targeted) {
    // A panic ends with the enemy's stun. A boss who can't be stunned at the moment would panic forever.
    if (!enemy_->Stunned()) return;
    if (wandering_) wandering_->PanicIfPossible(kPanicRad, targeted);
    SetPanicAnimation();
}

void EnemyPanic::SetPanicAnimation() {
    if (animator_) animator_->SetTrigger(kAnimatorPanic);
    looksPanicked_ = true;
}

void EnemyPanic::OnFrame() {
    if (!looksPanicked_ || enemy_->Stunned()) return;
    looksPanicked_ = false;
    if (animator_) animator_->SetTrigger(ModuleFSM::ANIMATOR_IDLE);
}

}  // namespace game
