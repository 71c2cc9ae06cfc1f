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

// A bar that can fill up by itself. It is seen with its parent.
class SniperBar {
public:
    Ref<Image> bar;

    void FillUp(float time);  // seconds; ignored while it fills
    void SetFillAmount(float amount);
    void Advance(float delta);
    void Show(bool visible);

private:
    bool filling_ = false;
    float fillSpeed_ = 0;  // of the whole bar, each second
};

// A row of rounds, spent from its start.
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

// Whom the player has to find, and how many of them are left.
class SniperTargetCard {
public:
    bool big = false;  // its portrait
    Ref<SceneObject> gameObject;
    Ref<Image> targetIcon, checkMark;
    std::string counterFormat = "{0}/{1}";  // alive, of all
    Ref<Text> countText;

    void Build(const SniperShooter::Targets& targets, bool isBoss);
    void RefreshAmount();
    void ShowCheckMark(float time);

private:
    SniperShooter::Targets myTargets_;
};

}  // namespace game
