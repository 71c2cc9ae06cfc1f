#pragma once
#include <vector>

#include "game/base/singletons.h"
#include "game/core/units/targets.h"
#include "game/feel/camera_shake.h"
#include "game/feel/combo_announcer.h"
#include "game/feel/slow_mo_effect.h"

namespace game {

class EnemyFSM;

// What a fight feels like: the pace of play, shakes, slow motion, flashes, vibration and the combo's voice.
class GameplayFlow final : public SingletonMono<GameplayFlow> {
public:
    Ref<CameraShake> cameraShake;
    Ref<SlowMoEffect> slowMoEffect;
    std::vector<Color> comboKillColors;  // of the words for two kills, three, and more
    bool IsComboAnnouncerEnabled = true;

    void GoSlowMo(SlowMoAnimSO::Type type);
    void ShakeCamera(CameraShakeParamsSO::Type type);
    void ShakeDeath() { ShakeCamera(CameraShakeParamsSO::Type::Death); }
    CameraShakeParamsSO::Type GetEnemyKillCameraShakeType(const EnemyFSM& enemy) const;

    void OnStarted() override;
    void OnFrame() override;

private:
    void OnEnemyDamage(EnemyFSM&);
    void OnEnemyKill(EnemyFSM& enemy);
    void OnHeroDamage(HitType hitType, Component*, float);
    void OnHeroDeath();

    ComboAnnouncer killComboAnnouncer_;
};

}  // namespace game
