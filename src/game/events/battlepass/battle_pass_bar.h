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
        int Level = 0;            // levels reached; the bar shows the one that is being filled
        int CurrentProgress = 0;  // tags
        int MaxProgress = 1;

        float Fill() const { return static_cast<float>(CurrentProgress) / static_cast<float>(MaxProgress); }
    };

    Event<> BarFilled;            // a level is complete; the next one shows when this has been heard
    bool PauseAnimation = false;  // the fill stands still

    float fillSpeed = 1.2f;  // of the whole bar in a second
    Ref<Text> levelText, levelProgressText;
    Ref<Image> bar;
    Ref<Image> barFlash;  // optional
    Ref<SceneObject> barBack;

    void Setup(const Model& model, bool updateFill);
    // Fills up to the model. With a new level the bar fills whole first, and keeps the old numbers until
    // then.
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
