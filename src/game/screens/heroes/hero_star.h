#pragma once
#include <memory>

#include "engine/canvas/image.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class UIHeroAbility;
struct HeroAbility;

// One star of a hero, perhaps with the ability that it gives him.
class UIHeroStar final : public Component {
public:
    Ref<UIHeroAbility> uiAbility;  // optional
    Ref<Image> starImage;
    std::shared_ptr<Sprite> empty, full, masterFull;  // masterFull is for the second page of stars

    void Build(bool isFilled, bool isMaster, const HeroAbility* ability);
    void BuildImage(bool isFilled, bool isMaster);
    // Shows that the star was bought: first the star lights up under the effect, then its ability.
    Routine ActivateWithAnim(bool isFilled, bool isMaster, Image& effectPluck, float time);
};

}  // namespace game
