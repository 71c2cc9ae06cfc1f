#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/base/game.h"

namespace game {

// The level of the battle pass, and how far it is to the next.
class UIBattlePassBar final : public Component {
public:
    struct Model {
        int Level = 0;            // levels reached; the bar shows the number of the next one
        int CurrentProgress = 0;  // tags
        int MaxProgress = 1;

        float Fill() const { return static_cast<float>(CurrentProgress) / static_cast<float>(MaxProgress); }
    };

    // A level is complete. The bar shows the next one as soon as the listeners have run.
    Event<> BarFilled;
    bool PauseAnimation = false;  // the fill stands still

    float fillSpeed = 1.2f;  // bar lengths a second
    Ref<Text> levelText, levelProgressText;
    Ref<Image> bar;
    Ref<Image> barFlash;  // optional
    Ref<SceneObject> barBack;

    void Setup(const Model& model, bool updateFill);
    // Fills the bar up to the model's progress. With `levelUp` the bar fills whole first, and only then shows
    // the new numbers.
    void AnimateFill(const Model& model, bool levelUp);
    void ForceEndAnimations();

    void OnFrame() override;

private:
    float FillTarget() const;
    void SetFill(float fill);

    float fillTarget_ = 0;
    bool toLevelUp_ = false;
    Model storedModel_;
};

}  // namespace game
