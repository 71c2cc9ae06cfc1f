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

// Builds a guard who patrols with a rifle; two kinds are built this way.
void BuildRifleman(SceneObject& enemy, const std::string& id, const std::shared_ptr<const FigureLook>& look);

// A guard who leaps at the hero when he sees him, and strikes where he lands.
struct Leaper {
    const char* id = "";
    const std::shared_ptr<const FigureLook>& look;
    const arms::HeldThing& weapon;
    float health = 1;
    int coins = 0;
    Color trail;  // colour of the trail behind his weapon
};
void BuildLeaper(SceneObject& enemy, const Leaper& plan);

}  // namespace game
