#pragma once
#include <array>
#include <functional>
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace game {

// A number of one or two digits, made of meshes: the floor that an elevator is on.
class DigitsSetter final : public Component {
public:
    Ref<MeshRenderer> oneDigitFilter, twoDigitFilterTens, twoDigitFilterOnes;
    std::array<std::shared_ptr<Mesh>, 10> numberMeshes;

    std::function<int()> firstNumber;  // shown at the beginning; may be empty

    void SetNumber(int number);  // 0 to 99

    void OnStarted() override;
};

}  // namespace game
