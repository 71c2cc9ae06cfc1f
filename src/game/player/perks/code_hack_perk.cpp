#include "game/player/perks/code_hack_perk.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/canvas/text.h"
#include "engine/scene/world.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/level_content/minigames/code_mini_game.h"

namespace game {

bool CodeHackPerk::FindsWork() const {
    return std::ranges::any_of(World::Current().FindAll<DeviceDisablerMiniGame>(),
                               &DeviceDisablerMiniGame::ShouldShowCodeText);
}

void CodeHackPerk::OnCreated() {
    text_ = Instantiate(*hackedText).GetComponentInChildren<Text>();
    text_->SetAlpha(0);
    for (DeviceDisablerMiniGame* device : World::Current().FindAll<DeviceDisablerMiniGame>()) {
        if (!device->minigame) continue;
        device->minigame->EventCompleted.Add<&CodeHackPerk::HackedTextAnimation>(this);
        if (!std::dynamic_pointer_cast<CodeMiniGame>(device->minigame)) continue;
        device->HideCodeText();
        device->EnableMiniGameSkip();
    }
}

// The text jumps up, stays to be read, and flies off. Heights are in canvas units, times in seconds.
void CodeHackPerk::HackedTextAnimation() {
    constexpr int kHeight = 1;  // the Y axis
    RectTransform& place = text_->Rectangle();
    tween::Kill(text_.Get());
    tween::Kill(&place);
    place.SetAnchoredPosition({0, -100});
    Sequence flight(&place);
    flight.Append(tween::MoveAnchored(place, kHeight, 200, 0.3f).SetEase(Ease::OutBack, 4))
        .Insert(0.67f, tween::MoveAnchored(place, kHeight, 600, 0.5f).SetEase(Ease::InBack, 0.3f));
    Sequence light(text_.Get());
    light.Append(tween::Fade(*text_, 1, 0.4f)).Insert(0.84f, tween::Fade(*text_, 0, 0.3f));
}

}  // namespace game
