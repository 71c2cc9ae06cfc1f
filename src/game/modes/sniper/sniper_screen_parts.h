#pragma once
#include <string>
#include <vector>

#include "game/base/game.h"
#include "game/modes/sniper/sniper_shooter.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

// A bar that can fill up over time. Its parent object is shown and hidden with it.
class SniperBar {
public:
    Ref<Image> bar;

    void FillUp(float time);  // `time`: seconds. Does nothing while the bar is filling
    void SetFillAmount(float amount);
    void Advance(float delta);
    void Show(bool visible);

private:
    bool filling_ = false;
    float fillSpeed_ = 0;  // fraction of the bar a second
};

// Shows the ammunition as a row of bullets, which are used up from the row's start.
class SniperAmmoCounter {
public:
    std::vector<Ref<Image>> bullets;
    Color bulletColor{1, 0.92156863f, 0.015686275f, 1};
    Color emptyBulletColor = kBlack;

    void Build(int maxAmmo, int curAmmo);
    void SetAmount(int ammo);
    void Refill() { SetAmount(maxAmmo_); }

private:
    void SetEmpty(Image& bullet, bool isEmpty) const;

    int maxAmmo_ = 0;
};

// A card with the portrait of a kind of target, and the number of those still alive.
class SniperTargetCard {
public:
    bool big = false;  // a large portrait
    Ref<SceneObject> gameObject;
    Ref<Image> targetIcon, checkMark;
    std::string counterFormat = "{0}/{1}";  // living targets / all targets
    Ref<Text> countText;

    void Build(const SniperShooter::Targets& targets, bool isBoss);
    void RefreshAmount();
    void ShowCheckMark(float time);

private:
    SniperShooter::Targets myTargets_;
};

}  // namespace game
