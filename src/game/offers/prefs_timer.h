#pragma once
#include <memory>

#include "game/core/save/saved_value.h"
#include "game/core/time/local_timer.h"

namespace game {

// A cooldown that goes on while the game is closed: the date of its start is saved under the key `prefsId`.
class PrefsTimer final : public Tracked {
public:
    PrefsTimer(std::string prefsId, float delayInMinutes);

    game::LocalTimer* LocalTimer() const { return localTimer_.get(); }  // null unless it runs
    bool TryStartTimer();                                               // false when it runs already
    void Stop();

private:
    std::unique_ptr<game::LocalTimer> Load();
    void Save();
    void Start();

    PrefsWrapperString prefsTimer_;
    float delayInMinutes_;
    std::unique_ptr<game::LocalTimer> localTimer_;
};

}  // namespace game
