#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/core/features/missions.h"

namespace game {

class UIButton;

// A mission on offer: as whom it is played and how. It lies under a cover until the player takes that off.
class UIMission final : public Component {
public:
    // A present before the mission itself.
    struct Cover {
        Ref<UIButton> button;
        Ref<SceneObject> cover;
        Ref<Image> image;  // its colour goes to and fro
        Color startColor{1, 0.92156863f, 0.015686275f, 1}, secondColor = kWhite;
        float animTime = 0.5f;  // seconds

        void Appear() const;
        void Disappear() const;
    };

    static inline Event<UIMission&> EventChosen, EventCoverClicked;

    // The card itself; one that is locked has lost its colour.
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
