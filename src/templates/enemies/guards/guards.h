#pragma once
#include <memory>
#include <string>

#include "templates/enemies/enemy_kinds.h"

namespace game {

struct FigureLook;

extern const EnemyKind kJohnny;
extern const EnemyKind kIcebaseJohnny;
extern const EnemyKind kKeyholderJohnny;
extern const EnemyKind kSniper;
extern const EnemyKind kVisor;
extern const EnemyKind kShieldJohnny;
extern const EnemyKind kHeavyJohnny;
extern const EnemyKind kMeleeJohnny;
extern const EnemyKind kMortar;
extern const EnemyKind kDemolition;
extern const EnemyKind kGemHoarder;
extern const EnemyKind kGoldenJohnny;
extern const EnemyKind kSniperModeGuard;
extern const EnemyKind kSniperModeBoss;

// A guard with a rifle who walks his round, as several kinds are.
void BuildRifleman(SceneObject& enemy, const std::string& id, const std::shared_ptr<const FigureLook>& look);

}  // namespace game
