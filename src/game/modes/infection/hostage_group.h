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

// People who were bitten. A while after play has begun they begin to change; the hero has until the end of it
// to bring them a cure. Its hostages are children of it.
class HostageGroup final : public Component {
public:
    static constexpr int kOrder = 10;  // after its hostages have found their looks

    static inline const PropertyId FillAmount = "_FillAmount";  // of the floor: how far they have changed
    static inline const PropertyId AddColor = "_AddColor";      // of their bodies

    Event<HostageGroup&> EventGroupRemoved;  // freed or turned
    static inline Event<const std::vector<Vec3>&, const std::vector<HostageAI::Sex>&> EventTimesUp;
    static inline Event<HostageGroup&> EventPlayerIsNear;  // whenever he comes near
    Event<> infectionEvent, infectionEndedEvent, freeUpEvent;

    // --- set by templates
    Ref<Renderer> floorRenderer;
    Ref<SceneObject> timerTransform;  // where their clock hangs
    Ref<SceneObject> floorFx, fxShine;
    float freeUpRadius = 2;      // metres
    float offsetStartTimer = 5;  // seconds of play before they begin to change
    float infectionTime = 10;    // seconds that it takes
    float timeLeftToBounce = 3;  // seconds before the end in which the clock jumps
    float addColorFinalAlpha = 0.55f;
    bool isTutorialGroup = false;  // begins at once
    bool isCameraTarget = false;   // the intro shows them
    AudioPlace infectionSound = AudioPlace::Zombie_LevelStart;

    const std::vector<Ref<HostageAI>>& Hostages() const { return hostages_; }  // none where one was freed
    bool IsInfected() const { return isInfected_; }  // they began to change, whatever became of them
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
    const TimerHandle& RunningTimer() const;  // may be none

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
