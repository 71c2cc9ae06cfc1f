#pragma once
#include <string>
#include <vector>

#include "game/level_content/minigames/mini_game.h"
#include "game/level_content/minigames/mini_game_overlay.h"

namespace engine {
class WorldText;
}

namespace game {

// A keypad. Keys count when they are let go, or the next one is pressed.
class UICodeMiniGame final : public MiniGameOverlay {
public:
    struct Button {
        Ref<Collider> collider;  // its object is the key
        std::string digit;
        float pressDepth = 12;  // local depth of the pressed key

        void Press() const;
        void Release() const;

    private:
        friend class UICodeMiniGame;
        float startZ = 0;
    };

    static inline Ref<UICodeMiniGame> instance;
    Event<const std::string&> EventButtonReleased;
    Event<> EventFailed;

    std::vector<Button> buttons;
    Ref<WorldText> textField;
    Ref<SceneObject> winDisplay;
    Color winTextColor = Color::Hex(0x5dff9c);

    void Appear();
    void SetCodeText(const std::string& code);
    void AnimateWin() { StartRoutine(Win()); }
    void AnimateFail() { StartRoutine(Fail()); }

    void OnEnabled() override { instance = this; }

protected:
    void Play() override;

private:
    void FindCurrentPressingButton();
    Routine Win();
    Routine Fail();

    int currentButton_ = -1;  // the key that is held down; -1: none
};

// The puzzle of a keypad. The player must know the code, or have read it in the level.
class CodeMiniGame final : public MiniGame {
public:
    std::string winCode;

    void Appear() override;

protected:
    void StopHearing() override;

private:
    void OnButtonReleasedEvent(const std::string& digit);
    void OnFailedEvent();

    Ref<UICodeMiniGame> ui_;
    std::string currentCode_;
};

}  // namespace game
