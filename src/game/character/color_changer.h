#pragma once
#include <array>

#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/core/units/targets.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

// Tints the hero with light: white when he is hit, a red pulse when he is nearly dead, the colour of what
// freezes or poisons him.
class PlayerColorChanger final : public Component {
public:
    enum class PlayerSideColorType { Default = 0, Freezed = 1, Poisoned = 2 };

    // Between these the pulse goes; their alpha is how strong they shine.
    std::array<Color, 2> healthColors{Color::Hex(0xff2020, 0), Color::Hex(0xff2020, 0.6f)};
    std::array<Color, 3> typeColors{kClear, Color::Hex(0x59b8ff, 0.75f), Color::Hex(0x5cff3a, 0.6f)};

    void ChangeSideColor(PlayerSideColorType type, float power);  // 0 to 1
    void RefreshColor() { RefreshColor(0); }

    // Takes the tint off a hero who is shown elsewhere.
    static void ClearMaterial(const Renderer& renderer);

    void OnStarted() override;
    void OnFrame() override;

private:
    void RefreshColor(float pulse);
    Color GetPlayerColor(float pulse) const;                   // 0 to 1
    std::vector<std::shared_ptr<Material>> Materials() const;  // of the body first
    Tween FlashOnHit();
    void OnDamage(HitType hitType, Component*, float);
    void OnDeath();
    void OnRevive();

    PlayerSideColorType type_ = PlayerSideColorType::Default;
    float power_ = 0;
    float pulseTimer_ = 0;  // seconds
    bool pulsatingBlocked_ = false;
};

}  // namespace game
