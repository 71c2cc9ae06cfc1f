#pragma once
#include "game/player/inventory/player_perk.h"

namespace game {

class ArmorScaledBody;

// The black goo carries more armour than others, and grows with it. It works from the moment the hero is
// equipped, also before play.
class EngageArmorAndScalePerk final : public PlayerPerk {
public:
    // Of his parts at full armour.
    struct TargetScales {
        float HeadScale = 1, SpineScale = 1, ShoulderScale = 1, HandScale = 1;
    };

    float armorCoefficient = 1.5f;  // on his maximum
    TargetScales normalScales, masterScales;

    void OnTake() override;
    void OnRemove() override;

private:
    Ref<ArmorScaledBody> body_;
};

// Sits on the hero while the perk works.
class ArmorScaledBody final : public Component {
public:
    float armorCoefficient = 1;
    EngageArmorAndScalePerk::TargetScales scales;

    void End();

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Scale(float part);

    float part_ = 0;  // of the way to the full size
    float startArmorMax_ = 0;
};

}  // namespace game
