#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// The hero's bar of health, armour and extra armour, in the world above him. A trailing bar follows each down
// slowly. All parts are children of its object and stand in the same place; the size and pivot of a sprite
// decide which part of the bar it covers.
class HealthBarUI final : public Component {
public:
    struct FillBar {
        Ref<SpriteRenderer> bar;
        float fill = 1;  // 0 to 1
    };
    Ref<SpriteRenderer> barBack;  // its place and size are those of a full bar
    std::vector<FillBar> bars;    // health, armour and extra armour, each followed by its trailing bar

    void UpdateHealth(float health, float armor, float extraArmor);  // 0 to 1
    void FadeHealth();
    void AppearHealth();
    void HideForever(bool hide);

    void OnCreated() override;
    void OnWidgetFrame() override;

private:
    void SetFill(FillBar& bar, float fill);
    template <typename Call>
    void ForEachPart(Call call);

    Vec3 barScale_{1};
    Vec3 barLocalPosition_{0};
    bool faded_ = false;
};

}  // namespace game
