#include "game/level_content/props/digits_setter.h"

#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"

namespace game {

void DigitsSetter::OnStarted() {
    if (firstNumber) SetNumber(firstNumber());
}

void DigitsSetter::SetNumber(int number) {
    if (!oneDigitFilter) return;
    const bool isShort = number < 10;
    const auto show = [&](const Ref<MeshRenderer>& holder, int digit, bool shown) {
        if (!holder) return;
        holder->Object().SetActive(shown);
        if (shown) holder->SetMesh(numberMeshes.at(static_cast<size_t>(digit)));
    };
    show(oneDigitFilter, number % 10, isShort);
    show(twoDigitFilterTens, number / 10, !isShort);
    show(twoDigitFilterOnes, number % 10, !isShort);
}

}  // namespace game
