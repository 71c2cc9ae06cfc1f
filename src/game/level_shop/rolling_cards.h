#pragma once
#include <array>
#include <vector>

#include "engine/canvas/rect_transform.h"
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/level_shop/proposal_card.h"
#include "game/level_shop/proposal_slot_data.h"

namespace game {

// The reel of a slot: three cards that run downwards, show random items, and stop at the one that is offered.
// The component sits on the rectangle through which the cards are seen, which is one card high.
class RollingCards final : public Component {
public:
    float cardsPerSecond = 10;
    float rollTime = 1;                    // seconds at full speed
    const Template* cardPrefab = nullptr;  // with a UIProposalCardShop

    Event<> Rolled;  // raised when the reel has stopped at the offered item

    bool IsRolling() const { return rolling_; }
    // The card in the middle of the reel; null when FlyIn() has ended.
    UIProposalCardShop* CentralCard() const { return cards_[1].Get(); }

    void Build(const ProposalSlotData& slotData);
    // Without `startFast`, the reel takes half of the roll time to reach full speed.
    void StartRolling(float additionalTime, bool startFast = true);
    void ShowRealCard();  // shows the offered item at once, without rolling
    // Moves the reel on by a time of any length.
    void Advance(float delta);
    // Lets the middle card fly to the target, and destroys it.
    Routine FlyIn(Ref<SceneObject> target);
    void DestroyCards();

    void OnFrame() override;

private:
    float Height(int card) const;  // how far the card's middle lies above the reel's
    void SetHeight(int card, float height);
    void MoveCards(float distance);
    bool MoveToRealCard(float distance);  // returns whether the offered card has reached the middle
    void Settle();
    float CardHeight() const { return GetComponent<RectTransform>()->Size().y; }

    std::array<Ref<UIProposalCardShop>, 3> cards_;  // from top to bottom
    std::vector<PlayerItem*> possibleItems_;
    PlayerItem* realItem_ = nullptr;
    size_t cursor_ = 0;  // cards filled so far; the next shows possibleItems_[cursor_ % size]
    bool rolling_ = false;
    float speed_ = 0;       // canvas units a second
    float timeLeft_ = 0;    // seconds left at full speed
    float soundTimer_ = 0;  // seconds
};

}  // namespace game
