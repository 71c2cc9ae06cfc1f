#include <map>

#include "engine/render/effects/particle_system.h"
#include "game/core/effects/ps_wrapper.h"
#include "game/enemies/body/damage_effects.h"
#include "game/enemies/bosses/robot_boss.h"
#include "game/enemies/modules/damage_phases.h"
#include "game/enemies/modules/patrol.h"
#include "templates/core/effects/explosion.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/robots/robots.h"

namespace game {
namespace {
constexpr float kScale = 1.4f, kHealth = 4;
}

std::shared_ptr<const FigureLook> RobotLook(const std::string& name, Color color, Color legs) {
    static std::map<std::string, std::shared_ptr<const FigureLook>> looks;
    std::shared_ptr<const FigureLook>& look = looks[name];
    constexpr Color kIron = Color::Hex(0x2b303c);
    if (!look)
        look = MakeLook(name, {.height = 1.1f,
                               .girth = 1.55f,
                               .skin = color,
                               .headgearColor = color,
                               .top = color,
                               .accent = Color::Hex(0xf4f7ff),
                               .bottom = legs,
                               .shoes = kIron,
                               .gloves = kIron,
                               .hair = Hair::None,
                               .headgear = Headgear::Helmet,
                               .face = Face::Visor,
                               .outfit = Outfit::Vest,
                               .stern = true,
                               .shoulderPads = true});
    return look;
}

EnemySkinHost& AddRobotBody(SceneObject& enemy, const std::shared_ptr<const FigureLook>& look) {
    return AddWalker(
        enemy,
        {.look = look, .moves = GuardGraph(GuardWeapon::InEachHand), .health = kHealth, .scale = kScale});
}

RobotHands ArmRobot(EnemySkinHost& skin, const arms::HeldThing& weapon) {
    return {Hold(skin, weapon), Hold(skin, weapon, Socket::WeaponLeft)};
}

void AddRobotParts(SceneObject& enemy) {
    enemy.AddComponent<RobotAnimation>();
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<WalkingBossDamagePhaseModFSM>();
    AddEars(enemy);
    enemy.GetComponent<SoundsOnDamage>()->onDeath = AudioPlace::Enemy_Hit;  // a robot has no voice
    AddHealthBar(enemy, 1.3f);
    AddMoney(enemy, 20);
    enemy.GetComponent<EffectsOnDamage>()->blood = PSType::RobotBlood;
    auto death = std::make_shared<DeathBehaviourRobot>();
    death->robot = enemy.GetComponent<RobotBossFsm>();
    death->deathFx = death->destroyFx = &kExplosionEffect;
    enemy.GetComponent<Damageable>()->deathBehaviour = std::move(death);
}

void TakeHands(RobotAttackFSM& attack, const RobotHands& hands) {
    attack.aimPoint = &hands.right.muzzle;
    attack.aimPoint2 = &hands.left.muzzle;
    attack.shootVfx = AddMuzzleFlash(hands.right.muzzle.AddChild("Flash"));
}

}  // namespace game
