#pragma once
#include "game/base/shared_values.h"
#include "game/enemies/brain/hearing_enemy.h"

namespace game {

// Stands far away from a hero with a scope. Once he is alarmed he shoots back now and then.
class SniperModeEnemyFSM final : public HearingEnemyFSM {
public:
    // What the mode tells its enemies.
    static inline BooleanVariable gameplayActive{"SniperGameplayActive"};
    static inline Vector2Variable attackInterval{"SniperEnemyAttackInterval",
                                                 {8, 13}};  // seconds, from and to

    void MakeCalm();  // back to his round at once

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
