#include "game/economy/prizes/reward_generator.h"

#include <algorithm>

#include "engine/core/random.h"
#include "game/base/log.h"
#include "game/base/math_ext.h"
#include "game/base/random_ext.h"
#include "game/economy/rewards/reward_manager.h"

namespace game {
namespace {
int Draw(const RewardOffer::Range& range) { return BeautifyNumber(Random::Range(range[0], range[1])); }

// The last item of the type counts.
int AmountOf(const Reward& reward, RewardType type) {
    const auto found = std::ranges::find(reward.items.rbegin(), reward.items.rend(), type, &RewardItem::type);
    return found == reward.items.rend() ? 0 : found->amount;
}
}  // namespace

// --- pack

GeneratedRewards RewardPack::GenerateRewards() {
    if (offers.empty()) throw Error("There are no offers for this reward place: " + rewardPlace);
    const BestPrize prize = bestPrizeGenerator_->Calculate();
    GeneratedRewards generated{{}, prize.rewardParams};
    generated.bestPrizeParams.extraTokens = showExtraTokens;

    int heroOffer = -1;
    if (prize.hasHeroReward) {
        std::vector<float> weights;
        for (const RewardOffer& offer : offers) weights.push_back(offer.heroProbabilityWeight);
        heroOffer = GetRandom(weights);
    }
    // The page with the best prize is the last one; the offers after it are left out.
    const size_t pages = heroOffer < 0 ? offers.size() : static_cast<size_t>(heroOffer) + 1;
    std::vector<RewardPtr>& rewards = generated.rewards;
    for (size_t page = 0; page < pages; ++page)
        rewards.push_back(MakeReward(offers[page], page == 0 ? nullptr : rewards.back().get()));
    if (heroOffer >= 0) AddBestPrize(*rewards.back(), generated.bestPrizeParams);
    givenRewards_ = rewards;
    return generated;
}

RewardPtr RewardPack::MakeReward(const RewardOffer& offer, const Reward* previous) const {
    if (!offer.basedOnPrevious)
        return Reward::Make(offer.isFree, rewardPlace,
                            Reward::Amounts{.money = Draw(offer.moneyRange),
                                            .tokens = Draw(offer.tokensRange),
                                            .shards = Draw(offer.shardsRange),
                                            .gems = Draw(offer.gemsRange)});
    if (!previous) throw Error("BossRewardGenerator: BasedOnPrevious shouldn't be on first element!");
    const int times = offer.multiplicationCoefficient;
    return Reward::Make(previous->isFree, rewardPlace,
                        Reward::Amounts{.money = AmountOf(*previous, RewardType::Money) * times,
                                        .tokens = AmountOf(*previous, RewardType::Tokens) * times});
}

void RewardPack::AddBestPrize(Reward& reward, const BestPrizeParams& params) const {
    if (params.spinInstead) {
        reward.items.push_back({RewardType::Roulette, 1});
    } else if (params.possibleHero != kNoHero) {
        reward.items.push_back({RewardType::Hero, 1, params.possibleHero});
    } else if (bigTokensRange[0] < bigTokensRange[1]) {
        reward.items.push_back({RewardType::Tokens, Draw(bigTokensRange)});
    }
}

void RewardPack::StartListening() {
    RewardManager::EventRewardReceived.Add<&RewardPack::OnRewardReceivedEvent>(this);
}

void RewardPack::StopListening() {
    RewardManager::EventRewardReceived.Remove<&RewardPack::OnRewardReceivedEvent>(this);
}

void RewardPack::OnRewardReceivedEvent(const Reward& reward) {
    const auto isGranted = [&](const RewardPtr& given) { return given.get() == &reward; };
    if (std::ranges::none_of(givenRewards_, isGranted)) return;
    // A second item of tokens is the one given in place of a hero.
    if (RewardExtensions::GetItemOfType(reward, RewardType::Hero) ||
        std::ranges::count(reward.items, RewardType::Tokens, &RewardItem::type) > 1)
        bestPrizeGenerator_->RefreshHeroData();
}

// --- generators

GeneratedRewards RewardGenerator::Generate(int rewardIndex) {
    if (currentPack_) currentPack_->StopListening();
    currentPack_ = &GetRewardPack(rewardIndex);
    GeneratedRewards generated = currentPack_->GenerateRewards();
    currentPack_->StartListening();
    return generated;
}

void RewardGenerator::UpdatePackRewards(std::vector<RewardPtr> rewards) {
    if (currentPack_) currentPack_->SetGivenRewards(std::move(rewards));
}

RewardGenerator::NamedPacks BaseRewardGenerator::Packs() {
    NamedPacks packs;
    for (RewardPack& pack : firstRewardPacks)
        packs.emplace_back("firstPacks[" + std::to_string(packs.size()) + "]", &pack);
    packs.emplace_back("cyclePack", &cycleRewardPack);
    return packs;
}

RewardPack& BaseRewardGenerator::GetRewardPack(int rewardIndex) {
    if (rewardIndex < 0) {
        DLog::Error("Pack index shouldn't be less than 0 " + cycleRewardPack.rewardPlace);
        rewardIndex = 0;
    }
    const size_t index = static_cast<size_t>(rewardIndex);
    return index < firstRewardPacks.size() ? firstRewardPacks[index] : cycleRewardPack;
}

}  // namespace game
