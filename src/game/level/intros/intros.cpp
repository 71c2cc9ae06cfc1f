#include "game/level/intros/intros.h"

#include "engine/scene/scene_object.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/timer_service.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/kinds/golden_johnny.h"
#include "game/enemies/kinds/zombies.h"
#include "game/level/intros/level_intro.h"
#include "game/road/progression/level_manager.h"

namespace game {

using BossType = UIBossFightLabel::BossType;

bool BossFightIntro::InitTarget(Vec3& target) {
    const IBossable* boss = BossFightController::Boss();
    if (boss) target = boss->GetTransform().Position();
    return boss;
}

void BossFightIntro::InitLabel(BossType& type, std::string& text) {
    const std::string& id = BossFightController::Boss()->GetId();
    type = id == toxicBossID ? BossType::Toxic : id == iceBossID ? BossType::Ice : BossType::Normal;
    text = LevelManager::instance->GetBossName();
}

bool GemRushIntro::InitTarget(Vec3& target) {
    const std::vector<GoldenJohnnyFSM*> golden = Find<GoldenJohnnyFSM>();
    if (golden.empty()) return false;
    Vec3 middle = kZero;
    for (const GoldenJohnnyFSM* enemy : golden)
        middle += enemy->Position() / static_cast<float>(golden.size());
    const auto fromMiddle = [&](const GoldenJohnnyFSM* enemy) {
        return glm::distance(enemy->Position(), middle);
    };
    target = (*std::ranges::min_element(golden, {}, fromMiddle))->Position();
    return true;
}

void GemRushIntro::InitLabel(BossType& type, std::string& text) {
    type = BossType::GemHoarder;
    text = LocalizedConstants::GemRushText;
}

bool FrozenLevelIntro::InitTarget(Vec3& target) { return target = target_, true; }
void FrozenLevelIntro::InitLabel(BossType& type, std::string& text) { type = BossType::Normal, text.clear(); }

bool MechHijackIntro::InitTarget(Vec3& target) {
    constexpr float kCockpit = 2;  // metres over the mech's feet
    target = mech_->Position() + kUp * kCockpit;
    return true;
}

void MechHijackIntro::InitLabel(BossType& type, std::string& text) {
    type = BossType::Ice;
    text = LocalizedConstants::MechHijackIntro;
}

bool ZombieModeInfectionIntro::InitTarget(Vec3& target) { return target = target_, true; }
void ZombieModeInfectionIntro::InitLabel(BossType& type, std::string& text) {
    type = BossType::Zombie;
    text = text_;
}

void ZombieModeInfectionIntro::ShowTitle() {
    // Seconds in which the player sees the people before the title covers them.
    constexpr float kTakesItIn = 0.3f;
    if (failed) ForceStopNextSteps();
    SingletonTimer::AddTimer(kTakesItIn, this, [this] { LevelWithIntro::ShowTitle(); });
}

bool ZombieModeSurvivalIntro::InitTarget(Vec3& target) {
    const std::vector<ZombieFSM*> zombies = Find<ZombieFSM>();
    if (zombies.empty()) return false;
    target = zombies.front()->Position();
    return true;
}

void ZombieModeSurvivalIntro::InitLabel(BossType& type, std::string& text) {
    type = BossType::Zombie;
    text = LocalizedConstants::ZombieMessage;
}

}  // namespace game
