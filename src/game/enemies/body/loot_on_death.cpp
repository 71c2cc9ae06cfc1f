#include "game/enemies/body/loot_on_death.h"

#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "game/character/key_on_character.h"
#include "game/core/config/item_tables.h"
#include "game/core/config/remote_config.h"
#include "game/enemies/body/coin_spray.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/tuning/data_aggregator.h"

namespace game {

void LootOnDeath::OnStarted() {
    const DataAggregator* enemy = GetComponent<DataAggregator>();
    if (enemy && !enemy->id.empty() && RemoteConfigInitter::EnemyLootConfig) {
        if (const auto* loot = RemoteConfigInitter::EnemyLootConfig->GetEnemyLoot(enemy->id)) {
            lootAmount = loot->Amount;
            lootValueEveryN = loot->ValueEveryN;
            lootDropSpread = loot->DropSpread;
        }
    }
    EnsureLootItemCount(static_cast<int>(RewardMultiplier * static_cast<float>(lootAmount)));
    if (Damageable* damageable = GetComponent<Damageable>())
        damageable->EventDeath.Add<&LootOnDeath::OnDeath>(this);
}

void LootOnDeath::SetLoot(int amount, int valueEveryN, const Template* prefab) {
    lootAmount = amount;
    lootValueEveryN = valueEveryN;
    lootPrefab = prefab;
}

void LootOnDeath::EnsureLootItemCount(int count) {
    while (lootPrefab && static_cast<int>(lootItems_.size()) < count) {
        const bool worthless =
            lootValueEveryN != 0 && static_cast<int>(lootItems_.size()) % lootValueEveryN != 0;
        lootItems_.push_back(MakeHiddenCoin(*lootPrefab, Object().Position(), &Object(), worthless));
    }
}

void LootOnDeath::OnDeath(Component*, IHittable*, float, Vec3) {
    DropMoney(lootAmount);
    DropLoot();
}

void LootOnDeath::DropMoney(int amount) {
    const int count = static_cast<int>(RewardMultiplier * static_cast<float>(amount));
    EnsureLootItemCount(count);
    // Coins beyond `count` stay hidden.
    const std::vector<Ref<Rigidbody>> coins = std::exchange(lootItems_, {});
    for (int i = 0; i < std::min(count, static_cast<int>(coins.size())); ++i)
        if (Rigidbody* coin = coins[static_cast<size_t>(i)].Get()) ThrowCoin(*coin, lootDropSpread);
}

void LootOnDeath::DropLoot() {
    if (!key) return;
    if (keyGlowEffect) keyGlowEffect->Object().SetActive(false);
    const Ref<SceneObject> dropped = std::exchange(key, nullptr);
    if (KeyOnCharacter::instance) KeyOnCharacter::instance->TakeKey(*dropped);
}

}  // namespace game
