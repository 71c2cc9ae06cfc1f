#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace engine {
class CanvasGroup;
class Image;
class Text;
struct Sprite;
}  // namespace engine

namespace game {

class UIButton;

// A speech bubble over a reward that lies in the level. It shows the reward, or the buttons that pay for it:
// with gems, or by an advert.
class UIBubble : public Component {
public:
    struct Model {
        Ref<SceneObject> TargetTransform;
        std::shared_ptr<Sprite> RewardIcon;
        int Amount = 0;
        int GemsPrice = 0;
        bool HasGems = true;  // it can be bought with gems; a reward of gems cannot
    };

    Event<bool, Vec3>
        EventClicked;  // whether an advert paid for it, and where the button stands on the screen

    Ref<CanvasGroup> rewardGroup, buttonsGroup;
    Ref<Image> rewardIconBig, rewardIconSmall;
    Ref<Text> rewardTextBig, rewardTextSmall;
    std::string rewardPrefix;            // before the amount of the small text
    std::vector<Ref<UIButton>> buttons;  // the one for gems first
    Vec3 inGamePosition{0};              // metres from the target to where the bubble stands

    void Init(const Model& model);
    void Show();
    void Hide();
    void ShowButtons();
    void ShowReward();

    void OnCreated() override;
    void OnEnabled() override;
    void OnWidgetFrame() override;

private:
    void SetUpButtons(const Model& model);
    void SetButtonsInteractable(bool interactable);
    Sequence& StartSwitch(CanvasGroup& appearing);

    Ref<SceneObject> targetTransform_;
    Sequence animSequence_;  // the change from one view to the other
    bool isButtonShowed_ = false;
};

}  // namespace game
