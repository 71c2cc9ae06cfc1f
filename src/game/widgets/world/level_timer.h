#pragma once
#include "engine/core/event.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/widgets/world/widget_templates.h"

namespace engine {
class Image;
}

namespace game {

// A small clock over a point of the level. It shows how much of a delayed call's time has passed, and
// disappears after the call.
class UITimer : public Component {
public:
    static constexpr float TimeOfBlinkStart = 1.5f;  // seconds before the end
    static constexpr float BlinkPeriod = 0.25f;      // seconds

    Ref<Image> backImage, fillImage;

    void Setup(Vec3 worldPosition, TimerHandle timer);
    void Setup(SceneObject& ingameTransform, Vec3 localPosition,
               TimerHandle timer);  // `localPosition`: an offset along the world's axes
    // Reversed, it shows what is left.
    void SetupVisual(bool reversed, bool clockwise, bool blinking, Color timerColor);

    void OnStarted() override;
    void OnWidgetFrame() override;

private:
    void Blink();

    Ref<SceneObject> ingameTransform_;
    Vec3 ingamePosition_{0};
    TimerHandle timer_;
    bool reversed_ = false;
    bool blinking_ = false;
};

// Stands over a group of hostages, who turn into zombies when the clock is full.
class UITimerHostageGroup final : public UITimer {
public:
    Event<> bounceEvent;     // plays the template's animation
    Ref<SceneObject> arrow;  // points to the group

    void PlayBounce();  // works only once
    void ActivateArrow(bool isActive);

private:
    bool isBounced_ = false;
};

// The looks of all timers.
struct TimersCollection {
    WidgetTemplates uiTimers;
};

// Makes the timers of a level:
//
//     UITimerManager::AddTimer<UITimer>(grenade + kUp, explosion).SetupVisual(false, true, false, red);
class UITimerManager final : public SingletonMono<UITimerManager> {
public:
    const TimersCollection* collection = nullptr;

    template <typename T>
    static T& AddTimer(Vec3 worldPosition, TimerHandle timer) {
        T& made = Create<T>();
        made.Setup(worldPosition, std::move(timer));
        return made;
    }
    template <typename T>
    static T& AddTimer(SceneObject& worldTransform, Vec3 localPosition, TimerHandle timer) {
        T& made = Create<T>();
        made.Setup(worldTransform, localPosition, std::move(timer));
        return made;
    }

private:
    template <typename T>
    static T& Create() {
        const Template* source = instance->collection->uiTimers.Find<T>();
        if (!source) throw Error("there is no timer of class " + TypeName(typeid(T)));
        return *Instantiate(*source, &instance->Object()).template GetComponent<T>();
    }
};

}  // namespace game
