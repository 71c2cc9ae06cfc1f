#pragma once
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/level_shop/rolling_cards.h"
#include "game/widgets/button.h"

namespace game {

// Shows what a slot costs, and whether the player can pay it now. Each way to pay has a look of its own.
class AdaptiveButton final : public Component {
public:
    struct MoneyLook {
        CardColors key;
        Color text;
    };

    Ref<UIButton> cardButton, costButton;
    Ref<CanvasGroup> costButtonCanvas;
    Ref<SceneObject> freeButtonVisuals, moneyButtonVisuals, claimButtonVisuals, adButtonVisuals,
        chooseButtonVisuals;
    Ref<Text> moneyText;
    Ref<SceneObject> moneyIcon;
    Ref<Image> moneyButtonBG;
    MoneyLook available, locked;
    Ref<SceneObject> moneySaleIcon;  // shown when the player can buy the item at a discount
    Ref<SceneObject> adAvailableImage, adLockedImage;

    void Build(const ProposalSlotData& slotData);
    void Refresh();  // shows whether the player can take the item now
    void ShowButton(float seconds);
    void HideButton();  // called when the item was taken
    void SetInteractable(bool interactable);
    void PulseCard(float offset);

private:
    ProposalSlotData slotData_;
    bool hidden_ = false;
};

// One thing that the shop offers: its reel, and below it what it costs.
class ProposalSlot final : public Component {
public:
    static inline Event<ProposalSlot&> Clicked;
    static inline Event<ProposalSlot&> RollingEnded;

    Ref<RollingCards> rollingCards;
    Ref<AdaptiveButton> adaptiveButton;
    Ref<SceneObject> cardFlare;  // shines behind an item that belongs to a hero
    Ref<SceneObject> takenSign;  // in the place of a card that was taken; optional

    bool IsRolling() const { return rollingCards->IsRolling(); }
    bool Taken() const { return taken_; }
    Vec3 CentralPosition() const { return rollingCards->Object().Position(); }

    void Build(const ProposalSlotData& slotData, SceneObject& flyInTarget, bool isAnimated);
    void Show();
    void StartRoll(float additionalTime);
    void Take();  // marks the item as taken and lets its card fly to the hero
    void Refresh() { adaptiveButton->Refresh(); }
    void DisableControls() { adaptiveButton->SetInteractable(false); }
    void EnableControls();
    void SetupCardAutoscale(float offset) { adaptiveButton->PulseCard(offset); }

    void OnCreated() override;

private:
    void OnClick() { Clicked(*this); }
    void OnRolled();

    Ref<SceneObject> flyInTarget_;
    bool isAnimated_ = true;
    bool taken_ = false;
};

}  // namespace game
