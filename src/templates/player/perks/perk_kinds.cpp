#include "templates/player/perks/perk_kinds.h"

#include "templates/player/perks/perk_parts.h"

// Every perk but those of the survival mode. Each has a file of its own, with its words, its icon and its
// numbers.
#define PERKS(Perk)                                                                                       \
    Perk(MoreMoney) Perk(CheaperShop) Perk(EngageArmor) Perk(HealPerLevel) Perk(FullArmor) Perk(Disguise) \
        Perk(ArmorScale) Perk(DelayedHeal) Perk(HealthRegen) Perk(Embers) Perk(Freeze) Perk(Enrage)       \
            Perk(HideBodies) Perk(CodeHack) Perk(ExtraLife) Perk(ImposterRevive) Perk(ZombieRevive)       \
                Perk(Stealth) Perk(Jammer) Perk(KeyHack) Perk(Silence) Perk(SpeedUp) Perk(Slow)           \
                    Perk(Vampirism) Perk(TurretSpawn) Perk(MiniBurgers) Perk(Reflection) Perk(Trap)

namespace game {

namespace perks {
#define DECLARE(name) PerkEntry name();
PERKS(DECLARE)
#undef DECLARE
}  // namespace perks

void AddPerks(ItemsCollection2& items) {
#define ADD(name) items.perks.push_back(perks::name());
    PERKS(ADD)
#undef ADD
}

}  // namespace game
