#include "game/level_content/hostages/hostages_saved.h"

#include "game/base/log.h"
#include "game/core/save/states_hero.h"

namespace game {
using Sex = HostageAI::Sex;

int HostagesSaveLoadFunctions::GetHostagesAmount() { return HostagesState::instance->Amount.Value(); }

void HostagesSaveLoadFunctions::SaveState(std::span<HostageAI* const> queue) {
    std::string sexes;
    for (const HostageAI* hostage : queue) sexes += FromSexToChar(hostage->GetSex());
    HostagesState::instance->Amount.SetValue(static_cast<int>(queue.size()));
    HostagesState::instance->Sexes.SetValue(sexes);
}

void HostagesSaveLoadFunctions::LoadSexes(std::span<HostageAI* const> queue) {
    const std::string saved = HostagesState::instance->Sexes.Value();
    for (size_t i = 0; i < queue.size(); ++i) {
        // A saved game from elsewhere may hold anything.
        if (i < saved.size() && (saved[i] == 'M' || saved[i] == 'F')) {
            queue[i]->SetSex(FromCharToSex(saved[i]));
        } else {
            DLog::Error("There no sex written for spawned hostage");
        }
    }
}

char HostagesSaveLoadFunctions::FromSexToChar(Sex sex) {
    if (sex != Sex::Male && sex != Sex::Female) throw OutOfRangeError("sex");
    return sex == Sex::Male ? 'M' : 'F';
}

Sex HostagesSaveLoadFunctions::FromCharToSex(char letter) {
    if (letter != 'M' && letter != 'F') throw Error("Unsupported character");
    return letter == 'M' ? Sex::Male : Sex::Female;
}

}  // namespace game
