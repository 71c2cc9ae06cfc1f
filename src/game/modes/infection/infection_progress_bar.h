#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Image;
class ParticleSystem;
class RectTransform;
}  // namespace engine

namespace game {

enum class InfectionSide { None = 0, Zombie = 1, Hostage = 2 };

// Who wins: the bar fills from both ends.
class UIZombieInfectionProgressBar final : public Component {
public:
    struct FxData {
        static constexpr float DeltaFX = 0.1f;  // part of the bar by which the effect stays behind its edge

        Ref<Image> progress, icon;
        Ref<SceneObject> crown;
        Ref<ParticleSystem> glow, progressFx;
        Ref<RectTransform> particleRectTransform;
        bool fillsFromRight = false;
        float progressWidth = 0;  // canvas units
    };
    FxData zombie, hostage;

    void Show();
    void Hide();
    // `winSide`: who has just won, if anybody.
    void UpdateVisual(int zombiesCount, int hostagesCount, int takenHostagesCount, InfectionSide side,
                      InfectionSide winSide);
    static float CalculateFillAmount(InfectionSide side, int zombiesCount, int hostagesCount,
                                     int takenHostagesCount);
    FxData* GetFxData(InfectionSide side);  // null for none

    void OnStarted() override;

private:
    static void Fill(FxData& data, float amount);
    static void Bounce(FxData& data);
    static void Win(FxData& data);
};

}  // namespace game
