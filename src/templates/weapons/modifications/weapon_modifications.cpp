#include "templates/weapons/modifications/weapon_modifications.h"

#include "engine/render/material.h"
#include "game/character/skin_change.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "game/player/perks/revive_perks.h"
#include "game/weapons/modifications/ally_mods.h"
#include "game/weapons/modifications/burn_mod.h"
#include "game/weapons/modifications/chain_pull_mod.h"
#include "game/weapons/modifications/fatify_mods.h"
#include "game/weapons/modifications/freeze_mods.h"
#include "game/weapons/modifications/look_mods.h"
#include "game/weapons/modifications/shards_mod.h"
#include "game/weapons/modifications/shock_mod.h"
#include "game/weapons/modifications/shrink_mod.h"
#include "game/weapons/modifications/whirlwind_mod.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/models.h"
#include "templates/enemies/zombies/zombies.h"
#include "templates/player/heroes/hero_looks.h"
#include "templates/weapons/modifications/modification_effects.h"
#include "templates/weapons/player_projectiles/player_projectiles.h"

namespace game::modifications {
namespace {

HeroExplosion Blast(const Template& effect, float radius) {
    HeroExplosion blast;
    blast.explosionEffect = &effect;
    blast.explosionRadius = radius;
    blast.hitImpulse = 9;
    return blast;
}

FreezeEffect Ice() {
    FreezeEffect ice;
    ice.iceSmokeVfx = &kIceSmoke;
    ice.deathVfx = &kIceBurst;
    ice.frozenMaterial = IcePaint();
    return ice;
}

template <typename Kind, typename SetUp>
Modification Make(SetUp setUp) {
    auto made = std::make_shared<Kind>();
    setUp(*made);
    return made;
}

}  // namespace

Modification Stats(std::vector<WeaponStatsModSO::ModifyElement> changes) {
    return std::make_shared<WeaponStatsModSO>(std::move(changes));
}

// --- blasts

Modification Explodes(float radius) {
    return Make<ExplosionOnHitModSO>([=](ExplosionOnHitModSO& mod) {
        mod.explosion = Blast(kExplosionEffect, radius);
        mod.enableAlert = true;
    });
}
Modification StickyBomb() {
    return Make<ExplosiveAndRecoilOnHitModSO>([](ExplosiveAndRecoilOnHitModSO& mod) {
        mod.explosion = Blast(kExplosionEffect, 2);
        mod.detonationTime = 1;
    });
}
Modification PanicBomb() {
    return Make<PanicAndExplosionOnHitModSO>(
        [](PanicAndExplosionOnHitModSO& mod) { mod.explosion = Blast(kExplosionEffect, 2.2f); });
}
Modification Shards(int count, bool explode) {
    return Make<ShardsGenerationModSO>([=](ShardsGenerationModSO& mod) {
        mod.shardsAmount = count;
        mod.angSpan = count > 2 ? 90 : 60;
        mod.shardProjectile = &kShard;
        mod.withExplosion = explode;
        mod.explosion = Blast(kExplosionEffect, 1.2f);
    });
}

// --- changes to an enemy who was hit

Modification Fattens(bool upgrade) {
    return Make<FatifyModSO>([=](FatifyModSO& mod) {
        mod.isUpgrade = upgrade;
        mod.explosion = Blast(kSauceBurst, upgrade ? 2.6f : 1.8f);
    });
}
Modification Poisons(bool upgrade) {
    return Make<PotionFatifyModSO>([=](PotionFatifyModSO& mod) {
        mod.isUpgrade = upgrade;
        mod.explosion = Blast(kPoisonBurst, upgrade ? 2.6f : 2);
    });
}
Modification Frost() {
    return Make<FreezeOnHitSO>([](FreezeOnHitSO& mod) {
        mod.hitEffect = &kFrostHit;
        mod.ice = Ice();
    });
}
Modification IceBomb() {
    return Make<IceBombModeSO>([](IceBombModeSO& mod) {
        mod.explosionVfx = &kFrostHit;
        mod.radiusVfx = &kFrostRing;
        mod.enemyFreezeBuff.id = kFreezeBuff;
        mod.enemyFreezeBuff.existTime = 4;
        mod.enemyFreezeBuff.ice = Ice();
    });
}
Modification Charms(bool upgrade) {
    return Make<HackBrainModSO>([=](HackBrainModSO& mod) {
        mod.isUpgrade = upgrade;
        mod.heartsPrefab = &kHearts;
    });
}
Modification Shrinks() { return std::make_shared<ReduceEnemyModificationSO>(); }
Modification Shocks() {
    return Make<ShakeOnHitModSO>([](ShakeOnHitModSO& mod) { mod.electrifyEffect = &kElectricity; });
}
Modification ChainLightning(int enemies) {
    return Make<ShakeOnHitModSO>([=](ShakeOnHitModSO& mod) {
        mod.electrifyEffect = &kElectricity;
        mod.chainLightning = true;
        mod.bounceAmount = enemies;
        mod.lightningSprites = LightningSprites();
    });
}
Modification ChainPull(float armor, bool eats) {
    return Make<BlazePullModSO>([=](BlazePullModSO& mod) {
        mod.wire = &kCable;
        mod.addArmorAmount = armor;
        mod.eatAfterPull = eats;
    });
}

// --- changes to a killed enemy

Modification Burns() {
    return Make<FireballModSO>([](FireballModSO& mod) { mod.flame = &kFlames; });
}
Modification Zombifies(bool upgrade) {
    return Make<ZombifyModSO>([=](ZombifyModSO& mod) {
        mod.isUpgrade = upgrade;
        mod.suicideTime = upgrade ? 24 : 12;
        mod.suicideDamage = 2;  // of the zombie's 3 health, so that the second of these hits kills him
        mod.zombieToSpawn = &kZombieFriend.prefab;
    });
}

// --- other ways to strike

Modification ForceWhirlwind() {
    return Make<GlowbrandForceSO>([](GlowbrandForceSO& mod) {
        mod.newAnimStyle = static_cast<int>(HitStyle::Cast);
        mod.newAttackCD = 1;
        mod.oldWhirlwind = &kWhirlwind;
        mod.zoneMaterial = std::make_shared<Material>("unlit_transparent", Color::Hex(0x66ffd0, 0));
    });
}
Modification WideSwing(float distance, float angle) {
    return Make<MeleeSplashChangeSO>([=](MeleeSplashChangeSO& mod) {
        mod.newAnimStyle = static_cast<int>(HitStyle::Smash);
        mod.newDistance = distance;
        mod.newSplashAng = angle;
    });
}
// The hero's own skin. If a perk has revived him in other colours, the skin has these.
class OwnSkin final : public SkinChange {
public:
    explicit OwnSkin(HeroType hero) : hero_(hero) {}
    void ChangeSkinOf(SkinHost& host) const override {
        MeshMatSkinChange(LookOf(hero_)).ChangeSkinOf(host);
        if (const auto* spareSkin = PlayerInventory::instance->TryGetPerkInstance<ImposterRevivePerk>())
            spareSkin->SetTexture();
    }

private:
    HeroType hero_;
};
Modification MasterSkin() {
    return Make<ChangeSkinOnEatSO>([](ChangeSkinOnEatSO& mod) {
        mod.selectedSkins = []() -> ChangeSkinOnEatSO::Skins {
            const HeroType hero = HeroManager::GetSelected();
            if (HeroManager::instance->IsMaster(hero)) return {};
            return {std::make_shared<MeshMatSkinChange>(LookOf(hero, true)), std::make_shared<OwnSkin>(hero)};
        };
    });
}

Modification SymbiontBurst() { return std::make_shared<SymbiontAOEModSO>(); }

std::vector<Kind> OneOfEach() {
    return {
        {"explodes", &kRocket, Explodes(2)},
        {"sticky bomb", &kKnife, StickyBomb()},
        {"panic bomb", &kKnife, PanicBomb()},
        {"shards", &kHeroBullet, Shards(3)},
        {"exploding shards", &kHeroBullet, Shards(3, true)},
        {"fattens", &kFries, Fattens()},
        {"fattens, better", &kFries, Fattens(true)},
        {"poisons", &kPotion, Poisons()},
        {"poisons, better", &kPotion, Poisons(true)},
        {"frost", &kFrostball, Frost()},
        {"ice bomb", &kSnowyBomb, IceBomb()},
        {"charms", &kMindDart, Charms()},
        {"charms, better", &kMindDart, Charms(true)},
        {"shrinks", &kShrinkRay, Shrinks()},
        {"shocks", &kShockBullet, Shocks()},
        {"chain lightning", &kShockBullet, ChainLightning(3)},
        {"chain pull", &kChainHook, ChainPull()},
        {"chain pull that eats", &kChainHook, ChainPull(1, true)},
        {"burns", &kFireball, Burns()},
        {"zombifies", &kHeroBullet, Zombifies()},
        {"whirlwind", &kShockBullet, ForceWhirlwind()},
    };
}

}  // namespace game::modifications
