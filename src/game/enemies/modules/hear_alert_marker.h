#pragma once
#include "game/enemies/brain/enemy_mark.h"
#include "game/enemies/brain/module_kinds.h"

namespace engine {
class NavigationAgent;
}

namespace game {

struct HearAlertMarkerModData : HearAlertModData {};

// Shows over the enemy's head what he has noticed.
class HearAlertMarkerModFSM : public HearAlertModFSM {
public:
    Ref<EnemyMark> mark;  // may be null

    void Interrupt() override;
    void Enable() override {}
    void Disable() override;
    void SetMarkAvailable(bool available) override;

    void OnCreated() override;

protected:
    void ShowMarkIfPossible(EnemyAlertMarkType type);
    void HideQuestionMark();

    Ref<NavigationAgent> agent_;

private:
    bool isMarkAvailable_ = true;
};

}  // namespace game
