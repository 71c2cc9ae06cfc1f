#include "templates/enemies/enemy_kinds.h"

#include "templates/core/figures/figure_look.h"

namespace game {

// The file of an enemy kind declares it `extern` before it defines it. Kinds that other code needs are
// declared in the header beside that file instead, such as guards/guards.h.
// clang-format off
#define ENEMIES(Enemy)                                                                                      \
    /* guards */                                                                                            \
    Enemy(Johnny) Enemy(IcebaseJohnny) Enemy(KeyholderJohnny) Enemy(Sniper) Enemy(Visor)                    \
    Enemy(ShieldJohnny) Enemy(HeavyJohnny) Enemy(MeleeJohnny) Enemy(Mortar) Enemy(Demolition)               \
    Enemy(Bouncer) Enemy(Cleaner) Enemy(Deckhand) Enemy(Diver)                                              \
    Enemy(GemHoarder) Enemy(GoldenJohnny) Enemy(SniperModeGuard) Enemy(SniperModeBoss)                      \
    /* the undead */                                                                                        \
    Enemy(Zombie) Enemy(ZombieBrute) Enemy(ZombieExploder) Enemy(ZombieInfected) Enemy(ZombieFriend)        \
    /* bosses */                                                                                            \
    Enemy(BossShotgun) Enemy(BossAk) Enemy(BossTompson) Enemy(BossGrenades) Enemy(BossToxic) Enemy(BossIce) \
    Enemy(BossDriver) Enemy(BossConductor) Enemy(BossAdmiral) Enemy(BossMini) Enemy(BossTesla)              \
    /* machines */                                                                                          \
    Enemy(RedRobot) Enemy(YellowRobot) Enemy(GreenRobot) Enemy(BlueRobot) Enemy(PurpleRobot) Enemy(Turret)
// clang-format on

#define DECLARE(name) extern const EnemyKind k##name;
ENEMIES(DECLARE)
#undef DECLARE

const std::vector<const EnemyKind*>& EnemyKinds() {
#define LIST(name) &k##name,
    static const std::vector<const EnemyKind*> kinds{ENEMIES(LIST)};
#undef LIST
    return kinds;
}

const EnemyKind* FindEnemyKind(const std::string& name) {
    for (const EnemyKind* kind : EnemyKinds())
        if (kind->prefab.name == name) return kind;
    return nullptr;
}

const std::shared_ptr<const FigureLook>& LookOf(const EnemyKind& kind) {
    static std::map<const EnemyKind*, std::shared_ptr<const FigureLook>> looks;
    std::shared_ptr<const FigureLook>& look = looks[&kind];
    if (!look) look = MakeLook(kind.prefab.name, *kind.style);
    return look;
}

}  // namespace game
