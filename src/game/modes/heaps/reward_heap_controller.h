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
    static inline Event<RewardType> HeapShowed;              // for the first time
    static inline Event<RewardType, int, bool> HeapClaimed;  // how much, and whether gems were paid

    const RewardHeapsCollection* collection = nullptr;
    // Offers gems to a player who has too few, and calls back when he has closed it. None: nothing is
    // offered.
    std::function<void(std::function<void()> onHidden)> showGemsPopup;
    // Shows how near the event's hero is, after so many shards. None: nothing is shown.
    std::function<void(int shards)> showEventHero;

    static int GemPrice();
    static bool IsNeedShards();  // the event's hero still takes some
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
    std::vector<Offered> heaps_;  // not yet taken
    bool waitForHero_ = false;    // the exit opened while he was dead
    std::optional<HeroShelter> shelter_;
};

}  // namespace game
