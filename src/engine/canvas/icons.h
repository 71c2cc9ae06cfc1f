#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/sprite.h"

namespace engine {

class Drawing;

// Pictures drawn by code, by name: "coin", "gem", "key", "heart", "star", "lock", "play", "gear"...
// They need no file, and are drawn when they are first seen.
class Icons {
public:
    // Raises an error that names the icon when there is none.
    static std::shared_ptr<Sprite> Get(std::string_view name);
    static bool Has(std::string_view name);
    // Adds an icon, or draws one anew under its old name. The drawing is 100 x 100 units, y up.
    //     Icons::Register("medkit", [](Drawing& d) { d.Fill(Contour::RoundRect(10, 20, 80, 60, 12), kWhite);
    //     });
    static std::shared_ptr<Sprite> Register(std::string name, std::function<void(Drawing&)> draw);
    static std::vector<std::string> Names();
};

}  // namespace engine
