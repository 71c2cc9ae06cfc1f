#pragma once
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace engine {
class Camera;
}

namespace game {

class UICurrencyNode2;

// Throws a handful of icons apart and lets them fly into a UICurrencyNode2, which counts up with them.
class UICurrencyAdder2D final : public Component {
public:
    static constexpr int kIcons = 5;

    Ref<Camera> uiCamera;                 // sees the points of the world that icons come from
    const Template* flyingObj = nullptr;  // an icon
    Ref<UICurrencyNode2> currencyNode;
    float startScale = 0.5f;
    float scatterTime = 0.4f, flyInTime = 0.6f;  // seconds
    float scatterRadius = 120;                   // pixels

    // The player has the amount at once. `place` tells in reports where it came from.
    void AddCurrency(Vec3 startPoint, int count, const std::string& place);
    void AddCurrencyFromCameraCanvas(Vec3 worldPosition, int count, const std::string& place);
    Vec3 GetPositionAtCanvas(Vec3 worldPosition) const;

    void OnStarted() override;

private:
    Routine Launch(Vec3 from, int icons);
    void Fly(int index, int icons, Vec3 from);

    std::vector<Ref<SceneObject>> currencyPool_;
};

}  // namespace game
