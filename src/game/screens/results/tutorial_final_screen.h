#pragma once
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/types/reward.h"
#include "game/widgets/button.h"

namespace game {

// Shown when the tutorial is done. Its money is granted when the screen is built, which may be before it
// opens; the button only lets it fly to the counter.
class UITutorialFinalScreen final : public SingletonMono<UITutorialFinalScreen> {
public:
    Event<> EventClose;

    Ref<Image> shade, ninjaImage;
    Ref<Text> tutorText, tutorCompletedText;
    Ref<SceneObject> rewardTransform;  // optional; what shows the money
    Ref<Image> moneyImage;
    Ref<Text> moneyCollectedText, rewardTitle;
    Ref<UIButton> playButton;
    Ref<CanvasGroup> myCanvas;

    void Build();
    void AppearTutor();
    void Appear();
    void Continue();  // called by playButton

    void OnStarted() override;

private:
    Routine AppearRoutine();
    void ShowHandOver();
    Routine CloseRoutine();

    bool tutorScreen_ = false;
    bool isBuilt_ = false;  // built, and not shown yet
    RewardPtr reward_;
    bool hasReward_ = false;
    float shadeAlpha_ = 0;  // the shade's alpha at rest
};

}  // namespace game
