#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "game/base/game.h"

namespace game {

// A level of the battle pass in its list: a star with the number, between the two prizes.
class UIBattlePassLevel final : public Component {
public:
    Ref<RectTransform> freeCellParent, premiumCellParent;
    Ref<Image> starFront;  // covers the dark star once the level is reached
    Ref<Text> levelNumber;

    void Setup(bool locked, int levelNumber, SceneObject& parent);
    void AnimateUnlock(float seconds);
};

}  // namespace game
