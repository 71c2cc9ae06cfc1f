#pragma once
#include <memory>
#include <string>

#include "game/core/look/figure.h"

namespace game {

enum class Hair { None, Short, Swept, Bob, Bun, Ponytail, Mohawk, Curls };
enum class Headgear { None, Beanie, Cap, PeakedCap, Helmet, Hood, Headband, HardHat, WideHat };
enum class Face { Plain, EyeMask, Sunglasses, Glasses, Beard, Moustache, Visor, Gaiter };
enum class Outfit { Shirt, Jacket, Vest, Coat, Suit, Dress, Hoodie };

// What a person looks like, in words; MakeLook turns it into meshes. Shape and two or three clear colours are
// what a player knows somebody by from above.
struct FigureStyle {
    float height = 1;  // factor on legs and trunk
    float girth = 1;

    Color skin = Color::Hex(0xf0b88c);
    Color hairColor = Color::Hex(0x4a2f22);
    Color headgearColor = Color::Hex(0x30343c);
    Color top = Color::Hex(0x3b7dd8);
    Color accent = Color::Hex(0xf4f1e8);  // collar, belt buckle, badge, stripes, scarf
    Color bottom = Color::Hex(0x2d3a55);
    Color shoes = Color::Hex(0x2a2426);
    Color gloves = kClear;  // clear: bare hands

    Hair hair = Hair::Short;
    Headgear headgear = Headgear::None;
    Face face = Face::Plain;
    Outfit outfit = Outfit::Shirt;
    bool shortSleeves = false;
    bool stern = false;  // with a frown
    bool scarf = false;
    bool backpack = false;
    bool shoulderPads = false;
};

std::shared_ptr<const FigureLook> MakeLook(std::string name, const FigureStyle& style);

}  // namespace game
