#include "templates/player/heroes/heroes.h"

#include <algorithm>

namespace game {

// The hero menu lists unlocked heroes first, then by rarity, and only then in this order.
#define HEROES(Hero)                                                                                       \
    Hero(Rookie) Hero(AgentGirl) Hero(Shadow) Hero(Sleekhand) Hero(Trigoggle) Hero(Duskcape) Hero(Trooper) \
        Hero(Imposter) Hero(Blaze) Hero(Snowy) Hero(Crispy) Hero(Hacker) Hero(BlackGoo) Hero(Zombie)       \
            Hero(Yellowpip)

namespace heroes {
#define DECLARE(name) HeroKind name();
HEROES(DECLARE)
#undef DECLARE
}  // namespace heroes

const std::vector<HeroKind>& HeroKinds() {
#define MAKE(name) heroes::name(),
    static const std::vector<HeroKind> kinds{HEROES(MAKE)};
#undef MAKE
    return kinds;
}

const HeroKind& KindOf(HeroType hero) {
    const auto found =
        std::ranges::find(HeroKinds(), hero, [](const HeroKind& kind) { return kind.definition.heroType; });
    if (found == HeroKinds().end()) throw OutOfRangeError("hero");
    return *found;
}

std::vector<int> HealthFrom(int first, int moreWithEachStar, int stars) {
    constexpr float kGains[] = {0.5f, 0.5f, 0.5f, 1, 1, 1, 1, 1.5f, 1.5f, 1.5f};
    std::vector<int> health{first};
    for (int star = 0; star < stars; ++star)
        health.push_back(health.back() +
                         static_cast<int>(static_cast<float>(moreWithEachStar) *
                                          kGains[static_cast<size_t>(star) % std::size(kGains)]));
    return health;
}

std::deque<HeroSO> DesignedHeroes() {
    std::deque<HeroSO> heroes;
    for (const HeroKind& kind : HeroKinds()) heroes.push_back(kind.definition);
    return heroes;
}

}  // namespace game
