#pragma once
#include "game/enemies/bosses/robot_attacks.h"
#include "templates/enemies/enemy_kind.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

namespace game {

extern const EnemyKind kRedRobot;
extern const EnemyKind kYellowRobot;
extern const EnemyKind kGreenRobot;
extern const EnemyKind kBlueRobot;
extern const EnemyKind kPurpleRobot;

// All robots have the same body; the colour tells them apart.
std::shared_ptr<const FigureLook> RobotLook(const std::string& name, Color color, Color legs);

// The weapons in a robot's hands, two of the same kind.
struct RobotHands {
    Held right, left;
};
EnemySkinHost& AddRobotBody(SceneObject& enemy, const std::shared_ptr<const FigureLook>& look);
RobotHands ArmRobot(EnemySkinHost& skin, const arms::HeldThing& weapon);
void AddRobotParts(SceneObject& enemy);  // call it after AddMaster()

template <typename Master>
RobotHands AddRobot(SceneObject& enemy, const std::string& id, const std::shared_ptr<const FigureLook>& look,
                    const arms::HeldThing& weapon) {
    const RobotHands hands = ArmRobot(AddRobotBody(enemy, look), weapon);
    AddMaster<Master>(enemy, id);
    AddRobotParts(enemy);
    return hands;
}

void TakeHands(RobotAttackFSM& attack, const RobotHands& hands);
template <typename Module, typename SetUp>
void AddRobotAttack(SceneObject& enemy, const RobotHands& hands, SetUp&& setUp) {
    AddConeAttack<Module>(enemy, AddEyes(enemy), [&](Module& attack) {
        TakeHands(attack, hands);
        setUp(attack);
    });
}

}  // namespace game
