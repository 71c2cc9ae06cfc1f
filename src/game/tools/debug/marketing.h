#pragma once
#include <memory>
#include <vector>

#include "engine/canvas/text.h"
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
struct Template;
}

namespace game {

class SkinChange;

// Parts for scenes in which promotional pictures and films are made. None of them changes the game. The debug
// menu uses UISceneNameSetter, too.

struct MoneyValueCalculator : Component {
    int moneyPerEnemy = 0, moneyPerBoss = 10;
};

// Returns one skin after the other, over and over.
class MarketingImposterSkins {
public:
    std::vector<std::shared_ptr<SkinChange>> skins;

    std::shared_ptr<SkinChange> GetSkinAndAdvance() {
        const auto skin = skins.at(skinN_);
        skinN_ = (skinN_ + 1) % skins.size();
        return skin;
    }

private:
    size_t skinN_ = 0;
};

struct MarketingStealthPerkItemSO {
    const Template *Prefab = nullptr, *EffectPrefab = nullptr;
    bool IsCharacter = false;
};

// Shows the path of the current scene.
class UISceneNameSetter final : public Component {
public:
    Ref<Text> sceneName;

    void OnEnabled() override;
};

}  // namespace game
