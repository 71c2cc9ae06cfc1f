#include "templates/character/hero.h"

#include "engine/animation/animator.h"
#include "engine/physics/rigidbody.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/character_fx.h"
#include "game/character/color_changer.h"
#include "game/character/key_on_character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/character/visual_disabler.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/enemies/body/buffs.h"
#include "game/feel/crawling_module.h"
#include "game/feel/glass_break_helper.h"
#include "game/level/flow/player_transitions_handler.h"
#include "game/level/flow/reward_receiver.h"
#include "game/level_content/props/carry_position.h"
#include "game/player/inventory/player_hero_loadout.h"
#include "game/widgets/world/health_bar_ui.h"
#include "game/widgets/world/overhead_text.h"
#include "templates/character/hero_effects.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/gait.h"
#include "templates/core/upright_body.h"
#include "templates/player/heroes/hero_looks.h"
#include "templates/weapons/hero_attack.h"
#include "templates/widgets/overhead.h"

namespace game {
namespace {
constexpr float kRadius = 0.3f, kHeight = 1.5f;

// The body has no gravity, since the hero's movement code lets him fall.
void AddBody(SceneObject& object) {
    object.SetLayer(layers::kLivingBodies);
    Rigidbody& body = AddUprightBody(object, kRadius, kHeight, 60);
    body.SetGravity(false);
}

// The place of what the hero carries: over his head, where it is seen from above.
void AddCarryPlace(SceneObject& aboveHim) {
    SceneObject& place = aboveHim.AddChild("Carried");
    place.SetLocalPosition({0, 2.05f, 0.1f});
    place.AddComponent<CarryPosition>();
}
}  // namespace

void BuildHero(SceneObject& object) {
    AddBody(object);
    object.AddComponent<PlayerSkinHost>([](PlayerSkinHost& host) { host.look = LookOf(kFirstHero); });
    object.AddComponent<Animator>([](Animator& animator) { animator.graph = HeroGraph(); });
    object.AddComponent<Gait>();
    object.AddComponent<CharacterAnimations>([](CharacterAnimations& animations) {
        // The hero walks while he is slow, and runs only when he is quick.
        animations.legsCurve = Curve({{0, 0}, {0.25f, 0.4f}, {1, 1}});
    });
    object.AddComponent<CharacterFx>([](CharacterFx& effects) {
        effects.revive.Prefab = &kReviveEffect;
        effects.reviveWithImmortality.Prefab = &kInvincibleEffect;
        effects.levelUp.Prefab = &kLevelUpEffect;
    });
    object.AddComponent<Character>();
    object.AddComponent<CrawlingModule>();
    SceneObject& above = object.AddChild("Above him");
    AddCarryPlace(above);
    object.AddComponent<PlayerStatsHandler>([&](PlayerStatsHandler& stats) {
        stats.heroHealth = [] { return HeroManager::instance->GetHealth(HeroManager::GetSelected()); };
        stats.healthBar = &AddHealthBar(object);
        stats.overheadText = &AddOverheadText(above);
        stats.aboveHim = &above;
    });
    object.AddComponent<RewardReceiver>([&](RewardReceiver& receiver) {
        receiver.textRender = object.GetComponent<PlayerStatsHandler>()->overheadText;
    });
    object.AddComponent<GlassBreakHelper>();
    object.AddComponent<PlayerTargetUnit>();
    object.AddComponent<PlayerColorChanger>();
    object.AddComponent<CharacterVisualDisabler>();
    object.AddComponent<PlayerHeroLoadout>();
    object.AddComponent<PlayerTransitionsHandler>();
    object.AddComponent<KeyOnCharacter>();
    object.AddComponent<CharacterBuffHost>();
    AddAttack(object);
}

}  // namespace game
