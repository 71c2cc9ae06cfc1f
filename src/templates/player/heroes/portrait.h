#pragma once
#include "engine/canvas/drawing.h"
#include "templates/player/heroes/hero_kind.h"
#include "templates/widgets/look.h"

// What several heroes' portraits have in common. They show head and shoulders from the front; both axes run
// from 0 to 100.
namespace game::portrait {

void MakeRoomForHats(Drawing& d);  // shrinks what is drawn after it, as hats would reach over the upper edge
Color Darker(Color color);
Contour Crown();  // the top of the head, from ear to ear

void LongHair(Drawing& d, const HeroColors& c);  // behind the head
void Hood(Drawing& d, const HeroColors& c);      // behind the head; its rim lies around the face
void HoodRim(Drawing& d, const HeroColors& c);
void ShortHair(Drawing& d, const HeroColors& c);
void Fringe(Drawing& d, const HeroColors& c);
void Beanie(Drawing& d, const HeroColors& c);
void WideHat(Drawing& d, const HeroColors& c);

void Eyes(Drawing& d, Color pupil);
void Mouth(Drawing& d, const HeroColors& c);
void Face(Drawing& d, const HeroColors& c);  // eyes and mouth
void Mask(Drawing& d, const HeroColors& c);
void Shades(Drawing& d, const HeroColors& c);
void Covered(Drawing& d, const HeroColors& c);  // a face that is covered up to the eyes

}  // namespace game::portrait
