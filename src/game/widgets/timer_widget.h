#pragma once
#include <functional>
#include <string>

#include "engine/canvas/text.h"
#include "game/core/time/local_timer.h"
#include "game/widgets/time_format.h"

namespace game {

// Shows how long a real-time timer still runs. It stays current also while it is hidden.
class UITimerWidget final : public Component {
public:
    using TimeFormat = std::function<std::string(std::chrono::milliseconds)>;
    static std::string DefaultTimeFormat(std::chrono::milliseconds span);  // "3h 0m"

    Ref<Text> timerText;

    void SetTimer(LocalTimer& timer, std::string prefix, std::string postfix, TimeFormat format = nullptr);
    void SetTimer(LocalTimer& timer) { SetTimer(timer, "", ""); }
    void SetTimer(LocalTimer& timer, TimeFormat format) { SetTimer(timer, "", "", std::move(format)); }
    void SetTimer(std::string prefix, LocalTimer& timer) { SetTimer(timer, std::move(prefix), ""); }
    void SetTimer(LocalTimer& timer, std::string postfix) { SetTimer(timer, "", std::move(postfix)); }

    std::string FormatRemainingTime() const;
    void Show();
    void Hide();

private:
    void Redraw();

    Ref<LocalTimer> timer_;
    std::string prefix_, postfix_;
    TimeFormat format_;
};

}  // namespace game
