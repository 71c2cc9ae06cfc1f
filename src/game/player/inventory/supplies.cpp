#include "game/player/inventory/supplies.h"

#include "engine/render/effects/particle_system.h"
#include "engine/scene/world.h"
#include "game/base/random_ext.h"
#include "game/base/text_ext.h"
#include "game/character/armor_glow.h"
#include "game/character/body_lights.h"
#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_adder.h"
#include "game/economy/reward_generator_chooser.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/widgets/currency_animations.h"

namespace game {
namespace {
constexpr float kEffectTime = 2.5f;  // seconds until the effect is destroyed

// The effect is a child of the hero's object, so that it moves with him.
SceneObject* ShowOnHero(const Template* effect, float height) {
    if (!effect) return nullptr;
    return &Instantiate(*effect, &PlayerStatsHandler::instance->Object(), {kUp * height, kNoRotation});
}

void PlayOnHero(const Template* effect, float height) {
    SceneObject* shown = ShowOnHero(effect, height);
    if (!shown) return;
    if (ParticleSystem* particles = shown->GetComponentInChildren<ParticleSystem>()) particles->Play();
    if (GlowScr* light = shown->GetComponent<GlowScr>()) light->Activate();
    Destroy(*shown, kEffectTime);
}

}  // namespace

bool PlayerHealthItem::IsOfUse() const { return PlayerStatsHandler::instance->HealthPercentage() < 1; }

void PlayerHealthItem::Bought() {
    PlayerStatsHandler::instance->AddHealthArmor(healthGain, 0);
    PlayerStatsHandler::instance->SaveHealthArmor();
    PlayOnHero(effect, 1.5f);
}

bool PlayerArmorItem::IsOfUse() const { return !PlayerStatsHandler::instance->IsMaxArmor(); }

void PlayerArmorItem::Bought() {
    PlayerStatsHandler::instance->AddHealthArmor(0, armorGain);
    PlayerStatsHandler::instance->SaveHealthArmor();
    if (SceneObject* glow = ShowOnHero(effect, 0.8f)) glow->GetComponent<ArmorGlowScript>()->Activate();
}

void PlayerMoneyItem::Appear() {
    if (!std::exchange(moneyAmountInitted_, true)) LoadMoneyAmounts();
    money_ = possibleMoney.empty() ? 0 : ReturnRandom(possibleMoney);
}

void PlayerMoneyItem::LoadMoneyAmounts() {
    const std::string& amounts = RemoteConfigInitter::ItemMoneyAmounts;
    if (amounts.empty()) return;
    std::vector<int> read;
    for (const auto part : std::views::split(amounts, ',')) {
        int amount = 0;
        if (TryConvert(std::string(part.begin(), part.end()), amount) && amount >= 0) read.push_back(amount);
    }
    if (!read.empty()) possibleMoney = std::move(read);
}

void PlayerMoneyItem::Bought() {
    PlayOnHero(effect, 0.8f);
    RewardAdder::instance->TrackReward({RewardType::Money, money_});
}

bool PlayerTokenItem::IsOfUse() const { return HeroManager::instance->NeedTokens(); }

void PlayerTokenItem::Click(Vec3 startPos, Vec3) {
    const RewardPtr reward = RewardGeneratorChooser::GenerateTokensShopReward(tokensGain);
    PlayerStatsHandler::instance->StartRoutine(
        RewardManager::ShowRewardItemRoutine(reward->items.front(), startPos, CurrencyAnimations::Circle));
}

}  // namespace game
