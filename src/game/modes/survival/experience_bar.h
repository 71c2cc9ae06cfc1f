#pragma once
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

// Shows the hero's experience in the survival mode, up to his next level.
class UIExperienceBar final : public Component {
public:
    Ref<Image> fill;
    Ref<SceneObject> fillScaleRoot;  // holds the bar; hidden during the level-up animation
    Ref<Text> levelText;
    // The animation that is shown when the hero reaches a new level.
    Ref<SceneObject> levelUpRoot;
    Ref<Image> levelUpRaysImage, levelUpGlowImage;
    Ref<Text> levelUpText;

    void ChangeFill(float part, bool animated);  // 0 to 1
    void SetLevel(int level);                    // counts from 0
    void Show();
    void Hide();
    Tween PlayLevelUpTween();
    static Tween TweenFillAmountChange(Image& image, float part);

    void OnCreated() override;

private:
    Sequence Burst();

    Vec3 fillLocalScaleBackup_{1};
};

}  // namespace game
