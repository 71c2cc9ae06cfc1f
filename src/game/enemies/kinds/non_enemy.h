#pragma once
#include "game/core/look/colorify_material_data.h"
#include "game/enemies/brain/enemy_fsm.h"

namespace engine {
class ParticleSystem;
struct Template;
}  // namespace engine

namespace game {

// An enemy whom a weapon has turned into the hero's friend: he hunts other enemies.
//
//     enemy.Object().AddComponent<NonEnemyFSM>().Init(enemy, tint, UnitRole::Enemy, 1.5f);
class NonEnemyFSM final : public EnemyFSM {
public:
    // Replaces the enemy's own EnemyFSM on this object. `empower` is a factor on his speed.
    void Init(EnemyFSM& enemy, const ColorifyMaterialData& materialData, UnitRole newTargetingMask,
              float empower);
    void AddHeart(const Template& heartsPrefab, float height);  // metres above the enemy's chest
    void SetId(const std::string& newId) { id = newId; }
    void SetRoleMask(UnitRole mask);

    UnitRole Role() const override { return UnitRole::None; }
    void SetInSmoke(bool inSmoke) override;

    void OnDestroyed() override;

protected:
    void Cycle(float delta) override;

private:
    void Tint(const ColorifyMaterialData& materialData);
    Routine SetUp(float empower);
    void OpenEyes(float empower);
    void SetNearestEnemy();
    bool Hunts() const;

    Ref<ParticleSystem> hearts_;
    Ref<EnemyFSM> prey_;
    bool empowered_ = false;
};

}  // namespace game
