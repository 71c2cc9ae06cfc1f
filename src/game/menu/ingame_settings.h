#pragma once
#include "game/base/singletons.h"
#include "game/menu/settings.h"

namespace game {

// The player's switches for sound and vibration. They take effect at once, are saved, and are applied again
// when a level starts.
class IngameSettings final : public SingletonMono<IngameSettings> {
public:
    static bool IsSoundMuted() { return instance->isSoundMuted_; }
    UISettings::Model GetUISettingsModel() const;

    void OnStarted() override;

private:
    void OnSoundButton();
    void OnVibroButton();
    void OnPrivacyButton();
    void ApplySound() const;
    void ApplyVibration() const;

    bool isSoundMuted_ = false;
    bool isVibroMuted_ = false;
};

}  // namespace game
