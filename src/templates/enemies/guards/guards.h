#pragma once
#include <memory>
#include <string>

#include "templates/enemies/enemy_kind.h"

namespace game {

struct FigureLook;

namespace arms {
struct HeldThing;
}

extern const EnemyKind kJohnny;
extern const EnemyKind kVisor;
extern const EnemyKind kMeleeJohnny;
extern const EnemyKind kGemHoarder;
extern const EnemyKind kSniperModeGuard;

// A guard with a rifle who walks his round, as several kinds are.
void BuildRifleman(SceneObject& enemy, const std::string& id, const std::shared_ptr<const FigureLook>& look);

// A guard who leaps at whom he sees, and strikes where he lands.
struct Leaper {
    const char* id = "";
    const std::shared_ptr<const FigureLook>& look;
    const arms::HeldThing& weapon;
    int health = 1, coins = 0;
    Color trail;  // of his weapon
};
void BuildLeaper(SceneObject& enemy, const Leaper& plan);

}  // namespace game
