#pragma once
#include <functional>
#include <vector>

#include "engine/animation/curve.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class CanvasGroup;
class RectTransform;
}  // namespace engine

namespace game {

// One reel of a slot machine: a band of pictures that runs past a window and stops with the wanted one in it.
class UIRollingSlot final : public Component {
public:
    // Lengths in canvas units, times in seconds.
    struct UIRollingSlotSettings {
        Vec2 RollDirection{0, 1};     // the direction in which the pictures move
        int SpinEventItemsCount = 1;  // one tick sound for every so many pictures
        Curve RollSpeedMultiplier;    // factor on RollSpeed; at RollTime the curve's time is 1
        float RollSpeed = 120;        // canvas units a tick
        float RollTime = 2;           // the shortest time before the reel stops
        float RollPrecisionToStop = 10;
        Curve InertiaPower;  // how the reel swings to its rest; at InertiaTime the curve's time is 1
        float InertiaTime = 0.8f;
        float InertiaMultiplier = 50;
    };

    Event<> SpinCompleted;  // raised for each tick sound

    Ref<RectTransform> slotRect;  // the window, as large as one picture
    int Target = 0;               // the picture on which it stops

    void Init(const UIRollingSlotSettings& settings);
    void InitRollItems(std::vector<Ref<RectTransform>> items, int targetID);
    void Roll(std::function<void()> onComplete);

    Vec2 Offset() const;
    bool IsMainItemInCenter() const;

private:
    Routine RollRoutine(std::function<void()> onComplete);
    Routine InertiaRoutine();
    void PlaceItems();  // puts the pictures in a row
    void OrderItems();  // puts the wanted picture in the middle
    void MoveAllItems(Vec2 offset);
    bool IsOutOfView(Vec2 position) const;
    Vec2 PlaceItemInScrollBorders(Vec2 position) const;

    UIRollingSlotSettings settings_;
    bool hasSettings_ = false;
    std::vector<Ref<RectTransform>> rollingItems_;
    Vec2 rollDirection_{0};
    Vec2 maxRollOffset_{0};  // half the length of the band of pictures
};

// Several reels that roll together.
class UIRollingSlots final : public Component {
public:
    struct UISlotData {
        std::vector<Ref<RectTransform>> Items;
        int TargetItem = 0;
    };

    Event<int> SlotSpinComplete;  // the number of the reel that has stopped
    Event<> AllSlotsSpinCompleted;

    std::vector<UIRollingSlot::UIRollingSlotSettings> rollingSlotSettings;
    std::vector<Ref<UIRollingSlot>> rollingSlots;
    AudioPlace audioSpin = AudioPlace::UI_Card_Spin;

    void Init(const std::vector<UISlotData>& slotsData);  // reels without data are switched off
    void RollSlots();

    void OnCreated() override;

private:
    void OnSlotComplete(int id);
    void PlayAudio();

    int activeSlots_ = 0;  // number of reels that still roll
};

// The window that shows the reels.
class UIRollingSlotsWindow final : public Component {
public:
    Event<> SlotSpinComplete;
    Event<> AllSlotsSpinCompleted;

    Ref<UIRollingSlots> rollingSlots;
    Ref<CanvasGroup> canvasGroup;

    void SetSlotsData(const std::vector<UIRollingSlots::UISlotData>& data) { rollingSlots->Init(data); }
    void Appear();
    void Roll() { rollingSlots->RollSlots(); }
    void Disappear();

    void OnEnabled() override;

private:
    void OnSlotSpinComplete(int) { SlotSpinComplete(); }
    void OnAllSlotsSpinCompleted() { AllSlotsSpinCompleted(); }
};

}  // namespace game
