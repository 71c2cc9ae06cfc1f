#include "game/widgets/button_manager.h"

#include "game/core/sound/audio_places.h"
#include "game/widgets/ui_sound.h"

namespace game {

void UIButtonManager::OnCreated() {
    if (!instance) instance = this;
}

void UIButtonManager::PlaySound(UIButtonSoundType type) const {
    if (type == UIButtonSoundType::ButtonClick) PlayUiSound(AudioPlace::UI_Button_Click);
}

}  // namespace game
