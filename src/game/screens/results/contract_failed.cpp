#include "game/screens/results/contract_failed.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {

Routine ShowContractFailed(Image& shade, float shadeAlpha, Text& contract, Text& failed, Image& picture) {
    PlayUiSound(AudioPlace::UI_Player_Died);
    FadeIn(shade, shadeAlpha, kFailedPopTime);
    PopIn(contract.Object(), kFailedSmall, kFailedPopTime);
    co_await Seconds(0.1f);
    PopIn(failed.Object(), kFailedSmall, kFailedPopTime);
    co_await Seconds(0.1f);
    PlayUiSound(AudioPlace::UI_Target_Eliminated);
    PopIn(picture.Object(), kFailedSmall, kFailedPopTime);
    co_await Seconds(0.35f);
}

}  // namespace game
