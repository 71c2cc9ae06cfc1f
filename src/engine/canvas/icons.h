#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/sprite.h"

namespace engine {

class Drawing;

// Pictures drawn by code, by name. Those of the engine are in two manners:
//   coloured: coin, gem, token, key, heart, star, shard, tag, ticket, chest, shield, skull, clock, lock,
//   crown,
//             trophy, bolt, bomb, medkit, cart, film, hand, gift
//   white, to be given a colour by the image: play, pause, gear, back, arrow, cross, check, plus, minus,
//   home,
//             refresh, person, mission, exit, sound, sound_off, vibration, vibration_off, question,
//             exclamation, glow, ring, rays
class Icons {
public:
    // Raises an error that names the icon when there is none.
    static std::shared_ptr<Sprite> Get(std::string_view name);
    static bool Has(std::string_view name);
    // Adds an icon, or puts a new drawing in an old one's place. It is drawn when it is first asked for, 100
    // x 100 units, y up; `pixels` is its width and height in the atlas.
    //     Icons::Register("card", [](Drawing& d) { d.Fill(Contour::RoundRect(20, 10, 60, 80, 8), kWhite); });
    static void Register(std::string name, std::function<void(Drawing&)> draw, int pixels = 128);
    static std::vector<std::string> Names();
};

}  // namespace engine
