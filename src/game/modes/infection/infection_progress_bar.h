#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

enum class InfectionSide { None = 0, Zombie = 1, Hostage = 2 };

// How many were saved and how many have turned: the bar fills from both ends.
class UIZombieInfectionProgressBar final : public Component {
public:
    struct FxData {
        static constexpr float DeltaFX = 0.1f;  // part of the bar by which the effect stays behind its edge

        Ref<Image> progress, icon;
        Ref<Image> progressFx;         // flares up at the edge of the progress
        Ref<SceneObject> crown, glow;  // of who has won
        float progressWidth = 0;       // canvas units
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
