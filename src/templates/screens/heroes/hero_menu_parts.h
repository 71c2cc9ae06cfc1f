#pragma once
#include "game/core/text/localized_string.h"
#include "templates/widgets/windows.h"

// The pieces that AddHeroMenu is put together from.
namespace game {

// The panel of his stars, or of the way to win him. What an ability does stands in its upper edge.
inline constexpr Vec2 kStars{1000, 344};
// Middles above the lower edge: of that panel, and of the key that buys the next star or leads to him.
inline constexpr float kStarsUp = 578, kKeyUp = 292;

class UIHeroAbility;
class UIHeroChooseMenu;
class UIHeroInfoMenu;
class UIHeroStar;
class UIMissionsHeroUnlocker;

UIHeroChooseMenu& AddHeroGrid(RectTransform& window);
UIHeroInfoMenu& AddHeroPage(RectTransform& window);

// --- for several of them
UIHeroStar& AddHeroStar(RectTransform& parent, Vec2 position, float size, UIHeroAbility* ability = nullptr);
UIHeroAbility& AddHeroAbility(RectTransform& parent, Vec2 position, float size);
UIMissionsHeroUnlocker& AddUnlockPanel(RectTransform& column, SceneObject& usualContents,
                                       SceneObject& lockTitle);

}  // namespace game
