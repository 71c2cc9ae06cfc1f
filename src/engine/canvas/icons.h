#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/sprite.h"

namespace engine {

class Drawing;
struct Picture;

// Pictures that are drawn by code and found by name. The engine brings icons of two kinds.
//
// Coloured: bolt cart chest clock coin coins coin_heap crown film gem gems gift hand heart key lock medkit
// shard shield skull star tag ticket token tokens token_heap trophy
//
// White, to be given a colour by the image: arrow back check cross exclamation exit gear glow home mission
// pause person play plus question rays refresh ring sound sound_off vibration vibration_off
class Icons {
public:
    // Drawn when it is first seen, `pixels` wide and high: ask for more where it is shown larger. Raises an
    // error that names the icon when there is none.
    static std::shared_ptr<Sprite> Get(std::string_view name, int pixels = 128);
    static bool Has(std::string_view name);
    // Has an icon drawn before it is first shown, one icon a frame. A menu that had to draw nine large icons
    // when it opens would delay its first frame.
    static void Prepare(std::string_view name, int pixels = 128);
    static void DrawNextPrepared();
    // Adds an icon, or puts a new drawing in an old one's place. A drawing's axes run from 0 to 100, y up.
    //     Icons::Register("card", [](Drawing& d) { d.Fill(Contour::RoundRect(20, 10, 60, 80, 8), kWhite); });
    static void Register(std::string name, std::function<void(Drawing&)> draw);
    static std::vector<std::string> Names();
    // The icon's pixels, drawn anew.
    static Picture Draw(std::string_view name, int pixels);
};

}  // namespace engine
