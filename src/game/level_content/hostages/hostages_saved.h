#pragma once
#include <span>

#include "game/level_content/hostages/hostage.h"

namespace game {

// Saves the queue of hostages behind the hero from level to level.
struct HostagesSaveLoadFunctions {
    static int GetHostagesAmount();
    static void SaveState(std::span<HostageAI* const> queue);
    // Gives each hostage the sex that was saved; where none was, he keeps his own.
    static void LoadSexes(std::span<HostageAI* const> queue);

    static char FromSexToChar(HostageAI::Sex sex);
    static HostageAI::Sex FromCharToSex(char letter);
};

}  // namespace game
