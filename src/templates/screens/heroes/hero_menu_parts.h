#pragma once
#include "game/core/text/localized_string.h"
#include "templates/widgets/windows.h"

// The parts from which AddHeroMenu is built.
namespace game {

// Size of the panel that shows the hero's stars, or how to win him. The description of an ability stands at
// its upper edge.
inline constexpr Vec2 kStars{1000, 344};
// Heights above the lower edge: of the middle of that panel, and of the button that buys the next star or
// shows how to win the hero.
inline constexpr float kStarsUp = 578, kKeyUp = 292;

class UIHeroAbility;
class UIHeroChooseMenu;
class UIHeroInfoMenu;
class UIHeroStar;
class UIMissionsHeroUnlocker;

UIHeroChooseMenu& AddHeroGrid(RectTransform& window);
UIHeroInfoMenu& AddHeroPage(RectTransform& window);

// --- shared by several parts
UIHeroStar& AddHeroStar(RectTransform& parent, Vec2 position, float size, UIHeroAbility* ability = nullptr);
UIHeroAbility& AddHeroAbility(RectTransform& parent, Vec2 position, float size);
UIMissionsHeroUnlocker& AddUnlockPanel(RectTransform& column, SceneObject& usualContents,
                                       SceneObject& lockTitle);

}  // namespace game
