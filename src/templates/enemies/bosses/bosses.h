#pragma once
#include "templates/enemies/enemy_kinds.h"
#include "templates/enemies/parts/walker.h"

namespace game {

extern const EnemyKind kBossShotgun;
extern const EnemyKind kBossAk;
extern const EnemyKind kBossTompson;
extern const EnemyKind kBossGrenades;
extern const EnemyKind kBossToxic;
extern const EnemyKind kBossIce;
extern const EnemyKind kBossDriver;
extern const EnemyKind kBossConductor;
extern const EnemyKind kBossMini;
extern const EnemyKind kBossTesla;

// Bosses are larger than anybody else.
inline constexpr float kBossScale = 1.3f;

// What a boss who runs from place to place has besides his master and his weapon. Returns his cone.
FieldOfView& AddBossParts(SceneObject& enemy);
void AddArrow(SceneObject& enemy);

}  // namespace game
