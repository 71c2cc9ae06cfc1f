#pragma once
#include <memory>
#include <span>
#include <vector>

#include "game/core/types/mission_difficulty.h"
#include "game/ui/hud/level_progress_icon.h"

namespace engine {
class CanvasGroup;
class RectTransform;
class Text;
struct Sprite;
}  // namespace engine

namespace game {

// A strip with an icon for each level of the pack, and the boss at its end. The live events have none.
class UILevelProgessNode final : public Component {
public:
    using State = UILevelProgessLevelIcon::State;

    const Template* iconTemplate = nullptr;
    Ref<RectTransform> iconsLayout;  // the row of icons, in which the boss stands, too
    Ref<Image> portraitIcon;
    Ref<CanvasGroup> canvasGroup;
    Ref<Text> contractN;                                 // the title
    MissionDifficulty (*missionDifficulty)() = nullptr;  // returns the difficulty of the running mission

    // The last of the game modes is the boss. Levels before the current one are shown as finished, and blink
    // with `blinkingPrev`. `blinkingLast` lets the current one blink; with `transitionToRed`, too, it then
    // turns into a finished one.
    void Build(std::span<const GameModeType> gameModeTypes, std::shared_ptr<Sprite> bossAvatar,
               int currentPack, int currentLevel, bool blinkingLast, bool blinkingPrev, bool transitionToRed);
    // With `finished`, the strip appears large and further down the screen, and then moves to its place.
    void Fade(bool appear, bool finished, float fadeOutTime = 1.5f);
    // These two leave levels alone that are still to come.
    void ChangeState(State newState, float startTimerValue);
    void ChangeColors(Color blinkingColor, Color passedColor);
    Vec3 GetElementPosition(int i) const;  // a level's icon, in pixels of the screen; zero when there is none
    static bool IsEvent();

    void OnCreated() override;
    void OnDisabled() override;

private:
    std::string Title(int currentPack) const;
    Routine AppearFinished();

    std::vector<Ref<UILevelProgessLevelIcon>> icons_;
    float restY_ = 0;  // the row's anchored y at rest
};

}  // namespace game
