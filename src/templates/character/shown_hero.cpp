#include "templates/character/shown_hero.h"

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"
#include "game/character/character_animations.h"
#include "game/character/skin_host.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/player/heroes/hero_looks.h"

namespace game {

ShownHero AddShownHero(SceneObject& stage) {
    SceneObject& hero = stage.AddChild("Hero");
    hero.SetLocalRotation(Yaw(180));
    PlayerSkinHost& host = hero.AddComponent<PlayerSkinHost>([](PlayerSkinHost& part) {
        part.look = LookOf(kFirstHero);
        part.asUI = true;
    });
    hero.AddComponent<Animator>([](Animator& animator) { animator.graph = HeroGraph(); });
    return {host, hero.AddComponent<CharacterAnimations>()};
}

}  // namespace game
