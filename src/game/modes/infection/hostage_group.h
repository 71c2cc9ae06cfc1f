#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/render/shader.h"
#include "engine/scene/component.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_places.h"
#include "game/level_content/hostages/hostage.h"

namespace engine {
class Renderer;
}

namespace game {

class UIMarkerHostageGroup;
class UITimerHostageGroup;

// A group of people who were bitten by zombies. Some time after play has begun they start to turn into
// zombies, and the hero must bring them a cure before they have. The hostages are children of the group's
// object.
class HostageGroup final : public Component {
public:
    static constexpr int kOrder = 10;  // after the hostages have their skins

    // Property of the material of the mark on the floor: how far the hostages have turned.
    static inline const PropertyId FillAmount = "_FillAmount";
    static inline const PropertyId AddColor = "_AddColor";  // property of the hostages' materials

    Event<HostageGroup&> EventGroupRemoved;  // the hostages were freed, or have turned
    static inline Event<const std::vector<Vec3>&, const std::vector<HostageAI::Sex>&> EventTimesUp;
    static inline Event<HostageGroup&> EventPlayerIsNear;  // whenever the hero comes near
    Event<> infectionEvent, infectionEndedEvent, freeUpEvent;

    // --- set by templates
    Ref<Renderer> floorRenderer;
    Ref<SceneObject> timerTransform;  // where the group's timer is shown
    Ref<SceneObject> floorFx, fxShine;
    float freeUpRadius = 2;      // metres
    float offsetStartTimer = 5;  // seconds of play before the infection begins
    float infectionTime = 10;    // seconds until the hostages have turned
    float timeLeftToBounce = 3;  // seconds before the end in which the timer bounces
    float addColorFinalAlpha = 0.55f;
    bool isTutorialGroup = false;  // its infection begins at once
    bool isCameraTarget = false;   // the intro shows this group
    AudioPlace infectionSound = AudioPlace::Zombie_LevelStart;

    // Holds null in the place of each hostage who was freed.
    const std::vector<Ref<HostageAI>>& Hostages() const { return hostages_; }
    bool IsInfected() const { return isInfected_; }  // the infection has begun, even if it is over by now
    Vec3 Position() const { return Object().Position(); }

    void ArrowActivate(bool active);
    void ActivateTimers(bool active);
    void SetTimersVisibility(bool visible);
    static void UpdateRendererMaterialAddColor(Renderer& renderer, float alpha);

    void OnStarted() override;
    void OnFrame() override;

private:
    void FindHostages();
    void StartDelay();
    void StartHostagesInfecting();
    void TintHostages(float alpha);
    void CheckEntry(bool isInside);
    void ShowProgress();
    void FreeUpHostages();
    void ShowShine();
    void InfectHostages();
    void DestroyMarker(float delay);
    void RemoveGroup();
    const TimerHandle& RunningTimer() const;  // may be null

    std::vector<Ref<HostageAI>> hostages_;
    std::vector<Ref<Renderer>> hostageRenderers_;
    TimerHandle delayInfectionTimer_, infectionTimer_;
    Ref<UITimerHostageGroup> uiTimer_;
    Ref<UIMarkerHostageGroup> markerHostageGroup_;
    bool isInfected_ = false;
    bool isArrowActive_ = false;
    bool isPlayerEntered_ = false;
};

}  // namespace game
