#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

enum class InfectionSide { None = 0, Zombie = 1, Hostage = 2 };

// Shows how many hostages were saved and how many have turned into zombies. The bar fills from both ends.
class UIZombieInfectionProgressBar final : public Component {
public:
    struct FxData {
        // Fraction of the bar by which the flare stays behind the edge of the progress.
        static constexpr float DeltaFX = 0.1f;

        Ref<Image> progress, icon;
        Ref<Image> progressFx;         // flares up at the edge of the progress
        Ref<SceneObject> crown, glow;  // shown when this side has won
        float progressWidth = 0;       // canvas units
    };
    FxData zombie, hostage;

    void Show();
    void Hide();
    // `side`: the side whose progress is updated; None empties the bar. `winSide`: the side that has just
    // won, or None.
    void UpdateVisual(int zombiesCount, int hostagesCount, int takenHostagesCount, InfectionSide side,
                      InfectionSide winSide);
    static float CalculateFillAmount(InfectionSide side, int zombiesCount, int hostagesCount,
                                     int takenHostagesCount);
    FxData* GetFxData(InfectionSide side);  // null for None

    void OnStarted() override;

private:
    static void Fill(FxData& data, float amount);
    static void Bounce(FxData& data);
    static void Win(FxData& data);
};

}  // namespace game
