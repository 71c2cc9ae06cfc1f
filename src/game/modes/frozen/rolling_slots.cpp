#include "game/modes/frozen/rolling_slots.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kFade = 1;  // seconds
// Seconds after RollTime that the reel may still roll until the wanted picture comes by.
constexpr float kLongestWait = 3;
}  // namespace

// --- a reel

void UIRollingSlot::Init(const UIRollingSlotSettings& settings) {
    settings_ = settings;
    hasSettings_ = true;
}

void UIRollingSlot::InitRollItems(std::vector<Ref<RectTransform>> items, int targetID) {
    if (items.empty()) throw Error("ADD ROLLING ITEMS");
    rollingItems_ = std::move(items);
    Target = targetID;
    for (const Ref<RectTransform>& item : rollingItems_) {
        item->Object().SetParent(&slotRect->Object(), false);
        item->SetAnchoredPosition(Vec2(0));
    }
}

Vec2 UIRollingSlot::Offset() const { return slotRect->Size(); }

bool UIRollingSlot::IsMainItemInCenter() const {
    if (Target < 0 || Target >= std::ssize(rollingItems_)) return false;
    return glm::length(rollingItems_[static_cast<size_t>(Target)]->AnchoredPosition()) <
           settings_.RollPrecisionToStop;
}

void UIRollingSlot::Roll(std::function<void()> onComplete) {
    if (rollingItems_.empty()) throw Error("ADD ROLLING ITEMS");
    if (!hasSettings_) throw Error("ADD ROLLING SETTINGS");
    StopAllRoutines();
    rollDirection_ = Normalized(settings_.RollDirection);
    maxRollOffset_ = Offset() * (static_cast<float>(rollingItems_.size()) * 0.5f);
    if (settings_.RollTime < 0.1f) {
        OrderItems();
        onComplete();
        return;
    }
    PlaceItems();
    StartRoutine(RollRoutine(std::move(onComplete)));
}

void UIRollingSlot::PlaceItems() {
    for (size_t i = 0; i < rollingItems_.size(); ++i)
        rollingItems_[i]->SetAnchoredPosition(
            PlaceItemInScrollBorders(Offset() * rollDirection_ * static_cast<float>(i)));
}

void UIRollingSlot::OrderItems() {
    const size_t first = static_cast<size_t>(std::max(Target, 0));
    for (size_t i = 0; i < rollingItems_.size(); ++i)
        rollingItems_[(first + i) % rollingItems_.size()]->SetAnchoredPosition(
            PlaceItemInScrollBorders(Offset() * rollDirection_ * static_cast<float>(i)));
}

// Compares only positions along the roll's direction, since pictures don't leave to the side.
bool UIRollingSlot::IsOutOfView(Vec2 position) const {
    return glm::dot(position, rollDirection_) > glm::length(maxRollOffset_ * rollDirection_);
}

Vec2 UIRollingSlot::PlaceItemInScrollBorders(Vec2 position) const {
    return IsOutOfView(position) ? position - 2.0f * maxRollOffset_ * rollDirection_ : position;
}

void UIRollingSlot::MoveAllItems(Vec2 offset) {
    for (size_t i = 0; i < rollingItems_.size(); ++i) {
        const Vec2 moved = rollingItems_[i]->AnchoredPosition() + offset;
        const Vec2 placed = PlaceItemInScrollBorders(moved);
        rollingItems_[i]->SetAnchoredPosition(placed);
        const int every = settings_.SpinEventItemsCount;
        const bool ticks = every == 0 ? i == 0 : static_cast<int>(i) % every == 0;
        if (ticks && placed != moved) SpinCompleted();
    }
}

Routine UIRollingSlot::RollRoutine(std::function<void()> onComplete) {
    const float time = settings_.RollTime;
    for (float left = time; left >= 0 || (!IsMainItemInCenter() && left > -kLongestWait);
         left -= Time::Delta()) {
        const float speed =
            settings_.RollSpeed * settings_.RollSpeedMultiplier(Clamp01((time - left) / time));
        MoveAllItems(rollDirection_ * speed);
        co_await NextTick();
    }
    OrderItems();
    if (settings_.InertiaTime > 0) {
        co_await InertiaRoutine();
        OrderItems();
    }
    onComplete();
}

Routine UIRollingSlot::InertiaRoutine() {
    const float time = settings_.InertiaTime;
    Vec2 before(0);
    for (float left = time; left > 0; left -= Time::Delta()) {
        const Vec2 swing =
            rollDirection_ * settings_.InertiaPower((time - left) / time) * settings_.InertiaMultiplier;
        MoveAllItems(swing - before);
        before = swing;
        co_await NextTick();
    }
}

// --- all reels

void UIRollingSlots::OnCreated() {
    for (const Ref<UIRollingSlot>& slot : rollingSlots)
        slot->SpinCompleted.Add<&UIRollingSlots::PlayAudio>(this);
}

void UIRollingSlots::PlayAudio() { PlayUiSound(audioSpin); }

void UIRollingSlots::Init(const std::vector<UISlotData>& slotsData) {
    if (slotsData.empty()) throw Error("NO DATA FOR SLOTS!");
    for (size_t i = 0; i < rollingSlots.size(); ++i) {
        const bool used = i < slotsData.size();
        if (used) {
            rollingSlots[i]->Init(rollingSlotSettings.at(i));
            rollingSlots[i]->InitRollItems(slotsData[i].Items, slotsData[i].TargetItem);
        }
        rollingSlots[i]->Object().SetActive(used);
    }
}

void UIRollingSlots::RollSlots() {
    activeSlots_ = 0;
    for (const Ref<UIRollingSlot>& slot : rollingSlots) {
        if (!slot->Object().ActiveSelf()) continue;
        slot->Roll([this, id = activeSlots_] { OnSlotComplete(id); });
        ++activeSlots_;
    }
}

void UIRollingSlots::OnSlotComplete(int id) {
    SlotSpinComplete(id);
    if (--activeSlots_ <= 0) AllSlotsSpinCompleted();
}

// --- the window

void UIRollingSlotsWindow::OnEnabled() {
    Listen<&UIRollingSlotsWindow::OnSlotSpinComplete>(rollingSlots->SlotSpinComplete);
    Listen<&UIRollingSlotsWindow::OnAllSlotsSpinCompleted>(rollingSlots->AllSlotsSpinCompleted);
}

void UIRollingSlotsWindow::Appear() {
    Object().SetActive(true);
    canvasGroup->alpha = 0;
    tween::Fade(*canvasGroup, 1, kFade);
}

void UIRollingSlotsWindow::Disappear() {
    tween::Fade(*canvasGroup, 0, kFade).OnComplete(this, [this] { Object().SetActive(false); });
}

}  // namespace game
