#include "game/player/perks/stealth_perk.h"

#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/input_provider.h"
#include "game/base/log.h"
#include "game/character/character.h"
#include "game/character/character_fx.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/character/visual_disabler.h"
#include "game/core/play/gameplay.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/inventory/player_weapon.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"

namespace game {
namespace {
constexpr float kFirstScale = 0.4f, kScaleTime = 0.5f;  // of the object in which the hero hides

bool CanHide() {
    return !PlayerStatsHandler::instance->Dead() && Character::instance->Enabled() && !Gameplay::atGuns;
}
}  // namespace

void StealthPerk::OnCreated() {
    if (GameInputProvider* input = GameInputProvider::instance.Get()) {
        input->EventInputMoveBegin.Add<&StealthPerk::OnMoveBegin>(this);
        input->EventInputMoveEnd.Add<&StealthPerk::OnMoveEnd>(this);
    }
    PlayerStatsHandler::instance->EventDeath.Add<&StealthPerk::Show>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&StealthPerk::OnRevive>(this);
    PlayerInventory::EventWeaponAcquired.Add<&StealthPerk::OnWeaponAcquired>(this);
    if (PlayerWeapon* weapon = PlayerInventory::instance->CurrentWeaponInstance()) OnWeaponAcquired(*weapon);
    if (AttackerModule* attacker = AttackerModule::instance.Get())
        attacker->holdsFire = [me = Ref(this)] { return me && !me->Detectable(); };
}

void StealthPerk::OnDestroyed() { Show(); }

void StealthPerk::OnFrame() {
    if (hidden_ && !CanHide()) Show();
}

// A changed skin or a revival switches renderers on again, which would show the hero inside the object that
// hides him.
void StealthPerk::OnLateFrame() {
    if (hidden_ && !showAsCharacter) CharacterVisualDisabler::instance->HideRenderers();
}

// --- the two looks

void StealthPerk::Setup(const Template* hideEffect, const Template* stealth, bool asCharacter) {
    const bool wasHidden = hidden_;
    Show();
    hideEffectPrefab = hideEffect;
    stealthPrefab = stealth;
    showAsCharacter = asCharacter;
    if (wasHidden) Hide(true);
}

void StealthPerk::Hide(bool silent) {
    if (hidden_ || moving_ || !CanHide()) return;
    hidden_ = true;
    PlayerTargetUnit::instance->SetRole(UnitRole::None);
    if (!silent) Character::instance->Fx().PlayRootBoneFx({hideEffectPrefab}, true);
    if (showAsCharacter) {
        CharacterVisualDisabler::instance->ShowWeapon(false);
    } else {
        CharacterVisualDisabler::instance->HideRenderers();
        ShowModel();
    }
}

void StealthPerk::ShowModel() {
    const SceneObject& hero = Character::instance->Object();
    SceneObject& model = Instantiate(*stealthPrefab, hero.Parent(), {}, [&](SceneObject& object) {
        object.SetPosition(hero.Position());
        object.SetLocalScale(kFirstScale);
    });
    tween::Scale(model, 1, kScaleTime).SetEase(Ease::OutElastic, 1.1f, 0.4f);
    model_ = &model;
    DLog::Log("Creating curModel(" + model.Name() + ")");
}

void StealthPerk::Show() {
    if (!hidden_) return;
    hidden_ = false;
    if (PlayerTargetUnit::instance) PlayerTargetUnit::instance->SetRole(UnitRole::Player);
    if (CharacterVisualDisabler::instance) CharacterVisualDisabler::instance->ShowRenderers();
    if (model_) Destroy(*model_);
}

// --- what the hero does

void StealthPerk::OnMoveBegin() {
    moving_ = true;
    Show();
}

void StealthPerk::OnMoveEnd() {
    moving_ = false;
    if (inAttackAnimation_) {
        hideAfterAttack_ = true;
    } else {
        Hide();
    }
}

void StealthPerk::OnWeaponAcquired(PlayerWeapon& weapon) {
    WeaponAttacker& attacker = weapon.Gameplay().attacker;
    attacker.AttackOrdered.Add<&StealthPerk::OnAttackOrdered>(this);
    attacker.AttackedInstant.Add(this, [this](auto&&...) { OnAttackDone(); });
    attacker.ProjectileLaunched.Add(this, [this](auto&&...) { OnAttackDone(); });
    // An attack that is broken off before its hit counts as done, too.
    attacker.SequenceStopped.Add<&StealthPerk::OnAttackDone>(this);
}

void StealthPerk::OnAttackOrdered(IHittable*) {
    inAttackAnimation_ = true;
    Show();
}

void StealthPerk::OnAttackDone() {
    inAttackAnimation_ = false;
    if (std::exchange(hideAfterAttack_, false)) Hide();
}

void StealthPerk::OnRevive() { inAttackAnimation_ = hideAfterAttack_ = false; }

}  // namespace game
