#pragma once
#include <functional>
#include <string>

#include "game/base/singletons.h"

namespace engine {
class Text;
}

namespace game {

// The title of a level's intro: the name of a boss or event, or what awaits the player.
class UIBossFightLabel final : public SingletonMono<UIBossFightLabel> {
public:
    enum class BossType { Normal = 0, Toxic = 1, Ice = 2, GemHoarder = 3, Zombie = 4 };

    Ref<Text> textToxic, textIce, textBoss, textGemHoarder;  // one for each look of the title

    void Init(BossType type, const std::string& bossName);
    void Appear(std::function<void()> onComplete = nullptr);
    void Fade();

private:
    Ref<Text> label_;  // the text in use
};

}  // namespace game
