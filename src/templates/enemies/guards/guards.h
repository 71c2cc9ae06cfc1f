#pragma once
#include <memory>
#include <string>

#include "templates/enemies/enemy_kind.h"

namespace game {

struct FigureLook;

extern const EnemyKind kJohnny;
extern const EnemyKind kVisor;
extern const EnemyKind kMeleeJohnny;
extern const EnemyKind kGemHoarder;
extern const EnemyKind kSniperModeGuard;

// A guard with a rifle who walks his round, as several kinds are.
void BuildRifleman(SceneObject& enemy, const std::string& id, const std::shared_ptr<const FigureLook>& look);

}  // namespace game
