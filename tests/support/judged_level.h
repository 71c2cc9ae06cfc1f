#pragma once
#include <cstdio>
#include <map>
#include <string>

#include "support/fair_game.h"

namespace game {

// How some FairPlayers fared in a level.
class JudgedLevel {
public:
    void Add(const Visit& visit) {
        ++players_;
        if (!visit.won) {
            ++killers_[visit.killer];
            return;
        }
        ++won_;
        seconds_ += visit.seconds;
        health_ += visit.healthAfter;
    }
    int Won() const { return won_; }
    void Print(const std::string& level) const {
        const auto winners = static_cast<float>(std::max(won_, 1));
        std::printf("%-26s %3d%% won, %3.0f s, %3.0f%% health left; ", level.c_str(),
                    100 * won_ / std::max(players_, 1), seconds_ / winners, 100 * health_ / winners);
        for (const auto& [killer, count] : killers_) std::printf(" %s %d ", killer.c_str(), count);
        std::printf("\n");
        std::fflush(stdout);
    }

private:
    int players_ = 0, won_ = 0;
    float seconds_ = 0, health_ = 0;  // sums over all who won
    std::map<std::string, int> killers_;
};

}  // namespace game
