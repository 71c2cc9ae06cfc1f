#pragma once

namespace game {

// A light that runs round a ring of cells, slower and slower, and stops on the cell that StartRoll names.
class RollSimulator {
public:
    float timeOfFirstRollLap = 1;  // about the seconds that a lap takes at the starting speed
    float rollTime = 4;            // seconds until the light stands

    int CurrentPosition = 0;  // the cell that is lit
    float Speed = 0;          // cells a second

    // `skipIndex`: a cell that is left out; -1 for none.
    void StartRoll(int targetIndex, int skipIndex, int numberOfElements);
    bool Proceed(float deltaTime);  // true when it has stopped
    bool IsIndexChanged() const { return prevPosition_ != CurrentPosition; }

private:
    float rollTimer_ = 0;
    int skipIndex_ = -1;
    int elements_ = 1;  // cells without the one left out
    float positionFloat_ = 0;
    float acceleration_ = 0;
    int prevPosition_ = 0;
};

}  // namespace game
