#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

// Plays the click of the buttons of its scene.
class UIButtonManager final : public Component {
public:
    static constexpr int kOrder = -100;
    enum class UIButtonSoundType { ButtonClick = 0, None = 1 };

    static inline Ref<UIButtonManager> instance;  // the one that was created first

    void PlaySound(UIButtonSoundType type) const;

    void OnCreated() override;
};

}  // namespace game
