#pragma once
#include <string>
#include <vector>

#include "engine/physics/collider.h"
#include "game/base/game.h"

// Boards in the levels, for a service that draws adverts on them.
namespace game {

// Which advert place a board belongs to. The levels of a contract alternate between two groups of places, so
// that the player rarely sees the same pictures twice in a row.
class AdinmoPlacementSetter : public Component {
public:
    enum class AspectRatio { ratio_1_2, ratio_1_1, ratio_16_9, ratio_2_1, ratio_235_1, ratio_3_1 };

    AspectRatio ratio = AspectRatio::ratio_1_1;

    std::string GetPlacementKey() const;
};

// Switches a billboard's parts on and off. Without the advert service they stay off.
class AdinmoBillboard : public Component {
public:
    void OnStarted() override;
    void SetActive(bool value);
    void UpdateInplayState() { SetActive(false); }

private:
    std::vector<Ref<SceneObject>> children_;
    Ref<Collider> collider_;
};

}  // namespace game
