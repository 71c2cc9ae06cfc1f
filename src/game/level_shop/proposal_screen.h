#pragma once
#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "game/base/singletons.h"
#include "game/base/timer_service.h"
#include "game/level_shop/proposal_slot.h"
#include "game/widgets/ad_button.h"

namespace game {

class UIPopUpNotificator;

// The button that ends the shop. It comes late, so that the player looks at the offers first.
class ShopContinueButton final : public Component {
public:
    // Seconds until Appear() is called, times AnimationSpeedParameters::ProposalScreenK().
    float delayTimeWithRewarded = 3, delayTimeWithoutRewarded = 1;
    float fadeFrequency = 3, fadeAmplitude = 0.3f;  // of the button's text, whose alpha swings
    Ref<UIButton> button;
    Ref<Text> text;

    void Prepare(float delay);
    void Appear();  // does nothing when it has appeared already
    void Hide();
    void SetInteractable(bool interactable);

    void OnFrame() override;

private:
    float delayTimer_ = 0;  // seconds
    float fadeTimer_ = 0;
    bool appeared_ = true;
    bool fading_ = false;
};

// Offers money for an advert.
class ShopMoneyButton final : public Component {
public:
    Ref<UIAdButton> button;
    Ref<Text> text;

    void Appear(int amount);
    void Reappear(int amount);  // replaces the button with one for the next amount
    void Disappear(float scale, float seconds, Ease ease);
    void SetInteractable(bool interactable);

private:
    void SetAmount(int amount);
    bool hidden_ = true;
};

// The shop over the level: three reels that stop one after the other, each with what it costs below.
class UIProposalScreen final : public SingletonMono<UIProposalScreen> {
public:
    static inline Event<> ContinuePressed;
    static inline Event<int> SlotPressed;  // the slot's index
    static inline Event<> MoreMoneyPressed;

    float delayBetweenRolls = 0.5f;  // seconds that each reel runs longer than the one before it
    Ref<CanvasGroup> generalCanvasGroup, rollingCanvasGroup;
    Ref<SceneObject> baseObject, rollingPanel;
    Ref<SceneObject> flyInTarget;  // where the hero stands on the screen; taken cards fly there
    Ref<Text> title;
    Ref<RectTransform> row;  // holds the slots
    std::array<Ref<ProposalSlot>, 3> slots;
    Ref<ShopContinueButton> continueButton;
    Ref<ShopMoneyButton> moneyButton;
    Ref<UIPopUpNotificator> errors;  // tells the player why he can't take an item

    void Build(const std::vector<ProposalSlotData>& slotsData, bool withContinue,
               std::vector<int> moneyAmount, bool isAnimated);
    void Show();
    void Hide(std::function<void()> onEnd);
    void ShowError(int index, const std::string& error);
    void ShowContinue();
    void DisableInteractivity();
    void EnableInteractivity();
    bool IsExtraSlot(int slotId) const { return slotId >= std::ssize(slotsData_); }
    void FlyInCard(int index, std::function<void()> onLanded);

    Vec3 MoreMoneyButtonPosition() const { return moneyButton->Object().Position(); }
    void ReappearMoneyButton();
    void HideMoneyButton();

    void OnCreated() override;
    void OnFrame() override;

private:
    int NextMoney() const;  // 0 when there is no further offer
    void OnSlotClick(ProposalSlot& slot);
    void OnRollEnd(ProposalSlot& slot);
    void OfferMoney();
    void LetCardsPulse();
    void OnContinueClick() { ContinuePressed(); }
    void OnMoreMoneyClick();

    std::vector<ProposalSlotData> slotsData_;
    std::vector<int> moneyAmount_;
    size_t currentAdMoney_ = 0;
    bool withContinue_ = true;
    bool activated_ = false;
    std::vector<TimerHandle> pending_;  // effects that begin once all reels have stopped
};

}  // namespace game
