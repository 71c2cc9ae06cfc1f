#pragma once
#include "templates/enemies/enemy_kind.h"
#include "templates/enemies/parts/walker.h"

namespace game {

class BossRunnerModFSM;

extern const EnemyKind kBossToxic;
extern const EnemyKind kBossIce;
extern const EnemyKind kBossMini;
extern const EnemyKind kBossTesla;

// Bosses are larger than anybody else.
inline constexpr float kBossScale = 1.3f;

// What a boss who runs from place to place has besides his master and his weapon. Returns his cone.
FieldOfView& AddBossParts(SceneObject& enemy);
BossRunnerModFSM& AddBossMoves(SceneObject& enemy);  // the same for one who needs no cone
void AddArrow(SceneObject& enemy);

}  // namespace game
