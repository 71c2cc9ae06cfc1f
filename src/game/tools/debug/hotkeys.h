#pragma once
#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "game/core/save/saved_value.h"

namespace game {

// The keys, which the debug menu shows beside its labels.
struct DebugHotkeysConstants {
    static constexpr const char *NextContract = "W", *PrevContract = "S", *NextLevel = "D", *PrevLevel = "A",
                                *LastLevel = "Q", *WinLevel = "E", *NextWeapon = "X", *PrevWeapon = "Z",
                                *UpgradeWeapon = "C", *GodMode = "F", *AddHealthArmor = "R", *GetHit = "V",
                                *ReloadScene = "T", *AddExperience = "G", *KillAllEnemies = "K";
};

// Raises these events for developers' hotkeys, while the debug menu is active and closed.
class DebugPlayHotkeys final : public Component {
public:
    static inline Event<> DebugNextLevel, DebugPrevLevel, DebugNextContract, DebugPrevContract,
        DebugNextLastLevel, WinLevel, NextWeapon, PrevWeapon, UpgradeWeapon, ActivateGodMode,
        AddHealthArmorMax, GetHit, AddExperience, KillAllEnemies, ReloadScene;

    void OnFrame() override;
};

}  // namespace game
