#pragma once
#include "game/base/shared_values.h"
#include "game/enemies/brain/hearing_enemy.h"

namespace game {

// An enemy of the sniper mode, far away from the hero. Once he is alarmed he shoots back now and then.
class SniperModeEnemyFSM final : public HearingEnemyFSM {
public:
    // Set by the sniper mode for all its enemies.
    static inline BooleanVariable gameplayActive{"SniperGameplayActive"};
    static inline Vector2Variable attackInterval{"SniperEnemyAttackInterval",
                                                 {8, 13}};  // seconds, least and greatest

    void MakeCalm();  // sends the enemy back to his round at once

    void OnStarted() override;
    void OnFrame() override;

protected:
    void Cycle(float delta) override;

private:
    bool CanShootPlayer() const;
    void DrawInterval();

    float attackTimer_ = 0;
    float attackInterval_ = 0;
    bool isAggroed_ = false;
};

}  // namespace game
