#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Image;
class RectTransform;
class Text;
struct Sprite;
}  // namespace engine

namespace game {

class UILock;

// The boss's health, with his portrait. Each hit shakes it, and a second bar shows what the hit took.
class UIBossHpBar : public Component {
public:
    float lerpSpeed = 0.2f;  // share of the gap that the second bar makes up in each tick
    Ref<Image> barImage;
    Ref<Image> fadeImage;  // the second bar, behind the first
    Ref<Image> bossImage;
    std::function<std::shared_ptr<Sprite>()> findPortrait;  // returns the portrait of this level's boss

    void AnimateHealth(float current, float max);
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    void OnStarted() override;
    void OnFrame() override;

private:
    Sequence damageSequence_;
    std::optional<Vec2> rest_;  // the bar's anchored position at rest, noted before its first shake
};

// The bar of a boss whom generators shield; it is locked while they do.
class UIBossHpBarTesla final : public UIBossHpBar {
public:
    Ref<Image> lockedBar;                  // covers the health that cannot be taken
    Ref<CanvasGroup> foreGroundParticles;  // bolts that flicker over it
    Ref<Text> hintText;                    // tells the player how to end the shield
    Ref<RectTransform> startBar, endBar;   // where the bar is empty and where it is full
    Ref<UILock> lock;                      // at the end of the health

    void SetLock();
    void Unlock();

    void OnStarted() override;
};

}  // namespace game
