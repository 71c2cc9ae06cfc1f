#include "game/level_content/hazards/level_variants.h"

#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/brain/enemy_collection.h"

namespace game {

void AbTestDisabler::ObjectsActivate(const Version& version, bool isActive) {
    for (const Ref<SceneObject>& object : version.GameObjs)
        if (object) object->SetActive(isActive);
    for (const Ref<EnemyFSM>& enemy : version.Enemies)
        if (enemy) enemy->Object().SetActive(isActive);
}

void AbTestDisabler::EnemiesActivate(const Version& version, bool isActive) {
    std::vector<EnemyFSM*> enemies;
    for (const Ref<EnemyFSM>& enemy : version.Enemies)
        if (enemy) enemies.push_back(enemy.Get());
    if (isActive) {
        EnemyCollection::AddEnemies(enemies);
        for (EnemyFSM* enemy : enemies) UnitsManager::instance->AddUnit(*enemy);
    } else {
        EnemyCollection::RemoveEnemies(enemies);
        for (EnemyFSM* enemy : enemies) UnitsManager::instance->RemoveUnit(*enemy);
    }
}

void AbTestDisabler::SetTestVersion(int id) {
    for (int i = 0; i < std::ssize(versions); ++i) {
        const Version& version = versions[static_cast<size_t>(i)];
        ObjectsActivate(version, i == id);
        EnemiesActivate(version, i == id);
    }
}

void BloodController::OnStarted() { ShowBlood(RemoteConfigInitter::ShowBlood); }

void BloodController::ShowBlood(bool value) {
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
        if (auto* effects = enemy ? enemy->GetComponent<EffectsOnDamage>() : nullptr)
            effects->SetEnabled(value);
    if (PlayerStatsHandler::instance) PlayerStatsHandler::instance->showBlood = value;
}

}  // namespace game
