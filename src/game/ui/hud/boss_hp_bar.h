#pragma once
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Image;
class RectTransform;
class Text;
}  // namespace engine

namespace game {

class UILock;

// The boss's health, with his portrait. Each hit shakes it, and a second bar shows what the hit took.
class UIBossHpBar : public Component {
public:
    float lerpSpeed = 0.2f;  // share of the gap that the second bar makes up in each tick
    Ref<Image> barImage;
    Ref<Image> fadeImage;  // the second bar, behind it
    Ref<Image> bossImage;

    void AnimateHealth(float current, float max);
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    Sequence damageSequence_;
    Vec2 rest_{0};  // anchored position
};

// Of a boss whom generators shield: while they do, the bar is locked.
class UIBossHpBarTesla final : public UIBossHpBar {
public:
    Ref<Image> lockedBar;                  // covers the health that cannot be taken
    Ref<CanvasGroup> foreGroundParticles;  // the current that runs over it
    Ref<Text> hintText;                    // what to do about it
    Ref<RectTransform> startBar, endBar;   // where the bar is empty and where it is full
    Ref<UILock> lock;                      // at the end of the health

    void SetLock();
    void Unlock();

    void OnStarted() override;
};

}  // namespace game
