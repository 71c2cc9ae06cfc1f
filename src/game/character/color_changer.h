#pragma once
#include <array>

#include "engine/scene/component.h"
#include "game/core/units/targets.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

// Tints the hero with light: white when he is hit, a red pulse when he is nearly dead, the colour of what
// freezes or poisons him. Of the dead nothing shines.
class PlayerColorChanger final : public Component {
public:
    enum class PlayerSideColorType { Default = 0, Freezed = 1, Poisoned = 2 };

    // Between these the pulse goes; their alpha is how strong they shine.
    std::array<Color, 2> healthColors{Color::Hex(0xff2020, 0), Color::Hex(0xff2020, 0.6f)};
    std::array<Color, 3> typeColors{kClear, Color::Hex(0x59b8ff, 0.75f), Color::Hex(0x5cff3a, 0.6f)};

    void ChangeSideColor(PlayerSideColorType type, float power);  // 0 to 1
    void RefreshColor();                                          // after a change of what he wears

    // Takes the tint off a hero who is shown elsewhere.
    static void ClearMaterial(const Renderer& renderer);

    void OnStarted() override;
    void OnFrame() override;

private:
    Color GetPlayerColor() const;  // as he is, hit or not
    std::vector<std::shared_ptr<Material>> Materials() const;
    void FlashOnHit();
    void OnDamage(HitType hitType, Component*, float);
    void OnDeath();
    void OnRevive();

    PlayerSideColorType type_ = PlayerSideColorType::Default;
    float power_ = 0;
    float pulseTimer_ = 0;  // seconds
    float flash_ = 0;       // of a hit; 1: he is all white
    float life_ = 1;        // how much of his own tint is left in him
};

}  // namespace game
