#pragma once
#include <array>

#include "engine/scene/component.h"
#include "game/core/units/targets.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

// Tints the hero with light: white when he is hit directly, a red pulse when he is nearly dead, the colour of
// what freezes or poisons him. A dead hero loses his tint.
class PlayerColorChanger final : public Component {
public:
    enum class PlayerSideColorType { Default = 0, Freezed = 1, Poisoned = 2 };

    // The pulse of low health goes between these two colours. The alpha of a colour is how strong it shines.
    std::array<Color, 2> healthColors{Color::Hex(0xff2020, 0), Color::Hex(0xff2020, 0.6f)};
    std::array<Color, 3> typeColors{kClear, Color::Hex(0x59b8ff, 0.75f), Color::Hex(0x5cff3a, 0.6f)};

    void ChangeSideColor(PlayerSideColorType type, float power);  // power: 0 to 1
    void RefreshColor();  // call it after a change of what the hero wears

    // Takes the tint off the material of a hero who is shown in a window, not in the level.
    static void ClearMaterial(const Renderer& renderer);

    void OnStarted() override;
    void OnFrame() override;

private:
    Color GetPlayerColor() const;  // the hero's tint without the flash of a hit
    std::vector<std::shared_ptr<Material>> Materials() const;
    void FlashOnHit();
    void OnDamage(HitType hitType, Component*, float);
    void OnDeath();
    void OnRevive();

    PlayerSideColorType type_ = PlayerSideColorType::Default;
    float power_ = 0;
    float pulseTimer_ = 0;  // seconds
    float flash_ = 0;       // of a hit; 1: the hero is all white
    float life_ = 1;        // how much of the tint is left; falls to 0 when the hero dies
};

}  // namespace game
