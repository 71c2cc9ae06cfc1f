#include "game/modes/heaps/reward_heap_controller.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "game/character/player_stats_handler.h"
#include "game/core/config/purchases.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/save/states_flow.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/audio_pack.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/level/flow/level_end_node.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr EventType kEvent = EventType::Tesla;
}

int RewardHeapController::GemPrice() { return Purchases().EventShardsPriceInGems; }

bool RewardHeapController::IsNeedShards() {
    return EventHeroes::current &&
           !HeroManager::instance->IsMaster(EventHeroes::current->GetHeroType(kEvent));
}

// --- making them

void RewardHeapController::AddHeap(SceneObject& heapTransform) {
    if (instance) instance->heapsTransforms_.push_back(&heapTransform);
    heapTransform.SetActive(false);
}

void RewardHeapController::OnStarted() {
    if (CurrentFlow() == LevelFlowType::EventTesla) StartRoutine(Begin());
}

Routine RewardHeapController::Begin() {
    possibleRewardTypes_ = {RewardType::Gems};
    if (IsNeedShards()) possibleRewardTypes_.push_back(RewardType::Shards);
    PlayerStatsHandler::instance->EventDeath.Add<&RewardHeapController::OnPlayerDeath>(this);
    PlayerStatsHandler::instance->EventRevive.Add<&RewardHeapController::OnRevive>(this);
    co_await NextTick();  // by now every RewardHeapPlace has called AddHeap()
    for (const Ref<SceneObject>& place : heapsTransforms_) InitHeap(*place);
    InitGameModeLevels();
}

void RewardHeapController::InitHeap(const SceneObject& heapTransform) {
    const int kinds = static_cast<int>(possibleRewardTypes_.size());
    const RewardType type = possibleRewardTypes_[static_cast<size_t>(Random::Range(0, kinds))];
    const Template* prefab = collection->GetRewardHeapPrefab(type);
    if (!prefab) return Log::Error("there is no heap for such a reward");
    RewardHeap& heap = *Instantiate(*prefab, nullptr, heapTransform.WorldPose()).GetComponent<RewardHeap>();
    const RewardItem reward = RewardGeneratorChooser::GenerateHeapRewardItem(kEvent, type);
    heap.InitBubble(reward.type, reward.amount, GemPrice());
    heap.RewardHeapShowed.Add<&RewardHeapController::OnRewardHeapHeapShowed>(this);
    heap.EventRewardClicked.Add<&RewardHeapController::OnRewardHeapClicked>(this);
    heaps_.push_back({&heap, reward});
}

// In the zombie modes there is no time to read bubbles, so the heaps appear when the exit opens.
void RewardHeapController::InitGameModeLevels() {
    if (Gameplay::mode != GameModeType::ZombieInfection && Gameplay::mode != GameModeType::ZombieSurvival)
        return;
    if (LevelEndNode::instance)
        LevelEndNode::instance->EventRemovedRestricion.Add<&RewardHeapController::ActivateAllHeaps>(this);
    DisableAllHeaps();
}

// --- showing and hiding them

void RewardHeapController::DisableAllHeaps() {
    for (const Offered& offered : heaps_) offered.heap->SetActive(false);
}

void RewardHeapController::ActivateAllHeaps() {
    waitForHero_ = PlayerStatsHandler::instance->Dead();
    if (waitForHero_) return;
    for (const Offered& offered : heaps_) offered.heap->SetActive(true);
}

void RewardHeapController::ActivateAllBubbles(bool isActive) {
    for (const Offered& offered : heaps_) offered.heap->ActivateBubble(isActive);
}

void RewardHeapController::OnRevive() {
    if (waitForHero_) ActivateAllHeaps();
    ActivateAllBubbles(true);
}

RewardHeapController::Offered* RewardHeapController::Find(const RewardHeap& heap) {
    const auto found =
        std::ranges::find_if(heaps_, [&](const Offered& offered) { return offered.heap.Get() == &heap; });
    return found == heaps_.end() ? nullptr : &*found;
}

void RewardHeapController::OnRewardHeapHeapShowed(RewardHeap& heap) {
    if (const Offered* offered = Find(heap)) HeapShowed(offered->reward.type);
}

// --- taking a heap

bool RewardHeapController::HasEnoughGems() {
    return CurrencyManager::instance->GetCurrency(RewardType::Gems) >= GemPrice();
}

void RewardHeapController::SpendPlayerGems() {
    CurrencyManager::instance->Spend(RewardType::Gems, GemPrice(), "Took heap in level");
}

void RewardHeapController::OnRewardHeapClicked(RewardHeap& heap, bool isAdClick, Vec3 uiPosition) {
    const Offered* offered = Find(heap);
    if (!offered) return;
    if (!isAdClick) {
        if (!HasEnoughGems()) return OfferGems();
        SpendPlayerGems();
    }
    const RewardItem reward = offered->reward;
    HeapClaimed(reward.type, reward.amount, !isAdClick);
    Give(reward, uiPosition);
    heap.Fade();
    std::erase_if(heaps_, [&](const Offered& other) { return other.heap.Get() == &heap; });
    if (!IsNeedShards()) DisableShardsHeaps();
}

// Stops play while the player looks at the offer of gems. The callback is for this offer only: when the same
// popup closes later for a dead hero, play must not go on.
void RewardHeapController::OfferGems() {
    if (!showGemsPopup) return;
    Gameplay::Stop();
    shelter_.emplace();  // the boss's towers still strike while play is stopped
    ActivateAllBubbles(false);
    showGemsPopup([self = Ref(this)] {
        if (!self) return;
        self->shelter_.reset();
        Gameplay::Resume();
        self->ActivateAllBubbles(true);
    });
}

void RewardHeapController::Give(const RewardItem& item, Vec3 uiPosition) {
    AudioManager::PlayAtPosition(AudioPack::GetAudioForReward(item.type), HeroPlace());
    RewardManager::ApplyFreeRewards({Reward::Make(true, "reward_heap_in_level", {item})});
    if (item.type == RewardType::Shards && showEventHero) showEventHero(item.amount);
    StartRoutine(RewardManager::ShowRewardItemRoutine(item, uiPosition, CurrencyAnimations::Circle));
}

// The event's hero has become a master, so the player needs no more shards.
void RewardHeapController::DisableShardsHeaps() {
    std::erase_if(heaps_, [](const Offered& offered) {
        const bool isShards = offered.reward.type == RewardType::Shards;
        if (isShards) offered.heap->Fade();
        return isShards;
    });
}

}  // namespace game
