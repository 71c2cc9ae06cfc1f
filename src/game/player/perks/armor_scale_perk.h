#pragma once
#include "game/player/inventory/player_perk.h"

namespace game {

class ArmorScaledBody;

// The hero "black goo" can carry more armour than others, and his body grows with it. The perk works from the
// moment the hero is equipped, even before play begins.
class EngageArmorAndScalePerk final : public PlayerPerk {
public:
    // The scales of the hero's body parts at full armour.
    struct TargetScales {
        float HeadScale = 1, SpineScale = 1, ShoulderScale = 1, HandScale = 1;
    };

    float armorCoefficient = 1.5f;  // factor on the hero's maximum armour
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

    float part_ = 0;  // how far the body has grown: 0 to 1
    float startArmorMax_ = 0;
};

}  // namespace game
