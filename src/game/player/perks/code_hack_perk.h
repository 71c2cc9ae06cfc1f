#pragma once
#include "game/player/inventory/player_perk.h"

namespace engine {
class Text;
}

namespace game {

// The hero opens keypads without knowing their code.
class CodeHackPerk final : public PlayerPerk {
public:
    const Template* hackedText = nullptr;  // a canvas with a Text; says that something was hacked

    void OnCreated() override;

private:
    bool FindsWork() const override;
    void HackedTextAnimation();

    Ref<Text> text_;
};

}  // namespace game
