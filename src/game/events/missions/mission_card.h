#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/core/features/missions.h"

namespace game {

class UIButton;

// The card of a mission on offer: its hero and its mode. While the mission holds bonus tokens, a cover hides
// the card until the player taps it.
class UIMission final : public Component {
public:
    // Hides the card while there are bonus tokens to take.
    struct Cover {
        Ref<UIButton> button;
        Ref<SceneObject> cover;
        Ref<Image> image;  // its colour changes to and fro between the next two
        Color startColor{1, 0.92156863f, 0.015686275f, 1}, secondColor = kWhite;
        float animTime = 0.5f;  // seconds

        void Appear() const;
        void Disappear() const;
    };

    static inline Event<UIMission&> EventChosen, EventCoverClicked;

    // The look of the card's background; a locked card is grey.
    struct Ground {
        Color color = kWhite;
        RectStyle style;
    };

    Cover cover;
    Ref<UIButton> button;
    Ref<Image> ground;
    Ground openGround, lockedGround;
    Ref<Image> modeImage, heroImage;
    Ref<Text> modeText, lvlText;  // the second: the stars that the hero needs
    Ref<SceneObject> levelBackGround;
    Ref<SceneObject> normalObjectsNode, lockedObjectsNode;
    float appearanceTime = 0.3f;  // seconds

    void Build(const MissionData& data);
    const MissionData& GetMissionData() const { return missionData_; }
    void SetInteractable(bool interactable);

    void Appear();
    Routine AppearRoutine();
    void DisappearAnimation();
    void Hide();

    void OnClick() { EventChosen(*this); }
    void HideCover();

private:
    void ShowCover();
    void SetLockedState(bool locked);
    void SetTexts();

    MissionData missionData_;
};

}  // namespace game
