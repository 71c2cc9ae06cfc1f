#pragma once
#include <functional>
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

class EnemyFSM;

// How far a body swells, for small enemies (x) and for big ones (y).
struct FatnessMaterialParameters {
    Vec2 enemyScaleRange{1, 1.6f};
    Vec2 widthXrange{0.45f, 0.45f};  // metres from the middle at which the swelling is full
    Vec2 widthYrange{0.45f, 0.45f};  // metres that it reaches up and down
    Vec2 poofMaxRange{0.5f, 0.5f};   // metres that the belly grows
    Vec2 poofPosYRange{0.9f, 0.9f};  // height of the belly, in metres

    struct MaterialData {
        float PoofMax = 0, WidthX = 0, WidthY = 0, PoofPosY = 0;
    };
    MaterialData GetDataForTransform(const SceneObject& body) const;
};

// Swells an enemy until he bursts.
class EnemyFatnessAdder final : public Component {
public:
    using Burst = std::function<void(Vec3 position)>;

    // Stuns the enemy and lets him swell. Then he is hurt, and `burst` is called; if he survives, he gets
    // thin again. Returns the material that his body has from now on.
    static Material& SwellAndBurst(EnemyFSM& enemy, const FatnessMaterialParameters& parameters,
                                   float seconds, float damage, Burst burst);

    void OnFrame() override;

private:
    void Init(const FatnessMaterialParameters::MaterialData& data, EnemyFSM& target);
    void LerpFatness(float fatnessPercentage, float seconds);
    Routine FatifyRoutine(float seconds, float damage, Burst burst);

    Ref<EnemyFSM> target_;
    std::shared_ptr<Material> material_;
    float poofMax_ = 0;
};

}  // namespace game
