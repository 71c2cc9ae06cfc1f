#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "game/base/singletons.h"
#include "game/character/hero_shelter.h"
#include "game/core/types/reward.h"
#include "game/modes/heaps/reward_heap.h"

namespace game {

// Puts rewards on the marked places of the tower's levels, and hands them over for gems or an advert.
class RewardHeapController final : public SingletonMono<RewardHeapController> {
public:
    static inline Event<RewardType> HeapShowed;  // once for each heap, with its RewardHeapShowed
    // The amount, and whether the player paid with gems.
    static inline Event<RewardType, int, bool> HeapClaimed;

    const RewardHeapsCollection* collection = nullptr;
    // Offers gems to a player who has too few, and calls `onHidden` when he has closed the offer. If empty,
    // nothing is offered.
    std::function<void(std::function<void()> onHidden)> showGemsPopup;
    // Shows the player's progress towards the event's hero after he has won `shards`. If empty, nothing is
    // shown.
    std::function<void(int shards)> showEventHero;

    static int GemPrice();
    static bool IsNeedShards();  // the event's hero still needs shards
    static void AddHeap(SceneObject& heapTransform);

    void DisableAllHeaps();
    void ActivateAllHeaps();
    void ActivateAllBubbles(bool isActive);

    void OnStarted() override;

private:
    struct Offered {
        Ref<RewardHeap> heap;
        RewardItem reward;
    };

    Routine Begin();
    void InitHeap(const SceneObject& heapTransform);
    void InitGameModeLevels();
    Offered* Find(const RewardHeap& heap);
    void OnRewardHeapHeapShowed(RewardHeap& heap);
    void OnRewardHeapClicked(RewardHeap& heap, bool isAdClick, Vec3 uiPosition);
    static bool HasEnoughGems();
    static void SpendPlayerGems();
    void OfferGems();
    void Give(const RewardItem& reward, Vec3 uiPosition);
    void DisableShardsHeaps();
    void OnPlayerDeath() { ActivateAllBubbles(false); }
    void OnRevive();

    std::vector<Ref<SceneObject>> heapsTransforms_;
    std::vector<RewardType> possibleRewardTypes_;
    std::vector<Offered> heaps_;  // heaps that the player hasn't taken yet
    // The exit opened while the hero was dead, so the heaps appear when he is revived.
    bool waitForHero_ = false;
    std::optional<HeroShelter> shelter_;
};

}  // namespace game
