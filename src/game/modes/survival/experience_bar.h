#pragma once
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

// How far the hero is from his next level in the waves.
class UIExperienceBar final : public Component {
public:
    Ref<Image> fill;
    Ref<SceneObject> fillScaleRoot;  // holds the bar; gives way to the burst
    Ref<Text> levelText;
    // The burst that a new level is.
    Ref<SceneObject> levelUpRoot;
    Ref<Image> levelUpRaysImage, levelUpGlowImage;
    Ref<Text> levelUpText;

    void ChangeFill(float part, bool animated);  // 0 to 1
    void SetLevel(int level);                    // from 0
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
