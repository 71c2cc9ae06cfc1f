#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class UIButton;
struct HeroAbility;

// A tile for what a star gives its hero: a weapon, or a perk.
class UIHeroAbility final : public Component {
public:
    struct Ground {
        Color top, below;
    };
    Ref<Image> backgroundImage, iconImage;
    Ref<Image> tickImage;         // optional
    Ref<Image> lockedDummyImage;  // optional; covers an ability that the hero doesn't have yet
    Ref<Text> descriptionText;    // optional
    Ref<UIButton> button;         // explains the ability
    Ground locked, perk, weapon;

    void Build(const HeroAbility* ability, bool taken);  // null hides the tile
    void SwitchBackground(bool taken);
    Routine AnimateActivation(float time);
    void Hide();
    bool HasAbility() const { return hasAbility_; }
    const HeroAbility* Ability() const { return hasAbility_ ? ability_ : nullptr; }
    void SetChosen(bool chosen);  // a bright rim marks the ability that the text near by explains

    void OnCreated() override;

private:
    const HeroAbility* ability_ = nullptr;
    bool isWeapon_ = false;
    bool hasAbility_ = false;
    float coverAlpha_ = 1;  // alpha of lockedDummyImage at rest
};

}  // namespace game
