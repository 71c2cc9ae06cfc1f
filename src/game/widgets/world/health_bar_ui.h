#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// The hero's bar of health, armour and extra armour, in the world above him. A trailing bar follows each down
// slowly. All parts are children of its object and lie over each other: their sprites say what shows where.
class HealthBarUI final : public Component {
public:
    struct FillBar {
        Ref<SpriteRenderer> bar;
        float fill = 1;  // 0 to 1
    };
    Ref<SpriteRenderer> barBack;  // its place and size are those of a full bar
    std::vector<FillBar> bars;    // health, its trailing bar, armour, its own, extra armour, its own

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
