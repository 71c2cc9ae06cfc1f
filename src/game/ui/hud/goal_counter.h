#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"

namespace engine {
class Image;
class Text;
struct Sprite;
}  // namespace engine

namespace game {

// Shows what the player has to do in the level's mode, and how much of it is left. It slides in when play
// starts.
class UIGoalCounter final : public Component {
public:
    GameModeType mode = GameModeType::Default;  // the mode that the counter belongs to
    Color blinkColor;
    Ref<Image> iconImage, tickImage;
    Ref<Text> counterText;
    std::shared_ptr<Sprite> skull;
    float animationTime = 1;     // seconds
    float hidePositionX = -300;  // canvas units from where it is shown

    // Null when the HUD has no counter for the mode.
    static UIGoalCounter* ForMode(GameModeType mode);

    void Init();
    void Appear();
    void Fade();
    void SetNodeActive(bool isActive);
    void SetSprite(std::shared_ptr<Sprite> goalSprite);
    void SetCounterText(const std::string& text);
    void StartTextAnim(std::function<void()> onEnd = nullptr);
    void ShowLeft(int left);  // shows how much is still to be done; at 0 the goal is reached
    void TickAppears();       // shows the tick: the goal is reached
    void SkullAppears();      // shows the skull: the goal can't be reached any more
    void StartBlinking();
    void StopBlinking();

    void OnCreated() override;
    void OnDisabled() override;

private:
    Routine Blink();
    Vec2 HiddenPosition() const { return startAnchoredPosition_ + Vec2(hidePositionX, 0); }

    bool isInitialised_ = false;
    Color initialColor_;
    Vec2 startAnchoredPosition_{0};
};

}  // namespace game
