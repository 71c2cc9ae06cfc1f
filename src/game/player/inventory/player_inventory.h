#pragma once
#include "game/base/singletons.h"

namespace game {

// What the hero carries from level to level of a run: his health, his armour, and whether death was cheated.
class PlayerInventory final : public SingletonMono<PlayerInventory> {
public:
    void OnCreated() override;

    // The run reset: everything carried is gone from the next level on.
    static void ClearPrefs();

    void SaveHealth(float health, float armor);
    void GetHealthArmor(float& health, float& armor) const;
    // What the two read when nothing is saved.
    void SetHealthArmorDefault(float healthDefault, float armorDefault);
    void SaveCheatDeathMark(bool used);
    bool GetCheatDeathMark() const;
};

}  // namespace game
