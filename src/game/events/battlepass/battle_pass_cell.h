#pragma once
#include <string>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/events/battlepass/battle_pass_config.h"

namespace game {

class UIButton;
class UILock;

// One prize of the battle pass.
class UIBattlePassCell final : public Component {
public:
    enum class State { Locked, Unlocked, Collected };

    static inline Event<UIBattlePassCell&> Clicked;

    // The look of the cell's background.
    struct Look {
        Color color;
        RectStyle style;
    };
    Look normalBackground, glowingBackground;  // the second while the prize can be taken
    float collectedAlpha = 0.45f;              // opacity of the contents once the prize is taken
    bool lockedGlow = false;                   // the cell also glows while it is locked
    Ref<UIButton> button;
    Ref<Image> background, rewardIcon, tickImage;
    Ref<Text> rewardAmount;
    Ref<CanvasGroup> contentGroup;
    Ref<SceneObject> chestIconSmall, chestIconBig;
    Ref<SceneObject> rewardCenter;
    Ref<UILock> lock;  // optional
    struct Light {
        Ref<Image> image;
        float alpha;  // opacity while the cell glows
    };
    std::vector<Light> glow;  // optional
    Ref<Text> lastText;       // description of the cell past the last level; null in others

    // `hero` is the prize of a cell that gives a hero.
    void Setup(const BattlePassConfig::CellData& cell, State state, HeroType hero = kNoHero);
    void SetState(State state, bool withAnimation);
    void AnimateNewState(State state, float delay);
    void SetDescription(const std::string& text) { lastText->text = text; }
    void DisableLockSound();
    Vec3 RewardPosition() const;

    // Lets the cells whose prize can be taken pulse one after another.
    static void SetBounceShifts(const std::vector<Ref<UIBattlePassCell>>& regularCells,
                                UIBattlePassCell& lastCell);

    void OnClick();

private:
    void SetAsLocked();
    void SetAsUnlocked(bool animated);
    void SetAsCollected(bool animated);
    void SetBackground(const Look& look);
    void ShowGlow(bool shown);
    void KillAnimations();
    void SetBounce(bool bounce);

    // Counts the changes of state. A delayed change is dropped when another one came after it.
    int turn_ = 0;
};

}  // namespace game
