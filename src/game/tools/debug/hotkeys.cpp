#include "game/tools/debug/hotkeys.h"

#include "engine/input/input.h"
#include "game/tools/debug/debug_menu.h"

namespace game {

void DebugPlayHotkeys::OnFrame() {
    using Keys = DebugHotkeysConstants;
    struct Hotkey {
        const char* key;
        Event<>& event;
    };
    static const Hotkey hotkeys[]{{Keys::NextLevel, DebugNextLevel},
                                  {Keys::PrevLevel, DebugPrevLevel},
                                  {Keys::NextContract, DebugNextContract},
                                  {Keys::PrevContract, DebugPrevContract},
                                  {Keys::LastLevel, DebugNextLastLevel},
                                  {Keys::WinLevel, WinLevel},
                                  {Keys::NextWeapon, NextWeapon},
                                  {Keys::PrevWeapon, PrevWeapon},
                                  {Keys::UpgradeWeapon, UpgradeWeapon},
                                  {Keys::GodMode, ActivateGodMode},
                                  {Keys::AddHealthArmor, AddHealthArmorMax},
                                  {Keys::GetHit, GetHit},
                                  {Keys::AddExperience, AddExperience},
                                  {Keys::KillAllEnemies, KillAllEnemies},
                                  {Keys::ReloadScene, ReloadScene}};
    if (!UIDebugMenu::instance || UIDebugMenu::instance->IsOpened()) return;
    if (Input::KeyHeld("Left Shift")) return;  // with Shift, keys start automatic tests
    for (const Hotkey& hotkey : hotkeys)
        if (Input::KeyDown(hotkey.key)) hotkey.event();
}

}  // namespace game
