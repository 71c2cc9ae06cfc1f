#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "game/core/types/flow_types.h"
#include "game/core/types/hero_id.h"
#include "game/widgets/button.h"

namespace game {

// Chooses the buttons of a player who comes back every day: what is new, what costs nothing, what he can pay
// for, and the ways to whatever else there is to play. He goes by what the screen shows, and comes home from
// where he has lost often enough.
class Wishes {
public:
    bool watchesAdverts = false;  // all that the player is offered
    uint64_t taste = 0;           // a seed for which heroes the player likes

    // The button that the player wants most; null when nothing here tempts him.
    const UIButton* Next();
    // Whether an advert is running for which the player gets something.
    bool WaitsForAdvert() const;
    void Tapped(const UIButton& key);
    void Played(bool won);  // to be called after each level, while still in its flow
    void Sleep();

private:
    struct Day {
        int levels = 0, losses = 0;
        bool enough = false;
    };
    bool HadEnough(LevelFlowType place) const {
        const auto day = days_.find(place);
        return day != days_.end() && day->second.enough;
    }
    void LeaveAlone(LevelFlowType place) { days_[place].enough = true; }

    void Want(const UIButton* key, int times = 20);  // taps the button at most so often in one scene
    void WantOnceADay(const UIButton* key);

    void SeePopups();
    void SeeHeroes();
    float Appeal(HeroType hero) const;
    void SeeShop();
    void SeeMissions();
    void SeeIceBase();
    void SeeBattlePass();
    void SeeMenu();

    std::vector<const UIButton*> wishes_;  // the buttons wanted at this moment, the strongest wish first
    std::map<const void*, int> taps_;      // in this scene
    std::string scene_;
    std::set<std::string> doneToday_;    // names of buttons
    std::map<LevelFlowType, Day> days_;  // what the player did today, by place
};

}  // namespace game
