#include "templates/enemies/enemy_kinds.h"

#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/robots/robots.h"
#include "templates/enemies/turret/turret.h"
#include "templates/enemies/zombies/zombies.h"

namespace game {

const std::vector<const EnemyKind*>& EnemyKinds() {
    static const std::vector<const EnemyKind*> kinds{
        // guards
        &kJohnny, &kIcebaseJohnny, &kKeyholderJohnny, &kSniper, &kVisor, &kShieldJohnny, &kHeavyJohnny,
        &kMeleeJohnny, &kMortar, &kDemolition, &kGemHoarder, &kGoldenJohnny, &kSniperModeGuard,
        &kSniperModeBoss,
        // the undead
        &kZombie, &kZombieBrute, &kZombieExploder, &kZombieInfected, &kZombieFriend,
        // bosses
        &kBossShotgun, &kBossAk, &kBossTompson, &kBossGrenades, &kBossToxic, &kBossIce, &kBossDriver,
        &kBossConductor, &kBossMini, &kBossTesla,
        // machines
        &kRedRobot, &kYellowRobot, &kGreenRobot, &kBlueRobot, &kPurpleRobot, &kTurret};
    return kinds;
}

const EnemyKind* FindEnemyKind(const std::string& name) {
    for (const EnemyKind* kind : EnemyKinds())
        if (kind->prefab.name == name) return kind;
    return nullptr;
}

}  // namespace game
