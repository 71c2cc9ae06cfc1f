#include "game/enemies/harm/sliced_enemies.h"

#include "engine/animation/skeleton.h"
#include "engine/core/random.h"
#include "engine/render/body_renderer.h"
#include "engine/scene/world.h"
#include "game/character/held_weapon.h"
#include "game/character/player_target_unit.h"
#include "game/character/skin_host.h"
#include "game/core/config/remote_config.h"
#include "game/core/look/figure.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/harm/sliced_enemy.h"

namespace game {
namespace {
constexpr float kStrongHit = 10;     // metres a second; with a weaker hit the pieces fly away from its source
constexpr float kSliceImpulse = 70;  // metres a second; a weaker hit counts as one of this strength
constexpr float kWeaponImpulse = 0.05f;
}  // namespace

void SlicedEnemiesController::OnEnabled() {
    SingletonMono::OnEnabled();
    EnemyCollection::EventNewEnemyAdded.AddOnce<&SlicedEnemiesController::InitSlicedEnemyIfNeeded>(this);
}

void SlicedEnemiesController::OnStarted() {
    if (!RemoteConfigInitter::SlicingEnemies) return;
    if (!HeldWeapon::canSlice && !(isFirstLevel && isFirstLevel())) return;
    for (const Ref<EnemyFSM>& enemy : std::vector(EnemyCollection::AllEnemies()))
        if (enemy) InitSlicedEnemyIfNeeded(*enemy);
}

// --- the enemies' copies

SlicedEnemy* SlicedEnemiesController::TryGetSlicedEnemy(const EnemyFSM& enemy) {
    if (!instance) return nullptr;
    const auto found = instance->slicedEnemies_.find(&enemy);
    if (found == instance->slicedEnemies_.end() || !found->second.of) return nullptr;
    return found->second.pieces.Get();
}

std::vector<SceneObject*> SlicedEnemiesController::GetSlicedParts(const EnemyFSM& enemy) {
    const SlicedEnemy* pieces = TryGetSlicedEnemy(enemy);
    return pieces ? pieces->GetHipsTransforms() : std::vector<SceneObject*>();
}

void SlicedEnemiesController::StopSlicedEnemyTracking(EnemyFSM& enemy) {
    SlicedEnemy* pieces = TryGetSlicedEnemy(enemy);
    if (!pieces) return;
    enemy.GetDamageable().EventDeath.Remove<&SlicedEnemiesController::OnDeath>(instance.Get());
    for (const SlicedEnemy::BodyPart& part : pieces->bodyParts)
        if (part.visual && enemy.GetSkinHost()) enemy.GetSkinHost()->slicedRenderers.erase(part.visual.Get());
    instance->slicedEnemies_.erase(&enemy);
}

void SlicedEnemiesController::InitSlicedEnemyIfNeeded(EnemyFSM& enemy) {
    EnemySkinHost* skin = enemy.GetSkinHost();
    if (TryGetSlicedEnemy(enemy) || enemy.Died() || !buildPieces) return;
    if (!skin || !skin->look || !enemy.TryGetRagdoll()) return;
    const EffectsOnDamage* effects = enemy.GetComponent<EffectsOnDamage>();
    const bool bleeds = !effects || effects->blood == PSType::Blood;
    const Template source{enemy.Object().Name() + " in pieces",
                          [&](SceneObject& object) { buildPieces(object, *skin->look, bleeds); }};
    SceneObject& copy = Instantiate(source);
    copy.SetActive(false);
    SlicedEnemy& pieces = *copy.GetComponent<SlicedEnemy>();
    for (const SlicedEnemy::BodyPart& part : pieces.bodyParts)
        if (part.visual) skin->slicedRenderers.insert(part.visual.Get());
    slicedEnemies_[&enemy] = {&enemy, &pieces};
    enemy.GetDamageable().EventDeath.Add<&SlicedEnemiesController::OnDeath>(this);
}

// --- a death

bool SlicedEnemiesController::CanSliceEnemy(const Component* source, const EnemyFSM& enemy) const {
    if (HeldWeapon::id.empty() || HeldWeapon::disableZombieSlicing) return false;
    const EnemyBuffHost* buffs = enemy.GetComponent<EnemyBuffHost>();
    if (buffs && buffs->ContainsBuff(kFreezeBuff)) return false;
    if (isRotten && isRotten(enemy)) return true;
    return HeldWeapon::canSlice && dynamic_cast<const PlayerTargetUnit*>(source);
}

Vec3 SlicedEnemiesController::CalculateSliceImpulse(const Component* source, const EnemyFSM& enemy,
                                                    Vec3 hitImpulse) {
    const float strength = glm::length(hitImpulse);
    const bool fromSource = strength <= kStrongHit && source && source->HasObject();
    const Vec3 way = fromSource ? enemy.Position() - source->Object().Position() : hitImpulse;
    return Normalized(way) * std::max(strength, kSliceImpulse);
}

void SlicedEnemiesController::OnDeath(Component* source, IHittable* damaged, float, Vec3 impulse) {
    EnemyFSM* enemy = dynamic_cast<EnemyFSM*>(damaged);
    SlicedEnemy* pieces = enemy ? TryGetSlicedEnemy(*enemy) : nullptr;
    if (!pieces) return;
    if (CanSliceEnemy(source, *enemy) && Random::Value() <= chanceToSlice) {
        ReplaceWithSlicedEnemy(*enemy, *pieces, CalculateSliceImpulse(source, *enemy, impulse));
    } else {
        StopSlicedEnemyTracking(*enemy);
        Destroy(pieces->Object());
    }
}

void SlicedEnemiesController::ReplaceWithSlicedEnemy(EnemyFSM& enemy, SlicedEnemy& pieces,
                                                     Vec3 sliceImpulse) {
    EnemySkinHost& skin = *enemy.GetSkinHost();
    EnemyRagdoll& ragdoll = *enemy.TryGetRagdoll();
    pieces.TakePose(skin);
    skin.BodyRenderer().SetEnabled(false);
    ragdoll.Freeze();  // the hidden body must not get in anybody's way
    pieces.Object().SetActive(true);
    pieces.Slice(sliceImpulse);
    ragdoll.ReleaseWeapons(pieces.TopPartVelocity() + sliceImpulse * kWeaponImpulse);
    enemy.OnSliced();
    EventSlicedEnemy(enemy);
}

void SlicedEnemiesController::SetNakedIfPossible(EnemyFSM& enemy, const FigureLook& look) {
    SlicedEnemy* pieces = TryGetSlicedEnemy(enemy);
    if (!pieces) return;
    for (const SlicedEnemy::BodyPart& piece : pieces->bodyParts) {
        auto* half = dynamic_cast<BodyRenderer*>(piece.visual.Get());
        if (!half) continue;
        std::vector<BodyRenderer::Part> parts = half->Parts();
        for (BodyRenderer::Part& part : parts)
            for (int bone = 0; bone < kBoneCount; ++bone)
                if (part.bone == &(*pieces->skeleton)[static_cast<Bone>(bone)]) part.mesh = look.parts[bone];
        std::erase_if(parts, [](const BodyRenderer::Part& part) { return !part.mesh; });
        half->SetParts(std::move(parts));
        half->SetSharedMaterials({look.material});
    }
}

}  // namespace game
