#pragma once

namespace game {

// Shortens animations for a player who has seen the celebrations of the first contracts. Most values are
// factors on durations; read them whenever an animation begins.
class AnimationSpeedParameters {
public:
    static bool NeedAnimationsSpeedUp();

    static float BetterThanK() { return Choose(0.37f, 1); }
    static float BossContractsK() { return Choose(0.25f, 1); }
    static float BossCameraK() { return Choose(0.5f, 1); }
    static float BestPrizeScreenK() { return Choose(0.5f, 1); }
    static float RewardItemK() { return Choose(0.61f, 1); }
    static float ProposalScreenK() { return Choose(0.3f, 1); }
    static float UnlockDisappearK() { return Choose(0.5f, 1); }
    static float HeroUnlockDelay() { return Choose(0.3f, 0.5f); }   // seconds
    static float UnlockScrollTime() { return Choose(0.3f, 0.6f); }  // seconds

    // For rolling cards. They replace a screen's own values while animations are sped up.
    static constexpr float DelayBetweenRolls = 0.4f;  // seconds
    static constexpr float CardsPerSeconds = 7;
    static constexpr float RollTime = 0.2f;  // seconds

private:
    static float Choose(float spedUp, float normal) { return NeedAnimationsSpeedUp() ? spedUp : normal; }
};

}  // namespace game
