#include "game/feel/gameplay_flow.h"

#include "engine/core/time.h"
#include "engine/render/render_settings.h"
#include "engine/scene/scene_object.h"
#include "game/base/game_speed.h"
#include "game/character/player_stats_handler.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/ranged_element.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {
namespace {
constexpr int kFrameRate = 90;
constexpr int kFirstCombo = 2;  // kills

std::vector<ComboAnnouncer::Feedback> KillFeedbacks(const std::vector<Color>& colors) {
    const struct {
        LocalizedString word;
        AudioPlace sound;
    } words[] = {
        {{"loc_doublekill", "DOUBLE KILL!"}, AudioPlace::VO_DoubleKill},
        {{"loc_triplekill", "TRIPLE KILL!"}, AudioPlace::VO_TripleKill},
        {{"loc_rampage", "RAMPAGE!!!"}, AudioPlace::VO_Rampage},
    };
    std::vector<ComboAnnouncer::Feedback> feedbacks;
    for (size_t i = 0; i < std::min(std::size(words), colors.size()); ++i)
        feedbacks.push_back({words[i].word, colors[i], words[i].sound});
    return feedbacks;
}
}  // namespace

void GameplayFlow::OnStarted() {
    killComboAnnouncer_ = {KillFeedbacks(comboKillColors), kFirstCombo};
    GameSpeed::Set(GameSpeed::kPlay);
    GraphicsSettings::SetFrameRateCap(kFrameRate);
    if (EnemyCollection* enemies = EnemyCollection::instance.Get()) {
        enemies->EventEnemyDamage.Add<&GameplayFlow::OnEnemyDamage>(this);
        enemies->EventEnemyKill.Add<&GameplayFlow::OnEnemyKill>(this);
    }
    WeaponRangedAttackElement::EventMultiKill.Add(this, [this] { GoSlowMo(SlowMoAnimSO::Type::MultiKill); });
    if (PlayerStatsHandler* stats = PlayerStatsHandler::instance.Get()) {
        stats->EventDamage.Add<&GameplayFlow::OnHeroDamage>(this);
        stats->EventDeath.Add<&GameplayFlow::OnHeroDeath>(this);
    }
}

void GameplayFlow::OnFrame() { killComboAnnouncer_.Update(Time::Delta()); }

void GameplayFlow::GoSlowMo(SlowMoAnimSO::Type type) {
    if (Object().ActiveInHierarchy()) slowMoEffect->RunSlowMo(type);
}

void GameplayFlow::ShakeCamera(CameraShakeParamsSO::Type type) { cameraShake->ShakeIfPossible(type); }

CameraShakeParamsSO::Type GameplayFlow::GetEnemyKillCameraShakeType(const EnemyFSM& enemy) const {
    if (enemy.IsBoss()) return CameraShakeParamsSO::Type::Boss;
    const WeaponGameplayController* weapon =
        AttackerModule::instance ? AttackerModule::instance->Weapon() : nullptr;
    const WeaponVisual* visual = weapon ? weapon->GetComponent<WeaponVisual>() : nullptr;
    return visual && visual->AttackShakeType() == ShakeType::Weak ? CameraShakeParamsSO::Type::KillWeak
                                                                  : CameraShakeParamsSO::Type::Kill;
}

void GameplayFlow::OnEnemyDamage(EnemyFSM&) { SingletonHaptic::ForceHaptic(HapticType::MediumImpact); }

void GameplayFlow::OnEnemyKill(EnemyFSM& enemy) {
    if (enemy.Role() == UnitRole::None) return;
    ShakeCamera(GetEnemyKillCameraShakeType(enemy));
    if (UIGameMenu* menu = UIConnector::GetGameMenu()) menu->FlashScreenIfPossible();
    if (IsComboAnnouncerEnabled) killComboAnnouncer_.OnAction();
    SingletonHaptic::ForceHaptic(enemy.IsBoss() ? HapticType::Success : HapticType::MediumImpact);
}

void GameplayFlow::OnHeroDamage(HitType hitType, Component*, float) {
    if (hitType == HitType::Indirect) return;
    ShakeDeath();
    SingletonHaptic::ForceHaptic(HapticType::Warning);
}

void GameplayFlow::OnHeroDeath() {
    ShakeDeath();
    SingletonHaptic::ForceHaptic(HapticType::Failure);
}

}  // namespace game
