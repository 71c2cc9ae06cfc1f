#pragma once
#include <cstdint>

namespace engine {

// The game's time, in seconds. It moves only in ticks, so a level runs the same on every machine.
class Time {
public:
    static constexpr int kTicksPerSecond = 90;
    static constexpr float kTick = 1.0f / kTicksPerSecond;
    static constexpr float kPhysicsStep = 0.02f;  // of scaled time

    // Scaled length of this tick; inside a physics step the length of that step.
    static float Delta();
    static float UnscaledDelta();  // kTick
    static double Now();           // scaled, since the world began
    static double UnscaledNow();
    static double SinceLevelLoad();  // scaled
    static int64_t Tick();           // number of the running tick
    static int LevelLoads();         // grows when LoadScene replaces the scenes, and with every new world
    static int Worlds();             // how many worlds this process has begun

    static float Scale();
    static void SetScale(float scale);  // not below 0; 1 again when LoadScene replaces the scenes

private:
    friend class World;
    static void Restart();
    static void BeginTick();
    static void BeginPhysicsStep();
    static void EndPhysicsSteps();
    static void MarkLevelLoad();
};

}  // namespace engine
