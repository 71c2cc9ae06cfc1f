#pragma once
#include <map>

#include "engine/routines/routine.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace game {

class AudioEmitter;
class Character;
class Mech;
class MechCage;
struct MechHijackConfig;

// The hero takes the mech by standing next to it for a while, as all guards come running to stop him.
class MechHijack {
public:
    MechHijack(Character& player, Mech& mech, MechCage& cage, const MechHijackConfig& config)
        : player_(player), mech_(mech), cage_(cage), config_(config) {}

    Routine RunRoutine();

    bool IsPlayerHijacking() const;  // whether the hero stands in the zone around the mech
    float UpdateHijackStartProgress(bool isPlayerHijacking, float progress, float deltaTime);
    static float IncreaseProgress(float oldProgress, float increaseDuration, float deltaTime);
    static float DecreaseProgress(float oldProgress, float decreaseDuration, float deltaTime);

private:
    Routine FillStartRing();
    void CallEverybody();
    Routine FillProgress();
    void PlayProgressSound(AudioPlace wanted);

    Character& player_;
    Mech& mech_;
    MechCage& cage_;
    const MechHijackConfig& config_;
    std::map<AudioPlace, Ref<AudioEmitter>> emitters_;
};

}  // namespace game
