#include "game/menu/ingame_settings.h"

#include "engine/store/key_value_store.h"
#include "engine/window/open_link.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/music_player.h"
#include "game/menu/cloud_menu.h"
#include "game/ui/window/ui_system.h"

namespace game {
namespace {

constexpr const char* kSoundKey = "kSoundMuted";

bool ReadMuted(const char* key) { return KeyValueStore::Shared().Get(key, 0) == 1; }
void Flip(bool& muted, const char* key) {
    muted = !muted;
    KeyValueStore::Shared().Set(key, muted ? 1 : 0);
}

}  // namespace

void IngameSettings::OnStarted() {
    isSoundMuted_ = ReadMuted(kSoundKey);
    isVibroMuted_ = ReadMuted(SingletonHaptic::kMutedKey);
    ApplySound();
    ApplyVibration();
    UISettings::SoundButtonClicked.Add<&IngameSettings::OnSoundButton>(this);
    UISettings::VibroButtonClicked.Add<&IngameSettings::OnVibroButton>(this);
    UISettings::PrivacyButtonClicked.Add<&IngameSettings::OnPrivacyButton>(this);
}

UISettings::Model IngameSettings::GetUISettingsModel() const {
    return {.IsPrivacyButtonActive = ZubWrapper::IsGdprApplicable(),
            .IsVibroMuted = isVibroMuted_,
            .IsSoundMuted = isSoundMuted_,
            .LoginButtonModel = CloudMenu::GetLoginButtonModel()};
}

void IngameSettings::ApplySound() const {
    AudioManager::EnableAudio(!isSoundMuted_);
    MusicPlayer::SetMuted(isSoundMuted_);
}
void IngameSettings::ApplyVibration() const { SingletonHaptic::HasHaptic = !isVibroMuted_; }

void IngameSettings::OnSoundButton() {
    Flip(isSoundMuted_, kSoundKey);
    ApplySound();
    UISystem::Build<UISettings>();
}

void IngameSettings::OnVibroButton() {
    Flip(isVibroMuted_, SingletonHaptic::kMutedKey);
    ApplyVibration();
    UISystem::Build<UISettings>();
}

void IngameSettings::OnPrivacyButton() {
    OpenLink(Pellum::gameConfig.privacy_policy);
    UISystem::Build<UISettings>();
}

}  // namespace game
