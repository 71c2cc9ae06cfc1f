#pragma once
#include "templates/enemies/enemy_kind.h"
#include "templates/enemies/parts/walker.h"

namespace game {

class BossRunnerModFSM;

extern const EnemyKind kBossToxic;
extern const EnemyKind kBossIce;
extern const EnemyKind kBossMini;
extern const EnemyKind kBossTesla;

// Bosses are larger than guards by this factor.
inline constexpr float kBossScale = 1.3f;

// Adds what a boss who runs from place to place has besides his master and his weapon. Returns his cone of
// sight.
FieldOfView& AddBossParts(SceneObject& enemy);
BossRunnerModFSM& AddBossMoves(SceneObject& enemy);  // for a boss who needs no cone of sight
void AddArrow(SceneObject& enemy);

}  // namespace game
