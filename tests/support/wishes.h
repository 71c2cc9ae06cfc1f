#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "game/core/types/flow_types.h"
#include "game/core/types/hero_id.h"
#include "game/widgets/button.h"

namespace game {

// What somebody taps who comes back every day: what is new, what costs nothing, what he can pay for, and the
// ways to whatever else there is to play. He goes by what the screen shows, and comes home from where he has
// lost often enough.
class Wishes {
public:
    bool watchesAdverts = false;  // every one that he is offered
    uint64_t taste = 0;           // which heroes he likes

    // The button he wants most; null when nothing here tempts him.
    const UIButton* Next();
    // An advert runs that shall bring him something.
    bool WaitsForAdvert() const;
    void Tapped(const UIButton& key);
    void Played(bool won);  // a level, where he is now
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

    void Want(const UIButton* key, int times = 20);  // at most so often in one scene
    void WantOnceADay(const UIButton* key);

    void SeePopups();
    void SeeHeroes();
    float Appeal(HeroType hero) const;
    void SeeShop();
    void SeeMissions();
    void SeeIceBase();
    void SeeBattlePass();
    void SeeMenu();

    std::vector<const UIButton*> wishes_;  // of this moment, the strongest first
    std::map<const void*, int> taps_;      // in this scene
    std::string scene_;
    std::set<std::string> doneToday_;    // names of buttons
    std::map<LevelFlowType, Day> days_;  // what he had today, by place
};

}  // namespace game
