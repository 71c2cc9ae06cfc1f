#pragma once
#include <span>

#include "game/level_content/hostages/hostage.h"

namespace game {

// The queue behind the hero, kept from level to level.
struct HostagesSaveLoadFunctions {
    static int GetHostagesAmount();
    static void SaveState(std::span<HostageAI* const> queue);
    // Gives each the look that he had; whom nobody wrote down keeps his own.
    static void LoadSexes(std::span<HostageAI* const> queue);

    static char FromSexToChar(HostageAI::Sex sex);
    static HostageAI::Sex FromCharToSex(char letter);
};

}  // namespace game
