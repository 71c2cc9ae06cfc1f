#pragma once
#include <array>
#include <vector>

#include "engine/canvas/rect_transform.h"
#include "engine/core/event.h"
#include "engine/scene/scene_object.h"
#include "game/level_shop/proposal_card.h"
#include "game/level_shop/proposal_slot_data.h"

namespace game {

// The reel of a slot: three cards that run downwards through what might be there, and stop on what is. It
// sits on the rectangle through which the cards are seen, which is one card high.
class RollingCards final : public Component {
public:
    float cardsPerSecond = 10;
    float rollTime = 1;                    // seconds at full speed
    const Template* cardPrefab = nullptr;  // with a UIProposalCardShop

    Event<> Rolled;  // the item stands still

    bool IsRolling() const { return rolling_; }
    // The one that stands, or will stand, in the middle; null when it was taken.
    UIProposalCardShop* CentralCard() const { return cards_[1].Get(); }

    void Build(const ProposalSlotData& slotData);
    // At full speed at once, or after half of the roll time.
    void StartRolling(float additionalTime, bool startFast = true);
    void ShowRealCard();  // at once
    // Moves the reel on by a time of any length.
    void Advance(float delta);
    // The card flies there, and is gone.
    Routine FlyIn(Ref<SceneObject> target);
    void DestroyCards();

    void OnFrame() override;

private:
    float Height(int card) const;  // of its middle over that of the reel
    void SetHeight(int card, float height);
    void MoveCards(float distance);
    bool MoveToRealCard(float distance);  // whether it is there
    void Settle();
    float CardHeight() const { return GetComponent<RectTransform>()->Size().y; }

    std::array<Ref<UIProposalCardShop>, 3> cards_;  // from above
    std::vector<PlayerItem*> possibleItems_;
    PlayerItem* realItem_ = nullptr;
    size_t cursor_ = 0;  // in them: the next that comes in from above
    bool rolling_ = false;
    float speed_ = 0;       // units a second
    float timeLeft_ = 0;    // seconds at full speed
    float soundTimer_ = 0;  // seconds
};

}  // namespace game
