#pragma once
#include <functional>
#include <vector>

#include "game/events/battlepass/battle_pass_bar.h"
#include "game/menu/main_menu_button.h"

namespace game {

class UIBattlePassReceiver;
class UICurrencyAdder;
struct RewardItem;

// The button that opens the battle pass, in the menu of the tower's hub. The tags that the player won on a
// floor fly into it.
class UIBattlePassButton final : public UIMainMenuButton {
public:
    struct Model {
        UIBattlePassBar::Model BarModel;
        int Notifications = 0;  // prizes that can be taken
    };
    // One look of the button: `glowButton` while prizes can be taken, otherwise `nonGlowButton`.
    struct Look {
        Color color;
        RectStyle style;
    };

    Event<> FlyIn;  // a tag has arrived
    Event<> Clicked;

    Ref<UIBattlePassBar> bar;
    Ref<Image> battlePassIconImage, buttonImage;
    std::shared_ptr<Sprite> nonGlowIcon, glowIcon;
    Look nonGlowButton, glowButton;
    Ref<SceneObject> notifications;  // the badge
    Ref<Text> notificationsNumber;
    Ref<UIBattlePassReceiver> receiver;
    std::vector<Ref<Image>> flashes;
    std::function<float(float)> idleFlashCurve;  // brightness over time; a pulse takes 1, then it repeats
    float glowIdleAmplitude = 0.6f;
    float glowIdleFrequency = 0.5f;  // pulses a second

    void Setup(const Model& model);
    void AnimateFlyIn(const Model& model, bool levelUp);
    void ForceEndAnimations();
    void OnClick();

    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    void OnFlyIn(UICurrencyAdder& adder, const RewardItem& item, int share);
    void OnBarFilled();
    void RefreshNotifications(int amount);
    void RefreshGlow(bool shouldGlow);

    Model lastModel_;
    bool animatingLevelUp_ = false;
    float glowIdleTimer_ = 0;
};

}  // namespace game
